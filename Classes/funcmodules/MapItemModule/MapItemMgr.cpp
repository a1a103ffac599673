/*
 * Builds, keeps and removes the items of the one town on show, the player's own or a visited one.
 * `Init` must come first; then `InitMapData` either updates a town that already stands as the
 * server describes it, or clears it and lets a timer run `loadStep` until all buildings, then the
 * people, are in. Both ways end in `finishLoading`, which tells the neighbours. The list `items_`
 * and the item layer must agree, so adding and removing always treat both. The finders search that
 * list in the order in which items were added.
 */
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MoorItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PlaneItemMgr.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MapItemModule/TourItemMgr.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/FarmlandItem.h"
#include "Classes/funcmodules/MapItemModule/FruitTreeItem.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/HelpApproveMenu.h"
#include "Classes/funcmodules/MapItemModule/LandscapeItem.h"
#include "Classes/funcmodules/MapItemModule/MainBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/MapEffectMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemHandler.h"
#include "Classes/funcmodules/MapItemModule/MapItemStatusController.h"
#include "Classes/funcmodules/MapItemModule/MapItemTouch.h"
#include "Classes/funcmodules/MapItemModule/MiracleItem.h"
#include "Classes/funcmodules/MapItemModule/OutMapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"
#include "engine/draw/ComingPictures.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

constexpr size_t buildingsAStep = 170;  // takes a weak phone about 20 ms, and new pictures as much
constexpr unsigned newPicturesAStep = 20;

// Whether a building's time runs in that state. `kind` is its main class in the table.
bool countsDown(int kind, int state) {
    // A field gives false even while its crop grows, because its time goes in together with the
    // crop in `applyState`. A production building counts both while it is built and while it
    // produces.
    if (kind == BUILDING_FRUIT_TREE) return state == STATE_TREE_GROWING;
    return kind == BUILDING_PRODUCTION && (state == STATE_BUILDING || state == STATE_PRODUCING);
}

// A field without a crop is empty, whatever state the server gives.
ProduceState stateOf(int kind, int state, int attachId) {
    return kind == BUILDING_FARMLAND && attachId <= 0 ? STATE_FIELD_EMPTY : static_cast<ProduceState>(state);
}

// Sets what a building grows or makes, and how much time that still takes.
void applyState(MapItem* item, int kind, int state, int attachId, int leftTime) {
    // The casts rely on `_createMapItem` having made the class that fits `kind`. Crop or time goes
    // in first and the status last, so the item already has its time when it changes state. For
    // everything else the state given by `setData` stands.
    if (kind == BUILDING_FARMLAND && attachId > 0) {
        static_cast<FarmlandItem*>(item)->setCrop(attachId, leftTime);
    } else if (countsDown(kind, state)) {
        static_cast<ProducingItem*>(item)->setLeftTime(leftTime);
    } else {
        return;
    }
    item->setStatus(static_cast<ProduceState>(state));
}

template <class Test>
MapItem* findItem(const std::vector<engine::Ref<MapItem>>& items, Test test) {
    // The pointer returned owns nothing: it is good only while the item stays in the list. Null
    // means that no item passed the test.
    const auto found = std::ranges::find_if(items, test);
    return found == items.end() ? nullptr : found->get();
}

}  // namespace

Point tileOf(const OneBuildingInfo& building) {
    return engine::pointOf(building.stPos.wXPos, building.stPos.wYPos);
}

MapItemMgr* MapItemMgr::getInstance() {
    return singleton<MapItemMgr>();
}

// Both are defined here, where MapItemHandler is a complete type, because deleting the handler
// through its smart pointer needs that.
MapItemMgr::MapItemMgr() = default;
MapItemMgr::~MapItemMgr() = default;

