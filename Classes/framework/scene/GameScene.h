#pragma once

#include "Classes/framework/OperationStatus.h"
#include "engine/core/Layer.h"
#include "net/MsgHander.h"

// Tells the server now and then that the player is still there. Its answers need no reaction.
class SceneHandler : public GamePlay::MsgHander {
public:
    void HanderMessage(const PelkoProtocol::CSMSG*) override {}
    void SendHeartbeatRequest();
};

// The base of the game's five scenes. Each is a layer that lives alone in an engine scene of its own, made at the
// first call of its `scene()` and kept.
class GameScene : public engine::Layer {
public:
    bool init();
    void onEnter() override;
    void onExit() override;
    void onFrame(float dt) override;
    void keyBackClicked() override;  // the device asks whether to leave

protected:
    // Called by every scene but the login: brings in the shared layers, above this scene's map and HUD, and starts
    // the timers and the heartbeat.
    void beginPlay(engine::Node* map, engine::Node* hud, EnumOperationStatus status);

private:
    void takeSharedLayers(engine::Node* map, engine::Node* hud);
    void take(engine::Node* layer, int z, bool cleanUp);

    SceneHandler handler_;
};

template <class Layer>
engine::Scene* sceneOf() {
    static engine::Ref<engine::Scene> scene;
    if (!scene) {
        scene = engine::Scene::create();
        scene->addChild(engine::make<Layer>());
    }
    return scene;
}
