/*
 * Looks up what an item earns on display, and separately merges the entries of a payout into a
 * list without repeated ids.
 */
#include "rules/StandAwards.h"

#include <map>
#include <span>

#include "Classes/funcmodules/DisplayStandModule/DisplayStand.records.h"
#include "data/ConfigMgr.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"

using namespace PelkoProtocol;

int displayAwardOf(int itemId) {
    return displayAwardOf(itemId, config<ParkingConfigData>(), config<PlaneConfigData>(),
                          config<SailConfigData>());
}

int displayAwardOf(int itemId, const ParkingConfigData& cars, const PlaneConfigData& planes,
                   const SailConfigData& ships) {
    // The first table that has the id decides, even when its award is 0.
    if (const auto* car = cars.getCarInfoByCarID(itemId)) return car->dwDisplayAward;
    if (const auto* plane = planes.getQualityCfgByID(itemId)) return plane->dwDisplayAward;
    const auto* ship = ships.getSailUpStageInfoByID(static_cast<uint32_t>(itemId));
    return ship ? ship->iDisplayAward : 0;
}

std::vector<Item> thingsOf(const DisplayAward& payout) {
    constexpr uint32_t firstToken = 28, lastToken = 30;
    std::map<uint32_t, int> counts;
    // Only the first wNumber entries count. Two entries of one id, with 5 and 3, become 8.
    for (const auto& item : std::span(payout.astDisplayAwardItem, payout.wNumber)) {
        counts[item.dwID] += item.wAwardNum;
    }
    std::vector<Item> things;
    for (const auto& [id, count] : counts) {
        const bool isToken = firstToken <= id && id <= lastToken;
        // The map runs by rising id, and each token goes to the very front, so tokens end up in
        // falling order: 5, 28, 30 and 40 become 30, 28, 5, 40.
        things.insert(isToken ? things.begin() : things.end(),
                      {.iItemID = static_cast<int>(id), .iItemNumber = count});
    }
    return things;
}
