#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "Classes/funcmodules/GuildModule/Guild.records.h"
#include "Classes/funcmodules/GuildModule/GuildBoard.records.h"
#include "Classes/funcmodules/GuildModule/GuildMembers.records.h"
#include "Classes/funcmodules/GuildModule/GuildTasks.records.h"

// Who is in the guild's scene.
struct GuildOnlineMemberData {
    uint8_t isMember = 0;  // else a guest
    uint64_t uid = 0;
    uint8_t titleIndex = 0;
};

// A guild in the search or in a ranking.
struct GuildRankData {
    bool mayApply = true;  // whether the player can apply: he hasn't done so yet
    PelkoProtocol::GuildDetailInfo guild;
};
using SearchData = GuildRankData;

// A line of the guild's board.
struct GuildChatData {
    // For a voice, this is where it is stored. What happened in the guild is told with the players' names, which
    // may be known only later: `GuildMgr::boardText` fills them in.
    std::string text;
    std::string ending;  // follows the text; no names are filled in there
    uint64_t fromUid = 0;
    uint64_t toUid = 0;  // who got the gift, or was asked to play along
    float height = 0;    // of its row
    uint32_t time = 0;
    uint8_t kind = 0;  // GUILD_CHAT_TYPE

    // Whether the line tells what happened in the guild. Kinds that only a newer game knows don't count.
    bool isEvent() const {
        return kind >= PelkoProtocol::GUILD_LINE_GIFT && kind <= PelkoProtocol::GUILD_LINE_TASK_PACKET;
    }
};

// What the client knows of guilds: the player's own, and the one on screen. A guild with the id 0 is none. Lists
// change with every answer: a window that shows them keeps ids, never places in them.
class GuildData {
public:
    using Detail = PelkoProtocol::GuildDetailInfo;
    using Members = std::vector<PelkoProtocol::GuildMemberDetailInfo>;
    using MemberSpan = std::span<const PelkoProtocol::GuildMemberDetailInfo>;

    const Detail& GetMyGuildDetailInfo() const { return own_; }
    void SetMyGuildDetailInfo(const Detail& guild) { own_ = guild; }
    const Detail& GetCurrentDetailInfo() const { return shown_; }
    void SetCurrentGuildDetailInfo(const Detail& guild) { shown_ = guild; }
    uint64_t myGuildId() const { return own_.stGuildInfo.ullGuildUid; }
    uint64_t shownGuildId() const { return shown_.stGuildInfo.ullGuildUid; }
    void setMyGuildID(uint64_t id) { own_.stGuildInfo.ullGuildUid = id; }
    // 0 without a guild, though the level of the last one may still be stored.
    int GetMyGuildLevel() const { return myGuildId() ? own_.stGuildInfo.bGuildLevel : 0; }
    void SetMyGuildLevel(int level) { own_.stGuildInfo.bGuildLevel = static_cast<uint8_t>(level); }
    // Level, experience and activity as they are now.
    void setMyProgress(const PelkoProtocol::NotifyBaseInfoGuildCSRsp& progress);
    // Sets the password of the player's own guild, and of the shown one when it is the same.
    void SetPassword(int password);
    void SetGuildCreaterUid(uint64_t uid);  // the new master; if he was the vice master, nobody is that any more

    uint64_t GetCurViceMasterUid() const { return viceMaster_; }
    void SetCurViceMasterUid(uint64_t uid) { viceMaster_ = uid; }
    int GetAddMemberNumber() const { return placesBought_; }
    void SetAddMemberNumber(int number) { placesBought_ = number; }
    uint64_t getGirlStarUid() const { return girlStar_; }
    uint64_t getBoyStarUid() const { return boyStar_; }
    void setStars(uint64_t girl, uint64_t boy) {
        girlStar_ = girl;
        boyStar_ = boy;
    }

    // --- Who is in the scene.

    void InitOnlineMemberData(const PelkoProtocol::GuildMemberInfo& people,
                              const PelkoProtocol::GuildActionInfo& actions);
    void SetOnlineMemberEnterOrLeave(std::span<const PelkoProtocol::GuildMemberOnlineInfo> people);
    const std::vector<GuildOnlineMemberData>& GetOnlineMemberList() const { return present_; }
    const GuildOnlineMemberData* GetOnlineMemberListByUid(uint64_t uid) const;  // null if he isn't there
    void AddOnlineMember(const GuildOnlineMemberData& figure);
    bool IsCurrentGuildMember(uint64_t uid) const;
    int GetOnlineMemberNum() const { return static_cast<int>(present_.size()) - GetGuestNum(); }
    int GetGuestNum() const;
    int getTitleIndexByUID(uint64_t uid) const;  // -1 if he isn't there
    void setTitles(MemberSpan members);
    // What pairs of them were playing when the player came in.
    const std::vector<PelkoProtocol::GuildActionDetailInfo>& GetGuildActionList() const { return actions_; }

    // --- All members, and guests, of the player's own guild and of the shown one.

    const Members& getMyGuildMemberList() const { return myMembers_; }
    const Members& getCurrentGuildMemberList() const { return members_; }
    const Members& getCurrentGuildVisitorList() const { return visitors_; }
    void setMyMemberList(MemberSpan members, MemberSpan visitors);
    void setCurrentGuildMemberList(MemberSpan members, MemberSpan visitors);
    bool isGuildMemberNotOnline(uint64_t uid) const;
    void KickMember(uint64_t uid);

    // Who would like to join.
    const std::vector<uint64_t>& GetJoinGuildList() const { return applicants_; }
    void SetJoinGuildList(std::span<const uint64_t> uids) { applicants_.assign(uids.begin(), uids.end()); }
    void DelJoinGuildList(uint64_t uid);  // 0: all

