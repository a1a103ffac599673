/*
 * Checks the sums that a parked car brings, and then how the handler's answers change the lots of
 * the town on screen. The player is put into a town with visit(), a request may be sent, and a
 * made-up answer follows; whether it applies depends on the town he is in by then. Windows are
 * tested the same way, by changing the lot behind them and letting a second pass or an answer come
 * in.
 */
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "rules/CarIncome.h"
#include "tests/parking/GarageFixture.h"

using namespace PelkoProtocol;

TEST(CarIncome, CountsWholeMinutesAndQuarters) {
    const tagCarLevel level{.dwGoldRate = 15000, .dwHeartRate = 5000, .dwExpRate = 100};
    // Started minutes and quarters don't count: 1859 seconds are 30 minutes and 2 quarters. Rates
    // are in ten-thousandths, so gold is 30 * 15000 / 10000 = 45 and hearts are 2 * 5000 / 10000 =
    // 1. The experience is a small fraction and still gives 1.
    const CarIncome income(level, 1859);  // 30 minutes, 2 quarters
    EXPECT_EQ(income.gold, 45);
    EXPECT_EQ(income.experience, 1) << "rounded up";
    EXPECT_EQ(income.hearts, 1);
    EXPECT_EQ(CarIncome(level, 59).gold, 0);

    const tagParkingLot_Client lot{.dwGoldPercent = 50, .dwHeartPercent = 100};
    // Half of 45 is 22.5 and becomes 23. The lot names no percentage for experience, so that share
    // is 0, and without a lot there is no share.
    EXPECT_EQ(income.shareOf(&lot).gold, 23);
    EXPECT_EQ(income.shareOf(&lot).experience, 0);
    EXPECT_EQ(income.shareOf(nullptr).gold, 0);

    tagParkingLotClothes_Client skin{.dwAttrNum = 1};
    // This attribute adds 20 percent to the gold and nothing to the hearts: 20.2 of 101 is rounded
    // up to 21.
    skin.astAttr[0] = {16, 20};
    EXPECT_EQ(CarIncome(101, 5, 5).bonusOf(&skin).gold, 21);
    EXPECT_EQ(CarIncome(101, 5, 5).bonusOf(&skin).hearts, 0);

    Parkinglot robbed{.wStealNum = 2};
    robbed.astStealInfo[0].dwPercent = 1000;
    robbed.astStealInfo[1].dwPercent = 500;
    // Each theft is rounded down by itself: 10 percent of 119 is 11 and 5 percent is 5, together
    // 16. Taking 15 percent at once would give 17.
    EXPECT_EQ(stolenOf(119, robbed), 11 + 5);
}

// The answers that change the lots of the town on screen.
struct Lots : GarageFixture {
    // Four lots, of which number 1 is taken. The member parked is initialised before this body
    // runs, although it is declared further down.
    Lots() {
        ParkinglotInfo lots{.dwNumber = 4};
        lots.astParkinglot[1] = parked;
        parking->getParkingData()->setParkingInfo(lots);
        allSent<Car_Request>();
    }
    const Parkinglot& lot(int i) { return *parking->getParkingData()->getParkingInfoByID(i); }
    // Like done() in the garage's tests, but it returns the answer and takes a result, where
    // anything but 0 is a refusal.
    template <class Body>
    static Car_Response response(int command, Body CarResponseParam::*arm, const Body& body, uint16_t result = 0) {
        Car_Response response;
        response.wResult = result;
        response.bCommand = static_cast<uint8_t>(command);
        response.stResponseParam.*arm = body;
        return response;
    }

    const Parkinglot parked{
        .dwCarIdx = 1, .dwCarID = ladybird, .ullOwnerID = friendUid, .dwLeftTime = 2, .dwProtectTime = 2};
    ParkingHandler* const handler = parking->getHandler();
};

