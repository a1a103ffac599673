/*
 * Sends the requests about friends, other players, places and blocking. Requests about many
 * players are cut into packs that fit one message: snapshots and profiles gather in queues, while
 * online states go pack by pack, each answer releasing the next. Snapshot requests are noted until
 * answered, so that they can be repeated after a new login. Lists that the server was too busy to
 * send are collected for a shared retry timer. Requests that need a platform account are dropped
 * for guests.
 */
#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/Neighbors.records.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

// Cuts off the front of the list, as many ids as the snapshot request has places for, and leaves
// the rest with the caller. With 14 places, 20 ids give a pack of 14 and leave 6; an empty list
// gives an empty pack.
std::vector<uint64_t> takePack(std::vector<uint64_t>& uids) {
    const auto end = uids.begin() + std::min(std::ssize(uids), std::ssize(FriendSnapInfoReqParam{}.uid));
    const std::vector<uint64_t> pack(uids.begin(), end);
    uids.erase(uids.begin(), end);
    return pack;
}

// Ids beyond the size of the message's array are left out silently, so longer lists have to go
// through takePack first.
template <class List>
void putPlayers(List& list, const std::vector<uint64_t>& uids) {
    list.bNumber = static_cast<uint8_t>(std::min(uids.size(), std::size(list.uid)));
    std::copy_n(uids.begin(), list.bNumber, list.uid);
}

// Guests have no friends on a platform.
template <class Fill>
void askAsPlatformUser(int command, Fill&& fill) {
    const DataManager* const data = DataManager::getInstance();
    // The caller isn't told that nothing was sent, so whoever shows a sign of waiting must check
    // for guests himself.
    if (data->isGuestMode()) return;
    ask<AppFriendInfo_Request>(command, [&](AppFriendInfo_Request& request) {
        put(request.szAccessToken, data->accessToken);
        fill(request.stAppFriendInfoReqParam);
    });
}

// The member pointer selects the part of the request that belongs to the command. type_identity_t
// keeps the compiler from deducing Arm from the last argument, which is what lets callers pass a
// plain braced list such as {.ullUid = uid}.
template <class Arm>
void askAboutFriends(GAME_FRIEND_CMD command, Arm GameFriendRequestParam::*arm,
                     const std::type_identity_t<Arm>& wish) {
    askAndWait<GameFriend_Request>(command,
                                   [&](GameFriend_Request& request) { request.stRequestParam.*arm = wish; });
}

}  // namespace

// --- The lists.

void FriendsMgr::InitFriendsData() {
    if (GuideMgr::GetInstance()->GetCurGuideId()) return;
    if (!isPlatformReady_) SendFetchGameInfoRequest(APPFRIEND_PLATFORM_FRIENDS);
    if (!isGameReady_) SendFetchGameInfoRequest(APPFRIEND_GAME_FRIENDS);
}

// When the list is already there no event follows, so callers should check for it before they
// wait.
void FriendsMgr::FetchFriensInfoOnce() {
    if (!isPlatformReady_) SendFetchFriendGameInfo(APPFRIEND_PLATFORM_FRIENDS);
}

void FriendsMgr::SendFetchFriendGameInfo(int list) {
    // Must come before ShowProgress: the request would be dropped for a guest, and the progress
    // display would wait for an answer to nothing.
    if (dataManager()->isGuestMode()) return;
    retries_ = 0;
    SendFetchGameInfoRequest(list);
    ProgressManager::GetInstance()->ShowProgress();
}

void FriendsMgr::SendFetchGameInfoRequest(int list) {
    askAsPlatformUser(list, [](auto&) {});
}

// Both lists share one count and one timer. Four calls raise retries_ from 0 to 4 and return true;
// the fifth finds 4, sets it back to 0 and returns false. A list that comes while the timer runs
// joins the same round.
bool FriendsMgr::askAgainLater(int list) {
    constexpr int mostRetries = 4;
    if (retries_ == mostRetries) {
        retries_ = 0;
        return false;
    }
    ++retries_;
    busyLists_.push_back(list);
    if (!retryTimer_.isRunning()) retryTimer_.once(1000, {this, &FriendsMgr::askAgain});
    return true;
}

