#pragma once

#include <string>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/friendInfo.h"

class AbstractDialog;

namespace PelkoProtocol {
struct Visitor_Response;
}

// Who the player's friends are, and visits to their towns.
class FriendsMgr : public IModuleMgr {
public:
    static FriendsMgr* GetInstance();
    int GetModuleType() override { return FriendsModule; }
    bool ResetModuleData() override;

    // --- Who is what to the player. All false until the lists are there.

    bool IsFriendsInfoReady();       // the platform's list is there
    bool IsMyFriend(uint64_t uid);   // of the platform or of the game, or the tutorial's town
    bool IsAppFriend(uint64_t uid);  // a platform friend who plays this game
    bool IsMyGameFriend(uint64_t uid);
    bool IsBothWayFriend(uint64_t uid);
    bool IsBlackByMe(uint64_t uid);
    bool IsBlack(uint64_t owner, uint64_t uid);  // on the owner's black list
    bool isDisplayFriend(uint64_t uid);          // a friend with a display stand
    bool IsMallFriend(uint64_t uid);

    // What has been done in that friend's town today.
    bool hasHelpedByUid(uint64_t uid);
    bool hasSaildedByUid(uint64_t uid);
    bool hasTakenPlane(uint64_t uid);
    bool hasLoveByUid(uint64_t uid);                              // hearts are left to collect
    void SetFriendStatusByUid(uint64_t uid, bool set, int mark);  // FRIENDSTATE_TYPE

    // --- Lists. A row stays where it is until its list changes.

    int getAllFriendsNum();
    int getSorelLumoFriendsNum();
    std::vector<friendInfo>& getLumoFriendData() { return platformFriends_; }  // on either platform
    std::vector<friendInfo>& GetDisplayPlatformFriend() { return displayFriends_; }
    std::vector<friendInfo>& GetDisplayGameFriend() { return displayGameFriends_; }
    std::vector<friendInfo>& GetMallAppFriend() { return mallFriends_; }
    std::vector<friendInfo>& GetMallGameFriend() { return mallGameFriends_; }
    std::vector<friendInfo> GetBothWayFriend();  // platform friends are always both

    void sortDisplayFriend(std::vector<friendInfo>& friends, SORT_TYPE by);
    void SortMallAppFriends(SORT_TYPE by);
    void SortMallGameFriend(SORT_TYPE by);

    // From friend to friend, the platform's first. Null where there is none.
    const friendInfo* getFirstFriend();
    const friendInfo* getPriviousFriend(uint64_t uid);
    const friendInfo* getNextFriend(uint64_t uid);
    const friendInfo* getFirstDisplayFriend();
    const friendInfo* getPriviousDisplayFriend(uint64_t uid);
    const friendInfo* getNextDisplayFriend(uint64_t uid);
    const friendInfo* getFirstMallFriend();
    const friendInfo* getPriviousMallFriend(uint64_t uid);
    const friendInfo* getNextMallFriend(uint64_t uid);

    // --- Visits.

    void VisitFriends(uint64_t uid);  // behind the clouds, whoever it is
    void VisitLastFriend();           // asks for that town, once the clouds have closed
    void ShowFriendUI(const PelkoProtocol::Visitor_Response& town);
    void CloseFriendUI();
    FriendUI* GetFriendUI();  // never null

    // --- Requests.

    void InitFriendsData();      // all lists, unless the tutorial runs
    void FetchFriensInfoOnce();  // the platform's list, unless it is there; "hasfetchfrienddata" follows
    void SendFetchFriendGameInfo(int kind);  // APPFRIEND_CMD: platform friends or game friends
    // Ask who players are; "hasfetchsnapinfo" follows. Single requests gather for a second, and each player is
    // asked for once. Of a list the first 14 are asked for at once.
    void SendSnapRequest(uint64_t uid);
    void SendSnapRequest(const std::vector<uint64_t>& uids);
    void SendFetchPlatformInfoRequest(const std::vector<std::string>& openIds);
    void SendFetchOnlineInfoRequest(const std::vector<uint64_t>& uids);
    // Tells the player's place, and asks who is near.
    void SendLBSReportRequest(int latitude, int longitude, const std::string& city);

    bool CanAddGameFriend();  // there is room for one more
    void SendAddGameFriendRequest(uint64_t uid);
    void SendDelGameFriendRequest(uint64_t uid);  // once the player has confirmed it
    void SendGameFriendLimitRequest();            // buys room for more
    void SendAddBlackRequest(uint64_t uid);
    void SendDelBlackRequest(uint64_t uid);
    void SendFetchBlackList();
    void ClearBlack();

    // --- Windows. Each opens, or closes when it is open.

    AbstractDialog* getFriendsDialog();
    void ShowDialogToggle();
    void ShowFriendsDialogByMenuType(MENU_TYPE_FRIEND_DIALOG page);
    AbstractDialog* getFriendsBuyHelpDialog();
    void ShowBuyHelpDialog();
    void RefreshFriendsBuyHelpDialog();

private:
    engine::Ref<FriendUI> ui_;
    std::vector<friendInfo> platformFriends_;
    std::vector<friendInfo> displayFriends_;
    std::vector<friendInfo> displayGameFriends_;
    std::vector<friendInfo> mallFriends_;
    std::vector<friendInfo> mallGameFriends_;
};
