#pragma once

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/layer/ItemOrder.h"
#include "Classes/framework/layer/LayerItem.h"

class MapMgr;
class SceneLayer;

enum MapMgrTypeEnum { MAP_TOWN = 0, MAP_GUILD = 1, MAP_DISPLAY_STAND = 2 };

// Holds the items of a map, in the order in which they hide each other. It keeps no item alive.
class MapItemLayer : public BaseLayer {
public:
    static MapItemLayer* create(int type, bool guild);
    bool init(int type, bool guild);

    // With `check`, the item marks its tiles. True also when they were taken; a large building of the player's own
    // town then looks for a free spot nearby and asks the server to move there.
    virtual bool addItem(LayerItem* item, bool check);
    bool removeItem(LayerItem* item, bool clearTiles);
    bool removeItemByTag(int tag, bool clearTiles);
    // Moves the item, but neither frees its old tiles nor updates which items hide which: callers do both.
    bool moveItem(LayerItem* item, engine::Point tilePos, bool check);
    void refreshItemZOrder(LayerItem* item, bool reapply);
    void sortAllItemZOrder() { order_.applyZ(); }
    void setItemTop(LayerItem* item);
    bool hasLayerItem(LayerItem* item) const;
    std::vector<LayerItem*> getArrItem() const { return order_.items(); }
    LayerItem* itemAt(engine::Point point) const { return order_.at(point); }

    bool isInLongPress();
    void removeLongPressTimer();
    void setSceneLayer(SceneLayer* sceneLayer, MapMgrTypeEnum kind);

protected:
    int singleTouchPriority() const override { return 5; }
    void take(LayerItem* item, int z);

    ItemOrder<LayerItem> order_;

private:
    MapMgr* map() const;
    bool findFreeSpot(LayerItem* item);
    void sendPendingMove();

    SceneLayer* sceneLayer_ = nullptr;
    int nextTag_ = 1;
    bool guild_ = false;
    engine::Point pendingSpot_;  // (0, 0) = none
};

// Places its items by slot, ten in a row, instead of by tile.
class DisplayStandMapItemLayer : public MapItemLayer {
public:
    static DisplayStandMapItemLayer* create(int type);
    using MapItemLayer::addItem;
    bool addItem(LayerItem* item, int slot, int extra);
    using MapItemLayer::removeItem;
    bool removeItem(LayerItem* item);
    void setAllMapItemOpac(int opacity);
};
