#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "Classes/funcmodules/GuildModule/Guild.records.h"
#include "Classes/funcmodules/GuildModule/GuildBoard.records.h"

// A figure in the guild's scene.
struct GuildOnlineMemberData {
    uint8_t isMember = 0;  // else a guest
    uint64_t uid = 0;
    uint8_t titleIndex = 0;
};

// A line of the guild's board.
struct GuildChatData {
    std::string text;  // of a voice: where it is
    uint64_t fromUid = 0;
    uint64_t toUid = 0;  // who got the gift, or was asked to play along
    float height = 0;    // of its row
    uint32_t time = 0;
    uint8_t kind = 0;        // GUILD_CHAT_TYPE
    bool isNewVoice = true;  // not played yet
};

// The player's own guild and the one on screen. A guild with the id 0 is none.
class GuildData {
public:
    const PelkoProtocol::GuildDetailInfo& GetMyGuildDetailInfo() const { return own_; }
    void SetMyGuildDetailInfo(const PelkoProtocol::GuildDetailInfo& guild) { own_ = guild; }
    const PelkoProtocol::GuildDetailInfo& GetCurrentDetailInfo() const { return shown_; }
    void SetCurrentGuildDetailInfo(const PelkoProtocol::GuildDetailInfo& guild) { shown_ = guild; }
    // 0 without one, whatever the last had.
    int GetMyGuildLevel() const { return own_.stGuildInfo.ullGuildUid ? own_.stGuildInfo.bGuildLevel : 0; }
    uint64_t GetCurViceMasterUid() const { return viceMaster_; }
    void SetCurViceMasterUid(uint64_t uid) { viceMaster_ = uid; }

    // Who is in the scene: members of the guild, and guests.
    const std::vector<GuildOnlineMemberData>& GetOnlineMemberList() const { return present_; }
    const GuildOnlineMemberData* GetOnlineMemberListByUid(uint64_t uid) const {
        const auto found = std::ranges::find(present_, uid, &GuildOnlineMemberData::uid);
        return found == present_.end() ? nullptr : &*found;
    }
    void AddOnlineMember(const GuildOnlineMemberData& figure) {
        const auto found = std::ranges::find(present_, figure.uid, &GuildOnlineMemberData::uid);
        found == present_.end() ? present_.push_back(figure) : void(*found = figure);
    }
    void ClearOnlineMembers() { present_.clear(); }
    bool IsCurrentGuildMember(uint64_t uid) const {
        const GuildOnlineMemberData* figure = GetOnlineMemberListByUid(uid);
        return figure && figure->isMember;
    }
    int GetOnlineMemberNum() const { return static_cast<int>(present_.size()) - GetGuestNum(); }
    int GetGuestNum() const {
        return static_cast<int>(std::ranges::count(present_, 0, &GuildOnlineMemberData::isMember));
    }
    int getTitleIndexByUID(uint64_t uid) const {  // -1 for who isn't there
        const GuildOnlineMemberData* figure = GetOnlineMemberListByUid(uid);
        return figure ? figure->titleIndex : -1;
    }
    // What they play together.
    const std::vector<PelkoProtocol::GuildActionDetailInfo>& GetGuildActionList() const { return actions_; }

    const PelkoProtocol::GuildTitleInfo& getGuildTitleInfo() const { return titles_; }
    void SetCurrentGuildTitleInfo(const PelkoProtocol::GuildTitleInfo& titles) { titles_ = titles; }
    int GetGuildTitleID() const { return titles_.iTitleId; }  // the set in use; 0 for the guild's own names

    // The board's lines, the newest first. They come in pages, and single new ones by themselves.
    const std::vector<GuildChatData>& GetChatMessage() const { return board_; }
    bool hasWholeBoard() const { return boardLength_ && board_.size() >= boardLength_; }
    void UpdateSceneChatList(const PelkoProtocol::SceneChatListGuildCSRsp& page);
    void addSceneChat(const PelkoProtocol::SceneChat& line);
    void ClearSceneChatData();

    bool GetHasApplyMsg() const { return hasApplications_; }
    void SetHasApplyMsg(bool has) { hasApplications_ = has; }
    bool GetHasGuildSailNew() const { return hasSailNews_; }
    void SetHasGuildSailNew(bool has) { hasSailNews_ = has; }
    bool GetGuildBoardNew() const { return hasBoardNews_; }
    void SetGuildBoardNew(bool has) { hasBoardNews_ = has; }
    // Bit 0: a new reward task; 1: one to collect; 2: a reward on the board.
    int GetCommonGuildNew() const { return news_; }
    void SetCommonGuildNew(int bits) { news_ = bits; }

private:
    PelkoProtocol::GuildDetailInfo own_, shown_;
    uint64_t viceMaster_ = 0;
    std::vector<GuildOnlineMemberData> present_;
    std::vector<PelkoProtocol::GuildActionDetailInfo> actions_;
    PelkoProtocol::GuildTitleInfo titles_;
    std::vector<GuildChatData> board_;
    size_t boardLength_ = 0;  // on the server
    bool hasApplications_ = false, hasSailNews_ = false, hasBoardNews_ = false;
    int news_ = 0;
};
