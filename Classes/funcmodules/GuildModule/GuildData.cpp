/*
 * Keeps what the server has told about guilds, mainly the player's own one and the one whose scene
 * is shown. These two may be the same guild but are held as separate copies, so a change to the
 * own guild is repeated in the shown one when their IDs match. The people in the scene are set by
 * a full list and then kept up to date as they come and go, with one entry for each uid. Leaving a
 * scene and losing the own guild are forgotten separately, so that one can happen without the
 * other.
 */
#include "Classes/funcmodules/GuildModule/GuildData.h"

#include <algorithm>

using namespace PelkoProtocol;

void GuildData::setMyProgress(const NotifyBaseInfoGuildCSRsp& progress) {
    own_.stGuildInfo.bGuildLevel = progress.bGuildLevel;
    own_.stGuildInfo.iWeekActivity = progress.iWeekActivity;
    own_.iGuildLevelExp = progress.iGuildLevelExp;
    own_.iDayExp = progress.iDayExp;
    // The whole record is copied here, not just the four values, so anything else in the shown
    // copy becomes the same as in the own one.
    if (myGuildId() == shownGuildId()) shown_ = own_;
}

void GuildData::SetPassword(int password) {
    own_.stGuildInfo.iPassword = password;
    if (myGuildId() == shownGuildId()) shown_.stGuildInfo.iPassword = password;
}

void GuildData::SetGuildCreaterUid(uint64_t uid) {
    own_.stGuildInfo.ullCreateUid = uid;
    if (myGuildId() == shownGuildId()) shown_.stGuildInfo.ullCreateUid = uid;
    // Nobody holds both offices: if the vice master becomes the master, his former place is empty.
    if (viceMaster_ == uid) viceMaster_ = 0;
}

// --- Who is in the scene.

void GuildData::InitOnlineMemberData(const GuildMemberInfo& people, const GuildActionInfo& actions) {
    // The list starts afresh, so people from an earlier scene don't linger. Members are entered
    // before visitors, and a uid found in both lists ends up with the visitor's entry.
    present_.clear();
    for (size_t i = 0; i < people.bMemberCount; i++)
        AddOnlineMember({.isMember = 1, .uid = people.memberIdList[i], .titleIndex = people.szTitleIndexList[i]});
    for (uint64_t uid : std::span(people.visitIdList, people.bVisitCount)) AddOnlineMember({.uid = uid});
    actions_.assign(actions.astActionList, actions.astActionList + actions.bActionCount);
}

void GuildData::SetOnlineMemberEnterOrLeave(std::span<const GuildMemberOnlineInfo> people) {
    for (const GuildMemberOnlineInfo& person : people) {
        // Type 0 means that somebody comes in, and every other value that he leaves. Coming in
        // twice only renews his entry, and the leaving of somebody who isn't there changes
        // nothing.
        if (person.bType == 0)
            AddOnlineMember({person.bMemberType, person.ullMemberUid, person.bTitleIndex});
        else
            std::erase_if(present_, [&](const auto& figure) { return figure.uid == person.ullMemberUid; });
    }
}

// The pointer leads into the list itself, so it must not be kept beyond the next change to who is
// present. Somebody who isn't in the scene gives null.
const GuildOnlineMemberData* GuildData::GetOnlineMemberListByUid(uint64_t uid) const {
    const auto found = std::ranges::find(present_, uid, &GuildOnlineMemberData::uid);
    return found == present_.end() ? nullptr : &*found;
}

// An entry with the same uid is replaced, since a second one would be counted twice in GetGuestNum
// and would outlive a change to the first.
void GuildData::AddOnlineMember(const GuildOnlineMemberData& figure) {
    const auto found = std::ranges::find(present_, figure.uid, &GuildOnlineMemberData::uid);
    found == present_.end() ? present_.push_back(figure) : void(*found = figure);
}

bool GuildData::IsCurrentGuildMember(uint64_t uid) const {
    const GuildOnlineMemberData* figure = GetOnlineMemberListByUid(uid);
    return figure && figure->isMember;
}

