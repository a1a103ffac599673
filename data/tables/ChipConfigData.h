#pragma once

#include "data/Table.h"
#include "data/tables/Town.records.h"

// The exchange stuff that ships find and trade.
class ChipConfigData {
public:
    int Load();
    const tagExchangeStuff_Client* GetConfigById(int id) const { return chips_.find(id); }

private:
    tables::Table<tagExchangeStuff_Client> chips_;
};
