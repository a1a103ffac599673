#pragma once

#include "data/Table.h"
#include "data/tables/Shop.records.h"

// What the VIP levels take, and what they allow.
class VIPConfigData {
public:
    int Load();

    // The level that a recharge total reaches.
    int getVipLevelByRechargeValue(int total) const;
    // What a level takes; levels above the highest take as much as that. 0 below level 1.
    int getRechargeValueByVipLevel(int level) const;
    bool isMaxLevel(int level) const { return level >= 0 && level >= levels_.bLevelNum; }
    const tagVIP_Client_New& getVIPRechargeValue() const { return levels_; }

    // The privilege of that type; all 0 when there is none.
    tagVIP_Client_New getVIPPrivilegeByType(int type) const;
    const std::vector<tagVIP_Client_New>& getAllVIPPrivilege() const { return privileges_; }

private:
    tagVIP_Client_New levels_;
    std::vector<tagVIP_Client_New> privileges_;  // in the file's order
};
