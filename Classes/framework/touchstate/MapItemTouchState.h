#pragma once

#include "Classes/framework/layer/MapItemLayer.h"
#include "Classes/framework/touchstate/BaseTouchState.h"

// Finds the item under a finger, drags the selected one, and tells taps and long presses as named events.
class MapItemTouchState : public BaseTouchState {
public:
    static MapItemTouchState* create() { return engine::make<MapItemTouchState>(); }
    void setSceneLayer(SceneLayer* sceneLayer, MapMgrTypeEnum kind);

    bool finalize() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override { _endTouch(touch); }
    void onTouchCancelled(engine::Touch* touch) override;  // ends it without a tap
    void letGo() override;
    void onLongPress() override;
    bool isInLongPress() override { return timer_ > 0; }
    void removeLongPressTimer() override;

private:
    MapItemLayer* items() const;
    LayerItem* _getTouchSprite(engine::Touch* touch) const;
    void _endTouch(engine::Touch* touch);
    void tapped(LayerItem* item);
    bool stopTimer();  // stops the timer of the long press; false when none ran
    void tell(std::string_view event, LayerItem* item);

    SceneLayer* sceneLayer_ = nullptr;
    engine::Weak<LayerItem> touchSprite_, dragItem_;
    MapMgrTypeEnum kind_ = MAP_TOWN;
    int timer_ = -1;
    bool touching_ = false, moved_ = false;
};
