/*
 * Drives the friends manager as the server would, with answers built by hand, and checks its
 * lists, the requests it leaves waiting and the pages of its dialog. The fixture starts with two
 * platform friends and two game friends; its helpers fill a response record and pass it to
 * answer(), and the tests then read the manager or look for nodes and texts on the screen. The
 * manager is a singleton, so the fixture resets it before filling it. sentCommands() empties the
 * queue of waiting messages as it reads, so a request can be seen there once.
 */
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"

#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/Neighbors.records.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsDialog.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "engine/core/Events.h"
#include "engine/device/Settings.h"
#include "protocol/Notices.records.h"
#include "tests/friends/Names.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

namespace {

constexpr int busy = 10000;

// The values of FRIENDSTATE_TYPE are bit positions, not masks: two marks a and b give 1 << a | 1
// << b. The result is cut to the eight bits of bState, so a mark at position 8 or above would
// vanish silently.
constexpr uint8_t bits(std::initializer_list<FRIENDSTATE_TYPE> marks) {
    int state = 0;
    for (const FRIENDSTATE_TYPE mark : marks) state |= 1 << mark;
    return static_cast<uint8_t>(state);
}

std::vector<uint64_t> uids(const std::vector<friendInfo>& friends) {
    std::vector<uint64_t> uids;
    for (const friendInfo& row : friends) uids.push_back(row.uid);
    return uids;
}
using Uids = std::vector<uint64_t>;

// Sets the command and nothing else. The list helpers below count up from the number they find in
// the new record, so they rely on it starting at zero.
template <class Message>
Message about(int command) {
    Message message;
    message.bCommand = static_cast<uint8_t>(command);
    return message;
}

}  // namespace

// Mia and Tom are friends on the platform, Ana and Ben in the game.
struct Friends : PlayerFixture {
    Friends() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        TimerManager::getInstance()->init(scene, true);
        // This has to come before the lists, because it empties them.
        friends->ResetModuleData();
        // Mia was here later than Tom, but only Tom carries the mark for help. This lets a test
        // tell the order by help from the order by last login.
        platformList({{.ullUid = mia, .wLevel = 8, .bState = bits({FRIENDSTATE_PLATFORM}), .dwLastLoginTs = 900},
                      {.ullUid = tom,
                       .wLevel = 15,
                       .bState = bits({FRIENDSTATE_PLATFORM, FRIENDSTATE_HELPED}),
                       .dwLastLoginTs = 500,
                       .bBiggestMallID = 2}});
        gameList({anasRow, bensRow});
        user->updateOneAttr(BASEINFO_TYPE_LEVEL, 5);
    }
    void platformList(std::initializer_list<AppFriendGameInfo> rows) {
        auto message = about<AppFriendInfo_Response>(APPFRIEND_PLATFORM_FRIENDS);
        auto& list = message.stAppFriendInfoRspParam.stFriendGameInfoRspParam;
        // The counter is also the index: the first row goes to place 0, and after the last one
        // wNumber is the number of rows.
        for (const AppFriendGameInfo& row : rows) list.astAppFriendGameInfo[list.wNumber++] = row;
        answer(message);
    }
    void gameList(std::initializer_list<AppFriendGameInfo> rows) {
        auto message = about<AppFriendInfo_Response>(APPFRIEND_GAME_FRIENDS);
        auto& list = message.stAppFriendInfoRspParam.stFriendGameFriendInfoRspParam;
        for (const AppFriendGameInfo& row : rows) list.astAppFriendGameInfo[list.wNumber++] = row;
        answer(message);
    }
    // No request has to go out first: the manager takes the answer as it comes, which is how a
    // test can send it twice.
    void followed(const AppFriendGameInfo& row) {
        auto message = about<GameFriend_Response>(GAME_FRIEND_ADD);
        message.stResponseParam.stAddGameFriendRsp.stAppFriendGameInfo = row;
        answer(message);
    }
    void unfollowed(uint64_t uid) {
        auto message = about<GameFriend_Response>(GAME_FRIEND_DELETE);
        message.stResponseParam.stDelGameFriendRsp.stAppFriendGameInfo.ullUid = uid;
        answer(message);
    }
    // An empty list is a valid answer and unblocks everybody.
    void blocked(std::initializer_list<uint64_t> players) {
        auto message = about<GameFriend_Response>(GAME_FRIEND_BLACK_LIST);
        auto& list = message.stResponseParam.stListBlackListRsp;
        for (const uint64_t uid : players) list.astBlackUidList[list.iNumber++].ullUid = uid;
        answer(message);
    }
    void forgetSent() {
        // One call empties the whole queue, but its result is empty only if no request about
        // friends was in it. The loop therefore ends after a pass that found none.
        while (!sentCommands().empty()) {
        }
    }
    // Of the requests about friends that wait to be sent.
    std::vector<std::pair<int, int>> sentCommands() {
        std::vector<std::pair<int, int>> commands;
        // One buffer serves all calls, and each message taken overwrites the one before, so what
        // is needed must be copied out at once.
        static CSMSG message;
        while (GamePlay::MessageManager::GetInstance()->TakeWaiting(message)) {
            // Messages of other kinds are taken off the queue as well and are lost. A test that
            // wants one of them must read it before it calls this.
            if (message.stHead.wMsgID != AppFriendInfo_Request::messageId) continue;
            const auto& request = message.body<AppFriendInfo_Request>();
            // The number is read from the part for snapshots whatever the command is, so it says
            // something only beside APPFRIEND_SNAPSHOTS.
            commands.emplace_back(request.bCommand,
                                  request.stAppFriendInfoReqParam.stFriendSnapInfoReqParam.bNumber);
        }
        return commands;
    }

    // Ana has the marks and the later login, Ben the higher level. The two rows thus change places
    // depending on what they are sorted by.
    static constexpr AppFriendGameInfo anasRow{.ullUid = ana,
                                               .wLevel = 12,
                                               .bState = bits({FRIENDSTATE_BOTH_WAYS, FRIENDSTATE_HAS_LOVE}),
                                               .dwLastLoginTs = 300,
                                               .bDisplayCapacity = 4};
    static constexpr AppFriendGameInfo bensRow{.ullUid = ben, .wLevel = 20, .bVipLeveL = 2, .dwLastLoginTs = 100};

    // Members are set up before the body of the constructor runs, so the layers and the pointer to
    // the manager are ready when the first lists are answered.
    SharedLayers layers{scene};
    FriendsMgr* friends = FriendsMgr::GetInstance();
};

