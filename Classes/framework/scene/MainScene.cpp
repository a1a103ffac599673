/*
 * Brings the town onto the screen and takes it off again. The scene object outlives each visit, so
 * some steps of `onEnter` run every time, while others are held back by flags: the map goes in
 * once per scene object, and the buildings once for each time `LoginMgr` reports the town as not
 * yet shown. `beginPlay` comes before the HUD's own entry, so the HUD's layer is already in the
 * scene.
 */
#include "Classes/framework/scene/MainScene.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/player/DataManager.h"

void MainScene::onEnter() {
    GameScene::onEnter();
    layers()->getTownSceneLayer()->setActive(true);
    layers()->getTipLayer()->removeAllChildren();
    beginPlay(layers()->getTownSceneLayer(), layers()->getMainUILayer(), OPERATION_NORMAL);

    auto* const hud = MainUIMgr::getInstance();
    hud->enter();
    hud->enterSpeForSwitchScene();
    // `exchange` returns the old value and sets the flag in one step, so `putMapIn` runs at the
    // first entry only.
    if (!std::exchange(hasMap_, true)) putMapIn();
    // The opening comic brings the clouds itself when it closes; later ways home have no comic.
    if (!std::exchange(DataManager::getInstance()->isFirstStart, false)) hud->PlayFirstHomeCloudEffect();
    townItems()->InitMapItemEvent();
    SoundManager::GetInstance()->PlayBackground(isAtHome() ? "sound/Pelko.mp3" : "sound/FriendsTown.mp3");
    _onRefreshView();

    chat()->resumeWorldNotice();
    chat()->resumeWorldEffect();
    chat()->resumeSystemNotice();
}

void MainScene::putMapIn() {
    MapMgr::GetInstance()->Enter();
    MapBlockMgr::GetInstance()->Enter();
    townItems()->showMapEffect();
}

// After a login the town is in the player's data, but not yet on the map.
void MainScene::_onRefreshView() {
    auto* const login = LoginMgr::GetInstance();
    // The flag lives in `LoginMgr`, not in this scene, which is kept. While it is true, coming
    // back from another scene ends here and doesn't put the buildings in a second time.
    if (login->isTownShown()) return;
    login->setTownShown(true);
    DataManager* data = DataManager::getInstance();
    if (!data->isAtHome()) return;
    const CityData& city = *data->getCityData();
    townItems()->InitMapData(city.getBuildingInfo(), city.getBuildingExtraInfo(), city.getHelpInfo(), 0, 0);
}

void MainScene::onExit() {
    // Here the base class leaves first, so frame updates have already stopped when events, drops
    // and HUD are taken down.
    GameScene::onExit();
    townItems()->RemoveAllMapItemEvent();
    DropController::getInstance()->clearDropItems();
    auto* const hud = MainUIMgr::getInstance();
    hud->leaveForSceneSwitch();
    hud->leave();
    hud->removeFloatTip();
    // The name must match the one `beginPlay` schedules under; the next entry starts the heartbeat
    // again.
    unschedule("heartbeat");
    layers()->getSceneLayer()->setActive(false);
}
