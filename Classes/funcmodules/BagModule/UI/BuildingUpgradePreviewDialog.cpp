/*
 * Shows how a building looks from its present level upwards, along with its experience, and leads
 * on to the choice of materials. showDialog stores the building before it calls show, because
 * _updateView fills the list, the labels and the bar from that copy. The select button hands the
 * same building to the compose dialog and closes this one.
 */
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradePreviewDialog.h"

#include "Classes/framework/EventTypes.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Format.h"

const LayoutBinding BuildingUpgradePreviewItemCell::layout{
    "panelBuildingUpgradeDetail_itemLayer",
    "UI/Panel/panelBuildingUpgrade/panelBuildingUpgradeDetail_item.ccbi",
    {},
    {},
    &BuildingCard::layout};

bool BuildingUpgradePreviewTableView::init(engine::Size size) {
    if (!ListLayer::init(size, {.cell = {382, 360}})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

void BuildingUpgradePreviewTableView::setData(const bagInfo& building) {
    building_ = building;
    reload();
}

void BuildingUpgradePreviewTableView::fillCell(engine::TableCell* cell, int row) {
    // Row 0 is the present level and each further row is one level higher: for a building at level
    // 4, row 1 shows level 5.
    static_cast<BuildingUpgradePreviewItemCell*>(cell)->showBuilding(building_.buildingId, building_.level + row);
}

const LayoutBinding BuildingUpgradePreviewDialog::layout{
    "panelBuildingUpgradeDetailLayer",
    "UI/Panel/panelBuildingUpgrade/panelBuildingUpgradeDetail.ccbi",
    {member<&BuildingUpgradePreviewDialog::listRect>("listRect"),
     member<&BuildingUpgradePreviewDialog::btnSelect>("btnSelect"),
     member<&BuildingUpgradePreviewDialog::expBarBlueBar>("expBarBlueBar"),
     member<&BuildingUpgradePreviewDialog::expBarGreenBar>("expBarGreenBar"),
     member<&BuildingUpgradePreviewDialog::expBarBlueBg>("expBarBlueBg"),
     member<&BuildingUpgradePreviewDialog::tfLevel>("tfLevel"),
     member<&BuildingUpgradePreviewDialog::tfExp>("tfExp")},
    {button<&BuildingUpgradePreviewDialog::_onOnCompose>("pressSelect")},
    &AbstractDialog::layout};

void BuildingUpgradePreviewDialog::showDialog(const bagInfo& building) {
    building_ = building;
    show(true);
}

void BuildingUpgradePreviewDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<BuildingUpgradePreviewTableView>(listRect);
    // Nothing is chosen in this dialog, so there is no gain for the green bar to show.
    expBarGreenBar->setVisible(false);
    bar_ = engine::ProgressBar::replace(expBarBlueBar, expBarBlueBg);
}

void BuildingUpgradePreviewDialog::_updateView() {
    list_->setData(building_);
    tfLevel->setText(std::to_string(building_.level));
    // The full bar is the value that stays if the next level has no row or needs no experience.
    bar_->setPercentage(100);
    // The need is stored with the level it leads to, so a building at level 4 reads the row of
    // level 5. With 50 of 200 the bar stands at 25 percent.
    const auto* next =
        config<BuildingConfigData>().getBuildingUpgradeByKey(building_.buildingId, building_.level + 1);
    if (!next) return;
    tfExp->setText(engine::formatText("%d/%d", {building_.exp, next->dwNeedExp}));
    // A need of 0 must not reach the division.
    if (next->dwNeedExp > 0)
        bar_->setPercentage(static_cast<float>(building_.exp) * 100 / static_cast<float>(next->dwNeedExp));
}

engine::Point BuildingUpgradePreviewDialog::GetChooseMaterialBtnPos() {
    // The position is relative to the parent, so without one it can't be converted; the caller
    // then gets a default point, as it does while the dialog isn't showing.
    if (!isShowing() || !btnSelect->parent()) return {};
    return btnSelect->parent()->toWorld(btnSelect->position());
}

void BuildingUpgradePreviewDialog::_onOnCompose() {
    BagMgr::GetInstance()->ShowBuildingComposeDialog(building_);
    const int window = static_cast<int>(DialogType::BuildingUpgradePreviewDialog);
    // Fired ahead of show(false), because GetChooseMaterialBtnPos gives the button's place only
    // while this dialog is showing.
    fire("EVENT_CLICK_UPGRADE_MATERIAL_CHOOSE", window);
    show(false);
}
