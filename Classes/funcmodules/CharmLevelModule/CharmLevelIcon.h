/*
 * Declares a sprite that stays empty after create until setCharmValue gives it a row, and that can
 * be given another row at any time.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/draw/Sprite.h"

struct tagCharmLevel_Client;

// The badge of a player's charm level.
class CharmLevelIcon : public engine::Sprite, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static CharmLevelIcon* create() { return engine::make<CharmLevelIcon>(); }

    void setCharmValue(const tagCharmLevel_Client* level);  // null clears it

private:
    void showEffect(int number);

    engine::Weak<engine::Node> effectHolder;
    // Also tells whether the skin has been built: setCharmValue creates it while this is empty.
    engine::Weak<engine::FontLabel> tfLevel;
    engine::Weak<engine::Sprite> imgTitle;
    // Set only for levels with an animation.
    engine::Weak<engine::Sprite> effect_;
};
