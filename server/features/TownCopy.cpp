#include <algorithm>
#include <span>
#include <vector>

#include "Classes/funcmodules/MapModule/MapData.h"
#include "protocol/ProduceState.h"
#include "protocol/login/Login.records.h"
#include "protocol/town/TownCopy.records.h"
#include "server/Bag.h"
#include "server/Tables.h"

using namespace PelkoProtocol;

namespace {

enum Result : uint32_t { refused = 1, busy = 12801 };
constexpr int mansionClass = 1, slots = 10;

// Tiles, from the nearest one towards the far corner.
struct Area {
    int x, y, alongX, alongY;

    bool holds(const Area& other) const {
        return other.x <= x && other.y <= y && other.x - other.alongX >= x - alongX &&
               other.y - other.alongY >= y - alongY;
    }
    bool touches(const Area& other) const {
        return other.x - other.alongX < x && x - alongX < other.x && other.y - other.alongY < y &&
               y - alongY < other.y;
    }
};

const tagBuilding_Client* rowOf(uint32_t id) {
    return server::tables().buildings.getBuildingConfigByID(static_cast<int>(id));
}

// Only the mansion grows, and it is as wide as it is long.
Area areaOf(uint32_t id, const PosInfo& position, int level = 1) {
    const tagBuilding_Client* row = rowOf(id);
    if (!row) return {position.wXPos, position.wYPos, 1, 1};
    const auto* upgrade = server::tables().buildings.getBuildingUpgradeByKey(row->dwID, level);
    if (row->bMainClass == mansionClass && upgrade) {
        return {position.wXPos, position.wYPos, upgrade->bWidth, upgrade->bHeight};
    }
    const bool isTurned = position.bDirect != 0;
    return {position.wXPos, position.wYPos, isTurned ? row->bHeight : row->bWidth,
            isTurned ? row->bWidth : row->bHeight};
}
Area areaOf(const OneBuildingInfo& building) {
    return areaOf(building.dwID, building.stPos, building.wLevel);
}

BuildingInfo& townOf(server::Call& call) {
    return call.player.state<LoveAndBuildingAllInfo>().stBuildingAllInfo.stBuildingInfo;
}
std::span<OneBuildingInfo> buildingsOf(BuildingInfo& town) {
    return {town.astOneBuildingInfo, town.wNumber};
}

// The tiles that the player owns, and what stands on them.
class Ground {
public:
    explicit Ground(BuildingInfo& town) {
        tiles_.Init(2400, 1700, 40, 20);
        tiles_.initMapData({static_cast<float>(town.wStartXPos), static_cast<float>(town.wStartYPos)},
                           town.wMapLength, town.wMapWidth, town.iExpandMapMaxIndex);
        for (const OneBuildingInfo& building : buildingsOf(town)) take(areaOf(building));
    }
    void take(const Area& area) { tiles_.SetGridFlag(TILE_OCCUPIED, corner(area), area.alongX, area.alongY); }
    bool isOwned(const Area& area) const { return tiles_.IsGridValid(corner(area), area.alongX, area.alongY); }
    bool isFree(const Area& area) const { return tiles_.IsGridEmpty(corner(area), area.alongX, area.alongY); }

private:
    static engine::Point corner(const Area& area) {
        return {static_cast<float>(area.x), static_cast<float>(area.y)};
    }
    MapData tiles_;
};

uint8_t firstState(uint32_t id) {
    switch (rowOf(id)->bMainClass) {
        case 2:
            return STATE_WANTS_SUPPLY;
        case 5:
            return STATE_FIELD_EMPTY;
        case 6:
            return STATE_TREE_DRY;
        default:
            return STATE_STANDING;
    }
}

// The mansion stays where it is, whatever is built around it.
bool isMovable(const OneBuildingInfo& building) {
    const tagBuilding_Client* row = rowOf(building.dwID);
    return row && row->bMainClass != mansionClass;
}

void fetch(server::Call& call, const TownCopy_Request&, TownCopy_Response& response) {
    response.stParam.stFetch = call.player.state<TownCopyFetchResponse>();
}

TownCopy* savedIn(TownCopyFetchResponse& saved, int slot) {
    TownCopy* const end = saved.astTownCopyList + saved.bNumber;
    TownCopy* const copy = std::find_if(saved.astTownCopyList, end,
                                        [slot](const TownCopy& other) { return other.bMapIndex == slot; });
    return copy == end ? nullptr : copy;
}

// A copy keeps how far its buildings are from its nearest tile.
void save(server::Call& call, const TownCopy_Request& request, TownCopy_Response& response) {
    const TownCopySaveRequest& wish = request.stParam.stSave;
    auto& saved = call.player.state<TownCopyFetchResponse>();
    TownCopy* copy = savedIn(saved, wish.bMapIndex);
    if (!copy && saved.bNumber == slots) {
        response.dwResult = refused;
        return;
    }
    if (!copy) copy = &saved.astTownCopyList[saved.bNumber++];
    copy->bMapIndex = wish.bMapIndex;
    copy->stPosInfo = wish.stPosInfo;
    copy->bWidth = wish.bWidth;
    copy->bLength = wish.bLength;
    copy->wBuildingNumber = 0;
    const Area frame{wish.stPosInfo.wXPos, wish.stPosInfo.wYPos, wish.bLength, wish.bWidth};
    for (const OneBuildingInfo& building : buildingsOf(townOf(call))) {
        if (!isMovable(building) || !frame.holds(areaOf(building))) continue;
        BuildingCopy& entry = copy->astBuilding[copy->wBuildingNumber++];
        entry.dwID = building.dwID;
        entry.stPosInfo.wXPos = static_cast<uint16_t>(frame.x - building.stPos.wXPos);
        entry.stPosInfo.wYPos = static_cast<uint16_t>(frame.y - building.stPos.wYPos);
        entry.stPosInfo.bDirect = building.stPos.bDirect;
    }
    response.stParam.stSave.stTownCopy = *copy;
}

struct Layout {
    std::span<const BuildingCopy> buildings;
    int alongX = 0, alongY = 0;
};

Layout wantedLayout(server::Call& call, const TownCopyPlaceRequest& wish) {
    if (wish.dwMapIDFromShop) {
        const auto* layout =
            server::tables().layouts.GetTownCopyMapCfgByID(static_cast<int>(wish.dwMapIDFromShop));
        return layout ? Layout{layout->buildings, layout->length, layout->width} : Layout{};
    }
    const TownCopy* copy = savedIn(call.player.state<TownCopyFetchResponse>(), wish.bMapIndex);
    if (!copy) return {};
    return {{copy->astBuilding, copy->wBuildingNumber}, copy->bLength, copy->bWidth};
}

// Clears the layout's area and builds it anew, from what stood there and what is in the bag. What is left over
// goes into the bag.
class Rebuilding {
public:
    Rebuilding(server::Call& call, const Area& area, TownCopyPlaceResponse& answer)
        : town_(townOf(call)), bag_(call), area_(area), answer_(answer) {
        for (const OneBuildingInfo& building : buildingsOf(town_))
            nextUid_ = std::max(nextUid_, building.dwSeq + 1);
    }

