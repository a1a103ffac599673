/*
 * Splits one table into the row of level thresholds and the list of privileges, then answers from
 * these copies.
 */
#include "data/tables/VIPConfigData.h"

#include <algorithm>

namespace {

constexpr int typeOfLevels = 1;  // other rows are privileges

}  // namespace

int VIPConfigData::Load() {
    tables::Table<tagVIP_Client_New> rows;
    if (tables::load(rows)) return -1;
    const tagVIP_Client_New* levels = rows.find(typeOfLevels);
    levels_ = levels ? *levels : tagVIP_Client_New();
    privileges_.assign(rows.inFileOrder().begin(), rows.inFileOrder().end());
    std::erase_if(privileges_, [](const tagVIP_Client_New& row) { return row.iType == typeOfLevels; });
    return 0;
}

// Counts thresholds from the lowest up and stops at the first one not reached. With 10, 50 and
// 100, a total of 50 gives level 2.
int VIPConfigData::getVipLevelByRechargeValue(int total) const {
    int level = 0;
    while (level < levels_.bLevelNum && levels_.astLevel[level].iValue <= total) ++level;
    return level;
}

int VIPConfigData::getRechargeValueByVipLevel(int level) const {
    // Capping keeps the index inside the filled entries: with 3 levels, level 5 reads entry 2.
    level = std::min<int>(level, levels_.bLevelNum);
    return level > 0 ? levels_.astLevel[level - 1].iValue : 0;
}

tagVIP_Client_New VIPConfigData::getVIPPrivilegeByType(int type) const {
    const auto found = std::ranges::find(privileges_, type, &tagVIP_Client_New::iType);
    return found == privileges_.end() ? tagVIP_Client_New() : *found;
}
