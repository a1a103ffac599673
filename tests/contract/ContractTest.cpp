/*
 * Plays the server for the order and market managers: answer() hands them a made-up response,
 * press() pushes a dialog's button, run() lets time pass, and allSent() takes out the requests of
 * one type sent so far. A bare allSent() call therefore discards earlier requests, so that the
 * next one counts only what follows. Many tests change the data between a question and its
 * confirmation and expect that nothing is sent. The managers are singletons that outlive a test,
 * which is why the fixtures set their state anew.
 */
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/ContractModule/Contract.records.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"
#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "Classes/funcmodules/MarketModule/MarketMgr.h"
#include "Classes/funcmodules/ShopModule/Shop.records.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ConfigMgr.h"
#include "engine/core/Log.h"
#include "engine/device/Clock.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

namespace {

using Goods = std::vector<std::pair<int, int>>;

std::vector<Item> items(const Goods& goods) {
    std::vector<Item> list;
    for (const auto& [id, count] : goods) list.push_back({.iItemID = id, .iItemNumber = count});
    return list;
}
Contract order(const Goods& wanted, int gold) {
    Contract order{.iGold = gold, .iExp = 5, .iTitle = 600002, .bStarLevel = 2};
    // bNumber starts at 0 and serves as both the next free place and the final count, so the
    // wanted goods must fit into astItem.
    for (const Item& item : items(wanted)) order.astItem[order.bNumber++] = item;
    return order;
}

}  // namespace

// Two orders: for 3 wheat, and for 2 wheat with 4 flour.
struct Orders : PlayerFixture {
    // Leaves 3 wheat in storage: enough for the first order, while the second lacks all of its 4
    // flour. The tests build on this difference.
    Orders() {
        ConfigMgr::GetInstance()->LoadConfig();
        data->updateUserData(BASEINFO_TYPE_DIAMOND, 500);
        orders->ResetModuleData();
        ShopMgr::GetInstance()->ResetModuleData();  // else purchases wait for the answers to earlier ones
        store({{wheat, 3}});
    }
    // Replaces the whole storage instead of adding to it, so goods not listed are gone:
    // store({{wheat, 3}}) also removes any flour.
    void store(const Goods& goods) {
        const std::vector<Item> list = items(goods);
        StorageMgr::GetInstance()->ResetModuleData();
        StorageMgr::GetInstance()->updateStorage(static_cast<int>(list.size()), list.data());
    }
    void fetched(uint16_t deliveries = 8) {
        Contract_Response response{.bCommand = CONTRACT_FETCH};
        ContractList& list = response.stResponseParam.stFetchContract.stContractList;
        list = {.bNumber = 2, .wFinishRemainTimes = deliveries, .wFinishBuyRemainTimes = 5};
        list.astContract[0] = order({{wheat, 3}}, 90);
        list.astContract[1] = order({{wheat, 2}, {flour, 4}}, 200);
        answer(response);
    }
    // Answers a delivery as the server does, with a new order for the same index. The new one
    // wants 1 flour, which the initial storage doesn't have.
    void finished(int index) {
        Contract_Response response{.bCommand = CONTRACT_FINISH};
        auto& finished = response.stResponseParam.stFinishedContract;
        finished.bIndex = static_cast<uint8_t>(index);
        finished.stContract = order({{flour, 1}}, 10);
        answer(response);
    }

    SharedLayers layers{scene};
    // Set before the constructor's body runs, which already uses it.
    ContractMgr* orders = ContractMgr::getInstance();
};

TEST_F(Orders, KnowWhatIsMissingAndWhatItCosts) {
    EXPECT_FALSE(orders->contractCanFinish(0));
    orders->SendFinishMsg(0);  // nobody knows them yet
    EXPECT_TRUE(allSent<Contract_Request>().empty());
    fetched();
    EXPECT_TRUE(orders->contractCanFinish(0));
    EXPECT_FALSE(orders->contractCanFinish(1));
    EXPECT_EQ(orders->costMoneyToFinish(0), 0);
    // Only the gap is charged: the 2 wheat are covered by the 3 in storage, so the price is that
    // of 4 flour.
    EXPECT_EQ(orders->costMoneyToFinish(1), StorageMgr::GetInstance()->GetDiamondPrice(flour, 4));
    // Just below the first order, just past the last of two, and the largest value a byte can
    // hold. None may reach into the list.
    for (const int none : {-1, 2, 255}) {
        EXPECT_FALSE(orders->contractCanFinish(none));
        EXPECT_EQ(orders->costMoneyToFinish(none), 0);
    }
    EXPECT_TRUE(orders->IsContractItem(flour));
    EXPECT_FALSE(orders->IsContractItem(211002));
}

