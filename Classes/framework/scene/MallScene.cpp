/*
 * Starts and stops the mall around its scene. Entry puts the shared layers in place through
 * `beginPlay`, then starts the mall's data, item events, upgrade timer and HUD, and lets the chat
 * notices go on. Exit undoes this, beginning with the HUD and ending with the base class.
 */
#include "Classes/framework/scene/MallScene.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"

namespace {

constexpr int mallNews = 20;

}  // namespace

void MallScene::onEnter() {
    GameScene::onEnter();
    layers()->getMallSceneLayer()->setActive(true);
    beginPlay(layers()->getMallSceneLayer(), layers()->getMallMainUILayer(), OPERATION_MALL);

    malls()->onEnter();
    GuideMgr::GetInstance()->ShowVersionIntoPage(mallNews, false);
    MallMapItemMgr::getInstance()->initAllEvents();
    // Paired with `removeTimer` in `onExit`. The scene is kept and entered again, so without that
    // call each visit would add a timer on top of the last.
    upgrades()->addTimer();
    mallHud()->entry();
    chat()->resumeWorldNotice();
    chat()->resumeWorldEffect();
}

void MallScene::onExit() {
    mallHud()->leave();
    DialogsManager::GetInstanse()->CloseAllDialog();
    // Events go before the items, so the handlers are already gone while the map is being emptied.
    MallMapItemMgr::getInstance()->removeAllEvents();
    MallMapItemMgr::getInstance()->removeAllMapItems();
    DropController::getInstance()->clearDropItems();
    mallScene()->setActive(false);
    upgrades()->removeTimer();
    GameScene::onExit();
}