    // --- Other guilds.

    const std::vector<SearchData>& GetSearchGuildList() const { return found_; }
    void SetSearchGuildList(std::span<const Detail> guilds);
    void ClearSearchGuildList() { found_.clear(); }
    // Null when that ranking has never come.
    const std::vector<GuildRankData>* GetGuildRankData(PelkoProtocol::GUILD_RANK_TYPE type) const;
    void SetGuildRankData(PelkoProtocol::GUILD_RANK_TYPE type, std::span<const Detail> guilds);
    // The player has applied to that guild, so no list offers it again. Returns its name, or "" for a guild that
    // nothing shows.
    std::string applied(uint64_t guildId);

    // --- Gifts, titles and tasks.

    int getGuildSendGiftCountByID(int giftId) const;  // how often the player may still give it
    void setGuildGiftInfo(const PelkoProtocol::GuildSendGiftInfo& gifts);
    void setGuildGiftInfoByGiftID(int giftId, int count);  // only for a gift that is known already

    const PelkoProtocol::GuildTitleInfo& getGuildTitleInfo() const { return titles_; }
    void SetCurrentGuildTitleInfo(const PelkoProtocol::GuildTitleInfo& titles) { titles_ = titles; }
    // Changes the names, and leaves the set in use.
    void setTitleNames(const PelkoProtocol::GuildTitleInfo& titles);
    int GetGuildTitleID() const { return titles_.iTitleId; }  // the set in use; 0 for the guild's own names
    void SetSelectGuildTitle(int id) { titles_.iTitleId = id; }

    const std::vector<PelkoProtocol::GuildTaskOneInfo>& getGuildTaskInfo() const { return tasks_; }
    void setGuildTaskInfo(const PelkoProtocol::GuildTaskInfo& tasks);
    void updataTaskInfo(const PelkoProtocol::TaskAwardGuildCSRsp& award);
    void updataTaskInfo(const PelkoProtocol::TaskSubmitGuildCSRsp& progress);
    // What each member has handed in for one task, the most first.
    const PelkoProtocol::GuildTaskMemberInfo& getGuildMemberTaskInfo() const { return shares_; }
    void setGuildTaskMemberInfo(const PelkoProtocol::GuildTaskMemberInfo& shares);

    // --- The board's lines, the newest first. They come in pages, and single new ones by themselves.

    const std::vector<GuildChatData>& GetChatMessage() const { return board_; }
    bool hasWholeBoard() const { return boardLength_ && board_.size() >= boardLength_; }
    bool hasAskedForBoard() const { return boardLength_ || !board_.empty(); }
    int linesFromServer() const { return static_cast<int>(board_.size()) - madeHere_; }
    void UpdateSceneChatList(const PelkoProtocol::SceneChatListGuildCSRsp& page);
    void addSceneChat(const PelkoProtocol::SceneChat& line);
    // A line of the client's own: somebody asks the player to play along.
    void addSceneChatByClient(uint64_t fromUid, int kind);
    void ClearSceneChatData();
    uint32_t GetLastSceneChatTime() const { return lastRead_; }  // of the last line that the player has seen
    void SetLastSceneChatTime(uint32_t time) { lastRead_ = time; }

    // --- News.

    bool GetHasApplyMsg() const { return hasApplications_; }
    void SetHasApplyMsg(bool has) { hasApplications_ = has; }
    bool GetHasGuildSailNew() const { return hasSailNews_; }
    void SetHasGuildSailNew(bool has) { hasSailNews_ = has; }
    bool GetGuildBoardNew() const { return hasBoardNews_; }
    void SetGuildBoardNew(bool has) { hasBoardNews_ = has; }
    // Bit 0: a new reward task; 1: one to collect; 2: a reward on the board.
    int GetCommonGuildNew() const { return news_; }
    void SetCommonGuildNew(int bits) { news_ = bits; }
    void SetCommonGuildNewBit(int bit) { news_ |= maskOf(bit); }
    void ResetCommonGuildNewBit(int bit) { news_ &= ~maskOf(bit); }

    // --- Forgetting.

    void LeaveGuild();        // no guild is on screen any more
    void clearMyGuildData();  // the player has none. Its name stays, for what is told of its end

private:
    static int maskOf(int bit) { return bit >= 0 && bit < 32 ? static_cast<int>(1u << bit) : 0; }

    Detail own_, shown_;
    uint64_t viceMaster_ = 0, girlStar_ = 0, boyStar_ = 0;
    int placesBought_ = 0;
    std::vector<GuildOnlineMemberData> present_;
    std::vector<PelkoProtocol::GuildActionDetailInfo> actions_;
    Members myMembers_, myVisitors_, members_, visitors_;
    std::vector<uint64_t> applicants_;
    std::vector<SearchData> found_;
    std::map<PelkoProtocol::GUILD_RANK_TYPE, std::vector<GuildRankData>> rankings_;
    std::map<int, int> giftsLeft_;
    PelkoProtocol::GuildTitleInfo titles_;
    std::vector<PelkoProtocol::GuildTaskOneInfo> tasks_;
    PelkoProtocol::GuildTaskMemberInfo shares_;
    std::vector<GuildChatData> board_;
    size_t boardLength_ = 0;  // the lines on the server, and those made here
    int madeHere_ = 0;
    uint32_t lastRead_ = 0;
    bool hasApplications_ = false, hasSailNews_ = false, hasBoardNews_ = false;
    int news_ = 0;
};
