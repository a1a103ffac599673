#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"

#include <algorithm>

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

FriendsMgr* FriendsMgr::GetInstance() {
    return singleton<FriendsMgr>();
}
bool FriendsMgr::ResetModuleData() {
    return true;
}

bool FriendsMgr::IsFriendsInfoReady() {
    return false;
}
bool FriendsMgr::IsMyFriend(uint64_t) {
    return false;
}
bool FriendsMgr::IsAppFriend(uint64_t) {
    return false;
}
bool FriendsMgr::IsMyGameFriend(uint64_t) {
    return false;
}
bool FriendsMgr::IsBothWayFriend(uint64_t) {
    return false;
}
bool FriendsMgr::IsBlackByMe(uint64_t) {
    return false;
}
bool FriendsMgr::IsBlack(uint64_t, uint64_t) {
    return false;
}
bool FriendsMgr::isDisplayFriend(uint64_t uid) {
    return std::ranges::count(displayFriends_, uid, &friendInfo::uid) > 0;
}
bool FriendsMgr::IsMallFriend(uint64_t) {
    return false;
}
bool FriendsMgr::hasHelpedByUid(uint64_t) {
    return false;
}
bool FriendsMgr::hasSaildedByUid(uint64_t) {
    return false;
}
bool FriendsMgr::hasTakenPlane(uint64_t) {
    return false;
}
bool FriendsMgr::hasLoveByUid(uint64_t) {
    return false;
}
void FriendsMgr::SetFriendStatusByUid(uint64_t, bool, int) {}

int FriendsMgr::getAllFriendsNum() {
    return 0;
}
int FriendsMgr::getSorelLumoFriendsNum() {
    return 0;
}
std::vector<friendInfo> FriendsMgr::GetBothWayFriend() {
    return {};
}
void FriendsMgr::sortDisplayFriend(std::vector<friendInfo>&, SORT_TYPE) {}
void FriendsMgr::SortMallAppFriends(SORT_TYPE) {}
void FriendsMgr::SortMallGameFriend(SORT_TYPE) {}

static const friendInfo* rowBeside(const std::vector<friendInfo>& friends, uint64_t uid, int step) {
    const auto at = std::ranges::find(friends, uid, &friendInfo::uid);
    const auto place = at - friends.begin() + step;
    return at == friends.end() || place < 0 || place >= std::ssize(friends) ? nullptr : &friends[place];
}
static const friendInfo* firstOf(const std::vector<friendInfo>& friends) {
    return friends.empty() ? nullptr : &friends.front();
}
const friendInfo* FriendsMgr::getFirstFriend() {
    return firstOf(platformFriends_);
}
const friendInfo* FriendsMgr::getPriviousFriend(uint64_t uid) {
    return rowBeside(platformFriends_, uid, -1);
}
const friendInfo* FriendsMgr::getNextFriend(uint64_t uid) {
    return rowBeside(platformFriends_, uid, 1);
}
const friendInfo* FriendsMgr::getFirstDisplayFriend() {
    return firstOf(displayFriends_);
}
const friendInfo* FriendsMgr::getPriviousDisplayFriend(uint64_t uid) {
    return rowBeside(displayFriends_, uid, -1);
}
const friendInfo* FriendsMgr::getNextDisplayFriend(uint64_t uid) {
    return rowBeside(displayFriends_, uid, 1);
}
const friendInfo* FriendsMgr::getFirstMallFriend() {
    return firstOf(mallFriends_);
}
const friendInfo* FriendsMgr::getPriviousMallFriend(uint64_t uid) {
    return rowBeside(mallFriends_, uid, -1);
}
const friendInfo* FriendsMgr::getNextMallFriend(uint64_t uid) {
    return rowBeside(mallFriends_, uid, 1);
}

void FriendsMgr::VisitFriends(uint64_t) {
    notBuiltYet("FriendsMgr::VisitFriends");
}
void FriendsMgr::VisitLastFriend() {
    notBuiltYet("FriendsMgr::VisitLastFriend");
}
void FriendsMgr::ShowFriendUI(const PelkoProtocol::Visitor_Response&) {}
void FriendsMgr::CloseFriendUI() {}
FriendUI* FriendsMgr::GetFriendUI() {
    if (!ui_) ui_ = FriendUI::create();
    return ui_;
}

void FriendsMgr::InitFriendsData() {}
void FriendsMgr::FetchFriensInfoOnce() {}
void FriendsMgr::SendFetchFriendGameInfo(int) {}
void FriendsMgr::SendSnapRequest(uint64_t) {}
void FriendsMgr::SendSnapRequest(const std::vector<uint64_t>&) {}
void FriendsMgr::SendFetchPlatformInfoRequest(const std::vector<std::string>&) {}
void FriendsMgr::SendFetchOnlineInfoRequest(const std::vector<uint64_t>&) {}
void FriendsMgr::SendLBSReportRequest(int, int, const std::string&) {}
bool FriendsMgr::CanAddGameFriend() {
    return false;
}
void FriendsMgr::SendAddGameFriendRequest(uint64_t) {
    notBuiltYet("FriendsMgr::SendAddGameFriendRequest");
}
void FriendsMgr::SendDelGameFriendRequest(uint64_t) {
    notBuiltYet("FriendsMgr::SendDelGameFriendRequest");
}
void FriendsMgr::SendGameFriendLimitRequest() {
    notBuiltYet("FriendsMgr::SendGameFriendLimitRequest");
}
void FriendsMgr::SendAddBlackRequest(uint64_t) {
    notBuiltYet("FriendsMgr::SendAddBlackRequest");
}
void FriendsMgr::SendDelBlackRequest(uint64_t) {
    notBuiltYet("FriendsMgr::SendDelBlackRequest");
}
void FriendsMgr::SendFetchBlackList() {}
void FriendsMgr::ClearBlack() {}

AbstractDialog* FriendsMgr::getFriendsDialog() {
    return nullptr;
}
void FriendsMgr::ShowDialogToggle() {
    notBuiltYet("FriendsMgr::ShowDialogToggle");
}
void FriendsMgr::ShowFriendsDialogByMenuType(MENU_TYPE_FRIEND_DIALOG) {
    notBuiltYet("FriendsMgr::ShowFriendsDialogByMenuType");
}
AbstractDialog* FriendsMgr::getFriendsBuyHelpDialog() {
    return nullptr;
}
void FriendsMgr::ShowBuyHelpDialog() {}
void FriendsMgr::RefreshFriendsBuyHelpDialog() {}
