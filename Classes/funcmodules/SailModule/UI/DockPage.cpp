/*
 * Gives the dock's pages their common frame: a row of tabs, a help button and the player's money.
 * A derived page hands its own tab and help text number to the constructor. `_initUI` then marks
 * that tab, and `_beforeShow` puts the money display into its holder at each showing. Pressing a
 * tab hides this page and asks `SailMgr`, or the exchange, for the next window.
 */
#include "Classes/funcmodules/SailModule/UI/DockPage.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

const LayoutBinding DockPage::layout{
    "",
    "",
    {member<&DockPage::btnMenuPort>("btnMenuPort"), member<&DockPage::btnMenuDock>("btnMenuDock"),
     member<&DockPage::btnMenuPart>("btnMenuPart"), member<&DockPage::btnMenuAdv>("btnMenuAdv"),
     member<&DockPage::btnMenuDraw>("btnMenuDraw"), member<&DockPage::btnHelp>("btnHelp"),
     member<&DockPage::baseValueHolder>("baseValueHolder")},
    {button<&DockPage::pressMenuPort>("pressMenuPort"), button<&DockPage::pressMenuDock>("pressMenuDock"),
     button<&DockPage::pressMenuPart>("pressMenuPart"), button<&DockPage::pressMenuAdv>("pressMenuAdv"),
     button<&DockPage::pressMenuDraw>("pressMenuDraw"), button<&DockPage::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void DockPage::_initUI() {
    AbstractDialog::_initUI();
    // The order must follow `Tab`, because `own_` is used as the index: `Tab::parts` is 2 and
    // picks `btnMenuPart`. `btnMenuAdv` has no value in `Tab` and so no place here.
    engine::Button* const tabs[] = {btnMenuPort, btnMenuDock, btnMenuPart, btnMenuDraw};
    engine::Button* const tab = tabs[static_cast<size_t>(own_)];
    tab->setZ(1);
    tab->setSelected(true);
    // The page's own tab is switched off, so that pressing it can't close the page and open it
    // again.
    tab->setEnabled(false);
    btnMenuAdv->setVisible(false);  // this layout has a tab for exchanging goods, which is done at the port
}

void DockPage::_beforeShow() {
    madeOnce(money_)->showUI(baseValueHolder);
}

void DockPage::pressMenuPort() {
    show(false);
    // -1 names no port. `PortDialog::choosePort` takes it to mean the port that was selected last.
    sail()->showPortDialog(-1);
}
void DockPage::pressMenuDock() {
    sail()->showDockDialog(true);
    // The beginner's guide listens to this event. It needs the dock to be open already, and the port to be open
    // still.
    if (own_ == Tab::port) {
        fire("EVENT_SAIL_DOCKDIALOG_CLICK", GetDialogType());
    }
    show(false);
}
void DockPage::pressMenuPart() {
    show(false);
    sail()->showDockPartDialog(true);
}
void DockPage::pressMenuAdv() {
    show(false);
    exchange()->ShowExchangeDialog(true, 0);
}
void DockPage::pressMenuDraw() {
    show(false);
    sail()->showShipDrawingDialog();
}

void DockPage::pressHelp(engine::Node* sender, unsigned event) {
    UIUtil::PressHelp(sender, event, helpText_, btnHelp, engine::Align::left, -20);
}
