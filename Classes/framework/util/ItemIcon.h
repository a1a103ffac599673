#pragma once

#include "engine/draw/Sprite.h"

// An item's icon in a holder of a layout: in its middle, as large as fits. One sprite shows one item after the
// other.
class ItemIcon {
public:
    void show(engine::Node* holder, int itemId);
    void show(engine::Node* holder, std::string_view picture);  // shows this picture instead of an item's
    void clear();
    engine::Sprite* sprite() const { return sprite_; }  // null before anything was shown

private:
    engine::Weak<engine::Sprite> sprite_;  // the layout's tree owns it
};
