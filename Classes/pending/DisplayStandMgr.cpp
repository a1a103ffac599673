#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"

#include "Classes/framework/Singleton.h"

DisplayStandMgr* DisplayStandMgr::GetInstance() {
    return singleton<DisplayStandMgr>();
}
bool DisplayStandMgr::ResetModuleData() {
    return true;
}
void DisplayStandMgr::setMainUIVisble(bool) {}
