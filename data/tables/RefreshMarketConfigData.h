#pragma once

#include "data/Table.h"
#include "data/tables/Shop.records.h"

// What each new offer of the business market costs.
class RefreshMarketConfigData {
public:
    int Load() { return tables::load(prices_); }
    // The price of a refresh. `times` is its number today, counted from 1.
    const tagRefreshMarket_Client* getRefreshMarketCfgByID(int times) const { return prices_.find(times); }

private:
    tables::Table<tagRefreshMarket_Client> prices_;
};
