#pragma once

#include "Classes/framework/touchstate/BaseTouchState.h"
#include "engine/core/Layer.h"

// A layer of a scene (LayerManager.h): it hands its touches to an exchangeable touch state. Windows and
// effects on it are plain `engine::Layer`s.
class BaseLayer : public engine::Layer {
public:
    static BaseLayer* create(int type);
    bool init(int type);
    virtual bool finalize() { return true; }

    int getLayerType() const { return type_; }
    BaseTouchState* getTouchState() const { return touchState_; }
    void setTouchState(BaseTouchState* state);
    // Called twice while a finger rests. The second call, about a second after the touch began, is the long press.
    void onLongPressTimeUp(engine::Object*);
    void resetLongPressCount() { longPressCount_ = 0; }

    void onEnter() override;
    void onExit() override;

    bool touchBegan(engine::Touch* touch) override { return touchState_ && touchState_->onTouchBegan(touch); }
    void touchMoved(engine::Touch* touch) override;
    void touchEnded(engine::Touch* touch) override;
    void touchCancelled(engine::Touch* touch) override;
    void touchesBegan(const engine::Touches& touches) override;
    void touchesMoved(const engine::Touches& touches) override;
    void touchesEnded(const engine::Touches& touches) override;
    void touchesCancelled(const engine::Touches& touches) override;

protected:
    virtual int singleTouchPriority() const { return 1; }

private:
    int type_ = 0;
    int longPressCount_ = 0;
    engine::Ref<BaseTouchState> touchState_;
};
