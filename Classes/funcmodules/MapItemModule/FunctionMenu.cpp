#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"

#include <algorithm>

#include "Classes/framework/OperationStatus.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "data/player/CityData.h"
#include "data/tables/Buildings.records.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

const LayoutBinding FunctionMenu::layout{
    "buildMenuLayer",
    "UI/InnerGame/BuidlingMenu/buildMenu.ccbi",
    {member<&FunctionMenu::btnOk>("btnOk"), member<&FunctionMenu::btnClose>("btnClose"),
     member<&FunctionMenu::btnSell>("btnSell"), member<&FunctionMenu::btnRotation>("btnRotation"),
     member<&FunctionMenu::btnRecycle>("btnRecycle"), extraMember<&FunctionMenu::buttons>("buttons"),
     extraMember<&FunctionMenu::tools>("tools")},
    {button<&FunctionMenu::pressOk>("pressOk"), button<&FunctionMenu::pressClose>("pressClose"),
     button<&FunctionMenu::pressSell>("pressSell"), button<&FunctionMenu::pressRotation>("pressRotation"),
     button<&FunctionMenu::pressRecycle>("pressRecycle")}};

FunctionMenu* FunctionMenu::getInstance() {
    return singleton<FunctionMenu>(&ItemMenu::init);
}

void FunctionMenu::setInfo(MapItem* item, int operationStatus) {
    hangOver(item);
    const tagBuilding_Client* building = item ? item->building() : nullptr;
    const bool turns = building && building->bDirNum > 1;
    if (!item) return;
    switch (operationStatus) {
        case OPERATION_EDIT_ITEM: {
            const ProduceState state = item->getStatus();
            const bool stays = !building || building->dwID == static_cast<int>(CityData::mansionId);
            allow(turns && state != STATE_BUILDING, !stays && building->bCanSell && isIdle(state),
                  !stays && building->bCanRecycle);
            direction_ = item->getCurDir();
            break;
        }
        case OPERATION_PLACE_FROM_SHOP:
        case OPERATION_PLACE_FROM_BAG:
            allow(turns, false, false);
            break;
        case OPERATION_LAYOUT_PLACE:
            allow(false, false, false);
            break;
        default:
            break;
    }
}

void FunctionMenu::allow(bool rotate, bool sell, bool recycle) {
    const bool enabled[] = {true, true, sell, rotate, recycle};
    for (int i = 0; i < 5; ++i) setMenuBtnEnable(i, enabled[i]);
}

void FunctionMenu::setMenuBtnEnable(int index, bool enabled) {
    engine::Button* const buttons[] = {btnOk, btnClose, btnSell, btnRotation, btnRecycle};
    if (index < 0 || index >= 5 || !buttons[index]) return;
    buttons[index]->setEnabled(enabled);
    // Confirm and cancel are only greyed. The other buttons are hidden when this building doesn't allow them, so
    // that they don't cover the map.
    if (index >= 2) buttons[index]->setVisible(enabled);
}

// Puts one row of buttons below the building and one above it. The menu's own position is the middle of the
// building's picture, which stands on the parent's origin.
void FunctionMenu::clearTheView() {
    if (!buttons || !tools || !parent()) return;
    constexpr float rowHeight = 68, barHeight = 112, hintHeight = 102;
    const float half = position().y / scaleY(), width = buttons->contentSize().width;
    const auto onScreen = [this](float y) { return toWorld(engine::Point{0, y}).y; };
    float bottom = -half - rowHeight;
    // The lower row must not lie behind the bar at the window's lower edge.
    bottom += std::max(0.f, barHeight - onScreen(bottom));
    float top = std::max(half + rowHeight, bottom + 2 * rowHeight);
    // Nor the upper one, if it has any, behind the hint at its upper edge: then both stand below.
    const float ceiling = engine::Director::get().winSize().height - hintHeight;
    const bool hasTools = std::ranges::any_of(tools->children(), [](const auto& tool) { return tool->visible(); });
    if (hasTools && onScreen(top) > ceiling && onScreen(-half - 2 * rowHeight) > barHeight) {
        top = -half;
        bottom = top - 2 * rowHeight;
    }
    buttons->setPosition({-position().x / scaleX() - width / 2, bottom});
    buttons->setContentSize({width, top - bottom});
    tools->setPosition({width / 2, top - bottom - rowHeight / 2});
}

// The buttons are placed anew in each frame, since both the building and the map can be moved.
void FunctionMenu::onEnter() {
    ItemMenu::onEnter();
    scheduleUpdate();
}
void FunctionMenu::onFrame(float) {
    clearTheView();
}

void FunctionMenu::operate(MapItemOperation operation) {
    townItems()->onDoMapItemOperation(operation);
    if (operation == MAP_ITEM_CONFIRM) fire("EVENT_CLICK_BTN_MOVE");
}

void FunctionMenu::press(MapItemOperation operation) {
    playSelect();
    operate(operation);
}
void FunctionMenu::pressOk() {
    press(MAP_ITEM_CONFIRM);
}
void FunctionMenu::pressClose() {
    press(MAP_ITEM_CANCEL);
}
void FunctionMenu::pressSell() {
    press(MAP_ITEM_SELL);
}
void FunctionMenu::pressRotation() {
    press(MAP_ITEM_ROTATE);
}
void FunctionMenu::pressRecycle() {
    press(MAP_ITEM_RECYCLE);
}
