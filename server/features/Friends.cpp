/*
 * Answers what the game asks about other players: whom the player follows or has blocked, who is
 * near and what is known of them. The persons come from server::people(), while one Friendships
 * state holds what this player did with them, and handlers and other features reach it through
 * friendships(). Following someone, or first visiting someone already followed, sets the moment
 * from which that person follows back, and a delayed call then sends the list again. Platform
 * friends are known by their tie alone and need no entry in that state.
 */
#include "server/Friends.h"
#include "server/Today.h"

#include <algorithm>

#include "Classes/funcmodules/FriendsModule/Friends.records.h"
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "Classes/funcmodules/FriendsModule/Neighbors.records.h"
#include "protocol/Notices.records.h"
#include "protocol/login/Login.records.h"
#include "server/Attributes.h"

#include "server/Airport.h"
#include "server/Answer.h"
#include "server/Hearts.h"
#include "server/Mall.h"
#include "server/Quests.h"
#include "server/Stand.h"
#include "server/Tables.h"
#include "server/Town.h"
#include "server/Waits.h"

using namespace PelkoProtocol;
using server::Person;

namespace server::friends {

// The enum values are positions, so 3 gives the mask 8, and several states can be joined in one
// number. rowOf() narrows that number to eight bits, so only positions 0 to 7 survive.
constexpr int bit(FRIENDSTATE_TYPE state) {
    return 1 << state;
}

// A new player follows some people already. Ana follows him, too; Ben will do so after the first visit.
void beginFriendships(Friendships& all) {
    for (const Person& person : server::people()) {
        // The bool becomes a time: 1 is a second far in the past, so a mutual friend follows back
        // from the start, while 0 means that no moment is set yet.
        const bool isMutual = person.tie == Tie::gameFriend;
        if (isMutual || person.tie == Tie::followed)
            all.astFriendship[all.wNumber++] = {.ullUid = person.uid, .dwFollowsBackFrom = isMutual};
    }
}

// Builds one person's row from the present state of several features, so it must be called after
// the change that it should show. It is not purely a reader, because todaysVisit() may renew a
// visit that has lasted past midnight.
AppFriendGameInfo rowOf(const Person& person, Call& call) {
    int state = server::heartsLeftWith(call, person.uid) ? bit(FRIENDSTATE_HAS_LOVE) : 0;
    if (person.tie == Tie::platformFriend) state |= bit(FRIENDSTATE_PLATFORM);
    const Friendship* friendship = server::friendshipWith(call, person.uid);
    // Zero must be ruled out first, as it would count as a moment long past. With the moment set
    // to 1020, the flag is missing at 1019 and appears at 1020.
    if (friendship && friendship->dwFollowsBackFrom && friendship->dwFollowsBackFrom <= call.now)
        state |= bit(FRIENDSTATE_BOTH_WAYS);
    const VisitedTown* visit = server::todaysVisit(call, person.uid);
    // The mark stands for a town not yet visited today. The helped and sailed flags need a visit
    // of today, so they vanish with the new day.
    if (!visit) state |= bit(FRIENDSTATE_GO_MARK);
    if (visit && visit->iHelped) state |= bit(FRIENDSTATE_HELPED);
    if (visit && visit->iSailed) state |= bit(FRIENDSTATE_SAILED);
    if (server::hasBoarded(call, person.uid)) state |= bit(FRIENDSTATE_PLANE_TAKEN);
    // The last login is derived from the present time: a minute ago for someone online, a day ago
    // for the others.
    return {.ullUid = person.uid,
            .wLevel = static_cast<uint16_t>(server::levelOf(call, person)),
            .bState = static_cast<uint8_t>(state),
            .bVipLeveL = static_cast<uint8_t>(person.vip),
            .iProsperity = server::prosperityOf(call, person),
            .dwLastLoginTs = call.now - (person.isOnline ? 60 : 86400),
            .bBiggestMallID = static_cast<uint8_t>(server::mallsOf(call, person)),
            .bDisplayCapacity = static_cast<uint8_t>(server::standCapacityOf(call, person))};
}

// Adds an entry to a list, if there is room.
template <class Entry, size_t room, class Number>
void add(Entry (&list)[room], Number& number, const Entry& entry) {
    // The room is deduced from the array itself, so it cannot disagree with the list. An entry too
    // many is dropped without a word, which leaves the answer shortened but valid.
    if (static_cast<size_t>(number) < room) list[number++] = entry;
}

void platformFriends(Call& call, const AppFriendInfo_Request&, AppFriendInfo_Response& response) {
    auto& list = response.stAppFriendInfoRspParam.stFriendGameInfoRspParam;
    for (const Person& person : server::people()) {
        if (person.tie == Tie::platformFriend) add(list.astAppFriendGameInfo, list.wNumber, rowOf(person, call));
    }
}

// Reads only the player's state and not the request, which is why the delayed call in
// expectToBeFollowed() can pass an empty one.
void gameFriends(Call& call, const AppFriendInfo_Request&, AppFriendInfo_Response& response) {
    auto& list = response.stAppFriendInfoRspParam.stFriendGameFriendInfoRspParam;
    const Friendships& all = server::friendships(call);
    for (const Friendship& friendship : std::span(all.astFriendship, all.wNumber)) {
        const Person* person = server::personWithUid(friendship.ullUid);
        // A stored uid that belongs to nobody in people() is left out of the answer, but stays in
        // the state and still counts towards the limit.
        if (person) add(list.astAppFriendGameInfo, list.wNumber, rowOf(*person, call));
    }
    list.bPayAddLimitTimes = all.bPaidLimit;
}

// --- Following.

// Whom the player follows learns of him, and follows him back after a while. The game hears of it at once, because
// it decides whom the chat offers.
void expectToBeFollowed(Call& call, Friendship& friendship) {
    constexpr int untilFollowedBack = 20;
    const int wait = server::shortened(untilFollowedBack);
    friendship.dwFollowsBackFrom = call.now + static_cast<uint32_t>(wait);
    // One more than the wait, so that rowOf() finds the moment reached and sets the flag for both
    // ways. The lambda captures nothing and reads the state when it runs, so someone unfollowed in
    // the meantime is no longer in the list.
    call.later(untilFollowedBack + 1, [](Call& later) {
        AppFriendInfo_Response list{.bCommand = APPFRIEND_GAME_FRIENDS};
        gameFriends(later, {}, list);
        later.tell(list);
    });
}

constexpr int mostEver = 200;

// The limit of the level grows by 5 with each payment, up to 200. A level limit of 50 and 3
// payments give 65, while 190 and 3 payments would give 205 and are cut to 200. A level without a
// row counts as 0.
int mostFriends(Call& call) {
    constexpr int eachStep = 5;
    const auto* level = server::tables().levels.getConfigByLevel(attribute(call.player, server::level));
    const int first = level ? level->iFriendLimit : 0;
    return std::min(first + eachStep * server::friendships(call).bPaidLimit, mostEver);
}

// More friends than ever before bring diamonds.
void rewardFriends(Call& call, int count) {
    // A reference into the town's state, so that raising it below also saves it. It holds the last
    // step paid out, and as losing friends does not lower it here, unfollowing and following again
    // earns no step twice.
    uint16_t& taken = Town(call).all().stRewardInfo.wGameFriendReward;
    const uint16_t before = taken;
    // Several steps can be reached at once. If the steps need 5, 10 and 20 friends, a count of 12
    // with nothing taken pays steps 1 and 2 and stops at the third. The loop also ends when the
    // table has no further step.
    while (const auto* next = server::tables().friendRewards.getFriendRewardCfgByID(taken + 1)) {
        if (next->dwFriendNum > count) break;
        give(call, server::diamonds, next->dwDiamond);
        ++taken;
    }
    // The game is told only when at least one step was paid, and then just once with the last of
    // them.
    if (taken == before) return;
    Reward_Nofity notice{.bCommand = 2};
    notice.stRewardNotifyParam.wGameFriendReward = taken;
    call.tell(notice);
}

void follow(Call& call, const GameFriend_Request& request, GameFriend_Response& response) {
    constexpr uint16_t isFull = 6001;
    const Person* person = server::personWithUid(request.stRequestParam.stAddGameFriendReq.ullUid);
    Friendships& all = server::friendships(call);
    // Someone unknown or already followed is refused before the limit is looked at, so a full list
    // is reported only for a person who could otherwise be added.
    if (!person || server::friendshipWith(call, person->uid)) {
        response.wResult = refused;
    } else if (all.wNumber >= mostFriends(call)) {
        response.wResult = isFull;
    }
    if (response.wResult) return;
    all.astFriendship[all.wNumber] = {.ullUid = person->uid};
    // The number grows while the argument is formed, so the function gets the new entry and
    // everything after this line counts it. The moment of following back must be set before
    // rowOf() reads the entry.
    expectToBeFollowed(call, all.astFriendship[all.wNumber++]);
    auto& answer = response.stResponseParam.stAddGameFriendRsp;
    answer.stAppFriendGameInfo = rowOf(*person, call);
    answer.bCanCollectLoveNum = static_cast<uint8_t>(server::heartsLeftWith(call, person->uid));
    rewardFriends(call, all.wNumber);
    didWork(call, QuestWork::addFriend);
}

// Removes from a list what `isThis` finds.
template <class Entry, class Number>
void drop(Entry* list, Number& number, auto isThis) {
    // The entries that remain keep their order. Those behind the new number are left over and must
    // not be read, and pointers into the list may now mean another entry. If nothing matches, the
    // list stays as it was.
    number = static_cast<Number>(std::remove_if(list, list + number, isThis) - list);
}

void unfollow(Call& call, const GameFriend_Request& request, GameFriend_Response& response) {
    const uint64_t uid = request.stRequestParam.stDelGameFriendReq.ullUid;
    const Person* person = server::personWithUid(uid);
    if (!person || !server::friendshipWith(call, uid)) {
        response.wResult = refused;
        return;
    }
    Friendships& all = server::friendships(call);
    drop(all.astFriendship, all.wNumber, [uid](const Friendship& other) { return other.ullUid == uid; });
    // The row is built after the entry is gone, so it no longer shows that the two follow each
    // other.
    response.stResponseParam.stDelGameFriendRsp.stAppFriendGameInfo = rowOf(*person, call);
}

constexpr uint16_t hasRoomLeft = 60015;

void makeRoom(Call& call, const GameFriend_Request&, GameFriend_Response& response) {
    Friendships& all = server::friendships(call);
    // The steps are counted from 1, so after two payments the third step gives the price.
    const auto* step = server::tables().friendPlaces.getFriendBuycountCfgByCount(all.bPaidLimit + 1);
    // More room is sold only when the list is full.
    if (all.wNumber < mostFriends(call)) {
        response.wResult = hasRoomLeft;
    } else if (!step || mostFriends(call) >= mostEver || pay(call, server::diamonds, step->dwPrice)) {
        response.wResult = refused;
    }
    if (response.wResult) return;
    response.stResponseParam.stPayGameFriendLimitRsp.bPayAddLimitTimes = ++all.bPaidLimit;
}

// --- The black list.

void block(Call& call, const GameFriend_Request& request, GameFriend_Response& response) {
    constexpr uint16_t hasBlockedEnough = 60011;
    const uint64_t uid = request.stRequestParam.stAddBlackListReq.ullUid;
    // Blocking does not end following: the entry in astFriendship stays, and friendsOf() leaves
    // the person out while he is on the black list.
    Friendships& all = server::friendships(call);
    const bool isBlocked = std::ranges::count(std::span(all.aullBlocked, all.bBlocked), uid);
    if (isBlocked || !server::personWithUid(uid)) {
        response.wResult = refused;
    } else if (all.bBlocked == std::size(all.aullBlocked)) {
        response.wResult = hasBlockedEnough;
    }
    if (response.wResult) return;
    all.aullBlocked[all.bBlocked++] = uid;
}

void unblock(Call& call, const GameFriend_Request& request, GameFriend_Response&) {
    Friendships& all = server::friendships(call);
    const uint64_t uid = request.stRequestParam.stDelBlackListReq.ullUid;
    // A uid that is not on the list changes nothing and is no error, so asking twice does no harm.
    drop(all.aullBlocked, all.bBlocked, [uid](uint64_t other) { return other == uid; });
}

void blackList(Call& call, const GameFriend_Request&, GameFriend_Response& response) {
    auto& list = response.stResponseParam.stListBlackListRsp;
    const Friendships& all = server::friendships(call);
    for (const uint64_t uid : std::span(all.aullBlocked, all.bBlocked)) {
        const Person* person = server::personWithUid(uid);
        // Only the state is taken from the full row. The other fields of that row are worked out
        // and dropped.
        if (person)
            add(list.astBlackUidList, list.iNumber, {.ullUid = uid, .bState = rowOf(*person, call).bState});
    }
}

// --- Who is near.

void neighbours(Call&, const LBS_Request&, LBS_Response& response) {
    auto& list = response.stLBSRspParam.stLBSFetchNeighborRsp;
    for (const Person& person : server::people()) {
        // The tie is fixed with the person, so a stranger whom the player has come to follow is
        // still listed here.
        if (person.tie != Tie::stranger) continue;
        add(list.astLBSCSNeighborInfo, list.iNumber,
            {.ullUid = person.uid,
             .wDistance = static_cast<uint16_t>(server::distanceTo(person)),
             .bGender = static_cast<uint8_t>(person.gender)});
    }
}

// --- What is known of players.

void profiles(Call& call, const AppFriendInfo_Request& request, AppFriendInfo_Response& response) {
    const auto& wanted = request.stAppFriendInfoReqParam.stFriendPlatformInfoReqParam;
    auto& list = response.stAppFriendInfoRspParam.stFriendPlatformInfoRspParam;
    for (const OpenID& openId : std::span(wanted.aszOpenID, wanted.bNumber)) {
        const Person* person = server::personWithOpenId(openId.szOpenID);
        const bool isHimself = call.player.openId() == openId.szOpenID;
        // Ids that belong to nobody are skipped, so the answer can be shorter than the question.
        // Its entries have to be matched by their open id and not by their position.
        if (!person && !isHimself) continue;
        const PlayerSnapInfo snapshot = isHimself ? server::snapshotOf(call) : server::snapshotOf(call, *person);
        AppFriendPlatformInfo profile;
        put(profile.szOpenID, snapshot.szOpenID);
        // The player himself appears under his platform name, all others under the name of their
        // role.
        put(profile.szNickName, isHimself ? server::platformNameOf(call.player) : snapshot.szRoleName);
        put(profile.szHeadURL, server::platformPictures + snapshot.szHeadURL);
        add(list.astAppFriendPlatformInfo, list.wNumber, profile);
    }
}

void snapshots(Call& call, const AppFriendInfo_Request& request, AppFriendInfo_Response& response) {
    const auto& wanted = request.stAppFriendInfoReqParam.stFriendSnapInfoReqParam;
    auto& list = response.stAppFriendInfoRspParam.stFriendSnapInfoRspParam;
    for (const uint64_t uid : std::span(wanted.uid, wanted.bNumber)) {
        const Person* person = server::personWithUid(uid);
        if (person) add(list.astPlayerSnapInfo, list.wNumber, server::snapshotOf(call, *person));
        // The player's own snapshot is made from his own state, by the form of snapshotOf() that
        // takes no person.
        if (uid == call.player.uid()) add(list.astPlayerSnapInfo, list.wNumber, server::snapshotOf(call));
    }
}

void openIds(Call&, const AppFriendInfo_Request& request, AppFriendInfo_Response& response) {
    const auto& wanted = request.stAppFriendInfoReqParam.stFriendOpenIDInfoReqParam;
    auto& list = response.stAppFriendInfoRspParam.stFriendOpenIDInfoRspParam;
    for (const uint64_t uid : std::span(wanted.uid, wanted.bNumber)) {
        const Person* person = server::personWithUid(uid);
        if (!person) continue;
        OpenIDInfo info{.ullUid = uid};
        put(info.szOpenID, person->openId);
        add(list.astOpenIDInfo, list.wNumber, info);
    }
}

void whoIsOnline(Call&, const AppFriendInfo_Request& request, AppFriendInfo_Response& response) {
    const auto& wanted = request.stAppFriendInfoReqParam.stFriendOnlineInfoReqParam;
    auto& list = response.stAppFriendInfoRspParam.stFriendOnlineInfoRspParam;
    for (const uint64_t uid : std::span(wanted.uid, wanted.bNumber)) {
        const Person* person = server::personWithUid(uid);
        // Unlike the other lists, this one has an entry for unknown uids, too, and tells them as
        // offline.
        add(list.astPlayerOnlineInfo, list.wNumber, {.ullUid = uid, .bIsOnline = person && person->isOnline});
    }
}

const Answer answers[] = {{APPFRIEND_PLATFORM_FRIENDS, platformFriends},
                          {APPFRIEND_PLATFORM_PROFILES, profiles},
                          {APPFRIEND_SNAPSHOTS, snapshots},
                          {APPFRIEND_GAME_FRIENDS, gameFriends},
                          {APPFRIEND_OPEN_IDS, openIds},
                          {APPFRIEND_ONLINE, whoIsOnline},
                          {GAME_FRIEND_ADD, follow},
                          {GAME_FRIEND_DELETE, unfollow},
                          {GAME_FRIEND_PAY_LIMIT, makeRoom},
                          {GAME_FRIEND_BLACK_ADD, block},
                          {GAME_FRIEND_BLACK_DELETE, unblock},
                          {GAME_FRIEND_BLACK_LIST, blackList},
                          {LBS_FETCH_NEIGHBORS, neighbours}};

}  // namespace server::friends

