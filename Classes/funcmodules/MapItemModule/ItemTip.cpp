/*
 * Shows a small balloon on the drop layer and takes it away after a delay or a tap elsewhere.
 * Showing fills in the texts, adds the tip to the layer and starts the timer; only then can putAt
 * shift it clear of the window's edges, because it needs a parent to measure against. Closing
 * plays an animation, and the tip leaves its layer when that ends.
 */
#include "Classes/funcmodules/MapItemModule/ItemTip.h"

#include <algorithm>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

const LayoutBinding ItemTip::layout{"ObjectTipLayer",
                                    "UI/InnerGame/Tip/ObjectTip.ccbi",
                                    {member<&ItemTip::name>("name"), member<&ItemTip::number>("number")},
                                    {callFunction<&ItemTip::onAniClose>("quitAniEnd")}};

ItemTip* ItemTip::getInstance() {
    return singleton<ItemTip>(&ItemTip::init);
}

bool ItemTip::init() {
    layoutRoot_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    if (layoutRoot_) addChild(layoutRoot_);
    return true;
}

void ItemTip::show(std::string_view itemName, std::string_view itemNumber) {
    name->setText(itemName);
    number->setText(itemNumber);
    _beforeShow();
}

void ItemTip::_beforeShow() {
    // The tip is shared and may still hang on the layer from the last time; it has to leave before
    // it is added again.
    removeFromParent();
    if (!layoutRoot_) return;
    DeafSpot::underFinger();  // it may have a button that pays
    layers()->getDropLayer()->addChild(this);
    layoutRoot_->run("in");
    // A repeat count of 0 makes the timer fire once.
    schedule("close", {this, &ItemTip::_onUpdateTimer}, 2, 0);
    EventDispacher::getInstance()->addEvent(this, &ItemTip::onClickMap, "ClickOtherArea");
}

void ItemTip::putAt(engine::Point place, float scale) {
    constexpr float side = 108, top = 104, bottom = 96;  // what the HUD covers at the window's edges
    // Place and scale are set before measuring, since the box in the window depends on both.
    setPosition(place);
    setScale(scale);
    if (!layoutRoot_ || !layoutRoot_->childCount() || !parent()) return;
    const engine::Size window = engine::Director::get().winSize();
    // The opening animation still scales the balloon, so its children are measured.
    const engine::Node& balloon = *layoutRoot_->children().front();
    const engine::Rect box = toWorld().apply(balloon.childrenBox());
    const auto into = [](float low, float length, float least, float most) {
        return std::max(least - low, std::min(0.f, most - low - length));
    };
    // With a window 1000 wide, the box must lie between 108 and 892. A box from 850 to 950 is
    // moved by -58, one from 60 to 160 by +48, and one already inside by 0. If it is too long for
    // the range, its lower edge wins.
    const engine::Point step{into(box.x, box.width, side, window.width - side),
                             into(box.y, box.height, bottom, window.height - top)};
    // The step is in window units, so it is added in world space and the sum is taken back into
    // the parent's.
    setPosition(parent()->fromWorld(parent()->toWorld(place) + step));
    constexpr float stillOnIt = 50;  // further away the tail points at the next building
    if (tail) tail->setVisible(step.length() < stillOnIt);
}

void ItemTip::stopTimer() {
    unschedule("close");
}

void ItemTip::close() {
    stopTimer();
    EventDispacher::getInstance()->removeEvent(this, "ClickOtherArea");
    if (layoutRoot_) layoutRoot_->run("out", {this, &ItemTip::onAniClose});
}
