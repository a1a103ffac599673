#pragma once

#include "engine/draw/Sprite.h"

// The title of a player who placed in the community's ranking.
class CommunityRankIcon : public engine::Sprite {
public:
    static CommunityRankIcon* create() { return engine::make<CommunityRankIcon>(); }

    void setCommunityValue(int gender, int rank);  // a rank without a title shows nothing
};
