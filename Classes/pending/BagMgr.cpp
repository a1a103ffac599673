#include "Classes/funcmodules/BagModule/BagMgr.h"

#include "Classes/framework/Singleton.h"

BagMgr* BagMgr::GetInstance() {
    return singleton<BagMgr>();
}
bool BagMgr::ResetModuleData() {
    return true;
}
