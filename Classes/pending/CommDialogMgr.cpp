/*
 * Accepts dialogs and notices but neither queues nor shows them. There is nothing to reset, so
 * ResetModuleData simply reports success.
 */
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"

#include "Classes/framework/Singleton.h"

CommDialogMgr* CommDialogMgr::GetInstance() {
    return singleton<CommDialogMgr>();
}
bool CommDialogMgr::ResetModuleData() {
    return true;
}
void CommDialogMgr::AddDialogQueue(CommDialogType, int, int, std::string_view, const tagGeneralThing*, int, bool) {
}
void CommDialogMgr::showNpcNoticeDialogInLoginView(int, std::string_view, int, std::string_view) {}
