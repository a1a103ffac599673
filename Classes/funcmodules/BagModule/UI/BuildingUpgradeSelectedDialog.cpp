/*
 * Gathers the buildings that can still grow, from the town and from the bag, and shows one card
 * for each single building. `updateView` collects the records and gives them to the list, which
 * keeps them unsplit and works out from running totals which record a row belongs to. A card shows
 * its record, and a press opens the preview window for that building. Both sources pass through
 * `canGrow`, so a new condition belongs there.
 */
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradeSelectedDialog.h"

#include <algorithm>

#include "Classes/framework/EventTypes.h"
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradeMenu.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"

namespace {

// The mansion grows in a way of its own.
bool canGrow(const tagBuilding_Client* building) {
    // The pointer is tested first, so a null building simply counts as one that can't grow.
    return building && building->bMainClass != BUILDING_MANSION && building->bCanUpgrade;
}

// Buildings in the player's own town that can be upgraded. One that he is still placing has no number yet, so it
// is left out.
std::vector<bagInfo> growableInTown() {
    std::vector<bagInfo> found;
    MapItemMgr* const town = townItems();
    // In a visitor scene the town adds nothing, and the window offers only what the bag holds.
    if (town->isVisitorScene()) return found;
    for (const auto& item : town->getAllMapItemInMap()) {
        const tagBuilding_Client* building = item->building();
        if (!canGrow(building) || !item->getUID()) continue;
        // A building on the map gets a record of its own with a count of 1, carrying its own level
        // and experience. `source` later decides which of the two place icons the card shows.
        found.push_back({.type = BagMgr::convertType(building->bMainClass),
                         .buildingId = building->dwID,
                         .count = 1,
                         .sequence = static_cast<int>(item->getUID()),
                         .level = item->getCurLevel(),
                         .exp = item->getCurExp(),
                         .source = bagInfo::ON_MAP});
    }
    return found;
}

}  // namespace

// --- A card.

const LayoutBinding BuildingUpgradeItemCell::layout{
    "panelBuildingUpgrade_itemLayer",
    "UI/Panel/panelBuildingUpgrade/panelBuildingUpgrade_item.ccbi",
    {member<&BuildingUpgradeItemCell::btnOk>("btnOk"), member<&BuildingUpgradeItemCell::btnDetail>("btnDetail"),
     member<&BuildingUpgradeItemCell::iconGround>("iconGround"),
     member<&BuildingUpgradeItemCell::iconBag>("iconBag"),
     member<&BuildingUpgradeItemCell::fullLevelLayer>("fullLevelLayer")},
    {button<&BuildingUpgradeItemCell::_onShowMaterialDialog>("pressOk"),
     button<&BuildingUpgradeItemCell::_onShowInfoDialog>("pressInfo")},
    &BuildingCard::layout};

void BuildingUpgradeItemCell::setData(const bagInfo& building) {
    building_ = building;
    // A level below 1 is looked up as level 1, so a record with level 0 asks about `max(0, 1)` =
    // 1. `showBuilding` still receives the level as it stands in the record.
    const bool isFull =
        config<BuildingConfigData>().isMaxLevelBuilding(building.buildingId, std::max(building.level, 1));
    showBuilding(building.buildingId, building.level);
    iconGround->setVisible(building.source == bagInfo::ON_MAP);
    iconBag->setVisible(building.source == bagInfo::IN_BAG);
    fullLevelLayer->setVisible(isFull);
    btnOk->setVisible(!isFull);
    btnDetail->setVisible(false);
}

// Takes the middle of the button in its own coordinates and converts it: for a button of 100 by 40
// the local point is (50, 20).
engine::Point BuildingUpgradeItemCell::buttonPlace() const {
    return btnOk->toWorld({btnOk->contentSize().width / 2, btnOk->contentSize().height / 2});
}

// The event goes out after the preview has been asked for. It carries the number of this window's
// type, so listeners can tell where the press came from.
void BuildingUpgradeItemCell::_onShowMaterialDialog() {
    BagMgr::GetInstance()->ShowBuildingPreviewDialog(building_);
    const int window = static_cast<int>(DialogType::BuildingUpgradeSelectedDialog);
    fire("EVENT_CLICK_UPGRADE_BTN_ONOK", window);
}

