/*
 * Loads the bid prices and gives them out in file order or singly by id.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// What the bids in the mayors' contest cost.
class CommunityPriceConfigData {
public:
    int Load() { return tables::load(prices_); }
    // The span owns no rows, so don't keep it beyond this object.
    std::span<const tagCommunityPrice_Client> GetCommunityPriceCfg() const { return prices_.inFileOrder(); }
    const tagCommunityPrice_Client* GetCommunityPriceCfgByID(int id) const { return prices_.find(id); }

private:
    tables::Table<tagCommunityPrice_Client> prices_;
};
