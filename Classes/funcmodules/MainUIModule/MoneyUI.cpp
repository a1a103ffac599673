/*
 * Shows the player's four currencies and explains each in a tooltip when tapped. A map from
 * attribute id to label drives both the refresh and the lookup of places, so the two can't
 * disagree about which label belongs to which id. The bar listens for attribute changes between
 * show and close, and rewrites all its numbers at each one.
 */
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"

#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

const LayoutBinding MoneyUI::layout{
    "baseValueLayer",
    "UI/MainUI/baseValue.ccbi",
    {member<&MoneyUI::goldCoin>("goldCoin"), member<&MoneyUI::greenPoint>("greenPoint"),
     member<&MoneyUI::charmValue>("charmValue"), member<&MoneyUI::diamond>("diamond"),
     member<&MoneyUI::btnGreen>("btnGreen"), member<&MoneyUI::btnRecharge>("btnRecharge")},
    {button<&MoneyUI::_onShowGreen>("pressGreen"), button<&MoneyUI::_onShowCharm>("pressCharm"),
     button<&MoneyUI::_onShowGold>("pressGold"), button<&MoneyUI::_onShowDiamond>("pressDiamond"),
     button<&MoneyUI::_onShowPay>("pressRecharge")}};

// The map copies the label pointers as they are at this moment, so they must be bound before it is
// filled.
void MoneyUI::_initUI() {
    AbstractPanel::_initUI();
    labels_ = {{BASEINFO_TYPE_GOLD, goldCoin},
               {BASEINFO_TYPE_GREEN, greenPoint},
               {BASEINFO_TYPE_HEART, charmValue},
               {BASEINFO_TYPE_DIAMOND, diamond}};
}

// The bar is taken out of its old parent only if the holder has changed. The explicit update is
// needed because changes made while the bar was closed sent it no event.
void MoneyUI::showUI(engine::Node* holder) {
    setHolder(holder);
    if (parent() != getHolder()) removeFromParent(false);
    show(true);
    update();
}

void MoneyUI::update() {
    for (auto& [attribute, label] : labels_) {
        hud::writeNumber(label.get(), player()->GetAttributeValueByID(attribute));
    }
}

// _beforeClose must remove the listener under this same event name.
void MoneyUI::_beforeShow() {
    EventDispacher::getInstance()->addEvent(this, &MoneyUI::_onAttrChange, "roleAttrChange");
}

void MoneyUI::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "roleAttrChange");
}

// The check is needed because a window may free the node that holds this bar without closing the bar.
void MoneyUI::_onAttrChange(engine::Object*) {
    if (isShowing()) update();
}

// The label's place is its right end, so its width is taken off to get the start: a number at x =
// 300 that is 80 wide begins at 220. A label that has been freed gives (0, 0), like an unknown id.
engine::Point MoneyUI::getBtnPosByID(int id) const {
    const auto found = labels_.find(id);
    if (found == labels_.end() || !found->second) return {};
    return hud::placeOf(found->second) - engine::Point{found->second->contentSize().width, 0};
}

// Opens the tooltip without a tap. Green points are also the one currency whose tooltip doesn't
// ask guideAllows.
void MoneyUI::showGreenTip() {
    if (btnGreen) _onShowTip(btnGreen, 16);
}

void MoneyUI::_onShowGreen(engine::Node* sender, unsigned) {
    _onShowTip(sender, 16);
}
void MoneyUI::_onShowCharm(engine::Node* sender, unsigned) {
    if (guideAllows()) _onShowTip(sender, 17);
}
void MoneyUI::_onShowGold(engine::Node* sender, unsigned) {
    if (guideAllows()) _onShowTip(sender, 15);
}
void MoneyUI::_onShowDiamond(engine::Node* sender, unsigned) {
    if (guideAllows()) _onShowTip(sender, 18);
}
void MoneyUI::_onShowPay() {
    if (guideAllows()) fire("showRechargeDialog");
}

// The text's number also decides the shift: a node 60 wide gets its tooltip at 30, the middle, but
// the diamonds' text, 18, gets a fixed 20.
void MoneyUI::_onShowTip(engine::Node* node, int textId) {
    // The diamonds are at the window's edge, where a centred tooltip has no room.
    const float shift = textId == 18 ? 20 : node->contentSize().width / 2;
    hud::showTip(node, gameText(textId), 340, {shift, 0});
}