void FriendsMgr::askAgain() {
    // The lists are taken out first, so that one reported busy again goes into a fresh round and
    // isn't mixed with this one.
    for (const int list : std::exchange(busyLists_, {})) {
        SendFetchGameInfoRequest(list);
        ProgressManager::GetInstance()->waitFor(AppFriendInfo_Response::messageId, list);
    }
}

// --- What is known of players.

void FriendsMgr::SendSnapRequest(uint64_t uid) {
    snapshots_.add(uid);
}

// Works on a copy, because takePack removes what it returns. Of 30 ids, 14 are asked for now and
// 16 go into the queue.
void FriendsMgr::SendSnapRequest(const std::vector<uint64_t>& uids) {
    std::vector<uint64_t> rest = uids;
    askForSnapshots(takePack(rest));
    for (const uint64_t uid : rest) snapshots_.add(uid);
}

void FriendsMgr::askForSnapshots(const std::vector<uint64_t>& uids) {
    if (uids.empty()) return;
    ask<AppFriendInfo_Request>(APPFRIEND_SNAPSHOTS, [&uids](AppFriendInfo_Request& request) {
        putPlayers(request.stAppFriendInfoReqParam.stFriendSnapInfoReqParam, uids);
    });
    // onSnapInfoRsp strikes them off again. What is still here at the next login counts as lost.
    askedSnapshots_.insert(askedSnapshots_.end(), uids.begin(), uids.end());
}

// Asks again for players about whom the lost connection has swallowed the answers, so that no name stays empty.
void FriendsMgr::askAfterLogin(engine::Object*) {
    // Emptied first, since askForSnapshots notes the ids again when the queue sends them;
    // otherwise they would be listed twice.
    for (const uint64_t uid : std::exchange(askedSnapshots_, {})) snapshots_.add(uid);
    // The player's own face should be known by the time his town appears, and he may have been renamed as the line
    // broke.
    if (const uint64_t self = UserData::g_UserId) askForSnapshots({self});
}

// The retry timer may keep running, but with busyLists_ empty askAgain then sends nothing.
void FriendsMgr::forgetRequests() {
    snapshots_.clear();
    profiles_.clear();
    askedSnapshots_.clear();
    onlineQueue_.clear();
    busyLists_.clear();
    retries_ = 0;
}

void FriendsMgr::SendGetOpenIDRequest(uint64_t uid) {
    ask<AppFriendInfo_Request>(APPFRIEND_OPEN_IDS, [uid](AppFriendInfo_Request& request) {
        putPlayers(request.stAppFriendInfoReqParam.stFriendOpenIDInfoReqParam, {uid});
    });
}

void FriendsMgr::SendFetchPlatformInfoRequest(const std::vector<std::string>& openIds) {
    for (const std::string& openId : openIds) profiles_.add(openId);
}

void FriendsMgr::askForProfiles(const std::vector<std::string>& openIds) {
    askAsPlatformUser(APPFRIEND_PLATFORM_PROFILES, [&openIds](AppFriendInfoReqParam& param) {
        auto& list = param.stFriendPlatformInfoReqParam;
        for (const std::string& openId : openIds) {
            // bNumber is both the count and the next free place. Once the array is full, further
            // ids are skipped.
            if (list.bNumber < std::size(list.aszOpenID)) put(list.aszOpenID[list.bNumber++].szOpenID, openId);
        }
    });
}

void FriendsMgr::SendFetchOnlineInfoRequest(const std::vector<uint64_t>& uids) {
    // Replaces whatever was left of an earlier query, so only the latest one is carried to its
    // end.
    onlineQueue_ = uids;
    askWhoIsOnline();
}

