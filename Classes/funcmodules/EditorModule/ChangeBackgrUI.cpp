/*
 * Runs the bar at the edge of the screen while a background or effect is on trial, both in the
 * town and at the display stand. show() stores what is on trial, sets the buttons to match its
 * status and takes the place of the main UI. The handlers for use, buy and back then send the
 * request or undo the trial, and finish in close(), which brings the main UI back. Nearly every
 * step asks which scene is current, because the stand and the town have separate managers.
 */
#include "Classes/funcmodules/EditorModule/ChangeBackgrUI.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

namespace {

// Asked afresh at each step and not remembered, so the bar has to be closed in the scene where it
// was shown; otherwise close() would bring back the wrong main UI.
bool isAtDisplayStand() {
    return SceneMgr::GetInstance()->getCurrentType() == SCENE_DISPLAY_STAND;
}

}  // namespace

// The town and the stand have separate back buttons, but both lead to _onBack().
const LayoutBinding ChangeBackgrUI::layout{
    "bgSetStateLayer",
    "UI/BuldingState/BgSetState.ccbi",
    {member<&ChangeBackgrUI::btnShop>("btnShop"), member<&ChangeBackgrUI::btnUse>("btnUse"),
     member<&ChangeBackgrUI::btnBuy>("btnBuy"), member<&ChangeBackgrUI::btnBack>("btnBack"),
     member<&ChangeBackgrUI::btnBackDisplay>("btnBackDisplay"), member<&ChangeBackgrUI::tfCost>("tfCost"),
     member<&ChangeBackgrUI::flat>("flat"), member<&ChangeBackgrUI::btnBuyGroup>("btnBuyGroup"),
     member<&ChangeBackgrUI::iconDiamond>("iconDiamond"), member<&ChangeBackgrUI::iconHeart>("iconHeart"),
     member<&ChangeBackgrUI::iconGold>("iconGold")},
    {button<&ChangeBackgrUI::_onBackShopDialog>("pressShop"), button<&ChangeBackgrUI::_onPressUse>("pressUse"),
     button<&ChangeBackgrUI::_onPressBuy>("pressBuy"), button<&ChangeBackgrUI::_onPressFlat>("pressFlat"),
     button<&ChangeBackgrUI::_onPressNormal>("pressNormal"), button<&ChangeBackgrUI::_onBack>("pressBack"),
     button<&ChangeBackgrUI::_onBack>("pressBackDisplay")},
    &EditBar::layout};

// The fields are stored first, as showPrice() and the later button handlers read them. No other
// method here sets them.
void ChangeBackgrUI::show(ChangeBackgrStatus status, int shopItemId, int backgroundId, int priceType, int price) {
    status_ = status;
    shopItemId_ = shopItemId;
    backgroundId_ = backgroundId;
    priceType_ = priceType;
    price_ = price;

    showViewButtons(townItems()->GetIsFlat());
    // Not owned: the buy group replaces the use button. Owned: the use button can be pressed. In
    // use: it is visible but disabled.
    btnBuyGroup->setVisible(status == BACKGROUND_NOT_OWNED);
    btnUse->setVisible(status != BACKGROUND_NOT_OWNED);
    btnUse->setEnabled(status == BACKGROUND_OWNED);
    showPrice();
    layers()->setOperationStatus(OPERATION_CHANGE_BACKGROUND);
    takePlaceOfHud();
    comeIn();
    // close() and leaveAtOnce() both remove this listener; any new way out has to do so too.
    EventDispacher::getInstance()->addEvent(this, &ChangeBackgrUI::_onClose, "backHomeFromFriend");
}

void ChangeBackgrUI::showPrice() {
    // At most one icon is visible. A price type other than these three shows none.
    iconDiamond->setVisible(priceType_ == BASEINFO_TYPE_DIAMOND);
    iconHeart->setVisible(priceType_ == BASEINFO_TYPE_HEART);
    iconGold->setVisible(priceType_ == BASEINFO_TYPE_GOLD);
    Price{priceType_, price_}.show(tfCost);
}

