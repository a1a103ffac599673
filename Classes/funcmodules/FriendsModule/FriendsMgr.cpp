/*
 * Holds the player's friends, blocked players and neighbours, and keeps these lists in step with
 * the server's answers. Two main lists, platformFriends_ and gameFriends_, are filled by the
 * answers; the mall and display lists are copies drawn from them after a change. An answer first
 * updates the lists and their ready flags, then sorts, then redraws windows and fires events, so
 * that listeners find finished data. Queries read these lists and mostly say no until the ready
 * flags are set. Pointers handed out lead straight into the vectors and die when those change.
 */
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"

#include <algorithm>

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/FriendsModule/Neighbors.records.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsBuyHelpDialog.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsDialog.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsSortDialog.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/FriendBuyCountConfigData.h"
#include "data/tables/FriendRewardDiamondConfigData.h"
#include "data/tables/RoleLevelConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

constexpr int mostFriends = 200;  // however much room the player has paid for

using Friends = std::vector<friendInfo>;

const friendInfo* firstOf(const Friends& friends) {
    return friends.empty() ? nullptr : &friends.front();
}

// The row's index comes from its distance to the start of the vector, so findFriend has to return
// a pointer into this very list. With three friends, a step of 1 from index 2 gives 3, which
// equals the size, and a step of -1 from index 0 gives -1; both yield null. The signed std::ssize
// keeps the comparison with negative places correct.
const friendInfo* beside(const Friends& friends, uint64_t uid, int step) {
    const friendInfo* row = findFriend(friends, uid);
    if (!row) return nullptr;
    const auto place = row - friends.data() + step;
    return place < 0 || place >= std::ssize(friends) ? nullptr : &friends[place];
}

// The friend beside another one in the first list, or else in the second. So the way leads from the end of the
// first list into the second only for a friend who is in both.
const friendInfo* beside(const Friends& first, const Friends& second, uint64_t uid, int step) {
    // With A, B in the first list and B, C in the second, the friend after B is C: the first list
    // has nothing behind B, so B is looked up again in the second.
    const friendInfo* row = beside(first, uid, step);
    return row ? row : beside(second, uid, step);
}

// Takes a lambda or a pointer to a member, since copy_if can invoke both. The order of the source
// is kept, and the rows are copies, so later changes to the source don't reach them.
Friends those(const Friends& friends, auto has) {
    Friends some;
    std::ranges::copy_if(friends, std::back_inserter(some), has);
    return some;
}
Friends withMall(const Friends& friends) {
    return those(friends, [](const friendInfo& row) { return row.biggestMallId != 0; });
}
Friends withDisplay(const Friends& friends) {
    return those(friends, &friendInfo::hasDisplay);
}

// Friends with a mall or a stand can be sorted in these ways only; any other means by prosperity.
void sortOwners(Friends& friends, SORT_TYPE by) {
    const bool known = by == SORT_LEVEL || by == SORT_BOTH_WAYS || by == SORT_LAST_LOGIN;
    sortFriendList(friends, known ? by : SORT_PROSPERITY);
}

// The number of the day on which renewSnapshots last ran, or 0 before its first run.
// ResetModuleData leaves it alone.
int64_t dayOfSnapshots = 0;

// On a new day friends may have new levels and titles. There is time to ask for them: he waits for other things
// first.
void renewSnapshots(engine::Object*) {
    constexpr int64_t aDay = 86400;
    // Whole days by integer division: 172799 seconds still belong to day 1, 172800 begin day 2.
    const int64_t today = DataManager::getInstance()->getServerTime() / aDay;
    // Today is stored even when nothing is asked. The first run thus only notes the day, and when
    // both "newDay" and "systemtimecomplete" arrive on one day, the second finds the same number
    // and stops.
    const int64_t before = std::exchange(dayOfSnapshots, today);
    if (!before || before == today) return;
    for (const Friends* list : {&friends()->getLumoFriendData(), &friends()->getGameFriendData()}) {
        // Only friends whose data HeadMgr already holds are asked about again; for the others
        // there is nothing outdated to replace.
        for (const friendInfo& row : *list)
            if (HeadMgr::getInstance()->getPlayerInfo(row.uid)) friends()->SendSnapRequest(row.uid);
    }
}

