/*
 * Sends the requests about the mall's things and services, and takes in the server's answers. Each
 * request is filled by a small function given to `askAndWait` or a relative of it, which narrows
 * the numbers to the fields of the message. An answer finds its row in `answers` by its command.
 * Where it changes things, the row first updates the stored data of the mall concerned, then the
 * screen if that mall is still shown. So a player who has left in the meantime finds the right
 * state when he returns.
 */
#include "Classes/innergame/mall/MapItemModule/MallMapItemHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/MapItemModule/MallItemController.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/people/MallPeopleController.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallShopConfigData.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

uint8_t shownMall() {
    return static_cast<uint8_t>(malls()->getCurMallID());
}

MallItemPosInfo place(Point tile, int direction) {
    return {.bXPos = static_cast<uint8_t>(tile.x),
            .bYPos = static_cast<uint8_t>(tile.y),
            .bDirect = static_cast<uint8_t>(direction)};
}

// The message has a fixed number of slots. Corners beyond it are dropped from the end, and
// `wNumber` says how many slots count; an empty way gives 0.
MallServicePath wayOf(MallMapItemHandler::Corners corners) {
    MallServicePath way;
    way.wNumber = static_cast<uint16_t>(std::min(corners.size(), std::size(way.astServiceNode)));
    std::ranges::copy(corners.first(way.wNumber), way.astServiceNode);
    return way;
}

MallData* mallData() {
    return MallDataMgr::getInstance()->getMallData();
}

bool isShown(const Asked& asked, int mallId) {
    // Both are needed: he must still be where he asked, and the answer must be about the mall on
    // the screen.
    return asked.isHere() && mallId == shownMall();
}

// Offers in the shop have numbers of their own, while shelves know their skin by the item's. An
// unknown offer gives 0, which `wears` passes on as no skin.
int itemOf(int commodityId) {
    const auto* offer = config<MallShopConfigData>().getMallShopCfgByCommodityID(commodityId);
    return offer ? offer->dwItemID : 0;
}

bool isSkin(int itemId) {
    const auto* item = config<MallConfigData>().GetItemConfigByID(itemId);
    // An item without a config counts as no skin, and is then treated as a thing that stands on
    // the floor.
    return item && item->bType == mall::SKIN;
}

MallItemController* items() {
    return MallMapItemMgr::getInstance()->items();
}
// Each answer changes what is known of its mall. The things on the screen change only if that mall is still shown.
void wears(const Asked& asked, int mallId, int seq, int skinId) {
    mallData()->setShelfSkin(mallId, seq, skinId);
    if (isShown(asked, mallId)) items()->onSkinItemResponse(seq, skinId);
}
void stands(const Asked& asked, int mallId, int seq, int itemId, MallItemPosInfo place) {
    // `seq` is the number the server gave the new thing. Data and screen both use it, so later
    // answers about the thing find it in either.
    mallData()->addMallMapItem(mallId, static_cast<uint16_t>(seq), itemId, place);
    if (isShown(asked, mallId)) items()->onCreateItemResponse(seq, itemId, place);
}
void isGone(const Asked& asked, int mallId, int seq) {
    // Selling and putting into the bag both end here, as the mall loses the thing in the same way.
    mallData()->deleteMallMapItemBySeq(mallId, seq);
    if (isShown(asked, mallId)) items()->onRemoveItemResponse(seq);
}

