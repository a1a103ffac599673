/*
 * Trades are played through against a running server: the client sends a request, until() waits
 * for the stall to change, and then gold and storage are compared with what they were before.
 */
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "data/player/DataManager.h"
#include "server/People.h"
#include "server/Stall.h"
#include "tests/support/ServedGame.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

// Against the town server, where neighbours trade, too.
struct PlayedTrade : ServedGame {
    // Stall and storage arrive after the town does, and the tests read both at once.
    PlayedTrade() {
        enterTown();
        until([this] { return own().wSlotNumber > 0 && storage->GetHaveStorageDataFlag(); });
    }
    const Stall& own() { return trade->getTradeData()->getTradeData(); }
    const Stall& visited() { return trade->getTradeData()->getFriendTradeData(); }
    int gold() { return data->getUserData()->getGoldCoin(); }

    DataManager* data = DataManager::getInstance();
    TradeMgr* trade = TradeMgr::GetInstance();
    StorageMgr* storage = StorageMgr::GetInstance();
};

TEST_F(PlayedTrade, NeighboursBuyTheCheapestFirst) {
    const int had = gold(), stored = storage->getMetarialNumByID(wheat), places = own().wSlotNumber;
    ASSERT_GT(places, 1);
    trade->RequestOnShelf(wheat, 0, 5, 13, 0);
    trade->RequestOnShelf(wheat, 0, 2, 11, 0);
    // This one is refused, so two offers remain and 5 + 2 = 7 wheat leave the storage.
    trade->RequestOnShelf(wheat, 0, 1, 10, 0);  // below the lowest price
    until([this] { return own().dwNumber == 2; });
    run(1);
    EXPECT_EQ(storage->getMetarialNumByID(wheat), stored - 7);
    // A neighbour takes the 2 at 11 and leaves the 5 at 13, which brings 22 gold.
    until([this] { return own().dwNumber == 1; }, 45);
    run(1);
    EXPECT_EQ(gold(), had + 22);
    EXPECT_EQ(own().astStallSlot[0].wNumber, 5);

    trade->RequestOffShelf(0);
    trade->RequestExpandStall();
    until([this, places] { return own().wSlotNumber > places; });
    run(1);
    EXPECT_EQ(own().dwNumber, 0u);
    // The 5 unsold come back, so only the 2 sold are missing. The new place costs gold.
    EXPECT_EQ(storage->getMetarialNumByID(wheat), stored - 2);
    EXPECT_LT(gold(), had + 22);
}

TEST_F(PlayedTrade, AFriendsGoodsComeHome) {
    const uint64_t mia = server::personWithOpenId("mia")->uid;
    Stall stall;
    // The stall is taken straight from the server and handed to the client below, in place of a
    // visit.
    town.change([&](server::Call& call) { stall = server::visitStall(call, mia); });
    ASSERT_GT(stall.dwNumber, 1u);
    const StallSlot wanted = stall.astStallSlot[1];
    data->setCurrentUid(mia);
    trade->getTradeData()->setFriendTradeData(stall);
    const int had = gold(), stored = storage->getMetarialNumByID(wanted.iID);
    trade->RequestExchangeBuy(1);
    until([&] { return visited().dwNumber == stall.dwNumber - 1; });
    run(1);
    EXPECT_EQ(storage->getMetarialNumByID(wanted.iID), stored + wanted.wNumber);
    EXPECT_EQ(gold(), had - static_cast<int>(wanted.wNumber * wanted.dwPrice));
    // The data manager outlives the test, so the player has to be home again.
    data->setCurrentUid(UserData::g_UserId);
}
