#pragma once

#include "engine/core/Object.h"

class LayerItem;
class MapItem;

// What the player's fingers do to the town: they take a building in hand, move it, and press the buttons around
// it.
class MapItemTouch : public engine::Object {
public:
    void listen();  // to the item layer's touches
    void stopListening();

    void onDoMapItemOperation(int operation);  // a MapItemOperation on the building in hand
    // Whether the item in hand may stay where it is; its picture and buttons show that. False for any other item.
    bool checkSelectedItemLayout(MapItem* item);
    void processRecycle(MapItem* item);  // puts it into the bag, or tells the player why it can't go there
    void forgetFlatItem() { flatItem_ = nullptr; }

private:
    void _onLongPressMapItem(engine::Object* payload);
    void _onMoveMapItem(engine::Object* payload);
    void _onClickMapItem(engine::Object* payload);
    void _onTouchBeganMapItem(engine::Object* payload);
    void _onTouchEndMapItem(engine::Object*);
    void _onClickOtherArea(engine::Object*);

    void showPlace(LayerItem* image);
    void showLanding(LayerItem* image);
    void showFlatAgain();
    void doVipFarmlandWater();

    // False when nothing was done: then no event is fired.
    bool operate(int operation, MapItem* item);
    void confirm(MapItem* item);
    bool cancel(MapItem* item);
    bool putBack(MapItem* item);
    void removeNewItem(MapItem* item);
    void sell(MapItem* item);
    void recycle(MapItem* item);

    engine::Weak<MapItem> flatItem_;  // in the flat view, the one that stands upright
    bool isTouched_ = false;          // an item was touched since the last tap beside all items
    bool countsMove_ = true;          // only every second step of a drag counts
};
