#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"

// A number on a button: red when there is something, else grey.
class NumberSignal : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static NumberSignal* create() { return engine::make<NumberSignal>(); }
    bool init() override;
    void SetNumber(int number);

private:
    engine::Weak<engine::Node> redBg, GreyBg;
    engine::Weak<engine::FontLabel> tfNumber;
};
