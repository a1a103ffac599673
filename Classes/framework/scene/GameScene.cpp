/*
 * Gives the game's scenes their common life: a frame update that drives `Game`, the back key, and
 * the start of play. A derived scene calls `beginPlay` from its `onEnter`, which moves the shared
 * layers over from wherever they hung, sets the status, and starts timers and heartbeat.
 */
#include "Classes/framework/scene/GameScene.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "Classes/framework/app/Game.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "net/MessageManager.h"
#include "platform/JavaBridge.h"
#include "protocol/Notices.records.h"

namespace {

constexpr float heartbeatInterval = 590;

}  // namespace

void SceneHandler::SendHeartbeatRequest() {
    GamePlay::MessageManager::GetInstance()->Ask<PelkoProtocol::Heartbeat_Request>();
}

bool GameScene::init() {
    setBackKeyEnabled(true);
    return Layer::init();
}

void GameScene::onEnter() {
    Layer::onEnter();
    scheduleUpdate();
}

void GameScene::onExit() {
    unscheduleUpdate();
    Layer::onExit();
}

void GameScene::onFrame(float dt) {
    Game::getInstance()->update(dt);
}

void GameScene::keyBackClicked() {
    confirmExit();
    engine::log("Android- KeyBackClicked!");
}

void GameScene::beginPlay(engine::Node* map, engine::Node* hud, EnumOperationStatus status) {
    takeSharedLayers(map, hud);
    layers()->setOperationStatus(status);
    TimerManager::getInstance()->init(this, true);
    schedule(
        "heartbeat", [this](float) { handler_.SendHeartbeatRequest(); }, heartbeatInterval);
    // Comes last, so that listeners find the layers, the status and the timers already in place.
    fire("sceneHasBegun");
}

// Brings the layers that all scenes share into this one. Animations of windows, tips and
// clouds go on; those on the map end.
void GameScene::takeSharedLayers(engine::Node* map, engine::Node* hud) {
    // The `::` is needed: without it, `layers` would mean the variable being declared here, not
    // the function.
    const LayerManager& layers = *::layers();
    take(map, 1, true);
    take(hud, 2, false);
    take(layers.getDialogLayer(), 3, false);
    take(layers.getBannerLayer(), 4, false);
    take(layers.getTipLayer(), 4, false);
    take(layers.getShareLogoLayer(), 5, true);
    take(layers.getLoadingLayer(), 6, false);
    take(layers.getAssistTouchLayer(), 7, true);
}

void GameScene::take(engine::Node* layer, int z, bool cleanUp) {
    // A node has one parent at a time, so the layer must leave the old scene first. Something else
    // has to own it, since between these two calls no parent holds it.
    layer->removeFromParent(cleanUp);
    addChild(layer, z);
}
