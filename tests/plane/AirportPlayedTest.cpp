/*
 * Drives the client's airport code against the test server: a request goes out through PlaneMgr,
 * and until waits for the client's own data to show what became of it. Where a request should
 * change nothing, run lets time pass first, so that a late change would still be seen. The fixture
 * enters the town and waits for its data before a test body starts. Planes and aprons are looked
 * up afresh inside the waiting conditions, since answers may replace the records.
 */
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/PlaneModule/UI/PlaneWindows.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourWindows.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "platform/PlatformBridge.h"
#include "protocol/town/Accelerate.records.h"
#include "server/Airport.h"
#include "server/People.h"
#include "tests/support/ServedGame.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

// The airport against the server: what changes there, and still stands after a new login.
struct AirportPlayed : ServedGame {
    AirportPlayed() {
        // Both conditions count: the tests dereference aprons and planes at once, and entering the
        // town alone doesn't promise either of them.
        enterTown();
        until([this] { return planes->GetApronData()->getApronCount() == 3 && !hangar().empty(); });
    }
    std::vector<PlaneData>& hangar() { return planes->GetHangarData()->GetPlaneData(); }
    // Null for a plane the client doesn't know yet, so a test that awaits a new one compares the
    // pointer before it reads a member.
    const Plane* plane(int index) { return planes->GetMyHangarDataByPlaneIndex(index); }
    const Apron* apron(int position) { return planes->GetApronData()->getApronData(position); }
    static UserData* player() { return DataManager::getInstance()->getUserData(); }
    static uint64_t uidOf(const char* openId) { return server::personWithOpenId(openId)->uid; }
    void visit(const char* openId) {
        FriendsMgr::GetInstance()->VisitFriends(uidOf(openId));
        // The uid only says whose town it is. Tests that need its aprons or tours wait for those
        // as well.
        until([=] { return DataManager::getInstance()->getCurrentUid() == uidOf(openId); });
    }

    PlaneMgr* const planes = PlaneMgr::getInstance();
};

TEST_F(AirportPlayed, NeighboursLandAndPay) {
    EXPECT_EQ(apron(1)->ullOwnerID, uidOf("ana"));
    const int gold = player()->getGoldCoin();
    planes->sendPlaneFetchProfitReq(2);
    until([this] { return !apron(2)->ullOwnerID; });
    EXPECT_GT(player()->getGoldCoin(), gold);
    planes->sendPlaneFetchProfitReq(1);  // it has only just come
    // There is no change to wait for, so a moment must pass; otherwise the check would hold before
    // a wrong payment could arrive.
    run(1);
    EXPECT_TRUE(apron(1)->ullOwnerID);
    planes->sendSetAirPasswordReq(1, 1234);
    until([this] { return apron(1)->wPassward == 1234; });
    planes->sendPlaneExpelReq(1);
    until([this] { return !apron(1)->ullOwnerID; });
    // Nobody is asked to come: the apron fills again by itself, which needs a longer limit than an
    // answer does.
    until([this] { return apron(1)->ullOwnerID; }, 60);
}

TEST_F(AirportPlayed, AnApronIsFinishedAtOnce) {
    constexpr float atOnce = 3;  // before it would be finished by itself
    planes->sendPlaneExpandParkPosReq();
    // The fourth apron has no record until the answer is in, hence the pointer is tested before
    // its time.
    until([this] { return apron(4) && apron(4)->dwBldLeftTime; });
    MapItemMgr::getInstance()->sendBuildingAccelerateRequest(4, ACCELERATE_APRON);
    until([this] { return !apron(4)->dwBldLeftTime; }, atOnce);
}

TEST_F(AirportPlayed, PlanesBecomeBetter) {
    const int parts = static_cast<int>(planes->GetHangarData()->GetPlanePart()[0].dwCount);
    planes->sendPlaneLevelUp(4, 0, 3, 121001);
    // Three parts teach 30, so each is worth ten.
    until([this] { return plane(4)->dwExp == 30; });
    EXPECT_EQ(planes->GetHangarData()->GetPlanePart()[0].dwCount, static_cast<uint32_t>(parts - 3));
    planes->sendPlaneQualityUpReq(1, {2, 2});
    run(1);
    EXPECT_EQ(hangar().size(), 5u) << "one plane can't count twice";
    planes->sendPlaneQualityUpReq(1, {2, 3});
    until([this] { return hangar().size() == 3; });
    // Planes 2 and 3 are used up, which leaves three of five, and plane 1 keeps its index under a
    // new id.
    EXPECT_EQ(plane(1)->dwID, 120002u);
}

