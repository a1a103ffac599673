#pragma once

#include <map>
#include <span>

#include "Classes/funcmodules/MapModule/MapData.h"
#include "data/IdleState.h"
#include "protocol/login/Login.records.h"
#include "server/Answer.h"
#include "server/Warehouse.h"

namespace PelkoProtocol {
struct KitBagData;
}

namespace server {

constexpr uint32_t mansionId = 510001;

const tagBuilding_Client* buildingRow(uint32_t id);
using ::idleState;

// Tiles, from the nearest one towards the far corner.
struct Area {
    int x, y, alongX, alongY;

    bool holds(const Area& other) const;
    bool touches(const Area& other) const;
};
Area areaOf(uint32_t buildingId, const PelkoProtocol::PosInfo& position, int level = 1);
Area areaOf(const PelkoProtocol::OneBuildingInfo& building);

// The player's town as it stands now: work whose time has come is done.
class Town {
public:
    explicit Town(Call& call);

    PelkoProtocol::LoveAndBuildingAllInfo& all() { return all_; }
    PelkoProtocol::BuildingInfo& map() { return all_.stBuildingAllInfo.stBuildingInfo; }
    std::span<PelkoProtocol::OneBuildingInfo> buildings() { return {map().astOneBuildingInfo, map().wNumber}; }
    PelkoProtocol::OneBuildingInfo* find(uint32_t uid);  // null when there is none
    // Null when the town is full.
    PelkoProtocol::OneBuildingInfo* add(const PelkoProtocol::OneBuildingInfo& building);
    void remove(PelkoProtocol::OneBuildingInfo& building);

    // What a building has gathered for its next level by eating others. Only a few can be between two levels.
    int32_t experienceOf(uint32_t uid);
    bool hasRoomForExperience(uint32_t uid);
    void setExperience(uint32_t uid, int32_t experience);

    void work(PelkoProtocol::OneBuildingInfo& building, PelkoProtocol::ProduceState state, int seconds);
    void finish(PelkoProtocol::OneBuildingInfo& building);  // ends its work at once
    int secondsLeft(const PelkoProtocol::OneBuildingInfo& building) const;
    // The building as the game is told it. The server keeps the time at which its work ends, the game hears how
    // many seconds are left.
    PelkoProtocol::OneBuildingInfo told(const PelkoProtocol::OneBuildingInfo& building) const;

private:
    std::span<PelkoProtocol::BuildingExtraProp> extras() {
        return {map().astBuildingExtraProps, map().wExtraPropNumber};
    }

    const uint32_t now_;
    PelkoProtocol::LoveAndBuildingAllInfo& all_;
};

// The tiles that the player owns, and what stands on them.
class Ground {
public:
    // One building may be left out: to be moved, it doesn't stand in its own way.
    explicit Ground(PelkoProtocol::BuildingInfo& town, uint32_t exceptUid = 0);

    void take(const Area& area);
    bool isOwned(const Area& area) const;
    bool isFree(const Area& area) const;

private:
    MapData tiles_;
};

// What the player owns: attributes, goods, vehicles and their parts, finds, and buildings for his bag. Changes are
// told together, at the end.
class Belongings {
public:
    explicit Belongings(Call& call) : call_(call), warehouse_(call) {}

    int count(int id) const;
    void add(int id, int count);
    int room() const { return warehouse_.room(); }
    void tellChanges();

private:
    Call& call_;
    Warehouse warehouse_;
    std::map<int, int> attributes_;
};

// The green points that one more building of that kind brings for as long as it stands. A workshop takes some
// away, and the more workshops there are, the more it takes. Asked after a building has gone, this is what that
// one had brought.
int greenPointsOfOneMore(Town& town, uint32_t buildingId, int level);
// Why a building from the bag can't be put into the town; 0 when it can.
constexpr uint16_t manyAreGrowing = 12804;
uint16_t whyNotInTown(Town& town, const Belongings& belongings, const PelkoProtocol::KitBagData& building);
void addMansionLook(Call& call, int look);
// Older towns: rain and clouds were once in use side by side, and then neither could end. The one that was chosen
// last stays.
void keepOneEffectOfAKind(Call& call);
// Why the player can't buy `count` of a thing, or 0 when he can: each vehicle needs a place of its own. What he
// gets as a present comes even without one.
uint16_t noRoomFor(Call& call, int thing, int count);

}  // namespace server
