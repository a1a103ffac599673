#pragma once

#include "engine/core/Touch.h"

class BaseLayer;

// What a layer does with its touches; exchangeable while the game runs. This one does nothing and claims nothing.
class BaseTouchState : public engine::Node {
public:
    virtual bool finalize() {
        active_ = 0;
        layer_ = nullptr;
        return true;
    }
    virtual bool onTouchBegan(engine::Touch*) { return false; }
    virtual void onTouchMoved(engine::Touch*) {}
    virtual void onTouchEnded(engine::Touch*) {}
    virtual void onTouchCancelled(engine::Touch*) {}
    virtual void onTouchesBegan(const engine::Touches&) {}
    virtual void onTouchesMoved(const engine::Touches&) {}
    virtual void onTouchesEnded(const engine::Touches&) {}
    virtual void onTouchseCancelled(const engine::Touches&) {}
    virtual void letGo() { active_ = 0; }  // forgets all fingers, without acting on what they did
    virtual void onLongPress() {}
    virtual int getCurStateType() { return 0; }
    virtual bool isInLongPress() { return false; }
    virtual void removeLongPressTimer() {}
    virtual void updateSceneMoveRange() {}

    void setLayer(BaseLayer* layer) { layer_ = layer; }

protected:
    bool isCovered() const;  // a window has opened above the layer, maybe while a finger rested on it

    int active_ = 0;  // how many touches began the gesture; 0 = none
    BaseLayer* layer_ = nullptr;
};
