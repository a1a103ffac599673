/*
 * Adds up how prosperous a town is from thirteen sources, and answers the game's request for that
 * breakdown. For the player, the parts come from table rows for what he owns, and their sum is the
 * whole. For another person it goes the other way: a known whole is split into parts. Both paths
 * fill an array of the same layout, so a place in it must mean the same source in both. The
 * player's whole is also kept as an attribute, which is brought up to date by adding the
 * difference from a fresh sum.
 */
#include <algorithm>
#include <array>
#include <numeric>
#include <span>

#include "protocol/Player.records.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Dock.h"
#include "server/Mall.h"
#include "server/Parking.h"
#include "server/People.h"
#include "server/Renown.h"
#include "server/Stand.h"
#include "server/Tables.h"
#include "server/Tours.h"

using namespace PelkoProtocol;
using server::Call;
using server::Town;

namespace server::renown {

// An upgrade's row holds the prosperity of its level as a whole: it replaces the value in the
// building's own row instead of adding to it. The building's own row counts at level 1, or where
// no upgrade is listed.
int ofBuildings(Town& town) {
    const auto& table = server::tables().buildings;
    int sum = 0;
    for (const OneBuildingInfo& building : town.buildings()) {
        const tagBuilding_Client* const row = server::buildingRow(building.dwID);
        const auto* const upgrade =
            building.wLevel > 1 ? table.getBuildingUpgradeByKey(static_cast<int>(building.dwID), building.wLevel)
                                : nullptr;
        sum += upgrade ? upgrade->dwProsperity : row ? row->dwProsperity : 0;
    }
    return sum;
}

// The prosperity that a look or an outfit adds: tables list it among the bonuses.
int bonusIn(const auto& list, int count) {
    constexpr int moreProsperity = 13;
    int sum = 0;
    // The count must not be negative, as the cast would turn -1 into a huge length.
    for (const auto& bonus : std::span(list, static_cast<size_t>(count))) {
        if (bonus.dwAttrID == moreProsperity) sum += bonus.iValue;
    }
    return sum;
}

int ofScenery(const LoveAndBuildingAllInfo& town) {
    int sum = 0;
    const auto count = [&sum](uint32_t id) {
        const auto* const row = server::tables().backgrounds.GetBackgroundById(static_cast<int>(id));
        sum += row ? row->dwProsperity : 0;
    };
    count(town.dwSelBackgroundID);
    for (const uint32_t id : std::span(town.stSelEffectIDList.effectID, town.stSelEffectIDList.wNumber)) count(id);
    return sum;
}

int ofResidents(const NPCList& residents) {
    int sum = 0;
    for (const NPCInfo& resident : std::span(residents.astNPCInfo, residents.bNumber)) {
        const auto* const row = server::tables().residents.getNpcConfigById(resident.iNPCID);
        sum += row ? row->dwProsperity : 0;
    }
    return sum;
}

int ofOutfits(Call& call) {
    const auto& outfits = call.player.state<AvatarFetchRsp>();
    int sum = 0;
    for (const AvatarInfo& outfit : std::span(outfits.astAvatarInfo, outfits.wNumber)) {
        const auto* const row = server::tables().outfits.GetAvatarConfigRefByID(outfit.iAvatarID);
        sum += row ? bonusIn(row->astAttr, row->iAttrNum) : 0;
    }
    return sum;
}

// Cars, ships and planes name their number and level differently, so the caller passes pointers to
// these members.
int ofMachines(const auto* list, size_t count, auto id, auto level) {
    uint32_t sum = 0;
    for (const auto& machine : std::span(list, count))
        sum += server::prosperityOfMachine(machine.*id, machine.*level);
    return static_cast<int>(sum);
}

int ofMalls(Call& call) {
    Malls malls(call);
    int sum = 0;
    // Malls are looked up from 1 upwards, and the first number that isn't found ends the sum: a
    // gap would hide the malls behind it.
    for (int id = 1; const Mall* const mall = malls.find(id); ++id) sum += mall->stMallOneBaseInfo.iProsperity;
    return sum;
}

int ofTourPlaces(Call& call) {
    int sum = 0;
    for (const PointInfo& point : server::openedTourPlaces(call)) {
        const auto* const row =
            server::tables().planes.getPlaneExplorePointByID(static_cast<int>(point.dwPointID));
        sum += row ? row->dwProsperity : 0;
    }
    return sum;
}

// The sources of the player's prosperity, in the order in which the game shows them.
std::array<int, 13> sources(Call& call) {
    Town town(call);
    const auto& all = town.all();
    const auto& wardrobe = all.stBuildingAllInfo.stMainBuildingClothesInfo;
    const auto* const look = server::tables().buildings.getMainBuildingClothes(wardrobe.iClothesID);
    const GarageInfo& garage = Garage(call).info;
    const DockShip& dock = Dock(call).ships();
    const GaragePlane& hangar = server::airport(call).stPlanes;
    // These zeros hold places 8 and 11, so that the sources after them keep theirs.
    constexpr int ofLotLooks = 0, ofTerminals = 0;  // neither brings prosperity
    return {ofBuildings(town),
            ofResidents(all.stBuildingAllInfo.stNPCList),
            ofOutfits(call),
            ofMachines(garage.astCarInfo, garage.bNumber, &CarInfo::dwCarID, &CarInfo::wCarLv),
            ofScenery(all),
            ofMachines(dock.astShip, dock.wNumber, &Ship::dwShipID, &Ship::wShipLevel),
            ofMalls(call),
            ofMachines(hangar.astPlane, hangar.wNumber, &Plane::dwID, &Plane::wLevel),
            ofLotLooks,
            ofTourPlaces(call),
            look ? bonusIn(look->astAttr, look->dwAttrNum) : 0,
            ofTerminals,
            server::prosperityOfStand(call)};
}

// Of other people only the whole prosperity is known. It is told in shares, since visitors see what stands there.
std::array<int, 13> sources(Call& call, const Person& person) {
    constexpr size_t buildings = 0, residents = 1, cars = 3, ships = 5, malls = 6, planes = 7, showroom = 12;
    const int whole = server::prosperityOf(call, person);
    const auto* const firstMall = server::tables().malls.GetMallCfgByID(1);
    const bool hasMall = firstMall && firstMall->bNeedLevel <= server::levelOf(call, person);
    std::array<int, 13> all{};
    // Divisions round down. Of a whole of 1000 with a first mall and 100 from the showroom,
    // residents get 20, cars 125, ships 50, malls 40 and planes 166, which leaves 499 for
    // buildings.
    all[residents] = whole / 50;
    all[cars] = whole / 8;
    all[ships] = whole / 20;
    all[malls] = hasMall ? whole / 25 : 0;
    all[planes] = whole / 6;
    all[showroom] = server::prosperityOfStand(call, person);
    // Must come last: the buildings' own place is still 0 here, so the sum covers the other parts,
    // and the remainder makes the total equal the whole again.
    all[buildings] = whole - std::accumulate(all.begin(), all.end(), 0);
    return all;
}

void shares(Call& call, const Prosperity_Request& request, Prosperity_Response& response) {
    response.ullUid = request.ullUid;
    const Person* const person = server::personWithUid(request.ullUid);
    // A uid for which no person is found gets the player's own sources.
    const auto all = person ? sources(call, *person) : sources(call);
    response.iNumber = std::ssize(all);
    std::ranges::copy(all, response.prosperity);
}

const Answer answers[] = {{server::anyCommand, shares}};

}  // namespace server::renown

int server::prosperityOf(Call& call) {
    const auto sources = renown::sources(call);
    return std::accumulate(sources.begin(), sources.end(), 0);
}

bool server::hasTown(Player& player) {
    // Reads the stored attribute, not a fresh sum, so what `countProsperity` has stored matters
    // here.
    return !player.openId().empty() && attribute(player, prosperity);
}

void server::countProsperity(Call& call) {
    // With 1200 stored and 1150 counted anew, -50 is added. Without a change the attribute isn't
    // touched.
    const int change = prosperityOf(call) - attribute(call.player, prosperity);
    if (change) addToAttribute(call, prosperity, change);
}
