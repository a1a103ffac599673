/*
 * Hands out the shared MallEditorMgr.
 */
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Singleton.h"

MallEditorMgr* MallEditorMgr::GetInstance() {
    return singleton<MallEditorMgr>();
}
bool MallEditorMgr::ResetModuleData() {
    return true;
}
void MallEditorMgr::SwitchMallState(EnumOperationStatus status) {
    // The status is kept by LayerManager, not here, so there is no second copy to keep in step.
    LayerManager::getInstance()->setOperationStatus(status);
}
