#pragma once

#include "Classes/framework/IModuleMgr.h"

class WishlistMgr : public IModuleMgr {
public:
    static WishlistMgr* GetInstance();
    int GetModuleType() override { return WishlistModule; }
    bool ResetModuleData() override;

    void showWishlistDialog(bool show);

    void getAchieveCount();
};
