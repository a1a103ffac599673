/*
 * Plays the showroom through the client against the test server. The fixture raises the player to
 * the level that he needs and opens his stand, and the tests then enter the hall, send requests
 * through DisplayStandMgr and wait until plinths, gold or likes show the result. The player's own
 * stand and the one on screen are separate states, which matters on visits. Scenes change over
 * several steps, so enter, visit and goHome each wait for their scene before a test goes on.
 */
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/DisplayStandItem.h"
#include "Classes/funcmodules/MapItemModule/image/DisplayStandItemImage.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/player/DataManager.h"
#include "server/Attributes.h"
#include "server/People.h"
#include "server/TownServer.h"
#include "server/Waits.h"
#include "tests/support/ServedGame.h"

using namespace PelkoProtocol;

// The showroom against the server, from the first day on.
struct StandPlayed : ServedGame {
    StandPlayed() {
        enterTown();
        town.change([](server::Call& call) {
            addToAttribute(call, server::level, 11);
            addToAttribute(call, server::gold, 5000);
        });
        // The client has to know the new level before the request to open the stand goes out. A
        // stand just opened has five places.
        until([] { return player()->getCurLevel() >= 12; });
        stands->OpenDisplayStandReq();
        until([this] { return stands->getDisplayLibrary().wCapacity == 5; });
    }
    // The server's pace isn't part of this fixture and would stay changed for later tests.
    // FriendsFillTheBottle speeds it up.
    ~StandPlayed() override { server::hurry(1); }

    static UserData* player() { return DataManager::getInstance()->getUserData(); }
    static uint64_t uidOf(const char* openId) { return server::personWithOpenId(openId)->uid; }
    static bool isInHall() { return SceneMgr::GetInstance()->getCurrentType() == SCENE_DISPLAY_STAND; }
    static std::vector<LayerItem*> plinths() {
        return LayerManager::getInstance()->getDisplayStandMapItemLayer()->getArrItem();
    }
    // Gives -1 for a slot that no plinth has, so waits can poll it while the hall is still being
    // filled. In these tests 2 is a place not opened yet, 3 an empty one and 4 one with a vehicle.
    static int statusOf(int slot) {
        for (LayerItem* plinth : plinths()) {
            const auto* item = static_cast<DisplayStandItem*>(plinth->getBaseItem());
            if (item->getItemSvrIndex() == slot) return item->getCurrItemStatus();
        }
        return -1;
    }
    void enter() {
        stands->FetchDisplayStandInfo();
        // The scene's type changes before its plinths are all there, so both are awaited.
        until([] { return isInHall() && plinths().size() >= 40; });
        run(1);
    }
    void visit(const char* openId) {
        stands->VisitFriendDisplayStand(uidOf(openId));
        // Being in the hall says nothing when the player comes from another stand. The uid tells
        // that the right one has come.
        until([=] { return DataManager::getInstance()->getCurrentUid() == uidOf(openId) && isInHall(); });
        run(3);
    }
    void goHome() {
        LoginMgr::GetInstance()->SendUserBuildingInfoRequest(false);
        until([] { return SceneMgr::GetInstance()->getCurrentType() == SCENE_TOWN; });
        run(1);
    }

    DisplayStandMgr* const stands = DisplayStandMgr::GetInstance();
};

TEST_F(StandPlayed, VehiclesEarnUntilTheyAreTakenOff) {
    enter();
    EXPECT_EQ(statusOf(1), 3);
    // The stand has five places, so the sixth is still closed.
    EXPECT_EQ(statusOf(6), 2);
    stands->AddMachine2DisplayStand(1, 100001, 1);
    until([] { return statusOf(1) == 4; });
    stands->AddMachine2DisplayStand(2, 100001, 1);  // it stands there already
    run(1);
    // One vehicle can't stand in two places, so the second request changes nothing.
    EXPECT_EQ(stands->getDisplayLibrary().wNum, 1);
    const int gold = player()->getGoldCoin();
    stands->GoldHandRewardReq();
    until([=] { return player()->getGoldCoin() > gold; });
    stands->DecMachineFromDisplayStand(100001, 1, 1);
    until([] { return statusOf(1) == 3; });
    goHome();
    EXPECT_TRUE(plinths().empty());
}