// Friends can be helped again, and have hearts again; so does the one whose town the player visits.
void dayBegan(engine::Object*) {
    DataManager* const data = DataManager::getInstance();
    // This leaves out the snapshots and the visited town too, not just the lists, which
    // askAsPlatformUser would refuse to a guest anyway.
    if (data->isGuestMode()) return;
    // Lives until the function returns, so it also covers the visitor request at the end.
    const Asked::Quietly quietly;
    for (const int list : {APPFRIEND_PLATFORM_FRIENDS, APPFRIEND_GAME_FRIENDS})
        FriendsMgr::SendFetchGameInfoRequest(list);
    renewSnapshots(nullptr);
    if (data->isAtHome()) return;
    friends()->GetFriendUI()->RefreshFriendUI();
    if (SceneMgr::GetInstance()->getCurrentType() == SCENE_TOWN)
        FriendsMgr::SendVisitorRequest(data->getCurrentUid());
}

}  // namespace

FriendsMgr* FriendsMgr::GetInstance() {
    return singleton<FriendsMgr>();
}

// The queues call back when they have a pack to send. The lambda looks up the instance only at
// that moment, because the singleton is still being built here. askForProfiles is static and needs
// no instance, while askForSnapshots notes in a member whom it has asked about.
FriendsMgr::FriendsMgr()
    : snapshots_([](const auto& uids) { GetInstance()->askForSnapshots(uids); }),
      profiles_(&FriendsMgr::askForProfiles) {}
FriendsMgr::~FriendsMgr() = default;

// The first login fetches whole lists; "loginSuccess" merely repeats snapshot requests that were
// left unanswered and asks for the player himself.
bool FriendsMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(
        this, [this](engine::Object*) { InitFriendsData(); }, "firstLoginSuccess");
    events->addEvent(this, &FriendsMgr::askAfterLogin, "loginSuccess");
    events->addEvent(this, dayBegan, "newDay");
    events->addEvent(this, renewSnapshots, "systemtimecomplete");  // he may have been away for days
    return IModuleMgr::Init();
}

// Brings everything back to the state before a login, so that another account can't see the former
// one's friends or block lists. Queued requests go as well, or they would still be sent for the
// old lists.
bool FriendsMgr::ResetModuleData() {
    isPlatformReady_ = isGameReady_ = knowsWhoIsNear_ = false;
    for (Friends* list : {&platformFriends_, &gameFriends_, &displayFriends_, &displayGameFriends_, &mallFriends_,
                          &mallGameFriends_, &nearbyAll_, &nearbyMale_, &nearbyFemale_})
        list->clear();
    limitLevel_ = 0;
    isEditing_ = false;
    platformSort_ = gameSort_ = SORT_LAST_LOGIN;
    pendingVisit_ = 0;
    ClearBlack();
    forgetRequests();
    CloseFriendUI();
    return true;
}

// --- Whether somebody is a friend, or blocked.

bool FriendsMgr::IsAppFriend(uint64_t uid) {
    return isPlatformReady_ && findFriend(platformFriends_, uid);
}
bool FriendsMgr::IsMyGameFriend(uint64_t uid) {
    return isGameReady_ && findFriend(gameFriends_, uid);
}
// The tutorial's town counts as a friend even before any list has come.
bool FriendsMgr::IsMyFriend(uint64_t uid) {
    return IsNPCHome(uid) || IsAppFriend(uid) || IsMyGameFriend(uid);
}
bool FriendsMgr::IsBothWayFriend(uint64_t uid) {
    const friendInfo* row = findFriend(gameFriends_, uid);
    return IsAppFriend(uid) || (row && row->isBothWay);
}
// Uses find and not the index operator, which would create an empty list for each owner that is
// merely asked about.
bool FriendsMgr::IsBlack(uint64_t owner, uint64_t uid) {
    const auto list = blackLists_.find(owner);
    return list != blackLists_.end() && list->second.contains(uid);
}
bool FriendsMgr::IsBlackByMe(uint64_t uid) {
    return IsBlack(UserData::g_UserId, uid);
}
// The platform's ready flag governs both lists here, so a game friend's stand isn't reported
// before the platform's list has come.
bool FriendsMgr::isDisplayFriend(uint64_t uid) {
    return isPlatformReady_ && (findFriend(displayFriends_, uid) || findFriend(displayGameFriends_, uid));
}
bool FriendsMgr::IsMallFriend(uint64_t uid) {
    return isPlatformReady_ && (findFriend(mallFriends_, uid) || findFriend(mallGameFriends_, uid));
}

