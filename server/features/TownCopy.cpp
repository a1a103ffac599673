#include <algorithm>
#include <span>
#include <vector>

#include "protocol/town/TownCopy.records.h"
#include "server/Attributes.h"
#include "server/Bag.h"
#include "server/Tables.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Town;

namespace server::townCopy {

constexpr uint32_t busy = 12801;
constexpr int slots = 10;

// The mansion stays where it is, whatever is built around it.
bool isMovable(const OneBuildingInfo& building) {
    const tagBuilding_Client* row = server::buildingRow(building.dwID);
    return row && row->bMainClass != BUILDING_MANSION;
}

void fetch(Call& call, const TownCopy_Request&, TownCopy_Response& response) {
    response.stParam.stFetch = call.player.state<TownCopyFetchResponse>();
}

TownCopy* savedIn(TownCopyFetchResponse& saved, int slot) {
    TownCopy* const end = saved.astTownCopyList + saved.bNumber;
    TownCopy* const copy = std::find_if(saved.astTownCopyList, end,
                                        [slot](const TownCopy& other) { return other.bMapIndex == slot; });
    return copy == end ? nullptr : copy;
}

// A copy keeps how far its buildings are from its nearest tile.
void save(Call& call, const TownCopy_Request& request, TownCopy_Response& response) {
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
    for (const OneBuildingInfo& building : Town(call).buildings()) {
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

Layout wantedLayout(Call& call, const TownCopyPlaceRequest& wish) {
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
    Rebuilding(Call& call, const Area& area, TownCopyPlaceResponse& answer)
        : town_(call), bag_(call), belongings_(call), area_(area), answer_(answer) {
        for (const OneBuildingInfo& building : town_.buildings())
            nextUid_ = std::max(nextUid_, building.dwSeq + 1);
    }

    // A building at work would lose what it is making.
    bool isBusy() {
        return std::ranges::any_of(town_.buildings(), [this](const OneBuildingInfo& building) {
            return isTaken(building) && !isIdle(static_cast<ProduceState>(building.bState));
        });
    }

    void clear() {
        const auto buildings = town_.buildings();
        const auto gone = std::stable_partition(buildings.begin(), buildings.end(),
                                                [this](const auto& building) { return !isTaken(building); });
        taken_.assign(gone, buildings.end());
        town_.map().wNumber = static_cast<uint16_t>(gone - buildings.begin());
        for (const OneBuildingInfo& building : taken_)
            answer_.deleteBuildingList[answer_.dwDeleteBuildingNumber++] = building.dwSeq;
    }

    // Where something stands that could not be cleared away, nothing is built.
    void build(const BuildingCopy& copy, Ground& ground) {
        PosInfo place = copy.stPosInfo;
        place.wXPos = static_cast<uint16_t>(area_.x - place.wXPos);
        place.wYPos = static_cast<uint16_t>(area_.y - place.wYPos);
        OneBuildingInfo building;
        if (town_.buildings().size() == std::size(town_.map().astOneBuildingInfo) ||
            !ground.isFree(areaOf(copy.dwID, place)) || !find(copy.dwID, building)) {
            return;
        }
        building.stPos = place;
        ground.take(areaOf(building));
        town_.map().astOneBuildingInfo[town_.map().wNumber++] = building;
        answer_.astAddBuildingList[answer_.dwAddBuildingNumber++] = building;
    }

    void storeTheRest() {
        for (const OneBuildingInfo& building : taken_) {
            bag_.add(building.dwID, static_cast<uint8_t>(building.wLevel), town_.experienceOf(building.dwSeq));
            town_.setExperience(building.dwSeq, 0);
            standsOrGoes(belongings_, *server::buildingRow(building.dwID), -1, building.wLevel);
        }
        belongings_.tellChanges();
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
        const tagBuilding_Client* row = server::buildingRow(id);
        KitBagData stored;
        if (!row || belongings_.count(server::greenPoints) + std::min(row->iGreen, 0) < 0 ||
            !bag_.take(id, stored)) {
            return false;
        }
        standsOrGoes(belongings_, *row, 1, stored.bBuildingLevel);
        building.dwSeq = nextUid_++;
        town_.setExperience(building.dwSeq, stored.iBuildingExp);
        building.dwID = id;
        building.bState = static_cast<uint8_t>(server::idleState(*row));
        building.wLevel = stored.bBuildingLevel;
        return true;
    }

    Town town_;
    Bag bag_;
    Belongings belongings_;
    const Area area_;
    TownCopyPlaceResponse& answer_;
    std::vector<OneBuildingInfo> taken_;
    uint32_t nextUid_ = 1;
};

void place(Call& call, const TownCopy_Request& request, TownCopy_Response& response) {
    const TownCopyPlaceRequest& wish = request.stParam.stPlace;
    const Layout layout = wantedLayout(call, wish);
    const Area area{wish.stPosInfo.wXPos, wish.stPosInfo.wYPos, layout.alongX, layout.alongY};
    TownCopyPlaceResponse& answer = response.stParam.stPlace;
    Rebuilding rebuilding(call, area, answer);
    if (layout.buildings.empty() || !Ground(Town(call).map()).isOwned(area)) {
        response.dwResult = refused;
    } else if (rebuilding.isBusy()) {
        response.dwResult = busy;
    } else {
        rebuilding.clear();
        Ground ground(Town(call).map());
        for (const BuildingCopy& building : layout.buildings) rebuilding.build(building, ground);
        rebuilding.storeTheRest();
        answer.stPosInfo = wish.stPosInfo;
        answer.bMapIndex = wish.bMapIndex;
        answer.dwMapIDFromShop = wish.dwMapIDFromShop;
    }
}

const Answer answers[] = {{100, fetch}, {101, place}, {102, save}};

}  // namespace server::townCopy