TEST_F(Friends, AreWhatTheirRowsSay) {
    // Uid 1 is on neither list, yet it counts as a friend and below also as one who has love. It
    // isn't part of the number of friends, which is 2 + 2.
    EXPECT_TRUE(friends->IsAppFriend(mia) && friends->IsMyGameFriend(ana) && friends->IsMyFriend(1));
    EXPECT_FALSE(friends->IsMyFriend(eva));
    // Tom has no mark for both ways: for him it is enough to be a friend on the platform. Ben is
    // only in the game and has no mark, so he fails.
    EXPECT_TRUE(friends->IsBothWayFriend(tom) && friends->IsBothWayFriend(ana));
    EXPECT_FALSE(friends->IsBothWayFriend(ben));
    EXPECT_TRUE(friends->hasHelpedByUid(tom) && friends->hasLoveByUid(ana) && friends->hasLoveByUid(1));
    // Tom counts because of his mall ID 2, Ana because of her display capacity of 4.
    EXPECT_TRUE(friends->IsMallFriend(tom) && friends->isDisplayFriend(ana));
    EXPECT_EQ(friends->getAllFriendsNum(), 4);

    friends->ResetModuleData();
    EXPECT_FALSE(friends->IsMyFriend(mia) || friends->IsMyFriend(ana));
    EXPECT_EQ(friends->getFirstFriend(), nullptr) << "another account has other friends";
}

TEST_F(Friends, StandInTheChosenOrder) {
    const struct {
        SORT_TYPE by;
        Uids order;
    } cases[] = {{SORT_PROSPERITY, {ben, ana}}, {SORT_LEVEL, {ben, ana}},
                 {SORT_BOTH_WAYS, {ana, ben}},  {SORT_HAS_LOVE, {ana, ben}},
                 {SORT_LAST_LOGIN, {ana, ben}}, {SORT_PLATFORM_FRIENDS, {ana, ben}}};
    for (const auto& [by, order] : cases) {
        friends->sortGameFriends(by);
        EXPECT_EQ(uids(friends->getGameFriendData()), order) << by;
    }
    friends->sortFriends(SORT_HELPED);
    EXPECT_EQ(uids(friends->getLumoFriendData()), (Uids{tom, mia}));
    // The neighbours follow the order sorted last: Tom, Mia, then nobody. Among game friends the
    // last case above has left Ana before Ben.
    EXPECT_EQ(friends->getNextFriend(tom)->uid, mia);
    EXPECT_EQ(friends->getNextFriend(mia), nullptr) << "game friends have a round of their own";
    EXPECT_EQ(friends->getPriviousFriend(ben)->uid, ana);
}

