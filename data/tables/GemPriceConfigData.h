#pragma once

#include "data/Table.h"
#include "data/tables/Shop.records.h"

// What the player pays in place of research materials that he lacks.
class GemPriceConfigData {
public:
    int Load() { return tables::load(prices_); }
    const tagGemPrice_Client* getGemPriceCfgByID(int itemId) const { return prices_.find(itemId); }

private:
    tables::Table<tagGemPrice_Client> prices_;
};
