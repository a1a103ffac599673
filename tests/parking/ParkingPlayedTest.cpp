#include "Classes/framework/Game.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "data/player/DataManager.h"
#include "platform/PlatformBridge.h"
#include "tests/support/ServedGame.h"

// Cars of the player and his neighbours, played against the server.
struct ParkingPlayed : ServedGame {
    static constexpr uint64_t ana = 2003;

    ParkingPlayed() {
        enterTown();
        until([this] { return lots->items().size() > 4; });
    }
    void visit(uint64_t uid) {
        FriendsMgr::GetInstance()->VisitFriends(uid);
        until([uid] { return DataManager::getInstance()->getCurrentUid() == uid; });
        until([this] { return !lots->items().empty(); });
        run(2);
    }
    ParkingStatus status(size_t i) { return lots->items()[i]->getParkingStatus(); }
    static int gold() { return DataManager::getInstance()->getUserData()->getGoldCoin(); }

    ParkingItemMgr* const lots = ParkingItemMgr::getInstance();
    ParkingHandler* const handler = ParkingMgr::getInstance()->getHandler();
};

TEST_F(ParkingPlayed, GuestsComeEarnAndGo) {
    EXPECT_EQ(status(0), PARKING_EARNING);
    EXPECT_EQ(status(1), PARKING_OPEN_TO_THIEVES);
    int before = gold();
    handler->SendCarFetchProfitRequest(1);
    until([this] { return status(1) == PARKING_EMPTY; });
    EXPECT_GT(gold(), before);
    handler->SendCarExpelRequest(0);
    until([this] { return status(0) == PARKING_EMPTY; });
    until([this] { return status(0) == PARKING_EARNING; }, 40);  // the next one comes by itself
    until([this] { return status(0) == PARKING_OPEN_TO_THIEVES; }, 120);
    before = gold();
    handler->SendBatchCarFetchProfitRequest();
    until([this] { return status(0) == PARKING_EMPTY; });
    EXPECT_GT(gold(), before);
}

TEST_F(ParkingPlayed, ACarEarnsAtAFriends) {
    visit(ana);
    const int theftsLeft = DataManager::getInstance()->getUserData()->getCarStealLeftTimes();
    int before = gold();
    handler->SendStealParkGoldRequest(ana, 2);
    until([&] { return DataManager::getInstance()->getUserData()->getCarStealLeftTimes() == theftsLeft - 1; });
    EXPECT_GT(gold(), before);

    handler->SendCarParkRequest(ana, 2, 3);
    until([this] { return status(3) == PARKING_EARNING; });
    run(30);
    handler->SendCarBackhomeRequest(2);
    until([this] { return status(3) == PARKING_EMPTY; });

    // The next time it stays there while the player is away. It comes home by itself, with all it has earned.
    handler->SendCarParkRequest(ana, 2, 3);
    until([this] { return status(3) == PARKING_EARNING; });
    before = gold();
    Game::getInstance()->logoutKondel();
    EXPECT_TRUE(ParkingMgr::getInstance()->getParkingData()->getParkingInfo().empty())
        << "and no reminder of them";
    run(120);
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    until([&] { return gold() >= before + 40; });
}
