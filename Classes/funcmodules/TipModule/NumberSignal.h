#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// The number on a button that says how much waits behind it: red, or grey when there is nothing.
class NumberSignal : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static NumberSignal* create() { return engine::make<NumberSignal>(); }
    bool init();
    // On a HUD's button: made once, and kept by the holder.
    static void showIn(engine::Node* holder, int number);

    void SetNumber(int number);

private:
    engine::Weak<engine::Sprite> redBg, GreyBg;
    engine::Weak<engine::Label> tfNumber;
};
