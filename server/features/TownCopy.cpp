/*
 * Saves pieces of a player's town and rebuilds such a piece, or a layout from the tables, on land
 * he owns. Saving turns positions into offsets from the frame's corner, and placing turns them
 * back at the new corner. A Rebuilding works in a fixed order: its constructor computes the spots,
 * the checks read them, clear() lifts buildings off the map into taken_, and build() draws on
 * taken_ and then the bag. The answer's lists are filled on the way, and quests are told from
 * them.
 */
#include <algorithm>
#include <functional>
#include <ranges>
#include <set>
#include <span>
#include <vector>

#include "protocol/town/TownCopy.records.h"
#include "server/Attributes.h"
#include "server/Bag.h"
#include "server/Help.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Town;

namespace server::townCopy {

constexpr uint32_t busy = 12801, mansionIsThere = 12805, nothingToSave = 12806;
// save() appends while bNumber differs from this, so it must not exceed the length of
// astTownCopyList.
constexpr int slots = 10;

// The mansion stays where it is, whatever is built around it.
bool isMovable(const OneBuildingInfo& building) {
    // An id without a row counts as immovable too, so such a building is neither saved nor taken
    // away.
    const tagBuilding_Client* row = server::buildingRow(building.dwID);
    return row && row->bMainClass != BUILDING_MANSION;
}

void fetch(Call& call, const TownCopy_Request&, TownCopy_Response& response) {
    response.stParam.stFetch = call.player.state<TownCopyFetchResponse>();
}

// The slot number is a key, not a position: copies lie in the order in which they were first
// saved. Null means that nothing is saved under that number.
TownCopy* savedIn(TownCopyFetchResponse& saved, int slot) {
    TownCopy* const end = saved.astTownCopyList + saved.bNumber;
    TownCopy* const copy = std::find_if(saved.astTownCopyList, end,
                                        [slot](const TownCopy& other) { return other.bMapIndex == slot; });
    return copy == end ? nullptr : copy;
}

// Saves a part of the town. Its buildings' places count from its nearest tile.
void save(Call& call, const TownCopy_Request& request, TownCopy_Response& response) {
    const TownCopySaveRequest& wish = request.stParam.stSave;
    const Area frame{wish.stPosInfo.wXPos, wish.stPosInfo.wYPos, wish.bLength, wish.bWidth};
    Town town(call);
    const auto isPart = [&](const OneBuildingInfo& building) {
        return isMovable(building) && frame.holds(areaOf(building));
    };
    auto& saved = call.player.state<TownCopyFetchResponse>();
    TownCopy* copy = savedIn(saved, wish.bMapIndex);
    if (std::ranges::none_of(town.buildings(), isPart)) {
        response.dwResult = nothingToSave;
    } else if (!copy && saved.bNumber == slots) {
        // Overwriting an old copy needs no new place, so a full list stops only a new slot number.
        response.dwResult = refused;
    }
    // Nothing is written before this line, so a failed save leaves an older copy intact.
    if (response.dwResult) return;
    if (!copy) copy = &saved.astTownCopyList[saved.bNumber++];
    copy->bMapIndex = wish.bMapIndex;
    copy->stPosInfo = wish.stPosInfo;
    copy->bWidth = wish.bWidth;
    copy->bLength = wish.bLength;
    copy->wBuildingNumber = 0;
    for (const OneBuildingInfo& building : town.buildings() | std::views::filter(isPart)) {
        BuildingCopy& entry = copy->astBuilding[copy->wBuildingNumber++];
        entry.dwID = building.dwID;
        // Rebuilding subtracts these offsets again: with the corner at 80, a building at 77 is
        // stored as 3, and with a new corner at 90 it comes to stand at 87.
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

// A nonzero dwMapIDFromShop picks a layout from the tables, otherwise bMapIndex picks one of the
// player's copies. Either way an unknown number gives an empty layout, which place() refuses.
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

// Builds a layout, from the buildings that stood in its area and those in the bag. What isn't needed goes into the
// bag.
class Rebuilding {
public:
    Rebuilding(Call& call, const Layout& layout, const Area& area, TownCopyPlaceResponse& answer)
        : call_(call), town_(call), bag_(call), belongings_(call), area_(area), answer_(answer) {
        // New buildings get numbers above the highest in use: with 3 and 7 standing the next is 8,
        // in an empty town it is 1.
        for (const OneBuildingInfo& building : town_.buildings())
            nextUid_ = std::max(nextUid_, building.dwSeq + 1);
        for (const BuildingCopy& copy : layout.buildings) {
            PosInfo place = copy.stPosInfo;
            place.wXPos = static_cast<uint16_t>(area.x - place.wXPos);
            place.wYPos = static_cast<uint16_t>(area.y - place.wYPos);
            spots_.push_back({copy.dwID, place, areaOf(copy.dwID, place)});
        }
        // The plants come first: workshops need their green points.
        std::ranges::stable_sort(spots_, std::greater{}, [](const Spot& spot) {
            const tagBuilding_Client* row = server::buildingRow(spot.id);
            return row ? row->iGreen : 0;
        });
    }

    // Whether one of the buildings that would have to go is at work, so that its goods would be lost.
    bool isBusy() {
        return std::ranges::any_of(town_.buildings(), [this](const OneBuildingInfo& building) {
            return isInTheWay(building) && !isIdle(static_cast<ProduceState>(building.bState));
        });
    }

    // Whether one of the layout's buildings would have to be left out.
    bool isBlocked() {
        // place() asks this only for layouts from the tables. With a player's own copy, build()
        // just skips the spots that aren't free.
        return std::ranges::any_of(town_.buildings(), [this](const OneBuildingInfo& building) {
            return !isMovable(building) && isBuiltOn(areaOf(building));
        });
    }

    // The partition works on the map's own array: buildings that stay close up at the front, so
    // lowering wNumber drops the others. Call it once, after the checks and before build().
    void clear() {
        const auto buildings = town_.buildings();
        const auto gone = std::stable_partition(buildings.begin(), buildings.end(),
                                                [this](const auto& building) { return !isInTheWay(building); });
        taken_.assign(gone, buildings.end());
        // Goes backwards, so that the building dropped by the lower count is the one in hand. The
        // count falls first, so that greenPointsOfOneMore() is asked about the town without the
        // building, as in stand().
        for (const OneBuildingInfo& building : taken_ | std::views::reverse) {
            --town_.map().wNumber;
            belongings_.add(greenPoints, -greenPointsOfOneMore(town_, building.dwID, building.wLevel));
            answer_.deleteBuildingList[answer_.dwDeleteBuildingNumber++] = building.dwSeq;
        }
    }

    // Places the layout's buildings, except where something stands that can't be moved.
    void build() {
        Ground ground(town_.map());
        for (const Spot& spot : spots_) {
            OneBuildingInfo building;
            // find() must come last, since it takes the building out of taken_ or the bag: a
            // skipped spot must not use one up.
            if (isFull() || !ground.isFree(spot.area) || !find(spot, building)) continue;
            building.stPos = spot.place;
            stand(building, ground);
        }
        for (const OneBuildingInfo& building : taken_) {
            const Area area = areaOf(building);
            // A building across the area's edge was taken only because the layout wanted its
            // ground. If that ground is still free, it returns to its old position. One wholly
            // inside goes into the bag in any case.
            const bool staysBeside = !isFull() && !area_.holds(area) && ground.isFree(area);
            staysBeside ? stand(building, ground) : store(building);
        }
        belongings_.tellChanges();
    }

private:
    struct Spot {
        uint32_t id;
        PosInfo place;
        Area area;
    };

    // stand() writes behind the last building without a check, so this has to be asked first.
    bool isFull() { return town_.buildings().size() == std::size(town_.map().astOneBuildingInfo); }

    // A building that is only partly in the area has to go if the layout builds on its ground.
    bool isInTheWay(const OneBuildingInfo& building) const {
        const Area area = areaOf(building);
        if (!isMovable(building) || !area_.touches(area)) return false;
        return area_.holds(area) || isBuiltOn(area);
    }

    bool isBuiltOn(const Area& area) const {
        return std::ranges::any_of(spots_, [&](const Spot& spot) { return spot.area.touches(area); });
    }

    // Prefers the building that stood on this very place, then one of the same kind among those
    // taken, then the bag. Those from taken_ keep their dwSeq, and with it their experience.
    bool find(const Spot& spot, OneBuildingInfo& building) {
        const auto isMeant = [&](const OneBuildingInfo& other) { return other.dwID == spot.id; };
        const auto stoodHere = [&](const OneBuildingInfo& other) {
            return isMeant(other) && other.stPos.wXPos == spot.place.wXPos &&
                   other.stPos.wYPos == spot.place.wYPos;
        };
        auto stood = std::ranges::find_if(taken_, stoodHere);
        if (stood == taken_.end()) stood = std::ranges::find_if(taken_, isMeant);
        if (stood == taken_.end()) return takeOutOfBag(spot.id, building);
        building = *stood;
        taken_.erase(stood);
        return true;
    }

    bool takeOutOfBag(uint32_t id, OneBuildingInfo& building) {
        const tagBuilding_Client* row = server::buildingRow(id);
        KitBagData* const stored = bag_.lowest(id, !town_.hasRoomForExperience(nextUid_));
        if (!row || !stored || whyNotInTown(town_, belongings_, *stored)) return false;
        building = {.dwSeq = nextUid_++,
                    .dwID = id,
                    .bState = static_cast<uint8_t>(server::idleState(*row)),
                    .wLevel = stored->bBuildingLevel};
        // The bag's entry is read before remove(), after which stored may no longer point to it.
        town_.setExperience(building.dwSeq, stored->iBuildingExp);
        bag_.remove(*stored, 1);
        return true;
    }

    void stand(const OneBuildingInfo& building, Ground& ground) {
        belongings_.add(greenPoints, greenPointsOfOneMore(town_, building.dwID, building.wLevel));
        ground.take(areaOf(building));
        town_.map().astOneBuildingInfo[town_.map().wNumber++] = building;
        answer_.astAddBuildingList[answer_.dwAddBuildingNumber++] = building;
        if (const int32_t experience = town_.experienceOf(building.dwSeq)) {
            answer_.astBuildingExtraProps[answer_.wExtraPropNumber++] = {
                .iSeq = static_cast<int32_t>(building.dwSeq), .iExp = experience};
        }
    }

    // Experience is kept by dwSeq, and a building gets a new dwSeq when it comes out of the bag.
    // So it is handed to the bag first and then cleared under the old number.
    void store(const OneBuildingInfo& building) {
        bag_.add(building.dwID, static_cast<uint8_t>(building.wLevel), town_.experienceOf(building.dwSeq));
        town_.setExperience(building.dwSeq, 0);
        server::forgetHelp(call_, static_cast<int>(building.dwSeq));
    }

    Call& call_;
    Town town_;
    Bag bag_;
    Belongings belongings_;
    const Area area_;
    TownCopyPlaceResponse& answer_;
    std::vector<Spot> spots_;
    std::vector<OneBuildingInfo> taken_;
    uint32_t nextUid_ = 1;
};

// Quests count what stands, so each kind is told once.
void tellQuests(Call& call, const TownCopyPlaceResponse& built) {
    // The add list also holds buildings that were only moved or put back, so their kinds are told
    // as well. Five of one kind and two of another make two calls.
    std::set<uint32_t> kinds;
    for (const OneBuildingInfo& building : std::span(built.astAddBuildingList, built.dwAddBuildingNumber))
        kinds.insert(building.dwID);
    for (const uint32_t kind : kinds) didWork(call, QuestWork::build, static_cast<int>(kind));
}

void place(Call& call, const TownCopy_Request& request, TownCopy_Response& response) {
    const TownCopyPlaceRequest& wish = request.stParam.stPlace;
    const Layout layout = wantedLayout(call, wish);
    const Area area{wish.stPosInfo.wXPos, wish.stPosInfo.wYPos, layout.alongX, layout.alongY};
    TownCopyPlaceResponse& answer = response.stParam.stPlace;
    Rebuilding rebuilding(call, layout, area, answer);
    // The refusals come before clear(), as nothing here undoes a rebuilding that has begun.
    if (layout.buildings.empty() || !Ground(Town(call).map()).isOwned(area)) {
        response.dwResult = refused;
    } else if (wish.dwMapIDFromShop && rebuilding.isBlocked()) {
        // He may have bought houses for it. Until he finds a better place, they wait in the bag.
        response.dwResult = mansionIsThere;
    } else if (rebuilding.isBusy()) {
        response.dwResult = busy;
    } else {
        rebuilding.clear();
        rebuilding.build();
        tellQuests(call, answer);
        answer.stPosInfo = wish.stPosInfo;
        answer.bMapIndex = wish.bMapIndex;
        answer.dwMapIDFromShop = wish.dwMapIDFromShop;
    }
}

const Answer answers[] = {{100, fetch}, {101, place}, {102, save}};

}  // namespace server::townCopy