    // A building at work would lose what it is making.
    bool isBusy() const {
        return std::ranges::any_of(buildingsOf(town_), [this](const OneBuildingInfo& building) {
            return isTaken(building) && !isIdle(static_cast<ProduceState>(building.bState));
        });
    }

    void clear() {
        const auto buildings = buildingsOf(town_);
        const auto gone = std::stable_partition(buildings.begin(), buildings.end(),
                                                [this](const auto& building) { return !isTaken(building); });
        taken_.assign(gone, buildings.end());
        town_.wNumber = static_cast<uint16_t>(gone - buildings.begin());
        for (const OneBuildingInfo& building : taken_)
            answer_.deleteBuildingList[answer_.dwDeleteBuildingNumber++] = building.dwSeq;
    }

    // Where something stands that could not be cleared away, nothing is built.
    void build(const BuildingCopy& copy, Ground& ground) {
        PosInfo place = copy.stPosInfo;
        place.wXPos = static_cast<uint16_t>(area_.x - place.wXPos);
        place.wYPos = static_cast<uint16_t>(area_.y - place.wYPos);
        OneBuildingInfo building;
        if (town_.wNumber == std::size(town_.astOneBuildingInfo) || !ground.isFree(areaOf(copy.dwID, place)) ||
            !find(copy.dwID, building)) {
            return;
        }
        building.stPos = place;
        ground.take(areaOf(building));
        town_.astOneBuildingInfo[town_.wNumber++] = building;
        answer_.astAddBuildingList[answer_.dwAddBuildingNumber++] = building;
    }

    void storeTheRest() {
        for (const OneBuildingInfo& building : taken_)
            bag_.add(building.dwID, static_cast<uint8_t>(building.wLevel));
    }

private:
    bool isTaken(const OneBuildingInfo& building) const {
        return isMovable(building) && area_.touches(areaOf(building));
    }
    bool find(uint32_t id, OneBuildingInfo& building) {
        const auto stood = std::ranges::find(taken_, id, &OneBuildingInfo::dwID);
        if (stood != taken_.end()) {
            building = *stood;
            taken_.erase(stood);
            return true;
        }
        KitBagData stored;
        if (!bag_.take(id, stored)) return false;
        building.dwSeq = nextUid_++;
        building.dwID = id;
        building.bState = firstState(id);
        building.wLevel = stored.bBuildingLevel;
        return true;
    }

    BuildingInfo& town_;
    server::Bag bag_;
    const Area area_;
    TownCopyPlaceResponse& answer_;
    std::vector<OneBuildingInfo> taken_;
    uint32_t nextUid_ = 1;
};

void place(server::Call& call, const TownCopy_Request& request, TownCopy_Response& response) {
    const TownCopyPlaceRequest& wish = request.stParam.stPlace;
    const Layout layout = wantedLayout(call, wish);
    const Area area{wish.stPosInfo.wXPos, wish.stPosInfo.wYPos, layout.alongX, layout.alongY};
    TownCopyPlaceResponse& answer = response.stParam.stPlace;
    Rebuilding rebuilding(call, area, answer);
    if (layout.buildings.empty() || !Ground(townOf(call)).isOwned(area)) {
        response.dwResult = refused;
    } else if (rebuilding.isBusy()) {
        response.dwResult = busy;
    } else {
        rebuilding.clear();
        Ground ground(townOf(call));
        for (const BuildingCopy& building : layout.buildings) rebuilding.build(building, ground);
        rebuilding.storeTheRest();
        answer.stPosInfo = wish.stPosInfo;
        answer.bMapIndex = wish.bMapIndex;
        answer.dwMapIDFromShop = wish.dwMapIDFromShop;
    }
}

const server::Answer answers[] = {{100, fetch}, {101, place}, {102, save}};

}  // namespace
