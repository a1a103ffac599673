/*
 * Builds the two columns of lots from the parking data and the tables, then moves their times on
 * second by second. build() starts from nothing each time and takes the statuses from the records.
 * After that, countDown() changes record and item together: a lot being built becomes empty, and
 * an earning one becomes protected and then open to thieves.
 */
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"

#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "engine/core/Singleton.h"

using engine::Point;
using PelkoProtocol::Parkinglot;

namespace {

constexpr int lotBuilding = 570002;
constexpr int levelToSee = 30;      // the number of a parameter
constexpr int secondColumn = 7;     // its first lot's number
constexpr int mostGatesBefore = 2;  // each mall's gate moves the lots further down, up to this number

// Sets the car's parking time to the longest that its level allows, with which it has earned all it can.
void finishEarning(Parkinglot& lot) {
    const auto* level =
        config<ParkingConfigData>().getCarInfoByCarLevel(static_cast<int>(lot.dwCarID), lot.wCarLv);
    if (level) lot.dwParkingTime = static_cast<uint32_t>(level->dwParkTime);
}

}  // namespace

ParkingItemMgr* ParkingItemMgr::getInstance() {
    return singleton<ParkingItemMgr>(&ParkingItemMgr::init);
}

void ParkingItemMgr::build() {
    clear();
    const auto* row = buildingRow(lotBuilding);
    const auto* gate = MallEntryItemMgr::getMallEntryItemCfg();
    const int level = ownersLevel();
    // The old lots are gone by now, so a missing row or too low a level leaves the place bare.
    if (!row || !gate || level < gameParameter(levelToSee)) return;

    const auto& table = config<ParkingConfigData>();
    const auto& lots = parking()->getParkingData()->getParkingInfo();
    std::vector<ParkingStatus> statuses;
    // Lots with a record come first, and just the one after them can be opened. With 2 records, i
    // = 2 is looked up as lot 3, since the table counts from 1, and can open if the level
    // suffices; later ones are locked. The column ends at the first lot that needs a larger map.
    for (size_t i = 0; i < static_cast<size_t>(table.getParkingLotNum()); ++i) {
        if (i < lots.size()) {
            statuses.push_back(parkingStatus(lots[i]));
            continue;
        }
        const auto* lot = table.getParkingLotByID(static_cast<int>(i) + 1);
        if (lot && lot->wNeedMapSize > landWidth()) break;
        statuses.push_back(lot && i == lots.size() && level >= lot->wNeedLevel ? PARKING_CAN_OPEN
                                                                               : PARKING_LOCKED);
    }

    // With 3 malls the lots still move down by 2 gate heights.
    const int gates = std::min(MallEntryItemMgr::getInstance()->getMallCountInMap(), mostGatesBefore);
    const Point corner = rightCorner() + Point{0, static_cast<float>(gate->bHeight * gates)};
    const int count = static_cast<int>(statuses.size());
    const auto add = [&](int lot, int x, int i, ParkingStatus status) {
        ParkingItem* item = ParkingItem::create(0);
        items_.push_back(item);
        // Lot 0 stands furthest from the corner. With 3 lots of height 4, the steps in y are 15,
        // 11 and 7.
        const Point step{static_cast<float>(x), static_cast<float>(row->bHeight * (count - i) + 3)};
        item->setData(static_cast<uint32_t>(lot), corner + step, {}, 0, 1, row, isAtHome());
        item->setParkingStatus(status);
        putOnMap(*item);
    };
    for (int i = 0; i < count; ++i) add(i, row->bWidth + 3, i, statuses[static_cast<size_t>(i)]);
    // As long as the first column, with numbers from 7, and locked whatever the data says. Numbers
    // stay distinct while the first column has at most 7 lots. With a width of 4, the columns
    // stand at 7 and 12 in x.
    for (int i = 0; i < count; ++i) add(secondColumn + i, 2 * (row->bWidth + 2), i, PARKING_LOCKED);
    itemLayer()->sortAllItemZOrder();
    startClock();
    stage()->UpdateStagePos(nullptr);
}

bool ParkingItemMgr::countDown(ParkingItem& item) {
    // Asked before the second passes, as that may change the status: the manager then still hears
    // of the last second.
    const bool counts = item.getParkingStatus() == PARKING_BUILDING ||
                        item.getParkingStatus() == PARKING_EARNING || item.getParkingStatus() == PARKING_PROTECTED;
    const bool goesOn = counts && passSecond(item);
    if (counts) parking()->secondPassed(static_cast<int>(item.getUID()));
    return goesOn;
}

bool ParkingItemMgr::passSecond(ParkingItem& item) {
    Parkinglot* lot = parking()->getParkingData()->getParkingInfoByID(static_cast<int>(item.getUID()));
    if (!lot) return false;
    switch (item.getParkingStatus()) {
        case PARKING_BUILDING:
            if (BesideTown::passSecond(lot->dwBldLeftTime)) return true;
            item.setParkingStatus(PARKING_EMPTY);
            return false;
        case PARKING_EARNING:
            if (BesideTown::passSecond(lot->dwLeftTime)) return true;
            finishEarning(*lot);
            item.setParkingStatus(PARKING_PROTECTED);
            // The protection starts in the same second. If passSecond() finds no time left there
            // either, the lot opens to thieves at once.
            [[fallthrough]];
        case PARKING_PROTECTED:
            if (BesideTown::passSecond(lot->dwProtectTime)) return true;
            item.setParkingStatus(PARKING_OPEN_TO_THIEVES);
            return false;
        default:
            return false;
    }
}