bool MapItemMgr::Init() {
    // The handler doubles as the mark that `Init` has run, so a second call doesn't register the
    // event and the neighbours again. It is made after the base class has succeeded, so a failed
    // call can be repeated.
    if (handler_) return true;
    if (!IModuleMgr::Init()) return false;
    handler_ = std::make_unique<MapItemHandler>();
    touch_ = new MapItemTouch;
    outside_ = new OutMapItemMgr;
    statusController_ = new MapItemStatusController;
    EventDispacher::getInstance()->addEvent(
        this, [](engine::Object*) { PeopleMgr::getInstance()->updateHeartCollection(); }, "newDay");
    // Those added here are told in `finishLoading` that a town is complete and in `removeAllItems`
    // that it goes. A new kind of thing beside the town has to be added here to take part.
    addNeighbour(PeopleMgr::getInstance());
    addNeighbour(stage());
    addNeighbour(TourItemMgr::getInstance());
    addNeighbour(MallEntryItemMgr::getInstance());
    addNeighbour(ParkingItemMgr::getInstance());
    addNeighbour(DisplayStandEntryItemMgr::getInstance());
    addNeighbour(PlaneItemMgr::getInstance());
    addNeighbour(SailItemMgr::getInstance());
    addNeighbour(MoorItemMgr::getInstance());
    return true;
}

bool MapItemMgr::Finalize() {
    // `Init` tests this pointer, so clearing it also allows a later `Init` to run.
    handler_ = nullptr;
    statusController_ = nullptr;
    return IModuleMgr::Finalize();
}

bool MapItemMgr::ResetModuleData() {
    // The timer stops first: another `loadStep` would put buildings from the old list into the
    // emptied town.
    loadTimer_.stop();
    removeReSendDiamondRequest();
    removeAllItems();
    stage()->ResetModuleData();
    parking()->clearData();
    for (TownNeighbour* neighbour : neighbours_) {
        // Not every neighbour keeps data beyond its items. The cast gives null for those that
        // don't, and they are passed over.
        if (auto* beside = dynamic_cast<BesideTown*>(neighbour)) beside->forget();
    }
    DropController::getInstance()->clearDropItems();
    forgetChosenCrop();
    visitedUid_ = 0;
    // With this false, `standsAs` refuses, so the next town is loaded from the start.
    wasLoaded_ = false;
    guestNoticeShown_ = true;
    return true;
}

void MapItemMgr::InitMapItemEvent() {
    touch_->listen();
    EventDispacher::getInstance()->addEvent(this, &MapItemMgr::scaleChanged, "changeSceneScale");
}

void MapItemMgr::RemoveAllMapItemEvent() {
    touch_->stopListening();
    EventDispacher::getInstance()->removeEvent(this, "changeSceneScale");
}

void MapItemMgr::onDoMapItemOperation(int operation) {
    touch_->onDoMapItemOperation(operation);
}

bool MapItemMgr::checkSelectedItemLayout(MapItem* item) {
    return touch_->checkSelectedItemLayout(item);
}

// --- Showing a town.

void MapItemMgr::InitMapData(const std::vector<OneBuildingInfo>& buildings,
                             const std::vector<BuildingExtraProp>& extras, const std::vector<Help>& helps,
                             uint64_t visitedUid, int peopleCount) {
    // A visited town is always loaded anew; the player's own only when it differs from what stands
    // there. The comparison reads `visitedUid_` of the town shown so far, so it must come before
    // that is overwritten below.
    const bool anew = visitedUid || !standsAs(buildings);
    if (anew) {
        // The player lets go of what was meant for the town that he leaves: a building, a crop to sow, a
        // background on trial.
        EditorMgr::GetInstance()->letGo();
        MainUIMgr::getInstance()->ShowLoadingProgress(true);
        removeAllItems();
    }
    visitedUid_ = visitedUid;
    engine::log("visitor id %llu", static_cast<unsigned long long>(visitedUid));
    if (!visitedUid) PeopleMgr::getInstance()->setPlayerActive(true);
    // This has to be known before the first building is made, since `_createMapItem` hands it to
    // each item.
    helpActive_ = helpIsActive();
    buildings_ = buildings;
    extras_ = extras;
    helps_ = helps;
    peopleCount_ = peopleCount;
    loaded_ = 0;
    hasPeople_ = false;
    // A load that was still running ends here, and the counters above make the new one begin at
    // the first building.
    loadTimer_.stop();
    if (anew) {
        loadTimer_.every(0, {this, &MapItemMgr::loadStep});
    } else {
        updateInPlace();
    }
    // It is set when loading begins, not when it ends. That is why `standsAs` also asks whether
    // the timer is running.
    wasLoaded_ = true;
}

