#pragma once

#include "engine/core/Layer.h"

// Sees every touch before anybody else: closes tips, and hides the HUD after 15 idle seconds.
class AssistTouchLayer : public engine::Layer {
public:
    static AssistTouchLayer* create() { return engine::make<AssistTouchLayer>(); }

    void setLock(bool lock) { lock_ = lock; }  // locked, the HUD neither comes nor goes
    void ReCheck();

    void onEnter() override;
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch* touch) override;
    void touchEnded(engine::Touch* touch) override;
    void touchCancelled(engine::Touch* touch) override { touchEnded(touch); }
    void touchesBegan(const engine::Touches& touches) override;
    void touchesEnded(const engine::Touches& touches) override;
    void touchesCancelled(const engine::Touches& touches) override { touchesEnded(touches); }

private:
    void bringBack();
    void startTick();
    void stopTick();
    void tick();
    void checkAgain();
    void showHud(bool show);

    int idleSeconds_ = 0;
    bool lock_ = false;
};
