#pragma once

#include "Classes/framework/IModuleMgr.h"

class WishlistMgr : public IModuleMgr {
public:
    static WishlistMgr* GetInstance();
    int GetModuleType() override { return WishlistModule; }
    bool ResetModuleData() override;

    void showWishlistDialog(bool show);            // the player's own wishes
    void showWishlistFriendMineDialog(bool show);  // those of the friend whose town is shown

    void getAchieveCount();  // asks how many gifts wait
};