TEST_F(Orders, AreDeliveredByOnePressWhenAllIsThere) {
    orders->toggleDialog(true);
    fetched();
    // Drops what opening the dialog may have sent, so that the request counted below comes from
    // the button.
    allSent<Contract_Request>();
    press("pressDiamondSend");
    const auto requests = allSent<Contract_Request>();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].bCommand, CONTRACT_FINISH);
    EXPECT_EQ(requests[0].stRequestParam.stFinishedContractReq.bIndex, 0);
    finished(0);
    EXPECT_EQ(orders->getOrder(0)->iGold, 10);
    finished(200);  // a server's slip leaves the orders as they are
    EXPECT_EQ(orders->getOrders().bNumber, 2);
}

TEST_F(Orders, FinishByThemselvesOnceWhatWasBoughtIsThere) {
    fetched();
    // Marks order 1 as waiting for its goods. From now on each change of the storage may complete
    // it, without another press.
    orders->buyItems(1);
    allSent<Contract_Request>();
    // Half of the 4 flour must not set off the delivery; the second store completes it and sends
    // exactly one request, for index 1.
    store({{wheat, 3}, {flour, 2}});
    EXPECT_TRUE(allSent<Contract_Request>().empty());
    store({{wheat, 3}, {flour, 4}});
    const auto requests = allSent<Contract_Request>();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].stRequestParam.stFinishedContractReq.bIndex, 1);

    // But not when other orders have come meanwhile.
    store({{wheat, 3}});
    // Storage is back to 3 wheat, so flour is missing again and there is something to buy. The
    // later cases start the same way.
    orders->buyItems(1);
    Contract_Response refreshed{.bCommand = CONTRACT_REFRESH};
    // The list sent back is the current one, unchanged. It is the refresh itself that must end the
    // waiting, even if the orders look alike.
    refreshed.stResponseParam.stRefreshContract.stContractList = orders->getOrders();
    answer(refreshed);
    store({{wheat, 9}, {flour, 9}});
    EXPECT_TRUE(allSent<Contract_Request>().empty());

    // Nor when he couldn't buy it and has harvested it later.
    store({{wheat, 3}});
    orders->buyItems(1);
    // The nonzero wResult marks the purchase as failed, which must end the waiting as well.
    answer(Market_Response{.wResult = 1, .bCommand = MARKET_BUY});
    store({{wheat, 9}, {flour, 9}});
    EXPECT_TRUE(allSent<Contract_Request>().empty());

    // Nor when the line broke before he heard of it.
    store({{wheat, 3}});
    orders->buyItems(1);
    fire("loginSuccess");
    store({{wheat, 9}, {flour, 9}});
    EXPECT_TRUE(allSent<Contract_Request>().empty());
}

TEST_F(Orders, CostNothingThatHeHasNotAgreedTo) {
    // Tells the client of one order, with the given number of free refreshes and of refreshes and
    // deliveries that can still be bought.
    const auto told = [&](uint16_t free, uint16_t left) {
        Contract_Response response{.bCommand = CONTRACT_FETCH};
        ContractList& list = response.stResponseParam.stFetchContract.stContractList;
        list = {.bNumber = 1,
                .wRefreshRemainTimes = free,
                .wRefreshBuyRemainTimes = left,
                .wFinishBuyRemainTimes = left};
        list.astContract[0] = order({{wheat, 3}}, 90);
        answer(response);
    };
    engine::allowMissing("property list: 600002_AniConfig.plist");  // the game knows the portraits' folder
    orders->toggleDialog(true);
    const struct {
        const char* button;
        uint16_t free;
    } cases[] = {{"pressRefreshDiamond", 1}, {"pressRefreshDiamond", 0}, {"btnAddNumberDiamond", 0}};
    // Each case opens a question under one set of numbers and confirms it under another. In the
    // first the refresh was free when he was asked, 1 left, and no longer is when he agrees, 0
    // left. In the others the remaining purchases fall from 5 to 4. An outdated consent must send
    // nothing.
    for (const auto& [button, free] : cases) {
        told(free, 5);
        run(0.5f);
        allSent<Contract_Request>();
        press(button);
        run(0.5f);
        told(0, 4);  // an earlier request has been answered
        press("pressOk");
        run(0.5f);
        EXPECT_TRUE(allSent<Contract_Request>().empty());
    }
    // The counter-check: the same numbers hold from question to answer, so exactly one request
    // goes out. Without it, a button that never works would pass the loop above.
    told(0, 4);
    run(0.5f);
    press("pressRefreshDiamond");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(allSent<Contract_Request>().size(), 1u);
}

// The order may be delivered while he is asked what its missing goods may cost. The next one wants others.
TEST_F(Orders, BuyOnlyForTheOneThatWasAsked) {
    for (const bool changes : {true, false}) {
        // Puts the order for 4 flour back at index 1, whatever the previous round left there.
        fetched();
        orders->askToBuyMissing(1);
        run(0.5f);
        // The new order at index 1 lacks flour too, so comparing the index, or asking whether
        // something is missing, wouldn't be enough to notice the change.
        if (changes) finished(1);
        press("pressOk");
        run(0.5f);
        // The unchanged round must send one purchase, which shows that the question was really
        // open and confirmed.
        EXPECT_EQ(allSent<Market_Request>().size(), changes ? 0u : 1u);
    }
}

