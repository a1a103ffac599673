/*
 * Fills a list of vehicle drawings, each card showing whether the player can use it. The table
 * keeps its own vector and hands one entry to a card whenever a row is drawn. The card compares
 * the entry with the player's current VIP level, so a changed level appears only after the rows
 * have been filled again.
 */
#include "Classes/funcmodules/CommUI/vehicles/VehicleDrawings.h"

#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "data/player/DataManager.h"
#include "engine/core/Format.h"
#include "engine/draw/Frames.h"

const LayoutBinding VehicleDrawingItem::layout{
    "panelAirport_Blueprint_ItemLayer",
    "UI/Airport/panelAirport_Blueprint_Item.ccbi",
    {member<&VehicleDrawingItem::tfName>("tfName"), member<&VehicleDrawingItem::iconHolder>("iconHolder"),
     member<&VehicleDrawingItem::iconOff>("iconOff"), member<&VehicleDrawingItem::bgOff>("bgOff"),
     member<&VehicleDrawingItem::iconVIP>("iconVIP"), member<&VehicleDrawingItem::bgOn>("bgOn")},
    {}};

void VehicleDrawingItem::setData(const VehicleDrawing& drawing) {
    constexpr uint8_t pale = 153, full = 255;
    const int vipLevel = player()->getCurVipLevel();
    // Ready takes both ownership and the VIP level. An owned drawing for VIP 4 is pale at VIP 3
    // and carries the VIP sign; one that isn't owned shows iconOff instead, whatever the level.
    const bool isReady = !drawing.isLocked && vipLevel >= drawing.vipLevel;
    tfName->setText(drawing.name);
    if (!picture_) {
        picture_ = engine::Sprite::create();
        iconHolder->addChild(picture_);
    }
    showFirstPicture(*picture_, drawing.pictures, iconHolder->contentSize());
    picture_->setOpacity(isReady ? full : pale);
    bgOn->setVisible(isReady);
    bgOff->setVisible(!isReady);
    iconOff->setVisible(drawing.isLocked);
    iconVIP->setVisible(!drawing.isLocked && !isReady);
    if (iconVIP->visible()) {
        // The sheet has to be in the cache before a frame is set by its name, such as Vip4.png for
        // a drawing that needs level 4.
        engine::FrameCache::get().addSheet("UI/Panel/panelOffice/shipandcar.plist");
        iconVIP->setFrameName(engine::formatText("Vip%d.png", {drawing.vipLevel}));
    }
}

void VehicleDrawingTable::setData(std::vector<VehicleDrawing> drawings, bool fromStart) {
    drawings_ = std::move(drawings);
    // A refresh keeps the place in the list, which suits new data for the same drawings.
    fromStart ? reload() : refresh();
}

void VehicleDrawingTable::fillCell(engine::TableCell* cell, int row) {
    static_cast<VehicleDrawingItem*>(cell)->setData(drawings_[static_cast<size_t>(row)]);
}
