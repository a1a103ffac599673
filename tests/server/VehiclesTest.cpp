/*
 * Drives cars, ships and planes through what the server does with them: buying, feeding, loading,
 * tours, voyages, and stays with friends. The fixture sends requests as the player, and counts the
 * hangar and dock notices that reach him. Tests also reach into the player's state by reference,
 * to set up what would take long to earn and to read what a request has changed. Time passes in
 * two ways: adding to now moves the clock alone, so that the next request has to catch up, while
 * wait also lets due things happen. Some tests compare several runs, each with a fresh player.
 */
#include <array>

#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "Classes/funcmodules/PlaneModule/Tours.records.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/ShopModule/Shop.records.h"
#include "server/Airport.h"
#include "server/Beside.h"
#include "server/Dock.h"
#include "server/Parking.h"
#include "server/People.h"
#include "server/Sail.records.h"
#include "server/Sea.h"
#include "server/Tables.h"
#include "server/Tours.h"
#include "server/Tours.records.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;

struct ServerVehicles : AskedServer {
    int buyCar(int id) {
        return ask<Market_Request, Market_Response>(
                   MARKET_BUY,
                   [id](auto& body) {
                       body.stMarketReqParam.stMarketBuyReqParam = {
                           .iThingID = id, .iPayType = server::gold, .wThingNum = 1};
                   })
            .wResult;
    }
    // The message's number is compared first. Only when it fits is the body read as that kind of
    // answer; otherwise the command would be taken from another record.
    void told(const CSMSG& notice) override {
        hangarNotices += notice.stHead.wMsgID == Air_Response::messageId &&
                         notice.body<Air_Response>().bCommand == AIR_FETCH_GARAGE_PLANE;
        dockNotices += notice.stHead.wMsgID == Sail_Response::messageId &&
                       notice.body<Sail_Response>().bCommand == SAIL_FETCH_DOCK_SHIP;
    }
    // The type of the wish picks the arm of the request that is filled. Meant for requests that
    // have to succeed, since any result but zero fails the test.
    template <class Wish>
    void air(int command, const Wish& wish) {
        const auto fill = [&](Air_Request& body) { body.stRequestParam.template arm<Wish>() = wish; };
        EXPECT_EQ((ask<Air_Request, Air_Response>(command, fill).wResult), 0) << command;
    }
    // One that waits at the only place for tours; its number.
    uint32_t greatPlane() {
        constexpr uint16_t highest = 100;
        server::Call call = calling();
        server::addPlane(call, 120011);
        GaragePlane& hangar = server::airport(call).stPlanes;
        Plane& comet = hangar.astPlane[hangar.wNumber - 1];
        comet.wLevel = highest;
        // Set before the plane is put there, because this gives the town its one place for tours
        // without building it.
        server::besideTown(call).stTours.wNumber = 1;
        air(AIR_PUT_PLANE, PutPlaneReq{.dwPlaneIndex = comet.dwIdx});
        return comet.dwIdx;
    }
    // The gold of one tour under that look of the terminal.
    int tour(uint32_t plane, uint32_t look) {
        // The look is changed before the plane leaves, and the gold is counted after that, so that
        // the result holds what the tour brings and not what the preparations cost.
        air(AIR_CHANGE_AIR_SKIN, ChangeAirSkinReq{.dwID = look});
        air(AIR_BEGIN_FLIGHT, BeginFlightReq{.dwPlaneIndex = plane, .dwPointID = 1});
        now += 3600;
        const int before = own(server::gold);
        air(AIR_FLIGHT_AWARD, FlightAwardReq{.dwPlaneIndex = plane});
        return own(server::gold) - before;
    }

    int hangarNotices = 0, dockNotices = 0;
};

TEST_F(ServerVehicles, NeedRoomUnlessTheyAreGifts) {
    constexpr int townBus = 100012, garageIsFull = 60012;
    server::Call call = calling();
    const GarageInfo& garage = server::Garage(call).info;
    attribute(player, server::gold) = 1'000'000;
    while (garage.bNumber < garage.dwMaxNum) ASSERT_EQ(buyCar(townBus), 0);
    const int gold = own(server::gold);
    EXPECT_EQ(buyCar(townBus), garageIsFull);
    EXPECT_EQ(own(server::gold), gold);
    server::Belongings(call).add(townBus, 1);
    EXPECT_GT(garage.bNumber, garage.dwMaxNum);
    // Several buses may have come, but the list of drawings names this one once. The span ends at
    // the number in use, so unused entries aren't counted.
    EXPECT_EQ(std::ranges::count(std::span(garage.carDrawingID, garage.wCarDrawingNum), uint32_t{townBus}), 1)
        << "the first one has brought its drawing";
}

