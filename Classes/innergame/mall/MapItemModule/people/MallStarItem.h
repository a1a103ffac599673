#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"

// A customer's star in the HUD: it lights up when his heart arrives.
class MallStarItem : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static MallStarItem* create() { return engine::make<MallStarItem>(); }
    bool init();

    void turn(bool lit);
    bool getIsOn() const { return isOn_; }

private:
    engine::Weak<LayoutUI> root_;
    bool isOn_ = false;
};
