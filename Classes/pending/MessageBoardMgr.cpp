/*
 * Hands out the shared message board manager. Writing a message through the dialog and deleting
 * them lead to the notBuiltYet message, while fetching and clearing do nothing and the total stays
 * 0.
 */
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MessageBoardMgr* MessageBoardMgr::GetInstance() {
    return singleton<MessageBoardMgr>();
}
bool MessageBoardMgr::ResetModuleData() {
    return true;
}
void MessageBoardMgr::ShowMsbAddDialog(bool, int, uint64_t, bool, bool) {
    notBuiltYet("MessageBoardMgr::ShowMsbAddDialog");
}
void MessageBoardMgr::FetchNewMsg() {}
void MessageBoardMgr::ClearMsg() {}
int MessageBoardMgr::GetMsbTotalNum() {
    return 0;
}
void MessageBoardMgr::SendAddMsbRequest(int, const char*, uint64_t, bool) {}
void MessageBoardMgr::SendDelAllMsbRequest() {
    notBuiltYet("MessageBoardMgr::SendDelAllMsbRequest");
}
