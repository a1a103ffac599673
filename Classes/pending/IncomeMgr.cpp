/*
 * Hands out the shared IncomeMgr; opening its window goes to notBuiltYet, and income from mail is
 * not recorded.
 */
#include "Classes/funcmodules/IncomeModule/IncomeMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

IncomeMgr* IncomeMgr::GetInstance() {
    return singleton<IncomeMgr>();
}
bool IncomeMgr::ResetModuleData() {
    return true;
}
void IncomeMgr::ShowIncomeDialog() {
    notBuiltYet("IncomeMgr::ShowIncomeDialog");
}
void IncomeMgr::AddMailIncome(const PelkoProtocol::Mail&) {}
