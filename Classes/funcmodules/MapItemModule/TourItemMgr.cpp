/*
 * Sets up the tours' buildings on the terminal, which is part of the stage's picture, and keeps
 * them up to date. Each slot's building comes from the terminal's skin and its status from the
 * flight data; its place is read off the stage's main image, so the stage must be on the map
 * first. Events about more land or better vehicles start a refresh, and a clock asks countDown
 * about each item to notice when building ends or a plane lands.
 */
#include "Classes/funcmodules/MapItemModule/TourItemMgr.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MapItemModule/image/StageMapitemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using engine::Point;

namespace {

constexpr uint32_t slots = 6;

StageMapitemImage* stageImage() {
    // The leading colons are needed: the new variable has the same name and already hides the
    // function here.
    StageItem* stage = ::stage()->GetStageItem();
    return stage ? static_cast<StageMapitemImage*>(stage->getItemImage()) : nullptr;
}

// Each skin of the terminal has six buildings of its own.
int buildingOf(uint32_t slot) {
    constexpr int firstPlain = 570300;
    const uint32_t skinId = tours()->getAirFlighSkinInfo().dwCurrentUsedID;
    // Without a skin the ids run on from the first: slot 1 is 570300 and slot 6 is 570305.
    if (!skinId) return firstPlain + static_cast<int>(slot) - 1;
    const auto* skin = config<PlaneConfigData>().getAirFlightSkinByID(static_cast<int>(skinId));
    const std::vector<int> ids = skin ? PelkoUtil::subStringToVecInt(skin->szTourBuildings) : std::vector<int>{};
    // Slots count from 1 and the list from 0. An unknown skin or a list that is too short gives 0.
    return slot <= ids.size() ? ids[slot - 1] : 0;
}

TourStatus statusOf(uint32_t slot) {
    if (const auto* flight = tours()->getAirFlightData(slot)) {
        // The same countdown serves two purposes. Without a plane, time left means the place is
        // being built; with one, the tour is already open and the time belongs to the flight.
        return !flight->dwPlaneIdx && flight->left.left() ? TOUR_BUILDING : TOUR_OPEN;
    }
    return slot == tours()->getToOpenAirFlightID() ? TOUR_CAN_OPEN : TOUR_LOCKED;
}

}  // namespace

TourItemMgr* TourItemMgr::getInstance() {
    return singleton<TourItemMgr>(&TourItemMgr::init);
}

bool TourItemMgr::init() {
    auto* events = EventDispacher::getInstance();
    events->addEvent(this, &TourItemMgr::conditionsChanged, "EVENT_EXPANDMAP");
    events->addEvent(this, &TourItemMgr::vehicleRose, "EVENT_PLANE_LEVEL_CHANGE");
    events->addEvent(this, &TourItemMgr::vehicleRose, "EVENT_SHIP_LEVEL_CHANGE");
    return BesideItems::init();
}

void TourItemMgr::conditionsChanged(engine::Object*) {
    updateTourItems();
    planes()->checkQuest();
}

// Tours take good planes and ships, so a vehicle's new level may open some.
void TourItemMgr::vehicleRose(engine::Object* payload) {
    constexpr int levelThatCounts = 100;
    // A payload of another type gives null and is ignored. A level of exactly 100 counts.
    const auto* data = dynamic_cast<EventTypes::EventNormalData2*>(payload);
    if (data && data->second >= levelThatCounts) conditionsChanged(nullptr);
}

void TourItemMgr::build() {
    clear();
    // At home the player's own conditions decide; in another town it is enough that its owner has
    // a flight.
    const bool isOpen = isAtHome() ? planes()->IsOpenTour() : tours()->getAirFlightCount() > 0;
    for (uint32_t slot = 1; isOpen && slot <= slots; ++slot) _createTourItem(slot);
    itemLayer()->sortAllItemZOrder();
    // Asks for the items really made, as _createTourItem may have skipped all of them. Then, or
    // when tours are closed, the default floor comes back.
    if (stageImage()) stageImage()->setBottomImage(items_.empty() ? STAGE_FLOOR_DEFAULT : STAGE_FLOOR_SKIN);
}

void TourItemMgr::updateOneTourItem(uint32_t slot) {
    const auto found = std::ranges::find(items_, slot, [](const auto& item) { return item->getTourSlot(); });
    if (!planes()->IsOpenTour() || found == items_.end()) return;
    // Keeps the item alive after it leaves the list, until takeOff is done with it.
    const engine::Ref<TourItem> old = *found;
    items_.erase(found);
    takeOff(*old);
    // The new item goes to the end of items_, so an item's index says nothing about its slot.
    _createTourItem(slot);
    itemLayer()->sortAllItemZOrder();
}

void TourItemMgr::_createTourItem(uint32_t slot) {
    const StageMapitemImage* stage = stageImage();
    // The place is worked out through the stage's picture. If that is missing or not on the item
    // layer, no building is made.
    if (!stage || stage->parent() != itemLayer() || !stage->getMainImage()) return;
    const int id = buildingOf(slot);
    const auto* row = buildingRow(id);
    if (!row) return;

    TourItem* item = TourItem::create(0);
    items_.push_back(item);
    item->setTourSlot(slot);
    item->setTourStatus(statusOf(slot));
    const auto* looks = config<PlaneConfigData>().getApronResourceByID(id);
    const Point onTerminal =
        looks ? Point{static_cast<float>(looks->iFloorX), static_cast<float>(looks->iFloorY)} : Point{};
    const Point place = stage->getMainImage()->pointTo(*itemLayer(), onTerminal);
    const MapData* grid = MapMgr::GetInstance()->getMapData();
    const Point tile = grid->ConvertWorldToTile(place);
    item->setData(slot, tile, {}, 0, 1, row, true);
    // Tiles are too coarse for the terminal, so the rest is kept as an offset. If the place is
    // {412, 207} and its tile converts back to {400, 200}, the offset is {12, 7}.
    item->setOffsetMap(place - grid->ConvertTileToWorld(tile));
    putOnMap(*item);
    startClock();
}

// Returns true while there is still time to watch for this item.
bool TourItemMgr::countDown(TourItem& item) {
    auto* flight = tours()->getAirFlightData(item.getTourSlot());
    if (flight && item.getTourStatus() == TOUR_OPEN) {
        const bool isInTheAir = flight->dwPlaneIdx && flight->left.left();
        // hasLanded also stores the new state, so it must be asked each time. It is true just
        // once, on the first call after the flight has ended.
        if (item.hasLanded(isInTheAir)) item.RefreshImage();  // nobody can load its plane any more
        return isInTheAir;
    }
    if (!flight || item.getTourStatus() != TOUR_BUILDING) return false;
    if (flight->left.left()) return true;
    // Set here without waiting for new data; statusOf would give the same answer once the time is
    // up.
    item.setTourStatus(TOUR_OPEN);
    item.RefreshImage();
    return false;
}
