#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"

// A mark that pulses over the good to which a guide leads the player.
class ShopBreatheEffect : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ShopBreatheEffect* create() { return engine::make<ShopBreatheEffect>(); }
    bool init();
    void pulseOver(engine::Node* list);  // pulses over the list's first cell
    LayoutUI* GetEffect() const { return effect_; }

private:
    engine::Ref<LayoutUI> effect_;
};
