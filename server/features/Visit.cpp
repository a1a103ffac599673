// Other people's towns: each has its own, which grows with its mayor's level and looks the same at every visit.
#include "Classes/funcmodules/FriendsModule/Visits.records.h"

#include <algorithm>

#include "protocol/Player.records.h"
#include "server/Airport.h"
#include "server/Berths.h"
#include "server/Friends.h"
#include "server/Guild.h"
#include "server/Hearts.h"
#include "server/Help.h"
#include "server/Parking.h"
#include "server/Quests.h"
#include "server/Sea.h"
#include "server/Stage.h"
#include "server/Stall.h"
#include "server/Stand.h"
#include "server/Tables.h"
#include "server/Tours.h"
#include "server/Town.h"

using namespace PelkoProtocol;

namespace server::visit {

constexpr int corner = 60;  // of the land, in tiles
constexpr int street = 15, lane = 16;

// Whoever has a display stand has the land for it.
int sideOf(const Person& owner) {
    constexpr int usual = 26, large = 34;
    return server::standCapacityOf(owner) ? large : usual;
}

// Always the same numbers for the same town.
class Dice {
public:
    explicit Dice(uint64_t seed) : state_(seed * 2654435761u + 1) {}
    int roll(int sides) {
        state_ = state_ * 6364136223846793005u + 1442695040888963407u;
        return static_cast<int>((state_ >> 33) % static_cast<uint64_t>(sides));
    }

private:
    uint64_t state_;
};

class TownBuilder {
public:
    TownBuilder(BuildingInfo& map, const Person& owner)
        : side_(sideOf(owner)), map_(withLand(map)), ground_(map), level_(owner.level), dice_(owner.uid) {}

    void build() {
        put(server::mansionId, 14, 14);
        const uint32_t road = 540001 + static_cast<uint32_t>(dice_.roll(6));
        for (int i = 1; i < side_ - 1; ++i) put(road, i, street);
        for (int i = 1; i < side_ - 1; ++i) put(road, lane, i);
        Kinds shops(open(BUILDING_PRODUCTION, 530001)), houses(open(BUILDING_LANDSCAPE, 540101)),
            parks(open(BUILDING_LANDSCAPE, 540201));
        // Lots of three tiles and a path between them: work along the street, homes and gardens behind.
        for (int y = 6; y <= side_ - 4; y += 4) {
            for (int x = 3; x <= side_ - 3; x += 4) {
                const int kind = dice_.roll(10);
                const bool isAtStreet = y == 14 || y == 18;
                put(pickNew(isAtStreet && kind < 6 ? shops : kind < 8 ? houses : parks), x, y);
            }
        }
        for (const int x : {19, 21, 23}) sow(x, side_ - 1);
        constexpr uint32_t lastForGaps = 540208;  // lamps and larger gardens stand in lots only
        std::vector<uint32_t> gardens = parks.all;
        std::erase_if(gardens, [](uint32_t id) { return id > lastForGaps; });
        for (int i = 0; i < 40; ++i) put(pick(gardens), 1 + dice_.roll(side_ - 1), 1 + dice_.roll(side_ - 1));
    }

    // A town takes one help a day: that many workshops at work are enough to choose from, and hide less of it.
    void restBut(size_t count) {
        std::vector<OneBuildingInfo*> atWork;
        for (OneBuildingInfo& building : std::span(map_.astOneBuildingInfo, map_.wNumber))
            if (building.bState == STATE_PRODUCING) atWork.push_back(&building);
        for (size_t i = 0; i < atWork.size(); ++i) {
            if (i * count / atWork.size() != (i + 1) * count / atWork.size()) continue;
            atWork[i]->bState = static_cast<uint8_t>(server::idleState(*server::buildingRow(atWork[i]->dwID)));
            atWork[i]->dwLeftTime = 0;
        }
    }

private:
    BuildingInfo& withLand(BuildingInfo& map) const {
        map.wStartXPos = map.wStartYPos = corner;
        map.wMapLength = map.wMapWidth = static_cast<uint16_t>(side_);
        return map;
    }
    // What the owner's level allows of the buildings that are numbered on from `first`.
    std::vector<uint32_t> open(int kind, uint32_t first) const {
        std::vector<uint32_t> ids;
        for (uint32_t id = first; const auto* row = server::buildingRow(id); ++id) {
            if (row->bMainClass == kind && row->bNeedLevel <= level_) ids.push_back(id);
        }
        return ids;
    }
    struct Kinds {
        explicit Kinds(std::vector<uint32_t> all) : all(std::move(all)) {}
        const std::vector<uint32_t> all;
        std::vector<uint32_t> left;
    };
    // Picks a kind at random, and none a second time before all others have come.
    uint32_t pickNew(Kinds& kinds) {
        if (kinds.left.empty()) kinds.left = kinds.all;
        const uint32_t id = pick(kinds.left);
        std::erase(kinds.left, id);
        return id;
    }
    uint32_t pick(const std::vector<uint32_t>& ids) {
        return ids.empty() ? 0 : ids[static_cast<size_t>(dice_.roll(static_cast<int>(ids.size())))];
    }

    // Places a field. About every second one is ripe.
    void sow(int x, int y) {
        constexpr uint32_t field = 560001, firstCrop = 520001;
        const uint16_t before = map_.wNumber;
        put(field, x, y);
        if (map_.wNumber == before) return;
        OneBuildingInfo& building = map_.astOneBuildingInfo[before];
        building.dwAttachID = pick(open(BUILDING_CROP, firstCrop));
        building.bState = dice_.roll(2) ? STATE_FIELD_RIPE : STATE_FIELD_GROWING;
        building.dwLeftTime = building.bState == STATE_FIELD_GROWING ? 3600 : 0;
    }

