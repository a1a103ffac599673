#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/core/Layer.h"

// A small menu about a person. A touch outside closes it, and still reaches what lies there.
class GuildTipLayer : public engine::Layer, public LayoutOwner {
public:
    bool init(engine::Point place);  // `place` is in the world; the menu stays on the screen
    bool isShow() const;
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch* touch) override;

protected:
    static const LayoutBinding members;
    virtual void _initUI();

private:
    bool _inTips(engine::Point place) const;  // in the layer

    engine::Ref<LayoutUI> layoutRoot_;
    engine::Weak<engine::Node> menuGroup;
};