// Gives the saved state itself and not a copy, so what callers change in it lasts. Callers that
// want to change it must take it by reference.
Friendships& server::friendships(Call& call) {
    return call.player.state<Friendships>(friends::beginFriendships);
}

// Returns null for someone not followed. The pointer leads into the saved list, where drop() moves
// entries, so it must not be kept across an unfollow.
const Friendship* server::friendshipWith(Call& call, uint64_t uid) {
    const Friendships& all = friendships(call);
    const std::span list(all.astFriendship, all.wNumber);
    const auto found = std::ranges::find(list, uid, &Friendship::ullUid);
    return found == list.end() ? nullptr : &*found;
}

bool server::isFriend(Call& call, const Person& person) {
    return person.tie == Tie::platformFriend || friendshipWith(call, person.uid);
}

// A platform friend does not count as blocked, even when block() has put his uid on the list.
bool server::isBlocked(Call& call, const Person& person) {
    const Friendships& all = friendships(call);
    return person.tie != Tie::platformFriend &&
           std::ranges::count(std::span(all.aullBlocked, all.bBlocked), person.uid);
}

int server::friendCount(Call& call) {
    // Persons are counted and not entries, so a platform friend who is also followed counts once.
    return static_cast<int>(
        std::ranges::count_if(people(), [&call](const Person& person) { return isFriend(call, person); }));
}

