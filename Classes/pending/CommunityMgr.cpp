/*
 * Reports both requests for a community window to notBuiltYet and ignores their flag. No state is
 * kept, so a reset succeeds at once.
 */
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

CommunityMgr* CommunityMgr::GetInstance() {
    return singleton<CommunityMgr>();
}
bool CommunityMgr::ResetModuleData() {
    return true;
}
void CommunityMgr::ShowCommunityDialog(bool) {
    notBuiltYet("CommunityMgr::ShowCommunityDialog");
}
void CommunityMgr::ShowCommunityStarsDialog(bool) {
    notBuiltYet("CommunityMgr::ShowCommunityStarsDialog");
}
