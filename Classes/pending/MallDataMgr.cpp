#include "Classes/innergame/mall/DataModule/MallDataMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MallDataMgr* MallDataMgr::getInstance() {
    return singleton<MallDataMgr>();
}
bool MallDataMgr::ResetModuleData() {
    return true;
}
std::vector<OneMallBossBaseInfo> MallDataMgr::getMallBossShopListInfo() {
    return {};
}
void MallDataMgr::fetchMallBuildingInfoRequest() {}
void MallDataMgr::fetchMyMallInfoRequest(uint8_t) {
    notBuiltYet("MallDataMgr::fetchMyMallInfoRequest");
}
void MallDataMgr::entryMyMallByLastID() {
    notBuiltYet("MallDataMgr::entryMyMallByLastID");
}
void MallDataMgr::fetchVisitorMallInfoRequest(uint64_t, uint8_t) {
    notBuiltYet("MallDataMgr::fetchVisitorMallInfoRequest");
}
void MallDataMgr::sendOpenMallReq(uint8_t) {
    notBuiltYet("MallDataMgr::sendOpenMallReq");
}
void MallDataMgr::updateOneMallAfterQuickBuild(int) {}
void MallDataMgr::onEnter() {}
void MallDataMgr::updateMallExpandOrder(uint8_t, uint8_t) {}
int MallDataMgr::getCurMallPrestigeLevel() {
    return 1;
}
void MallDataMgr::updateCurCustomerInfo(const PelkoProtocol::MallCustomerInfo& customers) {
    customers_ = customers;
}
void MallDataMgr::fetchMallBossInfoReq() {
    notBuiltYet("MallDataMgr::fetchMallBossInfoReq");
}
void MallDataMgr::sendBuyBossChanllengeTimes() {
    notBuiltYet("MallDataMgr::sendBuyBossChanllengeTimes");
}
