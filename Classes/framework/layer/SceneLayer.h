#pragma once

#include "Classes/framework/layer/MapItemLayer.h"

// The root of a map, which the player's fingers move and zoom: ground, effects, items, and what falls from them.
class SceneLayer : public BaseLayer {
public:
    static SceneLayer* create(int type);
    bool init(int type);

    BaseLayer* getMapLayer() const { return mapLayer_; }
    MapItemLayer* getMapItemLayer() const { return itemLayer_; }
    BaseLayer* getDropLayer() const { return dropLayer_; }
    void setActive(bool active) { active_ = active; }  // whether its scene is on the screen
    bool getActive() const { return active_; }

    void move(engine::Point position) { setPosition(position); }
    void setCurTouchItem(LayerItem* item) { touchItem_ = item; }
    LayerItem* getCurTouchItem() const { return touchItem_; }
    void setSelectedItem(LayerItem* item);  // it is drawn above all others
    LayerItem* getSelectedItem() const { return selectedItem_; }
    // Glides until `point` lies at `aim` on the screen, then zooms to 1.8 about it.
    void moveToAimPos(engine::Point point, engine::Point aim);

    void onFrame(float dt) override;

protected:
    virtual BaseTouchState* createTouchState();
    virtual MapItemLayer* createItemLayer();
    virtual MapMgrTypeEnum mapKind() const { return MAP_TOWN; }

private:
    void startZoom(engine::Point pivot);

    engine::Ref<BaseLayer> mapLayer_, dropLayer_;
    engine::Ref<MapItemLayer> itemLayer_;
    engine::Ref<LayerItem> touchItem_, selectedItem_;
    engine::Point zoomPivot_;  // in this layer's space
    bool active_ = false, zooming_ = false;
};

class GuildSceneLayer : public SceneLayer {
public:
    static GuildSceneLayer* create(int type) { return engine::make<GuildSceneLayer>(type); }
    void onEnter() override;

protected:
    BaseTouchState* createTouchState() override;
    MapItemLayer* createItemLayer() override;
    MapMgrTypeEnum mapKind() const override { return MAP_GUILD; }
};

class DisplayStandSceneLayer : public SceneLayer {
public:
    static DisplayStandSceneLayer* create(int type) { return engine::make<DisplayStandSceneLayer>(type); }
    void updataSceneScale();  // fits the map's scale to the stand's present size
    DisplayStandMapItemLayer* getDisplayStandMapItemLayer() const;

protected:
    BaseTouchState* createTouchState() override;
    MapItemLayer* createItemLayer() override;
    MapMgrTypeEnum mapKind() const override { return MAP_DISPLAY_STAND; }
};
