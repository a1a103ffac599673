/*
 * Turns touches on the town into work on buildings and walkers. A long press takes a building in
 * hand and starts editing; dragging and letting go then move and mark only its picture, whose
 * tiles ImagePlace works out, while the item keeps its old place. The buttons around it arrive at
 * onDoMapItemOperation, and operate passes them on to confirm, cancel, rotate, sell or recycle.
 * Taps go to the item itself, unless the status, a visit or the tutorial says otherwise. In the
 * flat view, flatItem_ remembers the one building that stands upright.
 */
#include "Classes/funcmodules/MapItemModule/MapItemTouch.h"

#include <algorithm>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "Classes/funcmodules/VipModule/VipMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "protocol/Letters.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

constexpr int vipWatersAll = 10;
constexpr float faded = 120;               // opacity where a building may not stay
constexpr int isSold = 1, isRecycled = 2;  // what happens to a removed building
enum ItemText { LAST_ROAD = 38, STILL_BUSY = 143 };

int status() {
    return LayerManager::getInstance()->getOperationStatus();
}

// Null for a payload of another type as well as for one without a picture, so each handler has to
// test the result.
LayerItem* imageIn(engine::Object* payload) {
    const auto* data = dynamic_cast<EventTypes::EventMapItemData*>(payload);
    return data ? data->item : nullptr;
}
// Null for walkers and whatever else can't be edited.
MapItem* buildingOf(LayerItem* image) {
    BaseItem* item = image ? image->getBaseItem() : nullptr;
    return item && item->getBaseItemType() == 1 ? dynamic_cast<MapItem*>(item) : nullptr;
}

PlayerItem* walkerOf(LayerItem* image) {
    return image ? dynamic_cast<PlayerItem*>(image->getBaseItem()) : nullptr;
}

// The tiles under a picture while it is dragged. The item itself keeps its old tiles meanwhile.
struct ImagePlace {
    // The tile is worked out once, from where the picture is now. After the picture has moved, a
    // new ImagePlace is needed.
    explicit ImagePlace(LayerItem* image)
        : tile(MapMgr::GetInstance()->getMapData()->ConvertWorldToTile(image->position())),
          width(static_cast<int>(image->getTileSize().width)),
          length(static_cast<int>(image->getTileSize().height)) {}
    // isFree decides for a single building, which needs empty tiles. isOwned decides for a whole
    // layout, which may lie over buildings as long as it stays on the town's land.
    bool isFree() const { return MapMgr::GetInstance()->IsGridEmpty(tile, width, length); }
    bool isOwned() const { return MapMgr::GetInstance()->IsGripValid(tile, width, length); }
    void mark(bool valid, bool onTop) const {
        MapMgr::GetInstance()->ShowItemBottom(valid, tile, width, length, onTop);
    }

    Point tile;
    int width, length;
};

// Keeps button 0 of the menu and the look of the picture in step: enabled and opaque at 255, or
// disabled and faded at 120.
void showWhetherItMayStay(LayerItem* image, bool mayStay) {
    FunctionMenu::getInstance()->setMenuBtnEnable(0, mayStay);
    image->setAlpha(mayStay ? 255 : faded);
}

// Roads whose removal is still unanswered don't count as remaining. With two roads left, asking to
// remove the first makes the second the last one at once, so quick presses can't remove both.
bool isLastRoad(MapItem* item) {
    const auto staysWithoutIt = [item](const auto& other) {
        return other != item && other->isRoad() && !MapItemMgr::isLeaving(other->getUID());
    };
    return item->isRoad() && std::ranges::none_of(townItems()->getAllMapItemInMap(), staysWithoutIt);
}

// Looks at the state alone. The watering of all plants also asks isPlant, which goes by the kind
// of building.
bool isDry(MapItem* item) {
    return item->getStatus() == STATE_FIELD_DRY || item->getStatus() == STATE_TREE_DRY;
}
bool isPlant(MapItem* item) {
    const tagBuilding_Client* row = item->getConfig();  // for a sown field, the crop's row
    return row && (row->bMainClass == BUILDING_CROP || row->bMainClass == BUILDING_FRUIT_TREE);
}

}  // namespace

// An event added here has to be named in stopListening too, or its handler stays subscribed.
void MapItemTouch::listen() {
    auto* events = EventDispacher::getInstance();
    events->addEvent(this, &MapItemTouch::_onLongPressMapItem, "longPressMapItem");
    events->addEvent(this, &MapItemTouch::_onMoveMapItem, "moveMapItem");
    events->addEvent(this, &MapItemTouch::_onClickMapItem, "clickMapItem");
    events->addEvent(this, &MapItemTouch::_onTouchBeganMapItem, "touchBeganMapItem");
    events->addEvent(this, &MapItemTouch::_onTouchEndMapItem, "touchEndMapItem");
    events->addEvent(this, &MapItemTouch::_onClickOtherArea, "ClickOtherArea");
}

