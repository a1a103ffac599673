// The airport's answers, and the windows of hangar and aprons that show them.
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/PlaneModule/Tours.records.h"
#include "data/Texts.h"
#include "data/tables/PlaneConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Input.h"
#include "rules/PlaneEarnings.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;
using std::vector;

namespace {

constexpr uint64_t friendUid = 2003;
constexpr uint32_t dragonfly = 120001, albatross = 120003, comet = 120011, lights = 121001;

// Result zero is a success. The parameters stay empty until a test fills in those that belong to
// the command.
Air_Response response(AIR_CMD command, uint16_t result = 0) {
    return {.wResult = result, .bCommand = static_cast<uint8_t>(command)};
}

}  // namespace

// Two dragonflies, the best of which is at the top of its grade, an albatross, and ten parts.
struct Hangar : PlayerFixture {
    // PlaneMgr and the tables are shared by all tests in the process, so the tables are loaded
    // just once while the planes are reset each time. The fleet then enters as an answer from the
    // server would, not by writing into the hangar.
    Hangar() {
        if (!ConfigMgr::GetInstance()->HasInit()) ConfigMgr::GetInstance()->LoadConfig();
        planes->ResetModuleData();
        TimerManager::getInstance()->init(scene, true);
        attribute(BASEINFO_TYPE_GOLD, 5000);
        attribute(BASEINFO_TYPE_DIAMOND, 100);
        attribute(BASEINFO_TYPE_PLANEPAINT, 30);
        answer(hangar);
    }
    // Resets once more, so that tests with another fixture don't find these planes.
    ~Hangar() override { planes->ResetModuleData(); }

    void attribute(int id, int value) { data->updateOneUserData(id, value); }
    static Air_Response fleet() {
        Air_Response answer = response(AIR_FETCH_GARAGE_PLANE);
        FetchGaragePlaneRsp& hangar = answer.stResponseParam.stFetchGaragePlaneRsp;
        // Assigning the whole record empties every member that isn't named, so capacity, planes,
        // parts and drawings have to follow it.
        hangar = {.bParkTimes = 9, .bMaxTimes = 10};
        hangar.stGaragePlane.wPlaneCapacity = 8;
        for (const Plane& plane :
             {Plane{.dwIdx = 1, .dwID = dragonfly, .wLevel = 10},
              Plane{.dwIdx = 2, .dwID = dragonfly, .wLevel = 5}, Plane{.dwIdx = 3, .dwID = dragonfly, .wLevel = 5},
              Plane{.dwIdx = 4, .dwID = dragonfly, .wLevel = 2},
              Plane{.dwIdx = 5, .dwID = albatross, .wLevel = 1}}) {
            // The count serves as the next free slot: the first plane goes to slot 0, and after
            // the fifth the count is 5.
            hangar.stGaragePlane.astPlane[hangar.stGaragePlane.wNumber++] = plane;
        }
        hangar.stGaragePlanePart = {.wPartNum = 1, .astPlanePart = {{.dwPlanePartID = lights, .dwCount = 10}}};
        hangar.stPlaneDrawingInfo = {.wPlaneDrawingNum = 2, .planeDrawingID = {1, 4}};
        return answer;
    }
    void open() {
        planes->ShowHangarDialog(true, true);
        run(0.5f);
    }
    const Air_Request& asked() { return sent<Air_Request>(); }
    // Dereferences without a check, so ask only for planes that are in the hangar at that moment.
    const Plane& plane(int index) { return *planes->GetMyHangarDataByPlaneIndex(index); }

    PlaneMgr* planes = PlaneMgr::getInstance();
    // Built before the constructor's body, which answers with it. It stays unchanged, so a test
    // can copy it and send a variant.
    const Air_Response hangar = fleet();
    SharedLayers layers{scene};
};

