#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"

#include "Classes/framework/Singleton.h"

LotteryMgr* LotteryMgr::GetInstance() {
    return singleton<LotteryMgr>();
}
bool LotteryMgr::ResetModuleData() {
    return true;
}
AbstractDialog* LotteryMgr::GetLotteryDialog() {
    return nullptr;
}
AbstractDialog* LotteryMgr::GetLotteryDetailDialog() {
    return nullptr;
}
void LotteryMgr::showPrizes(const std::vector<PelkoProtocol::Item>&, std::string_view) {}
