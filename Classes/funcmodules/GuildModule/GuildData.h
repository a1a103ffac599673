#pragma once

#include <cstdint>
#include <map>

#include "Classes/funcmodules/GuildModule/Guild.records.h"

// The player's own guild and the one on screen. A guild with the id 0 is none.
class GuildData {
public:
    const PelkoProtocol::GuildDetailInfo& GetMyGuildDetailInfo() const { return own_; }
    void SetMyGuildDetailInfo(const PelkoProtocol::GuildDetailInfo& guild) { own_ = guild; }
    const PelkoProtocol::GuildDetailInfo& GetCurrentDetailInfo() const { return shown_; }
    void SetCurrentGuildDetailInfo(const PelkoProtocol::GuildDetailInfo& guild) { shown_ = guild; }
    int GetMyGuildLevel() const { return own_.stGuildInfo.bGuildLevel; }
    uint64_t GetCurViceMasterUid() const { return viceMaster_; }
    void SetCurViceMasterUid(uint64_t uid) { viceMaster_ = uid; }

    // Who is in the scene: members of the guild, and guests.
    void AddOnlineMember(uint64_t uid, bool isMember) { present_[uid] = isMember; }
    void ClearOnlineMembers() { present_.clear(); }
    bool IsCurrentGuildMember(uint64_t uid) const {
        const auto found = present_.find(uid);
        return found != present_.end() && found->second;
    }
    int GetOnlineMemberNum() const { return static_cast<int>(present_.size()) - GetGuestNum(); }
    int GetGuestNum() const {
        int guests = 0;
        for (auto& [uid, isMember] : present_) guests += !isMember;
        return guests;
    }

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
    std::map<uint64_t, bool> present_;
    bool hasApplications_ = false, hasSailNews_ = false, hasBoardNews_ = false;
    int news_ = 0;
};