int GuildData::GetGuestNum() const {
    return static_cast<int>(std::ranges::count(present_, 0, &GuildOnlineMemberData::isMember));
}

// Somebody who isn't in the scene gives -1, even if he is a member and has a title.
int GuildData::getTitleIndexByUID(uint64_t uid) const {
    const GuildOnlineMemberData* figure = GetOnlineMemberListByUid(uid);
    return figure ? figure->titleIndex : -1;
}

// Only people who are in the scene have an entry to change. Others are passed over, as their title
// comes with them when they enter.
void GuildData::setTitles(MemberSpan members) {
    for (const GuildMemberDetailInfo& member : members) {
        const auto figure = std::ranges::find(present_, member.ullMemberUid, &GuildOnlineMemberData::uid);
        if (figure != present_.end()) figure->titleIndex = member.bTitleIndex;
    }
}

// --- All members.

void GuildData::setMyMemberList(MemberSpan members, MemberSpan visitors) {
    // The spans only refer to the caller's data, so the entries are copied.
    myMembers_.assign(members.begin(), members.end());
    myVisitors_.assign(visitors.begin(), visitors.end());
}

void GuildData::setCurrentGuildMemberList(MemberSpan members, MemberSpan visitors) {
    members_.assign(members.begin(), members.end());
    visitors_.assign(visitors.begin(), visitors.end());
}

// False doesn't mean that he is online: it is also the result for somebody who isn't in the member
// list.
bool GuildData::isGuildMemberNotOnline(uint64_t uid) const {
    const auto member = std::ranges::find(members_, uid, &GuildMemberDetailInfo::ullMemberUid);
    return member != members_.end() && !member->bIsOnline;
}

void GuildData::KickMember(uint64_t uid) {
    const auto remove = [uid](Members& members, Members& visitors, Detail& guild) {
        const auto isHe = [uid](const GuildMemberDetailInfo& member) { return member.ullMemberUid == uid; };
        // Visitors are searched only if no member had this uid.
        if (!std::erase_if(members, isHe)) std::erase_if(visitors, isHe);
        // The count is taken from the list and not lowered by one, so it stays right when the one
        // removed was only a visitor.
        guild.bMemberCount = static_cast<uint8_t>(members.size());
    };
    remove(myMembers_, myVisitors_, own_);
    if (myGuildId() == shownGuildId()) remove(members_, visitors_, shown_);
}

void GuildData::DelJoinGuildList(uint64_t uid) {
    // A uid of 0 empties the whole list of applicants.
    uid ? void(std::erase(applicants_, uid)) : applicants_.clear();
}

// --- Other guilds.

namespace {

// The rows are made anew each time, so a list that is fetched again loses the marks that applied()
// has set in the old one.
std::vector<GuildRankData> rowsOf(std::span<const GuildDetailInfo> guilds) {
    std::vector<GuildRankData> rows;
    for (const GuildDetailInfo& guild : guilds) rows.push_back({.guild = guild});
    return rows;
}

}  // namespace

void GuildData::SetSearchGuildList(std::span<const Detail> guilds) {
    found_ = rowsOf(guilds);
}

void GuildData::SetGuildRankData(GUILD_RANK_TYPE type, std::span<const Detail> guilds) {
    rankings_[type] = rowsOf(guilds);
}

// Null means that this ranking hasn't been stored yet, whereas a stored ranking without guilds
// gives an empty list.
const std::vector<GuildRankData>* GuildData::GetGuildRankData(GUILD_RANK_TYPE type) const {
    const auto ranking = rankings_.find(type);
    return ranking == rankings_.end() ? nullptr : &ranking->second;
}

// One guild can stand in the search results and in several rankings, so the search doesn't stop at
// the first match: each row has to lose its mayApply. The name is picked up on the way, and it is
// empty if the guild is neither shown nor listed.
std::string GuildData::applied(uint64_t guildId) {
    std::string name = guildId == shownGuildId() ? shown_.stGuildInfo.szGuildName : "";
    const auto mark = [&](std::vector<GuildRankData>& rows) {
        for (GuildRankData& row : rows) {
            if (row.guild.stGuildInfo.ullGuildUid != guildId) continue;
            row.mayApply = false;
            name = row.guild.stGuildInfo.szGuildName;
        }
    };
    mark(found_);
    for (auto& [type, rows] : rankings_) mark(rows);
    return name;
}