bool MapItemMgr::standsAs(const std::vector<OneBuildingInfo>& buildings) const {
    // A visited, empty or half-loaded town never counts as standing, so such a town is rebuilt.
    if (visitedUid_ || items_.empty() || !wasLoaded_ || loadTimer_.isRunning()) return false;
    std::map<uint32_t, const OneBuildingInfo*> expected;
    for (const OneBuildingInfo& building : buildings) {
        const tagBuilding_Client* row =
            config<BuildingConfigData>().getBuildingConfigByID(static_cast<int>(building.dwID));
        // Crops and unknown buildings never become items, so expecting them would make every
        // comparison fail.
        if (row && row->bMainClass != BUILDING_CROP) expected[building.dwSeq] = &building;
    }
    for (const auto& item : items_) {
        const auto known = expected.find(item->getUID());
        if (known == expected.end()) return false;
        const OneBuildingInfo& building = *known->second;
        // State, time and experience are left out on purpose of the comparison: `updateInPlace`
        // brings those up to date without a rebuild.
        if (item->getID() != static_cast<int>(building.dwID) || item->getTilePos() != tileOf(building) ||
            item->getCurDir() != building.stPos.bDirect || item->getCurLevel() != building.wLevel) {
            return false;
        }
        // Each match is struck off. With buildings 7, 8 and 9 but only items 7 and 8, number 9
        // remains and the town counts as different; a second item with uid 7 would find nothing
        // and fail too.
        expected.erase(known);
    }
    return expected.empty();
}

void MapItemMgr::loadStep() {
    // Coming from the mall, loading waits until the town's scene has begun: a town that is complete may open
    // windows, and the mall's scene would close them.
    if (!itemLayer()->onStage()) return;
    // This is noted before the loop, so the people wait for a run of their own. With 400 buildings
    // and few new pictures, the runs reach 170, 340 and 400, the fourth lets the people in and the
    // fifth finishes. An empty town takes two runs.
    const bool isFilled = loaded_ == buildings_.size();
    const size_t end = std::min(loaded_ + buildingsAStep, buildings_.size());
    const unsigned asked = engine::picturesAskedFor();
    // The pictures are counted before each building, so at 19 one more is still added, however
    // many it asks for. The difference starts at 0, so every run before the last building adds at
    // least one and loading can't stand still.
    for (; loaded_ < end && engine::picturesAskedFor() - asked < newPicturesAStep; ++loaded_) {
        const OneBuildingInfo& building = buildings_[loaded_];
        MapItem* item = addItemInMap(static_cast<int>(building.dwID), tileOf(building), building.stPos.bDirect,
                                     building.wLevel, building.bState, building.dwSeq,
                                     static_cast<int>(building.dwAttachID), static_cast<int>(building.dwLeftTime));
        // A crop or a building that found no place gives null. It still counts as loaded, so it
        // can't hold up the rest.
        if (item) item->setCurExp(experienceOf(building.dwSeq));
    }
    MainUIMgr* hud = MainUIMgr::getInstance();
    // An empty town shows 100 at once, which also avoids dividing by zero. After 340 of 400
    // buildings the bar stands at 85.
    hud->SetLoadingProgressPercent(
        buildings_.empty() ? 100 : 100.f * static_cast<float>(loaded_) / static_cast<float>(buildings_.size()));
    if (!isFilled) return;
    if (!hasPeople_) return letPeopleIn();
    // The timer stops before the listeners and the guide are called, so none of them meets a town
    // that still counts as loading.
    loadTimer_.stop();
    finishLoading();
    hud->ShowLoadingProgress(false);
    fire("loadMapItemComplete");
    GuideMgr::GetInstance()->StartGuide(nullptr);
}

int MapItemMgr::experienceOf(uint32_t uid) const {
    // The extra data uses signed numbers, hence the cast. A building without an entry has 0
    // experience.
    const auto extra = std::ranges::find(extras_, static_cast<int32_t>(uid), &BuildingExtraProp::iSeq);
    return extra == extras_.end() ? 0 : extra->iExp;
}

