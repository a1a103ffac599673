/*
 * Shows a workshop from its building site to its finished goods, with a balloon for what can be
 * done next. setStatus is the hub: it passes the state to the base class, then renews the picture,
 * the animations and the balloon. chooseTip works out the balloon from the item's status, help_,
 * atHome_ and helping_, and showTopTips puts the result on screen. The site's picture depends on
 * the time left as well, so refreshPicture has to be called while the building goes on. lastPath_
 * and topTip_ outlive single calls and are cleared in reset.
 */
#include "Classes/funcmodules/MapItemModule/image/ProductBuildItemImage.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MapItemModule/HelpApproveMenu.h"
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"
#include "data/player/DataManager.h"
#include "data/player/DataUtils.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

using namespace PelkoProtocol;
using engine::Point;
using engine::Sprite;

namespace {

// The first thing among the products that goes into the warehouse.
int firstProduct(const tagBuilding_Client& building) {
    // Empty slots and special items are passed over: outputs of 0, a special item and 57 give 57.
    // The result is 0 when nothing else is left.
    for (int i = 0; i < building.bOutputNum; ++i) {
        const int id = building.astOutput[i].dwItemID;
        if (id != 0 && !DataUtils::isSpecItemID(id)) return id;
    }
    return 0;
}

}  // namespace

ProductBuildingItem* ProductBuildItemImage::item() {
    return static_cast<ProductBuildingItem*>(getBaseItem());
}

void ProductBuildItemImage::reset() {
    ProducingItemImage::reset();
    // Forgotten so that the next refreshPicture sets its picture even when the path is the same.
    lastPath_.clear();
    drop(buildingAni_);
    if (topTip_) topTip_->Close();
    topTip_ = nullptr;
}

void ProductBuildItemImage::setImage() {
    ProducingItemImage::setImage();
    // The base class makes operationAni_, so this has to come after its setImage.
    operationAni_->setPosition({0, mainImageHeight() / 3});
}

// --- The picture: a site in two steps, then the building.

bool ProductBuildItemImage::halfBuilt() {
    // With a build time of 600 the second picture starts at 300 left.
    return item()->getStatusLeftTime() <= config()->dwBuildTime / 2;
}

std::string ProductBuildItemImage::_getBuildingImage() {
    if (!item() || status_ != STATE_BUILDING) return ProducingItemImage::_getBuildingImage();
    if (!config()) return engine::formatText("building/%d_%d.png", {item()->getImgID(), item()->getCurDir()});
    // A site of 3 by 3 in its first half is building/steps/step_33_0.png; sites of one size share
    // their pictures.
    return engine::formatText("building/steps/step_%d%d_%d.png",
                              {config()->bHeight, config()->bWidth, halfBuilt() ? 1 : 0});
}

std::string ProductBuildItemImage::hitRangeName() {
    if (status_ != STATE_BUILDING || !config()) return ProducingItemImage::hitRangeName();
    return engine::formatText("step_%d%d_%d", {config()->bWidth, config()->bHeight, halfBuilt() ? 1 : 0});
}

void ProductBuildItemImage::refreshPicture() {
    std::string path = _getBuildingImage();
    if (path == lastPath_) return;
    setMainImage(path);
    lastPath_ = std::move(path);
}

void ProductBuildItemImage::setStatus(ProduceState state, HELPSTATE help, bool atHome, bool helping) {
    // Taken before the base call, which is given the same state and may store it in status_.
    const bool changed = state != status_;
    ProducingItemImage::setStatus(state, help, atHome, helping);
    helping_ = helping;
    refreshPicture();
    setMainAni(isAniPlay());
    // Only on a change, since a repeated call would start the site's animation from the beginning
    // again.
    if (changed) _setBuildingAniImage(state == STATE_BUILDING);
    showTopTips(layers()->getOperationStatus() == OPERATION_NORMAL);
}

void ProductBuildItemImage::_setBuildingAniImage(bool show) {
    if (!buildingAni_) {
        if (!show) return;
        buildingAni_ = Sprite::create();
        buildingAni_->setPosition({0, 70});
        addChild(buildingAni_, 1);
    }
    buildingAni_->setVisible(show);
    buildingAni_->stopAllActions();
    if (!show) return;
    if (auto* work = AnimationUtil::getAnimate("ani/opBuilding_AniConfig.plist", "opBuilding", engine::forEver)) {
        buildingAni_->runAction(work);
    }
}

bool ProductBuildItemImage::isAniPlay() {
    return item() && item()->getStatus() == STATE_PRODUCING;
}

bool ProductBuildItemImage::isAniShouldShow() {
    if (!item()) return false;
    const int status = item()->getStatus();
    return status != STATE_BUILDING && status != STATE_NEW && !flat_;
}

void ProductBuildItemImage::startTimer() {
    // This runs even when the guide then refuses a new timer, so a refused start leaves the clock
    // stopped.
    stopTimer();
    if (!config() || !guideAllows(GUIDE_PRODUCTION_TIMER, config()->dwID)) return;
    ProducingItemImage::startTimer();
    engine::log("Production starttime %d", timer_);
    // The time is brought up to date at once instead of waiting for the first tick.
    item()->updateLeftTime();
}

