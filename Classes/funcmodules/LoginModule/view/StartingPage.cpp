/*
 * Plays a comic of four pictures over the loading layer and hands over to the home screen's cloud
 * effect at its end. show() builds the layout, runs timeline tl1 and loads the second picture;
 * from then on each touch or Escape goes through _comeToNext(), which runs the next timeline and
 * loads the picture after that. onLastImg() sets ended_, and the next touch then starts the clouds
 * and closes the page. close() puts step_ and ended_ back, so the shared instance can be shown
 * again.
 */
#include "Classes/funcmodules/LoginModule/view/StartingPage.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/Escape.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "engine/core/Singleton.h"
#include "engine/device/Files.h"
#include "engine/draw/ComingPictures.h"

const LayoutBinding StartingPage::layout{
    "OpenComicLayer",
    "UI/OpenComic/openComic.ccbi",
    {member<&StartingPage::bgBlack>("bgBlack"), member<&StartingPage::img>("img")},
    {callFunction<&StartingPage::onLastImg>("onLastImg")}};

namespace {

constexpr int beforeAllOthers = -11, pictures = 4;

}  // namespace

StartingPage* StartingPage::getInstance() {
    return singleton<StartingPage>();
}

StartingPage::StartingPage() {
    Layer::init();
    setTouchEnabled(true);
    leaveWithEscape(this, [this] { return touchBegan(nullptr); });
}

void StartingPage::show() {
    // A page that already hangs in a layer is left as it is, so a second call can't restart the
    // comic midway.
    if (parent()) return;
    root_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (!root_) return;
    addChild(root_);
    BaseLayer* loading = layers()->getLoadingLayer();
    if (img->contentSize().height > 0) img->setScale(loading->contentSize().height / img->contentSize().height);
    loading->addChild(this);
    root_->run("tl1");
    askForNext();
}

// Loads the next picture while the player looks at this one. After the last one come the clouds.
void StartingPage::askForNext() {
    // step_ counts from 0 and file names from 1, so at step_ 0 this loads comic2.jpg, at 2
    // comic4.jpg, and at 3 the clouds.
    const bool isLast = step_ == pictures - 1;
    const std::string next =
        isLast ? "UI/MainSence/cloud.png" : "UI/OpenComic/comic" + std::to_string(step_ + 2) + ".jpg";
    next_ = engine::Files::get().exists(next) ? engine::TextureCache::get().add(next) : nullptr;
}

void StartingPage::registerWithTouchDispatcher() {
    auto& touches = engine::TouchDispatcher::get();
    touches.add(this, this, beforeAllOthers, true);
    touches.addCover(this);
}

void StartingPage::onEnter() {
    Layer::onEnter();
    engine::beginHaste();
    // No touch gets past the comic to bring the HUD back, so the HUD doesn't go meanwhile.
    layers()->getAssistTouchLayer()->setLock(true);
}

void StartingPage::onExit() {
    engine::endHaste();
    layers()->getAssistTouchLayer()->setLock(false);
    engine::TouchDispatcher::get().removeCover(this);
    Layer::onExit();
}

void StartingPage::visit(const engine::Transform& parentModelView) {
    const engine::Patience isWhole;
    Layer::visit(parentModelView);
}

bool StartingPage::touchBegan(engine::Touch*) {
    _comeToNext();
    return true;
}

void StartingPage::_comeToNext() {
    // Touches during the last animation only raise step_ beyond 3 and change nothing, so the comic
    // can't be left before ended_ is set.
    if (ended_) {
        MainUIMgr::getInstance()->PlayFirstHomeCloudEffect();
        close();
    } else if (++step_ < pictures) {
        const bool isLast = step_ == pictures - 1;
        root_->run("tl" + std::to_string(step_ + 1),
                   isLast ? engine::Callback<>(this, &StartingPage::onLastImg) : nullptr);
        // Must come before removeUnused(): next_ then holds the coming picture.
        askForNext();
        // Frees the picture before, which is as large as the screen.
        engine::TextureCache::get().removeUnused();
    }
}

void StartingPage::close() {
    removeFromParent();
    if (root_) root_->removeFromParent();
    root_ = nullptr;
    next_ = nullptr;
    ended_ = false;
    step_ = 0;
}
