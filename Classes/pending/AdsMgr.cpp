#include "Classes/funcmodules/AdsModule/AdsMgr.h"

#include "Classes/framework/Singleton.h"

AdsMgr* AdsMgr::getInstance() {
    return singleton<AdsMgr>();
}
bool AdsMgr::ResetModuleData() {
    return true;
}
void AdsMgr::SendTimeSyncReq() {}
void AdsMgr::SendFetchAdsInfo() {}
void AdsMgr::SetForground() {}