TEST_F(AirportPlayed, FriendsTakePlanesAndPassengers) {
    visit("ana");
    // The own town has three aprons, so a count of four shows that ana's have arrived.
    until([this] { return planes->GetApronData()->getApronCount() == 4; });
    const int left = player()->getLeftBoardingTimes();
    planes->sendAirApplyJoinReq(1, 0);
    until([=] { return player()->getLeftBoardingTimes() == left - 1; });
    EXPECT_TRUE(FriendsMgr::GetInstance()->hasTakenPlane(uidOf("ana")));
    planes->sendPlaneParkReq(3, 4);
    until([this] { return plane(4)->bState == 1; });
    EXPECT_EQ(apron(3)->ullOwnerID, UserData::g_UserId);

    Game::getInstance()->logoutKondel();
    run(1);
    // With the hangar emptied by the logout, whatever is found after the next login has come from
    // the server.
    EXPECT_TRUE(hangar().empty());
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    until([this] { return !hangar().empty(); });
    EXPECT_EQ(plane(4)->stPark.ullApronUid, uidOf("ana"));
    EXPECT_EQ(player()->getLeftBoardingTimes(), left - 1);

    visit("ana");
    planes->sendPlaneBackhomeReq(4);
    until([this] { return !plane(4)->bState; });
    EXPECT_FALSE(apron(3)->ullOwnerID);

    // One that has stayed its time goes home by itself, and whoever looks at its apron sees it go.
    constexpr int dragonfly = 2;
    planes->sendPlaneParkReq(3, dragonfly);
    // Without this wait the next one would end at once, on an apron that is still empty.
    until([this] { return apron(3)->ullOwnerID == UserData::g_UserId; });
    until([this] { return !apron(3)->ullOwnerID; }, 180);
    EXPECT_FALSE(plane(dragonfly)->bState);
}

TEST_F(AirportPlayed, ANewPlaneIsThereWithoutALookIntoTheHangar) {
    const size_t before = hangar().size();
    // The plane is added on the server's side and the test sends no request for the hangar.
    town.change([](server::Call& call) { server::addPlane(call, 120001); });
    until([=, this] { return hangar().size() == before + 1; });
}

TEST_F(AirportPlayed, AGreatPlaneGoesOnTour) {
    constexpr int comet = 6;
    town.change([](server::Call& call) { server::addLearnedPlane(call, 120011); });
    until([this] { return plane(comet) != nullptr; });
    planes->sendContructFlightReq(1);
    until([this] { return planes->myTours().getAirFlightCount() == 1; });
    planes->sendPutPlaneReq(comet);  // one part short of the level
    run(1);
    EXPECT_FALSE(plane(comet)->bState);
    planes->sendPlaneLevelUp(comet, 0, 10, 121001);
    until([this] { return plane(comet)->wLevel == 100; });
    MapItemMgr::getInstance()->sendBuildingAccelerateRequest(1, ACCELERATE_TOUR);
    run(1);
    planes->sendPutPlaneReq(comet);
    // The state goes from 0 in the hangar to 2 when assigned to a tour and 3 in flight, and comes
    // back to 2 after the award.
    until([this] { return plane(comet)->bState == 2; });
    planes->sendPlaneNPCReq(comet, {600001});
    until([this] { return planes->isCrewOfTour(600001); });
    planes->sendBeginFlightReq(comet, 1);
    until([this] { return plane(comet)->bState == 3; });
    EXPECT_GT(planes->myTours().getAirFlightDataMaxItemCount(1), 0);
    until([this] { return planes->myTours().getAirFlightDataLeftItemCount(1) == 30; }, 40);  // a friend has helped
    planes->showTourDialog(1);
    run(0.5f);
    press("pressFillItem");
    run(0.5f);
    EXPECT_TRUE(reads(gameText(texts::askToPay, {30}))) << "a diamond for each that is missing";
    // The flight has to run its time before its award can be asked for.
    run(300);
    planes->sendFlightAwardReq(comet);
    until([this] { return plane(comet)->bState == 2; });
    EXPECT_TRUE(planes->isCrewOfTour(600001)) << "it stays for the next tour";
}

TEST_F(AirportPlayed, FriendsToursTakeGoodsFromWhoKnowsTheCode) {
    visit("ben");
    until([this] { return planes->getTourApronData()->getAirFlightCount() == 2; });
    const auto& load = planes->tourWindows().load;
    planes->sendApplyHelpReq(1, 1);
    run(1);
    EXPECT_FALSE(whileOpen(load));
    planes->sendApplyHelpReq(1, 1234);
    until([&] { return whileOpen(load); });
    // Two records change with one load: the helper's remaining times are in his own tours, the
    // missing goods in those of the town on screen.
    const int left = planes->myTours().getHelpLeftTimes();
    const int room = planes->getTourApronData()->getAirFlightDataLeftItemCount(1);
    planes->sendHelpLoadReq(uidOf("ben"), 1, wheat, 10, 0);
    until([this] { return planes->getTourApronData()->hasMeInHelp(1); });
    EXPECT_EQ(planes->getTourApronData()->getAirFlightDataLeftItemCount(1), room - 10);
    EXPECT_EQ(planes->myTours().getHelpLeftTimes(), left - 1);
    EXPECT_FALSE(planes->getTourApronData()->canHelp(2)) << "one flight a friend";
}
