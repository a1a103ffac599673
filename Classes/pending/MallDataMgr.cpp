#include "Classes/innergame/mall/DataModule/MallDataMgr.h"

#include "Classes/framework/Singleton.h"

MallDataMgr* MallDataMgr::getInstance() {
    return singleton<MallDataMgr>();
}
bool MallDataMgr::ResetModuleData() {
    return true;
}
