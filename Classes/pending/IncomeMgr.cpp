#include "Classes/funcmodules/IncomeModule/IncomeMgr.h"

#include "Classes/framework/Singleton.h"

IncomeMgr* IncomeMgr::GetInstance() {
    return singleton<IncomeMgr>();
}
bool IncomeMgr::ResetModuleData() {
    return true;
}
