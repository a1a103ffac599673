#include "Classes/funcmodules/MapItemModule/parking/GarageItemData.h"

#include <tuple>

#include "data/ConfigMgr.h"
#include "data/tables/ParkingConfigData.h"

bool Material_Show_Compare::operator()(const GarageItemData& a, const GarageItemData& b) const {
    const auto place = [](const GarageItemData& item) {
        if (!item.isCar) return std::tuple(0, int64_t{item.parts.dwAcceID}, 0);
        const auto* row = config<ParkingConfigData>().getCarConfigByID(static_cast<int>(item.car.dwCarID));
        return std::tuple(row ? 1 : 2, int64_t{row ? row->dwSort : 0}, -item.car.wCarLv);
    };
    return place(a) < place(b);
}
