#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "Classes/funcmodules/FriendsModule/PackQueue.h"
#include "Classes/funcmodules/FriendsModule/friendInfo.h"

class AbstractDialog;
class FriendsBuyHelpDialog;
class FriendsDialog;
class FriendsSortDialog;
struct tagFriendBuyCount_Client;

namespace PelkoProtocol {
struct LBSFetchNeighborRsp;
struct Visitor_Response;
}  // namespace PelkoProtocol

// Who the player's friends are, and visits to their towns. Its functions are spread over FriendsMgr.cpp (lists and
// answers), FriendsRequests.cpp, FriendsVisits.cpp and FriendsWindows.cpp.
class FriendsMgr : public IModuleMgr {
public:
    static FriendsMgr* GetInstance();
    FriendsMgr();
    ~FriendsMgr() override;
    bool Init() override;
    int GetModuleType() override { return FriendsModule; }
    bool ResetModuleData() override;

    // --- Whether somebody is a friend, or blocked. All false until the lists are there.

    bool IsFriendsInfoReady() const { return isPlatformReady_; }
    bool needReFetchFriends() const { return !isPlatformReady_; }
    bool needReFetchGameFriends() const { return !isGameReady_; }
    static bool IsNPCHome(uint64_t uid) { return uid == 1; }  // the tutorial's town
    bool IsMyFriend(uint64_t uid);   // of the platform or of the game, or the tutorial's town
    bool IsAppFriend(uint64_t uid);  // a platform friend who plays this game
    bool IsMyGameFriend(uint64_t uid);
    bool IsBothWayFriend(uint64_t uid);
    bool IsBlackByMe(uint64_t uid);
    bool IsBlack(uint64_t owner, uint64_t uid);  // on the owner's black list
    bool isDisplayFriend(uint64_t uid);          // a friend with a display stand
    bool IsMallFriend(uint64_t uid);
    // Whether this game friend can be made a friend on the platform, too.
    bool CanQuickAddGameFriendForLumo(uint64_t uid);

    // What has been done in that friend's town today.
    bool hasHelpedByUid(uint64_t uid);
    bool hasSaildedByUid(uint64_t uid);
    bool hasTakenPlane(uint64_t uid);
    bool hasLoveByUid(uint64_t uid);                              // hearts are left to collect
    void SetFriendStatusByUid(uint64_t uid, bool set, int mark);  // FRIENDSTATE_TYPE

    // --- Lists. A row stays where it is until its list changes.

    int getAllFriendsNum();
    int getSorelLumoFriendsNum();
    int getGameFriendsNum();
    int GetNearFriendNum() const { return static_cast<int>(nearbyAll_.size()); }
    bool knowsWhoIsNear() const { return knowsWhoIsNear_; }                    // though it may be nobody
    std::vector<friendInfo>& getLumoFriendData() { return platformFriends_; }  // on either platform
    std::vector<friendInfo>& getGameFriendData() { return gameFriends_; }
    const std::vector<friendInfo>& getNearFriendData(int gender) const;  // PERSON_GENDER, or another for all
    std::vector<friendInfo>& GetDisplayPlatformFriend() { return displayFriends_; }
    std::vector<friendInfo>& GetDisplayGameFriend() { return displayGameFriends_; }
    std::vector<friendInfo>& GetMallAppFriend() { return mallFriends_; }
    std::vector<friendInfo>& GetMallGameFriend() { return mallGameFriends_; }
    std::vector<friendInfo> GetBothWayFriend();  // who have added the player, too; platform friends always have
    void FillBlackData(std::vector<friendInfo>& blocked);

    void sortFriends(SORT_TYPE by);
    void sortGameFriends(SORT_TYPE by);
    void sortAgain();  // in the order that the player has chosen, while he sees the lists
    SORT_TYPE sortOf(MENU_TYPE_FRIEND_DIALOG page) const {
        return page == FRIEND_PAGE_PLATFORM ? platformSort_ : gameSort_;
    }
    // Lets game friends' cards show their delete buttons.
    void SetEditorStatu(bool editing);
    bool GetGameFriendStatu() const { return isEditing_; }
    void sortDisplayFriend(std::vector<friendInfo>& friends, SORT_TYPE by);
    void SortMallAppFriends(SORT_TYPE by);
    void SortMallGameFriend(SORT_TYPE by);

    // The friends in the order in which a visitor's HUD leads from one to the next, the platform's first. Null
    // where there is none.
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

    void VisitFriends(uint64_t uid);  // a friend or anybody else; the clouds close first
    void VisitLastFriend();           // asks for that town, once the clouds have closed
    static void SendVisitorRequest(uint64_t uid);
    void ShowFriendUI(const PelkoProtocol::Visitor_Response& town);
    void CloseFriendUI();
    void arrived(const PelkoProtocol::Visitor_Response& town);
    FriendUI* GetFriendUI();  // never null

    // --- Requests.

