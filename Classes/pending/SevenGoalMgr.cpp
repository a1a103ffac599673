#include "Classes/funcmodules/SevenGoalModule/SevenGoalMgr.h"

#include "Classes/framework/Singleton.h"

SevenGoalMgr* SevenGoalMgr::GetInstance() {
    return singleton<SevenGoalMgr>();
}
bool SevenGoalMgr::ResetModuleData() {
    return true;
}
