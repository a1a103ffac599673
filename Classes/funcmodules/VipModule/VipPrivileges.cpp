/*
 * Answers what a VIP level allows, from the table row of a privilege type. Levels count from 1
 * while the row's array starts at 0, so each lookup shifts by one.
 */
#include <algorithm>

#include "Classes/funcmodules/VipModule/VipMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/VIPConfigData.h"

bool VipMgr::HasVipPrivilegeByType(int level, int type) {
    return getVipPrivilegeByType(level, type) > 0;
}

int VipMgr::getVipPrivilegeByType(int level, int type) {
    const auto row = config<VIPConfigData>().getVIPPrivilegeByType(type);
    // Level 0, a negative level or one beyond the row's last gives 0 and doesn't touch the array.
    return level > 0 && level <= row.bLevelNum ? row.astLevel[level - 1].iValue : 0;
}

int VipMgr::getMaxPrivilegeByType(int type) {
    // Takes the value at the last level and doesn't search for the largest. A row without levels
    // asks for level 0 and so gives 0.
    return getVipPrivilegeByType(config<VIPConfigData>().getVIPPrivilegeByType(type).bLevelNum, type);
}

int VipMgr::getFirstLvNotZeroVipByType(int type) {
    const auto row = config<VIPConfigData>().getVIPPrivilegeByType(type);
    for (int level = 1; level <= row.bLevelNum; ++level) {
        if (row.astLevel[level - 1].iValue) return level;
    }
    return 0;
}

int VipMgr::getVipLevelByValue(int type, int value) {
    const auto row = config<VIPConfigData>().getVIPPrivilegeByType(type);
    // A row whose type is 0 answers 0, which keeps it apart from the real levels that start at 1.
    if (!row.iType) return 0;
    const auto* const end = row.astLevel + row.bLevelNum;
    const auto* const reached =
        std::find_if(row.astLevel, end, [value](const tagVIPLevel& level) { return level.iValue >= value; });
    // With values 0, 0, 5, 10, a wanted 5 is found at index 2 and gives level 3. A wanted 20 isn't
    // found, so the search ends at index 4 and gives 5, one above the highest.
    return static_cast<int>(reached - row.astLevel) + 1;
}
