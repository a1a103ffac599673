#pragma once

#include "data/Table.h"
#include "data/tables/Shop.records.h"

// The offers of diamonds.
class RechargeConfigData {
public:
    int Load() { return tables::load(offers_); }
    std::span<const tagRecharge_Client> getRecharges() const { return offers_.inFileOrder(); }

private:
    tables::Table<tagRecharge_Client> offers_;
};
