#include "Classes/framework/scene/GuildScene.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"

void GuildScene::onEnter() {
    GameScene::onEnter();
    LayerManager* layers = LayerManager::getInstance();
    layers->getGuildSceneLayer()->setActive(true);
    beginPlay(layers->getGuildSceneLayer(), layers->getGuildMainUILayer(), OPERATION_GUILD);

    GuildItemMgr::GetInstance()->InitEvent();
    GuildItemMgr::GetInstance()->InitAllGuildItem();
    ChatMgr::getInstance()->resumeWorldNotice();
    ChatMgr::getInstance()->resumeWorldEffect();
}

void GuildScene::onExit() {
    DialogsManager::GetInstanse()->CloseAllDialog();
    GuildItemMgr::GetInstance()->RemoveAllGuildItem();
    GuildItemMgr::GetInstance()->RemoveAllEvent();
    DropController::getInstance()->clearDropItems();
    if (GuildMainUI* hud = GuildMgr::GetInstance()->getMainUI()) hud->removeFloatTip();
    LayerManager::getInstance()->getGuildSceneLayer()->setActive(false);
    GameScene::onExit();
}
