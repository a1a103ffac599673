/*
 * Shows one berth or tower and answers taps on it. setData turns a berth's record into the item's
 * ids, status and picture; later setMoorStatus can change the status alone. What a tap does
 * depends on that status and on whether the player is at home or visiting. Towers share this class
 * but have no record, so code that needs one must expect null from getData.
 */
#include "Classes/funcmodules/MapItemModule/MoorItem.h"

#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MoorItemImage.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"

namespace {

// Berth 1 gets building 570100 and berth 6 gets 570105, just below the tower's number.
constexpr int beforeFirstBerth = 570099, towerBuilding = 570106;

}  // namespace

MoorItem* MoorItem::create(int viewType) {
    return prepare(engine::Ref<MoorItem>(new MoorItem), viewType);
}

void MoorItem::initController(int viewType) {
    makeImage(&MoorItemImage::create, viewType);
}

void MoorItem::reset() {
    ownerUid_ = 0;
    BesideItem::reset();
}

MoorItemImage* MoorItem::image() const {
    return static_cast<MoorItemImage*>(getItemImage());
}

bool MoorItem::isTower() const {
    return id_ == towerBuilding;
}

void MoorItem::setData(const MoorDataStruct& berth, bool ownTown) {
    const int id = berth.moorInfo.wPosID;
    const bool isTower = id == firstTower || id == lastTower;
    // The ids must be set before the drawing and the tips below, because isTower and getData read
    // them.
    ownTown_ = ownTown;
    moorStatus_ = berth.getStatus();
    ownerUid_ = berth.moorInfo.ullOwnerID;
    id_ = isTower ? towerBuilding : beforeFirstBerth + id;
    uid_ = static_cast<uint32_t>(id == lastTower ? 1 : id);
    directionCount_ = level_ = 1;
    if (const auto* row = building()) fitTileSize(*row);
    drawAnew();
    showTopTips(true);
}

void MoorItem::setMoorStatus(MoorItemStatus status) {
    // An unchanged status costs no redraw.
    if (moorStatus_ == status) return;
    moorStatus_ = status;
    drawAnew();
    showTopTips(true);
}

MoorDataStruct* MoorItem::getData() const {
    // The last tower has uid 1 like the first berth, so without this check it would be given that
    // berth's record.
    return isTower() ? nullptr : berths()->GetMoorData()->GetMoorDataByMoorID(static_cast<int>(uid_));
}

// An empty berth keeps its balloon, which calls for ships, even when the others are hidden.
void MoorItem::showTopTips(bool show) {
    const MoorDataStruct* berth = getData();
    if (berth && image()) image()->showTopTips(show || berth->getStatus() == MOOR_EMPTY);
}

void MoorItem::showCompleteAni(bool show) {
    if (image()) image()->showCompleteAni(show);
}

// --- Taps.

void MoorItem::onClick() {
    if (!image() || isTower()) return;
    const MoorDataStruct* berth = getData();
    switch (moorStatus_) {
        case MOOR_LOCKED:
            return image()->showItemTextTip();
        case MOOR_CAN_OPEN:
        case MOOR_BUILDING:
            return image()->showItemBtnTip();
        case MOOR_EMPTY:
            return;
        case MOOR_EARNING:
        case MOOR_FINISHED:
            if (!berth) return;
            // The balloon is taken away before the dialog opens.
            image()->showTopTips(false);
            berths()->ShowMoorDialog(berth->moorInfo);
    }
}

void MoorItem::onVisitorClick() {
    const MoorDataStruct* berth = getData();
    if (!image() || !berth) return;
    if (!townItems()->canOperateInVisitor()) {
        if (moorStatus_ == MOOR_EMPTY) tellFriendsOnly();  // its balloon calls everybody
        return;
    }
    if (moorStatus_ == MOOR_EMPTY) berths()->ShowShipSelect(static_cast<uint16_t>(uid_));
    // Relies on the order of the enum: earning and whatever follows it open the dialog, while
    // locked, openable and unfinished berths ignore a visitor.
    if (moorStatus_ >= MOOR_EARNING) berths()->ShowMoorDialog(berth->moorInfo);
}
