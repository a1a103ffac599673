// As much of the town's items as editing needs, until their manager is built.

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MapItemLayer.h"
#include "Classes/funcmodules/MapItemModule/FarmlandItem.h"
#include "Classes/funcmodules/MapItemModule/FruitTreeItem.h"
#include "Classes/funcmodules/MapItemModule/LandscapeItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemTouch.h"
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Director.h"
#include "net/MessageManager.h"
#include "protocol/town/Building.records.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

// Fetched at each use, so no layer pointer outlives its scene here.
MapItemLayer* layer() {
    return LayerManager::getInstance()->getMapItemLayer();
}

// Sends one building request: the command goes in first, then fill writes the matching part of
// stRequestCmd. The lambda captures both by reference, so it must run before this function
// returns. Command and filled part have to belong together, as BUILDING_MOVE does with stMoveReq;
// nothing here checks that.
template <class Fill>
void ask(BUILDING_CMD command, Fill&& fill) {
    GamePlay::MessageManager::GetInstance()->Ask<Building_Request>([&](Building_Request& request) {
        request.bCommand = command;
        fill(request.stRequestCmd);
    });
}

PosInfo position(Point tile, int direction) {
    PosInfo place;
    // The cast drops fractions, so 12.9 becomes 12. Coordinates must lie between 0 and 65535, and
    // direction must fit in a byte.
    place.wXPos = static_cast<uint16_t>(tile.x);
    place.wYPos = static_cast<uint16_t>(tile.y);
    place.bDirect = static_cast<uint8_t>(direction);
    return place;
}

// Picks the item's class from the main class in the building table: 2 produces goods, 5 is
// farmland and 6 a fruit tree. Other values, 9 for instance, become a LandscapeItem, so an
// unfamiliar class still gets an item.
MapItem* create(int mainClass) {
    switch (mainClass) {
        case 2:
            return ProductBuildingItem::create(mainClass);
        case 5:
            return FarmlandItem::create(mainClass);
        case 6:
            return FruitTreeItem::create(mainClass);
        default:
            return LandscapeItem::create(mainClass);
    }
}

}  // namespace

MapItemMgr::MapItemMgr() = default;
MapItemMgr::~MapItemMgr() = default;

// Returns a copy of the list, so removing items does not disturb a loop over the result. The
// pointers are raw and do not keep their items alive.
std::vector<MapItem*> MapItemMgr::getAllMapItemInMap() {
    return {items_.begin(), items_.end()};
}

void MapItemMgr::InitMapItemEvent() {
    // Made once and kept when listening stops, so a later call starts the same object again. The
    // other methods check touch_ because they may be called before this one.
    if (!touch_) touch_ = new MapItemTouch;
    touch_->listen();
}
void MapItemMgr::RemoveAllMapItemEvent() {
    if (touch_) touch_->stopListening();
}
void MapItemMgr::onDoMapItemOperation(int operation) {
    if (touch_) touch_->onDoMapItemOperation(operation);
}
bool MapItemMgr::checkSelectedItemLayout(MapItem* item) {
    // Without a touch handler the answer is false.
    return touch_ && touch_->checkSelectedItemLayout(item);
}
void MapItemMgr::forgetChosenCrop() {}

// Common way in for both public add methods. An ID missing from the building table returns null
// before anything is created, so callers must check the result. The item gets its data first, then
// its image goes to the layer, and last it joins items_, where the searches below find it.
MapItem* MapItemMgr::add(int buildingId, Point tile, int direction, int level, int state, uint32_t uid,
                         bool check) {
    const tagBuilding_Client* row = config<BuildingConfigData>().getBuildingConfigByID(buildingId);
    if (!row) return nullptr;
    MapItem* item = create(row->bMainClass);
    item->setData(uid, tile, static_cast<ProduceState>(state), direction, level, row, true);
    layer()->addItem(item->getItemImage(), check);
    items_.push_back(item);
    return item;
}

// Passes check as true to the layer, unlike addItemInWinCenter; the last two arguments are
// ignored.
MapItem* MapItemMgr::addItemInMap(int buildingId, Point tile, int direction, int level, int state, uint32_t uid,
                                  int, int) {
    return add(buildingId, tile, direction, level, state, uid, true);
}

MapItem* MapItemMgr::addItemInWinCenter(int buildingId, int direction, int state, uint32_t uid, int bagSeq,
                                        int level) {
    // The tile under the point from getCenterPosition. The item is added with check false, as the
    // place was not chosen for being free.
    const Point tile = MapMgr::GetInstance()->getMapData()->ConvertWorldToTile(getCenterPosition());
    MapItem* item = add(buildingId, tile, direction, level, state, uid, false);
    // The bag number is set only after the item exists, since add returns null for an unknown
    // building ID.
    if (item) item->setBagSeq(bagSeq);
    return item;
}

