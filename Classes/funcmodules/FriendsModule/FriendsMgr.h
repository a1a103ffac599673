#pragma once

#include <string>
#include <vector>

#include "Classes/framework/IModuleMgr.h"

class AbstractDialog;

class FriendsMgr : public IModuleMgr {
public:
    static FriendsMgr* GetInstance();
    int GetModuleType() override { return FriendsModule; }
    bool ResetModuleData() override;

    // Ask who players are. Requests gather for a second, and each player is asked for once.
    void SendSnapRequest(uint64_t uid);
    void SendFetchPlatformInfoRequest(const std::vector<std::string>& openIds);

    AbstractDialog* getFriendsBuyHelpDialog();
    void ShowBuyHelpDialog();  // opens it, or closes it when it is open

    bool IsMyFriend(uint64_t uid);   // of the platform or of the game
    bool IsAppFriend(uint64_t uid);  // a platform friend who plays this game
};
