#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

// Something on a map, behind its picture.
class BaseItem : public engine::Object {
public:
    virtual int getBaseItemType() { return 0; }
    // Marks and frees the item's footprint on the tile grid.
    virtual void setTileState(engine::Point, engine::Size) {}
    virtual void clearTileState(engine::Point, engine::Size) {}
};
