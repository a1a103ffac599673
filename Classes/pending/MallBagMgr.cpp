/*
 * Hands out the shared MallBagMgr; showing and hiding the bag both lead to notBuiltYet.
 */
#include "Classes/innergame/mall/BagModule/MallBagMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MallBagMgr* MallBagMgr::GetInstance() {
    return singleton<MallBagMgr>();
}
bool MallBagMgr::ResetModuleData() {
    return true;
}
void MallBagMgr::ShowMallBagDialog(bool) {
    notBuiltYet("MallBagMgr::ShowMallBagDialog");
}
