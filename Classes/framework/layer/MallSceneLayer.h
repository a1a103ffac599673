#pragma once

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/layer/ItemOrder.h"
#include "Classes/framework/layer/LayerItem.h"

class MallSceneLayer;

enum MALL_TOUCH_STATE {
    MALL_TOUCH_NORMAL = 1,
    MALL_TOUCH_LAYOUT = 2,
    MALL_TOUCH_TRADING = 3,
    MALL_TOUCH_WORKING = 4
};

// Holds the items of the mall's map, in the order in which they hide each other. It keeps no item alive.
class MallMapItemLayer : public BaseLayer {
public:
    static MallMapItemLayer* create(int type, MallSceneLayer* sceneLayer);
    bool init(int type, MallSceneLayer* sceneLayer);

    using BaseLayer::setTouchState;
    void setTouchState(MALL_TOUCH_STATE type);
    const std::vector<MallLayerItemImage*>& getArrItem() const { return order_.items(); }
    void clearArrItems() { order_.clear(); }
    MallLayerItemImage* itemAt(engine::Point point) const { return order_.at(point); }

    // With `check`, the item is added only where its tiles are free, and marks them as taken.
    bool addItem(MallLayerItemImage* image, bool check);
    bool removeItem(MallLayerItemImage* image, bool clearTiles);
    bool moveItem(MallLayerItemImage* image, engine::Point tilePos, bool check);
    void refreshItemZOrder(MallLayerItemImage* image, bool reapply);
    void sortAllItemZOrder() { order_.applyZ(); }
    void setItemTop(MallLayerItemImage* image);

    bool isInLongPress() { return getTouchState()->isInLongPress(); }
    void removeLongPressTimer() { getTouchState()->removeLongPressTimer(); }

protected:
    int singleTouchPriority() const override { return 5; }

private:
    bool isChild(MallLayerItemImage* image) const;
    MallSceneLayer* sceneLayer_ = nullptr;
    ItemOrder<MallLayerItemImage> order_;
    int nextTag_ = 1;
};

// The root of the mall's map. Its touch states follow the operation status.
class MallSceneLayer : public BaseLayer {
public:
    static MallSceneLayer* create(int type);
    bool init(int type);

    BaseLayer* getMapLayer() const { return mapLayer_; }
    MallMapItemLayer* getMapItemLayer() const { return itemLayer_; }
    BaseLayer* getDropLayer() const { return dropLayer_; }
    void setActive(bool active) { active_ = active; }
    bool getActive() const { return active_; }
    void move(engine::Point position) { setPosition(position); }
    void setTouchItem(MallLayerItemImage* item) { touchItem_ = item; }
    MallLayerItemImage* getTouchItem() const { return touchItem_; }
    void setSelectedItem(MallLayerItemImage* item);
    MallLayerItemImage* getSelectedItem() const { return selectedItem_; }

private:
    void operationChanged(engine::Object* payload);

    engine::Ref<BaseLayer> mapLayer_, dropLayer_;
    engine::Ref<MallMapItemLayer> itemLayer_;
    engine::Ref<MallLayerItemImage> touchItem_, selectedItem_;
    bool active_ = false;
};
