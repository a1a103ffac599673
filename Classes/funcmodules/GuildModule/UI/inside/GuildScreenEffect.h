#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/core/Layer.h"

// An animation over the whole screen, which stays free for the player's fingers. It goes by itself at its end, or
// with its scene. A second call begins anew.
class GuildScreenEffect : public engine::Layer, public LayoutOwner {
public:
    void Show(bool show);
    void onExit() override;

protected:
    explicit GuildScreenEffect(const char* sound) : sound_(sound) {}

    static const LayoutBinding ending;

private:
    void finish();

    const char* sound_;
    engine::Ref<LayoutUI> tree_;
};

// Flowers rain down on everybody.
class GuildFlowerAnimationDialog : public GuildScreenEffect {
public:
    static const LayoutBinding layout;
    GuildFlowerAnimationDialog() : GuildScreenEffect("") {}
    const LayoutBinding& layoutBinding() const override { return layout; }
};

// The animation for gold from the money tree.
class GuildGoldAnimationEffect : public GuildScreenEffect {
public:
    static const LayoutBinding layout;
    GuildGoldAnimationEffect() : GuildScreenEffect("sound/ShakeMoneyTree.mp3") {}
    const LayoutBinding& layoutBinding() const override { return layout; }
};
