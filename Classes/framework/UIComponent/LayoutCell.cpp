#include "Classes/framework/UIComponent/LayoutCell.h"

bool LayoutCell::init() {
    layoutRoot_ = LayoutUiUtil::CreateLayoutSkin(binding_, this);
    if (layoutRoot_) addChild(layoutRoot_);
    return true;  // a cell without its layout stays empty
}