TEST_F(Hangar, EarnsByWholeMinutesAndQuarters) {
    TestTables tables;
    tables.change({{"PlaneLevel", "dwKey,dwGoldRate,dwExpRate,dwHeartRate\n10005,5000,1000,2000\n"}});
    auto& rows = config<PlaneConfigData>();
    // The fixture may have loaded the tables before this one was changed, so the rows are read
    // again.
    rows.Load();
    // One second short of four hours is 239 whole minutes and 15 whole quarters. The expected
    // numbers fit rates in ten-thousandths: 239 × 0.5 is 119.5 and gives 120 gold, 239 × 0.1 is
    // 23.9 and gives 24 experience, and 15 × 0.2 gives 3 hearts.
    const PlaneEarnings earned = planeEarnings(dragonfly, 5, 4 * 3600 - 1, rows);
    EXPECT_EQ(earned.gold, 120);
    EXPECT_EQ(earned.experience, 24);
    EXPECT_EQ(earned.hearts, 3);
    // Neither a negative time nor an unknown plane may earn anything.
    EXPECT_EQ(planeEarnings(dragonfly, 5, -5, rows).gold, 0);
    EXPECT_EQ(planeEarnings(999, 5, 900, rows).gold, 0);
}

TEST_F(Hangar, OffersOnlyWhatIsFree) {
    // State 1 means that plane 3 is parked away, so it must be missing from both lists below.
    planes->GetHangarData()->UpdatePlaneState(3, 1);
    const auto indexes = [](const auto& entries) {
        vector<int> found;
        for (const auto& entry : entries) found.push_back(static_cast<int>(entry.plane.dwIdx));
        return found;
    };
    // Plane 1, the one to be taught, isn't offered to itself. A part has no plane behind it and
    // shows up with index 0.
    EXPECT_EQ(indexes(planes->GetPlaneSelectData(1)), (vector<int>{5, 2, 4, 0})) << "the last one is a part";
    const auto candidates = planes->GetQualityDataByPlaneID(dragonfly, 1);
    EXPECT_EQ(indexes(candidates), (vector<int>{2, 4}));
    // Plane 2 has level 5 and may be used; plane 4 has only level 2 and is listed all the same,
    // but not ready.
    EXPECT_TRUE(candidates[0].isReady());
    EXPECT_FALSE(candidates[1].isReady());
    EXPECT_EQ(planes->GetQualityDataByPlaneID(999, 1).size(), 0u);
    // Its own model isn't offered, nor one that begins above its grade.
    EXPECT_EQ(planes->GetPlaneChangeData(plane(2)).size(), 1u);
}

TEST_F(Hangar, TeachesAPlaneUntilItsBarIsFull) {
    open();
    planes->ShowPlaneLevelDialog(plane(4));
    run(0.5f);
    press("pressUpgrade");  // nothing is chosen
    run(0.5f);
    // The message lies over the dialog and must be closed before the next button can be pressed.
    EXPECT_TRUE(engine::findText(gameText(525)));
    press("pressOk");
    run(0.5f);
    press("pressSelectPart");
    run(0.5f);
    // Chosen directly instead of through the selection window that the press before has opened.
    planes->chooseMaterial({.kind = PLANE_SELECT_PART, .itemId = lights, .count = 9});
    run(0.5f);
    EXPECT_TRUE(engine::findText("90")) << "what nine of them teach";
    EXPECT_TRUE(engine::findText("3/10")) << "where that leads";
    press("pressUpgrade");
    // A reference to the recorded request; its item is used again below, so the answer names just
    // what was asked for.
    const UpgradePlaneReq& wish = asked().stRequestParam.stUpgradePlaneReq;
    EXPECT_EQ(wish.iPlaneIndex, 4);
    // Zero stands for no plane, as parts are used here.
    EXPECT_EQ(wish.iEatPlaneIndex, 0);
    EXPECT_EQ(wish.stItem.iItemNumber, 9);

    Air_Response learned = response(AIR_UPGRADE_PLANE);
    learned.stResponseParam.stUpgradePlaneRsp = {
        .stPlane = {.dwIdx = 4, .dwID = dragonfly, .wLevel = 3, .dwExp = 38}, .stItem = wish.stItem};
    answer(learned);
    EXPECT_EQ(plane(4).wLevel, 3);
    // The client itself takes the nine parts named in the answer off its ten.
    EXPECT_EQ(planes->GetHangarData()->GetPlanePart()[0].dwCount, 1u);
    run(3);
    EXPECT_TRUE(engine::findText("3/10"));
    // The choice must not outlive the answer: it names nine parts, and one is left.
    EXPECT_FALSE(planes->material().count);
}

