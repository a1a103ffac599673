// How things are moved and placed, and what happens when the server answers.
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallItemController.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/menu/MallItemFunctionMenu.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

// Only switches the state. Clearing away what is held is the work of `operationChanged` when the
// status is OPERATION_MALL.
void endPlacing() {
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL);
}

// Null for another kind of payload, for something that is no mall thing, and for an image without
// its thing.
MallMapItemImage* touched(engine::Object* payload) {
    const auto* const touch = dynamic_cast<EventTypes::EventMallItemData*>(payload);
    auto* const image = touch ? dynamic_cast<MallMapItemImage*>(touch->item) : nullptr;
    return image && image->getItem() ? image : nullptr;
}

// Paired by position with `handlers` in `initAllEvents`, so a new event needs the same place in
// both lists.
constexpr std::string_view events[] = {"clickMallItem",         "longPressMapItem", "moveMallItem",
                                       "changeLayoutOperation", "changeSceneScale", "roleAttrChange"};

}  // namespace

void MallItemController::initAllEvents() {
    constexpr void (MallItemController::*handlers[])(engine::Object*) = {
        &MallItemController::clicked, &MallItemController::pressedLong,
        &MallItemController::dragged, &MallItemController::operationChanged,
        &MallItemController::zoomed,  &MallItemController::attributeChanged};
    for (size_t i = 0; i < std::size(events); ++i)
        EventDispacher::getInstance()->addEvent(this, handlers[i], events[i]);
}

void MallItemController::removeAllEvents() {
    for (const std::string_view event : events) EventDispacher::getInstance()->removeEvent(this, event);
}

// --- The player's finger.

void MallItemController::clicked(engine::Object* payload) {
    MallMapItemImage* const image = touched(payload);
    // During a service clicks do nothing, neither at home nor on a visit.
    if (!image || MallMapItemMgr::getInstance()->isInService()) return;
    isAtHome() ? image->getItem()->onClick() : image->getItem()->onVisitorClick();
}

void MallItemController::pressedLong(engine::Object* payload) {
    MallMapItemImage* const image = touched(payload);
    // Unlike a click, a long press counts only at home, since it starts the moving of things.
    if (!image || !isAtHome() || MallMapItemMgr::getInstance()->isInService()) return;
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_MOVE);
}

void MallItemController::dragged(engine::Object* payload) {
    MallMapItemImage* const image = touched(payload);
    if (!image) return;
    MallMapItem& item = *image->getItem();
    if (item.isAutoRotate()) return item.setNextDirection();
    // The image's position follows the finger, while its stored tile stays where the thing was
    // taken. So the shelf is sought under the former.
    turnWithShelf(item, mallMap()->ConvertWorldToTile(image->position()));
    image->showWhetherFits();
}

void MallItemController::zoomed(engine::Object* payload) {
    const auto* const zoom = dynamic_cast<EventTypes::EventSceneData*>(payload);
    if (!zoom || zoom->scale <= 0) return;
    // The inverse scale evens out the zoom: at 0.5 the tips and the menu are drawn at 2. Zero was
    // turned away above, before it could be a divisor.
    each([=](MallMapItem& item) { item.setTopTipScale(1 / zoom->scale); });
    MallItemFunctionMenu::getInstance()->setScale(1 / zoom->scale);
}

// --- Moving.

void MallItemController::operationChanged(engine::Object* payload) {
    const auto* const operation = dynamic_cast<EventTypes::EventLayoutOperationData*>(payload);
    if (!operation) return;
    mallMap()->HideItemBottom();
    // Each round of moving starts with an empty list, so a reset reaches back only to the start of
    // this round.
    if (operation->status == OPERATION_MALL_MOVE) moved_.clear();
    if (operation->status != OPERATION_MALL) return;
    // A thing being tried out has no old place and is deleted; a thing taken from the mall goes
    // back by `dropHeld`. Moves already confirmed stay in `moved_` and aren't undone here.
    removeItem(MALL_SEQ_BEING_PLACED, false);
    dropHeld();
    processShelfForSkin(0);
}