void MapItemMgr::updateInPlace() {
    for (auto& item : items_) {
        item->setCurExp(experienceOf(item->getUID()));
        MapItemImage* image = item->getItemImage();
        item->setTileState(image->getTilePos(), image->getTileSize());
        const tagBuilding_Client* row = config<BuildingConfigData>().getBuildingConfigByID(item->getID());
        // An item without a row in the table is treated as a mansion, which the next line skips.
        // Experience and tiles have been refreshed for it by then, as for all the others.
        const int kind = row ? int{row->bMainClass} : BUILDING_MANSION;
        if (kind != BUILDING_PRODUCTION && kind != BUILDING_FARMLAND && kind != BUILDING_FRUIT_TREE) continue;
        const auto building = std::ranges::find(buildings_, item->getUID(), &OneBuildingInfo::dwSeq);
        if (building == buildings_.end()) continue;
        const int attachId = static_cast<int>(building->dwAttachID);
        // The same order as in `_createMapItem`: the general data first, then crop or time, which
        // `applyState` lays on top.
        item->setData(building->dwSeq, tileOf(*building), stateOf(kind, building->bState, attachId),
                      building->stPos.bDirect, building->wLevel, row, !isVisitorScene());
        applyState(item, kind, building->bState, attachId, static_cast<int>(building->dwLeftTime));
    }
    letPeopleIn();
    MapEffectMgr::getInstance()->RemoveAllEffect();  // one may have been on trial
    finishLoading();
}

void MapItemMgr::letPeopleIn() {
    // The help states are set on items that already stand, so this may run only after the last
    // building is in. `hasPeople_` then lets the next `loadStep` finish.
    UpdateBuildingSubStatus(helps_);
    createPeople(peopleCount_);
    hasPeople_ = true;
}

void MapItemMgr::finishLoading() {
    // The neighbours receive 0 for the player's own town and the friend's id for a visit.
    for (TownNeighbour* neighbour : neighbours_) neighbour->townLoaded(visitedUid_);
    outside_->setOutMapData();
    for (int effect : dataManager()->getUserData()->getBgEffects()) AddEffectById(effect);
    itemLayer()->sortAllItemZOrder();
    // In a friend's town where the player can't act, the usual signs above the items give way to
    // those that ask for help.
    if (isVisitorScene() && !canOperateInVisitor()) {
        showMapItemsTop(false, false);
        showSeekHelpTopTip(true);
    }
    // A new town is never shown in the flat view. All items are told, since some may have been laid flat while the
    // town was loading.
    isFlat_ = false;
    touch_->forgetFlatItem();
    refreshFlat();
    // The notice waits while a guide is running, and the flag keeps it from coming back with each
    // town that is loaded.
    if (dataManager()->isGuestMode() && !GuideMgr::GetInstance()->GetCurGuideId() && !guestNoticeShown_) {
        guestNoticeShown_ = true;
        popups()->showMessageNoticeDialog();
    }
}

// --- Making and removing items.

MapItem* MapItemMgr::_createMapItem(const tagBuilding_Client* row, Point tile, int direction, int level, int state,
                                    uint32_t uid, int attachId, int leftTime) {
    const int kind = row->bMainClass;
    MapItem* item = nullptr;
    switch (kind) {
        case BUILDING_MANSION:
            item = MainBuildingItem::create(kind);
            break;
        case BUILDING_PRODUCTION:
            item = ProductBuildingItem::create(kind);
            break;
        case BUILDING_CROP:
            // A crop is no item of its own. From now on the fields that the player taps are sown with it.
            chosenCrop_ = row->dwID;
            return nullptr;
        case BUILDING_LANDSCAPE:
            item = LandscapeItem::create(kind);
            break;
        case BUILDING_FARMLAND:
            item = FarmlandItem::create(kind);
            break;
        case BUILDING_FRUIT_TREE:
            item = FruitTreeItem::create(kind);
            break;
        default:
            // Any main class not named above becomes a miracle, so a new class in the table still
            // gives an item.
            item = MiracleItem::create(kind);
    }
    if (!item) return nullptr;
    // The last argument is true in the player's own town. The state has passed through `stateOf`,
    // so a field without a crop starts empty, and `applyState` then leaves it so.
    item->setData(uid, tile, stateOf(kind, state, attachId), direction, level, row, !isVisitorScene());
    applyState(item, kind, state, attachId, leftTime);
    item->setActivatingHelp(helpActive_);
    return item;
}

