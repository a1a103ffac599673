#include "Classes/funcmodules/RankModule/RankMgr.h"

#include "Classes/framework/Singleton.h"

RankMgr* RankMgr::GetInstance() {
    return singleton<RankMgr>();
}
bool RankMgr::ResetModuleData() {
    return true;
}
void RankMgr::SendFetchRankLBSRequest(int, int, const char*) {}
void RankMgr::SendFetchRankLBSSameCityRequest(int, int, const char*) {}