void MallItemController::lift(MallMapItem& item) {
    MallMapItemImage* const image = item.getImage();
    // Works from the stored tile, so it has to run before `put` gives the image another one.
    image->clearTileState(image->getTilePos(), image->getTileSize());
}

void MallItemController::put(MallMapItem& item, Point tile, int direction) {
    MallMapItemImage* const image = item.getImage();
    // Turning and moving come before the tiles are marked, so that `getTileSize` is asked of the
    // thing as it will stand.
    item.setCurDirection(direction);
    mallScene()->getMapItemLayer()->moveItem(image, tile, false);
    image->setTileState(tile, image->getTileSize());
    image->setAlpha(255);
}

// The thing stands from now on where the player holds it. Its old tiles were freed when he took it.
void MallItemController::saveItemMoveInfo(MallMapItem& item) {
    MallMapItemImage* const image = item.getImage();
    // Dragging hasn't touched the stored tile, so this is where he took the thing. The direction
    // comes from the menu because the thing itself may have been turned since; `dropHeld` relies
    // on the same two values.
    const mall::Place before{.tile = image->getTilePos(),
                             .direction = MallItemFunctionMenu::getInstance()->getItemDirection()};
    const Point tile = mallMap()->ConvertWorldToTile(image->position());
    const auto known = std::ranges::find(moved_, item.getSeq(), &Moved::seq);
    // A thing moved twice keeps its first start. Taken from (2,3) to (5,3) and then to (6,3), it
    // still has (2,3) on record; brought back to (2,3) in its first direction, it drops out of the
    // list. The start is copied before the old entry is erased, and the new entry goes to the end,
    // which keeps the latest move last.
    const mall::Place start = known == moved_.end() ? before : known->start;
    if (known != moved_.end()) moved_.erase(known);
    if (tile != start.tile || item.getCurDirection() != start.direction) moved_.push_back({item.getSeq(), start});
    mallScene()->setSelectedItem(nullptr);
    put(item, tile, item.getCurDirection());
    drawPathAndSaveShelfInPath(false);
}

void MallItemController::dropHeld() {
    auto* const image = dynamic_cast<MallMapItemImage*>(mallScene()->getSelectedItem());
    MallMapItem* const item = image ? image->getItem() : nullptr;
    // What is being tried out has no place to return to; `removeItem` deals with it.
    if (!item || item->getSeq() == MALL_SEQ_BEING_PLACED) return;
    mallScene()->setSelectedItem(nullptr);
    // Marks the old tiles as taken again, since they were freed when he picked the thing up.
    put(*item, image->getTilePos(), MallItemFunctionMenu::getInstance()->getItemDirection());
    drawPathAndSaveShelfInPath(false);
}

// Puts everything back to where it stood. Things may have changed places, so all free their tiles first.
void MallItemController::resetAllItemsMoveInfo() {
    // Sets the held thing down first, so that it too stands on marked tiles when the moves are
    // undone.
    dropHeld();
    // Two loops are needed: if A and B had swapped tiles and A went back at once, lifting B
    // afterwards would free the tiles that A had just taken.
    for (const auto& [seq, start] : moved_) lift(*items_[seq]);
    for (const auto& [seq, start] : moved_) put(*items_[seq], start.tile, start.direction);
    moved_.clear();
    drawPathAndSaveShelfInPath(false);
}

std::vector<MallMoveItemInfo> MallItemController::getCurMoveItemsInfo() const {
    std::vector<MallMoveItemInfo> moves;
    for (const auto& [seq, start] : moved_) {
        const MallMapItem* const item = getMallMapItemBySeq(seq);
        // The place where it stands now is sent, while `start` serves only the undoing.
        // `saveItemMoveInfo` keeps one entry for each number, so nothing is sent twice.
        const Point tile = item->getImage()->getTilePos();
        // Each coordinate travels in one byte, so tiles must lie between 0 and 255.
        moves.push_back({.wSeq = static_cast<uint16_t>(seq),
                         .stMallItemPosInfo = {.bXPos = static_cast<uint8_t>(tile.x),
                                               .bYPos = static_cast<uint8_t>(tile.y),
                                               .bDirect = static_cast<uint8_t>(item->getCurDirection())}});
    }
    return moves;
}