TEST_F(Hangar, RefusesFoodThatIsTooGood) {
    planes->ShowPlaneLevelDialog(plane(4));
    run(0.5f);
    // Plane 5 is really an albatross. The refusal follows the item id given with the choice, so no
    // comet is needed in the hangar.
    planes->chooseMaterial({.itemId = comet, .planeIndex = 5, .count = 1});
    press("pressUpgrade");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(564)));
    press("pressOk");
    run(0.5f);
    planes->chooseMaterial({.itemId = albatross, .planeIndex = 5, .count = 1});
    press("pressUpgrade");  // a higher grade is asked about
    run(0.5f);
    // Covers both presses: the refused comet has sent nothing, and the albatross waits for the
    // player's consent.
    EXPECT_TRUE(allSent<Air_Request>().empty());
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(asked().stRequestParam.stUpgradePlaneReq.iEatPlaneIndex, 5);
}

TEST_F(Hangar, UsesUpJustAsManyPlanesAsItTakes) {
    open();
    planes->showPlaneQualityDialog(plane(1));
    run(0.5f);
    EXPECT_TRUE(engine::findText("0/2"));
    // The button stays without effect while fewer than two planes are chosen.
    tapInVain("pressLevelUp");
    // The cells are 150 wide and are hit in the middle: rows 0, 1 and 2 lie at 75, 225 and 375
    // inside the holder, which toWorld turns into a place on the screen.
    const auto cell = [](int row) {
        return engine::findNode("materialHolder")
            ->toWorld(engine::Point{75.f + 150.f * static_cast<float>(row), 55});
    };
    // The candidates are planes 2, 3 and 4 in this order, so the third row is the one whose level
    // is too low. It is refused with a message and isn't counted.
    tap(cell(2));  // level 2 of 5
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(527, {5})));
    press("pressOk");
    run(0.5f);
    tap(cell(0));
    tap(cell(1));
    EXPECT_TRUE(engine::findText("2/2"));
    tap("btnLevelUp");
    const UpStagePlaneReq wish = asked().stRequestParam.stUpStagePlaneReq;
    EXPECT_EQ(wish.bPlaneNum, 2);
    Air_Response risen = response(AIR_UP_STAGE_PLANE);
    risen.stResponseParam.stUpStagePlaneRsp = {
        .stPlane = {.dwIdx = 1, .dwID = 120002, .wLevel = 10}, .bPlaneNum = 2, .eatPlane = {2, 3}};
    answer(risen);
    // Planes 2 and 3, named as eaten in the answer, leave the hangar, and 5 - 2 = 3 remain.
    EXPECT_EQ(planes->GetHangarData()->GetPlaneData().size(), 3u);
    EXPECT_EQ(plane(1).dwID, 120002u);
}

// And never those on display.
TEST_F(Hangar, AsksBeforeGoodPlanesAreUsedUp) {
    constexpr uint32_t goodOne = 120006;
    Air_Response good = hangar;
    // Only id and level are replaced, so the planes keep their indexes 1 to 5 and all of them
    // would be ready for use.
    for (Plane& plane : good.stResponseParam.stFetchGaragePlaneRsp.stGaragePlane.astPlane) {
        plane.dwID = goodOne;
        plane.wLevel = 10;
    }
    answer(good);
    auto* const stands = DisplayStandMgr::GetInstance();
    // Plane 2 is on display and drops out of the candidates, so the first two cells hold planes 3
    // and 4.
    stands->setDisplayLibrary({.wNum = 1, .astDisplayItems = {{.dwID = goodOne, .dwIdx = 2}}});
    planes->showPlaneQualityDialog(plane(1));
    run(0.5f);
    for (const float x : {75.f, 225.f}) tap(engine::findNode("materialHolder")->toWorld(engine::Point{x, 55}));
    tap("btnLevelUp");
    run(0.5f);
    // The choice is complete, yet nothing may be sent before the question is answered.
    EXPECT_TRUE(allSent<Air_Request>().empty());
    press("pressOk");
    run(0.5f);
    const UpStagePlaneReq wish = asked().stRequestParam.stUpStagePlaneReq;
    EXPECT_EQ(wish.bPlaneNum, 2);
    EXPECT_EQ(wish.eatPlane[0], 3u);
    // The fixture's destructor resets only the planes, so the stands have to be cleared here, or
    // the next test would find a plane on display.
    stands->ResetModuleData();
}

