#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"

#include "Classes/framework/Singleton.h"

ActivityMgr* ActivityMgr::GetInstance() {
    return singleton<ActivityMgr>();
}
bool ActivityMgr::ResetModuleData() {
    return true;
}
