/*
 * Shows one shared menu on the picture of a map item and sends the owner's answer to a help
 * request. Call setInfo first, since it sets the target, and then show, which hangs the menu on
 * the image, raises that image above the others and listens for taps elsewhere. Closing undoes all
 * three. The buttons read the target at the moment they are pressed.
 */
#include "Classes/funcmodules/MapItemModule/HelpApproveMenu.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/layer/MapItemLayer.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/BaseItemImage.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

constexpr int decideOnHelp = 2;  // the help request's sub-command
constexpr int accept = 1, refuse = 2;

}  // namespace

const LayoutBinding HelpApproveMenu::layout{
    "helpMenuLayer",
    "UI/InnerGame/BuidlingMenu/helpMenu.ccbi",
    {member<&HelpApproveMenu::btnOk>("btnOk"), member<&HelpApproveMenu::btnNo>("btnNo"),
     member<&HelpApproveMenu::btnFriend>("btnFriend")},
    {button<&HelpApproveMenu::pressOk>("pressOk"), button<&HelpApproveMenu::pressNo>("pressNo"),
     button<&HelpApproveMenu::pressFriend>("pressFriend")}};

HelpApproveMenu* HelpApproveMenu::getInstance() {
    return singleton<HelpApproveMenu>(&ItemMenu::init);
}

void HelpApproveMenu::setInfo(MapItem* item, bool canRefuse) {
    setBtnNoEnable(canRefuse);
    hangOver(item);
}

void HelpApproveMenu::setBtnNoEnable(bool enabled) {
    btnNo->setEnabled(enabled);
}

void HelpApproveMenu::show(BaseItemImage* image) {
    if (!image) return;
    // Closing a menu that is on screen clears its target, so the target is kept here and set again
    // afterwards.
    const engine::Weak<MapItem> target = getTarget();
    close();
    hangOver(target);
    image_ = image;
    image->addChild(this);
    itemLayer()->setItemTop(image);
    EventDispacher::getInstance()->addEvent(this, {this, &HelpApproveMenu::close}, "ClickOtherArea");
}

void HelpApproveMenu::close() {
    // Without a parent there is nothing to undo, and a target set by setInfo stays as it is.
    if (!isShowing()) return;
    letGo();
    itemLayer()->refreshItemZOrder(image_, true);
    EventDispacher::getInstance()->removeEvent(this, "ClickOtherArea");
}

void HelpApproveMenu::pressOk() {
    decide(accept);
}
void HelpApproveMenu::pressNo() {
    decide(refuse);
}

void HelpApproveMenu::decide(int decision) {
    playSelect();
    // The target is a weak reference and may be gone by the time the button is pressed.
    if (!getTarget()) return;
    townItems()->sendVisitorHelpRequest(getTarget()->getUID(), decideOnHelp, decision);
}

void HelpApproveMenu::pressFriend() {
    playSelect();
    if (!getTarget()) return;
    // The visitor's id must be read before close, which clears the target.
    profiles()->ShowStrangerInfoDialog(true, getTarget()->getVisitorId());
    close();
}
