#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/core/Layer.h"
#include "engine/draw/Texture.h"

// The two logos before the game. Each plays a layout; a clock makes sure that none stays for ever.
class LogoLayer : public engine::Layer, public LayoutOwner {
public:
    bool init();
    void onEnter() override;
    void onExit() override;
    void onFrame(float dt) override;
    void visit(const engine::Transform& parentModelView) override;

protected:
    virtual void playSound() = 0;
    virtual void goOn() = 0;  // called once, when the logo has been shown
    void finish();
    void removeLogo();

private:
    void _onTimerUp();

    engine::Ref<engine::Node> logo_;
    int ticks_ = 0;
    bool done_ = false;
};

class CompanyLogoScene : public LogoLayer {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static engine::Scene* scene();

private:
    void playSound() override;
    void goOn() override;
    void _onQuitAniEnd();
};

// The game's logo. Meanwhile it asks the notice server; then it starts the game.
class LogoScene : public LogoLayer {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static engine::Scene* scene();
    void onEnter() override;
    void onExit() override;

private:
    void playSound() override;
    void goOn() override;
    void _onQuitAniEnd();

    engine::Ref<engine::Texture> next_;  // the login scene's largest picture, decoded while the logo plays
};
