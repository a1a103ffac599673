#pragma once

#include "engine/draw/Sprite.h"

// A look of ships, as the shipyard draws it.
//     picture_ = ShipLook::createIn(iconHolder);
//     picture_->show(stage->iPicID, ship.dwShipID);
class ShipLook : public engine::Sprite {
public:
    static ShipLook* createIn(engine::Node* holder);
    // In the middle of its parent and never larger than it. Without a picture of that look it is that ship's own.
    void show(int look, uint32_t shipId);
};