// --- Answers.

void MallItemController::onMoveItemsResponse(const MallMoveRsp& answer) {
    const std::span moves(answer.astMallMoveItemInfo, answer.bNumber);
    const auto eachMoved = [&](const auto& visit) {
        for (const auto& [seq, place] : moves) {
            // Numbers that aren't in this mall are passed over.
            if (MallMapItem* const item = getMallMapItemBySeq(seq)) visit(*item, place);
        }
    };
    // Frees all old tiles before any new ones are marked, for the same reason as in
    // `resetAllItemsMoveInfo`.
    eachMoved([](MallMapItem& item, const MallItemPosInfo&) { lift(item); });
    eachMoved([](MallMapItem& item, const MallItemPosInfo& to) { put(item, tileOf(to), to.bDirect); });
    // The confirmed places are the new starting points, so there is nothing left to undo.
    moved_.clear();
    drawPathAndSaveShelfInPath(false);
}

// Whether the player still holds the thing that an answer is about. Meanwhile he may have taken another
// one, or have gone on to move things.
bool MallItemController::isBeingPlaced(int id) const {
    const MallMapItem* const held = getMallMapItemBySeq(MALL_SEQ_BEING_PLACED);
    return held && held->getID() == id;
}

// The server has put a new thing into the mall. If the player can buy one more, that appears beside it, so
// that he can place several in a row.
void MallItemController::onCreateItemResponse(int seq, int id, const MallItemPosInfo& place) {
    // Has to be asked before the held thing is removed, or the answer would be no.
    const bool isMeant = isBeingPlaced(id);
    if (isMeant) removeItem(MALL_SEQ_BEING_PLACED, false);
    const MallMapItem* const made = addItem(seq, id, tileOf(place), place.bDirect, 1, true);
    drawPathAndSaveShelfInPath(false);
    // The new thing is in the mall either way, but whatever the player has turned to meanwhile
    // mustn't be interrupted.
    if (!isMeant) return;
    // The test for null comes first because `getItemConfig` is called on `made` in the same
    // condition.
    if (!made || operationStatus() != OPERATION_MALL_PLACE_FROM_SHOP ||
        !mallShop()->CanContinueBuy(made->getItemConfig()))
        return endPlacing();
    const engine::Size size = made->getImage()->getTileSize();
    const Point tile = tileOf(place);
    DeafSpot::underFinger();  // the next one's tick may lie where he has just bought this one
    // Steps by the thing's full size, so that the next one touches it without overlapping. For a
    // thing of 2 by 3 at (10,10) the tries are (10,7), (12,10), (10,13) and (8,10), and the first
    // free place wins. If none is free, the placing ends.
    for (const Point next : {tile - Point{0, size.height}, tile + Point{size.width, 0},
                             tile + Point{0, size.height}, tile - Point{size.width, 0}}) {
        if (made->getImage()->isTileValid(next, size)) return addProvisional(id, next);
    }
    endPlacing();
}

void MallItemController::onRemoveItemResponse(int seq) {
    const MallMapItem* const item = getMallMapItemBySeq(seq);
    // Puts it back first: removing it frees the tiles where it stood.
    if (item && item->getImage()->getSelected()) dropHeld();
    // True, unlike for a thing being tried out: this one had marked its tiles, and they must
    // become free.
    removeItem(seq, true);
    drawPathAndSaveShelfInPath(false);
}

