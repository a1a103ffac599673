#pragma once

#include "data/Table.h"
#include "data/tables/Town.records.h"

// Which class an item belongs to, by the range that holds its id.
class ItemTypeConfigData {
public:
    int Load();
    // 0 when no range holds the id.
    int getItemTypeByValue(int id) const;

private:
    std::map<int, tagItemType_Client> ranges_;  // by their lower ends
};
