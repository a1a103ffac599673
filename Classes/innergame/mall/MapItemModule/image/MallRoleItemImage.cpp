/*
 * Shows the people in the mall as animated figures and moves them to the places they are given. A
 * change of direction, action or speed ends in updateMainImg(), which asks the subclass's moveOf()
 * for an animation and a mirror flag and restarts the figure only if one of them changed or the
 * caller forces it. Movement is separate: move() jumps, while glideTo() sets a goal that onFrame()
 * approaches. Customers also carry a bubble, which setData() has to set up before setDemandValue()
 * can count it down.
 */
#include "Classes/innergame/mall/MapItemModule/image/MallRoleItemImage.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/item/MallRoleItem.h"
#include "Classes/innergame/mall/MapItemModule/people/MallDropItem.h"
#include "Classes/innergame/mall/MapItemModule/tip/CustomerTopTip.h"
#include "engine/core/Format.h"
#include "engine/draw/Frames.h"
#include "rules/MallRules.h"

using engine::Sprite;

namespace {

constexpr float figureScale = 0.625f;

// Two sets of pictures serve four directions, here for a walking customer: TO_Y takes "run1" as
// drawn, TO_X "run1" mirrored, FROM_X "run2" as drawn and FROM_Y "run2" mirrored.
bool isAway(int direction) {
    return direction == mall::FROM_X || direction == mall::FROM_Y;
}
// The pictures show people who look to the left. For these directions they are mirrored.
bool isToTheRight(int direction) {
    return direction == mall::TO_X || direction == mall::FROM_Y;
}

}  // namespace

bool MallRoleItemImage::init(MallRoleItem* role) {
    role_ = role;
    itemType_ = MALL_IMAGE_PEOPLE;
    return role;
}

void MallRoleItemImage::setDirection(int direction) {
    MallBaseItemImage::setDirection(direction);
    updateMainImg(false);
}

void MallRoleItemImage::setAction(MALL_ROLE_ACTION action) {
    action_ = action;
    updateMainImg(false);
}

void MallRoleItemImage::setAnimationSpeed(bool fast) {
    frameTime_ = fast ? 0.011f : 0.033f;
    // The name stays the same, so without force the update would return before it reaches the new
    // frame time. At 0.011 a frame he moves three times as fast as at 0.033.
    updateMainImg(true);
}

void MallRoleItemImage::move(engine::Point place) {
    place_ = place;
    glideTime_ = 0;
    MallBaseItemImage::move(place);
}

void MallRoleItemImage::glideTo(engine::Point place) {
    constexpr float aTick = 0.1f;
    // From now on place() gives the goal, while position() lags behind until the glide ends. A new
    // goal during a glide starts from wherever he is drawn then.
    place_ = place;
    glideTime_ = aTick;
    scheduleUpdate();
}

void MallRoleItemImage::onFrame(float dt) {
    if (glideTime_ <= 0) return;
    // Each frame covers as much of the remaining way as dt takes of the remaining time, which
    // gives an even pace. With 0.1 left and frames of 0.025 the shares are 1/4, 1/3, 1/2 and 1.
    // The cap keeps a long last frame from overshooting the goal.
    const float share = std::min(dt / glideTime_, 1.f);
    glideTime_ -= dt;
    setPosition(position() + (place_ - position()) * share);
}

// The name joins picture id and move: id 12 and "run2" give "12_run2", looked up in
// mall/role/12_AniConfig.plist. Id 0 takes the default avatar. As setResID() only stores the id, a
// new one shows at the next update.
void MallRoleItemImage::updateMainImg(bool force) {
    const Move move = moveOf(action_);
    const std::string who = getResID() ? engine::formatText("%d", {getResID()}) : "defaultAvatar";
    const std::string name = move.animation ? who + "_" + move.animation : "";
    if (!figure_) {
        Sprite* const figure = Sprite::create();
        figure->setAnchor({0.5f, 0});
        figure->setScale(figureScale);
        figure->setPosition({0, _getRoleResOffsetY()});
        addChild(figure);
        figure_ = figure;
    }
    // A turn from TO_Y to TO_X keeps the name "run1" but mirrors it, so name and flag both have to
    // match.
    const bool isPlaying = name == playing_ && move.isFlipped == figure_->flippedX();
    if (isPlaying && !force) return;
    figure_->stopAllActions();
    playing_ = name;
    if (name.empty()) return;
    engine::AnimationCache& cache = engine::AnimationCache::get();
    if (!cache.animation(name)) cache.addFile("mall/role/" + who + "_AniConfig.plist");
    engine::Animation* const animation = cache.animation(name);
    if (!animation) return;
    // For the clerk the delay from the file stays, whatever setAnimationSpeed() has stored.
    if (!keepsItsPace()) animation->setDelayPerFrame(frameTime_);
    figure_->runAction(engine::animate(animation));
    figure_->setFlippedX(move.isFlipped);
}

// --- Customers.