TEST_F(ServerVehicles, EarnMoreOnToursFromAFineTerminal) {
    constexpr uint32_t plain = 580001, sunny = 580003;
    const uint32_t plane = greatPlane();
    server::Call call = calling();
    server::Belongings(call).add(sunny, 1);
    const int usual = tour(plane, plain);
    // A tenth more, rounded up: a usual 101 gives (101 + 9) / 10 = 11 and so 112, a usual 100
    // gives 10 and so 110.
    EXPECT_EQ(tour(plane, sunny), usual + (usual + 9) / 10);
}

// Each return from a friend's town asks for the hangar.
TEST_F(ServerVehicles, AreToldOnceWhenTheyComeFromATour) {
    const uint32_t plane = greatPlane();
    air(AIR_BEGIN_FLIGHT, BeginFlightReq{.dwPlaneIndex = plane, .dwPointID = 1});
    // Three looks while the plane is away could each arrange a notice of its own for its return.
    for (int i = 0; i < 3; ++i) ask<Air_Request, Air_Response>(AIR_FETCH_GARAGE_PLANE, [](auto&) {});
    hangarNotices = 0;
    wait(3600);
    EXPECT_EQ(hangarNotices, 1);
}

TEST_F(ServerVehicles, GetAFriendsHelpThoughHeLeavesAtOnce) {
    constexpr uint32_t aFriendsGoods = 10;
    air(AIR_BEGIN_FLIGHT, BeginFlightReq{.dwPlaneIndex = greatPlane(), .dwPointID = 1});
    // Drops whatever was planned for later, as when the player closes the game. The help has to be
    // found by the request for the flights itself.
    due.clear();
    // After one second nothing has been loaded yet. A day later it is ten, and after another day
    // still ten, so the help comes once for a tour and not once for each look.
    for (const uint32_t later : {1, 86400, 86400}) {
        now += later;
        ask<Air_Request, Air_Response>(AIR_FETCH_FLIGHT, [](auto&) {});
        EXPECT_EQ(player.state<TourState>().astFlight[0].dwTotalLoad, later > 1 ? aFriendsGoods : 0);
    }
}

// In older towns the greatest ships may still have a crew of four.
TEST_F(ServerVehicles, LeaveThoseAshoreWhoHaveNoPlaceAboardAnyMore) {
    constexpr uint32_t greatShip = 110006;
    server::Call call = calling();
    server::Dock(call).addShip(greatShip);
    const DockShip& dock = server::Dock(call).ships();
    const auto ship = static_cast<int>(dock.astShip[dock.wNumber - 1].dwShipIdx);
    server::besideTown(call).stPorts.wNumber = 1;
    const auto putIntoPort = [ship](Sail_Request& body) { body.stRequestParam.stPutShipReq.iShipIndex = ship; };
    EXPECT_EQ((ask<Sail_Request, Sail_Response>(SAIL_PUT_SHIP, putIntoPort).wResult), 0);
    // Written after the ship has been put into port, as a crew of four is the older state to be
    // met here. portAt counts ports from one, and this list from zero, so both lines mean the same
    // port.
    player.state<SailState>().astPort[0].wNumber = 4;
    EXPECT_EQ(server::portAt(call, 1).wNumber, 3);
}

TEST_F(ServerVehicles, LearnFromAsManyPartsAsTheyAreFed) {
    constexpr int carPart = 101002, shipPart = 111002, planePart = 121002, got = 5, fed = 2;
    attribute(player, server::gold) = 100'000;
    server::Call call = calling();
    const auto parts = [&] {
        return std::array{server::Garage(call).info.astAcceInfo[1].dwCount,
                          server::Dock(call).parts().astShipPart[1].dwCount,
                          server::airport(call).stParts.astPlanePart[1].dwCount};
    };
    auto expected = parts();
    // Five are given and two eaten of each kind, so three more than before have to be there,
    // whatever the player had at the start.
    for (uint32_t& count : expected) count += got - fed;
    for (const int part : {carPart, shipPart, planePart}) server::Belongings(call).add(part, got);
    const auto feedCar = [](auto& body) {
        body.stRequestParam.stCarEatAcceReq = {.dwCarIdx = 3, .dwEatID = carPart, .dwEatNum = fed};
    };
    const auto feedShip = [](auto& body) {
        body.stRequestParam.stUpgradeShipReq = {.iShipIndex = 1,
                                                .stItem = {.iItemID = shipPart, .iItemNumber = fed}};
    };
    const auto feedPlane = [](auto& body) {
        body.stRequestParam.stUpgradePlaneReq = {.iPlaneIndex = 2,
                                                 .stItem = {.iItemID = planePart, .iItemNumber = fed}};
    };
    EXPECT_EQ((tries<Car_Request, Car_Response>(CAR_EAT_ACCE, feedCar)), 0);
    EXPECT_EQ((tries<Sail_Request, Sail_Response>(SAIL_UPGRADE_SHIP, feedShip)), 0);
    EXPECT_EQ((tries<Air_Request, Air_Response>(AIR_UPGRADE_PLANE, feedPlane)), 0);
    EXPECT_EQ(parts(), expected);
}

