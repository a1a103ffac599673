/*
 * Draws one slot of the display stand and answers taps on it. The setters only store the slot's
 * status and item; `setImage` then clears the old vehicle, lock and type plate and builds what the
 * status asks for. `showItem` switches a taken slot between its vehicle and a coloured plate, and
 * that choice outlives the next `setImage`. A tap goes by the same status: it leads to the
 * vehicle's information, the unlocking conditions, the question whether to open the slot, or the
 * choice of a vehicle.
 */
#include "Classes/funcmodules/MapItemModule/image/DisplayStandItemImage.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MapItemModule/DisplayStandItem.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/DisplayStandConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"

using engine::Point;
using namespace PelkoProtocol;

namespace {

// `noSlot` has to stay 0: that is the value of a new or reset image, which is hidden until it gets
// a status.
enum SlotStatus { noSlot, locked, canOpen, empty, taken };
enum Part { lock, typePlate };
enum { place = 671, openPlace = 673 };  // numbers of texts
constexpr Point carPlace{170, 18}, planePlace{135, -20}, lockPlace{84, 50}, tipPlace{120, 80};
constexpr const char* plate = "building/570014_0.png";

float fromPercent(int percent) {
    // A percentage of 0 or less counts as not set and gives full size, since a scale of 0 would
    // make the vehicle vanish. So 80 gives 0.8 and 0 gives 1.
    return percent > 0 ? static_cast<float>(percent) / 100 : 1;
}

std::string diamondsOf(const tagDisplayExpand_Client& row) {
    const int count = static_cast<int>(row.dwDiamond);
    // Empty when no diamonds are asked for, which leaves the text of the items with a separator in
    // front; the callers cut that off.
    return count ? countedName(count, PelkoUtil::getNameByItemID(BASEINFO_TYPE_DIAMOND, count)) : "";
}

std::string itemsOf(const tagDisplayExpand_Client& row, std::string_view separator) {
    std::string text;
    for (int i = 0; i < row.bItemNum; ++i) {
        const auto& item = row.astItem[i];
        const int count = static_cast<int>(item.dwItemNum);
        // The separator comes before the first item too, so that the result can be appended to the
        // diamonds. With ", " the items a and b give ", a, b".
        text += separator;
        text += countedName(count, PelkoUtil::getNameByItemID(item.dwItemID, count));
    }
    return text;
}

}  // namespace

int DisplayStandItemImage::slot() {
    return static_cast<DisplayStandItem*>(getBaseItem())->getItemSvrIndex();
}

// --- The plate and what stands on it.

void DisplayStandItemImage::setMainImage(const std::string& path) {
    // The sprite is made once and then kept; later calls only change its picture.
    if (!mainImage_) {
        mainImage_ = engine::Sprite::create();
        mainImage_->setAnchor({0, 0});
        container_->addChild(mainImage_);
    }
    mainImage_->setPicture(path);
    // Set again here because `setMainImageOpca` may have been called before there was a sprite.
    mainImage_->setOpacity(static_cast<uint8_t>(opacity_));
}

void DisplayStandItemImage::setMainImageOpca(int opacity) {
    // Clamped because the cast to eight bits would wrap: 300 would come out as 44. The value is
    // kept for a sprite that is made later.
    opacity_ = std::clamp(opacity, 0, 255);
    if (mainImage_) mainImage_->setOpacity(static_cast<uint8_t>(opacity_));
}

void DisplayStandItemImage::setImage() {
    // All three go first, whatever the new status is, since the slot may have been taken or
    // openable the last time.
    removeVehicle();
    removePart(lock);
    removePart(typePlate);
    setVisible(slotStatus_ != noSlot);
    if (slotStatus_ == noSlot) return;
    // A locked slot is told by its grey plate alone; the lock picture belongs to the slot that can
    // be opened now.
    setMainImage(slotStatus_ == locked ? "building/570014_0_gray.png" : plate);
    if (slotStatus_ == canOpen) showPart(lock, 2, "icon/DisplayLibLock.png", lockPlace);
    if (slotStatus_ == taken) showVehicle();
}

void DisplayStandItemImage::showVehicle() {
    const auto kind = PelkoUtil::GetItemTypeByID(itemId_);
    if (kind == ITEM_CAR) {
        const auto* row = ::config<ParkingConfigData>().getCarInfoByCarID(itemId_);
        if (!row) return;
        park(itemId_, itemLevel_, carPlace + engine::pointOf(row->iDisplayX, row->iDisplayY), 1)
            ->setScale(fromPercent(row->iDisplayScale));
    } else if (kind == ITEM_PLANE) {
        const auto* row = ::config<PlaneConfigData>().getQualityCfgByID(itemId_);
        if (!row) return;
        park(itemId_, itemLevel_, planePlace + engine::pointOf(row->iDisplayX, row->iDisplayY), 1)
            ->setScale(fromPercent(row->iDisplayScale));
    } else if (kind == ITEM_SHIP) {
        showShip();
    }
    // The vehicle has just been built anew and the type plate removed, so an earlier
    // `showItem(false)` must be applied again.
    if (!shown_) showItem(false);
}

