#pragma once

#include "data/Table.h"
#include "data/tables/Shop.records.h"

// Packages: one id that stands for several items.
class PropConfigData {
public:
    int Load() { return tables::load(packages_); }
    // An unknown package holds nothing.
    tagProp_Client GetPropById(int id) const {
        const tagProp_Client* package = packages_.find(id);
        return package ? *package : tagProp_Client();
    }

private:
    tables::Table<tagProp_Client> packages_;
};
