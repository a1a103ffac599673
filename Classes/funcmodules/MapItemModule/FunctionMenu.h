#pragma once

#include "Classes/framework/EventTypes.h"
#include "Classes/funcmodules/MapItemModule/ItemMenu.h"

namespace engine {
class Button;
}

// What the buttons over a selected building ask for.
enum MapItemOperation {
    MAP_ITEM_CONFIRM = 1,
    MAP_ITEM_CANCEL = 2,
    MAP_ITEM_ROTATE = 3,
    MAP_ITEM_SELL = 4,
    MAP_ITEM_RECYCLE = 5,
};

namespace EventTypes {

// The payload of the event "operateMapItem": what was done with the selected building.
class EventMapItemOpData : public Payload<EventMapItemOpData> {
public:
    int operation = 0;  // MapItemOperation
};

}  // namespace EventTypes

// The buttons over a selected building: confirm, cancel, sell, turn, put into the bag.
class FunctionMenu : public ItemMenu {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static FunctionMenu* getInstance();

    void setInfo(MapItem* item, int operationStatus);
    void close() { letGo(); }
    int getItemDir() const { return direction_; }    // the target's direction when it was taken in hand
    void setMenuBtnEnable(int index, bool enabled);  // in the order above: 0 is confirm, 1 cancel, 2 sell ...
    // Puts the buttons above and below the building, wherever it is by now.
    void clearTheView();
    void onEnter() override;
    void onFrame(float) override;

protected:
    void allow(bool rotate, bool sell, bool recycle);
    virtual void operate(MapItemOperation operation);  // a button was pressed

private:
    void press(MapItemOperation operation);
    void pressOk();
    void pressClose();
    void pressSell();
    void pressRotation();
    void pressRecycle();

    engine::Weak<engine::Button> btnOk, btnClose, btnSell, btnRotation, btnRecycle;
    engine::Weak<engine::Node> buttons, tools;
    int direction_ = 0;
};
