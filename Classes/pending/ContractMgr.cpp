/*
 * Knows no contracts: no item belongs to one, and the dialog is null, so callers have to check.
 * toggleDialog only reports itself to notBuiltYet.
 */
#include "Classes/funcmodules/ContractModule/ContractMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

ContractMgr* ContractMgr::getInstance() {
    return singleton<ContractMgr>();
}
bool ContractMgr::ResetModuleData() {
    return true;
}
void ContractMgr::setTransporting(bool) {}
void ContractMgr::toggleDialog(bool) {
    notBuiltYet("ContractMgr::toggleDialog");
}
bool ContractMgr::IsContractItem(int) {
    return false;
}
AbstractDialog* ContractMgr::getContractDialog() {
    return nullptr;
}
