/*
 * Keeps the player's town and what he owns. `Town` works on the saved record, which `beginTown`
 * fills for a new player, and while it is constructed it ends the waits that are over, so time
 * needs no timer here. `Area` and `Ground` tell which tiles a building covers and whether they are
 * free. `Belongings` sends each thing to the feature that keeps it, and holds back changes of
 * attributes until `tellChanges`. The functions at the end tell beforehand whether a vehicle or a
 * building can be taken in, and return 0 or the reason why not.
 */
#include "server/Town.h"

#include <algorithm>
#include <utility>

#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Bag.h"
#include "server/Chips.h"
#include "server/Dock.h"
#include "server/Parking.h"
#include "server/Tables.h"
#include "server/Tours.h"
#include "server/Waits.h"

using namespace PelkoProtocol;

namespace {

constexpr int firstAvatar = 610001, firstBackground = 900001, firstEffect = 901001;
// The first land is a square of 18 by 18 tiles that begins at tile 60, so it covers 60 to 77 both
// ways.
constexpr uint16_t firstCorner = 60, firstSide = 18;

// A building of a new town. Its place is the tile with the highest x and y that it covers, as in
// `Area`, so it reaches from there towards the corner of the land.
struct FirstBuilding {
    uint32_t id;
    int x, y;  // from the corner of the land
    // Must be a state that `after` leaves alone. No time is set for these buildings, so the first
    // `Town` finishes them at once, and one that was still growing would be ripe immediately.
    ProduceState state = STATE_STANDING;
    uint32_t crop = 0;
};
constexpr uint32_t wheat = 520001, corn = 520002, mill = 530001, cobbles = 540001, cottage = 540101,
                   tealCottage = 540102, cabin = 540103, townhouse = 540104, tealTownhouse = 540105,
                   house = 540106, fountain = 540201, redFlowers = 540206, whiteFlowers = 540207,
                   pinkFlowers = 540208, roundTree = 540301, fir = 540302, poplar = 540303, pinkTree = 540306,
                   field = 560001, apples = 561001;
// Houses stand on both sides of the street, and the mansion at its crossing, with room to grow. The rest is lawn,
// where the player can build. What he taps stands behind the street and in the right corner, because the balloons
// of cars, ships and planes hang over the edges.
constexpr FirstBuilding firstBuildings[] = {
    {server::mansionId, 10, 9},
    {mill, 17, 3, STATE_OUTPUT_READY},
    {field, 4, 9, STATE_FIELD_RIPE, wheat},
    {field, 2, 9, STATE_FIELD_RIPE, wheat},
    {field, 4, 7, STATE_FIELD_DRY, corn},
    {field, 2, 7, STATE_FIELD_RIPE, corn},
    {field, 4, 5, STATE_FIELD_EMPTY},
    {field, 2, 5, STATE_FIELD_EMPTY},
    {apples, 7, 2, STATE_TREE_RIPE},
    {apples, 9, 2, STATE_TREE_DRY},
    {tealCottage, 13, 12},
    {cottage, 15, 12},
    {pinkTree, 0, 9},
    {house, 14, 9},
    {cottage, 10, 4},
    {townhouse, 17, 12},
    {tealTownhouse, 16, 9},
    {tealCottage, 13, 6},
    {cabin, 16, 6},
    {cottage, 13, 4},
    {fountain, 10, 12},
    {cottage, 8, 12},
    {cabin, 6, 12},
    {tealCottage, 4, 12},
    {redFlowers, 10, 13},
    {whiteFlowers, 9, 13},
    {whiteFlowers, 17, 9},
    {pinkFlowers, 14, 6},
    {roundTree, 2, 12},
    {fir, 0, 12},
    {poplar, 0, 6},
    {pinkTree, 0, 4},
    {fir, 3, 1},
    {fir, 5, 1},
    {roundTree, 1, 2},
    {pinkTree, 13, 1},
    {roundTree, 13, 15},
    {fir, 17, 5},
    {poplar, 17, 7},
    {pinkTree, 14, 16},
    {roundTree, 10, 16},
    {roundTree, 1, 15},
};
constexpr int street = 10, lane = 11;  // the street passes before the mansion, the lane beside it

// Counts on an empty record: the lists are filled by raising their numbers from 0. Places aren't
// checked here, so whoever changes the list above must keep buildings off each other and off the
// cobbles.
void beginTown(LoveAndBuildingAllInfo& town) {
    BuildingAllInfo& all = town.stBuildingAllInfo;
    BuildingInfo& map = all.stBuildingInfo;
    map.wStartXPos = map.wStartYPos = firstCorner;
    map.wMapLength = map.wMapWidth = firstSide;
    const auto put = [&map](const FirstBuilding& first) {
        OneBuildingInfo& building = map.astOneBuildingInfo[map.wNumber++];
        // The number was raised in the line before, so the first building, the mansion, gets 1. No
        // building gets 0, which stands for none elsewhere.
        building.dwSeq = map.wNumber;
        building.dwID = first.id;
        building.bState = static_cast<uint8_t>(first.state);
        building.dwAttachID = first.crop;
        building.stPos.wXPos = static_cast<uint16_t>(firstCorner + first.x);
        building.stPos.wYPos = static_cast<uint16_t>(firstCorner + first.y);
        building.wLevel = 1;
    };
    for (const FirstBuilding& first : firstBuildings) put(first);
    for (int i = 0; i < firstSide; ++i) put({cobbles, i, street});
    for (int i = 0; i < firstSide; ++i) {
        // The street has already paved the crossing, and a second cobble would stand on the same
        // tile. So 18 + 17 = 35 cobbles are laid.
        if (i != street) put({cobbles, lane, i});
    }
    all.stLeadingRoleInfo.iCurAvatarID = firstAvatar;
    town.dwSelBackgroundID = firstBackground;
    town.stSelEffectIDList.wNumber = 1;
    town.stSelEffectIDList.effectID[0] = firstEffect;
    const NPCInfo residents[] = {{.iNPCID = 600001, .bShowFlag = 1}, {.iNPCID = 600002, .bShowFlag = 1}};
    for (const NPCInfo& resident : residents) all.stNPCList.astNPCInfo[all.stNPCList.bNumber++] = resident;
}

// The state that follows when a wait is over. States that wait for nothing come back unchanged,
// which lets `finish` be called for any building, even twice.
ProduceState after(int state) {
    switch (state) {
        case STATE_BUILDING:
            return STATE_WANTS_SUPPLY;
        case STATE_PRODUCING:
            return STATE_OUTPUT_READY;
        case STATE_FIELD_GROWING:
            return STATE_FIELD_RIPE;
        case STATE_TREE_GROWING:
            return STATE_TREE_RIPE;
        default:
            return static_cast<ProduceState>(state);
    }
}

engine::Point corner(const server::Area& area) {
    return {static_cast<float>(area.x), static_cast<float>(area.y)};
}

}  // namespace