TEST_F(Hangar, APlaneOnDisplayStaysWhatItIs) {
    auto* const stands = DisplayStandMgr::GetInstance();
    stands->setDisplayLibrary({.wNum = 1, .astDisplayItems = {{.dwID = dragonfly, .dwIdx = 1}}});
    planes->ShowPlaneLevelDialog(plane(1));
    run(0.5f);
    // Plane 1 is at the top of its grade, where the level dialog offers the step to the next one.
    // For a plane on display it leads to a message instead.
    press("pressLevelUp");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(694)));
    stands->ResetModuleData();
}

TEST_F(Hangar, StaysOpenForTheChangedPlane) {
    planes->ShowPlaneChangeDialog(plane(2));
    run(0.5f);
    EXPECT_TRUE(engine::findText("Dandelion"));
    // Taps the label's own origin, so the test needs no knowledge of where the list puts its rows.
    tap(engine::findText("Dandelion")->toWorld(engine::Point{}));
    tap("btnChange");
    const PlaneRemakeReq wish = asked().stRequestParam.stPlaneRemakeReq;
    EXPECT_EQ(wish.iTargetPlaneID, 120007);
    Air_Response changed = response(AIR_PLANE_REMAKE);
    // The answer carries no plane, only its index and the new model. The client has to change the
    // id in its own record, and the level of 5 must survive that.
    changed.stResponseParam.stPlaneRemakeRsp = {.iPlaneIndex = wish.iPlaneIndex,
                                                .iTargetPlaneID = wish.iTargetPlaneID};
    answer(changed);
    run(0.5f);
    EXPECT_EQ(plane(2).dwID, 120007u);
    EXPECT_EQ(plane(2).wLevel, 5);
    EXPECT_TRUE(engine::findText("Dragonfly")) << "it can become one again";
}

TEST_F(Hangar, BuysALandingBeforeItLands) {
    // Landings are counted when the player parks at a friend's, so he has to be in another town,
    // with none left.
    data->setCurrentUid(friendUid);
    planes->GetHangarData()->SetLeftParkingTimes(0);
    planes->showPlaneSelectDialog(3, true);
    run(0.5f);
    press("ItemDefaultButtonClick");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    const vector<Air_Request> requests = allSent<Air_Request>();
    // Both requests leave together, without an answer in between. Their order matters: the landing
    // has to be bought before the plane uses it.
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(requests[0].bCommand, AIR_PLANE_ADD_PARKING_TIMES);
    EXPECT_EQ(requests[1].bCommand, AIR_PLANE_PARK);
    EXPECT_EQ(requests[1].stRequestParam.stPlaneParkReq.ullPosUid, friendUid);

    // No answer: the connection is lost, and the way back leads home.
    fire("backHomeFromFriend");
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("ItemDefaultButtonClick"));
}

// --- The aprons.

struct Aprons : Hangar {
    // Runs after the hangar's constructor, so PlaneMgr has been reset and the fleet is there.
    // Apron 1 holds a friend's plane with one passenger and 300 of 600 seconds to go; apron 2 is
    // empty.
    Aprons() {
        Air_Response list = response(AIR_PLANE_FETCH_PARK_POS);
        list.stResponseParam.stPlaneFetchParkPosRsp.stParkPosInfo = {.wNumber = 2,
                                                                     .astApron = {{.wPosID = 1,
                                                                                   .dwPlaneIdx = 1,
                                                                                   .dwPlaneID = albatross,
                                                                                   .wPlaneLevel = 3,
                                                                                   .ullOwnerID = friendUid,
                                                                                   .dwLeftTime = 300,
                                                                                   .dwParkTime = 600,
                                                                                   .wNumber = 1,
                                                                                   .planeMember = {3001}},
                                                                                  {.wPosID = 2}}};
        answer(list);
    }
    void look(int apron) {
        planes->showPlaneInfoDialog(apron);
        run(0.5f);
    }
    // Read-only. Tests that play a change behind an open window write through getApronData
    // instead.
    const Apron& apron(int position) { return *planes->GetApronData()->getApronData(position); }
};

