#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/draw/Sprite.h"

class MapItem;

// A ring of buttons around a map item, always of the same size on the screen.
class ItemMenu : public engine::Sprite, public LayoutOwner {
public:
    bool init();

    MapItem* getTarget() const { return target_; }  // null while the menu isn't shown
    engine::Rect getRect();                         // of the buttons, in the parent's space

protected:
    void hangOver(MapItem* item);
    void letGo();

private:
    engine::Weak<MapItem> target_;
};