void MapItemTouch::stopListening() {
    for (const char* event : {"longPressMapItem", "moveMapItem", "clickMapItem", "touchBeganMapItem",
                              "touchEndMapItem", "ClickOtherArea"}) {
        EventDispacher::getInstance()->removeEvent(this, event);
    }
}

// --- Taken in hand, and dragged.

void MapItemTouch::_onLongPressMapItem(engine::Object* payload) {
    if (townItems()->isVisitorScene()) return;
    engine::log("get LongPressEvent!!!!");
    LayerItem* image = imageIn(payload);
    MapItem* item = buildingOf(image);
    // The tutorial is asked last, so it hears only of long presses that would really take a
    // building in hand.
    if (!item || status() == OPERATION_CHANGE_BACKGROUND || !guideAllows(GUIDE_LONG_PRESS, item->getID())) return;
    EditorMgr::GetInstance()->changeOperation(OPERATION_EDIT_ITEM);
    // Without this the building would stand in its own way: a 2 x 2 building that is shifted by
    // one tile still covers two of its old four, and isFree would refuse the place.
    item->clearTileState(image->getTilePos(), image->getTileSize());
    townScene()->setSelectedItem(image);
}

void MapItemTouch::_onMoveMapItem(engine::Object* payload) {
    // Flips with each event, so only every second one is worked on. If it was false, the first
    // move is shown and the next is skipped.
    countsMove_ = !countsMove_;
    LayerItem* image = imageIn(payload);
    if (!countsMove_ || !image) return;
    if (walkerOf(image)) {
        showLanding(image);
    } else {
        showPlace(image);
    }
}

// A walker comes down on a road, wherever he is let go.
void MapItemTouch::showLanding(LayerItem* image) {
    const Point road = townItems()->getNearestRoad(ImagePlace(image).tile);
    engine::log("getNearestRoad %f %f", road.x, road.y);
    // getNearestRoad gives (0, 0) when there is no road. Then the landing tile and its mark stay
    // as they were.
    if (road == Point{}) return;
    PeopleMgr::getInstance()->setLiftTile(road);
    MapMgr::GetInstance()->ShowNpcBottom(road);
}

void MapItemTouch::showPlace(LayerItem* image) {
    const ImagePlace place(image);
    if (status() == OPERATION_LAYOUT_SAVE || status() == OPERATION_LAYOUT_PLACE) {
        const bool isOwned = place.isOwned();
        // A layout takes its new tile at once. A single building, in the branch below, doesn't, so
        // that cancelling can still find its old place.
        image->setTilePos(place.tile);
        image->setAlpha(isOwned ? 255 : faded);
        // While a layout is saved the marks lie under the buildings, so that the player sees what he saves.
        place.mark(isOwned, status() != OPERATION_LAYOUT_SAVE);
    } else {
        const bool isFree = place.isFree();
        showWhetherItMayStay(image, isFree);
        place.mark(isFree, true);
    }
}

void MapItemTouch::_onTouchEndMapItem(engine::Object*) {
    engine::log("get _onTouchEndMapItem!!!!");
    // Comes before the tests for a building in hand, since walkers can be lifted in the normal
    // state too.
    PeopleMgr::getInstance()->dropAllNpc();
    LayerItem* inHand = townScene()->getSelectedItem();
    // The selected picture may have been taken off the map meanwhile; then it has no parent and
    // can't be placed.
    if (!inHand || !inHand->parent() || status() == OPERATION_NORMAL) return;
    // What was dragged comes to rest over the tiles that it would take.
    inHand->move(MapMgr::GetInstance()->getMapData()->ConvertTileToWorld(ImagePlace(inHand).tile));
    // Needed even if the last move has been shown already: that event may have been one of the
    // skipped ones, and the picture has just been shifted onto its tiles.
    showPlace(inHand);
}

// False has two meanings: the item isn't the one in hand, and then nothing is changed, or its
// tiles are taken, and then it is faded as well.
bool MapItemTouch::checkSelectedItemLayout(MapItem* item) {
    LayerItem* image = item ? item->getItemImage() : nullptr;
    if (!image || townScene()->getSelectedItem() != image) return false;
    const bool isFree = ImagePlace(image).isFree();
    showWhetherItMayStay(image, isFree);
    return isFree;
}

// --- Taps.