void ProductBuildItemImage::stopTimer() {
    // Logged first, because the base class sets timer_ back to -1.
    if (timer_ >= 0) engine::log("Production stoptime %d", timer_);
    ProducingItemImage::stopTimer();
}

// --- What the player does to it.

ProducingItemImage::Operation ProductBuildItemImage::operation(ProduceState state) {
    // y stays at -1 for both animations, so they keep the height that setImage gave the sprite.
    if (state == STATE_WANTS_SUPPLY) return {"opSupply"};
    if (state == STATE_OUTPUT_READY) return {"opGain"};
    return {};
}

ProduceState ProductBuildItemImage::completed(ProduceState state) {
    if (state == STATE_PRODUCING) return STATE_OUTPUT_READY;
    if (state == STATE_BUILDING) return STATE_WANTS_SUPPLY;
    return state;
}

void ProductBuildItemImage::playOperateAni() {
    // The balloon makes way just for taps that have an animation; other taps leave it standing.
    if (item() && operation(item()->getStatus()).animation) showTopTips(false);
    ProducingItemImage::playOperateAni();
}

// --- The balloon above it.

ProductBuildItemImage::Tip ProductBuildItemImage::helpTip() {
    const uint64_t friendUid = item()->getVisitorId();
    DataManager* data = DataManager::getInstance();
    const bool mayHelp = helping_ || help()->canHelpByUid(PelkoProtocol::ENROLL_PRODUCE, data->getCurrentUid());
    if (mayHelp && config()->bCanHelp && help_ == HELP_NONE && !atHome_) {
        // A player who has no helps left gets no balloon, even though this building could take
        // one.
        return data->getUserData()->isAllHelpTimesOut() ? Tip{} : Tip{BALLOON_CAN_HELP};
    }
    if (help_ == HELP_OFFERED) return {BALLOON_HELP_OFFERED, 0, friendUid};
    if (help_ == HELP_ACCEPTED && !atHome_) return {BALLOON_HELPED, 0, friendUid};
    return {};
}

ProductBuildItemImage::Tip ProductBuildItemImage::outputTip() {
    const uint64_t friendUid = item()->getVisitorId();
    // Both help cases need a friend's ID. Without one the goods show as ordinary output at home,
    // and visitors see nothing.
    if (friendUid && help_ == HELP_OFFERED) return {BALLOON_OUTPUT_HELP_OFFERED, 0, friendUid};
    if (friendUid && help_ == HELP_ACCEPTED)
        return {atHome_ ? BALLOON_OUTPUT_HELPED : BALLOON_HELPED, 0, friendUid};
    return atHome_ ? Tip{BALLOON_OUTPUT, firstProduct(*config())} : Tip{};
}

ProductBuildItemImage::Tip ProductBuildItemImage::chooseTip() {
    // helpTip and outputTip use the item and its config untested and rely on this check.
    if (!item() || !config()) return {};
    switch (item()->getStatus()) {
        case STATE_WANTS_SUPPLY:
            return {atHome_ ? BALLOON_SUPPLY : BALLOON_NONE};
        case STATE_PRODUCING:
            return helpTip();
        case STATE_OUTPUT_READY:
            return outputTip();
        default:
            return {};
    }
}

void ProductBuildItemImage::showTopTips(bool show) {
    const Tip tip = show ? chooseTip() : Tip{};
    if (tip.style == BALLOON_NONE) {
        if (topTip_) topTip_->Close();
        return;
    }
    if (!topTip_) topTip_ = TopTip::create();
    placeTip();
    // Show is given the parent, and setTopTipScale passes over a balloon without one, so the scale
    // comes last.
    topTip_->Show(tip.style, this, tip.value, tip.uid, 0, false);
    setTopTipScale(steadyScale());
}

// In the flat view it stands on the building's tiles.
void ProductBuildItemImage::placeTip() {
    const engine::Size tiles = getTileSize();
    // In the flat view 3 by 3 tiles give a height of (3 + 3) * 5 = 30.
    topTip_->setPosition({0, flat_ ? (tiles.width + tiles.height) * 5 : mainImageHeight()});
}

void ProductBuildItemImage::setFlat(bool flat) {
    ProducingItemImage::setFlat(flat);
    if (topTip_) placeTip();
}

bool ProductBuildItemImage::isTopTipShowing() {
    return topTip_ && topTip_->parent() && topTip_->visible();
}

void ProductBuildItemImage::setTopTipScale(float scale) {
    if (topTip_ && topTip_->parent()) topTip_->setScale(scale);
}

bool ProductBuildItemImage::isInImage(Point point) {
    return ProducingItemImage::isInImage(point) || (!getSelected() && topTip_ && topTip_->isUnder(point));
}

void ProductBuildItemImage::showHelpMenu(bool canRefuse) {
    playSelect();
    HelpApproveMenu* menu = HelpApproveMenu::getInstance();
    menu->setInfo(item(), canRefuse);
    menu->show(this);
    // The menu's distance grows with the balloon: at a scale of 0.5 it stands 41 above the
    // balloon's position.
    if (topTip_) menu->setPosition(topTip_->position() + Point{0, topTip_->scaleX() * 82});
}