// A friend loads a tour, too. Whoever has chosen more than he leaves room for loads what still fits.
TEST_F(ServerVehicles, TakeAsMuchAsFits) {
    constexpr int planeIsFull = 14708, most = 40;
    const uint32_t plane = greatPlane();
    air(AIR_BEGIN_FLIGHT, BeginFlightReq{.dwPlaneIndex = plane, .dwPointID = 1});
    server::Call call = calling();
    auto& tours = player.state<TourState>();
    const int goods = server::tables().planes.getLoadItemByID(tours.astPoint[0].bGoodsType)->astItem[0].dwItemID;
    server::Belongings(call).add(goods, most);
    uint32_t& load = tours.astFlight[0].dwTotalLoad;
    const auto loadAll = [&] {
        return ask<Air_Request, Air_Response>(AIR_PLANE_LOAD_GOODS,
                                              [&](auto& body) {
                                                  body.stRequestParam.template arm<PlaneLoadGoodsReq>() = {
                                                      .dwPlaneIndex = plane, .iItemID = goods, .iItemValue = most};
                                              })
            .wResult;
    };
    // Forty are offered on top of 15, and the load ends at 35. Twenty were taken, although the
    // request named twice as many.
    load = 15;
    EXPECT_EQ(loadAll(), 0);
    EXPECT_EQ(load, 35u);
    const int left = server::Belongings(call).count(goods), diamonds = own(server::diamonds);
    // Now that nothing more fits, the request is refused as a whole and leaves the goods with him.
    EXPECT_EQ(loadAll(), planeIsFull);
    EXPECT_EQ(server::Belongings(call).count(goods), left);
    air(AIR_BUY_LOAD, BuyLoadReq{.dwPlaneIndex = plane});
    EXPECT_EQ(own(server::diamonds), diamonds - 5) << "for what was missing";
}

// One of a new player's guests has been there for long enough.
TEST_F(ServerVehicles, StayTheirTimeWhenTheOthersAreCollected) {
    const auto collectAll = [this] {
        return ask<Car_Request, Car_Response>(CAR_BATCH_CAR_FETCH_PROFIT, [](auto&) {})
            .stResponseParam.stBatchCarFetchProfitRsp.bNumber;
    };
    EXPECT_EQ(collectAll(), 1);
    // The day is added to the clock alone. One guest is ready again then, so the first round must
    // not have cleared the places of those whose time was not up.
    now += 86400;
    EXPECT_EQ(collectAll(), 1);
}

// However much a friend offers, his hearts are for what the flight has taken.
TEST_F(ServerVehicles, ThankForWhatFits) {
    constexpr int room = 30;
    const int goods = server::tables().planes.getLoadItemByID(1)->astItem[0].dwItemID;
    const auto heartsFor = [goods](int offered) {
        // A new helper for each offer, so that neither the goods of the first run nor its hearts,
        // nor the load it has brought, count in the second.
        AskingPlayer helper;
        server::Call call = helper.calling();
        server::Belongings(call).add(goods, offered);
        // Counted after the goods have been given, so the difference is what the flight has taken:
        // 30, whether 30 or 300 were offered.
        const int goodsBefore = helper.own(goods), heartsBefore = helper.own(server::hearts);
        const auto fill = [&](Air_Request& body) {
            body.stRequestParam.arm<HelpLoadReq>() = {.ullOwnerUID = server::personWithOpenId("ana")->uid,
                                                      .dwPlaneIndex = 1,
                                                      .iItemID = goods,
                                                      .iItemValue = offered};
        };
        EXPECT_EQ((helper.tries<Air_Request, Air_Response>(AIR_HELP_LOAD, fill)), 0);
        EXPECT_EQ(helper.own(goods), goodsBefore - room);
        return helper.own(server::hearts) - heartsBefore;
    };
    EXPECT_EQ(heartsFor(10 * room), heartsFor(room));
}

