#pragma once

#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/framework/touchstate/MapPan.h"

// In normal play: tells taps and long presses on the mall's items.
class MallItemTouchNormalState : public BaseTouchState {
public:
    // Makes the state that belongs to what the player is doing.
    static BaseTouchState* create(MALL_TOUCH_STATE type, MallSceneLayer* sceneLayer);

    bool finalize() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override { _endTouch(touch); }
    void onTouchCancelled(engine::Touch* touch) override;  // ends it without a tap
    void letGo() override;
    void onLongPress() override;
    int getCurStateType() override { return MALL_TOUCH_NORMAL; }
    bool isInLongPress() override { return timer_ > 0; }
    void removeLongPressTimer() override;

protected:
    virtual void _endTouch(engine::Touch* touch);
    MallLayerItemImage* itemUnder(engine::Touch* touch) const;
    bool takeTouched(engine::Touch* touch);  // false when there is nothing to work on
    void tell(std::string_view event, MallLayerItemImage* item);

    MallSceneLayer* sceneLayer_ = nullptr;
    engine::Ref<MallLayerItemImage> touchSprite_;
    bool touching_ = false, moved_ = false;

private:
    int timer_ = -1;
};

// While an item is moved or placed: picks it up, drags it, puts it down.
class MallItemTouchLayoutState : public MallItemTouchNormalState {
public:
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onLongPress() override {}
    int getCurStateType() override { return MALL_TOUCH_LAYOUT; }

protected:
    void _endTouch(engine::Touch* touch) override;

private:
    void pickUp(MallLayerItemImage* item);
};

class MallItemTouchTradingState : public MallItemTouchLayoutState {
public:
    int getCurStateType() override { return MALL_TOUCH_TRADING; }
};

class MallItemTouchWorkingState : public BaseTouchState {
public:
    int getCurStateType() override { return MALL_TOUCH_WORKING; }
};

// Moves and zooms the mall.
class MallMapTouchNormalState : public BaseTouchState {
public:
    int getCurStateType() override { return MALL_TOUCH_NORMAL; }
    void onTouchesBegan(const engine::Touches& touches) override;
    void onTouchesMoved(const engine::Touches& touches) override;
    void onTouchesEnded(const engine::Touches& touches) override;
    void onTouchseCancelled(const engine::Touches& touches) override { onTouchesEnded(touches); }
    void letGo() override { onTouchesEnded({}); }
    void updateSceneMoveRange() override;

private:
    MallSceneLayer* scene() const { return static_cast<MallSceneLayer*>(layer_); }
    void pan(engine::Touch* touch);
    void moveBy(engine::Point offset);

    MapPan pan_;
    MapPan::Range range_;
    engine::Point start_;
};