const LayoutBinding MallCustomerItemImage::layout{"mallAni_buyLayer",
                                                  "mall/UI/InnerGame/Ani/mallAni_buy.ccbi",
                                                  {member<&MallCustomerItemImage::iconHolder>("iconHolder")},
                                                  {}};

MallCustomerItemImage::MallCustomerItemImage() = default;
MallCustomerItemImage::~MallCustomerItemImage() = default;

MallCustomerItemImage* MallCustomerItemImage::create(MallRoleItem* role) {
    return engine::make<MallCustomerItemImage>(role);
}

MallBossItemImage* MallBossItemImage::create(MallRoleItem* role) {
    return engine::make<MallBossItemImage>(role);
}

MallRoleItemImage::Move MallCustomerItemImage::moveOf(MALL_ROLE_ACTION action) const {
    const bool away = isAway(getDirection()), right = isToTheRight(getDirection());
    switch (action) {
        case MALL_ROLE_WALK:
            return {away ? "run2" : "run1", right};
        case MALL_ROLE_PAY:
            return {away ? "pay2" : "pay1", right};
        case MALL_ROLE_TAKE:
            return {away ? "take2" : "take1", right};
        case MALL_ROLE_THROW:
            return {away ? "throw2" : "throw1", right};
        default:
            // Standing looks the same in all directions and isn't mirrored. MALL_ROLE_NONE, the
            // action at the start, ends here too.
            return {"stand"};
    }
}

void MallCustomerItemImage::setData(const std::vector<int>& goodsTypes, int demand) {
    constexpr float overHead = 88;
    // Kept as the whole against which setDemandValue() shows the rest: once 2 of 5 are bought, the
    // bubble gets 3 and 5.
    demand_ = demand;
    if (!topTip_) topTip_ = CustomerTopTip::create();
    topTip_->setGoodsType(goodsTypes);
    topTip_->setValue(demand, demand);
    topTip_->setPosition({0, overHead});
    // setDemandValue() takes the bubble off when the demand is met, but topTip_ still holds it, so
    // a later call can add the same one again.
    if (!topTip_->parent()) addChild(topTip_, 1);
    setTopTipScale(steadyScale());
}

void MallCustomerItemImage::setTopTipScale(float scale) {
    if (topTip_) topTip_->setScale(scale);
}

void MallCustomerItemImage::setDemandValue(int goodsId, int demandLeft) {
    if (!MallMapItemMgr::getInstance()->is2X()) showPurchase(goodsId);
    if (topTip_) topTip_->setValue(demandLeft, demand_);
    if (demandLeft > 0) return;
    if (topTip_) topTip_->removeFromParent();
    showHappyAni();
    playHeartEffect();
}

void MallCustomerItemImage::showPurchase(int goodsId) {
    if (purchase_) purchase_->removeFromParent();
    purchase_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    Sprite* const goods = Sprite::create(PelkoUtil::GetIconPathByID(goodsId));
    // Without an icon for the goods the new layout isn't added, and nothing is shown.
    if (!purchase_ || !goods) return;
    goods->setAnchor({0, 0});
    iconHolder->addChild(goods);
    purchase_->setPosition({0, 15});
    addChild(purchase_, 1);
    purchase_->run(engine::formatText("t%d", {mall::FROM_Y - getDirection()}));
}

void MallCustomerItemImage::showHappyAni() {
    SoundManager::GetInstance()->PlayEffect("sound/LoveCollide.mp3");
    engine::Action* const play =
        AnimationUtil::getAnimate("mall/ani/opShelfSatisfaction_AniConfig.plist", "opShelfSatisfaction", 1);
    // Without an animation no sprite is made, since only the end of its sequence would take it off
    // again.
    if (!play) return;
    Sprite* const effect = Sprite::create();
    effect->setAnchor({0.5f, 0});
    addChild(effect, 2);
    effect->runAction(engine::sequence({play, engine::call([effect] { effect->removeFromParent(); })}));
}

void MallCustomerItemImage::playHeartEffect() {
    // The heart starts where he is drawn and not at place(), which can be ahead of him during a
    // glide.
    MallDropItemController::getInstance()->dropMallHeart(
        position(), MallMapItemMgr::getInstance()->getHeartEffectEndPosition());
}

// --- The clerk.

MallStaffItemImage* MallStaffItemImage::create(MallRoleItem* role) {
    return engine::make<MallStaffItemImage>(role);
}

// At the till he has a front and a back view, mirrored like a customer's. Standing, he has
// "stand1" for TO_Y, "stand2" for TO_X and no animation for other directions. Any other action
// gives "stand1", wherever he looks.
MallRoleItemImage::Move MallStaffItemImage::moveOf(MALL_ROLE_ACTION action) const {
    const bool away = isAway(getDirection());
    if (action == MALL_ROLE_MAKE_MONEY) return {away ? "makeMoney2" : "makeMoney1", isToTheRight(getDirection())};
    if (action != MALL_ROLE_STAND || getDirection() == mall::TO_Y) return {"stand1"};
    return getDirection() == mall::TO_X ? Move{"stand2"} : Move{nullptr};
}
