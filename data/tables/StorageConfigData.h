#pragma once

#include "data/Table.h"
#include "data/tables/Levels.records.h"

// The levels of the warehouse.
class StorageConfigData {
public:
    int Load() { return tables::load(levels_); }
    // A level that does not exist holds nothing.
    tagStorage_Client getStorageCfgByLevel(int level) const {
        const tagStorage_Client* storage = levels_.find(level);
        return storage ? *storage : tagStorage_Client();
    }

private:
    tables::Table<tagStorage_Client> levels_;
};
