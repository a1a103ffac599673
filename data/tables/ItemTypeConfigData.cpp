#include "data/tables/ItemTypeConfigData.h"

int ItemTypeConfigData::Load() {
    tables::Table<tagItemType_Client> rows;
    if (rows.load()) return -1;
    ranges_.clear();
    for (const auto& row : rows.inFileOrder()) {
        // A later row with the same lower end changes the class only.
        ranges_.try_emplace(row.iMin, row).first->second.dwType = row.dwType;
    }
    return 0;
}

int ItemTypeConfigData::getItemTypeByValue(int id) const {
    for (const auto& [begin, range] : ranges_) {
        if (begin <= id && id <= range.iMax) return range.dwType;
    }
    return 0;
}
