#include "Classes/funcmodules/PlaneModule/tips/AirBuyPanel.h"

#include "Classes/framework/EventDispacher.h"

const LayoutBinding AirBuyPanel::layout{
    "",
    "",
    {member<&AirBuyPanel::parkingNumber>("parkingNumber"), member<&AirBuyPanel::buyNumber>("buyNumber"),
     member<&AirBuyPanel::btnBuy>("btnBuy"), member<&AirBuyPanel::reachMax>("reachMax")},
    {button<&AirBuyPanel::pressBuy>("pressBuy")},
    &AbstractDialog::layout};

const LayoutBinding PlaneBuyPanel::layout{
    "panelAirport_tipsLayer", "UI/Airport/panelAirport_tips.ccbi", {}, {}, &AirBuyPanel::layout};
const LayoutBinding TourBuyPanel::layout{
    "panelAirport_TourBuyPanelLayer", "UI/Airport/panelAirport_TourBuyPanel.ccbi", {}, {}, &AirBuyPanel::layout};

void AirBuyPanel::_beforeShow() {
    AbstractDialog::_beforeShow();
    EventDispacher::getInstance()->addEvent(this, &AirBuyPanel::touched, "touchWindow");
    updateView();
}

void AirBuyPanel::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "touchWindow");
    AbstractDialog::_beforeClose();
}

void AirBuyPanel::updateView() {
    const int price = AirTimes::priceOfNext(kind_).amount;
    parkingNumber->setText(std::to_string(AirTimes::left(kind_)));
    btnBuy->setVisible(price);
    buyNumber->setText(std::to_string(price));
    reachMax->setVisible(!price);
}