// An answer may come twice, or be about somebody who has gone.
TEST_F(Friends, ComeAndGoOnEveryList) {
    hear({"eventaddfriendnotify"});
    const AppFriendGameInfo evas{.ullUid = eva, .wLevel = 3, .dwLastLoginTs = 950, .bBiggestMallID = 1};
    followed(evas);
    followed(evas);
    EXPECT_EQ(uids(friends->getGameFriendData()), (Uids{ana, ben, eva}));
    // Eva is the only game friend whose row names a mall.
    EXPECT_EQ(uids(friends->GetMallGameFriend()), Uids{eva});
    // The second answer adds no row but is still announced, so listeners must bear hearing of the
    // same friend twice.
    EXPECT_EQ(events.size(), 2u);
    unfollowed(ana);
    unfollowed(ana);
    EXPECT_EQ(uids(friends->getGameFriendData()), (Uids{ben, eva}));
    // Of the game friends only Ana had a display capacity, so the list for the showroom must be
    // empty once she has gone.
    EXPECT_TRUE(friends->GetDisplayGameFriend().empty());
}

// In a friend's town, the player follows somebody else. This must not change how many hearts he can take there.
TEST_F(Friends, LeaveTheHeartsOfTheTownShownAlone) {
    data->setCurrentUid(ana);
    user->setCanCollectHeartTimes(3);
    followed({.ullUid = eva});
    // The answer was about Eva while Ana's town is shown, so the 3 set before must still stand.
    EXPECT_EQ(user->getCanCollectHeartTimes(), 3);
}

TEST_F(Friends, CanBeBlocked) {
    // Eva is no friend here: a player can be blocked without being on another list.
    blocked({ana, eva});
    EXPECT_TRUE(friends->IsBlackByMe(ana) && friends->IsBlackByMe(eva));
    std::vector<friendInfo> list;
    friends->FillBlackData(list);
    EXPECT_EQ(uids(list), (Uids{ana, eva}));
    // The answer held nothing but uids. The level of 12 comes from Ana's row among the game
    // friends.
    EXPECT_EQ(list[0].level, 12) << "more is known of friends";

    PlayerSnapInfo player;
    player.construct();
    player.ullUid = ben;
    player.wBlackListCount = 1;
    player.astBlackList[0].ullUid = ownUid;
    friends->onSnapInfoRsp(1, &player);
    // The first uid is the one who blocks, the second the one who is blocked. It is known from
    // Ben's snapshot, which names the player.
    EXPECT_TRUE(friends->IsBlack(ben, ownUid));
    // This snapshot of the player himself names nobody as blocked. Taken at its word, it would
    // wipe the list that the server sent before.
    player = {.ullUid = ownUid};
    friends->onSnapInfoRsp(1, &player);
    EXPECT_TRUE(friends->IsBlackByMe(ana)) << "the own list comes by itself";
    blocked({});
    EXPECT_FALSE(friends->IsBlackByMe(ana));
}

// Under the picture on a card is room for one line.
TEST_F(Friends, HaveTheirWholeNamesOnTheirCards) {
    // Ana's row has no name, so the card can only get it from this snapshot, which goes to HeadMgr
    // and not to the friends manager.
    PlayerSnapInfo player{.ullUid = ana, .szRoleName = "Anna Katharina"};
    HeadMgr::getInstance()->onPlayerSnapInfoResponse(1, &player);
    friends->ShowFriendsDialogByMenuType(FRIEND_PAGE_GAME);
    run(0.5f);
    const engine::Node* const name = engine::findText("Anna Katharina");
    ASSERT_NE(name, nullptr);
    EXPECT_LT(name->contentSize().height, 30);
    EXPECT_LT(name->contentSize().width, 132);
}

// However many widgets ask, one pack leaves a second, with each player once.
TEST_F(Friends, AreAskedAboutInPacks) {
    forgetSent();
    // Sixty calls for thirty players. Without doubles and with at most 14 in a pack, they leave as
    // 14 + 14 + 2.
    for (uint64_t uid = 100; uid < 130; ++uid) {
        friends->SendSnapRequest(uid);
        friends->SendSnapRequest(uid);
    }
    // A call only puts the uid on a waiting list; nothing leaves until time has passed.
    EXPECT_TRUE(sentCommands().empty());
    run(5);
    using Sent = std::vector<std::pair<int, int>>;
    constexpr int snapshots = APPFRIEND_SNAPSHOTS;
    EXPECT_EQ(sentCommands(), (Sent{{snapshots, 14}, {snapshots, 14}, {snapshots, 2}}));

    // A lost connection has swallowed the answers. The player's own face is wanted at once.
    fire("loginSuccess");
    EXPECT_EQ(sentCommands(), (Sent{{snapshots, 1}}));
    run(2.5f);
    // The thirty players still have no snapshot, so the login puts them all on the waiting list
    // again. In this time two packs can leave.
    EXPECT_EQ(sentCommands(), (Sent{{snapshots, 14}, {snapshots, 14}}));
    // After 14 + 14 two of the thirty still wait. The reset must drop them, or a pack of 2 would
    // follow within the next two seconds.
    friends->ResetModuleData();
    run(2);
    EXPECT_TRUE(sentCommands().empty()) << "that was another account's";
}

