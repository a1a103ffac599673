#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"

#include "Classes/framework/Singleton.h"

CommunityMgr* CommunityMgr::GetInstance() {
    return singleton<CommunityMgr>();
}
bool CommunityMgr::ResetModuleData() {
    return true;
}
