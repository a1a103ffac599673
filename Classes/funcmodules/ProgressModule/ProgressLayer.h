#pragma once

#include "Classes/funcmodules/ProgressModule/ActivityIndicator.h"
#include "engine/draw/Clip.h"

// While it shows, it takes every touch before anybody else does.
class LockScreenLayer : public engine::ColourLayer {
public:
    static LockScreenLayer* create() { return engine::make<LockScreenLayer>(); }
    bool init();

    void show(bool show) { showing_ = show; }
    bool isShowing() const { return showing_; }

    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch*) override { return showing_; }

private:
    bool showing_ = false;
};

// Locks the screen like its base, and shows a turning wheel.
class ProgressLayer : public LockScreenLayer {
public:
    static ProgressLayer* create() { return engine::make<ProgressLayer>(); }
    bool init();

    void show();
    void hide();

private:
    engine::Ref<ActivityIndicator> spinner_;
};