// Sends one pack and leaves the rest until onlineInfoCame calls again: with 14 places, 30 players
// take three rounds of 14, 14 and 2.
void FriendsMgr::askWhoIsOnline() {
    if (onlineQueue_.empty()) return;
    ask<AppFriendInfo_Request>(APPFRIEND_ONLINE, [uids = takePack(onlineQueue_)](AppFriendInfo_Request& request) {
        putPlayers(request.stAppFriendInfoReqParam.stFriendOnlineInfoReqParam, uids);
    });
}

void FriendsMgr::onlineInfoCame(std::span<const PlayerOnlineInfo> players) {
    for (const PlayerOnlineInfo& player : players)
        dataManager()->getPlayerPlatformData()->UpdateOnlineInfoByUID(player.ullUid, player.bIsOnline);
    // An empty answer needs no redrawing, but it must still release the next pack, or the rest of
    // the queue would be stuck.
    if (!players.empty()) chat()->updateChatFriendDialog();
    askWhoIsOnline();
}

void FriendsMgr::SendLBSReportRequest(int latitude, int longitude, const std::string& city) {
    askAndWait<LBS_Request>(LBS_FETCH_NEIGHBORS, [&](LBS_Request& request) {
        auto& place = request.stLBSReqParam.stLBSFetchNeighborReq;
        place.iLat = latitude;
        place.iLot = longitude;
        put(place.szCity, city);
    });
}

void FriendsMgr::SendLBSClearRequest() {
    ask<LBS_Request>(LBS_DELETE_POSITION);
}

// --- Game friends and the black list.

void FriendsMgr::SendAddGameFriendRequest(uint64_t uid) {
    // Tells the server where the player met this person. No bottle data means in the game; exactly
    // one bottle means that bottle, and any other number the list of bottles.
    const auto* fished = bottles()->GetBottleData();
    ADD_FRIEND_FROM from = ADD_FRIEND_FROM_GAME;
    if (fished) from = fished->size() == 1 ? ADD_FRIEND_FROM_BOTTLE : ADD_FRIEND_FROM_BOTTLE_LIST;
    askAboutFriends(GAME_FRIEND_ADD, &GameFriendRequestParam::stAddGameFriendReq,
                    {.ullUid = uid, .bAddFrom = static_cast<uint8_t>(from)});
}

void FriendsMgr::SendDelGameFriendRequest(uint64_t uid) {
    constexpr int textDelete = 72;
    // The id is captured by value because the question is answered after this function has
    // returned.
    askThen(gameText(textDelete), [uid] {
        askAboutFriends(GAME_FRIEND_DELETE, &GameFriendRequestParam::stDelGameFriendReq, {.ullUid = uid});
    });
}

// Sends the number of steps bought so far; limitLevel_ itself changes only when an answer brings a
// new number.
void FriendsMgr::SendGameFriendLimitRequest() {
    askAboutFriends(GAME_FRIEND_PAY_LIMIT, &GameFriendRequestParam::stPayGameFriendLimitReq,
                    {.bPayAddLimitTimes = static_cast<uint8_t>(limitLevel_)});
}
// The local black list stays as it is here; it is rewritten when the server sends the list.
void FriendsMgr::SendAddBlackRequest(uint64_t uid) {
    askAboutFriends(GAME_FRIEND_BLACK_ADD, &GameFriendRequestParam::stAddBlackListReq, {.ullUid = uid});
}
void FriendsMgr::SendDelBlackRequest(uint64_t uid) {
    askAboutFriends(GAME_FRIEND_BLACK_DELETE, &GameFriendRequestParam::stDelBlackListReq, {.ullUid = uid});
}
void FriendsMgr::SendFetchBlackList() {
    askAboutFriends(GAME_FRIEND_BLACK_LIST, &GameFriendRequestParam::stListBlackListReq,
                    {.ullUid = UserData::g_UserId});
}