// Ships look to the other side than in their port.
void DisplayStandItemImage::showShip() {
    const auto* row = ::config<SailConfigData>().getSailUpStageInfoByID(static_cast<uint32_t>(itemId_));
    if (!row) return;
    VehicleImage* ship = park(itemId_, itemLevel_, {}, 2);
    const float scale = fromPercent(row->iStandScale);
    // The negative x scale mirrors the ship, which turns it over to the left of its place. The
    // shift by its scaled width makes up for that: a ship 200 wide with `iStandScale` 50 moves 100
    // to the right.
    ship->setScale(-scale, scale);
    ship->setPosition(Point{ship->contentSize().width * scale, 0} + engine::pointOf(row->iStandX, row->iStandY));
}

void DisplayStandItemImage::showItem(bool show) {
    shown_ = show;
    if (vehicle_) vehicle_->setVisible(show);
    const auto kind = PelkoUtil::GetItemTypeByID(itemId_);
    const char* colour = kind == ITEM_CAR     ? "building/570014_0_red.png"
                         : kind == ITEM_PLANE ? "building/570014_0_yellow.png"
                         : kind == ITEM_SHIP  ? "building/570014_0_blue.png"
                                              : nullptr;
    // The coloured plate stands in for a hidden vehicle, so it needs a taken slot and an item of a
    // known kind. In the other cases one left from before is removed.
    if (show || slotStatus_ != taken || !colour) return removePart(typePlate);
    showPart(typePlate, 0, colour, {0, 0});
}

void DisplayStandItemImage::reset() {
    // Status 0 is `noSlot`, so a reused image stays hidden until its new slot has been set.
    slotStatus_ = itemId_ = itemLevel_ = 0;
    libraryIndex_ = 0;
    opacity_ = 255;
    shown_ = true;
    BesideItemImage::reset();
}

// --- Taps.

void DisplayStandItemImage::showItemTip() {
    const auto* row = ::config<DisplayStandConfigData>().getDisplayStandDataByKey(slot());
    if (!row) return;
    std::string text = diamondsOf(*row);
    // Level and items each bring a line break in front. If there are no diamonds, the text begins
    // with one, and the single `erase` below removes it.
    if (row->dwNeedLevel) text += "\n" + gameText(texts::neededLevel, {row->dwNeedLevel});
    text += itemsOf(*row, "\n");
    if (text.starts_with('\n')) text.erase(0, 1);
    ParkingItemTxtTip* tip = ParkingItemTxtTip::getInstance();
    tip->show(gameText(place, {slot()}), text);
    openTip(tip, tipPlace);
    // The display stand's map has a scale of its own, which isn't the town's.
    const float scale = layers()->getDisplayStandSceneLayer()->scaleX();
    // The inverse cancels the map's scale: at 0.5 the tip gets 2. The check keeps a scale of 0 out
    // of the division.
    if (scale > 0) tip->putAt(position() + tipPlace, 1 / scale);
}

void DisplayStandItemImage::askToOpen() {
    const auto* row = ::config<DisplayStandConfigData>().getDisplayStandDataByKey(slot());
    // The request below carries no slot number, so the manager is asked about this very slot
    // before the player is.
    if (!stands()->jugdeNextStationCanOpen(slot()) || !row) return;
    std::string cost = diamondsOf(*row);
    cost += itemsOf(*row, ", ");
    // Without diamonds the cost would begin with the separator, so ", a, b" becomes "a, b".
    if (cost.starts_with(", ")) cost.erase(0, 2);
    // The callback captures nothing, so it doesn't matter whether this image still exists when the
    // player answers.
    askThen(gameText(openPlace, {cost}), [] { stands()->OpenOnePositionReq(); });
}

void DisplayStandItemImage::clickVehicle(bool atHome) {
    DisplayStandMgr* stand = stands();
    if (!atHome) return stand->showFriendsMachine(itemId_, itemLevel_);
    const bool selects = stand->getCurrShowStatus() == 1;
    // In show status 1 a tap selects the slot. If the vehicle is hidden then, the tap only
    // selects; if it is visible, the information opens as well. In other statuses only the
    // information opens.
    if (shown_ || !selects) stand->showMachineInfo(itemId_, libraryIndex_, slot());
    if (selects) stand->updataLastSeletItem(this);
}

void DisplayStandItemImage::onClick() {
    const bool atHome = isAtHome();
    // Taken slots answer taps away from home too, where `clickVehicle` shows the friend's vehicle.
    // The other slots answer only at home.
    if (slotStatus_ == taken) return clickVehicle(atHome);
    if (!atHome) return;
    if (slotStatus_ == locked) showItemTip();
    if (slotStatus_ == canOpen) askToOpen();
    if (slotStatus_ == empty) stands()->chooseMachineFor(slot());
}
