/*
 * Shows a random loading picture with a progress bar over the map and takes it away once the map
 * looks finished. showLoadingProgress(true) clears what is left of an earlier run, builds the
 * layout and picks a picture; setPercent() then moves the bar. showLoadingProgress(false) hands
 * over to a per-frame check that waits for outstanding pictures. waitForAMoment() has to follow
 * the showing, which cancels its timer and makes the layer visible.
 */
#include "Classes/funcmodules/MainUIModule/LoadingProgressLayer.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/Escape.h"
#include "Classes/framework/LayerManager.h"
#include "data/ConfigMgr.h"
#include "data/tables/LoadingImageConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Format.h"
#include "engine/device/Clock.h"
#include "engine/draw/ComingPictures.h"

const LayoutBinding LoadingProgressLayer::layout{
    "panelLoading",
    "UI/Panel/panelLoading/panelLoading.ccbi",
    {member<&LoadingProgressLayer::loadingBar_1>("loadingBar_1"),
     member<&LoadingProgressLayer::loadingBar_2>("loadingBar_2"),
     member<&LoadingProgressLayer::tfPercent>("tfPercent"), member<&LoadingProgressLayer::img>("img")},
    {}};

bool LoadingProgressLayer::init() {
    setTouchEnabled(true);
    leaveWithEscape(this, [] { return true; });  // nothing behind it hears that key
    return Layer::init();
}

void LoadingProgressLayer::registerWithTouchDispatcher() {
    auto& touches = engine::TouchDispatcher::get();
    touches.add(this, this, -11, true);
    touches.addCover(this);
}

void LoadingProgressLayer::onEnter() {
    Layer::onEnter();
    engine::beginHaste();
}

void LoadingProgressLayer::onExit() {
    engine::endHaste();
    engine::TouchDispatcher::get().removeCover(this);
    Layer::onExit();
}

// A worker decodes its picture, since that takes longer than a frame. Until then there is the sky.
void LoadingProgressLayer::visit(const engine::Transform& parentModelView) {
    // The named object lives to the end of its block, so it spans the whole drawing below it.
    if (engine::havePicturesCome(asked_)) {
        const engine::Patience isWhole;
        Layer::visit(parentModelView);
    } else {
        Layer::visit(parentModelView);
    }
}

void LoadingProgressLayer::showLoadingProgress(bool show) {
    // A leave still pending from an earlier hide would otherwise take the new picture away.
    unschedule("leave");
    // Without a parent or a ready renderer there is nothing to wait for, so it leaves at once.
    if (!show && parent() && engine::Renderer::get().ready()) return leaveSoon();
    leave();
    if (!show) return;
    setVisible(true);
    build();
    layers()->getLoadingLayer()->addChild(this);
    showAnyPicture();
}

// The port and the car parks come last, with answers of their own. The map counts as complete after some frames in
// which no new picture was asked for.
void LoadingProgressLayer::leaveSoon() {
    constexpr int calm = 8;
    constexpr float longest = 3;
    // A layer still hidden by waitForAMoment() stays hidden while it waits to leave.
    unschedule("appear");
    schedule("leave", [this, asked = 0u, calmFrames = 0, waited = 0.f](float dt) mutable {
        const unsigned before = std::exchange(asked, engine::picturesAskedFor());
        const bool haveCome = engine::havePicturesCome(asked);
        calmFrames = before == asked && haveCome ? calmFrames + 1 : 0;
        waited += dt;
        // After 3 seconds calm is no longer demanded, but outstanding pictures still hold the
        // layer, however long they take.
        if (calmFrames < calm && (waited < longest || !haveCome)) return;
        leave();
        engine::drawNextFrameWhole();
    });
}

void LoadingProgressLayer::leave() {
    removeFromParent();
    unscheduleAll();
    if (root_) root_->removeFromParent();
    // Makes the next build() create a new skin, and setPercent() do nothing until then.
    root_ = nullptr;
    bar_ = nullptr;
}

void LoadingProgressLayer::waitForAMoment() {
    constexpr float moment = 0.25f;
    setVisible(false);
    schedule(
        "appear", [this](float) { setVisible(true); }, moment, 0);
}

void LoadingProgressLayer::build() {
    if (!root_) {
        root_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
        if (root_) addChild(root_);
        bar_ = engine::ProgressBar::replace(loadingBar_1, loadingBar_2);
    }
    setPercent(0);
}

void LoadingProgressLayer::setPercent(float percent) {
    if (!root_) return;
    bar_->setPercentage(percent);
    // The cast cuts off decimals: 99.9 shows as "99%".
    tfPercent->setText(engine::formatText("%d%%", {static_cast<int>(percent)}));
}

void LoadingProgressLayer::showAnyPicture() {
    const auto& pictures = config<LoadingImageConfigData>().getLoadingImages();
    if (pictures.empty()) return;
    engine::Random::seed(engine::Clock::seconds());
    const long random = engine::Random::raw();
    // The remainder stays below the size: 17 with 5 pictures gives index 2.
    const size_t index = static_cast<size_t>(random) % pictures.size();
    engine::log("rand(): %ld, index : %zu", random, index);
    engine::log("loading image url: %s", pictures[index].iLoadingImageURL);
    img->setPicture(pictures[index].iLoadingImageURL);
    // Read after setPicture(), so that visit() waits for this picture too.
    asked_ = engine::picturesAskedFor();

    constexpr float pictureRatio = 1.7777778f;  // 16:9
    const engine::Size window = engine::Director::get().winSize();
    const float ratio = window.width / window.height;
    // A 2000 x 1000 window has ratio 2 and scales the picture by 1.125; narrower windows leave it
    // unscaled.
    if (ratio > pictureRatio) img->setScale(ratio / pictureRatio);
}
