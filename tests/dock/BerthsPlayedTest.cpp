/*
 * Sends a ship to a friend's berth through the game's managers and a running server, then waits
 * for it to return. Every step waits for the state that the server's answer brings, since requests
 * are not answered on the spot.
 */
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/player/DataManager.h"
#include "server/People.h"
#include "server/Waits.h"
#include "tests/support/ServedGame.h"

// A ship goes to a friend's berth, played against the server.
struct BerthsPlayed : ServedGame {
    BerthsPlayed() { enterTown(); }
    // Undoes the faster pace that the test sets, which would otherwise outlast it.
    ~BerthsPlayed() override { server::hurry(1); }

    int stateOfShip(uint32_t number) const { return ships.getShipByIdx(number)->bShipState; }

    MoorMgr* const berths = MoorMgr::GetInstance();
    const SailData& ships = *SailMgr::getInstance()->getSailData();
    const uint64_t ana = server::personWithOpenId("ana")->uid;
};

TEST_F(BerthsPlayed, AShipComesHomeByItself) {
    // The ships and the moorings left must both have arrived before they can be compared.
    until([this] { return ships.getShipNum() == 2 && berths->GetMoorTimes().left; });
    const int times = berths->GetMoorTimes().left;
    server::hurry(3600);
    FriendsMgr::GetInstance()->VisitFriends(ana);
    until([this] { return DataManager::getInstance()->getCurrentUid() == ana; });
    run(2);
    berths->SendMoorReq({.ship = 1, .owner = ana, .berth = 1});
    berths->SendMoorReq({.ship = 1, .owner = ana, .berth = 1});  // pressed twice
    until([this] { return stateOfShip(1) == SHIP_MOORED; });
    // The repeated request must not use up a second mooring.
    EXPECT_EQ(berths->GetMoorTimes().left, times - 1);
    EXPECT_EQ(berths->GetMoorData()->GetMoorDataByMoorID(1)->moorInfo.dwShipIdx, 1u);
    until([this] { return stateOfShip(1) == SHIP_IN_DOCK; }, 60);
    run(0.5f);
    EXPECT_EQ(berths->GetMoorData()->GetMoorDataByMoorID(1)->moorInfo.dwShipIdx, 0u) << "he can send another one";
}