void ChangeBackgrUI::takePlaceOfHud() {
    const bool atStand = isAtDisplayStand();
    btnBack->setVisible(!atStand);
    btnBackDisplay->setVisible(atStand);
    flat->setVisible(!atStand && knowsFlatView());
    // The bar is reused and may still hang under the layer of its last showing. A node can have
    // only one parent, so it is detached before it is added again.
    removeFromParent();
    if (atStand) {
        layers()->getDisplayStandMainUILayer()->addChild(this);
        stands()->setMainUIVisble(false);
    } else {
        layers()->getMainUILayer()->addChild(this);
        MainUIMgr::getInstance()->leave();
    }
}

// Undoes what show() set up: the listener, the hidden main UI and the operation status. It doesn't
// touch the background, so a caller that wants the trial undone has to do that first, as
// _backTown() does.
void ChangeBackgrUI::close() {
    goOut();
    EventDispacher::getInstance()->removeEvent(this, "backHomeFromFriend");
    if (isAtDisplayStand()) {
        stands()->setMainUIVisble(true);
    } else {
        MainUIMgr::getInstance()->enter();
        townItems()->refreshFlat();
    }
    layers()->setOperationStatus(OPERATION_NORMAL);
}

// Drops the bar without goOut(). Neither the main UI nor the operation status is restored, so that
// is left to the caller.
void ChangeBackgrUI::leaveAtOnce() {
    EventDispacher::getInstance()->removeEvent(this, "backHomeFromFriend");
    removeFromParent();
}

// The background that is in use stays; any other was only on trial.
void ChangeBackgrUI::_backTown() {
    // status_ still holds the value given to show(), so this tells whether the background was in
    // use when the trial began.
    if (status_ != BACKGROUND_IN_USE) {
        if (isAtDisplayStand()) {
            stands()->backFromPreview(backgroundId_);
        } else {
            shop()->rollbackBgEffect(backgroundId_);
        }
    }
    close();
}

void ChangeBackgrUI::_onBack() {
    playSelect();
    _backTown();
}

// Opens the shop of the current scene, then ends the trial in the same way as the back button. If
// the stand has no shop window to give, the bar simply goes back.
void ChangeBackgrUI::_onBackShopDialog() {
    if (!isAtDisplayStand()) {
        ::shop()->ShowDialogToggle(true, 0, 0, 0);
    } else if (AbstractDialog* shop = stands()->getDisplayStanddShopDlg()) {
        shop->show(true);
    }
    _backTown();
}

void ChangeBackgrUI::_onPressUse() {
    if (isAtDisplayStand()) {
        stands()->setCurrUseBgOrEff(backgroundId_);
    } else {
        shop()->SendUseBackgroundRequest(backgroundId_);
    }
    // Calls close() and not _backTown(), as a rollback would take away the background just chosen.
    close();
}

void ChangeBackgrUI::_onPressBuy() {
    // Checked before anything is sent. If the player can't afford it, he gets a message and the
    // bar stays open with the trial still running.
    if (!Price{priceType_, price_}.isInReach()) {
        tell(texts::notYet);
        return;
    }
    if (isAtDisplayStand()) {
        // The stand buys by background id; the town's shop needs the shop item id instead.
        stands()->buyDisplayBgOrEff(backgroundId_);
    } else {
        shop()->RequestBuyItems(shopItemId_, priceType_, 1, 0);
    }
    close();
}

void ChangeBackgrUI::_onPressFlat() {
    showViewButtons(true);
    townItems()->switchFlat();
}

void ChangeBackgrUI::_onPressNormal() {
    // Only the way back to the normal view asks the guide. If it refuses, the buttons and the view
    // both stay as they are.
    if (!guideAllows()) return;
    showViewButtons(false);
    townItems()->switchFlat();
}
