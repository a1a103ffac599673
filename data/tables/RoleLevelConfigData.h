#pragma once

#include "data/Table.h"
#include "data/tables/Levels.records.h"

// What each level of the player takes and brings.
class RoleLevelConfigData {
public:
    int Load() { return tables::load(levels_); }
    const tagRoleLevel_Client* getConfigByLevel(int level) const { return levels_.find(level); }

private:
    tables::Table<tagRoleLevel_Client> levels_;
};
