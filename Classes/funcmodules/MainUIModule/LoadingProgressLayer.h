#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/ProgressBar.h"

// Covers the window with a picture while a map gets its items, and tells how far that has come. What it hides
// can't be touched.
class LoadingProgressLayer : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static LoadingProgressLayer* create() { return engine::make<LoadingProgressLayer>(); }
    bool init();

    void showLoadingProgress(bool show);
    // Closed clouds hide the map already: the picture only comes when they would open too early.
    void waitForAMoment();
    void setPercent(float percent);  // 0 to 100

    void onEnter() override;
    void onExit() override;
    void visit(const engine::Transform& parentModelView) override;
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch*) override { return visible(); }  // hidden, it may outlast the clouds

private:
    void build();
    void leaveSoon();
    void leave();
    void showAnyPicture();

    engine::Ref<LayoutUI> root_;
    engine::Ref<engine::ProgressBar> bar_;
    unsigned asked_ = 0;  // pictures, until it had its own
    engine::Weak<engine::Sprite> loadingBar_1, loadingBar_2, img;
    engine::Weak<engine::Label> tfPercent;
};