void MapItemTouch::_onClickMapItem(engine::Object* payload) {
    engine::log("get ClickMapItemEvent!!!!");
    LayerItem* image = imageIn(payload);
    BaseItem* item = image ? image->getBaseItem() : nullptr;
    if (!item || status() == OPERATION_CHANGE_BACKGROUND) return;
    // During a visit everything that was tapped, walkers included, goes to onVisitorClick, before
    // the tutorial or the editing state is considered.
    if (townItems()->isVisitorScene()) return item->onVisitorClick();
    MapItem* building = buildingOf(image);
    if (!building && !guideAllows()) return;                          // the tutorial is about the town itself
    if (building && image == townScene()->getSelectedItem()) return;  // a building in hand can't be put to work
    if (building && status() == OPERATION_EDIT_MANY) return processRecycle(building);
    const int vipLevel = player()->getCurVipLevel();
    // With this privilege one tap on a dry field or tree waters all of them, in place of the
    // tapped one alone.
    if (building && isDry(building) && VipMgr::GetInstance()->HasVipPrivilegeByType(vipLevel, vipWatersAll)) {
        return doVipFarmlandWater();
    }
    item->onClick();
}

void MapItemTouch::doVipFarmlandWater() {
    for (MapItem* item : townItems()->getAllMapItemInMap()) {
        // Calls onClick directly, since going through _onClickMapItem would lead back here. The
        // loop runs over the town's own list, so onClick must not add or remove buildings while it
        // waters.
        if (isDry(item) && isPlant(item)) item->onClick();
    }
}

// In the flat view, the building that was touched last stands upright.
void MapItemTouch::_onTouchBeganMapItem(engine::Object* payload) {
    if (townItems()->isVisitorScene()) return;
    engine::log("get _onTouchBeganMapItem!!!!");
    // Remembered for the next "ClickOtherArea", which then leaves the building upright.
    isTouched_ = true;
    LayerItem* image = imageIn(payload);
    PeopleMgr* people = PeopleMgr::getInstance();
    PlayerItem* walker = walkerOf(image);
    // A walker with hearts isn't lifted, since a touch is meant to collect them.
    if (walker && !walker->getHeartCount() && !people->getCurrLifted()) people->setCurrLifted(walker);
    if (!townItems()->GetIsFlat()) return;
    // Lays the previous building flat before another one is raised, so that no more than one
    // stands upright. A touch on something that isn't a building also ends here, with none
    // upright.
    showFlatAgain();
    const auto& listed = townItems()->getAllMapItemInMap();
    MapItem* item = buildingOf(image);
    if (!item || std::ranges::none_of(listed, [=](const auto& other) { return other == item; })) return;
    item->showMainImage(true);
    flatItem_ = item;
}

void MapItemTouch::_onClickOtherArea(engine::Object*) {
    const bool isInHand = status() == OPERATION_EDIT_ITEM || status() == OPERATION_PLACE_FROM_SHOP ||
                          status() == OPERATION_PLACE_FROM_BAG;
    // After a touch on an item, the first "ClickOtherArea" only clears isTouched_, and the next
    // one lays the building flat. A building in hand stays upright in either case.
    if (!isTouched_ && !isInHand) showFlatAgain();
    isTouched_ = false;
}

void MapItemTouch::showFlatAgain() {
    // If the view has been switched to upright meanwhile, there is nothing to lay flat, but the
    // building is forgotten all the same.
    if (flatItem_ && townItems()->GetIsFlat()) flatItem_->showMainImage(false);
    flatItem_ = nullptr;
}

// --- The buttons around the building in hand.

void MapItemTouch::onDoMapItemOperation(int operation) {
    // The reference keeps the building alive while operate runs, since cancelling a new one
    // removes it from the town.
    const engine::Ref<MapItem> item = FunctionMenu::getInstance()->getTarget();
    if (!item || !operate(operation, item)) return;
    auto* data = EventTypes::EventMapItemOpData::create();
    data->operation = operation;
    fire("operateMapItem", data);
}

// The result tells whether "operateMapItem" is fired. For confirm, sell and recycle it is true
// even if they refused or have only asked the player, so listeners can't take it for a success.
bool MapItemTouch::operate(int operation, MapItem* item) {
    switch (operation) {
        case MAP_ITEM_CONFIRM:
            confirm(item);
            return true;
        case MAP_ITEM_CANCEL:
            return cancel(item);
        case MAP_ITEM_ROTATE:
            if (!itemLayer()->hasLayerItem(item->getItemImage())) return false;
            item->rotate();
            return true;
        case MAP_ITEM_SELL:
            sell(item);
            return true;
        case MAP_ITEM_RECYCLE:
            recycle(item);
            return true;
        default:
            return false;
    }
}

