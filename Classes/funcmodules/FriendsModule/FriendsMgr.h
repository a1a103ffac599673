#pragma once

#include <string>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/FriendsModule/friendInfo.h"

class AbstractDialog;
class FriendUI;

namespace PelkoProtocol {
struct Visitor_Response;
}

class FriendsMgr : public IModuleMgr {
public:
    static FriendsMgr* GetInstance();
    int GetModuleType() override { return FriendsModule; }
    bool ResetModuleData() override;

    // Ask who players are. Requests gather for a second, and each player is asked for once.
    void SendSnapRequest(uint64_t uid);
    // Tells the player's place, and asks who is near.
    void SendLBSReportRequest(int latitude, int longitude, const std::string& city);
    void SendFetchPlatformInfoRequest(const std::vector<std::string>& openIds);

    AbstractDialog* getFriendsBuyHelpDialog();
    void ShowBuyHelpDialog();  // opens it, or closes it when it is open

    bool IsMyFriend(uint64_t uid);   // of the platform or of the game
    bool IsAppFriend(uint64_t uid);  // a platform friend who plays this game
    void ShowDialogToggle();

    void VisitLastFriend();  // asks for the town of the friend whose visit began last
    void ShowFriendUI(const PelkoProtocol::Visitor_Response& town);
    void CloseFriendUI();
    FriendUI* GetFriendUI();

    // Friends with a display stand, in their order. Null where there is none.
    std::vector<friendInfo>& GetDisplayPlatformFriend() { return displayFriends_; }
    bool isDisplayFriend(uint64_t uid);
    const friendInfo* getFirstDisplayFriend();
    const friendInfo* getPriviousDisplayFriend(uint64_t uid);
    const friendInfo* getNextDisplayFriend(uint64_t uid);

    void SendFetchFriendGameInfo(int kind);  // 1 platform friends, 6 game friends
    void SendFetchBlackList();
    void ClearBlack();

private:
    const friendInfo* displayFriendBeside(uint64_t uid, int step);

    std::vector<friendInfo> displayFriends_;
};
