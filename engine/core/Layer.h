#pragma once

#include "engine/core/Touch.h"

namespace engine {

// A node as large as the window, which may take touches and the back key.
class Layer : public Node, public TouchReceiver, public TouchSetReceiver {
public:
    static Layer* create() { return make<Layer>(); }
    Layer();
    ~Layer() override;
    bool init();

    void onEnter() override;
    void onExit() override;

    bool touchEnabled() const { return touchEnabled_; }
    virtual void setTouchEnabled(bool enabled);
    // Called each time that a touch-enabled layer comes on stage. Unless overridden, the layer then gets its
    // touches in sets. When it leaves the stage, all its registrations end.
    virtual void registerWithTouchDispatcher();
    bool backKeyEnabled() const { return backKeyEnabled_; }
    void setBackKeyEnabled(bool enabled) { backKeyEnabled_ = enabled; }
    virtual void keyBackClicked() {}

private:
    bool touchEnabled_ = false, backKeyEnabled_ = false;
};

// The root of what is on screen. Built once, it can be entered again and again.
class Scene : public Node {
public:
    static Scene* create() { return make<Scene>(); }
    bool init();
};

// Tells every layer on screen that listens to it.
void dispatchBackKey();

}  // namespace engine
