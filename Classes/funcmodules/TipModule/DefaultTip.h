#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// The tooltip that closes at the next touch.
class DefaultTip : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static DefaultTip* getInstance();
    bool init() override;

    // Without an anchor it stays where it is.
    void show(std::string_view text, engine::Node* anchor, float width, engine::Align align, float offset);
    void close();

private:
    void onAniClose() { removeFromParent(); }

    engine::Weak<engine::TextLabel> infoTf;
    engine::Weak<engine::NineSlice> bg;
    engine::Ref<LayoutUI> root_;
};
