#include "Classes/funcmodules/ChatModule/ChatMgr.h"

#include "Classes/framework/Singleton.h"

ChatMgr* ChatMgr::getInstance() {
    return singleton<ChatMgr>();
}
bool ChatMgr::ResetModuleData() {
    return true;
}
void ChatMgr::sendBubbleFetchReq() {}
void ChatMgr::UseBubbleProp(int) {}
