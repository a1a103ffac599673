#include "Classes/funcmodules/PushModule/PushMgr.h"

#include "Classes/framework/Singleton.h"

PushMgr* PushMgr::GetInstance() {
    return singleton<PushMgr>();
}
bool PushMgr::ResetModuleData() {
    return true;
}
