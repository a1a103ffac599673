/*
 * Keeps two marks for the guild's board, news and reward, and has the main UI renew its chat
 * display when either is set. The dialogs only report themselves to notBuiltYet, and the server's
 * answers about chat, speakers and bubbles are dropped.
 */
#include "Classes/funcmodules/ChatModule/ChatMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/pending/NotBuiltYet.h"

ChatMgr* ChatMgr::getInstance() {
    return singleton<ChatMgr>();
}
bool ChatMgr::ResetModuleData() {
    return true;
}
void ChatMgr::showChatDialog() {
    notBuiltYet("ChatMgr::showChatDialog");
}
void ChatMgr::showChatDialog(int) {
    notBuiltYet("ChatMgr::showChatDialog");
}
// The mark is stored under the guild's channel in data_ before _updateNew runs, so that the main
// UI can find the new state.
void ChatMgr::SetGuildBoardNewMsg(bool isNew) {
    data_.SetChatNewMsg(ChatData::guildChat, isNew);
    _updateNew();
}
// Kept apart from the news mark, so setting one leaves the other as it is.
void ChatMgr::SetGuildBoardReward(bool hasReward) {
    hasGuildBoardReward_ = hasReward;
    _updateNew();
}
void ChatMgr::_updateNew() {
    MainUIMgr::getInstance()->getUI()->updateChatInfo();
}
void ChatMgr::resumeWorldNotice() {}
void ChatMgr::resumeWorldEffect() {}
void ChatMgr::resumeSystemNotice() {}
void ChatMgr::sendBubbleFetchReq() {}
void ChatMgr::UseBubbleProp(int) {}
// False for everybody, whatever has been received.
bool ChatMgr::IsRecvOpen() {
    return false;
}
void ChatMgr::hideChatDialog() {}
void ChatMgr::GuildUpdateChatList(bool) {}
void ChatMgr::updateChatFriendDialog() {}
void ChatMgr::processChatSysGuildCSRsp(const PelkoProtocol::ChatSysGuildCSRsp&) {}
void ChatMgr::processWorldChatPackRsp(const PelkoProtocol::WorldChatPackRsp&) {}
void ChatMgr::processSpeakerFetchRsp(const PelkoProtocol::SpeakerFetchRsp&) {}
void ChatMgr::processSpeakerChangeRsp(const PelkoProtocol::SpeakerChangeRsp&) {}
void ChatMgr::processBubbleFetchRsp(const PelkoProtocol::BubbleFetchRsp&) {}
void ChatMgr::processBubbleChangeRsp(const PelkoProtocol::BubbleChangeRsp&) {}
void ChatMgr::processBubblePropUseRsp(const PelkoProtocol::BubblePropUseRsp&) {}
