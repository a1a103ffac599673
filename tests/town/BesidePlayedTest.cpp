/*
 * Plays the client against the served town and watches what stands beside it: lots, ports, berths,
 * malls, a ship and a plane. Requests leave through the managers, and `until` waits for the answer
 * to show in the items. The first fixture orders and hurries buildings, then logs in again to see
 * that the server kept them. The second prepares a plane and a port on the server, logs in to
 * fetch them and sends both vehicles off, so that the balloons after their return can be compared
 * with those after a fresh login.
 */
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MoorItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MapItemModule/TourItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/player/CityData.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "platform/PlatformBridge.h"
#include "protocol/town/Accelerate.records.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Days.h"
#include "tests/support/ServedGame.h"

using namespace PelkoProtocol;

// What a new player builds beside his land, played against the server.
struct BesidePlayed : ServedGame {
    BesidePlayed() {
        enterTown();
        untilAllStands();
    }
    void untilAllStands() {
        // More than four lots, because the tests reach for `items()[4]`.
        until([this] { return lots->items().size() > 4 && !ports->items().empty() && !gates->items().empty(); });
        run(1);
    }
    // Counts from 0, while the requests count ports from 1: `sendBuildPortReq(1)` changes
    // `port(0)`.
    PortItemStatus port(size_t i) { return ports->items()[i]->getPortStatus(); }
    static int gold() { return DataManager::getInstance()->getUserData()->getGoldCoin(); }

    ParkingItemMgr* const lots = ParkingItemMgr::getInstance();
    SailItemMgr* const ports = SailItemMgr::getInstance();
    MoorItemMgr* const berths = MoorItemMgr::getInstance();
    MallEntryItemMgr* const gates = MallEntryItemMgr::getInstance();
};

TEST_F(BesidePlayed, WhatIsBuiltStaysBuilt) {
    constexpr float atOnce = 3;  // before it would be finished by itself
    EXPECT_EQ(lots->items()[0]->getParkingStatus(), PARKING_EARNING) << "a neighbour's car";
    EXPECT_EQ(lots->items()[4]->getParkingStatus(), PARKING_CAN_OPEN);
    EXPECT_EQ(port(0), PORT_CAN_OPEN);
    const int gold = this->gold();
    SailMgr::getInstance()->sendBuildPortReq(1);
    until([this] { return port(0) == PORT_BUILDING; });
    // `this->` is needed because the local `gold`, the amount before the order, hides the method.
    EXPECT_LT(this->gold(), gold);
    EXPECT_EQ(port(1), PORT_LOCKED) << "its island isn't discovered";
    MapItemMgr::getInstance()->sendBuildingAccelerateRequest(1, ACCELERATE_PORT);
    until([this] { return port(0) == PORT_READY; }, atOnce);

    EXPECT_EQ(berths->items()[1]->getMoorStatus(), MOOR_CAN_OPEN) << "now that there is a port";
    MoorMgr::GetInstance()->SendExpandReq(1);
    until([this] { return berths->items()[1]->getMoorStatus() == MOOR_BUILDING; });
    // Berth 1 is `items()[1]`, since a tower takes place 0 in that list.
    MapItemMgr::getInstance()->sendBuildingAccelerateRequest(1, ACCELERATE_BERTH);
    until([this] { return berths->items()[1]->getMoorStatus() == MOOR_EMPTY; }, atOnce);

    town.change([](server::Call& call) { server::addToAttribute(call, server::level, 6); });
    MallDataMgr::getInstance()->sendOpenMallReq(1);
    until([this] { return gates->items()[0]->getMallItemState() == MALL_BUILDING; });
    MapItemMgr::getInstance()->sendBuildingAccelerateRequest(1, ACCELERATE_MALL);
    until([this] { return gates->items()[0]->getMallItemState() == MALL_IS_OPEN; }, atOnce);

    ParkingMgr::getInstance()->getHandler()->SendCarExpandParkingLotRequest();
    until([this] { return lots->items()[4]->getParkingStatus() == PARKING_BUILDING; });
    // Lots are counted from 0 in this request, unlike ports and malls: 4 means `items()[4]`, the
    // fifth lot.
    MapItemMgr::getInstance()->sendBuildingAccelerateRequest(4, ACCELERATE_PARKING_LOT);
    until([this] { return lots->items()[4]->getParkingStatus() > PARKING_BUILDING; }, atOnce);

    Game::getInstance()->logoutKondel();
    run(1);
    // With the old items gone, the states checked after the login can't be left over from before
    // it.
    EXPECT_TRUE(lots->items().empty());
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    untilAllStands();
    EXPECT_EQ(port(0), PORT_READY);
    EXPECT_EQ(gates->items()[0]->getMallItemState(), MALL_IS_OPEN);
    EXPECT_GT(lots->items()[4]->getParkingStatus(), PARKING_BUILDING);
}

