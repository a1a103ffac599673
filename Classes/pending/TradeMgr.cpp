/*
 * Decides from the game's parameters and the player's level whether the stall is open; the trade
 * dialogs call notBuiltYet.
 */
#include "Classes/funcmodules/TradeModule/TradeMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/player/UserData.h"

TradeMgr* TradeMgr::GetInstance() {
    return singleton<TradeMgr>();
}
bool TradeMgr::ResetModuleData() {
    return true;
}

bool TradeMgr::isStallOpen() {
    // A parameter 47 of 0 closes the stall before the user data is touched. The level bound is
    // inclusive: if parameter 28 were 10, level 10 would do and level 9 would not.
    return gameParameter(47) && DataManager::getInstance()->getUserData()->getCurLevel() >= gameParameter(28);
}
void TradeMgr::ShowTradeDialog(bool show) {
    // Hiding is silent, as there is no dialog to close.
    if (show) notBuiltYet("TradeMgr::ShowTradeDialog");
}
void TradeMgr::ShowFriendTradeDialog() {
    notBuiltYet("TradeMgr::ShowFriendTradeDialog");
}
void TradeMgr::ShowTradeItemSaleDialog(const StorageData&, bool) {
    notBuiltYet("TradeMgr::ShowTradeItemSaleDialog");
}
