#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/core/Layer.h"

// Clouds that close over one place and open over the next. Once they are closed they ask for that place; whoever
// gets the answer opens them again.
class CloudEffect : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static CloudEffect* create() { return engine::make<CloudEffect>(); }
    bool init();

    void FirstHome();                    // opens over the player's own town
    void StartEnterFriend(bool goHome);  // closes, then asks for the player's own town or the last chosen friend's
    void EnterFriendComplete();
    void StartEnterDisplayStand();
    void EndEnterDisplayStand();
    void ClearEffect();

    void onEnter() override;
    void visit(const engine::Transform& parentModelView) override;
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch*) override { return true; }

private:
    enum class Way { home, friendsTown, displayStand };

    void cover(std::string_view timeline);  // brings the clouds onto the screen anew
    void play(std::string_view timeline);
    void _onInAniEnd();
    void _onOutAniEnd();

    engine::Ref<LayoutUI> root_;
    Way way_ = Way::friendsTown;
    bool isClosing_ = false, isOpening_ = false;
};
