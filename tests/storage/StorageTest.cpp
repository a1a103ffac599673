/*
 * Checks the warehouse manager through plain calls, server answers and the windows that a player
 * would tap. The fixture writes and loads small tables and clears the one shared manager, so a
 * test starts at level 1 with nothing stored. A test then stocks it with `give` or a fetched
 * answer and asks for counts and room. Where a window is involved, it runs frames before it taps,
 * then compares the request that went out or the words on the screen.
 */
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/ShopModule/Shop.records.h"
#include "Classes/funcmodules/StorageModule/Storage.records.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/tables/ItemTypeConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/StorageConfigData.h"
#include "engine/ui/TableView.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

namespace {

constexpr int seal = 213900, gift = 260001, stranger = 5;

std::vector<Item> items(std::initializer_list<std::pair<int, int>> pairs) {
    std::vector<Item> list;
    for (auto [id, count] : pairs) list.push_back({.iItemID = id, .iItemNumber = count});
    return list;
}

// The loop uses wNumber both as the next free index and as the count, so `construct` has to come
// before it. Two goods fill entries 0 and 1 and leave wNumber at 2.
Storage_Response fetched(std::initializer_list<std::pair<int, int>> goods, uint8_t level = 1) {
    Storage_Response response;
    response.bCommand = STORAGE_FETCH;
    StorageList& storage = response.stResponseParam.stStorageList;
    storage.construct();
    storage.bLevel = level;
    for (const Item& item : items(goods)) storage.stItemList.astItem[storage.stItemList.wNumber++] = item;
    return response;
}

}  // namespace

// A warehouse of two levels: room for 50, then for 80 against 10 wheat and 3 flour. The seal takes no room and
// can't be sold.
struct Storage : PlayerFixture {
    // The tables have to be written before the three `Load` calls read them, and the level is set
    // last, since its room of 50 comes from the Storage table.
    Storage() {
        tables.write(
            {{"Storage",
              "iLevel,iMaxNum,astCost.0.dwItemID,astCost.0.dwItemNum,astCost.1.dwItemID,astCost.1.dwItemNum\n"
              "1,50,211001,10,213001,3\n2,80\n"}});
        tables.change({{"Material", "dwID,szName,bNoSpace,bNoSell,szIcon\n213900,Seal,1,1,medal.png\n"}});
        config<StorageConfigData>().Load();
        config<MaterialConfigData>().Load();
        config<ItemTypeConfigData>().Load();
        storage->ResetModuleData();
        storage->UpDataStorageExpand(1);
        hear({"addMaterial", "selectStorageItem", "storageUpgradeDialog"});
    }
    // Counts are totals, not additions. An empty list is a valid update of length 0.
    void give(std::initializer_list<std::pair<int, int>> goods) {
        const auto list = items(goods);
        storage->updateStorage(static_cast<int>(list.size()), list.data());
    }

    // Gives the label's own origin in world coordinates. Without such a label the result is a
    // default point, and since `tap` at a point reports nothing, only the expectations after it
    // can tell.
    static engine::Point place(const char* text) {
        const engine::Node* label = engine::findText(text);
        return label ? label->toWorld(engine::Point{}) : engine::Point{};
    }

    TestTables tables;
    SharedLayers layers{scene};
    StorageMgr* storage = StorageMgr::GetInstance();
};

TEST_F(Storage, KeepsAbsoluteCountsInOrder) {
    give({{flour, 5}, {wheat, 3}, {seal, 0}});
    // Wheat comes twice and the last count wins, so 3 becomes 8. Flour at 0 drops out, the seal at
    // 0 never got in, and the gift is put at the end.
    give({{wheat, 7}, {wheat, 8}, {flour, 0}, {gift, 1}});
    EXPECT_EQ(storage->getStorageDataVec(), (std::vector<StorageData>{{wheat, 8}, {gift, 1}}));
    // An update without goods is announced too: three calls, three events.
    give({});
    EXPECT_EQ(events, (std::vector<std::string>{"addMaterial", "addMaterial", "addMaterial"}));
    storage->ResetModuleData();
    EXPECT_TRUE(storage->getStorageDataVec().empty());
}

