#include "Classes/funcmodules/CharmLevelModule/CharmLevelMgr.h"

#include "Classes/framework/Singleton.h"

CharmLevelMgr* CharmLevelMgr::GetInstance() {
    return singleton<CharmLevelMgr>();
}
const tagCharmLevel_Client* CharmLevelMgr::getCharmLevelByLevel(int) {
    return nullptr;
}
void CharmLevelMgr::showCharmLevelEffectDialog() {}
