/*
 * Hands out the shared LotteryMgr and shows prizes through the common dialog queue. The lottery's
 * own dialogs are null.
 */
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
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
// As other rewards, until the prizes have a window of their own.
void LotteryMgr::showPrizes(const std::vector<PelkoProtocol::Item>& prizes, std::string_view) {
    std::vector<tagGeneralThing> things;
    // Only id and number are carried over: prizes of item 5 once and item 9 three times become two
    // entries, and the count passed below is 2.
    for (const auto& prize : prizes) things.push_back({prize.iItemID, prize.iItemNumber});
    // The pointer into things is valid only until this method returns, when the vector is
    // destroyed.
    CommDialogMgr::GetInstance()->AddDialogQueue(CommDialogType::moreItems, 0, static_cast<int>(things.size()), "",
                                                 things.data(), 1, true);
}
