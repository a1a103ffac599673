#pragma once

#include <map>

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Layer.h"

enum SCENE_TYPE {
    SCENE_NONE = 0,
    SCENE_LOGIN = 1,
    SCENE_TOWN = 2,
    SCENE_GUILD = 3,
    SCENE_MALL = 4,
    SCENE_DISPLAY_STAND = 5,
};

// Keeps the five scenes of the game and knows which one the player is in.
class SceneMgr : public IModuleMgr {
public:
    static SceneMgr* GetInstance();
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return SceneModule; }

    // Takes effect at the end of the frame. False when the player is there already.
    bool SwitchScene(SCENE_TYPE type);
    SCENE_TYPE getCurrentType() const { return type_; }
    engine::Scene* getCurrentScene() const { return getScene(type_); }
    engine::Node* getWindowHolder() const;  // where to open a window that may also come up at the login
    // Whether another scene is about to come. Until late in the frame the old one is still shown, and a window
    // that opens meanwhile would leave with it.
    bool isChanging() const;
    engine::Scene* getScene(SCENE_TYPE type) const;  // null for none

private:
    std::map<SCENE_TYPE, engine::Ref<engine::Scene>> scenes_;
    SCENE_TYPE type_ = SCENE_NONE;
    engine::Weak<engine::Scene> left_;
};
