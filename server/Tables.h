#pragma once

#include "data/tables/BuildingConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/RoleLevelConfigData.h"
#include "data/tables/StorageConfigData.h"
#include "data/tables/SysParaConfigData.h"

namespace server {

// The server's own copy of the game's tables: it may run on a thread of its own.
struct Tables {
    BuildingConfigData buildings;
    MaterialConfigData materials;
    RoleLevelConfigData levels;
    StorageConfigData storage;
    SysParaConfigData parameters;

    Tables() {
        buildings.Load();
        materials.Load();
        levels.Load();
        storage.Load();
        parameters.Load();
    }
};
const Tables& tables();  // loaded at the first call, which comes before the game starts

}  // namespace server
