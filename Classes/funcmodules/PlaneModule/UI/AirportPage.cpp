/*
 * Holds what the airport's pages share: the row of tabs, the money display and the help button. A
 * page passes its own tab and help text to the constructor, and the tab decides which button is
 * marked as current. A press on another tab closes this page and then has the plane manager open
 * the next.
 */
#include "Classes/funcmodules/PlaneModule/UI/AirportPage.h"

#include "Classes/framework/UIComponent/HelpArrow.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "engine/core/Singleton.h"

const LayoutBinding AirportPage::layout{
    "",
    "",
    {member<&AirportPage::btnMenuHangar>("btnMenuHangar"),
     member<&AirportPage::btnMenuBlueprint>("btnMenuBlueprint"), member<&AirportPage::btnMenuTour>("btnMenuTour"),
     member<&AirportPage::btnMenuTourSkin>("btnMenuTourSkin"), member<&AirportPage::btnHelp>("btnHelp"),
     member<&AirportPage::baseValueHolder>("baseValueHolder")},
    {button<&AirportPage::pressMenuPort>("pressMenuPort"), button<&AirportPage::pressMenuDock>("pressMenuDock"),
     button<&AirportPage::pressMenuTour>("pressMenuTour"), button<&AirportPage::pressMenuSkin>("pressMenuSkin"),
     button<&AirportPage::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void AirportPage::_initUI() {
    AbstractDialog::_initUI();
    // The order must follow the enum Tab, whose value is the index: Tab::tours is 2 and picks
    // btnMenuTour. The page's own tab is disabled, so it can't close and reopen itself.
    engine::Button* const tabs[] = {btnMenuHangar, btnMenuBlueprint, btnMenuTour, btnMenuTourSkin};
    engine::Button* const tab = tabs[static_cast<size_t>(own_)];
    tab->setZ(1);
    tab->setSelected(true);
    tab->setEnabled(false);
}

void AirportPage::_beforeShow() {
    madeOnce(money_)->showUI(baseValueHolder);
    // The skins' tab is hidden until tours are open, but the skins' page keeps it, since there it
    // marks the page itself.
    btnMenuTourSkin->setVisible(own_ == Tab::skins || planes()->IsOpenTour());
}

void AirportPage::_beforeClose() {
    planes()->closePlaneInfoTip();
}

// The hangar fetches its planes anew only after the tours' page, since no other page changes them.
void AirportPage::pressMenuPort() {
    show(false);
    planes()->ShowHangarDialog(true, own_ != Tab::tours);
}
void AirportPage::pressMenuDock() {
    show(false);
    planes()->showPlaneDrawingDialog(true);
}
void AirportPage::pressMenuTour() {
    show(false);
    planes()->showTourDialog(0);
}
void AirportPage::pressMenuSkin() {
    show(false);
    planes()->ShowAirFlightSkinDialog(true);
}

void AirportPage::pressHelp(engine::Node*, unsigned) {
    explain();
}

void AirportPage::explain() {
    UIUtil::PressHelp(nullptr, 0, helpText_, btnHelp, engine::Align::left, -20);
}

void AirportPage::explainAtFirst(const char* setting) {
    // The callback may run after the page was closed, and then it explains nothing.
    pointAtHelp(btnHelp, setting, [this] {
        if (isShowing()) explain();
    });
}
