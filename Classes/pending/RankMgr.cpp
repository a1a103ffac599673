/*
 * Hands out the rank manager, whose requests send nothing; toggling its dialog, to open or to
 * close, calls notBuiltYet.
 */
#include "Classes/funcmodules/RankModule/RankMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

RankMgr* RankMgr::GetInstance() {
    return singleton<RankMgr>();
}
bool RankMgr::ResetModuleData() {
    return true;
}
void RankMgr::ShowDialogToggle(bool) {
    notBuiltYet("RankMgr::ShowDialogToggle");
}
void RankMgr::SendFetchRankLBSRequest(int, int, const char*) {}
void RankMgr::SendFetchRankLBSSameCityRequest(int, int, const char*) {}
void RankMgr::refreshHead() {}
