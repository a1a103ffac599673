/*
 * Knows no charm levels: both lookups return null, whatever the level, so callers have to check.
 * showCharmLevelDialog reports itself to notBuiltYet, the effect dialog does nothing.
 */
#include "Classes/funcmodules/CharmLevelModule/CharmLevelMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

CharmLevelMgr* CharmLevelMgr::GetInstance() {
    return singleton<CharmLevelMgr>();
}
const tagCharmLevel_Client* CharmLevelMgr::getCharmLevelByLevel(int) {
    return nullptr;
}
void CharmLevelMgr::showCharmLevelEffectDialog() {}
const tagCharmLevel_Client* CharmLevelMgr::getMyCurLevel() {
    return nullptr;
}
void CharmLevelMgr::showCharmLevelDialog(bool, int) {
    notBuiltYet("CharmLevelMgr::showCharmLevelDialog");
}