void MallItemController::onAutoGoodsResponse(const AutoGoodsRsp& answer) {
    const std::span changed(answer.stChangeShelfInfo.astMallSimpleShelf, answer.stChangeShelfInfo.wNumber);
    bool isShort = false, hasMore = false;
    eachShelf([&](MallShelfItem& shelf) {
        const auto news = std::ranges::find(changed, shelf.getSeq(), &MallSimpleShelf::wSeq);
        const bool isListed = news != changed.end();
        // `|=` evaluates its right side each time. A short-circuiting `||` would stop calling
        // `addGoods` after the first shelf that got more.
        hasMore |= isListed ? shelf.addGoods(news->iGoodsID, news->wGoodsNumber) : shelf.addGoods(0, -1);
        // Only shelves that the answer lists can make the stock count as short.
        isShort |= isListed && !shelf.isGoodsFull();
    });
    // After a service the server tells what the customers have left.
    if (hasMore) SoundManager::GetInstance()->PlayEffect("sound/AddMaterial.mp3");
    fire("eventMallStorageNotify");  // what the mall lacks is judged by its shelves, too
    // The shop is offered only if a listed shelf is still not full and `bFrom` is 1.
    if (!isShort || answer.bFrom != 1) return;
    askThen(gameText(texts::storeIsShort), [] { mallShop()->ShowMallShopDialog(true); });
}

void MallItemController::onUpgradeItemResponse(const UpgradeItemRsp& answer) {
    MallMapItem* const item = getMallMapItemBySeq(answer.wItemSeq);
    if (!item) return;
    // The level goes first, so that the goods are set on a shelf that already has its new
    // capacity.
    item->setItemLevel(answer.bItemLevel);
    if (auto* const shelf = dynamic_cast<MallShelfItem*>(item))
        shelf->setGoodsInfo(answer.iGoodsID, answer.wGoodsNumber, true);
    item->showTopTip(true);
    fire("eventMallStorageNotify");  // a better shelf holds more
}

void MallItemController::onSkinItemResponse(int shelfSeq, int skinId) {
    auto* const shelf = dynamic_cast<MallShelfItem*>(getMallMapItemBySeq(shelfSeq));
    if (!shelf) return;
    shelf->setSkinID(skinId);
    shelf->showTopTip(true);
    fire("eventMallStorageNotify");  // in another look it holds more, or less
    // If he holds nothing, or something else by now, the shelf has its new look and his state
    // stays as it is.
    if (!isBeingPlaced(skinId)) return;
    removeItem(MALL_SEQ_BEING_PLACED, false);
    auto* const shop = mallShop();
    if (operationStatus() == OPERATION_MALL_PLACE_FROM_SHOP && shop->CanBuy(shop->getCurShopConfig(), false)) {
        for (const auto& [seq, item] : items_) {
            const auto* const next = dynamic_cast<const MallShelfItem*>(item.get());
            // The shelf just dressed is left out by its skin, set above. If 3, 5 and 8 are of one
            // type and 3 was dressed, the skin moves on to 5. The loop ends there, as only one
            // thing can be tried out at a time.
            if (!next || next->getShelfType() != shelf->getShelfType() || next->getSkinID() == skinId) continue;
            DeafSpot::underFinger();  // this shelf's tick may lie where he has just bought the look
            return addProvisional(skinId, next->getImage()->getTilePos());
        }
    }
    // Reached when no shelf of this type lacks the skin, when he can't buy another, or when the
    // skin didn't come from the shop.
    endPlacing();
}

// Ends the placing of a skin when the player can't pay for it any more.
void MallItemController::attributeChanged(engine::Object*) {
    // Null both when nothing is being placed and when it is no skin. A skin from the bag isn't
    // affected either, since the status must be that of placing from the shop.
    const auto* const skin = dynamic_cast<const MallShelfSkinItem*>(getMallMapItemBySeq(MALL_SEQ_BEING_PLACED));
    auto* const shop = mallShop();
    if (skin && operationStatus() == OPERATION_MALL_PLACE_FROM_SHOP &&
        !shop->CanBuy(shop->getCurShopConfig(), false))
        endPlacing();
}
