#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallFriendsMgr : public IModuleMgr {
public:
    static MallFriendsMgr* GetInstance();
    int GetModuleType() override { return MallFriendsModule; }
    bool ResetModuleData() override;
};