MapItem* MapItemMgr::addItemInMap(int buildingId, Point tile, int direction, int level, int state, uint32_t uid,
                                  int attachId, int leftTime) {
    const tagBuilding_Client* row = config<BuildingConfigData>().getBuildingConfigByID(buildingId);
    // The Ref keeps the item alive until the list holds it, and lets go of it on the early
    // returns.
    const engine::Ref<MapItem> item =
        row ? _createMapItem(row, tile, direction, level, state, uid, attachId, leftTime) : nullptr;
    if (!item) {
        engine::log("Error  MapItemMgr::addItemInMap: no item for building %d", buildingId);
        return nullptr;
    }
    // The layer has the first word: an item that it refuses is passivated and never enters the
    // list, so no finder can meet an item that isn't on the map.
    if (!itemLayer()->addItem(item->getItemImage(), true)) {
        engine::log("Error  MapItemMgr::cant addItemInMap item  %d, %f, %f", buildingId, tile.x, tile.y);
        item->passivate();
        return nullptr;
    }
    // In the flat view a new building must be laid flat as well, or it alone would stand upright.
    if (isFlat_) item->setFlat(true);
    items_.push_back(item);
    return item;
}

MapItem* MapItemMgr::addItem(int buildingId, Point tile, int direction, int state, uint32_t uid, int bagSeq,
                             int level) {
    const tagBuilding_Client* row = config<BuildingConfigData>().getBuildingConfigByID(buildingId);
    // Unlike `addItemInMap`, this passes no crop and no time, so a field comes in empty whatever
    // state is given. It also keeps the number of the bag entry with the item.
    const engine::Ref<MapItem> item =
        row ? _createMapItem(row, tile, direction, level, state, uid, 0, 0) : nullptr;
    if (!item) {
        engine::log("Error  MapItemMgr::addItem: no item for building %d", buildingId);
        return nullptr;
    }
    if (!itemLayer()->addItem(item->getItemImage(), false)) {
        item->passivate();
        return nullptr;
    }
    item->setBagSeq(bagSeq);
    items_.push_back(item);
    return item;
}

MapItem* MapItemMgr::addItemInWinCenter(int buildingId, int direction, int state, uint32_t uid, int bagSeq,
                                        int level) {
    // The start tile is the one under the point that `getCenterPosition` gives. If the layer
    // refuses the item there, the result is null, as from `addItem`.
    const Point tile = MapMgr::GetInstance()->getMapData()->ConvertWorldToTile(getCenterPosition());
    return addItem(buildingId, tile, direction, state, uid, bagSeq, level);
}

bool MapItemMgr::removeItemByTag(int tag, bool clearTiles) {
    // This Ref is a second hold on the item, as the list may have the last other one; without it
    // `passivate` could run on a deleted object. If the layer doesn't remove the image, the list
    // stays untouched.
    const engine::Ref<MapItem> item =
        findItem(items_, [tag](const auto& other) { return other->getItemImage()->tag() == tag; });
    if (!item || !itemLayer()->removeItemByTag(tag, clearTiles)) return false;
    std::erase(items_, item);
    item->passivate();
    return true;
}

bool MapItemMgr::removeItemById(int buildingId) {
    // The id names a kind of building, so several items may share it. One call removes just the
    // first of them.
    MapItem* item = getMapItemById(buildingId);
    return item && removeItemByTag(item->getItemImage()->tag(), true);
}

