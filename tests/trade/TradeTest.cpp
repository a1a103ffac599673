/*
 * Plays the trade windows through a headless game: a test puts a stall on the screen, taps texts
 * and buttons, reads the request left waiting and answers it as the server would. openOwn and
 * visit open the two kinds of stall, stallIs delivers the player's own stall whole, and asked
 * empties the queue of waiting messages. A call of asked before a tap therefore discards older
 * requests, and one after it shows what the tap has sent. The managers are singletons shared by
 * all these tests, so the fixture resets them first.
 */
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/StorageModule/Storage.records.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TradeModule/Stall.records.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "data/Texts.h"
#include "engine/device/Native.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

namespace {

// The price is for one piece: two flour at 20 show as 40 on the stall. The casts are needed
// because a braced initializer refuses to narrow an int variable.
StallSlot offer(int itemId, int number, int price) {
    return {.iID = itemId, .wNumber = static_cast<uint16_t>(number), .dwPrice = static_cast<uint32_t>(price)};
}

// Fills the places from 0 on without gaps, and dwNumber counts them. slots is how many places the
// stall has, not how many are taken: one entry in five places reads 1/5. The entries must fit into
// astStallSlot.
Stall stallWith(int slots, std::initializer_list<StallSlot> entries) {
    Stall stall{.wSlotNumber = static_cast<uint16_t>(slots)};
    for (const StallSlot& entry : entries) stall.astStallSlot[stall.dwNumber++] = entry;
    return stall;
}

}  // namespace

// The player's stall and a friend's. Wheat costs 8 to 40 there.
struct Trade : PlayerFixture {
    // What an earlier test left in the managers has to go before this test's goods come in. Those
    // are five wheat and seven corn, and since the two counts differ, the tests can tap them as x5
    // and x7.
    Trade() {
        ConfigMgr::GetInstance()->LoadConfig();
        user->updateOneAttr(BASEINFO_TYPE_LEVEL, 9);
        trade->ResetModuleData();
        storage->ResetModuleData();
        storage->UpDataStorageExpand(1);
        give({{wheat, 5}, {corn, 7}});
        storage->SetHaveStorageDataFlag(true);
        FriendsMgr::GetInstance()->UpdataFriendGameInfo(0, nullptr);  // the player has none
    }
    void give(std::initializer_list<std::pair<int, int>> goods) {
        for (auto [id, count] : goods) {
            const Item item{.iItemID = id, .iItemNumber = count};
            storage->updateStorage(1, &item);
        }
    }

    // The caller still has to fill the member of stResponseParam that belongs to the command. A
    // result of 0 means success.
    Exchange_Response response(int command, int result = 0) {
        Exchange_Response response;
        response.wResult = static_cast<uint16_t>(result);
        response.bCommand = static_cast<uint8_t>(command);
        return response;
    }
    // Also unasked, when a neighbour has bought something.
    void stallIs(const Stall& stall) {
        // The owner is the player himself, so the whole own stall is replaced, whether or not its
        // window is open.
        Exchange_Response told = response(STALL_FETCH);
        told.stResponseParam.stFetchStall = {.ullOwnerUid = ownUid, .stStall = stall};
        answer(told);
        run(0.3f);
    }
    void openOwn(const Stall& stall) {
        // The window opens first and the stall arrives afterwards, so a window that is already
        // open has to fill itself from the answer.
        trade->ShowTradeDialog(true);
        stallIs(stall);
        run(0.5f);
    }
    void visit(const Stall& stall, uint64_t owner = friendUid) {
        // A buy request names the current uid as the owner, so it is set before anything can be
        // bought. The stall goes straight into the trade data, without an answer from the server.
        data->setCurrentUid(owner);
        trade->getTradeData()->setFriendTradeData(stall);
        trade->ShowFriendTradeDialog();
        run(0.5f);
    }
    void tapText(const char* text) {
        // The qualified name is needed, as this method hides the one of the base and would
        // otherwise call itself. The half second lets windows finish opening or closing before the
        // next step.
        HeadlessGame::tapText(text);
        run(0.5f);
    }
    void pressAndWait(const char* selector) {
        press(selector);
        run(0.5f);
    }
    // The last request since the last call; with sub-command 0 when there was none.
    static Exchange_Request asked() {
        static CSMSG message;
        Exchange_Request last{};
        // Messages of other kinds are taken out as well and dropped, so nothing older can turn up
        // in a later call.
        while (GamePlay::MessageManager::GetInstance()->TakeWaiting(message)) {
            if (message.stHead.wMsgID == Exchange_Request::messageId) last = message.body<Exchange_Request>();
        }
        return last;
    }
    // The two stalls are kept apart, so a test can check one while the other is on the screen.
    const Stall& own() { return trade->getTradeData()->getTradeData(); }
    const Stall& visited() { return trade->getTradeData()->getFriendTradeData(); }

