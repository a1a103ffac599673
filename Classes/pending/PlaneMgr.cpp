#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"

#include "Classes/framework/Singleton.h"

PlaneMgr* PlaneMgr::getInstance() {
    return singleton<PlaneMgr>();
}
bool PlaneMgr::ResetModuleData() {
    return true;
}
bool PlaneMgr::isCrewOfTour(int) {
    return false;
}