struct Market : PlayerFixture {
    Market() {
        // The manager needs a scene before the market's remaining time can run down in the last
        // test.
        TimerManager::getInstance()->init(scene, true);
        data->updateUserData(BASEINFO_TYPE_GOLD, 5000);
        ConfigMgr::GetInstance()->LoadConfig();
        data->updateUserData(BASEINFO_TYPE_DIAMOND, 500);
    }
    // Offers differ in their count, 4 + i, so with three places grid 0 holds 4 and grid 2 holds 6.
    // The parameters let a test change price, places and refreshes.
    void fetched(int price = 25, int16_t places = 3, int16_t refreshes = 0) {
        Business_Market_Response response{.bCommand = BUSINESS_MARKET_FETCH};
        BusinessMarket& told = response.stResponseParam.stMarketInfo;
        told = {.iRestSecs = 65, .nNumber = places, .nRefreshedTimes = refreshes};
        for (int i = 0; i < places; ++i)
            told.astGridList[i] = {.chType = 1, .iItemId = wheat, .iCount = 4 + i, .iPrice = price};
        answer(response);
    }
    // The answer names no grid; it has only a result, where 0 means bought. The manager has to
    // match it to its requests by their order.
    void bought(uint8_t result = 0) {
        Business_Market_Response response{.bCommand = BUSINESS_MARKET_BUY};
        response.stResponseParam.chBuyResult = result;
        answer(response);
    }
    SharedLayers layers{scene};
    MarketMgr* market = MarketMgr::getInstance();
};

TEST_F(Market, EachAnswerEmptiesTheGridThatItsRequestWasAbout) {
    fetched();
    // Grid 2 is asked for before grid 0, so an answer applied to the lowest grid first would be
    // noticed. The first answer empties grid 2; the second reports a failure and leaves grid 0 at
    // 4.
    market->SendBuyItemMsg(2, *market->getGrid(2));
    market->SendBuyItemMsg(0, *market->getGrid(0));
    bought();
    EXPECT_EQ(market->getGrid(2)->iCount, 0);
    EXPECT_EQ(market->getGrid(0)->iCount, 4);
    bought(1);
    EXPECT_EQ(market->getGrid(0)->iCount, 4);
}

// Prices rise with each purchase, and while he is asked other offers may come.
TEST_F(Market, CostsNothingThatHeHasNotAgreedTo) {
    market->toggleDialog(true);
    for (const char* button : {"onPressBuyNormal", "onPressDiamondAdd", "pressStock"}) {
        for (const bool changes : {true, false}) {
            SCOPED_TRACE(testing::Message() << button << (changes ? " and a change" : ""));
            fetched();
            run(0.5f);
            press(button);
            run(0.5f);
            // Changes everything a question could rest on at once: the price goes from 25 to 30,
            // the places from 3 to 4 and the refreshes from 0 to 1. One change thus serves all
            // three buttons.
            if (changes) fetched(30, 4, 1);
            allSent<Business_Market_Request>();
            press("pressOk");
            run(0.5f);
            const auto requests = allSent<Business_Market_Request>();
            ASSERT_EQ(requests.size(), changes ? 0u : 1u);
            // Answers the request that was sent, so that it doesn't stay pending into the next
            // button's turn.
            if (!changes) answer(Business_Market_Response{.bCommand = requests[0].bCommand});
        }
    }
}

TEST_F(Market, GrowsOnlyAtItsEnd) {
    fetched();
    // With three places, index 3 is the only one that extends the list. It comes last because once
    // it is accepted, 4 would be the next valid index and no longer a wrong one.
    for (const int index : {-1, 4, 499, 3}) {
        Business_Market_Response response{.bCommand = BUSINESS_MARKET_OPEN};
        response.stResponseParam.stOpenResult = {.iGridIndex = index, .chType = 1, .iItemId = flour, .iCount = 2};
        answer(response);
    }
    EXPECT_EQ(market->getMarket().nNumber, 4);
    EXPECT_EQ(market->getGrid(3)->iItemId, flour);
}

TEST_F(Market, AsksForNewOffersWhenItsTimeIsOver) {
    fetched();
    allSent<Business_Market_Request>();
    // The offers last 65 seconds: at 60 nothing may be sent yet, and at 67 exactly one request
    // must have gone out, not one for each second past the end.
    run(60);
    EXPECT_TRUE(allSent<Business_Market_Request>().empty());
    run(7);
    EXPECT_EQ(allSent<Business_Market_Request>().size(), 1u);
}
