#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

class ShopDialog : public engine::Object {
public:
    // The menu, its part and the building to open at; 0 for none.
    void showDialog(bool show, int menu, int subMenu, int buildingId);
    void setIsFromGuild(bool isFromGuild) { isFromGuild_ = isFromGuild; }

    // For the guide, on the screen; (0, 0) while they are hidden.
    engine::Point getMapExpandPagePos();
    engine::Point getPlantingPagePos();
    engine::Point getMenuItem8Pos();        // what is sold for a time
    engine::Point getSubClassBubbleItem();  // and there the chat bubbles
    engine::Point getBubble681001Item();    // and the first of them
    void SetTableViewLock(bool locked);     // the lists don't scroll

private:
    bool isFromGuild_ = false;
};
