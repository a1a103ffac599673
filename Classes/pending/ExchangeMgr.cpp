#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

ExchangeMgr* ExchangeMgr::GetInstance() {
    return singleton<ExchangeMgr>();
}
bool ExchangeMgr::ResetModuleData() {
    return true;
}
bool ExchangeMgr::CheckHasNewByAll() {
    return false;
}
void ExchangeMgr::ShowExchangeDialog(bool, int) {
    notBuiltYet("ExchangeMgr::ShowExchangeDialog");
}
void ExchangeMgr::ResetSee() {}