    void InitFriendsData();      // all lists, unless the tutorial runs
    void FetchFriensInfoOnce();  // the platform's list, unless it is there; "hasfetchfrienddata" follows
    void SendFetchFriendGameInfo(int kind);          // APPFRIEND_CMD: platform friends or game friends
    static void SendFetchGameInfoRequest(int kind);  // the same, but the player doesn't wait for it
    // Ask who players are; "hasfetchsnapinfo" follows. Single requests gather for a second, and each player is
    // asked for once. Of a list the first 14 are asked for at once.
    void SendSnapRequest(uint64_t uid);
    void SendSnapRequest(const std::vector<uint64_t>& uids);
    void SendGetOpenIDRequest(uint64_t uid);
    void SendFetchPlatformInfoRequest(const std::vector<std::string>& openIds);
    void SendFetchOnlineInfoRequest(const std::vector<uint64_t>& uids);
    // Tells the player's place, and asks who is near.
    void SendLBSReportRequest(int latitude, int longitude, const std::string& city);
    void SendLBSClearRequest();

    int GetCurrentLimitLevel() const { return limitLevel_; }  // how often room for more was bought
    int GetGameFriendLimitNum();
    bool CanAddGameFriend();                      // there is room for one more
    const tagFriendBuyCount_Client* roomToBuy();  // null when more would bring nothing
    void SendAddGameFriendRequest(uint64_t uid);
    void SendDelGameFriendRequest(uint64_t uid);  // once the player has confirmed it
    void SendGameFriendLimitRequest();            // buys room for more
    void SendAddBlackRequest(uint64_t uid);
    void SendDelBlackRequest(uint64_t uid);
    void SendFetchBlackList();
    void ClearBlack() { blackLists_.clear(); }

    // --- Answers.

    void UpdataFriendGameInfo(int count, const PelkoProtocol::AppFriendGameInfo* rows);
    void UpdateGameFriendInfo(const PelkoProtocol::FriendGameFriendInfoRspParam& list);
    void AddGameFriendResponse(const PelkoProtocol::AppFriendGameInfo& row);
    void DelGameFriendResponse(const PelkoProtocol::AppFriendGameInfo& row);
    void UpdateGameFriendLimit(int level);
    void UpdateFriendPlatformInfo(int count, const PelkoProtocol::AppFriendPlatformInfo* friends);
    void onSnapInfoRsp(int count, const PelkoProtocol::PlayerSnapInfo* players);
    void onlineInfoCame(std::span<const PelkoProtocol::PlayerOnlineInfo> players);
    void UpdateBlackByMe(const PelkoProtocol::ListBlackListRsp& list);
    void UpdateLBSFriendInfo(const PelkoProtocol::LBSFetchNeighborRsp& list);
    void DelLBSInfoResponse();
    // The number of rewards taken has grown.
    void ProcessFriendRewardResponse(int count, bool forGameFriends);
    // Asks again, a little later, for a list that the server was too busy to send. False after the fourth time.
    bool askAgainLater(int list);
    void visitFromPush();  // visits the friend whom a tapped push notice was about

    // --- Windows. Each opens, or closes when it is open.

    FriendsDialog* getFriendsDialog();
    void ShowDialogToggle();
    void ShowFriendsDialogByMenuType(MENU_TYPE_FRIEND_DIALOG page);
    FriendsSortDialog* getFriendSortDialog();
    void ShowSortDialog();
    AbstractDialog* getFriendsBuyHelpDialog();
    void ShowBuyHelpDialog();
    void RefreshFriendsBuyHelpDialog();

private:
    const friendInfo* rowOf(uint64_t uid) const;  // the platform's comes before the game's
    void putGameFriend(const PelkoProtocol::AppFriendGameInfo& row);
    void friendsCame();
    void gameFriendsChanged();
    void tieChanged(uint64_t uid, bool isNew);
    void refreshDialog();  // whatever its page shows
    void askForSnapshots(const std::vector<uint64_t>& uids);
    static void askForProfiles(const std::vector<std::string>& openIds);
    void askWhoIsOnline();
    void forgetRequests();
    void askAgain();
    void askAfterLogin(engine::Object*);

    engine::Ref<FriendUI> ui_;
    engine::Ref<FriendsDialog> dialog_;
    engine::Ref<FriendsSortDialog> sortMenu_;
    engine::Ref<FriendsBuyHelpDialog> buyHelp_;

    bool isPlatformReady_ = false, isGameReady_ = false;
    std::vector<friendInfo> platformFriends_, gameFriends_;
    SORT_TYPE platformSort_ = SORT_LAST_LOGIN, gameSort_ = SORT_LAST_LOGIN;
    bool isEditing_ = false;
    // Friends with a display stand, and friends with a mall.
    std::vector<friendInfo> displayFriends_, displayGameFriends_, mallFriends_, mallGameFriends_;
    std::vector<friendInfo> nearbyAll_, nearbyMale_, nearbyFemale_;
    bool knowsWhoIsNear_ = false;
    int limitLevel_ = 0;
    uint64_t pendingVisit_ = 0;                                   // the town to visit once the clouds have closed
    std::map<uint64_t, std::map<uint64_t, uint8_t>> blackLists_;  // by owner: whom he has blocked, and the state

    PackQueue<uint64_t> snapshots_;
    PackQueue<std::string> profiles_;
    std::vector<uint64_t> askedSnapshots_;  // players who were asked about, and whose data hasn't come
    std::vector<uint64_t> onlineQueue_;  // players of whom the server is still to be asked whether they are online
    std::vector<int> busyLists_;
    int retries_ = 0;
    Timer retryTimer_;
};

inline FriendsMgr* friends() {
    return FriendsMgr::GetInstance();
}
