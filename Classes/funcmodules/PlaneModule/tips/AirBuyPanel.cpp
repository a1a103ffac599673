/*
 * Fills a panel with the number of times left and the price of one more, both looked up in
 * AirTimes by the panel's kind. The two concrete panels bring only their own skins; their members
 * and the buy button are bound by the base layout.
 */
#include "Classes/funcmodules/PlaneModule/tips/AirBuyPanel.h"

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
    NoteDialog::_beforeShow();
    updateView();
}

void AirBuyPanel::updateView() {
    // An amount of 0 means that no more can be bought: then reachMax takes the place of the
    // button. The two are never visible together.
    const int price = AirTimes::priceOfNext(kind_).amount;
    parkingNumber->setText(std::to_string(AirTimes::left(kind_)));
    btnBuy->setVisible(price);
    buyNumber->setText(std::to_string(price));
    reachMax->setVisible(!price);
}
