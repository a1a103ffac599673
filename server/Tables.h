#pragma once

#include "data/tables/AcceCostConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/RoleLevelConfigData.h"
#include "data/tables/StorageConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "data/tables/TimesLimitConfigData.h"
#include "data/tables/TownCopyConfigData.h"

namespace server {

// The server's own copy of the game's tables: it may run on a thread of its own.
struct Tables {
    BuildingConfigData buildings;
    AcceCostConfigData haste;
    ExpandMapConfigData land;
    MaterialConfigData materials;
    RoleLevelConfigData levels;
    StorageConfigData storage;
    SysParaConfigData parameters;
    TimesLimitConfigData limits;
    TownCopyConfigData layouts;

    Tables() {
        buildings.Load();
        haste.Load();
        land.Load();
        materials.Load();
        levels.Load();
        storage.Load();
        parameters.Load();
        limits.Load();
        layouts.Load();
    }
};
const Tables& tables();  // loaded at the first call, which comes before the game starts

}  // namespace server