// True only for somebody with exactly one of the two ties, a game friend who isn't a platform
// friend yet, and only while the game parameter is not zero.
bool FriendsMgr::CanQuickAddGameFriendForLumo(uint64_t uid) {
    constexpr int parameterSwitch = 225;
    const bool isLumo = dataManager()->platform == PLATFORM_LUMO;
    return gameParameter(parameterSwitch) && isLumo && !IsAppFriend(uid) && IsMyGameFriend(uid);
}

// For somebody in both lists the platform's row alone is read. SetFriendStatusByUid therefore
// writes its mark into both, so that the two rows don't drift apart.
const friendInfo* FriendsMgr::rowOf(uint64_t uid) const {
    const friendInfo* row = findFriend(platformFriends_, uid);
    return row ? row : findFriend(gameFriends_, uid);
}
bool FriendsMgr::hasHelpedByUid(uint64_t uid) {
    const friendInfo* row = rowOf(uid);
    return row && row->helped;
}
bool FriendsMgr::hasSaildedByUid(uint64_t uid) {
    const friendInfo* row = rowOf(uid);
    return row && row->sailed;
}
bool FriendsMgr::hasTakenPlane(uint64_t uid) {
    const friendInfo* row = rowOf(uid);
    return row && row->planeTaken;
}
bool FriendsMgr::hasLoveByUid(uint64_t uid) {
    const friendInfo* row = rowOf(uid);
    return IsNPCHome(uid) || (row && row->canCollectLove);
}

// Goes through both lists without stopping at the first hit, since one person may have a row in
// each. The lists are sorted again only if setMark reports a change for at least one row.
void FriendsMgr::SetFriendStatusByUid(uint64_t uid, bool set, int mark) {
    bool hasChanged = false;
    for (Friends* list : {&platformFriends_, &gameFriends_}) {
        const auto row = std::ranges::find(*list, uid, &friendInfo::uid);
        if (row != list->end() && row->setMark(mark, set)) hasChanged = true;
    }
    if (hasChanged) sortAgain();
}

// --- Lists.

int FriendsMgr::getSorelLumoFriendsNum() {
    if (!isPlatformReady_) return 0;
    return static_cast<int>(std::ranges::count(platformFriends_, true, &friendInfo::isPlatformFriend));
}
int FriendsMgr::getGameFriendsNum() {
    return isGameReady_ ? static_cast<int>(gameFriends_.size()) : 0;
}
// Somebody in both lists counts twice: 3 platform friends and 4 game friends give 7 even if one of
// them is the same person. Without the platform's list the sum is 0, whatever the game's list
// holds.
int FriendsMgr::getAllFriendsNum() {
    return isPlatformReady_ ? getGameFriendsNum() + static_cast<int>(platformFriends_.size()) : 0;
}

const Friends& FriendsMgr::getNearFriendData(int gender) const {
    if (gender == PERSON_GENDER_MALE) return nearbyMale_;
    return gender == PERSON_GENDER_FEMALE ? nearbyFemale_ : nearbyAll_;
}

// A game friend who is a platform friend as well can appear twice in the result, because the lists
// are joined without a check for duplicates.
Friends FriendsMgr::GetBothWayFriend() {
    Friends friends = platformFriends_;
    std::ranges::copy_if(gameFriends_, std::back_inserter(friends), &friendInfo::isBothWay);
    return friends;
}

// Replaces what the caller's list held. Blocked game friends come first with their full rows, then
// the other blocked players with rows made from id and state alone. If 5 and 9 are blocked and 5
// is a game friend, the result is the full row of 5 and a bare one of 9; findFriend keeps 5 from
// being added again.
void FriendsMgr::FillBlackData(Friends& blocked) {
    blocked = those(gameFriends_, [this](const friendInfo& row) { return IsBlackByMe(row.uid); });
    for (auto [uid, state] : blackLists_[UserData::g_UserId]) {
        if (!findFriend(blocked, uid)) blocked.push_back(friendInfo::of(uid, state));
    }
}

// Remembers the choice so that sortAgain can restore it after new answers. The order also decides
// whom getNextFriend and getPriviousFriend lead to.
void FriendsMgr::sortFriends(SORT_TYPE by) {
    platformSort_ = by;
    sortFriendList(platformFriends_, by);
    refreshDialog();
}
void FriendsMgr::sortGameFriends(SORT_TYPE by) {
    gameSort_ = by;
    // This choice is remembered like the others, but it leaves the rows in their present order.
    if (by != SORT_PLATFORM_FRIENDS) sortFriendList(gameFriends_, by);
    refreshDialog();
}
void FriendsMgr::sortAgain() {
    // While the window is closed the lists keep the order in which the answers left them; the
    // chosen orders stay stored in platformSort_ and gameSort_.
    if (!whileOpen(dialog_)) return;
    sortFriends(platformSort_);
    sortGameFriends(gameSort_);
}

