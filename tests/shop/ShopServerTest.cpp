/*
 * Hands requests straight to the town server's answer function and checks both the response and
 * what the player then owns. A test calls ask, fills in the body it gets, and calls answer, which
 * builds a Call on the same player and expects the server to handle it. Goods, limits and chosen
 * looks stay with the player from one request to the next, so the order within a test matters. The
 * request and the response are shared and cleared by each ask.
 */
#include <gtest/gtest.h>

#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "Classes/funcmodules/ShopModule/Shop.records.h"
#include "protocol/Player.records.h"
#include "protocol/login/Login.records.h"
#include "protocol/town/Building.records.h"
#include "server/Attributes.h"
#include "server/Bag.h"
#include "server/Renown.h"
#include "server/Town.h"
#include "server/Warehouse.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

// The town server as the shop finds it, for a player with 5000 gold and 100 diamonds.
struct ShopServer : testing::Test {
    // Each call happens at the same fixed second, so no limit can run out or begin anew between
    // two requests. Whatever the server sends through the last argument is dropped.
    server::Call calling() {
        return {*request, *response, player, 1'772'000'000, [](const CSMSG&) {}};
    }
    // The reference leads into the shared request and holds until the next ask, which empties it.
    // The response is emptied as well, so nothing from an earlier answer can pass for a new one.
    template <class Request>
    Request& ask() {
        ZeroMessage(*request);
        ZeroMessage(*response);
        request->stHead.wMsgID = Request::messageId;
        return request->body<Request>();
    }
    template <class Response>
    Response& answer() {
        server::Call call = calling();
        EXPECT_TRUE(server::answer(call));
        return response->body<Response>();
    }
    // Gives the server's result: 0 when the thing was sold, anything else when it was refused.
    int buy(int thing, int payType, uint16_t count = 1) {
        auto& wish = ask<Market_Request>();
        wish.bCommand = MARKET_BUY;
        wish.stMarketReqParam.stMarketBuyReqParam = {.iThingID = thing, .iPayType = payType, .wThingNum = count};
        return answer<Market_Response>().wResult;
    }
    // Attributes such as diamonds or prosperity are kept apart from goods, so the id decides where
    // to look.
    int owned(int id) {
        server::Call call = calling();
        return server::isAttribute(id) ? attribute(player, id) : server::Warehouse(call).count(id);
    }
    // Adds up the pieces and not the entries, since one entry can stand for several of a kind.
    // Those beyond wNumber don't count.
    int inBag() {
        server::Call call = calling();
        const auto& bag = server::Bag(call).contents();
        int count = 0;
        for (const KitBagData& entry : std::span(bag.astKitBagDataList, bag.wNumber)) count += entry.wNum;
        return count;
    }

    server::Player player{"tester", 1};
    std::unique_ptr<CSMSG> request = std::make_unique<CSMSG>(), response = std::make_unique<CSMSG>();
};

TEST_F(ShopServer, SellsWhatCanBePaid) {
    constexpr int gold = server::gold, diamonds = server::diamonds, box = 260002;
    const int wheatBefore = owned(wheat);
    EXPECT_NE(buy(box, gold), 0) << "it costs diamonds";
    EXPECT_NE(buy(box, diamonds, 0), 0);
    // Two boxes cost 40 of the 100 diamonds, so one costs 20.
    EXPECT_EQ(buy(box, diamonds, 2), 0);
    EXPECT_EQ(owned(diamonds), 60);
    EXPECT_EQ(owned(box), 2);
    // Money isn't the reason here: two more would cost 40 of the remaining 60, and after the third
    // box 40 are left for a fourth. It is the limit that refuses both.
    EXPECT_NE(buy(box, diamonds, 2), 0) << "three of them are the limit";
    EXPECT_EQ(buy(box, diamonds), 0);
    EXPECT_NE(buy(box, diamonds), 0);
    // The largest number that the 16-bit count can hold; it must not slip through by overflowing.
    EXPECT_NE(buy(wheat, diamonds, 65535), 0);
    EXPECT_EQ(buy(wheat, diamonds), 0) << "what no shop sells, an order may lack";
    EXPECT_EQ(owned(wheat), wheatBefore + 1);
    EXPECT_NE(buy(4711, diamonds), 0);
    EXPECT_NE(buy(gold, diamonds), 0) << "the ready-made layout of that number costs nothing";
    const int houses = inBag();
    EXPECT_EQ(buy(540101, gold), 0);
    EXPECT_EQ(inBag(), houses + 1) << "a house that a saved layout lacked";
}

TEST_F(ShopServer, DeliversAllOfWhatTheMarketOffers) {
    ask<Business_Market_Request>().bCommand = BUSINESS_MARKET_FETCH;
    // A copy, because the next ask clears the response while the chosen offer is still needed.
    const BusinessMarket market = answer<Business_Market_Response>().stResponseParam.stMarketInfo;
    const std::span offers(market.astGridList, static_cast<size_t>(market.nNumber));
    const auto largest = std::ranges::max_element(offers, {}, &MarketGrid::iCount);
    // With an offer of a single piece the test couldn't tell whether all of it is delivered or
    // just one.
    ASSERT_GT(largest->iCount, 1);
    const int before = owned(largest->iItemId);
    auto& wish = ask<Business_Market_Request>();
    wish.bCommand = BUSINESS_MARKET_BUY;
    // The server is given the place in the list, counted from 0, together with the thing and its
    // number.
    wish.stRequestParam.stBuyGrid = {.iGridIndex = static_cast<int>(largest - offers.begin()),
                                     .iItemId = largest->iItemId,
                                     .iCount = largest->iCount};
    EXPECT_EQ(answer<Business_Market_Response>().wResult, 0);
    EXPECT_EQ(owned(largest->iItemId), before + largest->iCount);
}

// Three exchanges at once must bring 3 * 20 = 60 grains and take 3 * 20 = 60 points, so neither
// side may be counted just once.
TEST_F(ShopServer, DeliversWhatPrestigePaysFor) {
    constexpr int grains = 20, price = 20, times = 3;
    const int before = owned(wheat), points = owned(server::prestigePoints);
    auto& wish = ask<Building_Request>();
    wish.bCommand = BUILDING_EXCHANGE;
    wish.stRequestCmd.stPrestigeExchangeReq = {.dwExchangeID = 1, .wExchangeTimes = times};
    EXPECT_EQ(answer<Building_Response>().wResult, 0);
    EXPECT_EQ(owned(wheat), before + times * grains);
    EXPECT_EQ(owned(server::prestigePoints), points - times * price);
}

// He needn't buy them first.
TEST_F(ShopServer, TheRainEndsWhenCloudsAreChosen) {
    constexpr uint32_t clouds = 901001, rainbow = 901002, rain = 901003;
    server::Call call = calling();
    // A reference into the player's own state, so inUse sees what later requests change.
    SelEffectIDList& effects = server::Town(call).all().stSelEffectIDList;
    const auto inUse = [&] { return std::vector(effects.effectID, effects.effectID + effects.wNumber); };
    // An older town has both.
    effects = {.wNumber = 3, .effectID = {clouds, rainbow, rain}};
    ask<Loginout_Request>().bCommand = LOGINOUT_LOGIN;
    // Rain and clouds don't go together. The login settles an older town in favour of the rain and
    // leaves the rainbow alone.
    EXPECT_EQ(answer<Loginout_Response>().iResult, 0);
    EXPECT_EQ(inUse(), (std::vector{rainbow, rain}));

    // The effects were written past the server, so prosperity is counted afresh before the
    // comparison.
    server::countProsperity(call);
    const int prosperity = owned(server::prosperity);
    auto& wish = ask<BackgroundEffectOp_Request>();
    wish.bCommand = BACKGROUND_SELECT;
    wish.stBackgroundEffectOpReqInfo.stBackgroundEffectSelReq.dwID = clouds;
    EXPECT_EQ(answer<BackgroundEffectOp_Response>().wResult, 0);
    // Choosing the clouds takes out the rain and keeps the rainbow; the change costs 60
    // prosperity.
    EXPECT_EQ(inUse(), (std::vector{rainbow, clouds}));
    EXPECT_EQ(owned(server::prosperity), prosperity - 60);
}

TEST_F(ShopServer, KeepsWhatPlayerAndTownWear) {
    const auto wear = [this](int id) {
        auto& wish = ask<AvatarOperate_Request>();
        wish.bCommand = AVATAR_OP_DRESS;
        wish.stRequestParam.stAvatarDressReq.iAvatarID = id;
        return answer<AvatarOperate_Response>().wResult == 0;
    };
    // Null means a refusal. Otherwise the pointer leads into the shared response and is good until
    // the next request.
    const auto look = [this](uint32_t id) -> const BackgroundEffectSelRsp* {
        auto& wish = ask<BackgroundEffectOp_Request>();
        wish.bCommand = BACKGROUND_SELECT;
        wish.stBackgroundEffectOpReqInfo.stBackgroundEffectSelReq.dwID = id;
        auto& told = answer<BackgroundEffectOp_Response>();
        return told.wResult ? nullptr : &told.stBackgroundEffectOpRspInfo.stBackgroundEffectSelRsp;
    };
    constexpr int baker = 610002, spring = 900002, rainbow = 901002;
    EXPECT_FALSE(wear(baker));
    EXPECT_EQ(buy(921, server::gold), 0);
    EXPECT_NE(buy(921, server::gold), 0) << "one is enough";
    EXPECT_TRUE(wear(baker));

    EXPECT_FALSE(look(spring));
    server::Call call = calling();
    server::countProsperity(call);
    const int prosperity = owned(server::prosperity);
    EXPECT_EQ(buy(911, server::gold), 0);
    ASSERT_TRUE(look(spring));
    EXPECT_EQ(look(spring)->stSelEffectIDList.wNumber, 0) << "an empty list says that it is a picture";
    // Spring has been chosen twice by now, yet its 20 count once.
    EXPECT_EQ(owned(server::prosperity), prosperity + 20);
    EXPECT_EQ(buy(917, server::hearts), 0);
    ASSERT_TRUE(look(rainbow));
    EXPECT_EQ(look(rainbow)->stSelEffectIDList.wNumber, 2) << "beside the clouds";
    // Looks at the stored town itself, not at what the responses said. The rainbow, an effect, has
    // not replaced the picture.
    const auto& town = player.state<LoveAndBuildingAllInfo>();
    EXPECT_EQ(town.dwSelBackgroundID, spring);
    EXPECT_EQ(town.stBuildingAllInfo.stLeadingRoleInfo.iCurAvatarID, baker);
}