TEST_F(Lots, AnAnswerChangesOnlyTheTownItWasAskedIn) {
    visit(friendUid);
    handler->SendCarParkRequest(friendUid, 5, 2);
    const CarParkRsp done{.ullLotUid = friendUid,
                          .wLotID = 2,
                          .stLotInfo = {.dwCarIdx = 5, .dwCarID = van, .ullOwnerID = ownUid, .dwLeftTime = 60},
                          .iRemParkTimes = 3};
    answer(response(CAR_PARK, &CarResponseParam::stCarParkRsp, done));
    EXPECT_EQ(lot(2).dwCarID, van);
    EXPECT_EQ(user->getLeftParkingTimes(), 3);

    visit(ownUid);
    // The answer comes after he has gone home, so its lot belongs to a town that is no longer on
    // screen. The lots must stay as they are, while the remaining times, 0 in this answer, belong
    // to the player and are taken over.
    answer(response(CAR_PARK, &CarResponseParam::stCarParkRsp, {.ullLotUid = friendUid, .wLotID = 3}));
    EXPECT_EQ(user->getLeftParkingTimes(), 0) << "the times count everywhere";
    EXPECT_EQ(lot(2).dwCarID, van);

    // A neighbour parks at home while the player is away.
    visit(friendUid);
    // The answer carries an empty list; if it were taken for the friend's town, the four lots
    // would be gone.
    answer(response(CAR_FETCH_PARKINGLOT, &CarResponseParam::stCarFetchParkinglotRsp, {}));
    EXPECT_EQ(parking->getParkingData()->getParkingInfo().size(), 4u);
}

TEST_F(Lots, ATimeThatWasBoughtForACarParksIt) {
    // The purchase was made in order to park car 5 in lot 2, so its success must send a second
    // request for that car and lot.
    const CarAddParkingTimesRsp bought{.bParkingTimes = 10, .bMaxTimes = 11, .iCarIndex = 5, .iLotIndex = 2};
    visit(friendUid);
    handler->SendAddParkingTimesRequest(5, 2);
    answer(response(CAR_ADD_PARKING_TIMES, &CarResponseParam::stCarAddParkingTimesRsp, bought));
    const std::vector<Car_Request> requests = allSent<Car_Request>();
    // An ASSERT, because the next line takes the second element.
    ASSERT_EQ(requests.size(), 2u);
    const Car_Request& park = requests[1];
    EXPECT_EQ(park.bCommand, CAR_PARK);
    EXPECT_EQ(park.stRequestParam.stCarParkReq.ullLotUid, friendUid);
    EXPECT_EQ(park.stRequestParam.stCarParkReq.wLotID, 2);

    handler->SendAddParkingTimesRequest(5, 2);
    // He has moved on between the purchase and its answer. Lot 2 would now mean a lot in another
    // town, so the parking is dropped.
    visit(2004);  // where that lot may be another's
    answer(response(CAR_ADD_PARKING_TIMES, &CarResponseParam::stCarAddParkingTimesRsp, bought));
    EXPECT_EQ(allSent<Car_Request>().size(), 1u) << "only the purchase";
}

TEST_F(Lots, ARefusalMayTellHowTheLotStandsNow) {
    visit(friendUid);
    const CarParkRsp late{.ullLotUid = friendUid, .wLotID = 1, .stLotInfo = {.dwCarID = van, .ullOwnerID = 9}};
    // With result 1 the lot information in the answer is ignored. With the result of the next
    // answer it replaces the lot, which then shows the owner 9 who came first.
    answer(response(CAR_PARK, &CarResponseParam::stCarParkRsp, late, 1));
    EXPECT_EQ(lot(1).ullOwnerID, friendUid);
    answer(response(CAR_PARK, &CarResponseParam::stCarParkRsp, late, 13119));
    EXPECT_EQ(lot(1).ullOwnerID, 9u);
}

