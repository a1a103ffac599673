/*
 * Builds a balloon's skin from its layout and hangs it in the balloon.
 */
#include "Classes/funcmodules/MapItemModule/tip/BaseItemTip.h"

void BaseItemTip::_createLayoutSkin(const LayoutBinding& layout, engine::Size size) {
    // Set first, since `layoutBinding` dereferences it and the skin is created for this owner.
    layout_ = &layout;
    size_ = size;
    skin_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (skin_) addChild(skin_);
}
