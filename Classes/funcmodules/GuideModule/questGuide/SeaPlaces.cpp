// The same in the port and in the exchange.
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

namespace {

// (0, 0) without a window.
template <class Dialog>
engine::Point placeIn(Dialog* dialog, engine::Point (Dialog::*place)()) {
    return dialog ? (dialog->*place)() : engine::Point{};
}

}  // namespace

void BaseQuestGuide::ShowArrowOnDockBtn() {
    pointOrStop(sail()->getPortDialogForGuide(),
                placeIn(sail()->getPortDialogForGuide(), &PortDialog::getDockBtnPos));
}
void BaseQuestGuide::ShowArrowOnFirstShip() {
    pointOrStop(sail()->getPortDialogForGuide(),
                placeIn(sail()->getPortDialogForGuide(), &PortDialog::getFirstShipPos));
}
void BaseQuestGuide::ShowArrowOnBeginSailBtn() {
    pointOrStop(sail()->getPortDialogForGuide(),
                placeIn(sail()->getPortDialogForGuide(), &PortDialog::getBeginSailBtnPos));
}

void BaseQuestGuide::ShowArrowOnShipItemUpgradePos() {
    const tagQuest_Client* quest = config<QuestConfigData>().GetQuestCfgByID(getQuestId());
    DockDialog* const dock = sail()->getDockDialog();
    if (!quest || !dock) return StopGuide();
    const int ship = quest->astNode[0].iItemID;
    pointOrStop(dock->getDockItemCellById(ship), dock->getFirstItemUpgradeBtnPos(ship));
}
void BaseQuestGuide::ShowArrowOnChooseMaterialBtn() {
    pointOrStop(sail()->getDockUpgradeDialogForGuide(),
                placeIn(sail()->getDockUpgradeDialogForGuide(), &DockUpgradeDialog::getChooseMaterialBtnPos));
}
void BaseQuestGuide::ShowArrowOnUpgradeBtn() {
    pointOrStop(sail()->getDockUpgradeDialogForGuide(),
                placeIn(sail()->getDockUpgradeDialogForGuide(), &DockUpgradeDialog::getUpgradeBtnPos));
}
void BaseQuestGuide::ShowArrowOnFirstMaterial() {
    pointOrStop(sail()->getDockPartSelectDialogForGuide(),
                placeIn(sail()->getDockPartSelectDialogForGuide(), &DockPartSelectDialog::getFirstMaterialPos));
}
void BaseQuestGuide::ShowArrowOnFirstSailPlace() {
    pointOrStop(sail()->getSailMapDialogForGuide(),
                placeIn(sail()->getSailMapDialogForGuide(), &SailMapDialog::getFirstSailPlacePos));
}
void BaseQuestGuide::ShowArrowOnMapInfoBeginSailBtnPos() {
    pointOrStop(sail()->getSailMapPointDialogForGuide(),
                placeIn(sail()->getSailMapPointDialogForGuide(), &SailMapPointDialog::getBeginSailPos));
}

void BaseQuestGuide::showArrowOnFirstZhenBao() {
    ExchangeDialog* const exchange = ExchangeMgr::GetInstance()->getExchangeDialogForGuide();
    pointOrStop(exchange, placeIn(exchange, &ExchangeDialog::getFirstzhenbaoPos), right);
}
void BaseQuestGuide::ShowArrowOnFirstExchangeBtnPos() {
    ExchangeConfirmDialog* const question = ExchangeMgr::GetInstance()->getExchangeConfirmDialogForGuide();
    pointOrStop(question, placeIn(question, &ExchangeConfirmDialog::getExchangeBtnPos));
}
