#include "Classes/funcmodules/ContractModule/ContractMgr.h"

#include "Classes/framework/Singleton.h"

ContractMgr* ContractMgr::getInstance() {
    return singleton<ContractMgr>();
}
bool ContractMgr::ResetModuleData() {
    return true;
}
void ContractMgr::setTransporting(bool) {}
