#include "Classes/funcmodules/RankModule/RankMgr.h"

#include "Classes/framework/Singleton.h"

RankMgr* RankMgr::GetInstance() {
    return singleton<RankMgr>();
}
bool RankMgr::ResetModuleData() {
    return true;
}