    static constexpr uint64_t friendUid = 2001;
    SharedLayers layers{scene};
    TradeMgr* trade = TradeMgr::GetInstance();
    StorageMgr* storage = StorageMgr::GetInstance();
};

TEST_F(Trade, PutsGoodsFromTheWarehouseUp) {
    openOwn(stallWith(5, {offer(flour, 2, 20)}));
    EXPECT_TRUE(engine::findText("1/5"));
    EXPECT_TRUE(engine::findText("40"));  // two for 20
    // The point is in pointAdd's own coordinates; toWorld turns it into the place that the finger
    // has to hit.
    tap(engine::findNode("pointAdd")->toWorld(engine::Point{80, 70}));
    run(0.5f);
    tapText("x5");
    EXPECT_TRUE(engine::findText("11"));  // the lowest price
    // This takes the price from 11 to 12, while pressAdd2 raises the number. Six presses end at
    // the five in stock, and 5 x 12 shows as 60. One pressReduce2 leaves 4, so the request carries
    // 4 and 12.
    press("pressAdd1");
    for (int i = 0; i < 6; ++i) press("pressAdd2");  // there are only five
    EXPECT_TRUE(engine::findText("60"));
    press("pressReduce2");
    pressAndWait("pressSell");
    const Exchange_Request wish = asked();
    EXPECT_EQ(wish.bCommand, STALL_ON_SHELF);
    EXPECT_EQ(wish.stRequestParam.stOnShelf.iID, wheat);
    EXPECT_EQ(wish.stRequestParam.stOnShelf.wNumber, 4);
    EXPECT_EQ(wish.stRequestParam.stOnShelf.dwPrice, 12u);

    Exchange_Response told = response(STALL_ON_SHELF);
    // The answer names place 3 though only place 0 is taken. The goods are counted and shown all
    // the same, as 2/5 and 4 x 12 = 48.
    told.stResponseParam.stOnShelf = {.wSlotIndex = 3, .iID = wheat, .wNumber = 4, .dwPrice = 12};
    answer(told);
    run(0.5f);
    EXPECT_TRUE(engine::findText("2/5"));
    EXPECT_TRUE(engine::findText("48"));
    EXPECT_FALSE(trade->getTradeStatus());
    // The warehouse still reads x5: this answer changes the stall and leaves the stock alone.
    pressAndWait("pressStorage");
    tapText("x5");  // to the shop, from now on
    EXPECT_TRUE(engine::findSelector("pressBoothTab"));
}

// Shop and stall are two pages of one window. Below it the warehouse goes on working.
TEST_F(Trade, ChangesBetweenShopAndStall) {
    storage->ShowDialogToggle(true);
    run(0.5f);
    tapText("x5");
    pressAndWait("pressBoothTab");
    EXPECT_TRUE(engine::findSelector("pressAdd2"));
    pressAndWait("pressShopTab");
    pressAndWait("pressBoothTab");
    pressAndWait("pressClose");
    tapText("x7");
    EXPECT_TRUE(engine::findText("Corn"));
    // The first press closes the window with the corn, the second the warehouse below it. A
    // pressClose found after that would belong to a page that was left behind.
    pressAndWait("pressClose");
    pressAndWait("pressClose");
    EXPECT_FALSE(engine::findSelector("pressClose"));

    constexpr int notes = 218001;
    // The window starts on the stall page here. Changing to the shop brings up the item's
    // description instead of a sale, and after pressOk the window is still there to be closed.
    trade->ShowTradeItemSaleDialog({.itemId = notes, .count = 1}, false);
    pressAndWait("pressShopTab");
    EXPECT_TRUE(engine::findText(PelkoUtil::getDescByItemID(notes))) << "the shop doesn't buy them";
    pressAndWait("pressOk");
    pressAndWait("pressClose");
}

