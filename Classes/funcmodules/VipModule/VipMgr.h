#pragma once

#include "Classes/framework/IModuleMgr.h"

class VipDialog;

// The VIP levels of players who have paid: each has privileges, and brings a package when it is reached.
class VipMgr : public IModuleMgr {
public:
    static VipMgr* GetInstance();
    VipMgr();
    ~VipMgr() override;
    bool Init() override;
    int GetModuleType() override { return VipModule; }

    // What a VIP level allows, by the privilege's type in the VIP table. 0 is nothing.
    bool HasVipPrivilegeByType(int level, int type);
    int getVipPrivilegeByType(int level, int type);
    int getMaxPrivilegeByType(int type);       // at the highest level
    int getFirstLvNotZeroVipByType(int type);  // the lowest level that gives any
    // The lowest level that gives as much; one above the highest if none does.
    int getVipLevelByValue(int type, int value);

private:
    void _onShowVipDialog(engine::Object*);
    void _onShowVipRewards(engine::Object* payload);

    engine::Ref<VipDialog> dialog_;
};
