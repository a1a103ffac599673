#include "Classes/funcmodules/AdsModule/AdsMgr.h"

#include "Classes/framework/Singleton.h"

AdsMgr* AdsMgr::getInstance() {
    return singleton<AdsMgr>();
}
bool AdsMgr::ResetModuleData() {
    return true;
}
void AdsMgr::SendTimeSyncReq() {}
AbstractDialog* AdsMgr::getAdsDialog() {
    return nullptr;
}
void AdsMgr::openAdsDialog() {}
void AdsMgr::SendFetchAdsInfo() {}
void AdsMgr::SetForground() {}
