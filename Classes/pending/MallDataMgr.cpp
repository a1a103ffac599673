/*
 * Sends the mall's requests and keeps the latest customers. The list of malls and the opening of a
 * mall go out as Mall_Request messages, and the other fetches lead to notBuiltYet. A mall finished
 * by quick building is passed on to MallEntryItemMgr.
 */
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"

#include "Classes/framework/Requests.h"
#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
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
void MallDataMgr::fetchMallBuildingInfoRequest() {
    ask<PelkoProtocol::Mall_Request>(PelkoProtocol::MALL_FETCH_LIST);
}
void MallDataMgr::fetchMyMallInfoRequest(uint8_t) {
    notBuiltYet("MallDataMgr::fetchMyMallInfoRequest");
}
void MallDataMgr::entryMyMallByLastID() {
    notBuiltYet("MallDataMgr::entryMyMallByLastID");
}
void MallDataMgr::fetchVisitorMallInfoRequest(uint64_t, uint8_t) {
    notBuiltYet("MallDataMgr::fetchVisitorMallInfoRequest");
}
void MallDataMgr::sendOpenMallReq(uint8_t mallId) {
    // The lambda copies mallId, so filling in the request does not depend on this call's own
    // variable.
    askAndWait<PelkoProtocol::Mall_Request>(PelkoProtocol::MALL_OPEN,
                                            [=](auto& request) { request.stParam.bOpenMallReq = mallId; });
}
void MallDataMgr::updateOneMallAfterQuickBuild(int mallId) {
    // The id is cut to one byte, so it must lie between 0 and 255; 256 would update mall 0.
    MallEntryItemMgr::getInstance()->updateOneMallAfterQuickBuild(static_cast<uint8_t>(mallId));
}
void MallDataMgr::onEnter() {}
void MallDataMgr::updateMallExpandOrder(uint8_t, uint8_t) {}
// Fixed at level 1, whatever prestige the mall has.
int MallDataMgr::getCurMallPrestigeLevel() {
    return 1;
}
void MallDataMgr::updateCurCustomerInfo(const PelkoProtocol::MallCustomerInfo& customers) {
    // Replaces the earlier customers as a whole; nothing is merged.
    customers_ = customers;
}
void MallDataMgr::fetchMallBossInfoReq() {
    notBuiltYet("MallDataMgr::fetchMallBossInfoReq");
}
void MallDataMgr::sendBuyBossChanllengeTimes() {
    notBuiltYet("MallDataMgr::sendBuyBossChanllengeTimes");
}