// What a ship can carry is worth its price up to the last level.
TEST_F(ServerVehicles, FindMoreOnceTheyCanCarryMore) {
    // Starting from zero, the first ship has to find something too, and each later level more than
    // the one before.
    int before = 0;
    for (const uint16_t level : {1, 10, 20}) {
        AskingPlayer captain;
        server::Call call = captain.calling();
        Ship& ship = *server::Dock(call).find(server::Dock(call).ships().astShip[0].dwShipIdx);
        ship.dwShipID = 110009;
        ship.wShipLevel = level;
        const auto& moored =
            captain
                .ask<Sail_Request, Sail_Response>(SAIL_SHIP_MOOR,
                                                  [&](auto& body) {
                                                      body.stRequestParam.stShipMoorReq = {
                                                          .dwShipIdx = ship.dwShipIdx,
                                                          .ullPosUid = server::personWithOpenId("ben")->uid,
                                                          .wPosID = 1};
                                                  })
                .stResponseParam.stShipMoorRsp;
        const int found = moored.stPosInfo.stShipMoorReward.astItem[0].iItemNumber;
        EXPECT_GT(found, before) << "at level " << level;
        before = found;
    }
}

// Whoever calls his ship home early, or sends a friend's away, gets what it has found by then.
TEST_F(ServerVehicles, FindForAsLongAsTheyMoor) {
    constexpr int shell = 112003;
    const auto friendsBerth = [](int quarters) {
        AskingPlayer captain;
        server::Call call = captain.calling();
        const uint32_t ship = server::Dock(call).ships().astShip[0].dwShipIdx;
        const uint64_t ben = server::personWithOpenId("ben")->uid;
        const int before = captain.own(shell);
        const MoorPos berth =
            captain
                .ask<Sail_Request, Sail_Response>(SAIL_SHIP_MOOR,
                                                  [=](auto& body) {
                                                      body.stRequestParam.stShipMoorReq = {
                                                          .dwShipIdx = ship, .ullPosUid = ben, .wPosID = 1};
                                                  })
                .stResponseParam.stShipMoorRsp.stPosInfo;
        // Divided first, so up to three seconds are lost: 3602 seconds give 900 for a quarter and
        // 3600 for all four.
        captain.wait(berth.dwLeftTime / 4 * static_cast<uint32_t>(quarters));
        const auto callHome = [=](auto& body) { body.stRequestParam.stShipBackhomeReq.dwShipIdx = ship; };
        EXPECT_EQ((captain.tries<Sail_Request, Sail_Response>(SAIL_SHIP_BACKHOME, callHome)), 0);
        // Another whole stay passes, so that finds handed out after the ship was called home, or a
        // second time, would show in the count.
        captain.wait(berth.dwLeftTime);
        return captain.own(shell) - before;
    };
    const int whole = friendsBerth(4);
    // From four on, three quarters differ from both nothing and the whole: 4 gives 3. With 1 it
    // would be 0, as after no time at all.
    EXPECT_GT(whole, 3);
    EXPECT_EQ(friendsBerth(0), 0);
    EXPECT_EQ(friendsBerth(3), whole * 3 / 4);

    server::Call call = calling();
    server::besideTown(call).stPorts.wNumber = server::besideTown(call).stBerths.wNumber = 1;
    const auto look = [this] {
        return ask<Sail_Request, Sail_Response>(SAIL_SHIP_FETCH_MOOR_POS, [](auto&) {})
            .stResponseParam.stShipFetchMoorPosRsp.stMoorPosInfo.astMoorPos[0];
    };
    look();
    wait(40);
    const MoorPos guest = look();
    ASSERT_EQ(guest.stShipMoorReward.astItem[0].iItemID, shell);
    // Three quarters of the time, rounded up: of 3602 seconds, 3602 - 900 = 2702 pass. Rounding
    // down could fall short of the third quarter.
    wait(guest.dwLeftTime - guest.dwLeftTime / 4);
    const int before = own(shell);
    const auto sendAway = [&](auto& body) { body.stRequestParam.stShipExpelReq.wPosID = guest.wPosID; };
    EXPECT_EQ((tries<Sail_Request, Sail_Response>(SAIL_SHIP_EXPEL, sendAway)), 0);
    EXPECT_EQ(own(shell) - before, guest.stShipMoorReward.astItem[0].iItemNumber * 3 / 4);
}

