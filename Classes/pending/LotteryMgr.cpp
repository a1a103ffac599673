#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

LotteryMgr* LotteryMgr::GetInstance() {
    return singleton<LotteryMgr>();
}
bool LotteryMgr::ResetModuleData() {
    return true;
}
void LotteryMgr::SendFetchLotteryRequest() {
    notBuiltYet("LotteryMgr::SendFetchLotteryRequest");
}
AbstractDialog* LotteryMgr::GetLotteryDialog() {
    return nullptr;
}
AbstractDialog* LotteryMgr::GetLotteryDetailDialog() {
    return nullptr;
}
void LotteryMgr::showPrizes(const std::vector<PelkoProtocol::Item>&, std::string_view) {}
