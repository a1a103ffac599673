/*
 * Gathers what the configuration tables hold for an item's id into one plain struct. The id's kind
 * chooses the one helper or lookup that applies, and each leaves the defaults in place where it
 * finds no row. A row for the item itself makes it known; a missing row for its level only leaves
 * values such as the prosperity at 0. Cars arrive with levels counted from 0 and are turned to the
 * players' count on the way, while table lookups keep the level as it came.
 */
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"

using namespace PelkoProtocol;

namespace {

// An empty whole gives 0 instead of a division by zero. The result isn't capped, so a part larger
// than the whole gives more than 1.
float share(int64_t part, int64_t whole) {
    return whole > 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0;
}

// Levels that are paid with gold fill the yellow bar, all further ones the blue one.
void showCarLevel(VehicleFacts& facts) {
    const int goldLevels = gameParameter(parameters::goldLevels);
    facts.isBlue = facts.level > goldLevels;
    // The blue bar also counts from level 0, not from the last gold level. With 10 gold levels and
    // a top of 20, level 5 fills half of the yellow bar and level 11 fills 0.55 of the blue one.
    facts.levelShare = share(facts.level, facts.isBlue ? facts.top : goldLevels);
}

void addCar(VehicleFacts& facts, int id, int level) {
    const auto& cars = config<ParkingConfigData>();
    const tagCar_Client* car = cars.getCarConfigByID(id);
    if (!car) return;
    facts.isKnown = true;
    facts.level = level + 1;
    facts.top = car->bMaxLevel;
    // Reads `level` and `top`, so both must be set by now.
    showCarLevel(facts);
    // The table counts from 0 like the caller, hence `level` and not `facts.level`.
    const tagCarLevel* row = cars.getCarInfoByCarLevel(id, level);
    if (row) facts.prosperity = row->dwProsperity;
}

void addPlane(VehicleFacts& facts, int id, int level, uint32_t experience) {
    const auto& planes = config<PlaneConfigData>();
    const auto* plane = planes.getQualityCfgByID(id);
    if (!plane) return;
    facts.isKnown = true;
    facts.level = level;
    facts.top = plane->dwMaxLevel;
    // Level rows belong to a grade, not to a single plane, so planes of one grade need the same
    // experience.
    const auto* row = planes.getLevelCfgByID(plane->dwGrade, level);
    if (!row) return;
    // With 150 of 600 points the bar is at 0.25. A row that needs no experience leaves it empty.
    facts.levelShare = share(experience, row->dwNeedExp);
    facts.prosperity = row->dwProsperity;
}

void addShip(VehicleFacts& facts, int id, int level, uint32_t experience) {
    const auto& ships = config<SailConfigData>();
    const auto* ship = ships.getSailUpStageInfoByID(id);
    if (!ship) return;
    facts.isKnown = true;
    facts.level = level;
    facts.top = ship->wMaxLevel;
    // A ship's bar shows levels; experience only tells whether level 1 is still untouched. Such a
    // ship has an empty bar, while with some experience level 1 of 50 shows 0.02.
    const bool isNew = level == 1 && !experience;
    facts.levelShare = isNew ? 0 : share(level, ship->wMaxLevel);
    const auto* row = ships.getSailShipUpgradeInfo(id, level);
    if (!row) return;
    facts.prosperity = row->iProsperity;
    facts.strength = row->iPower;
}

}  // namespace

VehicleFacts vehicleFacts(int id, int level, uint32_t experience) {
    VehicleFacts facts;
    const ITEM_CLASSIFY_TYPE kind = PelkoUtil::GetItemTypeByID(id);
    facts.name = PelkoUtil::getNameByItemID(id);
    facts.grade = vehicleGrade(id);
    if (facts.grade) facts.letter = PelkoUtil::getPlaneQualityStr(facts.grade);
    if (kind == ITEM_CAR) addCar(facts, id, level);
    if (kind == ITEM_PLANE) addPlane(facts, id, level, experience);
    if (kind == ITEM_SHIP) addShip(facts, id, level, experience);
    if (kind == ITEM_CAR_PART && config<ParkingConfigData>().getPartsConfigByID(id)) {
        facts.isKnown = true;
        // A part has no level of its own, so the default level 1 is shown: with 10 gold levels a
        // tenth of the yellow bar.
        showCarLevel(facts);
    }
    // The pointer becomes a bool: a row that is found makes the part known.
    if (kind == ITEM_PLANE_PART) facts.isKnown = config<PlaneConfigData>().getPartCfgByID(id);
    if (kind == ITEM_SHIP_PART) facts.isKnown = config<SailConfigData>().getSailPartInfoByID(id);
    return facts;
}

int vehicleGrade(int id) {
    const ITEM_CLASSIFY_TYPE kind = PelkoUtil::GetItemTypeByID(id);
    if (kind == ITEM_CAR || kind == ITEM_CAR_PART) {
        // Cars and their parts lie in two tables, and the car's is asked first. Both write the
        // grade as text, which is converted here; planes and ships have it as a number.
        const auto& cars = config<ParkingConfigData>();
        const tagCar_Client* car = cars.getCarConfigByID(id);
        const tagAccessory_Client* part = cars.getPartsConfigByID(id);
        if (car) return PelkoUtil::ExchangQualityStr2Int(car->szStar);
        return part ? PelkoUtil::ExchangQualityStr2Int(part->szStar) : 0;
    }
    if (kind == ITEM_PLANE) {
        const auto* plane = config<PlaneConfigData>().getQualityCfgByID(id);
        return plane ? plane->dwGrade : 0;
    }
    if (kind == ITEM_SHIP) {
        const auto* ship = config<SailConfigData>().getSailUpStageInfoByID(id);
        return ship ? ship->iGrade : 0;
    }
    return 0;
}
