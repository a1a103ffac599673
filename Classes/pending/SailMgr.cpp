#include "Classes/funcmodules/SailModule/SailMgr.h"

#include "Classes/framework/Singleton.h"

SailMgr* SailMgr::GetInstance() {
    return singleton<SailMgr>();
}
bool SailMgr::ResetModuleData() {
    return true;
}
bool SailMgr::isMapPointOpen(int pointId) {
    return pointId == 0;
}
