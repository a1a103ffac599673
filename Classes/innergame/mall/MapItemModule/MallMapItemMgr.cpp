/*
 * Passes calls on to two controllers, one for the things in the mall and one for its customers,
 * and turns the player's editing and serving into requests to the server. Init makes both
 * controllers, and the methods that forward to them don't check for null, so it has to run first.
 * What a confirmed thing leads to depends on operationStatus(): moves are gathered and sent
 * together on saving, while a thing from the shop or the bag is sent at once. A service can be
 * asked for without the customers' way and repeated with it, and hasToldPath_ links the two
 * requests.
 */
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Requests.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallItemController.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemHandler.h"
#include "Classes/innergame/mall/MapItemModule/people/MallPeopleController.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using engine::Point;

namespace {

// The two modes with a new thing in hand. In OPERATION_MALL_MOVE, things that stand already are
// rearranged instead.
bool isPlacing() {
    return operationStatus() == OPERATION_MALL_PLACE_FROM_SHOP ||
           operationStatus() == OPERATION_MALL_PLACE_FROM_BAG;
}
void endEditing() {
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL);
}

}  // namespace

MallMapItemMgr* MallMapItemMgr::getInstance() {
    return singleton<MallMapItemMgr>();
}
MallMapItemMgr::MallMapItemMgr() = default;
MallMapItemMgr::~MallMapItemMgr() = default;

bool MallMapItemMgr::Init() {
    items_ = MallItemController::create();
    people_ = MallPeopleController::create();
    // The event's argument isn't used, so the handler finds out for itself whether the player is
    // in a mall.
    EventDispacher::getInstance()->addEvent(this, &MallMapItemMgr::loggedInAgain, "loginSuccess");
    return IModuleMgr::Init();
}

// Who was rearranging his mall when the line broke is taken home. What he has moved stays so all the same.
void MallMapItemMgr::loggedInAgain(engine::Object*) {
    // Without a way for the customers, or outside the mall scene, nothing is dropped and nothing
    // is sent.
    if (SceneMgr::GetInstance()->getCurrentType() != SCENE_MALL || mallMap()->GetPath().empty()) return;
    // The thing in hand is let go before the moves are read, as in saveCurrentEditItemData.
    items_->dropHeld();
    const auto moves = items_->getCurMoveItemsInfo();
    if (!moves.empty()) MallMapItemHandler::sendMoveItemRequest(moves);
}

// Clears what stands and walks in the mall. bagMallId_ and hasToldPath_ keep their values.
bool MallMapItemMgr::ResetModuleData() {
    clearMapData();
    return true;
}

void MallMapItemMgr::initAllEvents() {
    items_->initAllEvents();
    people_->initAllEvents();
}
void MallMapItemMgr::removeAllEvents() {
    items_->removeAllEvents();
    people_->removeAllEvents();
}
void MallMapItemMgr::removeAllMapItems() {
    items_->removeAllItems();
    people_->removeAllItems();
}
// With a null mall nothing is built, and what stands already is left alone.
void MallMapItemMgr::initMapData(const MallInfo* mall) {
    if (mall) items_->initMapData(*mall);
}
void MallMapItemMgr::clearMapData() {
    removeAllMapItems();
    setFlat(false);  // a friend's mall has no button that ends the view from above
}
void MallMapItemMgr::peopleControllerEnter() {
    people_->enter();
}

// --- Things.

MallMapItem* MallMapItemMgr::getMallMapItemBySeq(int seq) {
    return items_->getMallMapItemBySeq(seq);
}
MallMapItem* MallMapItemMgr::getMallMapItemByPos(Point tile, int kind) {
    return items_->getMallMapItemByPos(tile, kind);
}
std::vector<MallShelfItem*> MallMapItemMgr::getShelfItemsInPathByTilePos(Point tile) {
    return items_->getShelfItemsInPathByTilePos(tile);
}
std::map<int, int> MallMapItemMgr::getNeedsGoodsNumForShelf() {
    return items_->getNeedsGoodsNumForShelf();
}
void MallMapItemMgr::onUpgradeItemResponse(const PelkoProtocol::UpgradeItemRsp& answer) {
    // The stored level is updated for whichever mall the answer is about. The things on the map
    // are touched only if the player is in that mall now.
    malls()->getMallData()->setItemLevel(answer);
    if (answer.bMallID == malls()->getCurMallID()) items_->onUpgradeItemResponse(answer);
}

// --- Editing.

