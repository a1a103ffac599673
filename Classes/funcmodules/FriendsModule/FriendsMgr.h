#pragma once

#include "Classes/framework/IModuleMgr.h"

class AbstractDialog;

class FriendsMgr : public IModuleMgr {
public:
    static FriendsMgr* GetInstance();
    int GetModuleType() override { return FriendsModule; }
    bool ResetModuleData() override;

    AbstractDialog* getFriendsBuyHelpDialog();
    void ShowBuyHelpDialog();  // opens it, or closes it when it is open
};