// A ship at sea and a plane on tour. Both have left after the login, which asks for everything.
struct BesideUnderWay : BesidePlayed {
    static constexpr uint32_t ship = 1;

    // The order matters: the server's records change first, the new login fetches them, and then
    // plane and ship are put in place and sent off. Each `until` holds back the next request until
    // the client knows the result of the last one.
    BesideUnderWay() {
        uint32_t plane = 0;
        town.change([&plane](server::Call& call) {
            constexpr uint16_t highest = 100;
            addToAttribute(call, server::level, 29);
            server::addPlane(call, 120011);
            GaragePlane& hangar = server::airport(call).stPlanes;
            // The plane just added is the last in the hangar, at `wNumber - 1`. The requests below
            // name it by its `dwIdx`, not by the 120011 it was added with.
            hangar.astPlane[hangar.wNumber - 1].wLevel = highest;
            plane = hangar.astPlane[hangar.wNumber - 1].dwIdx;
            // Raising the counts to 1 puts one tour and one port into the lists without any
            // building time to wait for.
            server::besideTown(call).stTours.wNumber = server::besideTown(call).stPorts.wNumber = 1;
            server::takeDailyRewards(call);
        });
        logInAgain();
        untilAllStands();
        auto* const planes = PlaneMgr::getInstance();
        auto* const ships = SailMgr::getInstance();
        // Copies `plane`, so it has to be made after the change above has filled that in. While
        // the hangar doesn't hold the plane yet, the answer is false and the waiting goes on.
        const auto planeIs = [=](int state) {
            const Plane* const found = planes->GetMyHangarDataByPlaneIndex(static_cast<int>(plane));
            return found && found->bState == state;
        };
        until([=] { return planeIs(0) && ships->getSailData()->getEmptyPortNum() == 1; });
        planes->sendPutPlaneReq(static_cast<int>(plane));
        ships->sendSetShipToPortReq(ship);
        until([=, this] { return planeIs(2) && port(0) == PORT_READY; });
        planes->sendBeginFlightReq(static_cast<int>(plane), 1);
        ships->sendBeginSailReq(ship, 1);
        until([=] {
            return planeIs(3) && SailMgr::getInstance()->getSailData()->getPortDataByID(1)->portInfo.dwLeftTime;
        });
    }
    // The pictures in those over the ports and the terminal. They hide from who only looks on.
    std::vector<std::string> balloons() {
        tap(engine::Point{430, 610});
        run(1);
        std::vector<std::string> pictures;
        // Ports come before tours in both lists that are compared, so the order of the pictures
        // counts too.
        for (const auto& item : ports->items()) see(*item->getItemImage(), false, pictures);
        for (const auto& item : TourItemMgr::getInstance()->items()) see(*item->getItemImage(), false, pictures);
        return pictures;
    }
    void expectWhatANewLoginShows() {
        const auto shown = balloons();
        // Without this count, two empty lists would be equal and the comparison below would pass
        // with no balloon at all.
        EXPECT_EQ(shown.size(), 4) << "two, each with its tail";
        logInAgain();
        untilAllStands();
        EXPECT_EQ(shown, balloons());
    }

private:
    // Walks the tree depth first. A hidden node ends its branch, so visible children of a hidden
    // balloon don't count. Being in a balloon is passed down by value: it holds for what is below
    // a `TopTip`, not for its siblings.
    static void see(engine::Node& node, bool isInBalloon, std::vector<std::string>& pictures) {
        if (!node.visible()) return;
        isInBalloon = isInBalloon || dynamic_cast<TopTip*>(&node);
        const auto* const sprite = dynamic_cast<engine::Sprite*>(&node);
        if (isInBalloon && sprite && sprite->texture()) pictures.push_back(sprite->texture()->path());
        for (const auto& child : node.children()) see(*child, isInBalloon, pictures);
    }
};

TEST_F(BesideUnderWay, CallsThePlayerWhenItIsBack) {
    // Played through second by second, so the client's own countdowns have to bring both back.
    run(320);
    expectWhatANewLoginShows();
}

TEST_F(BesideUnderWay, CallsThePlayerAfterTheMachineHasSlept) {
    constexpr int64_t anHour = 3'600'000;
    // The clock jumps the whole hour, 3,600,000 milliseconds, in one step, and only five seconds
    // are played afterwards. Countdowns that merely add up the time played would still show both
    // under way.
    engine::Clock::advance(anHour);
    run(5);
    expectWhatANewLoginShows();
}