// Gives the player a new thing in the middle of the window, also where it can't stand: he drags it from there.
void MallMapItemMgr::addItemInWinCenter(int itemId, bool) {
    // In a window of 960 by 640 the point is (480, 192). It goes from screen to world to tile, so
    // the thing lands on the part of the map that is in view.
    const engine::Size window = engine::Director::get().winSize();
    const Point middle{window.width * 0.5f, window.height * 0.3f};
    MallMapMgr* const map = mallMap();
    items_->addProvisional(itemId, map->ConvertWorldToTile(map->ConvertScreenToWorld(middle)));
}

// To be set before a thing from the bag is confirmed: both confirm and confirmSkin send this
// number along.
void MallMapItemMgr::setBagBindMallID(uint8_t mallId) {
    bagMallId_ = mallId;
}

// Carries out a choice from the thing's menu, as far as the current mode allows it. Turning needs
// moving or placing and selling needs moving, while gathering and taking off a skin are sent in
// whatever mode.
void MallMapItemMgr::doMapItemOperation(MallMapItem* item, MALL_ITEM_OPERATION operation) {
    if (!item) return;
    const bool isMoving = operationStatus() == OPERATION_MALL_MOVE;
    switch (operation) {
        case MALL_ITEM_CONFIRM:
            // A thing that doesn't fit stays in hand, and nothing is sent.
            if (item->canBePlaced()) confirm(*item);
            return;
        case MALL_ITEM_CANCEL:
            // When placing, cancelling ends the whole operation. When moving, it drops just the
            // held thing, and editing goes on.
            return isPlacing() ? endEditing() : items_->dropHeld();
        case MALL_ITEM_ROTATE:
            if (isMoving || isPlacing()) item->setNextDirection();
            return;
        case MALL_ITEM_SELL:
            if (isMoving) MallMapItemHandler::sendSellItemRequest(item->getSeq());
            return;
        case MALL_ITEM_GATHER:
            return MallMapItemHandler::sendGatherItemRequest(item->getSeq());
        case MALL_ITEM_UNLOAD_SKIN:
            return MallMapItemHandler::sendUnloadSkinItemRequest(item->getSeq());
    }
}

// A thing that was moved stands at once. One that is bought or taken out of the bag stays in the
// player's hand until the server has agreed.
void MallMapItemMgr::confirm(MallMapItem& item) {
    // The tile is worked out from where the picture is now, since the player may have dragged it.
    const Point tile = mallMap()->ConvertWorldToTile(item.getImage()->position());
    // No request yet: the move is kept in items_ until saveCurrentEditItemData sends the moves
    // together.
    if (operationStatus() == OPERATION_MALL_MOVE) return items_->saveItemMoveInfo(item);
    if (!isPlacing()) return;
    // Has to come before the bag is looked at: a skin goes on a shelf in both placing modes, not
    // on a tile of its own.
    if (item.getItemType() == MALL_IMAGE_SKIN) return confirmSkin(item, tile);
    if (operationStatus() == OPERATION_MALL_PLACE_FROM_BAG)
        return MallMapItemHandler::SendMallPlaceFromKitbag(bagMallId_, item.getID(), 0, tile,
                                                           item.getCurDirection());
    // Bought only while the shop's current offer is for the very item in hand. With no offer or
    // another one, nothing is sent.
    const auto* const offer = mallShop()->getCurShopConfig();
    if (offer && offer->dwItemID == item.getID())
        MallMapItemHandler::sendBuyItemRequest(offer->dwCommodityID, tile, item.getCurDirection());
}

void MallMapItemMgr::confirmSkin(const MallMapItem& skin, Point tile) {
    constexpr int textWornAlready = 480, textReplace = 481;
    // The cast gives null both where nothing stands and where the thing is no shelf, so one check
    // covers the two.
    const auto* const shelf = dynamic_cast<MallShelfItem*>(getMallMapItemByPos(tile, MALL_IMAGE_SHELF));
    if (!shelf) return;
    const int seq = shelf->getSeq();
    // The shelf's number says where the skin goes, so tile and direction are left empty. What the
    // shelf wears already isn't looked at here.
    if (operationStatus() == OPERATION_MALL_PLACE_FROM_BAG)
        return MallMapItemHandler::SendMallPlaceFromKitbag(bagMallId_, skin.getID(), seq, {}, 0);
    const auto* const offer = mallShop()->getCurShopConfig();
    if (!offer) return;
    // Three cases: the same skin is refused with a message, a bare shelf (skin 0) gets the new one
    // at once, and a shelf with another skin is changed only after the player has agreed.
    if (shelf->getSkinID() == skin.getID()) return tell(textWornAlready);
    if (!shelf->getSkinID()) return MallMapItemHandler::sendBuySkinItemRequest(seq, offer->dwCommodityID);
    askThen(gameText(textReplace, {inSentence(skin.getItemConfig()->szName)}),
            [seq, commodity = offer->dwCommodityID, place = Place::shown()] {
                if (place == Place::shown()) MallMapItemHandler::sendBuySkinItemRequest(seq, commodity);
            });
}

