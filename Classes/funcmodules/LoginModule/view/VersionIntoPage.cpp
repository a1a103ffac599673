/*
 * Shows the news of one version as pages to turn, each with a text, and lets the player go on once
 * the last page has been reached. Show(true) makes the instance if needed, and open() finds the
 * version's record, builds the window on first use and gives the page count to the scroll layer.
 * That layer calls update() after each scroll, which sets the texts and buttons for the current
 * page. The start button drops the instance and fires closeVersionInto.
 */
#include "Classes/funcmodules/LoginModule/view/VersionIntoPage.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/Escape.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/VersionIntoConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Format.h"
#include "engine/device/Input.h"

const LayoutBinding VersionIntoPage::layout{
    "panelVersionIntroLayer",
    "UI/Panel/panelGuide/panelVersionIntro.ccbi",
    {member<&VersionIntoPage::listHolder>("listHolder"), member<&VersionIntoPage::btnPre>("btnPre"),
     member<&VersionIntoPage::btnNext>("btnNext"), member<&VersionIntoPage::btnStart>("btnStart"),
     member<&VersionIntoPage::npcGroup>("npcGroup"), member<&VersionIntoPage::bubbleGroup>("bubbleGroup"),
     member<&VersionIntoPage::tfInfo>("tfInfo"), member<&VersionIntoPage::tfPage>("tfPage")},
    {button<&VersionIntoPage::pressPre>("pressPre"), button<&VersionIntoPage::pressNext>("pressNext"),
     button<&VersionIntoPage::pressStart>("pressStart")}};

using UIUtil::SetVisible;

namespace {

// Lower than the layer's own 0, so the buttons get a touch before the layer, whose touchBegan()
// takes every one.
constexpr int buttonPriority = -1;
engine::Ref<VersionIntoPage> instance;

}  // namespace

VersionIntoPage* VersionIntoPage::GetInstance() {
    if (!instance) instance = new VersionIntoPage;
    return instance;
}

VersionIntoPage::VersionIntoPage() {
    Layer::init();
    setTouchEnabled(true);
    leaveWithEscape(this, [this] {
        // Escape does what the player would press: it turns the pages until the start button
        // shows, then starts.
        engine::tap(btnStart->visible() ? btnStart.get() : btnNext.get());
        return true;
    });
}

void VersionIntoPage::Show(bool show, int version) {
    if (show) return GetInstance()->open(version);
    if (instance) instance->removeFromParent();
    instance = nullptr;
}

void VersionIntoPage::pressStart() {
    DeafSpot::underFinger();  // the HUD's buttons lie there
    Show(false, 0);
    fire("closeVersionInto");
}

bool VersionIntoPage::isShown() {
    return instance && instance->parent();
}

const tagVersionInto_Client* VersionIntoPage::record() const {
    return config<VersionIntoConfigData>().GetVersionIntoConfigByVersion(VersionScrollLayer::major, version_);
}

void VersionIntoPage::open(int version) {
    version_ = version;
    const tagVersionInto_Client* news = record();
    // Returns before anything is built or added, so a new instance stays out of the scene and
    // isShown() stays false.
    if (!news || news->iPageNum < 1) return;
    if (!root_) build();
    if (!pages_) return;
    // Taken out first because the page may still be in the loading layer from an earlier call, and
    // a node can have only one parent.
    removeFromParent(false);
    layers()->getLoadingLayer()->addChild(this, -1);  // seen once the loading page has gone
    pages_->setPages(version, news->iPageNum);
    // Fills in the page at once, without waiting for a scroll to end.
    update();
}

void VersionIntoPage::build() {
    root_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (!root_) return;
    addChild(root_);
    pages_ = VersionScrollLayer::create(listHolder->contentSize(), {this, &VersionIntoPage::update});
    listHolder->addChild(pages_);
    // The Weak members are bound by CreateLayoutSkin(), so this can only follow it.
    for (engine::Button* button : {btnPre.get(), btnNext.get(), btnStart.get()}) {
        button->setTouchPriority(buttonPriority);
    }
}

void VersionIntoPage::registerWithTouchDispatcher() {
    auto& touches = engine::TouchDispatcher::get();
    touches.add(this, this, 0, true);
    touches.addCover(this);
}

void VersionIntoPage::onExit() {
    engine::TouchDispatcher::get().removeCover(this);
    Layer::onExit();
}

void VersionIntoPage::update() {
    const tagVersionInto_Client* news = record();
    if (!news) return;
    // Pages count from 0 here and from 1 on screen: with three pages the last is page 2, shown as
    // "3/3".
    const int page = pages_->getCurPage(), last = news->iPageNum - 1;
    // Remembered by version for as long as the instance lives, so the start button stays when the
    // player turns back. A version with one page has it at once.
    if (page == last) readToEnd_.insert(version_);

    // A page without text hides the speaker along with the bubble.
    const std::string text = news->aszPage[page];
    SetVisible(npcGroup, !text.empty());
    SetVisible(bubbleGroup, !text.empty());
    tfInfo->setText(text);
    tfPage->setText(engine::formatText("%d/%d", {page + 1, news->iPageNum}));
    SetVisible(btnPre, page > 0);
    SetVisible(btnNext, page < last);
    SetVisible(btnStart, readToEnd_.contains(version_));
}