// The player is asked whether to take something off his stall, and meanwhile neighbours buy other things. What he
// was asked about is taken off, not what now has its place.
TEST_F(Trade, TakesOffWhatWasShown) {
    // The numbers 2, 3 and 1 all differ, so each of the goods can be tapped by its count.
    const StallSlot first = offer(flour, 2, 20), second = offer(wheat, 3, 10), third = offer(corn, 1, 30);
    openOwn(stallWith(5, {first, second, third}));
    tapText("x3");
    pressAndWait("pressOffShelf");
    // The flour is sold, and the wheat moves from place 1 to place 0. The request must carry 0;
    // the index from the time of the question, 1, would take the corn off.
    stallIs(stallWith(5, {second, third}));
    pressAndWait("pressOk");
    const Exchange_Request wish = asked();
    EXPECT_EQ(wish.bCommand, STALL_OFF_SHELF);
    EXPECT_EQ(wish.stRequestParam.stOffShelf.wSlotIndex, 0);
    Exchange_Response told = response(STALL_OFF_SHELF);
    told.stResponseParam.stOffShelf.wSlotIndex = 0;
    answer(told);
    run(0.5f);
    EXPECT_TRUE(engine::findText("1/5"));

    tapText("x1");
    pressAndWait("pressOffShelf");
    // This time the corn itself is bought while the question is open. The asked that follows
    // clears the queue, so the 0 after pressOk proves that the confirmation sends nothing.
    stallIs(stallWith(5, {}));
    asked();
    pressAndWait("pressOk");
    EXPECT_EQ(asked().bCommand, 0);
    EXPECT_FALSE(engine::findSelector("pressOffShelf"));
}

TEST_F(Trade, TakesNothingOffIntoAFullWarehouse) {
    // With this much wheat and seven corn at least the maximum less one is stored, so the two
    // flour from the stall would be one too many.
    give({{wheat, storage->getMetarialMaxNum() - 8}});
    openOwn(stallWith(5, {offer(flour, 2, 20)}));
    tapText("x2");
    asked();
    pressAndWait("pressOffShelf");
    EXPECT_TRUE(engine::findText(gameText(43)));
    EXPECT_EQ(asked().bCommand, 0);
}

TEST_F(Trade, SellsOneMorePlace) {
    for (const int places : {4, 8}) {
        openOwn(stallWith(places, {}));
        tap("buyAdd");
        run(0.5f);
        pressAndWait("pressOk");
        EXPECT_EQ(asked().bCommand, STALL_ADD_SLOT);
        Exchange_Response told = response(STALL_ADD_SLOT);
        // The answer carries the new total, not the number of places added: 4 becomes 5, and the
        // window shows 0/5.
        told.stResponseParam.stAddSlot.wSlotNumber = static_cast<uint16_t>(places + 1);
        answer(told);
        run(0.3f);
        EXPECT_TRUE(engine::findText("0/" + std::to_string(places + 1)));
    }
}

// The server's answers may put more on the stall than it can hold, or name a place that it doesn't have.
TEST_F(Trade, KeepsItsBounds) {
    Stall full = stallWith(50, {});
    while (full.dwNumber < 50) full.astStallSlot[full.dwNumber++] = offer(wheat, 1, 8);
    stallIs(full);
    // All 50 places are taken, so one more entry would be written behind the last. It is left out,
    // and the client fetches the whole stall anew.
    Exchange_Response one = response(STALL_ON_SHELF);
    one.stResponseParam.stOnShelf = {.iID = corn, .wNumber = 1, .dwPrice = 11};
    answer(one);
    EXPECT_EQ(own().dwNumber, 50u);
    EXPECT_EQ(asked().bCommand, STALL_FETCH);
    Exchange_Response off = response(STALL_OFF_SHELF);
    // Places run from 0 to 49, so 50 is the first that doesn't exist, and nothing may be taken off
    // for it.
    off.stResponseParam.stOffShelf.wSlotIndex = 50;
    answer(off);
    EXPECT_EQ(own().dwNumber, 50u);
}

