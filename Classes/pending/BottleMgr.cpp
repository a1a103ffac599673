/*
 * Keeps no bottles and ignores the number of times; showDialog only reports itself to notBuiltYet.
 */
#include "Classes/funcmodules/BottleModule/BottleMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

BottleMgr* BottleMgr::GetInstance() {
    return singleton<BottleMgr>();
}
bool BottleMgr::ResetModuleData() {
    return true;
}
void BottleMgr::setCurrentTimes(uint32_t) {}
void BottleMgr::showDialog(bool) {
    notBuiltYet("BottleMgr::showDialog");
}
// Null rather than an empty list, so check before iterating.
const std::vector<bottleData>* BottleMgr::GetBottleData() {
    return nullptr;
}