// The state is kept here and in each row: the rows serve the cards, and isEditing_ lets
// putGameFriend mark rows that arrive while the player is editing.
void FriendsMgr::SetEditorStatu(bool editing) {
    isEditing_ = editing;
    for (friendInfo& row : gameFriends_) row.editing = editing;
    refreshDialog();
}
void FriendsMgr::sortDisplayFriend(Friends& friends, SORT_TYPE by) {
    sortOwners(friends, by);
}
void FriendsMgr::SortMallAppFriends(SORT_TYPE by) {
    sortOwners(mallFriends_, by);
}
void FriendsMgr::SortMallGameFriend(SORT_TYPE by) {
    sortOwners(mallGameFriends_, by);
}

// Looks at the platform's list alone, so the result is null for a player who has game friends
// only. The mall and display versions work the same way.
const friendInfo* FriendsMgr::getFirstFriend() {
    return firstOf(platformFriends_);
}
const friendInfo* FriendsMgr::getPriviousFriend(uint64_t uid) {
    return beside(platformFriends_, gameFriends_, uid, -1);
}
const friendInfo* FriendsMgr::getNextFriend(uint64_t uid) {
    return beside(platformFriends_, gameFriends_, uid, 1);
}
const friendInfo* FriendsMgr::getFirstDisplayFriend() {
    return firstOf(displayFriends_);
}
const friendInfo* FriendsMgr::getPriviousDisplayFriend(uint64_t uid) {
    return beside(displayFriends_, displayGameFriends_, uid, -1);
}
const friendInfo* FriendsMgr::getNextDisplayFriend(uint64_t uid) {
    return beside(displayFriends_, displayGameFriends_, uid, 1);
}
const friendInfo* FriendsMgr::getFirstMallFriend() {
    return firstOf(mallFriends_);
}
const friendInfo* FriendsMgr::getPriviousMallFriend(uint64_t uid) {
    return beside(mallFriends_, mallGameFriends_, uid, -1);
}
const friendInfo* FriendsMgr::getNextMallFriend(uint64_t uid) {
    return beside(mallFriends_, mallGameFriends_, uid, 1);
}

// --- What the server answers.

// Their list tells whether the player may still help in the town that he visits.
void FriendsMgr::friendsCame() {
    // Fired after a platform list, a game friend list, an added friend and a deleted one alike, so
    // listeners must bear being called repeatedly.
    fire("hasfetchfrienddata");
    if (!isAtHome()) townItems()->updateItemHelpStatus();
}

// The answer is the complete list and replaces the old one. The flag is set first because the
// windows and listeners called below ask for it, and the count of retries starts afresh now that
// the server has answered. Mall and display friends are picked after the sorting and so inherit
// its order: by last login, or as the player chose if the window is open.
void FriendsMgr::UpdataFriendGameInfo(int count, const AppFriendGameInfo* rows) {
    isPlatformReady_ = true;
    retries_ = 0;
    platformFriends_.clear();
    for (const AppFriendGameInfo& row : std::span(rows, static_cast<size_t>(count)))
        platformFriends_.push_back(friendInfo::of(row));
    sortFriendList(platformFriends_, SORT_LAST_LOGIN);
    sortAgain();
    mallFriends_ = withMall(platformFriends_);
    displayFriends_ = withDisplay(platformFriends_);
    friendsCame();
}

// Adds a row or overwrites the one with the same id in its place, so an id can't occur twice in
// gameFriends_. The platform mark and the editing state are set here, whatever the conversion put
// there.
void FriendsMgr::putGameFriend(const AppFriendGameInfo& row) {
    friendInfo info = friendInfo::of(row);
    info.isPlatformFriend = false;
    info.editing = isEditing_;
    const auto known = std::ranges::find(gameFriends_, info.uid, &friendInfo::uid);
    if (known == gameFriends_.end()) {
        gameFriends_.push_back(info);
    } else {
        *known = info;
    }
}

