/*
 * Shows one of three bubbles above a thing and takes the whole tip off its parent once the closing
 * animation ends. show() picks the layout by kind and replaces the bubble before it; close()
 * starts the way out, which ends in _onQuitAniEnd(). They share isShowing_, which tells a late
 * callback that the tip has been shown again and must stay.
 */
#include "Classes/innergame/mall/MapItemModule/tip/MallTopItemTip.h"

#include "Classes/innergame/mall/MapItemModule/image/MallMapItemImage.h"

// Indexed by the kind itself, so the order here must follow the kinds.
const LayoutBinding MallTopItemTip::bubbles[] = {{"mallBubble_replenish_layer",
                                                  "mall/UI/InnerGame/Bubble/mallBubble_replenish.ccbi",
                                                  {},
                                                  {callFunction<&MallTopItemTip::_onQuitAniEnd>("quitAniEnd")}},
                                                 {"mallBubble_toRatate_layer",
                                                  "mall/UI/InnerGame/Bubble/mallBubble_toRotate.ccbi",
                                                  {},
                                                  {callFunction<&MallTopItemTip::_onQuitAniEnd>("quitAniEnd")}},
                                                 {"mallBubble_toMove_layer",
                                                  "mall/UI/InnerGame/Bubble/mallBubble_toMove.ccbi",
                                                  {},
                                                  {callFunction<&MallTopItemTip::_onQuitAniEnd>("quitAniEnd")}}};

const LayoutBinding& MallTopItemTip::layoutBinding() const {
    // kind_ is -1 until the first show(), which would index before the array.
    return bubbles[std::max<int>(kind_, MALL_TIP_RESTOCK)];
}

void MallTopItemTip::show(int kind) {
    if (isShowing_ && kind == kind_) return;
    if (bubble_) bubble_->removeFromParent();
    bubble_ = nullptr;
    // Must be set before the layout is created, as layoutBinding() reads it.
    kind_ = kind;
    isShowing_ = kind >= MALL_TIP_RESTOCK && kind <= MALL_TIP_MOVE;
    if (!isShowing_) return;
    bubble_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    if (!bubble_) return;
    addChild(bubble_);
    bubble_->run("in");
}

void MallTopItemTip::close() {
    // A second close() finds the flag down and doesn't start the animation again.
    if (!std::exchange(isShowing_, false)) return;
    if (bubble_) bubble_->run("out", {this, &MallTopItemTip::_onQuitAniEnd});
}

void MallTopItemTip::_onQuitAniEnd() {
    if (!isShowing_) removeFromParent();
}
