#include "Classes/framework/scene/SceneMgr.h"

#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/Singleton.h"
#include "engine/core/Director.h"
#include "engine/core/Layer.h"

SceneMgr* SceneMgr::GetInstance() {
    return singleton<SceneMgr>();
}

bool SceneMgr::SwitchScene(SCENE_TYPE type) {
    if (type == type_) return false;
    type_ = type;
    scene_ = engine::Scene::create();
    engine::Director::get().replaceScene(scene_);
    EventDispacher::getInstance()->dispatchEvent("EVENT_SWICTH_SCENE");
    return true;
}
