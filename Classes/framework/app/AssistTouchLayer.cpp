/*
 * Hides the HUD after a time without touches and brings it back at the next one. A touch stops the
 * counting and its end starts it again from zero, if the state of the game allows it. The display
 * stand has an interface of its own, so most steps first ask which scene is in front.
 */
#include "Classes/framework/app/AssistTouchLayer.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopBreatheEffect.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

namespace {

constexpr int idleLimit = 15;

bool onDisplayStand() {
    return SceneMgr::GetInstance()->getCurrentType() == SCENE_DISPLAY_STAND;
}
int status() {
    return LayerManager::getInstance()->getOperationStatus();
}

}  // namespace

void AssistTouchLayer::onEnter() {
    setTouchEnabled(true);
    Layer::onEnter();
    startTick();
}

void AssistTouchLayer::registerWithTouchDispatcher() {
    // At -10 this layer hears a touch after the controls that UIUtil::beforeTouchWindow puts at
    // -11, so a note's own buttons come before the "touchWindow" that closes it.
    engine::TouchDispatcher::get().add(this, this, -10, false);
    engine::TouchDispatcher::get().addSets(this, this);  // for the mouse wheel, which touches only the maps
}

void AssistTouchLayer::touchesBegan(const engine::Touches&) {
    bringBack();
    stopTick();
}

void AssistTouchLayer::touchesEnded(const engine::Touches& touches) {
    touchEnded(touches[0]);
}

void AssistTouchLayer::bringBack() {
    if (onDisplayStand()) {
        // On the display stand its own status counts as free, too, and lock_ plays no part.
        const bool free = status() == OPERATION_NORMAL || status() == OPERATION_DISPLAY_STAND;
        if (isAtHome() && free) stands()->setMainUIVisble(true);
    } else if (status() == OPERATION_NORMAL && !lock_) {
        showHud(true);
    }
}

bool AssistTouchLayer::touchBegan(engine::Touch*) {
    bringBack();
    if (!onDisplayStand()) shop()->GetShopBreatheEffect()->removeFromParent();
    fire("touchWindow");
    stopTick();
    return true;
}

void AssistTouchLayer::touchEnded(engine::Touch*) {
    if (onDisplayStand()) {
        if (isAtHome()) startTick();
        return;
    }
    if (!guideAllows() || !isAtHome()) return;
    if (status() == OPERATION_NORMAL) {
        startTick();
    } else {
        // The status may return to normal shortly after the touch, so it is looked at again half a
        // second later. Without this the counting would stay stopped until another touch or
        // ReCheck.
        schedule("again", {this, &AssistTouchLayer::checkAgain}, 0.5f, 0);
    }
}

void AssistTouchLayer::checkAgain() {
    if (status() == OPERATION_NORMAL) startTick();
}

void AssistTouchLayer::ReCheck() {
    if (onDisplayStand() || status() == OPERATION_NORMAL) startTick();
}

void AssistTouchLayer::startTick() {
    // Each start begins a new count, so idle time from before a touch is never added.
    idleSeconds_ = 0;
    schedule("tick", {this, &AssistTouchLayer::tick}, 1);
}

void AssistTouchLayer::stopTick() {
    unschedule("tick");
}

void AssistTouchLayer::tick() {
    // Returns without stopping the tick or clearing the count: the idle time pauses here and goes
    // on later.
    if (!onDisplayStand() && (status() != OPERATION_NORMAL || lock_)) return;
    if (!guideAllows()) return;  // the tutorial's arrow points at the HUD, which must stay
    // With one tick a second, the first 14 return here and the 15th hides the interface.
    if (++idleSeconds_ < idleLimit) return;
    if (onDisplayStand()) {
        stands()->setMainUIVisble(false);
    } else {
        showHud(false);
    }
    // Nothing is left to hide, so the tick rests until startTick is called again.
    stopTick();
}

void AssistTouchLayer::showHud(bool show) {
    if (!show) {
        // Leaving has no condition, while entering needs the player to be at home. The map items'
        // tops follow `show` in either case.
        MainUIMgr::getInstance()->leave();
    } else if (isAtHome()) {
        MainUIMgr::getInstance()->enter();
    }
    townItems()->showMapItemsTop(show, false);
}
