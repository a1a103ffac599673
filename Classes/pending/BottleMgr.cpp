#include "Classes/funcmodules/BottleModule/BottleMgr.h"

#include "Classes/framework/Singleton.h"

BottleMgr* BottleMgr::GetInstance() {
    return singleton<BottleMgr>();
}
bool BottleMgr::ResetModuleData() {
    return true;
}
void BottleMgr::setCurrentTimes(uint32_t) {}