TEST_F(Aprons, ShowWhatTheViewerCanDo) {
    look(2);
    EXPECT_FALSE(engine::findNode("btnRewards")) << "nothing stands there";
    look(1);
    EXPECT_TRUE(engine::findSelector("pressSendBack"));
    EXPECT_FALSE(engine::findSelector("pressBoard"));
    EXPECT_FALSE(engine::findSelector("pressRewards"));
    // The window is open and isn't told of the change; it has to notice the new time by itself.
    planes->GetApronData()->getApronData(1)->dwLeftTime = 0;
    run(0.5f);
    EXPECT_TRUE(engine::findSelector("pressRewards")) << "the stay has ended meanwhile";
    // An empty list takes the record away under the open window, which must close instead of going
    // on with an apron that no longer exists.
    planes->GetApronData()->setApronData({});
    run(0.5f);
    EXPECT_FALSE(engine::findNode("btnRewards")) << "the apron's record has gone";
}

TEST_F(Aprons, SendBackOnlyWhatTheQuestionWasAbout) {
    look(1);
    press("pressSendBack");
    run(0.5f);
    // The question is still open and was asked about the former owner's plane. Consent to that
    // must not send the new one away.
    planes->GetApronData()->getApronData(1)->ullOwnerID = 3001;  // another friend has landed
    press("pressOk");
    run(0.5f);
    EXPECT_TRUE(allSent<Air_Request>().empty());
    EXPECT_FALSE(engine::findNode("btnRewards"));
}

TEST_F(Aprons, PutOffAPassengerAndTakeACode) {
    look(1);
    press("pressPassengerEdit");
    // The button to remove a passenger can be pressed once the list is being edited; the removal
    // itself is confirmed first.
    press("pressDel");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(asked().stRequestParam.stAirRejectApplyJoinReq.ullUid, 3001u);
    // The server answers with the whole apron, so a copy is changed and sent back, and everything
    // else in it stays the same.
    Apron changed = apron(1);
    changed.wNumber = 0;
    Air_Response left = response(AIR_REJECT_APPLY_JOIN);
    left.stResponseParam.stAirRejectApplyJoinRsp.stApron = changed;
    answer(left);
    run(0.2f);
    // Counts free seats, not passengers: with nobody aboard all six are free.
    EXPECT_TRUE(engine::findText("6/6"));
    changed.wPassward = 4711;
    Air_Response locked = response(AIR_SET_AIR_PASSWORD);
    locked.stResponseParam.stSetAirPasswordRsp.stApron = changed;
    answer(locked);
    // No time passes between the answer and this check, so the window has to show the code as soon
    // as the answer is handled.
    EXPECT_TRUE(engine::findText("4711"));
    EXPECT_FALSE(engine::findSelector("pressPCSet"));
}

// An answer about the aprons of a town that the player has left must not change those of the town on screen.
TEST_F(Aprons, KeepToTheirTown) {
    planes->sendPlaneFetchProfitReq(1);
    planes->SendPlaneFetchParkPosReq();
    // Both requests were sent from the first town, and their answers come in only after the move.
    data->setCurrentUid(friendUid);
    Air_Response paid = response(AIR_PLANE_FETCH_PROFIT);
    // Applied by mistake, this record without an owner would empty apron 1.
    paid.stResponseParam.stPlaneFetchProfitRsp = {.wPosID = 1, .stPosInfo = {.wPosID = 1}};
    answer(paid);
    EXPECT_EQ(apron(1).ullOwnerID, friendUid);
    // Likewise this empty list would bring the count from 2 down to 0.
    answer(response(AIR_PLANE_FETCH_PARK_POS));
    EXPECT_EQ(planes->GetApronData()->getApronCount(), 2);
}

