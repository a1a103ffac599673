// The town's windows, as others open them. Each is made at its first use.
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/dialog/BatchOperationDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/MapItemDialog.h"
#include "engine/core/Singleton.h"

// Opens and closes the town's windows for MapItemMgr. Work and help share one MapItemDialog, so a
// later call replaces what an earlier one showed.
MapItemDialog* MapItemMgr::getMapItemDialogUI() {
    return singleton<MapItemDialog>();
}

void MapItemMgr::showItemDialog(uint32_t uid, const tagBuilding_Client* building, int state, int leftTime,
                                uint64_t ownerUid) {
    getMapItemDialogUI()->showDialog(uid, building, static_cast<PelkoProtocol::ProduceState>(state), ownerUid,
                                     leftTime, false);
}

void MapItemMgr::showItemHelpDialog(uint32_t uid, const tagBuilding_Client* building, uint64_t ownerUid,
                                    int leftTime) {
    // Help mode passes an empty state and swaps the finish button and its price for the help
    // button.
    getMapItemDialogUI()->showDialog(uid, building, {}, ownerUid, leftTime, true);
}

void MapItemMgr::closeItemDialog() {
    // Goes through the getter, so it makes the window if there was none yet.
    getMapItemDialogUI()->show(false);
}

void MapItemMgr::showBatchOpDialog() {
    singleton<BatchOperationDialog>()->ShowDialog();
}
