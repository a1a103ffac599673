#include "Classes/funcmodules/MarketModule/MarketMgr.h"

#include "Classes/framework/Singleton.h"

MarketMgr* MarketMgr::getInstance() {
    return singleton<MarketMgr>();
}
