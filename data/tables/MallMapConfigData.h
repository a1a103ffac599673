#pragma once

#include "data/Table.h"
#include "data/tables/Malls.records.h"

// The floor plans of the malls.
class MallMapConfigData {
public:
    int Load();
    // The mall's tiles, in the file's order.
    const std::vector<tagMallMap_Client>& getMallMapDataById(int mallId) const;

private:
    std::map<int, std::vector<tagMallMap_Client>> tiles_;
};