TEST_F(ServerVehicles, EarnAtFriendsAirportsUntilTheyAreCalledHome) {
    server::Call call = calling();
    const uint32_t plane = server::airport(call).stPlanes.astPlane[0].dwIdx;
    const auto land = [=](auto& body) {
        body.stRequestParam.stPlaneParkReq = {
            .dwPlaneIdx = plane, .ullPosUid = server::personWithOpenId("ana")->uid, .wPosID = 3};
    };
    EXPECT_EQ((tries<Air_Request, Air_Response>(AIR_PLANE_PARK, land)), 0);
    // Nothing but the clock moves, so the gold of these ten minutes has to be worked out when the
    // plane is called home.
    now += 600;
    const int gold = own(server::gold);
    const auto callHome = [=](auto& body) { body.stRequestParam.stPlaneBackhomeReq.dwPlaneIdx = plane; };
    EXPECT_EQ((tries<Air_Request, Air_Response>(AIR_PLANE_BACKHOME, callHome)), 0);
    EXPECT_GT(own(server::gold), gold);
}

// He has closed the game since his ship left, and plays when its time is over.
TEST_F(ServerVehicles, ComeHomeFromFriendsBerthsByThemselves) {
    // The call ends with this lambda, while the reference stays on the ship in the dock. Its state
    // can be read later without another request.
    const Ship& ship = [this]() -> const Ship& {
        server::Call call = calling();
        return server::Dock(call).ships().astShip[0];
    }();
    const auto toBen = [&](auto& body) {
        body.stRequestParam.stShipMoorReq = {
            .dwShipIdx = ship.dwShipIdx, .ullPosUid = server::personWithOpenId("ben")->uid, .wPosID = 1};
    };
    const auto moor = [&] {
        const auto& answer = ask<Sail_Request, Sail_Response>(SAIL_SHIP_MOOR, toBen);
        // Forgets what mooring has planned, as if the game had been closed. Without it, the way
        // home could come from there and not from the look at the berths.
        due.clear();
        return answer.stResponseParam.stShipMoorRsp.stPosInfo.dwLeftTime;
    };
    const auto lookAtBerths = [&] { ask<Sail_Request, Sail_Response>(SAIL_SHIP_FETCH_MOOR_POS, [](auto&) {}); };
    constexpr int shell = 112003;
    const int shells = own(shell);
    const uint32_t stay = moor();
    lookAtBerths();
    wait(stay);
    // When the stay is just over the ship is still away; within the next minute it is home.
    EXPECT_NE(ship.bShipState, 0);
    wait(60);
    EXPECT_EQ(ship.bShipState, 0);
    EXPECT_GT(own(shell), shells);

    moor();
    // This time the stay ends while he is away. The look itself has to bring the ship home, and
    // send one notice for it.
    now += stay + 60;
    dockNotices = 0;
    lookAtBerths();
    EXPECT_EQ(ship.bShipState, 0);
    EXPECT_EQ(dockNotices, 1) << "the game may have asked for the dock before";
}

// The game has one clock for all ports, which may be ahead of a ship by a part of a second, and asks for the last
// find only once.
TEST_F(ServerVehicles, TellTheLastFindASecondEarly) {
    enum { ship = 1 };
    server::Call call = calling();
    server::besideTown(call).stPorts.wNumber = 1;
    // Gives a copy, because its return type is deduced by value, so a part of one answer stays
    // valid through the next request.
    const auto sail = [this](int command, auto&& fill) {
        const auto& answer =
            ask<Sail_Request, Sail_Response>(command, [&](auto& body) { fill(body.stRequestParam); });
        EXPECT_EQ(answer.wResult, 0) << command;
        return answer.stResponseParam;
    };
    sail(SAIL_PUT_SHIP, [](auto& wish) { wish.stPutShipReq.iShipIndex = ship; });
    const uint32_t way = sail(SAIL_BEGIN_SAIL, [](auto& wish) {
                             wish.stBeginSailReq = {.dwShipIdx = ship, .iShippingLineID = 1};
                         }).stBeginSailRsp.stPort.dwLeftTime;
    const auto finds = [&] {
        return sail(SAIL_FETCH_SAIL_REWARD, [](auto& wish) { wish.stFetchSailRewardReq.dwShipIdx = ship; })
            .stFetchSailRewardRsp.stSailEventList.wNumber;
    };
    // With two seconds left there are three finds, and with one second left already the fourth.
    wait(way - 2);
    EXPECT_EQ(finds(), 3);
    wait(1);
    EXPECT_EQ(finds(), 4);
}