int server::friendsMade(Call& call) {
    return static_cast<int>(std::ranges::count_if(people(), [&call](const Person& person) {
        // Only those who began as strangers count. The people whom a new player follows from the
        // start have another tie and are left out.
        return person.tie == Tie::stranger && friendshipWith(call, person.uid);
    }));
}

// The pointers lead to the entries of people(), in the order of that list. Platform friends are in
// it whatever the black list says.
std::vector<const Person*> server::friendsOf(Call& call) {
    std::vector<const Person*> friends;
    for (const Person& person : people()) {
        if (isFriend(call, person) && !isBlocked(call, person)) friends.push_back(&person);
    }
    return friends;
}

std::vector<const Person*> server::friendsInTurn(Call& call) {
    constexpr uint32_t aTurn = 47;  // a prime, so that what happens every hour or day meets all of them in time
    auto friends = friendsOf(call);
    // The first place moves on by one friend every 47 seconds. With 5 friends and a time of 1000,
    // 1000 / 47 is 21 and 21 % 5 is 1, so the second friend comes first. The size is the divisor,
    // so there must be at least one friend.
    std::ranges::rotate(friends, friends.begin() + call.now / aTurn % friends.size());
    return friends;
}

const Person* server::nextGuest(Call& call, GuestPlace place, std::span<const uint64_t> there) {
    constexpr int places = 3;
    auto friends = friendsInTurn(call);
    // Each place starts a third of the list further on, so that the places tend to get different
    // guests at the same time. With 7 friends, place 1 starts 7 / 3 = 2 further and place 2 starts
    // 14 / 3 = 4 further.
    std::ranges::rotate(friends, friends.begin() + std::ssize(friends) * static_cast<int>(place) / places);
    const auto next =
        std::ranges::find_if(friends, [=](const Person* one) { return !std::ranges::count(there, one->uid); });
    return next == friends.end() ? nullptr : *next;
}

