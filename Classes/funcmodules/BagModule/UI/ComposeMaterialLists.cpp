/*
 * Runs the three lists of the compose window: the kinds, the buildings on offer and those already
 * chosen. None of them changes the choice itself; they report taps to the shared
 * `ComposeDialogController` or open the window that asks for a number. New contents come back
 * through `setData`.
 */
#include "Classes/funcmodules/BagModule/UI/ComposeMaterialLists.h"

#include <algorithm>

#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Format.h"

namespace {

int experienceOf(const bagInfo& material) {
    // This is the worth of one building at its level; the count plays no part.
    return config<BuildingConfigData>().getMaterialExp(material.buildingId, material.level);
}

}  // namespace

bool BuildingUpgradeComposeMaterialMenu::init(engine::Size size, ComposeDialogController* controller,
                                              std::vector<int> kinds) {
    // Stored before the base class sets itself up, so the controller is in place for whatever
    // follows.
    controller_ = controller;
    return BuidlingUpgradeMenu::init(size, std::move(kinds));
}

void BuildingUpgradeComposeMaterialMenu::choose(int index) {
    // The selection has to change first, because `getSelectedData` on the next line reads it.
    setSelectedIndex(index);
    controller_->updateMaterialView(getSelectedData());
}

// --- The buildings that are offered as food.

const LayoutBinding BuildingUpgradeComposeMaterialItemCell::layout{
    "panelBuildingUpgradeSelect_itemLayer",
    "UI/Panel/panelBuildingUpgrade/panelBuildingUpgradeSelect_item.ccbi",
    {member<&BuildingUpgradeComposeMaterialItemCell::tfExp>("tfExp")},
    {},
    &BuildingCard::layout};

void BuildingUpgradeComposeMaterialItemCell::setData(const bagInfo& material) {
    showBuilding(material.buildingId, material.level);
    tfNumber->setText(std::to_string(material.count));
    tfExp->setText(std::to_string(experienceOf(material)));
}

// Asks how many to feed, but offers no more than the building needs to reach its highest level.
void BuildingUpgradeComposeMaterialTableView::cellTouched(engine::TableCell*, int row) {
    BagMgr* const bag = BagMgr::GetInstance();
    const bagInfo material = materials_[static_cast<size_t>(row)];
    const int64_t missing = bag->getBuildingExpToMaxLV(), one = experienceOf(material);
    // `addOneMaterial` refuses such a building and tells the player why.
    if (missing <= 0 || one <= 0) return controller_->addOneMaterial(material);
    // Rounds up, so that the last building may overshoot. With 250 missing and 100 apiece, (250 +
    // 99) / 100 gives 3; a stack of 5 then offers 3, and a stack of 2 offers 2.
    const int64_t most = (missing + one - 1) / one;
    // The smaller number is picked in 64 bits and only then narrowed, so a large quotient isn't
    // cut off first.
    bag->ShowBuildingUpgradeNumSelectDialog(material, static_cast<int>(std::min<int64_t>(material.count, most)));
}

// --- The buildings that are chosen as food.

const LayoutBinding BuildingUpgradeComposeMaterialSelectedItemCell::layout{
    "panelBuildingUpgradeSelect_deleteItemLayer",
    "UI/Panel/panelBuildingUpgrade/panelBuildingUpgradeSelect_deleteItem.ccbi",
    {},
    {button<&BuildingUpgradeComposeMaterialSelectedItemCell::pressDelete>("pressDelete")},
    &BuildingCard::layout};

void BuildingUpgradeComposeMaterialSelectedItemCell::setData(const bagInfo& material) {
    showBuilding(material.buildingId, material.level);
    tfNumber->setText(engine::formatText("x%d", {material.count}));
}

void BuildingUpgradeComposeMaterialSelectedTableView::cellTouched(engine::TableCell*, int row) {
    // A copy, because `setData` replaces `materials_` and the controller may bring that about
    // while it still reads the record.
    const bagInfo material = materials_[static_cast<size_t>(row)];
    controller_->minusOneMaterial(material);
}
