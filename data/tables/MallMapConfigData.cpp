/*
 * Loads the rows into a local table and copies them into one list per mall.
 */
#include "data/tables/MallMapConfigData.h"

int MallMapConfigData::Load() {
    tables::Table<tagMallMap_Client> rows;
    if (rows.load()) return -1;
    tiles_.clear();
    for (const auto& tile : rows.inFileOrder()) tiles_[tile.bMallID].push_back(tile);
    return 0;
}

const std::vector<tagMallMap_Client>& MallMapConfigData::getMallMapDataById(int mallId) const {
    // A static empty list keeps the returned reference valid for an unknown mall.
    static const std::vector<tagMallMap_Client> none;
    const auto found = tiles_.find(mallId);
    return found == tiles_.end() ? none : found->second;
}