// A row with only a command needs nothing done when its request succeeds. `refused` decides
// whether the player hears of a failure.
const Answers<Mall_Response> answers{
    .rows = {{MALL_MOVE_ITEMS,
              [](const Mall_Response& answer, const Asked& asked) {
                  // The mall is the one noted when the request was made; it isn't read from the
                  // answer.
                  mallData()->updateMallItemMoveInfo(asked.place().mall, answer.stParam.stMove);
                  if (!asked.isHere()) return;
                  // Must come before the switch of state. It puts the things at their confirmed
                  // places and empties `moved_`, so the return to OPERATION_MALL finds the moves
                  // settled.
                  items()->onMoveItemsResponse(answer.stParam.stMove);
                  MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL);
              }},
             {MALL_BUY_ITEM,
              [](const Mall_Response& answer, const Asked& asked) {
                  const CreateItemRsp& made = answer.stParam.stCreateItemRsp;
                  stands(asked, made.bMallID, made.wSeq, made.iID, made.stMallItemPosInfo);
              }},
             {MALL_PLACE_FROM_BAG,
              [](const Mall_Response& answer, const Asked& asked) {
                  const PlaceSceneItemFromKbRsp& put = answer.stParam.stPlaceSceneItemFromKbRsp;
                  // For a skin `wSeq` is the shelf that wears it, and the place is ignored. For
                  // anything else it is the number of the new thing.
                  if (isSkin(put.iItemID)) return wears(asked, put.bMallID, put.wSeq, put.iItemID);
                  stands(asked, put.bMallID, put.wSeq, put.iItemID, put.stMallItemPosInfo);
              }},
             {MALL_SELL_ITEM,
              [](const Mall_Response& answer, const Asked& asked) {
                  const DeleteItemRsp& sold = answer.stParam.stDeleteItemRsp;
                  isGone(asked, sold.bMallID, sold.wSeq);
              }},
             {MALL_GATHER_ITEM,
              [](const Mall_Response& answer, const Asked& asked) {
                  const GatherItemRsp& gathered = answer.stParam.stGatherItemRsp;
                  isGone(asked, gathered.bMallID, gathered.wSeq);
              }},
             {MALL_RESTOCK,
              [](const Mall_Response& answer, const Asked& asked) {
                  const AutoGoodsRsp& restocked = answer.stParam.stAutoGoodsRsp;
                  mallData()->setShelfGoodsNum(restocked);
                  if (isShown(asked, restocked.bMallID)) items()->onAutoGoodsResponse(restocked);
              }},
             {MALL_BUY_SKIN,
              [](const Mall_Response& answer, const Asked& asked) {
                  const BuyLoadShelfSkinRsp& bought = answer.stParam.stBuyLoadShelfSkinRsp;
                  // The answer names the offer that was bought, so it is translated into the
                  // skin's item first.
                  wears(asked, bought.bMallID, bought.wSeq, itemOf(bought.iCommodityID));
              }},
             {MALL_REMOVE_SKIN,
              [](const Mall_Response& answer, const Asked& asked) {
                  const UnloadShelfSkinRsp& taken = answer.stParam.stUnloadShelfSkinRsp;
                  wears(asked, taken.bMallID, taken.wSeq, 0);
              }},
             {MALL_SERVE,
              [](const Mall_Response& answer, const Asked& asked) {
                  // Stores nothing about the mall. The customers exist only on the screen, so for
                  // a player who has left the answer is dropped.
                  if (asked.isHere())
                      MallMapItemMgr::getInstance()->people()->onServiceCustonerResponse(answer.stParam.stService);
              }},
             {MALL_SERVED},
             {MALL_CHALLENGE_BOSS}},  // the service comes with the answer MALL_SERVE
    .refused = [](const Mall_Response& answer, const Asked& asked) {
        if (answer.bCommand != MALL_SERVE) return Refusal::tell;
        constexpr int wantsPath = 34045;
        const bool lacksPath = answer.iResult == wantsPath, isHere = asked.isHere();
        // `serveWithPath` runs only if the way was lacking and he is still here. If it returns
        // true the service is under way again, and he needn't know of the first refusal.
        if (lacksPath && isHere && MallMapItemMgr::getInstance()->serveWithPath()) return Refusal::keepQuiet;
        // No second try was made, so the mark for a guild boss is taken back, whatever the reason
        // for the refusal.
        MallGuildBossMgr::GetInstance()->setIsGuildBoss(false);
        // If the way was lacking, he is told only if he is still here. Any other refusal is told
        // even to one who has left.
        return lacksPath && !isHere ? Refusal::keepQuiet : Refusal::tell;  // who has left needs no customers
    }};

}  // namespace

// --- Things.

void MallMapItemHandler::sendMoveItemRequest(std::span<const MallMoveItemInfo> moves) {
    // The capture copies the span, not the moves behind it, so they must still exist when the
    // request is filled.
    askAndWait<Mall_Request>(MALL_MOVE_ITEMS, [=](auto& request) {
        MallMoveReq& wish = request.stParam.stMove;
        wish.bMallID = shownMall();
        // Limited to the slots of the message before it is narrowed to a byte. Moves beyond that
        // aren't sent.
        wish.bNumber = static_cast<uint8_t>(std::min(moves.size(), std::size(wish.astMallMoveItemInfo)));
        std::ranges::copy(moves.first(wish.bNumber), wish.astMallMoveItemInfo);
    });
}

