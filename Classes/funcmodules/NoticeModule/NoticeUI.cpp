/*
 * Runs a notice's text through a strip on the banner layer. ShowNotice slides the strip in, scroll
 * moves the text on until its passes are used up, and the closing animation ends in onAniClose,
 * which tells NoticeMgr to go on.
 */
#include "Classes/funcmodules/NoticeModule/NoticeUI.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/Banner.h"
#include "Classes/funcmodules/NoticeModule/NoticeMgr.h"
#include "data/Texts.h"

using namespace engine;

namespace {

constexpr int parameterPasses = 77, parameterSpecialPasses = 78;
constexpr float speed = 100;     // points a second
constexpr float firstPause = 2;  // seconds in which the beginning can be read

}  // namespace

const LayoutBinding NoticeUI::layout{
    "broadcastLayer",
    "UI/MainUI/Broadcast.ccbi",
    {member<&NoticeUI::maskHolder>("maskHolder"), member<&NoticeUI::tfInfo>("tfInfo")},
    {callFunction<&NoticeUI::onAniClose>("quitAniEnd")}};

bool NoticeUI::init() {
    Layer::init();
    layoutRoot_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (!layoutRoot_) return false;
    addChild(layoutRoot_);
    // Holds the label while it has no parent, between leaving the layout and joining the scroll
    // view.
    const Ref<TextLabel> text = tfInfo.get();
    text->removeFromParent();
    window_ = ScrollView::create(maskHolder->contentSize());
    window_->setDirection(Direction::horizontal);
    window_->setTouchEnabled(false);
    window_->container()->addChild(text);
    text->setPosition({});
    maskHolder->addChild(window_);
    return true;
}

void NoticeUI::ShowNotice(bool show, bool normal, std::string_view text) {
    if (!show) {
        // Stops the scrolling first, or it would start the closing again during the animation.
        unschedule("scroll");
        layoutRoot_->run("out");
        return;
    }
    passes_ = gameParameter(normal ? parameterPasses : parameterSpecialPasses);
    tfInfo->setColour(normal ? Colour{81, 40, 16} : Colour{219, 21, 0});
    tfInfo->setText(text);
    // A node can have only one parent, so the strip leaves the old one before it is added again.
    removeFromParent(false);
    setVisible(true);
    layers()->getBannerLayer()->addChild(this);
    layoutRoot_->run("in");
    startAnew();
}

void NoticeUI::onEnter() {
    Layer::onEnter();
    startAnew();
}

void NoticeUI::startAnew() {
    window_->setContentOffset({});
    keepOffWindows(this, maskHolder->parent());
    schedule("scroll", {this, &NoticeUI::scroll}, 0, forEver, firstPause);
}

void NoticeUI::scroll(float dt) {
    keepOffWindows(this, maskHolder->parent());
    const float x = window_->contentOffset().x;
    // A text 300 points wide leaves the view on the left after about three seconds. Then a pass is
    // counted, and a further one enters from the right edge.
    if (x > -tfInfo->contentSize().width) return window_->setContentOffset({x - speed * dt, 0});
    if (--passes_ < 1) return ShowNotice(false, true, {});
    window_->setContentOffset({window_->viewSize().width - 5, 0});
}

void NoticeUI::onAniClose() {
    // The manager's reference keeps the strip alive for the next notice.
    removeFromParent();
    NoticeMgr::GetInstance()->CloseAndPlayNextNotice();
}