void MapItemTouch::confirm(MapItem* item) {
    // Measured from the picture, because the item still has the tiles from before the drag.
    const ImagePlace place(item->getItemImage());
    const int direction = item->getCurDir();
    if (status() == OPERATION_LAYOUT_PLACE) {
        constexpr int outsideTown = 360;
        if (!place.isOwned()) return tell(outsideTown);
        return TownCopyMgr::GetInstance()->PlaceMap();
    }
    // Tested again at the press, whatever the button shows, since the tiles may have been taken
    // since the last mark.
    if (!place.isFree()) return;
    if (status() == OPERATION_PLACE_FROM_SHOP) {
        townItems()->sendCreateReq(item->getID(), place.tile, direction, BUILDING_FROM_SHOP, 0);
    } else if (status() == OPERATION_PLACE_FROM_BAG) {
        townItems()->sendCreateReq(item->getID(), place.tile, direction, BUILDING_FROM_BAG, item->getBagSeq());
    } else if (status() == OPERATION_EDIT_ITEM) {
        townItems()->sendMoveReq(item->getUID(), place.tile, direction);
    }
}

bool MapItemTouch::cancel(MapItem* item) {
    if (!guideAllows()) return false;
    int way = status();
    // Editing many hides how the building came into the player's hand, so the status before it
    // decides how to undo that.
    if (way == OPERATION_EDIT_MANY) way = layers()->getLastOperationStatus();
    if (way == OPERATION_EDIT_ITEM) {
        // If the building can't be put back, it stays in hand with its marks, and no event is
        // fired.
        if (!putBack(item)) return false;
    } else if (way == OPERATION_PLACE_FROM_SHOP || way == OPERATION_PLACE_FROM_BAG) {
        removeNewItem(item);
    } else if (way == OPERATION_LAYOUT_SAVE || way == OPERATION_LAYOUT_PLACE) {
        EditorMgr::GetInstance()->changeOperation(OPERATION_NORMAL);
    }
    MapMgr::GetInstance()->HideItemBottom();
    showFlatAgain();
    return true;
}

// Puts a building back to where it stood before it was taken in hand.
bool MapItemTouch::putBack(MapItem* item) {
    MapItemImage* image = item->getItemImage();
    // A picture that isn't in the layer needs no turning or moving; the rest only resets the
    // selection and the look. getTilePos still gives the old place, since dragging moved the
    // picture alone.
    if (itemLayer()->hasLayerItem(image)) {
        item->turnTo(FunctionMenu::getInstance()->getItemDir());
        if (!itemLayer()->moveItem(image, item->getTilePos(), true)) return false;
    }
    townScene()->setSelectedItem(nullptr);
    item->setFlat(townItems()->GetIsFlat());  // the view may have changed while it was in hand
    itemLayer()->refreshItemZOrder(image, true);
    image->setAlpha(255);
    return true;
}

// Removes a building that was neither bought nor taken out of the bag yet. It hasn't taken any tiles.
void MapItemTouch::removeNewItem(MapItem* item) {
    // Read before the removal. While many buildings are edited the player goes on editing;
    // otherwise the town returns to normal.
    const bool isEditing = status() != OPERATION_EDIT_MANY;
    // The tiles are left alone, since the picture may hover over another building, whose tiles
    // would be freed.
    townItems()->removeItemByTag(item->getItemImage()->tag(), false);
    if (isEditing) EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
}

// The last road is refused with a message. A building without a row, or one that is leaving
// already, is passed over silently, so the question doesn't come up twice for one building.
void MapItemTouch::sell(MapItem* item) {
    constexpr size_t longestQuestion = 199;
    if (isLastRoad(item)) return tell(LAST_ROAD);
    const tagBuilding_Client* row = item->building();
    if (!row || MapItemMgr::isLeaving(item->getUID())) return;
    const std::string question = gameText(texts::askToSell, {inSentence(row->szName), row->dwSellPrice});
    // Keeps the number and not the item, which may be gone by the time the player answers.
    askThen(firstBytes(question, longestQuestion),
            [uid = item->getUID()] { townItems()->sendDeleteReq(uid, isSold); });
}

void MapItemTouch::recycle(MapItem* item) {
    if (isLastRoad(item)) return tell(LAST_ROAD);
    // A building at work can't go into the bag. A sale has no such test, but asks the player
    // first.
    if (!isIdle(item->getStatus())) return tell(STILL_BUSY);
    townItems()->sendDeleteReq(item->getUID(), isRecycled);
}

// While many buildings are edited, a tap sends a building of one of these kinds to the bag without
// a question. Other kinds are ignored, and recycle still makes its own tests for the last road and
// for work in progress.
void MapItemTouch::processRecycle(MapItem* item) {
    constexpr int kinds[] = {BUILDING_PRODUCTION, BUILDING_LANDSCAPE, BUILDING_FARMLAND, BUILDING_FRUIT_TREE,
                             BUILDING_MIRACLE};
    const tagBuilding_Client* row = item->building();
    if (row && std::ranges::find(kinds, row->bMainClass) != std::end(kinds)) recycle(item);
}
