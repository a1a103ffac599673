/*
 * Joins the table of drawings with the player's garage, and works out from that which models a car
 * can be turned into. modelsFor reads what update has stored, so it finds nothing until a garage
 * has arrived.
 */
#include "Classes/funcmodules/MapItemModule/parking/CarDrawings.h"

#include <algorithm>
#include <span>

#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/ParkingConfigData.h"

void CarDrawings::update(const PelkoProtocol::GarageInfo& garage) {
    const std::span owned(garage.carDrawingID, garage.wCarDrawingNum);
    const auto isOwned = [owned](int model) {
        return std::ranges::find(owned, static_cast<uint32_t>(model)) != owned.end();
    };
    all_.clear();
    known_.clear();
    for (const auto& [carId, row] : config<ParkingConfigData>().getAllCarDrawing()) {
        all_.push_back({row.dwResID, carId, !isOwned(row.dwResID), row.dwNeedVIP});
        if (isOwned(row.dwDrawing)) known_.push_back(all_.back());
    }
}

std::vector<CarDrawingData> CarDrawings::modelsFor(int carId) const {
    const auto& table = config<ParkingConfigData>();
    const int vipLevel = player()->getCurVipLevel();
    // A car without a table row gets an empty list, since every drawing is then skipped.
    const auto* own = table.getCarInfoByCarID(carId);
    std::vector<CarDrawingData> models;
    for (const CarDrawingData& drawing : all_) {
        const auto* target = table.getCarDataByResIDAndID(drawing.model, carId);
        if (!own || !target || drawing.isLocked || drawing.model == own->dwResID || vipLevel < drawing.vipLevel)
            continue;
        // The table can hold a model once per grade; the first drawing that passes stands for them
        // all.
        if (std::ranges::count(models, drawing.model, &CarDrawingData::model)) continue;
        models.push_back(drawing);
        // The copied drawing may belong to another grade, so its carId is replaced by the
        // target's.
        models.back().carId = target->dwID;
    }
    return models;
}
