// Where the arrow stands in the windows of the port and of the exchange.
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/ExchangeModule/UI/ExchangeConfirmDialog.h"
#include "Classes/funcmodules/ExchangeModule/UI/ExchangeDialog.h"
#include "Classes/funcmodules/GuideModule/questGuide/BaseQuestGuide.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/SailModule/UI/DockDialog.h"
#include "Classes/funcmodules/SailModule/UI/DockPartSelectDialog.h"
#include "Classes/funcmodules/SailModule/UI/DockUpgradeDialog.h"
#include "Classes/funcmodules/SailModule/UI/Port/PortDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMap/SailMapDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMap/SailMapPointDialog.h"
#include "data/ConfigMgr.h"
#include "data/tables/QuestConfigData.h"

// The port's window is fetched separately for each argument; the methods for the ship and for
// sailing do the same, so none of them keeps a pointer.
void BaseQuestGuide::ShowArrowOnDockBtn() {
    pointOrStop(sail()->getPortDialogForGuide(),
                placeOf(sail()->getPortDialogForGuide(), &PortDialog::getDockBtnPos), up);
}
void BaseQuestGuide::ShowArrowOnFirstShip() {
    pointOrStop(sail()->getPortDialogForGuide(),
                placeOf(sail()->getPortDialogForGuide(), &PortDialog::getFirstShipPos));
}
void BaseQuestGuide::ShowArrowOnBeginSailBtn() {
    constexpr engine::Point nearItsEnd{50, 0};  // other buttons lie beside and above it
    // The arrow is moved 50 along x only, and it points left, unlike those for the dock and the
    // ship.
    pointOrStop(sail()->getPortDialogForGuide(),
                placeOf(sail()->getPortDialogForGuide(), &PortDialog::getBeginSailBtnPos, nearItsEnd), left);
}

// The ship is not fixed in the guide but comes from the quest's own table entry, so the same steps
// serve whichever ship the quest names.
void BaseQuestGuide::ShowArrowOnShipItemUpgradePos() {
    const tagQuest_Client* quest = config<QuestConfigData>().GetQuestCfgByID(getQuestId());
    DockDialog* const dock = sail()->getDockDialog();
    // Both are tested before use: the table may have no entry for the quest, and the dock may be
    // absent. Either way there is nothing to point at and the guide ends.
    if (!quest || !dock) return StopGuide();
    // Only the first node of the quest is looked at. If its iItemID is 7, the cell of ship 7 is
    // fetched and the button's place is asked for with the same 7.
    const int ship = quest->astNode[0].iItemID;
    // The arrow is tied to the ship's cell and not to the dock's window, though the dock works out
    // the place. The lambda copies the pointer and the id.
    pointOrStop(dock->getDockItemCellById(ship), [=] { return dock->getFirstItemUpgradeBtnPos(ship); });
}
void BaseQuestGuide::ShowArrowOnChooseMaterialBtn() {
    pointOrStop(sail()->getDockUpgradeDialogForGuide(),
                placeOf(sail()->getDockUpgradeDialogForGuide(), &DockUpgradeDialog::getChooseMaterialBtnPos));
}
// Stands in the same window as the button for choosing a material, and is used once the material
// has been picked.
void BaseQuestGuide::ShowArrowOnUpgradeBtn() {
    pointOrStop(sail()->getDockUpgradeDialogForGuide(),
                placeOf(sail()->getDockUpgradeDialogForGuide(), &DockUpgradeDialog::getUpgradeBtnPos));
}
// The materials lie in a window of their own, so the arrow leaves the upgrade window for this step
// and returns to it with ShowArrowOnUpgradeBtn.
void BaseQuestGuide::ShowArrowOnFirstMaterial() {
    pointOrStop(sail()->getDockPartSelectDialogForGuide(),
                placeOf(sail()->getDockPartSelectDialogForGuide(), &DockPartSelectDialog::getFirstMaterialPos));
}
void BaseQuestGuide::ShowArrowOnFirstSailPlace() {
    pointOrStop(sail()->getSailMapDialogForGuide(),
                placeOf(sail()->getSailMapDialogForGuide(), &SailMapDialog::getFirstSailPlacePos));
}
// The place tapped on the map has a window of its own, and this button belongs to that one, not to
// the map.
void BaseQuestGuide::ShowArrowOnMapInfoBeginSailBtnPos() {
    pointOrStop(sail()->getSailMapPointDialogForGuide(),
                placeOf(sail()->getSailMapPointDialogForGuide(), &SailMapPointDialog::getBeginSailPos));
}

void BaseQuestGuide::showArrowOnFirstZhenBao() {
    // The :: is needed because the variable hides the function exchange in its own initializer.
    ExchangeDialog* const exchange = ::exchange()->getExchangeDialogForGuide();
    // A window that exists but is not on show ends the guide just as a missing one does. The order
    // matters: isShowing is called only on a window that is there.
    if (!exchange || !exchange->isShowing()) return StopGuide();
    point(exchange, placeOf(exchange, &ExchangeDialog::getFirstzhenbaoPos), right);  // once the offers have come
}
void BaseQuestGuide::ShowArrowOnFirstExchangeBtnPos() {
    ExchangeConfirmDialog* const question = exchange()->getExchangeConfirmDialogForGuide();
    pointOrStop(question, placeOf(question, &ExchangeConfirmDialog::getExchangeBtnPos), up);
}
