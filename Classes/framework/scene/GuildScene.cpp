/*
 * Fills the guild's map on entry and empties it on exit. The scene object is kept between visits,
 * so what `onEnter` sets up, `onExit` has to take down, or the next visit would add to it.
 * `beginPlay` runs before events and items are set up, so the map layer already hangs in the scene
 * by then.
 */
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
    layers()->getGuildSceneLayer()->setActive(true);
    beginPlay(layers()->getGuildSceneLayer(), layers()->getGuildMainUILayer(), OPERATION_GUILD);

    guildScene()->InitEvent();
    guildScene()->InitAllGuildItem();
    chat()->resumeWorldNotice();
    chat()->resumeWorldEffect();
}

void GuildScene::onExit() {
    DialogsManager::GetInstanse()->CloseAllDialog();
    guildScene()->RemoveAllGuildItem();
    guildScene()->RemoveAllEvent();
    DropController::getInstance()->clearDropItems();
    // The HUD may not exist, so its pointer is checked first.
    if (GuildMainUI* hud = guilds()->getMainUI()) hud->removeFloatTip();
    layers()->getGuildSceneLayer()->setActive(false);
    GameScene::onExit();
}