// Returns false if no item carries the tag. Items without an image are passed over, since the tag
// belongs to the image.
bool MapItemMgr::removeItemByTag(int tag, bool clearTiles) {
    const auto found = std::ranges::find_if(
        items_, [tag](const auto& item) { return item->getItemImage() && item->getItemImage()->tag() == tag; });
    if (found == items_.end()) return false;
    // Holds the item through the rest of the method. Erasing it from items_ drops the list's
    // reference, yet the layer call and passivate still need the item.
    const engine::Ref<MapItem> item = *found;
    items_.erase(found);
    layer()->removeItem(item->getItemImage(), clearTiles);
    item->passivate();
    return true;
}

// The server names the item by uid, the removal works by tag, so one is translated into the other.
// An unknown uid is ignored, and the item's tiles are cleared.
void MapItemMgr::processDeleteResponse(uint32_t uid, int) {
    const auto found = std::ranges::find_if(items_, [uid](const auto& item) { return item->getUID() == uid; });
    if (found != items_.end()) removeItemByTag((*found)->getItemImage()->tag(), true);
}

Point MapItemMgr::getCenterPosition() {
    const engine::Size window = engine::Director::get().winSize();
    // Halfway across the window and at 0.3 of its height, then converted to the layer's
    // coordinates. A window of 960 by 640 gives (480, 192) before the conversion.
    return layer()->fromWorld(Point{window.width * 0.5f, window.height * 0.3f});
}

// Counts, by ID, the items lying wholly inside an area that stretches from (x, y) towards smaller
// coordinates. IDs without an item there are absent from the map.
std::map<int, int> MapItemMgr::getBuildingOnMap(uint8_t x, uint8_t y, uint8_t width, uint8_t length) {
    std::map<int, int> counts;
    for (const auto& item : items_) {
        const Point tile = item->getTilePos();
        const engine::Size size = item->getTileSize();
        // An item also reaches from its tile towards smaller values. With x and y 10, width and
        // length 4, an item at (9, 8) of size 2 by 2 counts: 9 and 8 are at most 10, 7 and 6 at
        // least 6. At (11, 8) it would not. The subtraction is done in int, so 2 - 4 gives -2
        // instead of wrapping.
        if (tile.x <= x && tile.y <= y && tile.x - size.width >= x - width && tile.y - size.height >= y - length)
            ++counts[item->getID()];
    }
    return counts;
}

void MapItemMgr::switchFlat() {
    setFlat(!isFlat_);
}
void MapItemMgr::setFlat(bool flat) {
    isFlat_ = flat;
    // The touch handler drops its flat item before the new state reaches the items.
    if (touch_) touch_->forgetFlatItem();
    refreshFlat();
}
// Applies the stored state to the items present now. Items added later are not touched until this
// runs again.
void MapItemMgr::refreshFlat() {
    for (const auto& item : items_) item->setFlat(isFlat_);
}

// Only asks the server; the item list is not changed here. The origin is sent as one byte, so from
// must fit in 0 to 255.
void MapItemMgr::sendCreateReq(int buildingId, Point tile, int direction, int from, int bagSeq) {
    ask(BUILDING_CREATE, [&](BuildingRequestCmd& param) {
        param.stCreateReq.bOpFrom = static_cast<uint8_t>(from);
        param.stCreateReq.dwBuildingID = static_cast<uint32_t>(buildingId);
        param.stCreateReq.stBuildingPos = position(tile, direction);
        param.stCreateReq.iKitbagSeq = bagSeq;
    });
}
// The item is named by its uid; tile and direction are its new place.
void MapItemMgr::sendMoveReq(uint32_t uid, Point tile, int direction) {
    ask(BUILDING_MOVE, [&](BuildingRequestCmd& param) {
        param.stMoveReq.dwBuildingSeq = uid;
        param.stMoveReq.stBuildingPos = position(tile, direction);
    });
}
// The item stays on the map for now; processDeleteResponse is what removes it by uid.
void MapItemMgr::sendDeleteReq(uint32_t uid, int from) {
    ask(BUILDING_DELETE, [&](BuildingRequestCmd& param) {
        param.stDelteReq.dwBuildingSeq = uid;
        param.stDelteReq.bOpFrom = static_cast<uint8_t>(from);
    });
}
void MapItemMgr::sendVisitorHelpRequest(uint32_t, int, int) {}