// The player has opened a gift, but the answer was lost. After the next login the gift is gone from the warehouse.
TEST_F(Storage, HoldsAfterALoginWhatTheServerHas) {
    give({{wheat, 3}, {gift, 1}});
    // A fetched list replaces the whole stock. `give` would have kept the gift, as nothing sets it
    // to 0.
    answer(fetched({{wheat, 4}}));
    EXPECT_EQ(storage->getStorageDataVec(), (std::vector<StorageData>{{wheat, 4}}));
}

TEST_F(Storage, KnowsItsRoom) {
    give({{wheat, 45}, {seal, 1000}, {stranger, 9}});
    EXPECT_EQ(storage->getAllMetarialNum(), 45);
    EXPECT_EQ(storage->getLeftMetarialNum(), 5);
    EXPECT_TRUE(storage->CanAddToStorage(5, flour));
    EXPECT_FALSE(storage->CanAddToStorage(6, flour));
    EXPECT_TRUE(storage->CanAddToStorage(1000, seal));
    // The first argument says how many entries of the array count. One entry needs 3 of the 5 free
    // places; all three need 3 + 3 = 6, as the seals need none.
    const tagGeneralThing output[] = {{wheat, 3}, {flour, 3}, {seal, 9}};
    EXPECT_TRUE(storage->outPutMetarial(1, output));
    EXPECT_FALSE(storage->outPutMetarial(3, output));
    // Using up exactly what is there is allowed. The stranger doesn't stand in the way although 9
    // are fewer than 1000, but a single missing flour does.
    EXPECT_TRUE(storage->consumeMetarial({{wheat, 45}, {stranger, 1000}}));
    EXPECT_FALSE(storage->consumeMetarial({{wheat, 45}, {flour, 1}}));
    EXPECT_FALSE(storage->IsSell(seal));
    // The stock may exceed the room, and what is left then turns negative instead of stopping at
    // 0: 50 - 60 = -10.
    give({{wheat, 60}});
    EXPECT_EQ(storage->getLeftMetarialNum(), -10);
    storage->UpDataStorageExpand(7);  // no such level
    EXPECT_EQ(storage->getMetarialMaxNum(), 0);
}

TEST_F(Storage, AsksUntilItHasAnythingToShow) {
    storage->ShowDialogToggle(true);
    EXPECT_EQ(sent<Storage_Request>().bCommand, STORAGE_FETCH);
    // An empty answer leaves the flag down; the one with goods raises it.
    answer(fetched({}));
    EXPECT_FALSE(storage->GetHaveStorageDataFlag());
    answer(fetched({{wheat, 12}}));
    EXPECT_TRUE(storage->GetHaveStorageDataFlag());
    run(0.5f);
    EXPECT_TRUE(engine::findText("12/50"));
    EXPECT_TRUE(engine::findText("x12"));
}

TEST_F(Storage, SellsWhatTheSliderSays) {
    give({{wheat, 3}, {seal, 1}});
    storage->SetHaveStorageDataFlag(true);
    storage->ShowDialogToggle(true);
    run(0.5f);
    tap(place("x1"));  // the seal can't be sold
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("pressSell"));
    tap(place("x3"));
    run(0.5f);
    press("pressAdd");
    press("pressAdd");
    press("pressAdd");  // there are only three
    // Three wheat bring 30, so the third press hasn't gone beyond the stock. The next press takes
    // one away, and the sale is for 2.
    EXPECT_TRUE(engine::findText("30"));
    press("pressReduce");
    press("pressSell");
    const auto& sale = sent<Storage_Request>();
    EXPECT_EQ(sale.bCommand, STORAGE_SELL);
    const ItemList& list = sale.stRequestParam.stGoodsSaleToShopRequest.stItemList;
    EXPECT_EQ(list.wNumber, 1);
    EXPECT_EQ(list.astItem[0].iItemID, wheat);
    EXPECT_EQ(list.astItem[0].iItemNumber, 2);
}

