#include "Classes/innergame/mall/DataModule/MallDataMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MallDataMgr* MallDataMgr::getInstance() {
    return singleton<MallDataMgr>();
}
bool MallDataMgr::ResetModuleData() {
    return true;
}
void MallDataMgr::fetchMyMallInfoRequest(uint8_t) {
    notBuiltYet("MallDataMgr::fetchMyMallInfoRequest");
}
void MallDataMgr::entryMyMallByLastID() {
    notBuiltYet("MallDataMgr::entryMyMallByLastID");
}
void MallDataMgr::fetchMallBuildingInfoRequest() {}
void MallDataMgr::onEnter() {}
void MallDataMgr::updateOneMallAfterQuickBuild(int) {}
int MallDataMgr::getCurMallID() const {
    return 0;
}
