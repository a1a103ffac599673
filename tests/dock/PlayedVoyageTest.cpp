/*
 * Plays whole voyages against a running game server instead of composed answers: requests go out
 * through the managers, and the tests wait until the data shows their effect. The fixture enters
 * the town, builds a port, finishes it at once and puts a ship in it. Each step waits for the one
 * before, because the next request needs its result. Time really runs here, so waits have limits
 * in seconds.
 */
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/player/DataManager.h"
#include "idstorage/IDStorageMgr.h"
#include "platform/PlatformBridge.h"
#include "protocol/town/Accelerate.records.h"
#include "server/People.h"
#include "tests/support/ServedGame.h"

using namespace PelkoProtocol;

struct PlayedVoyage : ServedGame {
    static constexpr uint32_t ship = 1;

    PlayedVoyage() {
        // The port is built and then hurried; only when it counts as empty can it take the ship.
        // Every test thus starts with ship 1 in port 1.
        enterTown();
        until([this] { return data->getShipNum() > 1; });
        sail->sendBuildPortReq(1);
        until([this] { return data->getPortDataByID(1); });
        MapItemMgr::getInstance()->sendBuildingAccelerateRequest(1, ACCELERATE_PORT);
        until([this] { return data->getEmptyPortNum() == 1; });
        sail->sendSetShipToPortReq(ship);
        untilShipIs(SHIP_IN_PORT);
    }
    // Reads the state that the port knows, not the one in the dock's list. Port 1 must already be
    // there, since it is used without a check.
    void untilShipIs(int state, float seconds = 20) {
        until([&] { return data->getPortDataByID(1)->portInfo.stShip.bShipState == state; }, seconds);
    }
    UserData* user() { return DataManager::getInstance()->getUserData(); }

    SailMgr* const sail = SailMgr::getInstance();
    SailData* const data = sail->getSailData();
};

TEST_F(PlayedVoyage, BringsHomeWhatItFound) {
    const std::vector<int> free = sail->getFreeNpcs(1);
    ASSERT_FALSE(free.empty());
    sail->sendSelectNpcReq(ship, {free[0]});
    until([this] { return data->getPortDataByID(1)->portInfo.wNumber == 1; });
    // Read before the departure, because the voyage costs 10 at its start.
    const int gold = user()->getGoldCoin();
    sail->sendBeginSailReq(ship, 1);
    untilShipIs(SHIP_SAILING);
    EXPECT_EQ(user()->getGoldCoin(), gold - 10);
    // Must change nothing: the ship still has to come back, and the sum below leaves room for one
    // reward only.
    sail->sendSailAwardReq(ship);  // too early
    run(1);
    untilShipIs(SHIP_BACK, 25);
    sail->sendSailAwardReq(ship);
    untilShipIs(SHIP_IN_PORT);
    // The ship's state may arrive before the gold and the things, so they get another second.
    run(1);
    EXPECT_EQ(user()->getGoldCoin(), gold - 10 + 17) << "with what the crew adds";
    EXPECT_GT(user()->getSailValue(), 0);
    const auto* chips = IDStorageMgr::GetInstance();
    EXPECT_EQ(chips->getItemNumByID(112001) + chips->getItemNumByID(112003), 2 + 4);

    // Only now does the ship leave the port, which becomes empty again, while the ship itself is
    // back in the dock.
    sail->sendBackShipFromPortReq(ship);
    until([this] { return data->getEmptyPortNum() == 1; });
    EXPECT_EQ(data->getShipByIdx(ship)->bShipState, SHIP_IN_DOCK);
}

TEST_F(PlayedVoyage, GoesOnWhileThePlayerIsAway) {
    // Leaves without a crew, which a voyage doesn't need.
    sail->sendBeginSailReq(ship, 1);
    untilShipIs(SHIP_SAILING);
    Game::getInstance()->logoutKondel();
    run(5);
    // Logging out clears the player's data, so what is found after the login has come from the
    // server.
    EXPECT_EQ(data->getShipNum(), 0);
    Ovo_LumoLogin();
    until([this] { return data->getPortDataByID(1) && data->getShipNum(); });
    EXPECT_EQ(data->getShipByIdx(ship)->bShipState, SHIP_SAILING);
    // The seconds spent away count for the voyage, so the time left must have gone down.
    EXPECT_LT(data->getPortDataByID(1)->portInfo.dwLeftTime, 16u);
    untilShipIs(SHIP_BACK);
    EXPECT_EQ(data->getShipByIdx(ship)->bShipState, SHIP_BACK);
}

TEST_F(PlayedVoyage, FriendsTakeThePlayerAlongOnceADay) {
    const uint64_t ben = server::personWithOpenId("ben")->uid;
    FriendsMgr* friends = FriendsMgr::GetInstance();
    // Sent from home with the right code, so only the missing visit can be the reason for the
    // refusal.
    sail->SendApplySailRequest(1, ben, 1234);
    run(1);
    EXPECT_EQ(user()->getSailValue(), 0) << "only who is there can come aboard";

    friends->VisitFriends(ben);
    // Waits for both, since port 1 has to be the friend's before it is read below.
    until([this] { return !DataManager::getInstance()->isAtHome() && data->getPortDataByID(1); });
    run(3);
    const int left = user()->getLeftSailTimes();
    const auto visitor = [this] { return data->getPortDataByID(1)->portInfo.ullUidVisitor; };
    sail->SendApplySailRequest(1, ben, 7);
    run(1);
    EXPECT_EQ(visitor(), 0u) << "a wrong code";
    sail->SendApplySailRequest(1, ben, 1234);
    until([&] { return visitor() == UserData::g_UserId; });
    EXPECT_EQ(user()->getLeftSailTimes(), left - 1);
    EXPECT_TRUE(sail->isOnOtherShip(2));
    // The code is right, but the player is already aboard in port 1. A second ship must not take
    // another of his times.
    sail->SendApplySailRequest(2, ben, 1234);
    run(1);
    EXPECT_EQ(user()->getLeftSailTimes(), left - 1);
    // The friend's ports are kept apart from the player's own, which therefore survive the visit.
    EXPECT_EQ(data->getMyPortsData().size(), 1u) << "the own ports are still known";
}