void BuildingUpgradeItemCell::_onShowInfoDialog() {
    // `setData` hides `btnOk` at the highest level, so its visibility serves here as the test that
    // the building can still be upgraded.
    if (btnOk->visible()) BagMgr::GetInstance()->ShowBuildingPreviewDialog(building_);
}

// --- The list.

bool BuildingUpgradeTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {304, 440}});
}

// Stores for each entry the row at which it starts. Counts of 1, 3 and 2 give the starts 0, 1 and
// 4 and a total of 6 rows. `firstRows_` and `entries_` must stay the same length and in the same
// order, since the other methods use one index for both.
void BuildingUpgradeTableView::setData(std::vector<bagInfo> entries) {
    entries_ = std::move(entries);
    firstRows_.clear();
    count_ = 0;
    for (const bagInfo& entry : entries_) {
        firstRows_.push_back(count_);
        count_ += entry.count;
    }
    refresh();
}

void BuildingUpgradeTableView::fillCell(engine::TableCell* cell, int row) {
    // Finds the first start beyond the row and steps back one. With the starts 0, 1 and 4, row 3
    // stops at index 2 and so belongs to entry 1.
    const auto entry = std::ranges::upper_bound(firstRows_, row) - firstRows_.begin() - 1;
    bagInfo one = entries_[static_cast<size_t>(entry)];
    // The card stands for a single building, so the copy must not carry the count of the whole
    // entry.
    one.count = 1;
    static_cast<BuildingUpgradeItemCell*>(cell)->setData(one);
}

int BuildingUpgradeTableView::firstRowOf(int buildingId) const {
    // The first match wins. `updateView` puts the town before the bag, so a building in town is
    // found ahead of one with the same number in the bag.
    const auto entry = std::ranges::find(entries_, buildingId, &bagInfo::buildingId);
    return entry == entries_.end() ? -1 : firstRows_[static_cast<size_t>(entry - entries_.begin())];
}

// --- The window.

const LayoutBinding BuildingUpgradeSelectedDialog::layout{
    "panelBuildingUpgradeLayer",
    "UI/Panel/panelBuildingUpgrade/panelBuildingUpgrade.ccbi",
    {member<&BuildingUpgradeSelectedDialog::contentHolder2>("contentHolder2"),
     member<&BuildingUpgradeSelectedDialog::subMenuHolder>("subMenuHolder"),
     member<&BuildingUpgradeSelectedDialog::budingUpgradeTip>("budingUpgradeTip")},
    {},
    &AbstractDialog::layout};

void BuildingUpgradeSelectedDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<BuildingUpgradeTableView>(contentHolder2);
    ListLayer::createIn<BuidlingUpgradeMenu>(subMenuHolder, std::vector<int>{BUILDING_MIRACLE});
}

void BuildingUpgradeSelectedDialog::updateView() {
    std::vector<bagInfo> candidates = growableInTown();
    for (const bagInfo& entry : BagMgr::GetInstance()->GetAllBagData()) {
        const auto* building = config<BuildingConfigData>().getBuildingConfigByID(entry.buildingId);
        // Entries with a count of 0 are left out. They would get no card, yet would keep the tip
        // for an empty list from showing.
        if (canGrow(building) && entry.count) candidates.push_back(entry);
    }
    // This must come before the move below, after which the contents of `candidates` can't be
    // relied on.
    budingUpgradeTip->setVisible(candidates.empty());
    list_->setData(std::move(candidates));
}

engine::Point BuildingUpgradeSelectedDialog::GetSelectedBuildingPos(int buildingId) {
    // The list is consulted only while the window shows. A null cell stays null through the cast
    // and so ends as (0, 0).
    const auto* const card = isShowing() ? dynamic_cast<const BuildingUpgradeItemCell*>(
                                               list_->getTableView()->cellAtRow(list_->firstRowOf(buildingId)))
                                         : nullptr;
    return card ? card->buttonPlace() : engine::Point{};
}
