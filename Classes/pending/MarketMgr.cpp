/*
 * Hands out the shared market manager; toggling its dialog shows the notBuiltYet message.
 */
#include "Classes/funcmodules/MarketModule/MarketMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MarketMgr* MarketMgr::getInstance() {
    return singleton<MarketMgr>();
}
void MarketMgr::toggleDialog(bool) {
    notBuiltYet("MarketMgr::toggleDialog");
}
