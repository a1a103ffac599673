/*
 * Builds the scenes once in Init, keeps them in a map by type and has the director swap them.
 * SwitchScene records the wanted type at once, while the director may go on running the old scene,
 * so type_ and the running scene can differ for a time; isChanging reads that gap. Init has to
 * come before a switch, because getScene finds nothing in an empty map.
 */
#include "Classes/framework/scene/SceneMgr.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/scene/DisplayStandScene.h"
#include "Classes/framework/scene/GuildScene.h"
#include "Classes/framework/scene/LoginScene.h"
#include "Classes/framework/scene/MainScene.h"
#include "Classes/framework/scene/MallScene.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "engine/draw/Frames.h"
#include "engine/draw/Texture.h"

SceneMgr* SceneMgr::GetInstance() {
    return singleton<SceneMgr>();
}

bool SceneMgr::Init() {
    scenes_ = {{SCENE_LOGIN, LoginScene::scene()},
               {SCENE_TOWN, MainScene::scene()},
               {SCENE_GUILD, GuildScene::scene()},
               {SCENE_MALL, MallScene::scene()},
               {SCENE_DISPLAY_STAND, DisplayStandScene::scene()}};
    type_ = SCENE_NONE;
    return IModuleMgr::Init();
}

bool SceneMgr::Finalize() {
    scenes_.clear();
    type_ = SCENE_NONE;
    return IModuleMgr::Finalize();
}

engine::Scene* SceneMgr::getScene(SCENE_TYPE type) const {
    const auto scene = scenes_.find(type);
    return scene == scenes_.end() ? nullptr : scene->second.get();
}

// Windows open in the dialog layer. The login scene has none, so there they open in the scene itself.
engine::Node* SceneMgr::getWindowHolder() const {
    if (type_ == SCENE_LOGIN) return getCurrentScene();
    return LayerManager::getInstance()->getDialogLayer();
}

bool SceneMgr::isChanging() const {
    const engine::Scene* const shown = engine::Director::get().runningScene();
    // After a switch from login to town and back before the director has acted, the shown scene is
    // the current one again, so nothing counts as changing.
    return shown && shown == left_ && shown != getCurrentScene();
}

bool SceneMgr::SwitchScene(SCENE_TYPE type) {
    if (type == type_) return false;
    type_ = type;
    // Held weakly, so remembering the scene does not keep it alive.
    left_ = engine::Director::get().runningScene();
    engine::Director::get().replaceScene(getScene(type));
    engine::FrameCache::get().removeUnused();
    engine::TextureCache::get().removeUnused();
    fire("EVENT_SWICTH_SCENE");
    return true;
}
