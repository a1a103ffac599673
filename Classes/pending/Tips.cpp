/*
 * Builds the text tip and the number badge from their layouts, and gives the prosperity and float
 * tips simple bodies. DefaultTip is one shared layer: show fills it, puts it on the tip layer and
 * listens for a touch, which leads to close and the animation out.
 */
#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "Classes/funcmodules/TipModule/FloatTipDown.h"
#include "Classes/funcmodules/TipModule/FloatTipUp.h"
#include "Classes/funcmodules/TipModule/NumberSignal.h"
#include "Classes/funcmodules/TipModule/ProsperityTip.h"
#include "Classes/pending/NotBuiltYet.h"

// The strings must match the names in the layout file, since members and the callback are bound by
// name.
const LayoutBinding DefaultTip::layout{"CommonTip_upLayer",
                                       "UI/InnerGame/Tip/CommonTip_up.ccbi",
                                       {member<&DefaultTip::infoTf>("infoTf"), member<&DefaultTip::bg>("bg")},
                                       {callFunction<&DefaultTip::onAniClose>("quitAniEnd")}};

DefaultTip* DefaultTip::getInstance() {
    // The static Ref keeps the tip alive while it has no parent, between two showings.
    static const engine::Ref<DefaultTip> tip = engine::make<DefaultTip>();
    return tip;
}
bool DefaultTip::init() {
    if (!Layer::init()) return false;
    // The skin binds infoTf and bg, which show uses without a test, so init has to succeed first.
    root_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    addChild(root_);
    return true;
}
void DefaultTip::show(std::string_view text, engine::Node*, float width, engine::Align align, float) {
    infoTf->setText(text);
    infoTf->setAlign(align);
    // The width leaves 20 on either side and the height of 0 leaves the text free to wrap. At a
    // width of 300 the text gets 260; if it then is 50 high, the background becomes 300 by 90. The
    // background must therefore be sized after text and dimensions are set.
    infoTf->setDimensions({width - 40, 0});
    bg->setPreferredSize({width, infoTf->contentSize().height + 40});
    // The shared tip may still be showing from an earlier call, so it leaves its old parent before
    // it is added again.
    removeFromParent();
    LayerManager::getInstance()->getTipLayer()->addChild(this);
    root_->run("in");
    EventDispacher::getInstance()->addEvent(this, {this, &DefaultTip::close}, "touchWindow");
}
void DefaultTip::close() {
    // Stops listening first, so that further touches do not start the closing animation again.
    EventDispacher::getInstance()->removeEvent(this, "touchWindow");
    if (parent()) root_->run("out");
}

ProsperityTip* ProsperityTip::getInstance() {
    return singleton<ProsperityTip>();
}
void ProsperityTip::show(engine::Node*, bool) {
    notBuiltYet("ProsperityTip::show");
}
void ProsperityTip::close() {}

FloatTipUp* FloatTipUp::create(int, int, bool) {
    return engine::make<FloatTipUp>();
}
void FloatTipUp::show(bool) {}
FloatTipDown* FloatTipDown::create(int, int) {
    return engine::make<FloatTipDown>();
}
void FloatTipDown::show(bool) {}

const LayoutBinding NumberSignal::layout{
    "numberTipLayer",
    "UI/Panel/common/numberTip.ccbi",
    {member<&NumberSignal::redBg>("redBg"), member<&NumberSignal::GreyBg>("GreyBg"),
     member<&NumberSignal::tfNumber>("tfNumber")},
    {}};

bool NumberSignal::init() {
    if (!Layer::init()) return false;
    addChild(LayoutUiUtil::CreateLayoutSkin(layout, this));
    // Must follow the skin, as SetNumber uses the members that the layout binds.
    SetNumber(0);
    return true;
}
void NumberSignal::SetNumber(int number) {
    // Exactly one background is visible: 1 and above show the red one, 0 and below the grey one.
    redBg->setVisible(number >= 1);
    GreyBg->setVisible(number < 1);
    tfNumber->setText(std::to_string(number));
}