// By tomorrow they have other levels and titles. He may have left the game in the background: then he hears of the
// new day as he comes back.
TEST_F(Friends, AreAskedAboutAnewOnTheNextDay) {
    constexpr uint32_t aDay = 86400;
    // Only players whose snapshot has arrived are asked about anew, so the pack expected below
    // holds exactly these two.
    const PlayerSnapInfo known[] = {{.ullUid = ana}, {.ullUid = ben}};
    HeadMgr::getInstance()->onPlayerSnapInfoResponse(2, known);
    // The time is set before the event, since the day is compared when the event is heard. The
    // queue is emptied in between, and two seconds are enough for a pack to leave. Day 20000 gives
    // 1,728,000,000 seconds, which still fits into 32 bits.
    const auto asksOn = [this](uint32_t day, const char* event) {
        DataManager::getInstance()->setServerTime(day * aDay);
        forgetSent();
        fire(event);
        run(2);
        return std::ranges::count(sentCommands(), std::pair<int, int>(APPFRIEND_SNAPSHOTS, 2));
    };
    // The first time only tells which day it is; there is no earlier day to compare it with.
    EXPECT_EQ(asksOn(20000, "systemtimecomplete"), 0);
    EXPECT_EQ(asksOn(20001, "newDay"), 1);
    // Four days have passed at once, and one pack is still enough. The same day again brings none.
    EXPECT_EQ(asksOn(20005, "systemtimecomplete"), 1);
    EXPECT_EQ(asksOn(20005, "systemtimecomplete"), 0);
}

TEST_F(Friends, AreAskedForAgainWhenTheServerIsBusy) {
    friends->SendFetchFriendGameInfo(APPFRIEND_GAME_FRIENDS);
    auto refusal = about<AppFriendInfo_Response>(APPFRIEND_GAME_FRIENDS);
    refusal.wResult = busy;
    // Each round sees a request, refuses it and leaves time for the next one to go out. After the
    // fourth refusal the game still waits; the fifth one, below, makes it give up and tell the
    // player.
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(sent<AppFriendInfo_Request>().bCommand, APPFRIEND_GAME_FRIENDS);
        answer(refusal);
        run(1.2f);
        EXPECT_TRUE(SharedLayers::isWaiting());
    }
    EXPECT_EQ(engine::findText("Your friends can't be reached. Please try again later."), nullptr);
    answer(refusal);
    run(0.5f);
    EXPECT_NE(engine::findText("Your friends can't be reached. Please try again later."), nullptr);
}

TEST_F(Friends, BringRewardsUpToTheLastOne) {
    Reward_Nofity notice = about<Reward_Nofity>(2);
    // This is the highest number that 16 bits hold. Read with a sign anywhere on the way, it would
    // become -1.
    notice.stRewardNotifyParam.wGameFriendReward = 65535;
    answer(notice);
    EXPECT_EQ(user->getGameFriendReward(), 65535);
    run(0.5f);
    EXPECT_NE(engine::findText("More friends, more to celebrate!"), nullptr);
}

// Each page shows its own list, whatever other list arrives while it is open.
TEST_F(Friends, StandOnTheirPages) {
    friends->ShowFriendsDialogByMenuType(FRIEND_PAGE_BLACK_LIST);
    run(0.5f);
    blocked({ben});
    platformList({{.ullUid = mia, .wLevel = 8}});
    // The label is looked up on each call, so no pointer is kept while pages change. The node must
    // exist and be a label, or the test crashes here.
    const auto count = [] { return dynamic_cast<engine::Label*>(engine::findNode("gameFriendNumber"))->text(); };
    // One blocked player is counted, although a list of platform friends has arrived after him.
    EXPECT_EQ(count(), "1");
    tap("menu2");
    EXPECT_EQ(count(), "2/" + std::to_string(friends->GetGameFriendLimitNum()));
    tap("btnSortControl");
    run(0.5f);
    press("pressLevel");
    run(0.5f);
    EXPECT_EQ(uids(friends->getGameFriendData()), (Uids{ben, ana}));
    friends->sortGameFriends(SORT_HELPED);
    // Neither had this mark before. It must sort the list again without another call, which moves
    // Ana from the second place to the first.
    friends->SetFriendStatusByUid(ana, true, FRIENDSTATE_HELPED);
    EXPECT_EQ(uids(friends->getGameFriendData()), (Uids{ana, ben})) << "the open list follows a new mark";

    tap("btnEdit");
    forgetSent();
    press("pressDel");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(sent<GameFriend_Request>().stRequestParam.stDelGameFriendReq.ullUid, ana) << "Ben isn't shown";
    friends->getFriendsDialog()->closeAtOnce();
    EXPECT_FALSE(friends->GetGameFriendStatu());
}

