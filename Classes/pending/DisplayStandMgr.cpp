#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"

#include "Classes/framework/Singleton.h"

DisplayStandMgr* DisplayStandMgr::GetInstance() {
    return singleton<DisplayStandMgr>();
}
bool DisplayStandMgr::ResetModuleData() {
    return true;
}
void DisplayStandMgr::setMainUIVisble(bool) {}
void DisplayStandMgr::_OnFetchDisplayStandInfo(engine::Object*) {}
void DisplayStandMgr::updataMapItemShow() {}
void DisplayStandMgr::removeLayerItem() {}
void DisplayStandMgr::removeAllSceneEvent() {}
