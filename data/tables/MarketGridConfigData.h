#pragma once

#include "data/Table.h"
#include "data/tables/Malls.records.h"

// What more places of the business market cost.
class MarketGridConfigData {
public:
    int Load() { return tables::load(places_); }
    const tagMarketGrid_Client* getMarketGridCfgByID(int place) const { return places_.find(place); }

private:
    tables::Table<tagMarketGrid_Client> places_;
};
