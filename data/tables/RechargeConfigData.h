/*
 * Reads one table at load and keeps its rows private.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Shop.records.h"

// The offers of diamonds.
class RechargeConfigData {
public:
    int Load() { return tables::load(offers_); }

private:
    tables::Table<tagRecharge_Client> offers_;
};