TEST_F(Lots, TheWindowFollowsItsCar) {
    parking->showParkingInfoDialog(1);
    run(0.5f);
    EXPECT_TRUE(engine::findNode("home"));
    EXPECT_FALSE(engine::findNode("btnGet"));

    auto& data = *parking->getParkingData()->getParkingInfoByID(1);
    // The times are set by hand, and secondPassed() makes the window look again. With time left,
    // the car is on its way to its income; at 0 it is done but protected, and once the protection
    // is at 0 too, it is open to thieves.
    data.dwLeftTime = 0;
    parking->secondPassed(1);
    EXPECT_TRUE(engine::findNode("parkDone_protect"));
    EXPECT_TRUE(engine::findNode("btnGet"));
    data.dwProtectTime = 0;
    parking->secondPassed(1);
    EXPECT_TRUE(engine::findNode("parkDone_steal"));
    EXPECT_FALSE(engine::findNode("btnSteal")) << "at home";

    // The list is made anew, as after another login.
    ParkinglotInfo lots{.dwNumber = 16};
    // The lot has to be copied before the new list is set, since data refers into the old one. The
    // window must find its car again by the lot's number and not hold on to the old entry.
    lots.astParkinglot[1] = data;
    parking->getParkingData()->setParkingInfo(lots);
    parking->updateParkingItems(true, 0);
    EXPECT_TRUE(engine::findNode("parkDone_steal"));
    parking->getParkingData()->lotOwnerFinishPark(1);
    parking->updateParkingItems(true, 0);
    run(0.5f);
    EXPECT_FALSE(engine::findNode("parkDone_steal")) << "the car has gone";
}

// He calls his car home, but its host has just sent it away.
TEST_F(Lots, ACarThatHasLeftMeanwhileLeavesTheWindow) {
    visit(friendUid);
    auto& data = *parking->getParkingData()->getParkingInfoByID(1);
    data.ullOwnerID = ownUid;
    data.dwLeftTime = 60;
    parking->getParkingData()->getParkingInfoByID(2)->ullOwnerID = ownUid;
    parking->getParkingData()->getParkingInfoByID(2)->dwCarIdx = 7;
    parking->showParkingInfoDialog(1);
    run(0.5f);
    // This answer is about lot 2, so it empties that lot and leaves the window of lot 1 open;
    // otherwise there would be no pressGetBack to press below.
    answer(
        response(CAR_BACKHOME, &CarResponseParam::stCarBackhomeRsp, {.wLotID = 2, .stLotInfo = {.dwCarIdx = 7}}));
    run(0.5f);
    EXPECT_EQ(lot(2).ullOwnerID, 0u) << "another one comes home by itself";
    press("pressGetBack");
    // The answer names the lot but no car, since it had left already. That still has to empty the
    // lot and close the window.
    answer(response(CAR_BACKHOME, &CarResponseParam::stCarBackhomeRsp, {.wLotID = 1}));
    run(0.5f);
    EXPECT_FALSE(engine::findNode("btnGetBack"));
    EXPECT_EQ(lot(1).ullOwnerID, 0u);
}

TEST_F(Lots, OneRobsAFriendOnce) {
    visit(friendUid);
    auto& data = *parking->getParkingData()->getParkingInfoByID(1);
    data.ullOwnerID = 9;
    // With both times at 0 the car of owner 9 is open to thieves, so the window offers the
    // robbery.
    data.dwLeftTime = data.dwProtectTime = 0;
    parking->showParkingInfoDialog(1);
    run(0.5f);
    EXPECT_EQ(user->getCarStealLeftTimes(), 0) << "he can still ask: the answer tells why not";
    press("pressSteal");
    EXPECT_EQ(sent<Car_Request>().stRequestParam.stCarStealFeeReq.ullLotUid, friendUid);
    CarStealFeeRsp stolen{.wLotID = 1, .stParkinglot = data, .dwStealFee = 12};
    // The answer brings the lot with the player's own theft in it. From that entry the window
    // knows that he has had his share and takes the button away.
    stolen.stParkinglot.wStealNum = 1;
    stolen.stParkinglot.astStealInfo[0] = {.ullUid = ownUid, .dwPercent = 1000, .bSeg = 1};
    answer(response(CAR_STEAL_FEE, &CarResponseParam::stCarStealFeeRsp, stolen));
    run(0.5f);
    EXPECT_TRUE(engine::findText("+12"));
    EXPECT_TRUE(engine::findNode("infoStolen"));
    EXPECT_FALSE(engine::findNode("btnSteal"));
}