TEST_F(Storage, GrowsWhenEverythingIsThere) {
    give({{wheat, 12}, {flour, 1}});
    storage->ShowStorageExpandDialog();
    run(0.5f);
    tapInVain("pressUpgrade");  // two flour are missing
    EXPECT_TRUE(engine::findText("1/3"));
    user->updateOneAttr(BASEINFO_TYPE_DIAMOND, 1000);
    // A refused purchase has to leave the button usable: the second round presses it again and
    // expects a new request.
    for (int attempt = 0; attempt < 2; ++attempt) {
        press("pressBuy");
        EXPECT_EQ(sent<Market_Request>().stMarketReqParam.stMarketBuyReqParam.iThingID, flour) << attempt;
        Market_Response refusal;
        refusal.bCommand = MARKET_BUY;
        refusal.wResult = 1;
        answer(refusal);
        run(0.5f);
    }
    // A total again: 3 flour, not 1 + 3, which is just enough.
    give({{flour, 3}});
    press("pressUpgrade");
    EXPECT_EQ(sent<Storage_Request>().bCommand, STORAGE_UPGRADE);
    Storage_Response response;
    response.bCommand = STORAGE_UPGRADE;
    response.stResponseParam.bLevel = 2;
    answer(response);
    run(1);
    EXPECT_EQ(storage->getMetarialMaxNum(), 80);
    EXPECT_TRUE(engine::findText("Your warehouse has grown."));
    EXPECT_FALSE(engine::findSelector("pressUpgrade"));
    storage->ShowStorageUpGradeDialog();
    run(1);
    storage->ShowStorageExpandDialog();  // there is no third level
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("pressUpgrade"));
}

// The request to open a gift is sent when the box has burst. If the player logs out before, it isn't sent.
TEST_F(Storage, OpensGiftsOnceTheBoxHasBurst) {
    // Empties the queue of waiting messages and keeps the gift openings, so each call tells only
    // what was added since the last. A command number has a meaning only within its own kind of
    // message, so the message id is compared as well.
    const auto opened = [this] {
        static CSMSG message;
        std::vector<std::pair<int, int>> gifts;
        while (GamePlay::MessageManager::GetInstance()->TakeWaiting(message)) {
            const auto& request = message.body<Storage_Request>();
            if (message.stHead.wMsgID != Storage_Request::messageId || request.bCommand != STORAGE_OPEN_GIFT)
                continue;
            const OpenGiftRequest& wish = request.stRequestParam.stOpenGiftRequest;
            gifts.push_back({wish.iGiftID, wish.wGiftNum});
        }
        return gifts;
    };
    using Gifts = std::vector<std::pair<int, int>>;
    give({{gift, 37}});
    storage->SetHaveStorageDataFlag(true);
    storage->ShowDialogToggle(true);
    run(0.5f);
    tap(place("x37"));
    run(0.5f);
    EXPECT_TRUE(engine::findText("x10"));
    // The number began at 1: one press makes it the 2 that the request carries.
    press("pressAdd");
    press("pressOpen");
    EXPECT_EQ(opened(), Gifts());
    run(3);
    EXPECT_EQ(opened(), (Gifts{{gift, 2}}));
    run(3);
    EXPECT_EQ(opened(), Gifts());

    storage->showGiftOpenAnimation({.iItemID = gift, .iItemNumber = 1});
    // The windows close 0.3 s into the animation, so the burst that would send the request never
    // comes.
    run(0.3f);
    DialogsManager::GetInstanse()->closeAllAtOnce();
    run(3);
    EXPECT_EQ(opened(), Gifts());
}

TEST_F(Storage, TellsWhatABoxMayHold) {
    tables.change({{"Material", "dwID,szName,szGiftDesc,dwGiftDropID\n260001,Box,One of these.,9\n"},
                   {"GiftDrop",
                    "dwID,astFixed.0.dwItemID,astFixed.0.dwItemNum,astRandom.0.dwItemID,astRandom.0.dwItemNum\n"
                    "9,1,500,211001,3\n"}});
    // The fixture has already loaded Material, so the changed tables have to be loaded again.
    ConfigMgr::GetInstance()->LoadConfig();
    storage->showGiftDropDialog(gift);
    run(0.5f);
    EXPECT_TRUE(engine::findText("One of these."));
    const engine::Node *wheatCard = engine::findText("Wheat"), *goldCard = engine::findText("500 gold");
    ASSERT_TRUE(wheatCard && goldCard);
    // The random wheat stands left of the fixed gold, though the table names the gold first.
    EXPECT_LT(wheatCard->toWorld(engine::Point{}).x, goldCard->toWorld(engine::Point{}).x);
}

TEST_F(Storage, AsksBeforeItUsesABubble) {
    ConfigMgr::GetInstance()->LoadConfig();
    give({{681001, 1}});
    storage->SetHaveStorageDataFlag(true);
    storage->ShowDialogToggle(true);
    run(0.5f);
    tap(place("x1"));
    run(0.5f);
    EXPECT_TRUE(engine::findText("Sun bubble for a week"));
}
