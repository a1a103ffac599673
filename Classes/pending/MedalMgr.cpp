/*
 * Hands out the shared medal manager, whose refresh, fetch and clear calls have no effect.
 */
#include "Classes/funcmodules/MedalModule/MedalMgr.h"

#include "Classes/framework/Singleton.h"

MedalMgr* MedalMgr::GetInstance() {
    return singleton<MedalMgr>();
}
bool MedalMgr::ResetModuleData() {
    return true;
}
void MedalMgr::refreshMedalValue() {}
void MedalMgr::sendFetchMedalRequest(uint64_t) {}
void MedalMgr::clearData() {}
