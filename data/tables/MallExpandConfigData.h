/*
 * Loads one table and finds a row by mall and order together; null means there is no such
 * expansion.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Malls.records.h"

// The floors that a mall grows by.
class MallExpandConfigData {
public:
    int Load() { return tables::load(expansions_); }
    const tagMallExpand_Client* GetCfgByIdAndOrder(int mallId, int order) const {
        return expansions_.find(mallId, order);
    }

private:
    tables::Table<tagMallExpand_Client> expansions_;
};
