#include "Classes/funcmodules/SailModule/UI/Ship/ShipDrawingDialog.h"

#include <algorithm>

#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Format.h"
#include "engine/draw/Frames.h"

namespace {

const std::vector<ShipDrawingData>& allDrawings() {
    return SailMgr::getInstance()->getSailData()->getShipAllDrawing();
}

}  // namespace

// --- A look.

const LayoutBinding ShipDrawingTableItem::layout{
    "panelAirport_Blueprint_ItemLayer",
    "UI/Airport/panelAirport_Blueprint_Item.ccbi",
    {optionalMember<&ShipDrawingTableItem::tfName>("tfName"),
     member<&ShipDrawingTableItem::iconHolder>("iconHolder"), member<&ShipDrawingTableItem::iconOff>("iconOff"),
     member<&ShipDrawingTableItem::bgOff>("bgOff"), member<&ShipDrawingTableItem::iconVIP>("iconVIP"),
     member<&ShipDrawingTableItem::bgOn>("bgOn")},
    {}};

void ShipDrawingTableItem::setData(const ShipDrawingData& drawing) {
    constexpr float dim = 153, bright = 255;
    const auto* stage = config<SailConfigData>().getSailUpStageInfoByID(static_cast<uint32_t>(drawing.shipID));
    if (!picture_) picture_ = ShipLook::createIn(iconHolder);
    picture_->show(drawing.resID, static_cast<uint32_t>(drawing.shipID));
    if (tfName) tfName->setText(stage ? stage->szName : "");

    const bool lacksVip = DataManager::getInstance()->getUserData()->getCurVipLevel() < drawing.vipLevel;
    const bool isDim = drawing.isLocked || lacksVip;
    bgOn->setVisible(!isDim);
    bgOff->setVisible(isDim);
    iconOff->setVisible(drawing.isLocked);
    iconVIP->setVisible(!drawing.isLocked && lacksVip);
    if (iconVIP->visible()) {
        engine::FrameCache::get().addSheet("UI/Panel/panelOffice/shipandcar.plist");
        iconVIP->setFrameName(engine::formatText("Vip%d.png", {drawing.vipLevel}));
    }
    picture_->setOpacity(isDim ? dim : bright);
}

void ShipDrawingTableView::setData(std::vector<ShipDrawingData> drawings) {
    drawings_ = std::move(drawings);
    reload();
}

void ShipDrawingTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<ShipDrawingTableItem*>(cell)->setData(drawings_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding ShipDrawingDialog::layout{
    "panelShip_DrawingLayer",
    "UI/Port/panelPort_Draw.ccbi",
    {member<&ShipDrawingDialog::holder>("holder"), member<&ShipDrawingDialog::defaultGroup>("defaultGroup"),
     member<&ShipDrawingDialog::tfSize>("tfSize"), member<&ShipDrawingDialog::btnAll>("btnAll"),
     member<&ShipDrawingDialog::btnOn>("btnOn"), member<&ShipDrawingDialog::btnOff>("btnOff")},
    {button<&ShipDrawingDialog::press<Shown::all>>("pressAll"),
     button<&ShipDrawingDialog::press<Shown::owned>>("pressOn"),
     button<&ShipDrawingDialog::press<Shown::missing>>("pressOff")},
    &DockPage::layout};

ShipDrawingDialog::ShipDrawingDialog() : DockPage(Tab::drawings, 660) {}

void ShipDrawingDialog::_initUI() {
    DockPage::_initUI();
    list_ = ListLayer::createIn<ShipDrawingTableView>(holder);
}

void ShipDrawingDialog::_beforeShow() {
    DockPage::_beforeShow();
    updateDialog();
}

void ShipDrawingDialog::updateDialog() {
    const auto& drawings = allDrawings();
    const auto owned = std::ranges::count(drawings, false, &ShipDrawingData::isLocked);
    tfSize->setText(engine::formatText("%d/%d", {owned, drawings.size()}));
    choose(Shown::all);
}

void ShipDrawingDialog::choose(Shown shown) {
    btnAll->setEnabled(shown != Shown::all);
    btnOn->setEnabled(shown != Shown::owned);
    btnOff->setEnabled(shown != Shown::missing);
    std::vector<ShipDrawingData> drawings = allDrawings();
    if (shown != Shown::all)
        std::erase_if(drawings,
                      [shown](const auto& drawing) { return drawing.isLocked != (shown == Shown::missing); });
    defaultGroup->setVisible(drawings.empty());
    list_->setData(std::move(drawings));
}