const Person& server::nextFriend(Call& call) {
    // The list of pointers ends with this line, but the person belongs to people(), so the
    // reference does not hang on the list.
    return *friendsInTurn(call).front();
}

VisitedTown* server::todaysVisit(Call& call, uint64_t uid) {
    Friendships& all = friendships(call);
    const std::span towns(all.astVisited, all.bVisited);
    const auto visit = std::ranges::find(towns, uid, &VisitedTown::ullUid);
    if (visit == towns.end()) return nullptr;
    // A visit that goes on past midnight counts for the new day, too.
    const bool isStillThere = airport(call).ullVisited == uid;
    // The record is written anew and not just given another day, so help and sailing of the day
    // before are cleared and can happen again.
    if (visit->dwDay != dayOf(call) && isStillThere) *visit = {.ullUid = uid, .dwDay = dayOf(call)};
    // A record of an earlier day counts as no visit. It stays in the list until visited() replaces
    // it.
    return visit->dwDay == dayOf(call) ? &*visit : nullptr;
}

void server::visited(Call& call, uint64_t uid) {
    Friendships& all = friendships(call);
    const std::span followed(all.astFriendship, all.wNumber);
    const auto friendship = std::ranges::find(followed, uid, &Friendship::ullUid);
    // Only a friendship without a moment starts the wait. Further visits neither prolong it nor
    // send the list again.
    if (friendship != followed.end() && !friendship->dwFollowsBackFrom)
        friends::expectToBeFollowed(call, *friendship);
    // A second visit on the same day keeps its record, and with it the marks for help and sailing.
    if (todaysVisit(call, uid)) return;
    // The old record has to go before the new one is added, because todaysVisit() takes the first
    // match and would keep finding the old day.
    friends::drop(all.astVisited, all.bVisited, [&](const VisitedTown& town) { return town.ullUid == uid; });
    friends::add(all.astVisited, all.bVisited, {.ullUid = uid, .dwDay = dayOf(call)});
}
