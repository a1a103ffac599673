// What is missing of the chat: the choice of speakers and bubbles, and the banners that run over the screen.
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/pending/NotBuiltYet.h"

void ChatMgr::showChatSettingDialog() {
    notBuiltYet("ChatMgr::showChatSettingDialog");
}
void ChatMgr::showChatSettingPrivateDialog() {
    notBuiltYet("ChatMgr::showChatSettingPrivateDialog");
}
void ChatMgr::resumeWorldNotice() {}
void ChatMgr::resumeWorldEffect() {}
void ChatMgr::resumeSystemNotice() {}
void ChatMgr::pushWorldNotice(const ChatLine&) {}
void ChatMgr::pushSystemNotice(const std::vector<ChatSystemDataItem>&) {}
void ChatMgr::resetBanners() {}
