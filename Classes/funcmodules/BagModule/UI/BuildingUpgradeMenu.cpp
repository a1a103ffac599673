/*
 * Draws a column of building kinds and reports the one that is pressed. A press fires an event
 * with the kind, while the mark for the current row is set by setSelectedIndex, which takes a row
 * and not a kind. Whoever handles the event has to turn one into the other.
 */
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradeMenu.h"

#include "Classes/framework/EventTypes.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"

namespace {

const char* pictureOf(int kind) {
    switch (kind) {
        case BUILDING_LANDSCAPE:
            return "icon/3_package.png";
        case BUILDING_FRUIT_TREE:
            return "icon/2_package.png";
        case BUILDING_MIRACLE:
            return "icon/4_package.png";
        // BUILDING_PRODUCTION has no case of its own and gets this picture, like any other kind
        // not listed above.
        default:
            return "icon/1_package.png";
    }
}

}  // namespace

const LayoutBinding BuildingUpgradeMenuItem::layout{
    "panelBuildingUpgrade_menuItemLayer",
    "UI/Panel/panelBuildingUpgrade/panelBuildingUpgrade_menuItem.ccbi",
    {member<&BuildingUpgradeMenuItem::subMenu>("subMenu"),
     member<&BuildingUpgradeMenuItem::subMenuIconHolder>("subMenuIconHolder")},
    {button<&BuildingUpgradeMenuItem::_pressIcon>("pressSubMenuItem")}};

void BuildingUpgradeMenuItem::setData(int kind, bool isCurrent) {
    kind_ = kind;
    picture_.show(subMenuIconHolder, pictureOf(kind));
    subMenu->setEnabled(!isCurrent);
}

void BuildingUpgradeMenuItem::_pressIcon() {
    // Disabled at once, so that a second press can't fire the event again before setData sets the
    // state anew.
    subMenu->setEnabled(false);
    fire("clickBuildingUCMMenu", kind_);
}

bool BuidlingUpgradeMenu::init(engine::Size size, std::vector<int> kinds) {
    if (!ListLayer::init(size, {.cell = {105, 97}, .direction = engine::Direction::vertical})) return false;
    // The kinds must be in place before reload, since cellCount takes the number of rows from
    // them.
    kinds_ = std::move(kinds);
    reload();
    return true;
}

void BuidlingUpgradeMenu::setSelectedIndex(int index) {
    selected_ = index;
    refresh();
}

void BuidlingUpgradeMenu::fillCell(engine::TableCell* cell, int row) {
    static_cast<BuildingUpgradeMenuItem*>(cell)->setData(kinds_[static_cast<size_t>(row)], row == selected_);
}