    void put(uint32_t id, int x, int y) {
        const tagBuilding_Client* row = server::buildingRow(id);
        OneBuildingInfo building;
        building.dwID = id;
        building.stPos.wXPos = static_cast<uint16_t>(corner + x);
        building.stPos.wYPos = static_cast<uint16_t>(corner + y);
        constexpr int highestMansion = 8;
        building.wLevel =
            id == server::mansionId ? static_cast<uint16_t>(std::min(1 + level_ / 5, highestMansion)) : 1;
        const Area area = server::areaOf(building);
        if (!row || map_.wNumber == std::size(map_.astOneBuildingInfo) || !ground_.isFree(area)) return;
        ground_.take(area);
        // Workshops are at work, which is where visitors can help.
        const bool works = row->bMainClass == BUILDING_PRODUCTION;
        building.bState = static_cast<uint8_t>(works ? STATE_PRODUCING : server::idleState(*row));
        constexpr int least = 300;  // seconds, so that a visitor has time to help
        const int work = std::max(least, std::min(1200 + dice_.roll(3600), static_cast<int>(row->dwProduceTime)));
        building.dwLeftTime = works ? static_cast<uint32_t>(work) : 0;
        building.dwSeq = map_.wNumber + 1u;
        map_.astOneBuildingInfo[map_.wNumber++] = building;
    }

    const int side_;
    BuildingInfo& map_;
    Ground ground_;
    const int level_;
    Dice dice_;
};

void describe(VisitOtherData& town, const Person& owner) {
    BuildingAllInfo& all = town.stBuildingAllInfo;
    TownBuilder builder(all.stBuildingInfo, owner);
    builder.build();
    if (owner.uid != server::alderUid) builder.restBut(4);  // in his, each can be helped
    put(all.szMood, owner.mood);
    all.iProsperity = owner.prosperity;
    town.wLevel = static_cast<uint16_t>(owner.level);
    town.dwSelBackgroundID = 900001;
    for (const int resident : {600001, 600002, 600003, 600004}) {
        all.stNPCList.astNPCInfo[all.stNPCList.bNumber++] = {.iNPCID = resident + static_cast<int>(owner.uid % 3),
                                                             .bShowFlag = 1};
    }
}

// Adds what a person of that level has built at the sea and beside his land.
void buildBeside(VisitOtherData& town, int level) {
    const int side = town.stBuildingAllInfo.stBuildingInfo.wMapWidth;
    const auto& sailing = server::tables().sailing;
    PortList& ports = town.stPortList;
    for (uint32_t id = 1; ports.wNumber < std::size(ports.astPort); ++id) {
        const auto* row = sailing.getPortConfigByID(id);
        if (!row || row->wNeedLevel > level || row->iNeedBlock > side) break;
        ports.astPort[ports.wNumber++].dwPortID = id;
    }
    MoorPosInfo& berths = town.stMoorPosInfo;
    for (uint16_t id = 1; berths.dwNumber < ports.wNumber; ++id) {
        const auto* row = sailing.getSailSeaPortConfigByID(id);
        if (!row || row->wNeedLevel > level || row->iNeedBlock > side) break;
        berths.astMoorPos[berths.dwNumber++].wPosID = id;
    }
    MallList& malls = town.stMallList;
    while (const auto* row = server::tables().malls.GetMallCfgByID(malls.bNumber + 1)) {
        if (row->bNeedLevel > level) break;
        SimpleMall& mall = malls.astSimpleMall[malls.bNumber++];
        mall.bMallID = malls.bNumber;
    }
}

void visit(Call& call, const Visitor_Request& request, Visitor_Response& response) {
    const uint64_t uid = request.ullUid;
    const Person* owner = server::personWithUid(uid);
    if (!owner) {
        response.wResult = refused;
        return;
    }
    response.ullUid = uid;
    VisitOtherData& town = response.stResponseVisitor.stVisitOtherData;
    describe(town, *owner);
    buildBeside(town, owner->level);
    town.bCanCollectLoveNum = static_cast<uint8_t>(server::heartsLeftWith(call, uid));
    town.stStageInfo = server::visitStage(call, uid);
    town.stBuildingAllInfo.stStall = server::visitStall(call, uid);
    server::visitBerths(call, uid, town.stMoorPosInfo);
    town.stParkinglotInfo = server::visitLots(call, *owner);
    town.stApronInfo = server::visitAprons(call, uid);
    town.stAirFlightList = server::visitTours(call, uid);
    server::visited(call, uid);
    town.stPortList = server::portsOf(call, *owner);
    town.wDisplayCapacity = static_cast<uint16_t>(server::standCapacityOf(*owner));
    didWork(call, QuestWork::visit);
    server::tellHelped(call, uid, town.stBuildingAllInfo.stHelpList);
}

void guildOf(Call& call, const RoleSnapInfo_Request& request, RoleSnapInfo_Response& response) {
    const uint64_t uid = request.stRequestParam.ullRoleUid;
    response.stResponseParam.stRoleSnapInfoGuild_Response = server::guildOfPerson(call, uid);
}

const Answer answers[] = {{GETOPD_TOWN, visit}, {ROLE_SNAP_INFO_GUILD, guildOf}};

}  // namespace server::visit
