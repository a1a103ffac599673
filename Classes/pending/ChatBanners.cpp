// What is missing of the chat.
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/pending/NotBuiltYet.h"

void ChatMgr::showChatVoiceSendDialog() {
    notBuiltYet("ChatMgr::showChatVoiceSendDialog");
}
