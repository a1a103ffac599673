/*
 * Loads the star's layout as its child and runs its lit or unlit animation, remembering which was
 * asked for last.
 */
#include "Classes/innergame/mall/MapItemModule/people/MallStarItem.h"

const LayoutBinding MallStarItem::layout{
    "mallMainUI_starItem_layer", "mall/UI/MainUI/mallMainUI_starItem.ccbi", {}, {}};

bool MallStarItem::init() {
    root_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (root_) addChild(root_);
    return root_;
}

void MallStarItem::turn(bool lit) {
    isOn_ = lit;
    root_->run(lit ? "ani" : "off");
}
