#include "Classes/framework/Game.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsDialog.h"
#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "platform/PlatformBridge.h"
#include "protocol/town/Help.records.h"
#include "server/People.h"
#include "tests/support/ServedGame.h"
#include "tests/support/Wire.h"

// A new player has Mia and Tom on the platform, and follows Ana and Ben.
struct Visits : ServedGame {
    Visits() { enterTown(); }

    static uint64_t uidOf(const char* openId) { return server::personWithOpenId(openId)->uid; }
    void untilIn(uint64_t owner) {
        until([owner] {
            const auto* items = MapItemMgr::getInstance();
            return DataManager::getInstance()->getCurrentUid() == owner && items->HasBeenInitMapItem() &&
                   !engine::findNode("sky");
        });
        run(1);
    }

    FriendsMgr* friends = FriendsMgr::GetInstance();
};

TEST_F(Visits, FriendsAreKnownSoonAfterTheLogin) {
    run(2);
    EXPECT_EQ(friends->getAllFriendsNum(), 4);
}

TEST_F(Visits, LeadFromTownToTownAndHome) {
    friends->VisitFriends(uidOf("mia"));
    untilIn(uidOf("mia"));
    EXPECT_EQ(text("name"), "Mia");
    EXPECT_EQ(text("roleLevel"), "8");
    EXPECT_FALSE(engine::findNode("btnShop")) << "that is for the own town";
    EXPECT_FALSE(engine::findNode("btnAttention"));

    const friendInfo* next = friends->getNextFriend(uidOf("mia"));
    const friendInfo* other = next ? next : friends->getPriviousFriend(uidOf("mia"));
    press(next ? "pressAvatarRight" : "pressAvatarLeft");
    untilIn(other->uid);
    EXPECT_EQ(text("name"), "Tom");

    tap("btnHome");
    untilIn(UserData::g_UserId);
    EXPECT_FALSE(engine::findNode("btnHome"));
    press("pressFriend");
    EXPECT_TRUE(friends->getFriendsDialog()->isShowing()) << "nobody waits any more";
}

// Whom one meets can be followed in his own town, and stands on the list from then on.
TEST_F(Visits, MakeFriends) {
    const uint64_t ida = uidOf("stranger1");
    friends->VisitFriends(ida);
    untilIn(ida);
    EXPECT_FALSE(engine::findNode("LeftIconBg"));
    tap("btnAttention");
    until([&] { return friends->IsMyGameFriend(ida); });
    run(0.5f);
    EXPECT_FALSE(engine::findNode("btnAttention"));
    EXPECT_TRUE(engine::findNode("attention"));
}

// His calls for help end with that, too: his workshops and free lots offer nothing that the server would refuse.
TEST_F(Visits, EndFriendships) {
    const uint64_t ben = uidOf("ben");
    friends->VisitFriends(ben);
    untilIn(ben);
    const auto offersHelp = [](int kind) { return MapItemMgr::getInstance()->canOperateInVisitorByHelp(kind); };
    until([&] { return offersHelp(PelkoProtocol::ENROLL_PRODUCE) && offersHelp(PelkoProtocol::ENROLL_PARKING); });
    friends->SendDelGameFriendRequest(ben);
    run(0.5f);
    press("pressOk");
    until([&] { return !friends->IsMyGameFriend(ben); });
    EXPECT_FALSE(offersHelp(PelkoProtocol::ENROLL_PRODUCE) || offersHelp(PelkoProtocol::ENROLL_PARKING));
}

TEST_F(Visits, OfferHelpAgainAfterMidnight) {
    const uint64_t mia = uidOf("mia");
    friends->VisitFriends(mia);
    untilIn(mia);
    const auto offersHelp = [] {
        return MapItemMgr::getInstance()->canOperateInVisitorByHelp(PelkoProtocol::ENROLL_PRODUCE);
    };
    EXPECT_TRUE(offersHelp());
    MapItemMgr::getInstance()->sendVisitorHelpRequest(3, PelkoProtocol::HELP_GIVE, 0);
    until([&] { return !offersHelp(); });
    engine::Clock::advance(86'400'000);
    until(offersHelp);
}

// Nobody lives there: the clouds go, and the player is where he was.
TEST_F(Visits, EndWhenTheServerRefuses) {
    engine::allowMissing("reason: ");
    friends->VisitFriends(99);
    until([] { return engine::findText("That didn't work. Please try again."); });
    EXPECT_TRUE(DataManager::getInstance()->isAtHome());
    run(1);
    EXPECT_FALSE(engine::findNode("sky"));
}

// The way home from a friend's mall leads through his town, which may be gone by then.
TEST_F(Visits, OfAMallEndAtHomeWhenItsTownRefuses) {
    const auto visit = std::make_unique<PelkoProtocol::Mall_Response>();
    visit->bCommand = PelkoProtocol::MALL_VISIT;
    visit->stParam.stMallVisitRsp.ullUid = 99;
    visit->stParam.stMallVisitRsp.stMall.stMallOneBaseInfo.bMallID = 1;
    answer(*visit);
    until([] { return SceneMgr::GetInstance()->getCurrentType() == SCENE_MALL; });
    run(2);
    press("pressStart");  // what is new in malls
    run(1);
    press("pressHome");
    untilIn(UserData::g_UserId);
    EXPECT_EQ(SceneMgr::GetInstance()->getCurrentType(), SCENE_TOWN);
    EXPECT_TRUE(engine::findNode("btnShop"));
}

// Nobody asked to go there: an answer alone takes the player nowhere.
TEST_F(Visits, BeginWithAWish) {
    const auto town = std::make_unique<PelkoProtocol::Visitor_Response>();
    town->bCommand = PelkoProtocol::GETOPD_TOWN;
    town->ullUid = uidOf("mia");
    answer(*town);
    run(3);
    EXPECT_TRUE(DataManager::getInstance()->isAtHome());
}

// Home while the line is down, and back on it: the own town is there again.
TEST_F(Visits, EndWithALostConnection) {
    friends->VisitFriends(uidOf("ana"));
    untilIn(uidOf("ana"));
    town.provoke(server::Fault::reset);
    tap("btnHome");
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    untilIn(UserData::g_UserId);
    EXPECT_TRUE(engine::findNode("btnShop"));
}

// What was open there would buy from the own town now.
TEST_F(Visits, CloseTheirWindowsAfterALostConnection) {
    friends->VisitFriends(uidOf("mia"));
    untilIn(uidOf("mia"));
    tap("btnHelp");
    run(0.5f);
    TradeMgr::GetInstance()->ShowFriendTradeDialog();
    run(0.5f);
    EXPECT_TRUE(engine::findSelector("pressClose"));
    town.provoke(server::Fault::reset);
    TradeMgr::GetInstance()->sendTradeReq();
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    untilIn(UserData::g_UserId);
    EXPECT_FALSE(engine::findSelector("pressClose"));
    EXPECT_FALSE(friends->getFriendsBuyHelpDialog()->isShowing());
}

// The next player begins at home, with friends of his own.
TEST_F(Visits, EndAtALogout) {
    friends->VisitFriends(uidOf("ana"));
    untilIn(uidOf("ana"));
    Game::getInstance()->logoutKondel();
    run(1);
    storeAccount();
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown() && engine::findNode("btnShop"); });
    EXPECT_FALSE(engine::findNode("btnHome"));
    until([this] { return friends->getAllFriendsNum() == 4; });
}
