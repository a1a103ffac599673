/*
 * Draws the kiosk according to the building state of its item. `setImage` reads that state and
 * picks the ground picture from it, puts the entry building on top once the stand is open, and
 * shows the work sign while it is being built. The reward coin and the two tips don't depend on
 * the state here: they come and go through calls of their own.
 */
#include "Classes/funcmodules/MapItemModule/image/DisplayStandEntryItemImage.h"

#include "Classes/funcmodules/MapItemModule/DisplayStandEntryItem.h"
#include "Classes/funcmodules/MapItemModule/tip/LockTips.h"
#include "Classes/funcmodules/MapItemModule/tip/OptionTips.h"
#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"

using engine::Point;

namespace {

enum Part { entry, money };
constexpr int entryBuilding = 570013, showroom = 670;
constexpr Point builders{0, 200}, overSign{-10, 80}, entryPlace{2, 80}, coin{-10, 140};

}  // namespace

DisplayStandEntryItem* DisplayStandEntryItemImage::item() {
    return static_cast<DisplayStandEntryItem*>(getBaseItem());
}

void DisplayStandEntryItemImage::setImage() {
    if (!item()) return;
    // As unsigned, a negative state becomes a huge number, so the one comparison with `STAND_OPEN`
    // turns it away too and `states` isn't read before its start.
    const auto status = static_cast<unsigned>(item()->getItemState());
    constexpr const char* states[]{"invalid", "toopen", "building", ""};
    setMainImage(status <= STAND_OPEN ? picturePath("building", states[status]) : "");
    _setEntryImage(status == STAND_OPEN);
    showWork(status == STAND_BUILDING, builders);
}

void DisplayStandEntryItemImage::_setEntryImage(bool show) {
    const auto& buildings = ::config<BuildingConfigData>();
    const auto* row = buildings.getBuildingConfigByID(entryBuilding);
    const auto* place = row ? buildings.getBuildingResourceByKey(static_cast<int>(row->dwResID), 0, 1) : nullptr;
    // A missing table row ends up here as well, so the old picture is taken away rather than left
    // standing.
    if (!show || !place) return removePart(entry);
    // The table's offset is subtracted: with offsets 5 and 12 the picture goes to (2 - 5, 80 - 12)
    // = (-3, 68).
    showPart(entry, 0, engine::formatText("building/%d_0.png", {row->dwResID}),
             entryPlace - Point{static_cast<float>(place->iOffsetX), static_cast<float>(place->iOffsetY)});
}

void DisplayStandEntryItemImage::setMoneyImage(bool show) {
    if (!show) return removePart(money);
    showPart(money, 1, "icon/7.png", coin, {0.5f, 0.5f}, 1.2f * coinScale);
}

void DisplayStandEntryItemImage::showItemTextTip() {
    ParkingItemTxtTip* tip = ParkingItemTxtTip::getInstance();
    tip->show(gameText(showroom), neededForShowroom());
    openTip(tip, overSign);
}

void DisplayStandEntryItemImage::showItemBtnTip() {
    DisplayStandEntryTipBtn* tip = DisplayStandEntryTipBtn::getInstance();
    tip->showOpenTip();
    openTip(tip, overSign);
}