// The first tap shows what stands there, the second one opens its card.
TEST_F(StandPlayed, AFlatPlinthShowsItsVehicleAtATap) {
    enter();
    stands->AddMachine2DisplayStand(1, 100001, 1);
    until([] { return statusOf(1) == 4; });
    run(1);
    // No window may be left from before, since the checks below count what the taps open.
    DialogsManager::GetInstanse()->closeAllAtOnce();
    stands->setCurrShowStatus(1);
    for (LayerItem* plinth : plinths()) {
        auto* const image = dynamic_cast<DisplayStandItemImage*>(plinth);
        // The cast above may give null for other items. The image is used only past this line.
        if (static_cast<DisplayStandItem*>(plinth->getBaseItem())->getItemSvrIndex() != 1) continue;
        image->onClick();
        run(0.5f);
        EXPECT_FALSE(engine::findNode("btnRotation")) << "it is no building of the town";
        EXPECT_TRUE(DialogsManager::GetInstanse()->getDialogs().empty());
        image->onClick();
        run(0.5f);
        EXPECT_FALSE(DialogsManager::GetInstanse()->getDialogs().empty());
    }
}

// While the player looks at somebody else's stand, changes to his own don't show there, and the other way round.
TEST_F(StandPlayed, VisitsKeepStandsApart) {
    enter();
    stands->AddMachine2DisplayStand(1, 100001, 1);
    until([] { return statusOf(1) == 4; });
    stands->VisitFriendDisplayStand(uidOf("ben"));
    run(1);
    EXPECT_TRUE(DataManager::getInstance()->isAtHome());  // he wants a code
    // One off the right code: the player must stay at home until the server accepts it.
    stands->VerifyFriendPassword(uidOf("ben"), 2467);
    run(1);
    EXPECT_TRUE(DataManager::getInstance()->isAtHome());
    stands->VerifyFriendPassword(uidOf("ben"), 2468);
    until([] { return DataManager::getInstance()->getCurrentUid() == uidOf("ben"); });
    run(3);
    EXPECT_GT(stands->shownStand().machines.size(), 5u);
    stands->oneKeyRecycleAllMachine();
    // getDisplayLibrary is the player's own stand and is empty now, while slot 1 on screen is
    // Ben's and keeps its vehicle.
    until([this] { return !stands->getDisplayLibrary().wNum; });
    EXPECT_EQ(statusOf(1), 4);
    const int likes = stands->getLikesToGive();
    stands->PressLike4Friend(uidOf("ben"));
    until([=, this] { return stands->getLikesToGive() == likes - 1; });
    visit("ana");
    goHome();
    EXPECT_TRUE(DataManager::getInstance()->isAtHome());
}

TEST_F(StandPlayed, FirstLooksComeBack) {
    enum Status { owned = 2, inUse = 3 };
    const auto untilUsed = [this](int id) { until([=, this] { return stands->getStatusByBgID(id) == inUse; }); };
    enter();
    stands->FetchBgAndEffectData();
    constexpr int mintLawn = 922001, firstLawn = 922005, balloons = 924001, noEffect = 924003;
    // Runs once for a background and once for an effect. The first look is in use at the start,
    // the bought one replaces it at once, and the first stays owned and can be put back.
    for (const auto& [first, bought] : {std::pair{firstLawn, mintLawn}, {noEffect, balloons}}) {
        untilUsed(first);
        stands->buyDisplayBgOrEff(bought);
        untilUsed(bought);
        EXPECT_EQ(stands->getStatusByBgID(first), owned);
        stands->setCurrUseBgOrEff(first);
        untilUsed(first);
    }
}

// The player leaves his stand while it is still being built. Nothing of it may appear in his town.
TEST_F(StandPlayed, MayBeLeftWhileItIsBuilt) {
    stands->FetchDisplayStandInfo();
    // Unlike enter, this doesn't wait for the plinths, so the way home begins in the middle of the
    // building.
    until([] { return isInHall(); });
    goHome();
    EXPECT_TRUE(plinths().empty());
    EXPECT_FALSE(engine::findNode("tfPercent"));
    enter();
    // Exactly 40: plinths left from the broken-off first try would make it more.
    EXPECT_EQ(plinths().size(), 40u);
}

TEST_F(StandPlayed, FriendsFillTheBottle) {
    enter();
    stands->AddMachine2DisplayStand(1, 100001, 1);
    // At this pace the friends' likes reach ten within the wait below. The destructor sets it back
    // to 1.
    server::hurry(5);
    until([this] { return stands->getDisplayLibrary().wPraisedTotal >= 10; }, 60);
    const int diamonds = player()->getDiamond();
    stands->LikeRewardReq();
    // The diamonds and the lowered count may come in separate messages, so the wait is for both
    // together.
    until(
        [=, this] { return player()->getDiamond() > diamonds && stands->getDisplayLibrary().wPraisedTotal < 10; });
}