// The common end of every change to gameFriends_. The mall and display copies are made anew and
// sorted by themselves, because gameFriends_ is sorted only while the window is open. The event
// comes last, when all lists agree.
void FriendsMgr::gameFriendsChanged() {
    mallGameFriends_ = withMall(gameFriends_);
    SortMallGameFriend(SORT_LAST_LOGIN);
    displayGameFriends_ = withDisplay(gameFriends_);
    sortDisplayFriend(displayGameFriends_, SORT_LAST_LOGIN);
    sortAgain();
    profiles()->updateFriendInfoDialog();
    friendsCame();
}

void FriendsMgr::UpdateGameFriendInfo(const FriendGameFriendInfoRspParam& list) {
    // putGameFriend only adds and replaces, so without this, friends who are missing from the new
    // list would remain.
    gameFriends_.clear();
    for (const AppFriendGameInfo& row : std::span(list.astAppFriendGameInfo, list.wNumber)) putGameFriend(row);
    // Has to be set before gameFriendsChanged, or IsMyGameFriend would still deny everyone while
    // the windows and listeners react.
    isGameReady_ = true;
    limitLevel_ = list.bPayAddLimitTimes;
    gameFriendsChanged();
}

void FriendsMgr::AddGameFriendResponse(const AppFriendGameInfo& row) {
    putGameFriend(row);
    gameFriendsChanged();
    fire("eventaddfriendnotify");
    tieChanged(row.ullUid, true);
}

// An id that isn't in the list removes nothing, and the rest still runs. The row is gone before
// tieChanged, so the HUD no longer finds a friend there.
void FriendsMgr::DelGameFriendResponse(const AppFriendGameInfo& row) {
    std::erase_if(gameFriends_, [&row](const friendInfo& info) { return info.uid == row.ullUid; });
    gameFriendsChanged();
    help()->forget(row.ullUid);
    tieChanged(row.ullUid, false);
}

// Friends may do more in a visited town than strangers, so its HUD and its things change as well.
void FriendsMgr::tieChanged(uint64_t uid, bool isNew) {
    if (isAtHome()) return;
    GetFriendUI()->RefreshFriendUI();
    // The HUD is refreshed for any change of friends, but the things on the map depend only on the
    // tie with the owner of this town.
    if (uid != dataManager()->getCurrentUid()) return;
    auto* const items = townItems();
    items->updateItemHelpStatus();
    if (isNew) {
        PeopleMgr::getInstance()->updateNPCHeartInfo(dataManager()->getUserData()->getCanCollectHeartTimes());
        items->showMapItemsTop(true, true);
    } else {
        items->showMapItemsTop(false, false);
        items->showSeekHelpTopTip(true);
    }
}

void FriendsMgr::UpdateGameFriendLimit(int level) {
    limitLevel_ = level;
    refreshDialog();
}

// The allowance of the player's level plus 5 for each step bought, cut off at 200. A level
// allowance of 50 with 3 steps gives 65; 190 with 4 steps would be 210 and gives 200. A level
// without a record gives 0, and then nobody can be added.
int FriendsMgr::GetGameFriendLimitNum() {
    constexpr int friendsEachStep = 5;
    const int level = dataManager()->getUserData()->GetAttributeValueByID(BASEINFO_TYPE_LEVEL);
    const auto* record = config<RoleLevelConfigData>().getConfigByLevel(level);
    return record ? std::min(record->iFriendLimit + friendsEachStep * limitLevel_, mostFriends) : 0;
}

// Looks up the step after those already bought: with 2 bought, it is the record for 3. At the full
// 200 another step would be cut off entirely, hence null.
const tagFriendBuyCount_Client* FriendsMgr::roomToBuy() {
    if (GetGameFriendLimitNum() >= mostFriends) return nullptr;
    return config<FriendBuyCountConfigData>().getFriendBuycountCfgByCount(limitLevel_ + 1);
}

bool FriendsMgr::CanAddGameFriend() {
    return getGameFriendsNum() < GetGameFriendLimitNum();
}

void FriendsMgr::UpdateFriendPlatformInfo(int count, const AppFriendPlatformInfo* friends) {
    dataManager()->getPlayerPlatformData()->UpdateFriendPlatformInfo(count, friends);
    refreshDialog();
}

