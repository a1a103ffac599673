/*
 * Sets the display stand up when its scene comes on and clears it when it goes. Entry hands map
 * and HUD to `beginPlay` before it refreshes the items; exit removes windows, items and events
 * before the base class leaves.
 */
#include "Classes/framework/scene/DisplayStandScene.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"

void DisplayStandScene::onEnter() {
    GameScene::onEnter();
    layers()->getDisplayStandSceneLayer()->setActive(true);
    // Has to come before `beginPlay`, which brings the tip layer into this scene together with
    // whatever still lies in it.
    layers()->getTipLayer()->removeAllChildren();
    beginPlay(layers()->getDisplayStandSceneLayer(), layers()->getDisplayStandMainUILayer(),
              OPERATION_DISPLAY_STAND);
    stands()->updataMapItemShow();
    chat()->resumeWorldNotice();
}

void DisplayStandScene::onExit() {
    DialogsManager::GetInstanse()->CloseAllDialog();
    stands()->removeLayerItem();
    stands()->removeAllSceneEvent();
    layers()->getDisplayStandSceneLayer()->setActive(false);
    GameScene::onExit();
}
