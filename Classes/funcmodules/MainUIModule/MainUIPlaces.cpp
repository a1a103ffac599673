// Where the HUD's buttons are, and what flies and bounces there.
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/TipModule/FloatTipDown.h"
#include "Classes/funcmodules/TipModule/FloatTipUp.h"
#include "data/player/DataManager.h"
#include "data/player/DataUtils.h"
#include "engine/core/Action.h"

using engine::Point;

Point MainUI::getStoragePos() const {
    return hud::placeOf(btnStorage);
}
Point MainUI::getShopPos() const {
    return hud::placeOf(btnShop);
}
Point MainUI::getOtherPos() const {
    return hud::placeOf(btnOther);
}
Point MainUI::getTrafficBtnPos() const {
    return hud::placeOf(btnTraffic);
}
Point MainUI::getMovePos() const {
    return hud::placeOf(btnMove);
}
Point MainUI::getGaragePos() const {
    return hud::placeOf(garage);
}
Point MainUI::getSailPos() const {
    return hud::placeOf(btnPort);
}
Point MainUI::getExchangePos() const {
    return hud::placeOf(btnExchange);
}
Point MainUI::getBuildUpgradePos() const {
    return hud::placeOf(buildingUpgrade);
}
Point MainUI::getExpPos() const {
    return hud::placeOf(expBarIcon);
}
Point MainUI::getChatBtnPos() const {
    return hud::placeOf(btnChat);
}
Point MainUI::getFriendPos() const {
    return hud::placeOf(btnFriend);
}
Point MainUI::getContractPos() const {
    return hud::placeOf(btnContract);
}
Point MainUI::getBusinessPos() const {
    return hud::placeOf(btnBusiness);
}
Point MainUI::getGuildBtnPos() const {
    return hud::isShown(guild) ? hud::placeOf(guild) : Point{};
}
Point MainUI::getMallBtnPos() const {
    return hud::isShown(mallGroup) ? hud::placeOf(btnMall) : Point{};
}

Point MainUI::getBtnPosByID(int attributeId) {
    if (attributeId == BASEINFO_TYPE_EXP) return getExpPos();
    return money_->getBtnPosByID(attributeId);
}

// --- Gains.

namespace {

void floatFrom(engine::Node* hud, FloatTip* tip, Point place) {
    if (!hud || !tip) return;
    tip->show(true);
    hud->addChild(tip);
    tip->setPosition(place);
}

Point above(const engine::Node* button) {
    return {0, button ? button->contentSize().height : 0};
}

}  // namespace

void MainUI::floatTips(int itemId, int amount) {
    Gain& gain = gains_[itemId];
    if (gain.tip && gain.tip->parent()) {
        gain.tip->removeFromParent();
        amount += gain.amount;
    }
    FloatTip* tip;
    if (!DataManager::getInstance()->isAtHome()) {
        FriendUI* const visit = FriendsMgr::GetInstance()->GetFriendUI();
        tip = FloatTipUp::create(itemId, amount, true);
        floatFrom(visit, tip, visit->getHomeBtnPos() + above(visit->getHomeButton()));
    } else if (DataUtils::isSpecItemID(itemId)) {
        tip = FloatTipDown::create(itemId, amount);
        // Below the experience stands the prosperity, which it isn't about.
        const Point beside = itemId == BASEINFO_TYPE_EXP ? Point{70, 54} : Point{20, 0};
        floatFrom(this, tip, getBtnPosByID(itemId) + beside);
    } else {
        tip = FloatTipUp::create(itemId, amount, true);
        floatFrom(this, tip, getStoragePos() + above(btnStorage));
    }
    gain = {amount, tip};
}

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

void MainUI::showContractTip(bool show) {
    if (!businessTip_) businessTip_ = makeOrderTip(this);
    if (!contractTip_) contractTip_ = makeOrderTip(this);
    if (show) {
        showOrderTip(businessTip_, tipLayer);
        showOrderTip(contractTip_, tipLayer2);
    } else {
        hideOrderTip(businessTip_, &MainUI::_removeBusinessTip);
        hideOrderTip(contractTip_, &MainUI::_removeContractTip);
    }
}

void MainUI::showOrderTip(engine::Ref<LayoutUI>& tip, engine::Node* holder) {
    if (!tip || !holder || tip->parent()) return;
    holder->addChild(tip);
    tip->run("keeping");
}

void MainUI::hideOrderTip(LayoutUI* tip, void (MainUI::*remove)(engine::Object*)) {
    if (tip && tip->parent()) TimerManager::getInstance()->registerTimer(350, this, remove, nullptr, 1);
}

void MainUI::_removeBusinessTip(engine::Object*) {
    businessTip_->removeFromParent();
}
void MainUI::_removeContractTip(engine::Object*) {
    contractTip_->removeFromParent();
}