void MallMapItemMgr::saveCurrentEditItemData() {
    // A new thing that wasn't confirmed is given up here, not sent.
    if (isPlacing()) return endEditing();
    items_->dropHeld();
    const auto moves = items_->getCurMoveItemsInfo();
    // With no moves there is no answer to wait for, so editing ends here. Otherwise the request
    // goes out and this method leaves the mode as it is.
    moves.empty() ? endEditing() : MallMapItemHandler::sendMoveItemRequest(moves);
}

void MallMapItemMgr::resetCurrentEditItemData() {
    items_->resetAllItemsMoveInfo();
    endEditing();
}

// Both controllers have to be told together, since GetIsFlat asks items_ alone and takes its
// answer for the whole mall.
void MallMapItemMgr::setFlat(bool flat) {
    items_->setFlat(flat);
    people_->setFlat(flat);
}
bool MallMapItemMgr::GetIsFlat() {
    return items_->GetIsFlat();
}

// --- Serving customers.

bool MallMapItemMgr::isInService() {
    // Greeting counts as service too, though people_ may not be serving yet.
    return people_->isInService() || mallHud()->getIsGreeting();
}

// On true the caller should give up what it was about to do: the player has already been told why.
bool MallMapItemMgr::asksToWait() {
    if (SceneMgr::GetInstance()->getCurrentType() != SCENE_MALL || !getInstance()->isInService()) return false;
    tell(texts::customersFirst);
    return true;
}

bool MallMapItemMgr::canCustomersPay() {
    constexpr int textNoWay = 420;
    if (!mallMap()->GetPath().empty()) return true;
    tell(textNoWay);
    return false;
}

void MallMapItemMgr::startServiceCustomers(bool withPath) {
    constexpr int textNoGuild = 499;
    // Without the way, an empty list is sent. serveWithPath can then repeat the request with the
    // corners in it.
    const auto corners = withPath ? mallMap()->GetPathConner() : std::vector<PelkoProtocol::XYPos>{};
    // Has to come before hasToldPath_ is set: a request that isn't sent must not count as having
    // told the way.
    if (withPath && corners.empty()) return;
    hasToldPath_ = withPath;
    auto* const guildBoss = MallGuildBossMgr::GetInstance();
    if (!guildBoss->getIsGuildBoss()) return MallMapItemHandler::SendStartServiceCustomer(corners);
    if (guilds()->IsInGuild()) {
        const int mall = malls()->getCurMallID();
        return guildBoss->sendGuildBossChallenge(static_cast<uint8_t>(mall), corners);
    }
    // The player has no guild, so the flag is taken back and the next start serves the usual
    // customers.
    guildBoss->setIsGuildBoss(false);
    tell(textNoGuild);
    mallHud()->updateCutomerUI();
}

bool MallMapItemMgr::serveWithPath() {
    // Requests set the flag to whether they had the way in them, so after one that did, this
    // returns false and the caller doesn't repeat it again. The flag starts as true, so before a
    // first request there is nothing to repeat.
    if (hasToldPath_) return false;
    MallMainUIMgr* const hud = mallHud();
    hud->isHandlerBossChallenge() ? hud->resendChallengeReqInBossDialog() : startServiceCustomers(true);
    return true;
}

void MallMapItemMgr::SendBossBeginReq(int mallId, int bossId, int starLevel, bool withPath) {
    // Follows the same rule as startServiceCustomers: if the way is wanted but has no corners,
    // nothing is sent and hasToldPath_ stays as it was.
    const auto corners = withPath ? mallMap()->GetPathConner() : std::vector<PelkoProtocol::XYPos>{};
    if (withPath && corners.empty()) return;
    hasToldPath_ = withPath;
    MallMapItemHandler::SendBossBeginReq(mallId, bossId, starLevel, corners);
}

void MallMapItemMgr::setGameSpeed(bool fast) {
    people_->setGameSpeed(fast);
}
bool MallMapItemMgr::is2X() {
    return people_->is2X();
}
Point MallMapItemMgr::getHeartEffectEndPosition() {
    return people_->getHeartEffectEndPosition();
}
