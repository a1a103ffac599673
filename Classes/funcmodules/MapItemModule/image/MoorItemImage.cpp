/*
 * Draws a berth with its ship, coin or sign, or a tower that is a picture alone. setImage sets the
 * main picture, then for a berth _processStatus and setShipImage add or remove the parts that the
 * present status asks for, so it can be called again after a change. Their places count from
 * berth(), because the items share one position.
 */
#include "Classes/funcmodules/MapItemModule/image/MoorItemImage.h"

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/MapItemModule/MoorItem.h"
#include "Classes/funcmodules/MapItemModule/MoorItemMgr.h"
#include "Classes/funcmodules/MapItemModule/tip/LockTips.h"
#include "Classes/funcmodules/MapItemModule/tip/OptionTips.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/SailConfigData.h"

using engine::Point;

namespace {

enum Part { sign, money };
constexpr Point middle{0.5f, 0.5f};
// Places that count from the berth's point.
constexpr Point pier{-100, 50}, coin{-80, 20}, tipPlace{-100, 95}, shipBalloon{-80, 80}, profitBalloon{-80, 60},
    emptyBalloon{-80, 10};

const LayoutBinding fireworks{"570106_0_ani_layer", "building/ani/570106_0_ani.ccbi", {}, {}};

}  // namespace

MoorItem* MoorItemImage::item() {
    return static_cast<MoorItem*>(getBaseItem());
}

Point MoorItemImage::berth() {
    // The row is found by the item's uid and its offsets are negated: iTipX 120 and iTipY -30 put
    // the berth at {-120, 30}. Without a row it lies at {0, 0}.
    const auto* row = ::config<SailConfigData>().getSailSeaPortConfigByID(static_cast<int>(item()->getUID()));
    return row ? Point{static_cast<float>(-row->iTipX), static_cast<float>(-row->iTipY)} : Point{};
}

std::string MoorItemImage::_getBuildingImage() {
    if (!item()) return {};
    const bool isBuilding = !item()->isTower() && item()->getMoorStatus() == MOOR_BUILDING;
    return picturePath("building", isBuilding ? "building" : "");
}

void MoorItemImage::setOffsetByDir(int direction) {
    if (!item()->isTower()) return MapItemImage::setOffsetByDir(direction);
    // Both towers are one building; its rows tell them apart.
    const auto* place = ::config<BuildingConfigData>().getBuildingResourceByKey(
        item()->getImgID(), static_cast<int>(item()->getUID()), 1);
    if (place && mainImage_) mainImage_->setPosition(-engine::pointOf(place->iOffsetX, place->iOffsetY));
}

void MoorItemImage::setImage() {
    if (!item()) return;
    setMainImage(_getBuildingImage());
    if (item()->isTower()) return;
    _processStatus();
    setShipImage();
}

void MoorItemImage::_processStatus() {
    const MoorItemStatus status = item()->getMoorStatus();
    showWork(status == MOOR_BUILDING, berth() + pier);
    // Relies on the order of MoorItemStatus: a berth whose status comes before MOOR_BUILDING is
    // drawn faint, at 122 of 255.
    if (mainImage_) mainImage_->setOpacity(status < MOOR_BUILDING ? 122 : 255);
    if (status == MOOR_CAN_OPEN) {
        showPart(sign, 1, "icon/canbuild.png", berth() + pier, middle, coinScale);
    } else {
        removePart(sign);
    }
}

void MoorItemImage::setShipImage() {
    const MoorDataStruct* data = item()->getData();
    // A ship id of 0 means that the berth is free. The null test comes first, so the branches
    // below may read data once this is true.
    const bool isTaken = data && data->moorInfo.dwShipID;
    // Coin and ship exclude each other, and each test clears its own part, so a ship that finishes
    // leaves only the coin.
    if (isTaken && item()->getMoorStatus() == MOOR_FINISHED) {
        showPart(money, 1, "icon/8.png", berth() + coin, middle, coinScale);
    } else {
        removePart(money);
    }
    if (isTaken && item()->getMoorStatus() != MOOR_FINISHED) {
        park(static_cast<int>(data->moorInfo.dwShipID), data->moorInfo.wShipLevel, berth(), 1);
    } else {
        removeVehicle();
    }
}

void MoorItemImage::showCompleteAni(bool show) {
    if (!completeAni_) {
        // Hiding fireworks that are not there must not build them.
        if (!show) return;
        completeAni_ = LayoutUiUtil::CreateLayoutSkin(fireworks, this);
        if (!completeAni_) return;
        addChild(completeAni_, 1);
    }
    if (mainImage_) completeAni_->setPosition(mainImage_->position());
    completeAni_->setVisible(show);
}

void MoorItemImage::reset() {
    if (completeAni_) completeAni_->removeFromParent();
    // With null here, the next showCompleteAni(true) builds the layout anew.
    completeAni_ = nullptr;
    BesideItemImage::reset();
}

engine::Node* MoorItemImage::balloonHolder() {
    // Balloons of several berths can hang on one image and still lie right, since the berths stand
    // on one tile and places count from there.
    engine::Node* const foremost = MoorItemMgr::getInstance()->foremostImage();
    return foremost ? foremost : this;
}

bool MoorItemImage::isInImage(Point point) {
    return item() && !item()->isTower() && BesideItemImage::isInImage(point);
}

void MoorItemImage::showTopTips(bool show) {
    // The old balloon goes first, so each early return below leaves the berth without one.
    beSilent();
    const MoorDataStruct* data = item() && !item()->isTower() ? item()->getData() : nullptr;
    if (!show || !data) return;
    const uint64_t owner = data->moorInfo.ullOwnerID;
    switch (item()->getMoorStatus()) {
        case MOOR_EMPTY:
            // An empty berth calls out only away from home, with 0 as the owner.
            if (!isAtHome()) callOut(BALLOON_EMPTY_BERTH, 0, berth() + emptyBalloon);
            return;
        case MOOR_EARNING:
            if (owner) callOut(BALLOON_MOORED_SHIP, owner, berth() + shipBalloon);
            return;
        case MOOR_FINISHED:
            // Unlike an earning berth, a finished one calls out even when the owner is 0.
            return callOut(BALLOON_MOORING_PROFIT, owner, berth() + profitBalloon);
        default:
            return;
    }
}

void MoorItemImage::showItemTextTip() {
    MoorItemTxtTip* tip = MoorItemTxtTip::getInstance();
    tip->show(item()->getUID());
    openTip(tip, berth() + tipPlace);
}

void MoorItemImage::showItemBtnTip() {
    MoorItemBtnTip* tip = MoorItemBtnTip::getInstance();
    tip->show(item()->getUID(), item()->getData());
    openTip(tip, berth() + tipPlace);
}
