#pragma once

#include "engine/draw/Sprite.h"

class MapItem;

// The buttons over a selected building: confirm, cancel, sell, turn, put into the bag.
class FunctionMenu : public engine::Sprite {
public:
    static FunctionMenu* getInstance();

    void setInfo(MapItem* item, int operationStatus);
    void close();
    engine::Rect getRect();                          // of the buttons, in the parent's space
    void setMenuBtnEnable(int index, bool enabled);  // 0 is confirm
};
