/*
 * Hands out the shared EditorMgr, whose reset has nothing to clear.
 */
#include "Classes/funcmodules/EditorModule/EditorMgr.h"

#include "Classes/framework/Singleton.h"

EditorMgr* EditorMgr::GetInstance() {
    return singleton<EditorMgr>();
}
bool EditorMgr::ResetModuleData() {
    return true;
}
