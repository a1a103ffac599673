#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"

// Stands in place of the login view while no platform's server runs.
class StoppingServerView : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    static StoppingServerView* create() { return engine::make<StoppingServerView>(); }
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool init();

private:
    void pressLink();
};
