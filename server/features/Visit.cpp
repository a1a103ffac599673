// Other people's towns: each has its own, which grows with its mayor's level and otherwise stays as it was.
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
constexpr int usualSide = 26, largeSide = 34;

// Whoever has a display stand has the land for it.
int sideOf(Call& call, const Person& owner) {
    return server::standCapacityOf(call, owner) ? largeSide : usualSide;
}

class TownBuilder {
public:
    TownBuilder(BuildingInfo& map, uint64_t owner, int level, int side)
        : owner_(owner), level_(level), side_(side), map_(withLand(map)), ground_(map) {}

    void build() {
        put(server::mansionId, 14, 14);
        const uint32_t road = 540001 + static_cast<uint32_t>(chance(6));
        for (int i = 1; i < side_ - 1; ++i) put(road, i, street);
        for (int i = 1; i < side_ - 1; ++i) put(road, lane, i);
        const std::vector<uint32_t> parks = open(BUILDING_LANDSCAPE, 540201);
        // Lots of three tiles and a path between them: work along the street, homes and gardens behind.
        std::vector<Lot> forShops, forHouses, forParks;
        for (int y = 6; y <= side_ - 4; y += 4) {
            for (int x = 3; x <= side_ - 3; x += 4) {
                const int kind = chance(10, x, y);
                const bool isAtStreet = y == 14 || y == 18;
                (isAtStreet && kind < 6 ? forShops : kind < 8 ? forHouses : forParks).push_back({x, y});
            }
        }
        fill(forShops, open(BUILDING_PRODUCTION, 530001));
        fill(forHouses, open(BUILDING_LANDSCAPE, 540101));
        fill(forParks, parks);
        for (const int x : {19, 21, 23}) sow(x, side_ - 1);
        constexpr uint32_t lastForGaps = 540208;  // lamps and larger gardens stand in lots only
        std::vector<uint32_t> gardens = parks;
        std::erase_if(gardens, [](uint32_t id) { return id > lastForGaps; });
        for (int i = 0; i < 70; ++i)
            put(pick(gardens, i), 1 + chance(largeSide - 1, i, 1), 1 + chance(largeSide - 1, i, 2));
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
    static constexpr int many = 1 << 20;  // so that no two chances are the same
    struct Lot {
        int x, y;
    };
    // The kinds choose their lots, those of low levels first, so that a new one moves few others. Land that came
    // later is built on last.
    void fill(std::vector<Lot> lots, std::vector<uint32_t> kinds) {
        std::ranges::stable_sort(kinds, {}, [](uint32_t id) { return server::buildingRow(id)->bNeedLevel; });
        for (size_t turn = 0; !lots.empty() && !kinds.empty(); ++turn) {
            const uint32_t id = kinds[turn % kinds.size()];
            const auto favourite = std::ranges::max_element(lots, {}, [=, this](const Lot& lot) {
                return std::pair(std::max(lot.x, lot.y) < usualSide,
                                 chance(many, lot.x, lot.y, static_cast<int>(id)));
            });
            put(id, favourite->x, favourite->y);
            lots.erase(favourite);
        }
    }
    // Each place has its favourite among them, which only a new one can replace.
    uint32_t pick(const std::vector<uint32_t>& ids, int x, int y = 0) const {
        const auto favourite = std::ranges::max_element(
            ids, {}, [=, this](uint32_t id) { return chance(many, x, y, static_cast<int>(id)); });
        return favourite == ids.end() ? 0 : *favourite;
    }
    // A number below `end`: always the same one for the same place and thing in the same town.
    int chance(int end, int x = 0, int y = 0, int thing = 0) const {
        uint64_t mixed = owner_ * 6364136223846793005u;  // or neighbouring numbers would bring the same towns
        for (const int part : {x, y, thing}) {
            mixed = (mixed + static_cast<uint64_t>(part) + 1) * 6364136223846793005u;
            mixed ^= mixed >> 32;
        }
        return static_cast<int>((mixed >> 8) % static_cast<uint64_t>(end));
    }

    // Places a field. About every second one is ripe.
    void sow(int x, int y) {
        constexpr uint32_t field = 560001, firstCrop = 520001;
        const uint16_t before = map_.wNumber;
        put(field, x, y);
        if (map_.wNumber == before) return;
        OneBuildingInfo& building = map_.astOneBuildingInfo[before];
        building.dwAttachID = pick(open(BUILDING_CROP, firstCrop), x, y);
        building.bState = chance(2, x, y) ? STATE_FIELD_RIPE : STATE_FIELD_GROWING;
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
        const int work =
            std::max(least, std::min(1200 + chance(3600, x, y), static_cast<int>(row->dwProduceTime)));
        building.dwLeftTime = works ? static_cast<uint32_t>(work) : 0;
        building.dwSeq = static_cast<uint32_t>(y * largeSide + x);  // what has been helped is kept by this number
        map_.astOneBuildingInfo[map_.wNumber++] = building;
    }

    const uint64_t owner_;
    const int level_, side_;
    BuildingInfo& map_;
    Ground ground_;
};

void describe(Call& call, VisitOtherData& town, const Person& owner) {
    BuildingAllInfo& all = town.stBuildingAllInfo;
    const int level = server::levelOf(call, owner);
    TownBuilder builder(all.stBuildingInfo, owner.uid, level, sideOf(call, owner));
    builder.build();
    if (owner.uid != server::alderUid) builder.restBut(4);  // in his, each can be helped
    put(all.szMood, owner.mood);
    all.iProsperity = server::prosperityOf(call, owner);
    town.wLevel = static_cast<uint16_t>(level);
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
    describe(call, town, *owner);
    buildBeside(town, town.wLevel);
    town.bCanCollectLoveNum = static_cast<uint8_t>(server::heartsLeftWith(call, uid));
    town.stStageInfo = server::visitStage(call, uid);
    town.stBuildingAllInfo.stStall = server::visitStall(call, uid);
    server::visitBerths(call, uid, town.stMoorPosInfo);
    town.stParkinglotInfo = server::visitLots(call, *owner);
    town.stApronInfo = server::visitAprons(call, uid);
    town.stAirFlightList = server::visitTours(call, uid);
    server::visited(call, uid);
    town.stPortList = server::portsOf(call, *owner);
    town.wDisplayCapacity = static_cast<uint16_t>(server::standCapacityOf(call, *owner));
    didWork(call, QuestWork::visit);
    server::tellHelped(call, uid, town.stBuildingAllInfo.stHelpList);
}

void guildOf(Call& call, const RoleSnapInfo_Request& request, RoleSnapInfo_Response& response) {
    const uint64_t uid = request.stRequestParam.ullRoleUid;
    response.stResponseParam.stRoleSnapInfoGuild_Response = server::guildOfPerson(call, uid);
}

const Answer answers[] = {{GETOPD_TOWN, visit}, {ROLE_SNAP_INFO_GUILD, guildOf}};

}  // namespace server::visit
