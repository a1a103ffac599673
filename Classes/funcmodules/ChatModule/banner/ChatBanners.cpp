// What runs over the screen: lines of the world with their effects, and what the server announces.

#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/banner/ChatSystemNotice.h"
#include "Classes/funcmodules/ChatModule/banner/ChatWorldNotice.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"

namespace {

template <class Banner>
Banner* created(engine::Ref<Banner>& banner) {
    if (!banner) banner = Banner::create();
    return banner;
}

// What is known of a player. If that is nothing yet, his data is requested.
const PelkoProtocol::PlayerSnapInfo* playerWith(uint64_t uid) {
    const auto* const player = HeadMgr::getInstance()->getPlayerInfo(uid);
    if (!player) friends()->SendSnapRequest(uid);
    return player;
}

}  // namespace

std::string ChatMgr::GetPlayerName(uint64_t uid) {
    const auto* const player = playerWith(uid);
    return player ? player->szRoleName : "";
}
int ChatMgr::GetPlayerVip(uint64_t uid) {
    const auto* const player = playerWith(uid);
    return player ? player->bVIPLevel : 0;
}

ChatSystemNotice* ChatMgr::GetChatSystemNotice() {
    return created(systemNotice_);
}
ChatWorldNotice* ChatMgr::GetChatWorldNotice() {
    return created(worldNotice_);
}
ChatWorldEffect* ChatMgr::GetChatWorldEffect() {
    return created(worldEffect_);
}

void ChatMgr::resumeSystemNotice() {
    GetChatSystemNotice()->resumeNotice();
}
void ChatMgr::resumeWorldNotice() {
    GetChatWorldNotice()->resumeNotice();
}
void ChatMgr::resumeWorldEffect() {
    GetChatWorldEffect()->resumeNotice();
}

void ChatMgr::resetBanners() {
    if (systemNotice_) systemNotice_->reset();
    if (worldNotice_) worldNotice_->reset();
    if (worldEffect_) worldEffect_->reset();
}
