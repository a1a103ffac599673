// Where the HUD's buttons are, and what flies and bounces there.
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/TipModule/FloatTipDown.h"
#include "Classes/funcmodules/TipModule/FloatTipUp.h"
#include "data/player/DataManager.h"
#include "data/player/DataUtils.h"
#include "engine/core/Action.h"

using engine::Point;

namespace {

// (0, 0) for a button that can't be seen because a menu has taken its place.
Point shownPlace(const engine::Node* node) {
    // A null node also gives (0, 0), so a caller can't tell a missing button from a hidden one.
    // The ancestors count too: a button inside a closed menu is hidden even if its own flag says
    // visible.
    return node && node->visibleWithAncestors() ? hud::placeOf(node) : Point{};
}

}  // namespace

// Unlike most of the getters here, this one doesn't ask whether the button is visible, so a gain
// still has a place to fly to while the button is hidden. getMovePos and getExpPos do the same.
Point MainUI::getStoragePos() const {
    return hud::placeOf(btnStorage);
}
Point MainUI::getShopPos() const {
    return shownPlace(btnShop);
}
Point MainUI::getOtherPos() const {
    return shownPlace(btnOther);
}
Point MainUI::getTrafficBtnPos() const {
    return shownPlace(btnTraffic);
}
Point MainUI::getMovePos() const {
    return hud::placeOf(btnMove);
}
Point MainUI::getGaragePos() const {
    return shownPlace(garage);
}
Point MainUI::getSailPos() const {
    return shownPlace(btnPort);
}
Point MainUI::getExchangePos() const {
    return shownPlace(btnExchange);
}
Point MainUI::getBuildUpgradePos() const {
    return shownPlace(buildingUpgrade);
}
Point MainUI::getExpPos() const {
    return hud::placeOf(expBarIcon);
}
Point MainUI::getChatBtnPos() const {
    return shownPlace(btnChat);
}
Point MainUI::getFriendPos() const {
    return shownPlace(btnFriend);
}
Point MainUI::getContractPos() const {
    return shownPlace(btnContract);
}
Point MainUI::getBusinessPos() const {
    return shownPlace(btnBusiness);
}
Point MainUI::getGuildBtnPos() const {
    return shownPlace(guild);
}
Point MainUI::getMallBtnPos() const {
    return shownPlace(btnMall);
}

// Experience has its icon on the HUD itself; any other id is passed to the money bar, which
// answers (0, 0) for an id it has no label for.
Point MainUI::getBtnPosByID(int attributeId) {
    if (attributeId == BASEINFO_TYPE_EXP) return getExpPos();
    return money_->getBtnPosByID(attributeId);
}

// Special ids go to their number on the HUD, hammers to the capsule and everything else to the
// storage button.
Point MainUI::placeOfGain(int itemId) {
    if (DataUtils::isSpecItemID(itemId)) return getBtnPosByID(itemId);
    return itemId == BASEINFO_TYPE_HAMMER ? hud::placeOf(capsule) : getStoragePos();
}

// --- Gains.

namespace {

// Does nothing if either node is missing. The place is used as it comes, as a position inside
// `hud`, so both must share the same coordinates.
void floatFrom(engine::Node* hud, FloatTip* tip, Point place) {
    if (!hud || !tip) return;
    tip->show(true);
    hud->addChild(tip);
    tip->setPosition(place);
}

// An offset to add to a button's place: a button 80 high gives (0, 80), a missing one (0, 0).
Point above(const engine::Node* button) {
    return {0, button ? button->contentSize().height : 0};
}

}  // namespace

// Where the player is gets decided first. In a friend's town every gain, money included, rises
// from the home button of the friend's HUD, because the player's own HUD isn't the one to look at
// there. At home, special ids drop from their number and other items rise from the button that
// placeOfGain names.
void MainUI::floatTips(int itemId, int amount) {
    FloatTip* tip;
    if (!isAtHome()) {
        FriendUI* const visit = friends()->GetFriendUI();
        tip = FloatTipUp::create(itemId, amount, true);
        floatFrom(visit, tip, visit->getHomeBtnPos() + above(visit->getHomeButton()));
    } else if (DataUtils::isSpecItemID(itemId)) {
        tip = FloatTipDown::create(itemId, amount);
        // A balloon for experience moves further aside, or it would seem to be about the prosperity below.
        const Point beside = itemId == BASEINFO_TYPE_EXP ? Point{70, 54} : Point{20, 0};
        floatFrom(this, tip, getBtnPosByID(itemId) + beside);
    } else {
        tip = FloatTipUp::create(itemId, amount, true);
        floatFrom(this, tip, placeOfGain(itemId) + above(btnStorage));
    }
}

// The button shrinks to 0.8 of its size and the reversed action brings it back by 1 / 0.8 = 1.25.
// The scaling is relative, so a second run started halfway could leave the wrong size; calls
// during a run are dropped instead. A missing button returns before the flag is set, or nothing
// would ever clear it.
void MainUI::playShrinkEffect() {
    if (isShrinking_ || !btnStorage) return;
    isShrinking_ = true;
    engine::Action* const shrink = engine::scaleBy(0.1f, 0.8f, 0.8f);
    btnStorage->runAction(
        engine::sequence({shrink, shrink->reversed(), engine::call([this] { isShrinking_ = false; })}));
}

// --- The bubbles that point at new orders.

namespace {

LayoutUI* makeOrderTip(MainUI* owner) {
    return LayoutUiUtil::CreateLayoutSkin("orderIconItemTipLayer", "UI/MainUI/OrderIconItemTip.ccbi", owner);
}

}  // namespace

// Showing works at once, hiding only after a delay of 350, so bubbles that are asked for again in
// the meantime just stay. Another hide during the delay starts it afresh.
void MainUI::showContractTip(bool show) {
    if (!businessTip_) businessTip_ = makeOrderTip(this);
    if (!contractTip_) contractTip_ = makeOrderTip(this);
    orderTipTimer_.stop();  // or it would remove the bubbles of a new order
    if (show) {
        showOrderTip(businessTip_, tipLayer);
        showOrderTip(contractTip_, tipLayer2);
    } else {
        orderTipTimer_.once(350, {this, &MainUI::removeOrderTips});
    }
}

// A bubble that has a parent is already on the screen; returning early keeps its animation from
// starting over and avoids adding it twice.
void MainUI::showOrderTip(LayoutUI* tip, engine::Node* holder) {
    if (!tip || !holder || tip->parent()) return;
    holder->addChild(tip);
    tip->run("keeping");
}

// Taking a bubble from its parent is what lets showOrderTip show it again, since that method skips
// one that has a parent.
void MainUI::removeOrderTips() {
    for (LayoutUI* tip : {businessTip_.get(), contractTip_.get()}) {
        if (tip) tip->removeFromParent();
    }
}
