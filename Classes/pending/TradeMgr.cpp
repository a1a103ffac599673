#include "Classes/funcmodules/TradeModule/TradeMgr.h"

#include "Classes/framework/Singleton.h"

TradeMgr* TradeMgr::GetInstance() {
    return singleton<TradeMgr>();
}
bool TradeMgr::ResetModuleData() {
    return true;
}
