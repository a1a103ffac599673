/*
 * Declares the guild's scene, which sets up its map on entering and clears it on leaving.
 */
#pragma once

#include "Classes/framework/scene/GameScene.h"

// The guild's meeting place.
class GuildScene : public GameScene {
public:
    static engine::Scene* scene() { return sceneOf<GuildScene>(); }
    void onEnter() override;
    void onExit() override;
};
