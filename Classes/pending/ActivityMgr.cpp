#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"

#include "Classes/framework/Singleton.h"

ActivityMgr* ActivityMgr::GetInstance() {
    return singleton<ActivityMgr>();
}
bool ActivityMgr::ResetModuleData() {
    return true;
}
AbstractDialog* ActivityMgr::GetContinLoginDialog() {
    return nullptr;
}
AbstractDialog* ActivityMgr::GetDailySignDialog() {
    return nullptr;
}
