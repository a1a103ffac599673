#include "Classes/funcmodules/ShareModule/ShareMgr.h"

#include "Classes/framework/Singleton.h"

ShareMgr* ShareMgr::GetInstance() {
    return singleton<ShareMgr>();
}
bool ShareMgr::ResetModuleData() {
    return true;
}
