#include "Classes/funcmodules/EditorModule/EditorMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

EditorMgr* EditorMgr::GetInstance() {
    return singleton<EditorMgr>();
}
bool EditorMgr::ResetModuleData() {
    return true;
}
void EditorMgr::setOperationStatus(int) {
    notBuiltYet("EditorMgr::setOperationStatus");
}
