#pragma once

#include "Classes/framework/IModuleMgr.h"

class VipMgr : public IModuleMgr {
public:
    static VipMgr* GetInstance();
    int GetModuleType() override { return VipModule; }
    bool ResetModuleData() override;

    // What a VIP level allows, by the privilege's type in the VIP table. 0 is nothing.
    bool HasVipPrivilegeByType(int level, int type);
    int getVipPrivilegeByType(int level, int type);
    int getMaxPrivilegeByType(int type);          // at the highest level
    int getFirstLvNotZeroVipByType(int type);     // the lowest level that gives any
    int getVipLevelByValue(int type, int value);  // the lowest level that gives as much
};