TEST_F(Trade, BuysFromAFriend) {
    visit(stallWith(9, {offer(flour, 2, 20), offer(corn, 3, 30)}));
    EXPECT_TRUE(engine::findText("2"));
    EXPECT_FALSE(engine::findNode("menu1"));
    // Finds the goods in place 0 by their count, first x2 and later x3. The stall is read anew at
    // each call, because the goods behind move up after a purchase.
    const auto buyFirst = [this](int result) {
        tapText(("x" + std::to_string(visited().astStallSlot[0].wNumber)).c_str());
        pressAndWait("pressBuy");
        pressAndWait("pressOk");
        const Exchange_Request wish = asked();
        EXPECT_EQ(wish.bCommand, STALL_BUY);
        EXPECT_EQ(wish.stRequestParam.stBuy.ullOwnerUid, friendUid);
        EXPECT_EQ(wish.stRequestParam.stBuy.wSlotIndex, 0);
        Exchange_Response told = response(STALL_BUY, result);
        told.stResponseParam.stBuy = {.ullOwnerUid = friendUid};
        answer(told);
        run(0.5f);
        // A purchase that succeeds has one more message to confirm. After a refusal the window
        // with pressBuy stays open and the goods stay on the stall.
        if (!result) pressAndWait("pressOk");
    };
    buyFirst(2);  // too little gold
    EXPECT_TRUE(engine::findSelector("pressBuy"));
    EXPECT_EQ(visited().dwNumber, 2u);
    engine::takeMessageBoxes();
    pressAndWait("pressClose");
    // The flour leaves place 0 and the corn moves up from place 1, so the next purchase asks for
    // index 0 again.
    buyFirst(0);
    EXPECT_FALSE(engine::findSelector("pressBuy"));
    EXPECT_EQ(visited().astStallSlot[0].iID, corn);
    buyFirst(0);
    EXPECT_EQ(visited().dwNumber, 0u);
    EXPECT_FALSE(engine::findSelector("pressItem"));
}

// While the player is asked whether he wants to buy, the friend may offer other goods, or want more for them.
TEST_F(Trade, SellsWhatWasShown) {
    for (const StallSlot& now : {offer(bread, 3, 30), offer(corn, 3, 31), offer(corn, 3, 30)}) {
        // The corn was shown in place 1 at 30. Bread at the same price is something else, and corn
        // at 31 costs more, so neither may be bought. The third case matches in both but now has
        // place 0, which the request must carry.
        const bool isStillThere = now.iID == corn && now.dwPrice == 30;
        visit(stallWith(9, {offer(flour, 2, 20), offer(corn, 3, 30)}));
        tapText("x3");
        pressAndWait("pressBuy");
        trade->onFriendStall(stallWith(9, {now}));
        pressAndWait("pressOk");
        const Exchange_Request wish = asked();
        EXPECT_EQ(wish.bCommand, isStillThere ? STALL_BUY : 0);
        EXPECT_EQ(wish.stRequestParam.stBuy.wSlotIndex, 0);
        EXPECT_EQ(engine::findSelector("pressBuy") != nullptr, isStillThere);
        if (!isStillThere) pressAndWait("pressClose");
    }
    // The last round has sent a request, which gets its answer here; the two before it sent none.
    answer(response(STALL_BUY));
}

// Closing the warehouse also ends a sale at the stall. After that a tap on goods sells them to the shop again.
TEST_F(Trade, IsGivenUpWithTheWarehouse) {
    openOwn(stallWith(5, {}));
    tap(engine::findNode("pointAdd")->toWorld(engine::Point{80, 70}));
    run(0.5f);
    // The event must leave the sale running; it is the closing of the warehouse below that ends
    // it.
    fire("backHomeFromFriend");
    EXPECT_TRUE(trade->getTradeStatus()) << "he has only looked at another app";
    storage->ShowDialogToggle(false);
    run(0.5f);
    EXPECT_FALSE(trade->getTradeStatus());
}

TEST_F(Trade, LeavesOtherStallsAlone) {
    visit(stallWith(9, {offer(flour, 2, 20)}));
    // The player goes on to another friend before the answer is there. It names the first friend,
    // so the corn in place 0 of the second stall has to stay; taking off place 0 regardless of the
    // owner would leave 0 goods.
    trade->RequestExchangeBuy(0);
    visit(stallWith(9, {offer(corn, 3, 30)}), friendUid + 1);
    Exchange_Response late = response(STALL_BUY);
    late.stResponseParam.stBuy = {.ullOwnerUid = friendUid};
    answer(late);
    EXPECT_EQ(visited().dwNumber, 1u);

    // The request goes out while the player is still visiting, and the answer finds him at home.
    // It belongs to his own stall, which was empty after the reset and now has one entry.
    trade->RequestOnShelf(wheat, 0, 1, 8, 0);
    data->setCurrentUid(ownUid);
    Exchange_Response put = response(STALL_ON_SHELF);
    put.stResponseParam.stOnShelf = {.iID = wheat, .wNumber = 1, .dwPrice = 8};
    answer(put);
    EXPECT_EQ(own().dwNumber, 1u);
    run(0.5f);
    EXPECT_FALSE(engine::findNode("menu1"));  // nobody is interrupted
}