void FriendsMgr::onSnapInfoRsp(int count, const PlayerSnapInfo* players) {
    for (const PlayerSnapInfo& player : std::span(players, static_cast<size_t>(count))) {
        // Marks the request as answered; askAfterLogin would otherwise ask for this player again.
        // It comes before the check for the player himself, because he is asked about in the same
        // way.
        std::erase(askedSnapshots_, player.ullUid);
        // The player's own black list has a message of its own, which is complete.
        if (player.ullUid == UserData::g_UserId) continue;
        auto& list = blackLists_[player.ullUid];
        list.clear();
        for (const BlackListMember& blocked : std::span(player.astBlackList, player.wBlackListCount))
            list[blocked.ullUid] = blocked.bState;
    }
    // Doesn't look whether the owner was among the players in this answer; the HUD simply gets
    // what HeadMgr now knows of him.
    const auto* owner = HeadMgr::getInstance()->getPlayerInfo(dataManager()->getCurrentUid());
    if (owner && !isAtHome()) GetFriendUI()->updateFriendSnapInfo(*owner);
    profiles()->UpdateBlackStrangerInfoDialog();
}

// The answer is complete, so an empty one means that nobody is blocked any longer.
void FriendsMgr::UpdateBlackByMe(const ListBlackListRsp& answer) {
    constexpr int most = 50;
    auto& list = blackLists_[UserData::g_UserId];
    list.clear();
    // A negative number becomes 0 and anything above 50 becomes 50, so the span stays within those
    // bounds.
    const auto count = static_cast<size_t>(std::clamp(answer.iNumber, 0, most));
    for (const CSBlackListMember& blocked : std::span(answer.astBlackUidList, count))
        list[blocked.ullUid] = blocked.bState;
    refreshDialog();
    profiles()->UpdateBlackStrangerInfoDialog();
}

// The neighbours are sorted once, before they are divided, so all three lists run from the nearest
// to the farthest. Equal distances keep the order of the answer.
void FriendsMgr::UpdateLBSFriendInfo(const LBSFetchNeighborRsp& list) {
    nearbyAll_.clear();
    const auto count = static_cast<size_t>(std::clamp<int>(list.iNumber, 0, std::size(list.astLBSCSNeighborInfo)));
    std::vector<LBSCSNeighborInfo> neighbours(list.astLBSCSNeighborInfo, list.astLBSCSNeighborInfo + count);
    std::ranges::stable_sort(neighbours, {}, &LBSCSNeighborInfo::wDistance);
    nearbyMale_.clear();
    nearbyFemale_.clear();
    // Set for an empty answer, too: nobody being near is different from not having asked.
    knowsWhoIsNear_ = true;
    // Somebody with neither of the two genders appears in nearbyAll_ only. The rows hold just the
    // id and the distance; the other fields keep their defaults.
    for (const LBSCSNeighborInfo& neighbour : neighbours) {
        const friendInfo row{.uid = neighbour.ullUid, .distance = neighbour.wDistance};
        nearbyAll_.push_back(row);
        if (neighbour.bGender == PERSON_GENDER_MALE) nearbyMale_.push_back(row);
        if (neighbour.bGender == PERSON_GENDER_FEMALE) nearbyFemale_.push_back(row);
    }
    refreshDialog();
}

// With the flag taken back, the empty lists mean "not known" again and not "nobody is near".
void FriendsMgr::DelLBSInfoResponse() {
    knowsWhoIsNear_ = false;
    for (Friends* list : {&nearbyAll_, &nearbyMale_, &nearbyFemale_}) list->clear();
    auto* const dialog = whileOpen(dialog_);
    if (dialog && dialog->GetCurrentMenuType() == FRIEND_PAGE_NEARBY) dialog->ChangeAppPage();
}

// The count is the total of rewards taken, not the number of new ones. If 2 were taken before and
// the answer says 4, windows for rewards 3 and 4 are queued; an unchanged count queues none. The
// old number must be read before the new one is stored, or the loop would find nothing to show.
void FriendsMgr::ProcessFriendRewardResponse(int count, bool forGameFriends) {
    UserData* user = dataManager()->getUserData();
    const int before = forGameFriends ? user->getGameFriendReward() : user->getPlatFormFriendReward();
    const auto taken = static_cast<uint16_t>(count);
    forGameFriends ? user->setGameFriendReward(taken) : user->setPlatFormFriendReward(taken);
    constexpr int textReward = 58;
    for (int id = before + 1; id <= count; ++id) {
        const auto* reward = config<FriendRewardDiamondConfigData>().getFriendRewardCfgByID(id);
        if (!reward) return;  // there are no higher ones
        popups()->AddDialogQueue(CommDialogType::newItem, BASEINFO_TYPE_DIAMOND, reward->dwDiamond,
                                 gameText(textReward), nullptr, 1, true);
    }
}
