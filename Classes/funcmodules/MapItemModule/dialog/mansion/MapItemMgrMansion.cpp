// The mansion's windows, as others open them and as answers refresh them. Each is made at its first use.
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/dialog/BuildUpgradeDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionOpenShared.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionPage.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionReputationDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionSkinDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionUpgradeDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/NPCInfoDialog.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Singleton.h"
#include "protocol/town/Land.records.h"

using namespace PelkoProtocol;

void MapItemMgr::showMansionDialog() {
    singleton<MansionUpgradeDialog>()->show(true);
}
void MapItemMgr::showMansionNpcDialog() {
    singleton<MansionNpcDialog>()->show(true);
}
void MapItemMgr::ShowMansionSkinDialog() {
    singleton<MansionSkinDialog>()->show(true);
}
void MapItemMgr::showMansionReputationDialog() {
    getReputationDlg()->show(true);
}
// Gives the mansion's own upgrade window, not the BuildUpgradeDialog that showBuildUpgradeDialog
// opens.
AbstractDialog* MapItemMgr::getBuildUpgradeDialog() {
    return singleton<MansionUpgradeDialog>();
}
AbstractDialog* MapItemMgr::getNPCDialog() {
    return singleton<MansionNpcDialog>();
}
// Even a mere question such as isShowing creates the window if it doesn't exist yet.
MansionReputationDialog* MapItemMgr::getReputationDlg() {
    return singleton<MansionReputationDialog>();
}

void MapItemMgr::showNPCInfoDialog(const MansionNpcItemData& npc) {
    auto* const dialog = singleton<NPCInfoDialog>();
    // The data must be set before show, because the window fills itself from it in _beforeShow.
    dialog->setData(npc);
    dialog->show(true);
}
// NPCInfoDialog calls this with false as it opens and with true as it closes, so the list beneath
// doesn't react meanwhile. If the list isn't open, there is nothing to switch.
void MapItemMgr::setNPCInfoDialogTouchEnabled(bool enabled) {
    auto* const dialog = singleton<MansionNpcDialog>();
    if (dialog->isShowing()) dialog->setMTTouchEnabled(enabled);
}

// Some levels open something new, but not in the tutorial's town, which is gone soon.
void MapItemMgr::showBuildUpgradeDialog() {
    const int level = DataManager::getInstance()->getCityData()->getMansionLevel();
    // The skins are requested as soon as the level that brings them is reached, whichever window
    // follows and whatever the guide says.
    if (level == gameParameter(parameters::mansionSkinLevel)) SendGetMainBuildingClothes();
    if (MansionOpenShared::isFor(level) && guideAllows()) {
        singleton<MansionOpenShared>()->showDialog();
    } else {
        singleton<BuildUpgradeDialog>()->show(true);
    }
}

// --- What answers change in them.

void MapItemMgr::FreshMansionSkinDialog() {
    auto* const dialog = singleton<MansionSkinDialog>();
    // A closed window is left alone.
    if (dialog->isShowing()) dialog->freshDialog();
}

// Any command but NPC_ADD counts as sending the resident home. The stored flag changes first, so
// that whatever reads it during the updates below finds the new state.
void MapItemMgr::prossNPCOperateResponse(int npcId, int command) {
    const bool isShown = command == NPC_ADD;
    dataManager()->getUserData()->setNPCVisibleById(npcId, isShown);
    updateMyHomeNPCById(npcId);
    auto* const info = singleton<NPCInfoDialog>();
    auto* const list = singleton<MansionNpcDialog>();
    // The info window may show another resident by now; updateNpcInfo compares the id and ignores
    // the answer then.
    if (info->isShowing()) info->updateNpcInfo(npcId, isShown);
    if (list->isShowing()) list->updateDialog();
}

void MapItemMgr::processPrestigeExchange(const PrestigeExchangeRsp& answer) {
    const auto* const row = config<BuildingConfigData>().getReputationItemWithBuyID(answer.dwExchangeID);
    // An exchange without a config row has no limit to count from, and a closed window needs no
    // update.
    if (!row || !getReputationDlg()->isShowing()) return;
    // The server sends how many exchanges are left, but the window shows how many were made.
    const int made = row->dwLimit > 0 ? row->dwLimit - answer.wRemainExchangeTimes : 0;
    // With a limit of 5 and 3 exchanges left, 2 is passed on. Without a limit the count is 0.
    getReputationDlg()->UpdateOneItemCount(answer.dwExchangeID, made, true);
}

void MapItemMgr::processPrestigeExchangeTimes(const PrestigeExchangeTimeRsp& answer) {
    // Dropped if the player has closed the window before the answer came.
    if (getReputationDlg()->isShowing()) getReputationDlg()->freshData(answer);
}

// Ties each word to the method that opens its window. The manager is fetched inside the lambdas,
// thus when a word is used and not while this static object is built.
static const WindowWords words{{"mansion", [](auto&) { townItems()->showMansionDialog(); }},
                               {"residents", [](auto&) { townItems()->showMansionNpcDialog(); }},
                               {"skins", [](auto&) { townItems()->ShowMansionSkinDialog(); }},
                               {"reputation", [](auto&) { townItems()->showMansionReputationDialog(); }}};