void MapItemMgr::removeAllItems() {
    // These windows belong to items that are removed now.
    FunctionMenu::getInstance()->close();
    HelpApproveMenu::getInstance()->close();
    closeItemDialog();
    touch_->forgetFlatItem();
    tipsShown_ = produceTipsShown_ = true;
    isFlat_ = false;
    // The list is emptied before the first item goes, so code called during the removal finds no
    // item that is half gone. The loop works on the old list, which keeps the items alive until it
    // ends.
    for (auto& item : std::exchange(items_, {})) {
        itemLayer()->removeItem(item->getItemImage(), true);
        item->passivate();
    }
    for (TownNeighbour* neighbour : neighbours_) neighbour->removeAll();
    MapEffectMgr::getInstance()->RemoveAllEffect();
    outside_->removeAll();
    // The caches follow after items, neighbours and effects, when these no longer need the
    // pictures.
    engine::AnimationCache::get().removeAll();
    engine::FrameCache::get().removeAll();
    engine::TextureCache::get().removeByPrefix("usericon/");
    engine::TextureCache::get().makeRoom();
}

// --- Finding items.

MapItem* MapItemMgr::getMapItemBySeqId(uint32_t uid) const {
    return findItem(items_, [uid](const auto& item) { return item->getUID() == uid; });
}

MapItem* MapItemMgr::getMapItemById(int buildingId) const {
    return findItem(items_, [buildingId](const auto& item) { return item->getID() == buildingId; });
}

MapItem* MapItemMgr::getMapItemByTitleIndex(int tileIndex) const {
    return findItem(items_, [tileIndex](const auto& item) { return item->getTileIndex() == tileIndex; });
}

MapItem* MapItemMgr::getValidFarmlandItem() const {
    // The test looks at the status alone, not at the class. Fields without a crop have this status
    // thanks to `stateOf`.
    return findItem(items_, [](const auto& item) { return item->getStatus() == STATE_FIELD_EMPTY; });
}

Point MapItemMgr::getNearestRoad(Point tile) const {
    // A tile that is itself a road is its own answer and saves the search.
    if (MapMgr::GetInstance()->getGridFlag(tile) == TILE_ROAD) return tile;
    Point nearest;
    int shortest = 10'000'000;
    for (auto& item : items_) {
        // The distance is a straight line cut to a whole number: 3 and 4 tiles apart make 5, and
        // 5.2 and 5.9 both count as 5. On a tie the item added earlier wins. Without any road the
        // default point is returned.
        const int distance = static_cast<int>((item->getTilePos() - tile).length());
        if (!item->isRoad() || distance >= shortest) continue;
        shortest = distance;
        nearest = item->getTilePos();
    }
    return nearest;
}

MapItem* MapItemMgr::getRandomRoad() const {
    std::vector<MapItem*> roads;
    for (auto& item : items_) {
        if (item->isRoad()) roads.push_back(item);
    }
    if (roads.empty()) return nullptr;
    // The share must stay below 1, or the index would reach past the end. With 4 roads a share of
    // 0.6 gives 2.4, cut to index 2, the third road.
    return roads[static_cast<size_t>(engine::Random::share() * static_cast<double>(roads.size()))];
}

Point MapItemMgr::getCenterPosition() {
    const engine::Size window = engine::Director::get().winSize();
    // The point lies halfway across but at 0.3 of the height: a window of 1000 by 600 gives 500
    // and 180, which is then turned into the layer's own coordinates.
    return itemLayer()->fromWorld(Point{window.width * 0.5f, window.height * 0.3f});
}

std::map<int, int> MapItemMgr::getBuildingOnMap(uint8_t x, uint8_t y, uint8_t width, uint8_t length) {
    std::map<int, int> counts;
    for (auto& item : items_) {
        const Point tile = item->getTilePos();
        const engine::Size size = item->getTileSize();
        // An item's tile is its corner with the highest numbers, and the area too reaches down
        // from x and y. With x 10 and width 4, an item of size 2 at 9 spans down to 7 and counts,
        // while one at 7 reaches 5, below the limit of 6, and doesn't. The subtraction is done in
        // int, so near the map's edge the limit may go below 0.
        const bool inside = tile.x <= x && tile.y <= y && tile.x - size.width >= static_cast<float>(x - width) &&
                            tile.y - size.height >= static_cast<float>(y - length);
        if (inside) ++counts[item->getID()];
    }
    return counts;
}
