#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"

#include "Classes/framework/Singleton.h"

ExchangeMgr* ExchangeMgr::GetInstance() {
    return singleton<ExchangeMgr>();
}
bool ExchangeMgr::ResetModuleData() {
    return true;
}