void MallMapItemMgr::SendAutoGoodRequest(int mallId) {
    // The mall comes from the caller and needn't be the shown one, which is why the answer is
    // checked with `isShown`.
    askAndWait<Mall_Request>(MALL_RESTOCK,
                             [=](auto& request) { request.stParam.bAutoGoodsReq = static_cast<uint8_t>(mallId); });
}

void MallMapItemHandler::sendBuyItemRequest(int commodityId, Point tile, int direction) {
    askAndWait<Mall_Request>(MALL_BUY_ITEM, [=](auto& request) {
        // `iID` carries the number of the offer here, whereas in the answer the field of that name
        // holds the item's.
        request.stParam.stCreateItemReq = {
            .bMallID = shownMall(), .iID = commodityId, .stMallItemPosInfo = place(tile, direction)};
    });
}

void MallMapItemHandler::sendSellItemRequest(int seq) {
    // Nothing leaves the screen yet. The thing goes when the answer reaches `isGone`, so a refusal
    // needs no undoing.
    askAndWait<Mall_Request>(MALL_SELL_ITEM, [=](auto& request) {
        request.stParam.stDeleteItemReq = {.bMallID = shownMall(), .wSeq = static_cast<uint16_t>(seq)};
    });
}

void MallMapItemHandler::sendGatherItemRequest(int seq) {
    // Follows the same course as a sale: the thing stays until the server agrees.
    askAndWait<Mall_Request>(MALL_GATHER_ITEM, [=](auto& request) {
        request.stParam.stGatherItemReq = {.bMallID = shownMall(), .wSeq = static_cast<uint16_t>(seq)};
    });
}

void MallMapItemHandler::sendUnloadSkinItemRequest(int seq) {
    // `seq` is the shelf's number. The answer comes back to `wears` with skin 0.
    askAndWait<Mall_Request>(MALL_REMOVE_SKIN, [=](auto& request) {
        request.stParam.stUnloadShelfSkinReq = {.bMallID = shownMall(), .wSeq = static_cast<uint16_t>(seq)};
    });
}

void MallMapItemHandler::sendBuySkinItemRequest(int seq, int commodityId) {
    // Names the shelf and the offer but no place, since a skin takes none of its own.
    askAndWait<Mall_Request>(MALL_BUY_SKIN, [=](auto& request) {
        request.stParam.stBuyLoadShelfSkinReq = {
            .bMallID = shownMall(), .wSeq = static_cast<uint16_t>(seq), .iCommodityID = commodityId};
    });
}

void MallMapItemHandler::SendMallPlaceFromKitbag(int bagMallId, int itemId, int shelfSeq, Point tile,
                                                 int direction) {
    askAndWait<Mall_Request>(MALL_PLACE_FROM_BAG, [=](auto& request) {
        // `bMallID` is the mall that receives the thing, while `bBindMallID` comes from the caller
        // and may be another. `shelfSeq` matters for a skin, whose answer brings back the shelf in
        // `wSeq`.
        request.stParam.stPlaceSceneItemFromKbReq = {.bMallID = shownMall(),
                                                     .iItemID = itemId,
                                                     .bBindMallID = static_cast<uint8_t>(bagMallId),
                                                     .wSeq = static_cast<uint16_t>(shelfSeq),
                                                     .stMallItemPosInfo = place(tile, direction)};
    });
}

// --- Services.

void MallMapItemHandler::SendStartServiceCustomer(Corners corners) {
    // If the server refuses because it wants the way, `refused` has the service tried again
    // through `serveWithPath`.
    askAndWait<Mall_Request>(MALL_SERVE, [=](auto& request) {
        request.stParam.stService = {.bMallID = shownMall(), .stServicePath = wayOf(corners)};
    });
}

void MallMapItemMgr::endServiceCustomers() {
    // Sent with `ask`, not `askAndWait`, and its row in `answers` has nothing to do on success.
    ask<Mall_Request>(MALL_SERVED, [](auto& request) { request.stParam.stServiceEnd.bMallID = shownMall(); });
}

void MallMapItemHandler::SendBossBeginReq(int mallId, int bossId, int starLevel, Corners corners) {
    // Waits for any answer because the customers of this challenge arrive under MALL_SERVE, not
    // under the command that was sent.
    askAndWaitForAny<Mall_Request>(MALL_CHALLENGE_BOSS, [=](auto& request) {
        request.stParam.stBossChallenge = {.bMallID = static_cast<uint8_t>(mallId),
                                           .iBossID = bossId,
                                           .bCheckPoints = static_cast<uint8_t>(starLevel),
                                           .stServicePath = wayOf(corners)};
    });
}
