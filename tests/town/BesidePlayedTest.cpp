#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MoorItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/player/CityData.h"
#include "data/player/DataManager.h"
#include "platform/PlatformBridge.h"
#include "protocol/town/Accelerate.records.h"
#include "server/Attributes.h"
#include "tests/support/ServedGame.h"

using namespace PelkoProtocol;

// What a new player builds beside his land, played against the server.
struct BesidePlayed : ServedGame {
    BesidePlayed() {
        enterTown();
        untilAllStands();
    }
    void untilAllStands() {
        until([this] { return lots->items().size() > 4 && !ports->items().empty() && !gates->items().empty(); });
        run(1);
    }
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
    EXPECT_LT(this->gold(), gold);
    EXPECT_EQ(port(1), PORT_LOCKED) << "its island isn't discovered";
    MapItemMgr::getInstance()->sendBuildingAccelerateRequest(1, ACCELERATE_PORT);
    until([this] { return port(0) == PORT_READY; }, atOnce);

    EXPECT_EQ(berths->items()[1]->getMoorStatus(), MOOR_CAN_OPEN) << "now that there is a port";
    MoorMgr::GetInstance()->SendExpandReq(1);
    until([this] { return berths->items()[1]->getMoorStatus() == MOOR_BUILDING; });
    MapItemMgr::getInstance()->sendBuildingAccelerateRequest(1, ACCELERATE_BERTH);
    until([this] { return berths->items()[1]->getMoorStatus() == MOOR_EMPTY; }, atOnce);

    town.change([](server::Call& call) { server::addToAttribute(call, server::level, 6); });
    MallDataMgr::getInstance()->sendOpenMallReq(1);
    until([this] { return gates->items()[0]->getMallItemState() == MALL_BUILDING; });
    MapItemMgr::getInstance()->sendBuildingAccelerateRequest(1, ACCELERATE_MALL);
    until([this] { return gates->items()[0]->getMallItemState() == MALL_IS_OPEN; }, atOnce);

    ParkingMgr::getInstance()->getHandler()->SendCarExpandParkingLotRequest();
    until([this] { return lots->items()[4]->getParkingStatus() == PARKING_BUILDING; });
    MapItemMgr::getInstance()->sendBuildingAccelerateRequest(4, ACCELERATE_PARKING_LOT);
    until([this] { return lots->items()[4]->getParkingStatus() > PARKING_BUILDING; }, atOnce);

    Game::getInstance()->logoutKondel();
    run(1);
    EXPECT_TRUE(lots->items().empty());
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    untilAllStands();
    EXPECT_EQ(port(0), PORT_READY);
    EXPECT_EQ(gates->items()[0]->getMallItemState(), MALL_IS_OPEN);
    EXPECT_GT(lots->items()[4]->getParkingStatus(), PARKING_BUILDING);
}
