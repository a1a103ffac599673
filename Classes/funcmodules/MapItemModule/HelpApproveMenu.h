#pragma once

#include "engine/draw/Sprite.h"

class BaseItemImage;
class MapItem;

// The owner's answer to a friend who offers help: accept, refuse, or see who it is.
class HelpApproveMenu : public engine::Sprite {
public:
    static HelpApproveMenu* getInstance();

    void setInfo(MapItem* item, bool canRefuse);
    void show(BaseItemImage* image);
};
