/*
 * Looks up charm levels in the configuration and opens the windows about them. A window is made at
 * its first use and then kept for the next one. The word "charm" with a level leads to the same
 * call that other code uses to open the list.
 */
#include "Classes/funcmodules/CharmLevelModule/CharmLevelMgr.h"

#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelDialog.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelEffectDialog.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/CharmLevelConfigData.h"
#include "engine/core/Singleton.h"

namespace {

// Text that isn't a number becomes 0, for which the list stands at its top.
const WindowWords words{{"charm", [](const std::string& level) {
                             CharmLevelMgr::GetInstance()->showCharmLevelDialog(true, std::atoi(level.c_str()));
                         }}};

}  // namespace

CharmLevelMgr* CharmLevelMgr::GetInstance() {
    return singleton<CharmLevelMgr>();
}

// Defined here because the header only declares the two dialogs, while their references need the
// complete types.
CharmLevelMgr::CharmLevelMgr() = default;
CharmLevelMgr::~CharmLevelMgr() = default;

const tagCharmLevel_Client* CharmLevelMgr::getCharmLevelByLevel(int level) {
    return config<CharmLevelConfigData>().getCharmLevelByLevel(level);
}

// Null if the table has no row for the player's level.
const tagCharmLevel_Client* CharmLevelMgr::getMyCurLevel() {
    return getCharmLevelByLevel(player()->getCharmLevel());
}

CharmLevelDialog* CharmLevelMgr::getCharmLevelDialog() {
    return madeOnce(list_);
}

void CharmLevelMgr::showCharmLevelDialog(bool show, int level) {
    // Hiding a list that was never opened does nothing, instead of creating it first.
    if (show || list_) getCharmLevelDialog()->showDialog(show, level);
}

void CharmLevelMgr::showCharmLevelEffectDialog() {
    madeOnce(effect_)->showAnew();
}
