#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// Who wears the outfit that goes with an avatar's, above the button that asks for it. The next touch closes it.
class AvatarPairInfoPage : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static AvatarPairInfoPage* create() { return engine::make<AvatarPairInfoPage>(); }
    bool init();

    void setData(engine::Node* anchor, int avatarId, int gender);  // 1 male

    void onExit() override;
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch* touch) override;

private:
    engine::Weak<engine::Label> infoTf;
    engine::Weak<engine::Node> imgAvatarHolder;
    ItemIcon avatar_;
};
