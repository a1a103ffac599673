#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsHandler.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

std::vector<uint64_t> takePack(std::vector<uint64_t>& uids) {
    const auto end = uids.begin() + std::min(std::ssize(uids), std::ssize(FriendSnapInfoReqParam{}.uid));
    const std::vector<uint64_t> pack(uids.begin(), end);
    uids.erase(uids.begin(), end);
    return pack;
}

}  // namespace

// --- The lists.

void FriendsMgr::InitFriendsData() {
    if (GuideMgr::GetInstance()->GetCurGuideId()) return;
    if (!isPlatformReady_) FriendsHandler::SendFetchGameInfoRequest(APPFRIEND_PLATFORM_FRIENDS);
    if (!isGameReady_) FriendsHandler::SendFetchGameInfoRequest(APPFRIEND_GAME_FRIENDS);
}

void FriendsMgr::FetchFriensInfoOnce() {
    if (!isPlatformReady_) SendFetchFriendGameInfo(APPFRIEND_PLATFORM_FRIENDS);
}

void FriendsMgr::SendFetchFriendGameInfo(int list) {
    if (dataManager()->isGuestMode()) return;
    retries_ = 0;
    FriendsHandler::SendFetchGameInfoRequest(list);
    ProgressManager::GetInstance()->ShowProgress();
}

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
    for (const int list : std::exchange(busyLists_, {})) FriendsHandler::SendFetchGameInfoRequest(list);
}

// --- What is known of players.

void FriendsMgr::SendSnapRequest(uint64_t uid) {
    snapshots_.add(uid);
}

void FriendsMgr::SendSnapRequest(const std::vector<uint64_t>& uids) {
    std::vector<uint64_t> rest = uids;
    askForSnapshots(takePack(rest));
    for (const uint64_t uid : rest) snapshots_.add(uid);
}

void FriendsMgr::askForSnapshots(const std::vector<uint64_t>& uids) {
    if (uids.empty()) return;
    FriendsHandler::SendSnapRequest(uids);
    askedSnapshots_.insert(askedSnapshots_.end(), uids.begin(), uids.end());
}

// Asks again for players about whom the lost connection has swallowed the answers, so that no name stays empty.
void FriendsMgr::askAfterLogin(engine::Object*) {
    for (const uint64_t uid : std::exchange(askedSnapshots_, {})) snapshots_.add(uid);
    // The player's own face should be known by the time his town appears.
    const uint64_t self = UserData::g_UserId;
    if (self && !dataManager()->getPlayerPlatformData()->getClientPlayerInfo(self)) askForSnapshots({self});
}

void FriendsMgr::forgetRequests() {
    snapshots_.clear();
    profiles_.clear();
    askedSnapshots_.clear();
    onlineQueue_.clear();
    busyLists_.clear();
    retries_ = 0;
}

void FriendsMgr::SendGetOpenIDRequest(uint64_t uid) {
    FriendsHandler::SendGetOpenIDRequest(uid);
}

void FriendsMgr::SendFetchPlatformInfoRequest(const std::vector<std::string>& openIds) {
    for (const std::string& openId : openIds) profiles_.add(openId);
}

void FriendsMgr::SendFetchOnlineInfoRequest(const std::vector<uint64_t>& uids) {
    onlineQueue_ = uids;
    if (!uids.empty()) FriendsHandler::SendFetchOnlineInfoRequest(takePack(onlineQueue_));
}

void FriendsMgr::onlineInfoCame(std::span<const PlayerOnlineInfo> players) {
    for (const PlayerOnlineInfo& player : players)
        dataManager()->getPlayerPlatformData()->UpdateOnlineInfoByUID(player.ullUid, player.bIsOnline);
    if (!players.empty()) chat()->updateChatFriendDialog();
    if (!onlineQueue_.empty()) FriendsHandler::SendFetchOnlineInfoRequest(takePack(onlineQueue_));
}

void FriendsMgr::SendLBSReportRequest(int latitude, int longitude, const std::string& city) {
    FriendsHandler::SendLBSReportRequest(latitude, longitude, city);
}
void FriendsMgr::SendLBSClearRequest() {
    FriendsHandler::SendLBSClearRequest();
}

// --- Game friends and the black list.

void FriendsMgr::SendAddGameFriendRequest(uint64_t uid) {
    if (!CanAddGameFriend()) return tell(texts::friendsFull);
    const auto* fished = bottles()->GetBottleData();
    ADD_FRIEND_FROM from = ADD_FRIEND_FROM_GAME;
    if (fished) from = fished->size() == 1 ? ADD_FRIEND_FROM_BOTTLE : ADD_FRIEND_FROM_BOTTLE_LIST;
    FriendsHandler::SendAddGameFriendRequest(uid, from);
}

void FriendsMgr::SendDelGameFriendRequest(uint64_t uid) {
    constexpr int textDelete = 72;
    askThen(gameText(textDelete), [uid] { FriendsHandler::SendDelGameFriendRequest(uid); });
}

void FriendsMgr::SendGameFriendLimitRequest() {
    FriendsHandler::SendGameFriendLimitRequest(limitLevel_);
}
void FriendsMgr::SendAddBlackRequest(uint64_t uid) {
    FriendsHandler::SendAddBlackRequest(uid);
}
void FriendsMgr::SendDelBlackRequest(uint64_t uid) {
    FriendsHandler::SendDelBlackRequest(uid);
}
void FriendsMgr::SendFetchBlackList() {
    FriendsHandler::SendBlackListRequest(UserData::g_UserId);
}
