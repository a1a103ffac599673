#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/draw/Sprite.h"

// The opening comic, which an account sees once. Each touch brings the next picture, the last one the town.
class StartingPage : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    static StartingPage* getInstance();
    StartingPage();
    const LayoutBinding& layoutBinding() const override { return layout; }

    void show();
    void close();
    void registerWithTouchDispatcher() override;
    void onEnter() override;
    void onExit() override;
    void visit(const engine::Transform& parentModelView) override;
    bool touchBegan(engine::Touch*) override;

private:
    void _comeToNext();
    void askForNext();
    void onLastImg() { ended_ = true; }

    engine::Ref<LayoutUI> root_;
    engine::Weak<engine::Node> bgBlack;
    engine::Weak<engine::Sprite> img;
    engine::Ref<engine::Texture> next_;
    bool ended_ = false;  // the last picture's animation is over
    int step_ = 0;
};
