#include "Classes/funcmodules/MainUIModule/CloudEffect.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/Escape.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "engine/core/Events.h"
#include "engine/draw/ComingPictures.h"
#include "engine/draw/Texture.h"

const LayoutBinding CloudEffect::layout{
    "cloudEffectLayer",
    "UI/MainUI/CloudEffect.ccbi",
    {},
    {callFunction<&CloudEffect::_onInAniEnd>("InAniEnd"), callFunction<&CloudEffect::_onOutAniEnd>("OutAniEnd")}};

bool CloudEffect::init() {
    if (!Layer::init()) return false;
    setTouchEnabled(true);
    // Escape does nothing: the player can't turn back on the way, and nothing may open behind the clouds.
    leaveWithEscape(this, [] { return true; });
    return true;
}

void CloudEffect::registerWithTouchDispatcher() {
    engine::TouchDispatcher::get().add(this, this, -11, true);
}

void CloudEffect::onEnter() {
    Layer::onEnter();
    // The clouds' layer may have moved to another scene, which stops animations: the opening begins again.
    if (isOpening_) play("out");
}

// Clouds that cover a place must be complete, so the frame waits for their pictures. While they still close, it
// waits for none: a late picture does no harm.
void CloudEffect::visit(const engine::Transform& parentModelView) {
    if (isClosing_) {
        const engine::Haste mayBeLate;
        Layer::visit(parentModelView);
    } else {
        const engine::Patience isWhole;
        Layer::visit(parentModelView);
    }
}

void CloudEffect::FirstHome() {
    cover("out");
    isOpening_ = true;
    fire("firstInHome");
}

void CloudEffect::StartEnterFriend(bool goHome) {
    way_ = goHome ? Way::home : Way::friendsTown;
    cover("in");
}

void CloudEffect::EnterFriendComplete() {
    play("out");
    isOpening_ = true;
}

void CloudEffect::StartEnterDisplayStand() {
    way_ = Way::displayStand;
    cover("in");
}

void CloudEffect::EndEnterDisplayStand() {
    cover("out");
}

void CloudEffect::ClearEffect() {
    removeFromParent();
}

void CloudEffect::cover(std::string_view timeline) {
    isOpening_ = false;
    removeFromParent();
    layers()->getLoadingLayer()->addChild(this);
    play(timeline);
}

void CloudEffect::play(std::string_view timeline) {
    isClosing_ = timeline == "in";
    if (!root_) {
        root_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
        if (root_) addChild(root_);
    }
    if (!root_) return;
    root_->run(timeline, {this, isClosing_ ? &CloudEffect::_onInAniEnd : &CloudEffect::_onOutAniEnd});
}

void CloudEffect::_onInAniEnd() {
    if (!std::exchange(isClosing_, false)) return;
    auto* const login = LoginMgr::GetInstance();
    switch (way_) {
        case Way::home:
            return login->SendUserBuildingInfoRequest(login->isRelogin());
        case Way::friendsTown:
            return FriendsMgr::GetInstance()->VisitLastFriend();
        case Way::displayStand:
            return DisplayStandMgr::GetInstance()->updataDisplayStandScene();
    }
}

void CloudEffect::_onOutAniEnd() {
    removeFromParent();
    if (root_) root_->removeFromParent();
    root_ = nullptr;
    engine::TextureCache::get().remove("UI/MainSence/cloud.png");
    engine::TextureCache::get().remove("UI/MainSence/balloon.png");
    isOpening_ = false;
}
