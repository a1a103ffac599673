/*
 * Declares a bubble whose layout supplies the nodes and whose two setters change goods and count
 * independently of each other.
 */
#pragma once

#include <vector>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/core/Layer.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/ProgressBar.h"

// The bubble over a customer's head: which goods he wants, and how many still.
class CustomerTopTip : public engine::Node, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static CustomerTopTip* create() { return engine::make<CustomerTopTip>(); }
    bool init();

    void setGoodsType(const std::vector<int>& types);
    void setValue(int left, int total);

private:
    engine::Weak<engine::Sprite> bg1, bg2, bg3, barBar;
    engine::Weak<engine::Node> iconHolder, barHolder;
    engine::Weak<engine::Label> tfNumber;
    // Made in init() from barBar and barHolder; setValue() still sets the number when there is no
    // bar.
    engine::Weak<engine::ProgressBar> bar_;
};
