/*
 * Loads the pulsing mark and moves it to whichever list is asked for; if its layout can't be made,
 * the mark stays an empty layer.
 */
#include "Classes/funcmodules/ShopModule/UI/ShopBreatheEffect.h"

const LayoutBinding ShopBreatheEffect::layout{
    "panelShopItem_effectLayer", "UI/Panel/panelShop/panelShopItem_effect.ccbi", {}, {}};

bool ShopBreatheEffect::init() {
    Layer::init();
    effect_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (effect_) addChild(effect_);
    return true;
}

void ShopBreatheEffect::pulseOver(engine::Node* list) {
    removeFromParent();
    list->addChild(this);
    if (effect_) effect_->run("in");
}
