// The activity pictures.

#include "Classes/funcmodules/AdsModule/AdsMgr.h"

bool AdsMgr::ResetModuleData() {
    return true;
}
// Null for every caller, so the result has to be checked before use.
AbstractDialog* AdsMgr::getAdsDialog() {
    return nullptr;
}
void AdsMgr::openAdsDialog() {}
void AdsMgr::SendFetchAdsInfo() {}
void AdsMgr::SetForground() {}
