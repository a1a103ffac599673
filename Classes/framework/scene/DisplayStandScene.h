#pragma once

#include "Classes/framework/scene/GameScene.h"

// Where a player shows his vehicles.
class DisplayStandScene : public GameScene {
public:
    static engine::Scene* scene() { return sceneOf<DisplayStandScene>(); }
    void onEnter() override;
    void onExit() override;
};