// --- Gifts, titles and tasks.

int GuildData::getGuildSendGiftCountByID(int giftId) const {
    const auto gift = giftsLeft_.find(giftId);
    return gift == giftsLeft_.end() ? 0 : gift->second;
}

// Gifts that aren't in the new list keep the number they had.
void GuildData::setGuildGiftInfo(const GuildSendGiftInfo& gifts) {
    for (const GuildGiftInfo& gift : std::span(gifts.astGuildGiftList, gifts.bGuildGiftCount))
        giftsLeft_[gift.iGiftId] = gift.iGiftCount;
}

void GuildData::setGuildGiftInfoByGiftID(int giftId, int count) {
    // Only a gift that is already known is changed. An unknown one isn't added and goes on
    // counting as 0.
    if (const auto gift = giftsLeft_.find(giftId); gift != giftsLeft_.end()) gift->second = count;
}

void GuildData::setTitleNames(const GuildTitleInfo& titles) {
    // The assignment overwrites everything, so the ID of the set in use is put aside and restored
    // afterwards.
    const int set = titles_.iTitleId;
    titles_ = titles;
    titles_.iTitleId = set;
}

void GuildData::setGuildTaskInfo(const GuildTaskInfo& tasks) {
    tasks_.assign(tasks.astGuildTaskOneInfo, tasks.astGuildTaskOneInfo + tasks.bTaskCount);
}

// An award changes only the flag, while the version for a submitted task below also takes over the
// progress. Both ignore a task that isn't in the list.
void GuildData::updataTaskInfo(const TaskAwardGuildCSRsp& award) {
    const auto task = std::ranges::find(tasks_, award.iTaskId, &GuildTaskOneInfo::iTaskId);
    if (task != tasks_.end()) task->dwTaskAwardFlag = award.dwTaskAwardFlag;
}

void GuildData::updataTaskInfo(const TaskSubmitGuildCSRsp& progress) {
    const auto task = std::ranges::find(tasks_, progress.iTaskId, &GuildTaskOneInfo::iTaskId);
    if (task == tasks_.end()) return;
    task->dwTaskAwardFlag = progress.dwTaskAwardFlag;
    task->iGuildTaskData = progress.iGuildTaskData;
    task->dwTaskData = progress.dwTaskData;
}

void GuildData::setGuildTaskMemberInfo(const GuildTaskMemberInfo& shares) {
    shares_ = shares;
    // The largest share comes first, and equal ones keep the server's order: 5, 9, 5 becomes 9, 5,
    // 5. Only the entries in use are sorted, so unused ones at the end of the array don't get in
    // between.
    std::ranges::stable_sort(std::span(shares_.astTaskMemberInfo, shares_.bTaskMemberCount), std::greater(),
                             &TaskMemberInfo::dwTaskData);
}

// --- Forgetting.

void GuildData::LeaveGuild() {
    // This concerns the guild whose scene was shown. The player's own guild and its member list
    // stay as they are.
    shown_.stGuildInfo.ullGuildUid = 0;
    present_.clear();
    members_.clear();
    visitors_.clear();
}

void GuildData::clearMyGuildData() {
    constexpr int firstTitles = 1;
    own_.stGuildInfo.ullGuildUid = 0;
    myMembers_.clear();
    myVisitors_.clear();
    giftsLeft_.clear();
    // setTitleNames keeps this ID, so it has to be reset here, or the next guild would start with
    // the set of the former one.
    titles_.iTitleId = firstTitles;
    titles_.bTitleCount = 0;
    // The time last read and the mark for news go with the board, since they would otherwise be
    // applied to the lines of another guild.
    ClearSceneChatData();
    lastRead_ = 0;
    hasBoardNews_ = false;
    news_ = 0;
}
