/*
 * Declares the mall's scene, which starts the mall on entering and stops it on leaving.
 */
#pragma once

#include "Classes/framework/scene/GameScene.h"

// The shopping mall.
class MallScene : public GameScene {
public:
    static engine::Scene* scene() { return sceneOf<MallScene>(); }
    void onEnter() override;
    void onExit() override;
};
