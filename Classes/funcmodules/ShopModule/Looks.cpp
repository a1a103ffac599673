// The town's backgrounds and effects, and the player's outfits.

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Requests.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/ShopModule/Shop.records.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/AvatarOperateDialog.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "Classes/funcmodules/ShopModule/UI/ShopGoods.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/ShopConfigData.h"

using namespace PelkoProtocol;

namespace {

// An ID without a row counts as a background, so callers treat it as one.
bool isEffect(int id) {
    constexpr int picture = 1;
    const auto* row = config<BackgroundConfigData>().GetBackgroundById(id);
    return row && row->shEffectKind != picture;
}

// Changes ground, edge and ocean before the outer items are redrawn on top. Without a row for the
// ID, the old edge stays.
void showBackground(int id) {
    MapMgr::GetInstance()->changeBackground(id);
    MapBlockMgr::GetInstance()->changeGround(id);
    if (const auto* row = config<BackgroundConfigData>().GetBackgroundById(id))
        MapBlockMgr::GetInstance()->changeEdge(row->dwEdgeID);
    SailItemMgr::getInstance()->updateCurOcean();
    // The port and the parking lot are drawn on the ground, which has changed.
    townItems()->refreshOutMapItem();
}

}  // namespace

// --- The town's backgrounds and effects.

void ShopMgr::enterBgEffectEditUI(const tagShop_Client& good) {
    getShopDialog()->show(false);
    const int id = good.iGoodsID;
    const auto status = static_cast<ChangeBackgrStatus>(player()->getBgStatus(id));
    EditorMgr::GetInstance()->showChangeBgUI(true, status, good.iCommodityID, id, good.bPayType, good.iPrice);
    // What is in use is already on view, so it needs no preview.
    if (status != BACKGROUND_IN_USE) previewBgEffect(id);
}

void ShopMgr::previewBgEffect(int backgroundId) {
    if (!isEffect(backgroundId)) return showBackground(backgroundId);
    // An effect that can't stand beside the new one is taken down first; 0 means that there is
    // none.
    if (const int replaced = player()->getMutualBgEffect(backgroundId)) townItems()->RemoveEffectById(replaced);
    townItems()->AddEffectById(backgroundId);
}

// Undoes previewBgEffect. It relies on the player's data still naming what was in use before: the
// current background is drawn again, or the previewed effect goes and the one it replaced comes
// back.
void ShopMgr::rollbackBgEffect(int backgroundId) {
    if (!isEffect(backgroundId)) return showBackground(player()->GetCurBackgrId());
    townItems()->RemoveEffectById(backgroundId);
    if (const int replaced = player()->getMutualBgEffect(backgroundId)) townItems()->AddEffectById(replaced);
}

void ShopMgr::endPreview(int backgroundId) {
    // The wish is dropped even when the view is left alone below.
    wantedScenery_ = 0;
    // The player may have gone on to the preview of another background, which ends by itself, or to another town.
    const bool isTrying = layers()->getOperationStatus() == OPERATION_CHANGE_BACKGROUND;
    // Rolls back only in the player's own town, with no other preview running, and if the scenery
    // hasn't been put to use meanwhile.
    if (!isTrying && isAtHome() && player()->getBgStatus(backgroundId) != BACKGROUND_IN_USE)
        rollbackBgEffect(backgroundId);
}

void ShopMgr::FetchGotBackgrList() {
    ask<BackgroundEffectOp_Request>(BACKGROUND_FETCH);
}

void ShopMgr::SendUseBackgroundRequest(int backgroundId) {
    // Remembered while the request is under way; usesBackground and endPreview clear it.
    wantedScenery_ = backgroundId;
    ask<BackgroundEffectOp_Request>(BACKGROUND_SELECT, [=](BackgroundEffectOp_Request& request) {
        request.stBackgroundEffectOpReqInfo.stBackgroundEffectSelReq.dwID = static_cast<uint32_t>(backgroundId);
    });
}

// What he wanted to put up as the connection broke is put up now, if it is his.
void ShopMgr::ownsBackgrounds(std::span<const uint32_t> backgroundIds) {
    player()->SetGotListBackgr(backgroundIds);
    // Taken out at once, so that a second list doesn't ask for the same scenery again.
    const int lost = std::exchange(lostScenery_, 0);
    if (!lost) return;
    // One that is already in use also ends here, and endPreview then leaves it on view.
    if (player()->getBgStatus(lost) != BACKGROUND_OWNED) return endPreview(lost);
    // The preview needs his own town, but the request is sent wherever he is.
    if (isAtHome()) previewBgEffect(lost);
    SendUseBackgroundRequest(lost);
}

void ShopMgr::usesBackground(const BackgroundEffectSelRsp& used) {
    wantedScenery_ = 0;
    SoundManager::GetInstance()->PlayEffect("sound/ChangeBGSuccess.mp3");
    // A filled list means that effects were selected, and it is handed over as a whole. With an
    // empty list, dwID is the new background.
    if (used.stSelEffectIDList.wNumber) {
        player()->InitBgEffectsData(used.stSelEffectIDList);
    } else {
        player()->SetCurBackgrId(static_cast<int>(used.dwID));
    }
}

void ShopMgr::givenBackground(int backgroundId) {
    player()->addGotBackgr(backgroundId);
    // Marks the background as new under its own subclass in the shop.
    setNewVisible(SHOP_BACKGROUNDS, config<ShopConfigData>().getBgSubClassByID(backgroundId), true);
}

// --- Outfits.

void ShopMgr::FetchGotAvartarList() {
    ask<AvatarOperate_Request>(AVATAR_OP_FETCH);
}

void ShopMgr::WearAvatar(int avatarId) {
    askOnce<AvatarOperate_Request>(AVATAR_OP_DRESS, [=](AvatarOperate_Request& request) {
        request.stRequestParam.stAvatarDressReq.iAvatarID = avatarId;
    });
}

// Writes the outfit to the player's data, and to his own snapshot if there is one, before the
// views are refreshed, so that they find the new outfit there.
void ShopMgr::wears(int avatarId) {
    player()->SetCurAvartar(avatarId);
    if (auto* snapshot = dataManager()->getPlayerPlatformData()->getClientPlayerInfo(UserData::g_UserId))
        snapshot->iAvartarID = avatarId;
    UpdateAvatarView(AVATAR_OP_DRESS, avatarId);
    stage()->UpdateStageItemView();
    SoundManager::GetInstance()->PlayEffect("sound/ChangeAvatar.mp3");
    // The figure in the guild is refreshed just while that scene is the current one.
    if (SceneMgr::GetInstance()->getCurrentType() == SCENE_GUILD) {
        guildScene()->FreshOnePeopleFashion(UserData::g_UserId, avatarId, player()->getGender());
    }
}

// Called after buying as well as after dressing. The shop's list is refreshed in both cases; the
// rest needs the outfit dialog to be open.
void ShopMgr::UpdateAvatarView(AVATAR_OP_CMD command, int avatarId) {
    getShopDialog()->refreshTableList();
    if (!whileOpen(outfitDialog_)) return;
    // The player may have opened another outfit since the request.
    outfitDialog_->updateView(outfit(outfitDialog_->avatarId()));
    // Shows the outfit that was put on, which may differ from the one in the dialog by now.
    if (command == AVATAR_OP_DRESS) stage()->ShowChangeAvatarSucessfulDialog(outfit(avatarId), true);
}
