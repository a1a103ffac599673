#pragma once

#include <vector>

#include "engine/draw/Sprite.h"

class BaseItem;

// The hit test of item pictures, with the touch polygons of the hit-range lists.
bool pt_in_poly(const std::vector<engine::Point>& vertices, engine::Point p);
// Whether the point, seen from the node's parent, is on any picture in the node: balloons have badges that stick
// out.
bool isOnPicture(const engine::Node& node, engine::Point point);

// The base of everything that stands on the town, guild and display-stand maps.
class LayerItem : public engine::Sprite {
public:
    virtual void setSelected(bool selected) { selected_ = selected; }
    virtual bool getSelected() { return selected_; }
    virtual engine::Rect getRect() { return boundingBox(); }
    virtual int getItemType() { return itemType_; }
    virtual void move(engine::Point position) { setPosition(position); }
    virtual void setTileIndex(int index);
    virtual void setTilePos(engine::Point position);
    virtual int getTileIndex() { return tileIndex_; }
    virtual engine::Point getTilePos() { return tilePos_; }
    virtual engine::Size getTileSize() { return tileSize_; }  // width in x, depth in y
    virtual void setAlpha(float alpha) { setOpacity(static_cast<uint8_t>(static_cast<int>(alpha))); }
    virtual void setTileSize(engine::Size size) { tileSize_ = size; }
    virtual void rotate() {}
    virtual void reset();
    virtual bool finalize() { return true; }
    virtual int getLayerOrder() { return 0; }
    virtual bool canDrag() { return true; }
    virtual bool isInImage(engine::Point) { return true; }

    // What the picture shows, when it is that of a map item.
    virtual BaseItem* getBaseItem() { return nullptr; }

protected:
    int itemType_ = 0;

private:
    bool selected_ = false;
    int tileIndex_ = 0;
    engine::Point tilePos_;
    engine::Size tileSize_;
};

// The base of everything that stands on the mall's map.
class MallLayerItemImage : public engine::Sprite {
public:
    virtual bool isInImage(engine::Point) { return false; }
    virtual bool canDrag() { return true; }
    virtual void setSelected(bool selected) { selected_ = selected; }
    virtual bool getSelected() { return selected_; }
    virtual void reset();
    virtual bool finalize();
    virtual void setTileIndex(int index);
    virtual void setTilePos(engine::Point position);
    virtual int getTileIndex() { return tileIndex_; }
    virtual engine::Point getTilePos() { return tilePos_; }
    virtual void setTileSize(engine::Size size) { tileSize_ = size; }
    virtual engine::Size getTileSize() { return tileSize_; }
    virtual bool isTileValid(engine::Point tilePos, engine::Size tileSize);
    virtual void setTileState(engine::Point, engine::Size) {}
    virtual void clearTileState(engine::Point, engine::Size) {}
    virtual int getLayerOrder() { return 0; }
    virtual void move(engine::Point position) { setPosition(position); }
    virtual void setAlpha(float alpha) { setOpacity(static_cast<uint8_t>(static_cast<int>(alpha))); }
    virtual engine::Rect getRect() { return boundingBox(); }
    virtual void rotate() {}

    // Whether its mall item may stand there; a picture without one may not.
    virtual bool canBePlaced(engine::Point) { return false; }
    int getItemType() const { return itemType_; }

protected:
    int itemType_ = 0;

private:
    bool selected_ = false;
    int tileIndex_ = -1;
    engine::Point tilePos_;
    engine::Size tileSize_;
};