TEST_F(Friends, HaveNoRoomToBuyBeyondTheLimit) {
    EXPECT_TRUE(friends->roomToBuy());
    auto message = about<AppFriendInfo_Response>(APPFRIEND_GAME_FRIENDS);
    // The answer has no rows, as only the extensions already paid for matter here. Forty of them
    // bring the limit to 200, and then no more are offered.
    message.stAppFriendInfoRspParam.stFriendGameFriendInfoRspParam.bPayAddLimitTimes = 40;
    answer(message);
    EXPECT_EQ(friends->GetGameFriendLimitNum(), 200);
    EXPECT_FALSE(friends->roomToBuy());
}

TEST_F(Friends, NearbyMayBeNobody) {
    engine::Settings::get().setString("devicePosition", "52000000 13000000 Sunny Bay");
    friends->ShowFriendsDialogByMenuType(FRIEND_PAGE_NEARBY);
    run(0.5f);
    EXPECT_TRUE(engine::findText("Looking around"));
    EXPECT_FALSE(engine::findNode("nearPage_btnMore"));
    // An empty list is an answer, too: it must end the looking around instead of leaving the page
    // waiting.
    friends->UpdateLBSFriendInfo({});
    run(0.5f);
    EXPECT_TRUE(engine::findText("Nobody is near"));
    EXPECT_TRUE(engine::findNode("nearPage_btnMore")) << "where the player can hide";
}

TEST_F(Friends, AreInViewOnAPageThatHasBecomeShorter) {
    // With Ana and Ben this makes 62 rows, enough to scroll the first cards out of view.
    for (uint64_t uid = 100; uid < 160; ++uid) followed({.ullUid = uid});
    friends->ShowFriendsDialogByMenuType(FRIEND_PAGE_GAME);
    run(0.5f);
    drag({900, 350}, {200, 350});
    run(2);
    EXPECT_FALSE(engine::findNode("tfNPCName"));
    tap("menu1");
    // The list shrinks to two while another page is open. If the page kept its old scroll
    // position, it would come back showing an empty stretch.
    for (uint64_t uid = 100; uid < 160; ++uid) unfollowed(uid);
    tap("menu2");
    EXPECT_TRUE(engine::findNode("tfNPCName"));
}

TEST_F(Friends, CloseTheirRulesWhereTheyOpenedThem) {
    friends->ShowFriendsDialogByMenuType(FRIEND_PAGE_GAME);
    run(0.5f);
    tap("btnRewardRule");
    EXPECT_TRUE(engine::findNode("rewardsRule"));
    tap("btnRewardRule");
    EXPECT_FALSE(engine::findNode("rewardsRule"));
}

// A list keeps the order that the player chose when it is fetched again, also at the showroom and in the mall.
TEST_F(Friends, KeepTheOrderThatTheirButtonNames) {
    // Ben's usual row has no display capacity, so without this he wouldn't be on the list for the
    // showroom and there would be nothing to sort.
    AppFriendGameInfo bens = bensRow;
    bens.bDisplayCapacity = 6;
    gameList({anasRow, bens});
    AbstractDialog* const window = DisplayStandMgr::GetInstance()->getDisplayStandFriendDlg();
    window->show(true);
    run(0.5f);
    const auto order = [this] { return uids(friends->GetDisplayGameFriend()); };
    EXPECT_EQ(order(), (Uids{ana, ben})) << "by their last visit";
    press("pressSort");
    run(0.3f);
    press("pressLevel");
    EXPECT_EQ(order(), (Uids{ben, ana}));
    // The rows arrive with Ana first again. The manager must sort them by level once more, 20
    // before 12, instead of keeping the order of the answer.
    gameList({anasRow, bens});
    EXPECT_EQ(order(), (Uids{ben, ana}));
    window->closeAtOnce();
}
