#include "Classes/framework/app/Game.h"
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

// A stranger can be followed in his own town. From then on he stands on the list of friends.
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

// The player asks for the town of somebody who doesn't exist. The clouds open again, and he is still at home.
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

// An answer with a town that the player didn't ask for takes him nowhere.
TEST_F(Visits, BeginWithAWish) {
    const auto town = std::make_unique<PelkoProtocol::Visitor_Response>();
    town->bCommand = PelkoProtocol::GETOPD_TOWN;
    town->ullUid = uidOf("mia");
    answer(*town);
    run(3);
    EXPECT_TRUE(DataManager::getInstance()->isAtHome());
}

// The player goes home from a visit when the connection is lost. After the next login he is in his own town.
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

// The connection is lost during a visit, and the player connects again at home. Windows that are still open from
// the visit would now buy in his own town.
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

// A note goes with the next touch, which does nothing else. The buttons of the one beside "Help" work.
TEST_F(Visits, CloseTheirNotesWithATouch) {
    friends->VisitFriends(uidOf("mia"));
    untilIn(uidOf("mia"));
    run(2);
    AbstractDialog* const help = friends->getFriendsBuyHelpDialog();
    const auto tapAt = [this](const char* button) {
        const engine::Node* const node = engine::findNode(button);
        tap(node->toWorld(engine::Rect({}, node->contentSize()).middle()));
        run(0.5f);
    };
    tapAt("btnMoor");
    EXPECT_TRUE(engine::findText("Moorings left today"));
    tapAt("btnHelp");
    EXPECT_FALSE(help->isShowing() || engine::findText("Moorings left today"));
    tapAt("btnHelp");
    press("pressBuy");
    run(0.5f);
    press("pressClose");
    run(0.5f);
    EXPECT_FALSE(help->isShowing());
    tapAt("btnHelp");
    EXPECT_TRUE(help->isShowing());
    tapAt("btnMoor");
    EXPECT_FALSE(help->isShowing() || engine::findText("Moorings left today"));
}

// The player logs out during a visit. Whoever logs in next begins at home, with his own friends.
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
