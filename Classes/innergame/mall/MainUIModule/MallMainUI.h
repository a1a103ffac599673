#pragma once

#include "engine/core/Layer.h"

// The HUD in the player's own mall.
class MallMainUI : public engine::Layer {
public:
    static MallMainUI* create() { return engine::make<MallMainUI>(); }

    // In the world; (0, 0) for what is not there.
    engine::Point getMeetGuestBtnPos();
    engine::Point getRestockBtnPos();
    engine::Point getShopBtnPos();

    void showGuildBoardEffect(bool shines);
    engine::Node* getStarHolder();  // for the running service, a star a customer; null while the HUD is hidden
};
