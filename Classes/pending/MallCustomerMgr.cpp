/*
 * Hands out the shared MallCustomerMgr. Fetching customers does nothing, while the requests about
 * buying customers and exchanging love go to notBuiltYet.
 */
#include "Classes/innergame/mall/CustomerModule/MallCustomerMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MallCustomerMgr* MallCustomerMgr::GetInstance() {
    return singleton<MallCustomerMgr>();
}
bool MallCustomerMgr::ResetModuleData() {
    return true;
}
void MallCustomerMgr::sendFetchCustomerReq(uint8_t) {}
void MallCustomerMgr::sendFetchBuyCustomerInfoReq(uint8_t) {
    notBuiltYet("MallCustomerMgr::sendFetchBuyCustomerInfoReq");
}
void MallCustomerMgr::sendFetchLoveExchangeInfoReq() {
    notBuiltYet("MallCustomerMgr::sendFetchLoveExchangeInfoReq");
}