TEST_F(Aprons, TellWhenThereIsNothingToCollect) {
    // A success with no profits in it. The player still gets a message, or his tap would seem to
    // have done nothing.
    answer(response(AIR_BATCH_FETCH_FLIGHT_AWARD));
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(666)));
    Air_Response paid = response(AIR_BATCH_FETCH_FLIGHT_AWARD);
    paid.stResponseParam.stBatchFetchFlightAwardRsp = {
        .bNumber = 1, .astFetchProfits = {{.wPosID = 1, .stPosInfo = {.wPosID = 1}}}};
    // The answer brings the apron's new record along, and its missing owner is what frees apron 1.
    answer(paid);
    EXPECT_EQ(apron(1).ullOwnerID, 0u);
}

// --- The player's own tours, also while he looks at a friend's.

// No question is asked here, since the buttons show their price. The next time costs more.
TEST_F(Hangar, ADoubleTapPaysOnce) {
    Air_Response allowed = response(AIR_ADD_FLIGHT_TIMES);
    allowed.stResponseParam.arm<AddFlightTimesRsp>() = {.bFlightTimes = 6, .bMaxTimes = 6};
    answer(allowed);
    planes->showTourDialog(0);
    // Ends the waiting that could swallow a tap, and takes out the requests recorded so far, so
    // that the next check sees only what comes after.
    const auto answersCome = [this] {
        SharedLayers::endWaiting();
        allSent<Air_Request>();
    };
    for (const auto& [button, command] :
         {std::pair("pressAddTimes", AIR_ADD_FLIGHT_TIMES), {"pressRefresh", AIR_REFRESH_POINT}}) {
        run(0.5f);
        // Opening a window may send requests of its own; they must not be mistaken for the
        // button's.
        answersCome();
        press(button);
        EXPECT_EQ(asked().bCommand, command);
        answersCome();
        // The second tap lands on the same spot as the first, whatever the window shows there by
        // now.
        tap(engine::lastLanding().place);
        EXPECT_TRUE(allSent<Air_Request>().empty()) << button;
        // The second button is on the map, so it is opened for the next round.
        planes->showTourMapDialog(0);
    }
}

TEST_F(Hangar, KeepsItsToursApartFromAFriends) {
    Air_Response tours = response(AIR_FETCH_FLIGHT);
    auto& list = tours.stResponseParam.arm<FetchFlightRsp>();
    list.stAirFlightList = {.wNumber = 1, .astAirFlightInfo = {{.dwAirFlightID = 1}}};
    answer(tours);
    Air_Response ready = response(AIR_PUT_PLANE);
    ready.stResponseParam.arm<PutPlaneRsp>() = {
        .stAirFlightInfo = {.dwPlaneIdx = 5, .dwAirFlightID = 1, .bNPCNumer = 1, .nPCMember = {600001}},
        .stPlane = {.dwIdx = 5, .dwID = albatross, .wLevel = 1, .bState = 2}};
    answer(ready);
    EXPECT_EQ(planes->getPlaneDataByAirFlight(1)->plane.bState, 2);

    data->setCurrentUid(friendUid);
    // This list belongs to the town on screen, now the friend's. Emptying it must leave the
    // player's own crew known.
    planes->getTourApronData()->setAirFlightList({});
    EXPECT_TRUE(planes->isCrewOfTour(600001));
    // The same answer arrives while he is away: it belongs to his own tours and must not add a
    // flight to the friend's.
    answer(ready);
    EXPECT_EQ(planes->getTourApronData()->getAirFlightCount(), 0);
    EXPECT_EQ(planes->myTours().getPlaneIdxByAirFlight(1), 5u);

    data->setCurrentUid(UserData::g_UserId);
    // Sending the request is enough to bring his own tours back on screen, from what the client
    // has kept.
    planes->SendPlaneFetchParkPosReq();
    EXPECT_EQ(planes->getTourApronData()->getAirFlightCount(), 1) << "at home again, before any answer";
}
