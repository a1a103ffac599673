#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// A balloon that tells what was gained: an item's picture and a number that rise and fade.
//     auto* balloon = FloatTipDown::create(itemId, 20);
//     holder->addChild(balloon);
//     balloon->show(true);
class FloatTip : public engine::Sprite, public LayoutOwner {
public:
    // With `tellHud` the HUD is told of the balloon, and can remove it when the player leaves.
    void show(bool tellHud);

protected:
    static const LayoutBinding members;  // of both layouts
    bool init(int itemId, std::string_view amount);
    virtual void enterHud() = 0;
    virtual void leaveHud() = 0;

private:
    void finish();

    engine::Ref<LayoutUI> layoutRoot_;
    engine::Weak<engine::Label> number;
    engine::Weak<engine::Node> iconHolder;
    bool inHud_ = false;
};
