#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/draw/Sprite.h"

// The title of a player who placed in the community's ranking.
class CommunityRankIcon : public engine::Sprite, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static CommunityRankIcon* create() { return engine::make<CommunityRankIcon>(); }

    void setCommunityValue(int gender, int rank);  // a rank without a title shows nothing
    void removeCommunityRankIcon();
    bool finalize();  // removes the animation

private:
    void _playAni(int gender);

    engine::Weak<engine::Node> communityTitleGroup, effectHolder;
    engine::Weak<engine::Sprite> iconCommintyGirl1, iconCommintyGirl2, iconCommintyGirl3, iconCommintyBoy1,
        iconCommintyBoy2, iconCommintyBoy3;
    engine::Weak<engine::Sprite> effect_;
};
