/*
 * Loads one table and finds a row by major and minor number together; both must match.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Levels.records.h"

// The pages that introduce a new version.
class VersionIntoConfigData {
public:
    int Load() { return tables::load(versions_); }
    const tagVersionInto_Client* GetVersionIntoConfigByVersion(int major, int minor) const {
        return versions_.find(major, minor);
    }

private:
    tables::Table<tagVersionInto_Client> versions_;
};
