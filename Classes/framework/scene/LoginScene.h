#pragma once

#include "Classes/framework/scene/GameScene.h"

// Where the player comes in. The login module puts its layer here.
class LoginScene : public GameScene {
public:
    static engine::Scene* scene() { return sceneOf<LoginScene>(); }
    void onEnter() override;
    void onExit() override;
};
