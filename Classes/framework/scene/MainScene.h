#pragma once

#include "Classes/framework/scene/GameScene.h"

// The town: the player's own or a friend's.
class MainScene : public GameScene {
public:
    static engine::Scene* scene() { return sceneOf<MainScene>(); }
    void onEnter() override;
    void onExit() override;

private:
    void putMapIn();
    void _onRefreshView();

    bool hasMap_ = false;
};