namespace server {

// Null when the table has no such building, so callers check before they use the row.
const tagBuilding_Client* buildingRow(uint32_t id) {
    return tables().buildings.findBuilding(static_cast<int>(id));
}

// --- Places.

bool Area::holds(const Area& other) const {
    // An area reaches from (x, y) down to lower numbers: at (5, 5) with 2 along each side it
    // covers tiles 4 and 5, and x - alongX = 3 is the last tile outside. An area holds itself,
    // too.
    return other.x <= x && other.y <= y && other.x - other.alongX >= x - alongX &&
           other.y - other.alongY >= y - alongY;
}
bool Area::touches(const Area& other) const {
    // True when the two share a tile. Neighbours don't touch: of two areas 2 long at x = 5 and x =
    // 3, the first ends where 5 - 2 = 3, which isn't below 3.
    return other.x - other.alongX < x && x - alongX < other.x && other.y - other.alongY < y &&
           y - alongY < other.y;
}

// Only the mansion grows, and it is as wide as it is long.
Area areaOf(uint32_t buildingId, const PosInfo& position, int level) {
    const tagBuilding_Client* row = buildingRow(buildingId);
    // A building that the table doesn't know still takes up one tile.
    if (!row) return {position.wXPos, position.wYPos, 1, 1};
    const auto* upgrade = tables().buildings.getBuildingUpgradeByKey(row->dwID, level);
    if (row->bMainClass == BUILDING_MANSION && upgrade) {
        return {position.wXPos, position.wYPos, upgrade->bWidth, upgrade->bHeight};
    }
    // Odd directions swap the sides: what is 2 by 3 in the table lies 3 by 2 when turned. The
    // mansion has returned above, since turning a square changes nothing.
    const bool isTurned = position.bDirect % 2 != 0;
    return {position.wXPos, position.wYPos, isTurned ? row->bHeight : row->bWidth,
            isTurned ? row->bWidth : row->bHeight};
}
Area areaOf(const OneBuildingInfo& building) {
    return areaOf(building.dwID, building.stPos, building.wLevel);
}

// A picture of the tiles as they are now; buildings added to the town later don't show unless
// `take` is called. To move a building, pass its number as `exceptUid`, or its old place would
// block the new one. 0 leaves none out.
Ground::Ground(BuildingInfo& town, uint32_t exceptUid) {
    tiles_.Init(2400, 1700, 40, 20);
    tiles_.initMapData({static_cast<float>(town.wStartXPos), static_cast<float>(town.wStartYPos)}, town.wMapLength,
                       town.wMapWidth, town.iExpandMapMaxIndex);
    for (const OneBuildingInfo& building : std::span(town.astOneBuildingInfo, town.wNumber)) {
        if (building.dwSeq != exceptUid) take(areaOf(building));
    }
}
// Marks the tiles in this picture only. The town's record isn't changed.
void Ground::take(const Area& area) {
    tiles_.SetGridFlag(TILE_OCCUPIED, corner(area), area.alongX, area.alongY);
}
bool Ground::isOwned(const Area& area) const {
    return tiles_.IsGridValid(corner(area), area.alongX, area.alongY);
}
bool Ground::isFree(const Area& area) const {
    return tiles_.IsGridEmpty(corner(area), area.alongX, area.alongY);
}

// --- The town.

Town::Town(Call& call) : now_(call.now), all_(call.player.state<LoveAndBuildingAllInfo>(beginTown)) {
    // Buildings without a wait have 0 seconds left and are finished as well, which changes nothing
    // for them. `now_` stays the time of this call, so all waits are measured against the same
    // moment.
    for (OneBuildingInfo& building : buildings()) {
        if (!secondsLeft(building)) finish(building);
    }
}

// Null when no building has this number. Don't keep the pointer across `remove`, which moves later
// buildings down by one place.
OneBuildingInfo* Town::find(uint32_t uid) {
    const auto found = std::ranges::find(buildings(), uid, &OneBuildingInfo::dwSeq);
    return found == buildings().end() ? nullptr : &*found;
}

OneBuildingInfo* Town::add(const OneBuildingInfo& building) {
    if (map().wNumber == std::size(map().astOneBuildingInfo)) return nullptr;
    // One more than the highest, not than how many there are: when 2 of 1, 2 and 3 is removed, two
    // are left, and counting would give 3 a second time. This gives 4.
    uint32_t highest = 0;
    for (const OneBuildingInfo& other : buildings()) highest = std::max(highest, other.dwSeq);
    OneBuildingInfo& added = map().astOneBuildingInfo[map().wNumber++];
    added = building;
    added.dwSeq = highest + 1;
    return &added;
}

void Town::remove(OneBuildingInfo& building) {
    // Comes first, while `building` still is the one to remove; after the move the reference names
    // its successor. Since `add` may give a removed number again, experience left behind would
    // pass to another building.
    setExperience(building.dwSeq, 0);
    OneBuildingInfo* const end = map().astOneBuildingInfo + map().wNumber;
    std::move(&building + 1, end, &building);
    --map().wNumber;
}

// Only experience other than 0 has an entry, so a missing entry means 0.
int32_t Town::experienceOf(uint32_t uid) {
    const auto extra = std::ranges::find(extras(), static_cast<int32_t>(uid), &BuildingExtraProp::iSeq);
    return extra == extras().end() ? 0 : extra->iExp;
}

bool Town::hasRoomForExperience(uint32_t uid) {
    // A building that has an entry can change it even when the list is full. One without needs a
    // free entry.
    return experienceOf(uid) || extras().size() < std::size(map().astBuildingExtraProps);
}

// Takes the old entry out and puts the new one at the end, so a building has one at most. With 0
// it is only taken out. When the list is full, a new one isn't kept, so ask `hasRoomForExperience`
// before.
void Town::setExperience(uint32_t uid, int32_t experience) {
    const BuildingExtraProp extra{.iSeq = static_cast<int32_t>(uid), .iExp = experience};
    const auto rest = std::ranges::remove(extras(), extra.iSeq, &BuildingExtraProp::iSeq);
    // Lowered before the next line asks for room, so that in a full list the entry just taken out
    // makes place for its successor.
    map().wExtraPropNumber = static_cast<uint16_t>(extras().size() - rest.size());
    if (experience && hasRoomForExperience(uid)) map().astBuildingExtraProps[map().wExtraPropNumber++] = extra;
}

// The answer to who waters a tree names no time: the game counts by its table, so trees can't be hurried.
void Town::work(OneBuildingInfo& building, ProduceState state, int seconds) {
    const int wait = state == STATE_TREE_GROWING ? seconds : shortened(seconds);
    building.bState = static_cast<uint8_t>(state);
    // The record keeps the time when the wait ends, not how long it takes: 300 seconds from 1000
    // give 1300. Without a wait it is 0, and the next `Town` finishes the building.
    building.dwLeftTime = wait > 0 ? now_ + static_cast<uint32_t>(wait) : 0;
}

void Town::finish(OneBuildingInfo& building) {
    building.bState = static_cast<uint8_t>(after(building.bState));
    building.dwLeftTime = 0;
}

int Town::secondsLeft(const OneBuildingInfo& building) const {
    // Compared before subtracting, because the times are unsigned and a wait that is over would
    // wrap to a huge number.
    return building.dwLeftTime > now_ ? static_cast<int>(building.dwLeftTime - now_) : 0;
}

// What the game is told: the same field, but with the seconds left, such as 300 instead of 1300.
// Don't store this copy, since its time would look long past.
OneBuildingInfo Town::told(const OneBuildingInfo& building) const {
    OneBuildingInfo copy = building;
    copy.dwLeftTime = static_cast<uint32_t>(secondsLeft(building));
    return copy;
}

// --- What the player owns.

int Belongings::count(int id) const {
    if (tables().chips.GetConfigById(id)) return Chips(call_).count(id);
    // What is neither a chip nor an attribute is counted in the warehouse, so this doesn't find
    // cars, ships or planes.
    if (!isAttribute(id)) return warehouse_.count(id);
    const auto change = attributes_.find(id);
    // Includes what `add` has noted but not yet told: 100 with a change of -30 counts as 70. So
    // several costs in one request can't spend the same points twice.
    return attribute(call_.player, id) + (change == attributes_.end() ? 0 : change->second);
}
void Belongings::add(int id, int count) {
    const auto kind = static_cast<uint32_t>(id);
    // For things that each get an entry of their own. A count of 0 or less brings nothing, so such
    // things can't be taken away through `add`.
    const auto oneByOne = [count](auto bring) {
        for (int i = 0; i < count; ++i) bring();
    };
    if (isAttribute(id)) {
        // Only noted here, and a negative count takes away. `tellChanges` passes on the sum.
        attributes_[id] += count;
    } else if (tables().chips.GetConfigById(id)) {
        Chips(call_).add(id, count);
    } else if (tables().parking.getPartsConfigByID(id)) {
        Garage(call_).addParts(kind, count);
    } else if (tables().parking.getCarConfigByID(id)) {
        oneByOne([&] { Garage(call_).add(kind); });
    } else if (tables().sailing.getSailPartInfoByID(kind)) {
        Dock(call_).addParts(kind, count);
    } else if (tables().sailing.getSailUpStageInfoByID(kind)) {
        oneByOne([&] { Dock(call_).addShip(kind); });
    } else if (tables().planes.getPartCfgByID(id)) {
        addPlaneParts(call_, kind, count);
    } else if (tables().planes.getQualityCfgByID(id)) {
        oneByOne([&] { addPlane(call_, kind); });
    } else if (tables().planes.getAirFlightSkinByID(id)) {  // they stand in the town as buildings, too
        addTerminalLook(call_, kind);
    } else if (buildingRow(kind)) {
        oneByOne([&] { Bag(call_).add(kind); });
    } else if (tables().buildings.getMainBuildingClothes(id)) {
        // A look is added once, whatever the count.
        addMansionLook(call_, id);
    } else if (count) {
        // Whatever no table above claims ends up in the warehouse.
        warehouse_.add(id, count);
    }
}
void Belongings::tellChanges() {
    warehouse_.tellChanges();
    // Emptied before anything is told, so a second call doesn't add the same changes again.
    // Changes that cancel out, such as 50 and -50, aren't told at all.
    for (auto [id, by] : std::exchange(attributes_, {})) {
        if (by) addToAttribute(call_, id, by);
    }
}

uint16_t noRoomFor(Call& call, int thing, int count) {
    constexpr uint16_t garageIsFull = 60012, dockIsFull = 60013, hangarIsFull = 60014;
    const auto unless = [count](int owned, int64_t places, uint16_t reason) {
        // Filling the last place is allowed: 3 owned and 2 more fit into 5 places, but 3 more
        // don't.
        return owned + count > places ? reason : uint16_t{0};
    };
    if (tables().parking.getCarConfigByID(thing)) {
        const GarageInfo& cars = Garage(call).info;
        return unless(cars.bNumber, cars.dwMaxNum, garageIsFull);
    }
    if (tables().sailing.getSailUpStageInfoByID(static_cast<uint32_t>(thing))) {
        const DockShip& ships = Dock(call).ships();
        return unless(ships.wNumber, ships.wShipCapacity, dockIsFull);
    }
    if (tables().planes.getQualityCfgByID(thing)) {
        const GaragePlane& planes = airport(call).stPlanes;
        return unless(planes.wNumber, planes.wPlaneCapacity, hangarIsFull);
    }
    // Other things aren't limited here.
    return 0;
}

// How the green points change when this building is added; below 0 it uses them up. `town` must
// not contain the new building yet, or a workshop would count itself.
int greenPointsOfOneMore(Town& town, uint32_t buildingId, int level) {
    const tagBuilding_Client* row = buildingRow(buildingId);
    if (!row) return 0;
    // Level 1 has its points in the building's own row. That row also serves when the table has no
    // row for a higher level.
    const auto* upgrade = level > 1 ? tables().buildings.getBuildingUpgradeByKey(row->dwID, level) : nullptr;
    const int alone = upgrade ? upgrade->iGreen : row->iGreen;
    const auto isWorkshop = [](const tagBuilding_Client* other) {
        return other && other->bMainClass == BUILDING_PRODUCTION;
    };
    if (!isWorkshop(row)) return alone;
    const auto workshops = std::ranges::count_if(
        town.buildings(), [&](const OneBuildingInfo& building) { return isWorkshop(buildingRow(building.dwID)); });
    // Workshops cost extra depending on how many already stand: with -5 alone and 3 extra, one
    // more makes -8.
    return alone - tables().greenPoints.GetExtraGreen(static_cast<int>(workshops));
}

uint16_t whyNotInTown(Town& town, const Belongings& belongings, const KitBagData& building) {
    constexpr uint16_t townIsFull = 12802, noGreenPoints = 12803;
    if (town.buildings().size() == std::size(town.map().astOneBuildingInfo)) return townIsFull;
    const int green = greenPointsOfOneMore(town, building.dwBuildingID, building.bBuildingLevel);
    // A building that costs no points is let in even when the player is short of them. With 5
    // points left, one of -8 is refused, since 5 - 8 is below 0.
    if (green < 0 && belongings.count(greenPoints) + green < 0) return noGreenPoints;
    constexpr uint32_t newOne = 0;  // the number of a building that has none yet
    // Experience needs an entry in the town's list, and a building from the bag has no number
    // there yet. No entry belongs to 0, so asking for 0 tells whether one is free.
    return building.iBuildingExp && !town.hasRoomForExperience(newOne) ? manyAreGrowing : uint16_t{0};
}

}  // namespace server
