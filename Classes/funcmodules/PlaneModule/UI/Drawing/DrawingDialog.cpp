#include "Classes/funcmodules/PlaneModule/UI/Drawing/DrawingDialog.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/PlaneConfigData.h"
#include "engine/core/Format.h"

using engine::formatText;

// --- A model.

const LayoutBinding DrawingTableItem::layout{
    "panelAirport_Blueprint_ItemLayer",
    "UI/Airport/panelAirport_Blueprint_Item.ccbi",
    {member<&DrawingTableItem::tfName>("tfName"), member<&DrawingTableItem::iconHolder>("iconHolder"),
     member<&DrawingTableItem::bgOn>("bgOn"), member<&DrawingTableItem::bgOff>("bgOff"),
     member<&DrawingTableItem::iconOff>("iconOff"), member<&DrawingTableItem::iconVIP>("iconVIP")},
    {}};

void DrawingTableItem::setData(const PlaneDrawingData& drawing) {
    constexpr uint8_t faint = 153, full = 255;
    const auto* model = config<PlaneConfigData>().getPlaneResCfgByID(drawing.model);
    if (!model) return;
    const bool lacksVip = DataManager::getInstance()->getUserData()->getCurVipLevel() < drawing.neededVip;
    const bool isAvailable = !drawing.isLocked && !lacksVip;
    if (!picture_) {
        picture_ = engine::Sprite::create();
        iconHolder->addChild(picture_);
    }
    if (!picture_->setPicture(formatText("planes/%d_shop.png", {model->dwPicID})))
        picture_->setPicture("icon/defaultImg.png");
    PelkoUtil::fitInto(picture_, iconHolder->contentSize(), 1);
    picture_->setOpacity(isAvailable ? full : faint);
    tfName->setText(model->szName);
    bgOn->setVisible(isAvailable);
    bgOff->setVisible(!isAvailable);
    iconOff->setVisible(drawing.isLocked);
    iconVIP->setVisible(!drawing.isLocked && lacksVip);
    if (iconVIP->visible())
        iconVIP->setPicture(formatText("UI/Panel/panelOffice/shipandcar.plist#Vip%d.png", {drawing.neededVip}));
}

void DrawingTableView::setData(std::vector<PlaneDrawingData> drawings) {
    const bool isAsLong = drawings.size() == drawings_.size();
    drawings_ = std::move(drawings);
    if (isAsLong) {
        refresh();
    } else {
        reload();
    }
}

void DrawingTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<DrawingTableItem*>(cell)->setData(drawings_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding DrawingDialog::layout{
    "panelAirport_BlueprintLayer",
    "UI/Airport/panelAirport_Blueprint.ccbi",
    {member<&DrawingDialog::itemHolder>("itemHolder"), member<&DrawingDialog::tfNum>("tfNum"),
     member<&DrawingDialog::btnAll>("btnAll"), member<&DrawingDialog::btnOn>("btnOn"),
     member<&DrawingDialog::btnOff>("btnOff")},
    {button<&DrawingDialog::pressFilter>("pressAll"), button<&DrawingDialog::pressFilter>("pressOn"),
     button<&DrawingDialog::pressFilter>("pressOff")},
    &AirportPage::layout};

DrawingDialog::DrawingDialog() : AirportPage(Tab::drawings, 519) {}

void DrawingDialog::_initUI() {
    AirportPage::_initUI();
    list_ = ListLayer::createIn<DrawingTableView>(itemHolder);
}

void DrawingDialog::_beforeShow() {
    AirportPage::_beforeShow();
    showOnly(btnAll);
}

void DrawingDialog::pressFilter(engine::Node* sender, unsigned) {
    showOnly(static_cast<engine::Button*>(sender));
}

// The chosen filter can't be pressed again.
void DrawingDialog::showOnly(engine::Button* filter) {
    for (engine::Button* button : {btnAll.get(), btnOn.get(), btnOff.get()}) button->setEnabled(button != filter);
    std::vector<PlaneDrawingData> drawings = PlaneMgr::getInstance()->GetPlaneDrawingData();
    const auto owned = std::ranges::count(drawings, false, &PlaneDrawingData::isLocked);
    tfNum->setText(formatText("%d/%d", {owned, drawings.size()}));
    if (filter != btnAll) {
        const bool missing = filter == btnOff;
        std::erase_if(drawings,
                      [missing](const PlaneDrawingData& drawing) { return drawing.isLocked != missing; });
    }
    list_->setData(std::move(drawings));
}
