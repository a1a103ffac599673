#pragma once

#include "Classes/framework/IModuleMgr.h"

enum SCENE_TYPE {
    SCENE_NONE = 0,
    SCENE_LOGIN = 1,
    SCENE_TOWN = 2,
    SCENE_GUILD = 3,
    SCENE_MALL = 4,
    SCENE_DISPLAY_STAND = 5,
};

namespace engine {
class Scene;
}

// Knows the five scenes of the game and which one the player is in.
class SceneMgr : public IModuleMgr {
public:
    static SceneMgr* GetInstance();
    int GetModuleType() override { return SceneModule; }
    bool ResetModuleData() override { return true; }

    bool SwitchScene(SCENE_TYPE type);
    SCENE_TYPE getCurrentType() const { return type_; }
    engine::Scene* getCurrentScene() const { return scene_; }

private:
    SCENE_TYPE type_ = SCENE_NONE;
    engine::Ref<engine::Scene> scene_;
};
