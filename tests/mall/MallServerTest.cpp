// What the town server does for malls, without a game.
#include <gmock/gmock.h>

#include <map>
#include <set>

#include "Classes/innergame/mall/MapModule/MallPathFindingMgr.h"
#include "server/Answer.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Guild.h"
#include "server/Mall.h"
#include "server/Tables.h"
#include "tests/mall/MallPlan.h"

using namespace PelkoProtocol;
using testing::ElementsAre;

namespace {

constexpr uint8_t first = 1;

// One entry of a move request. The direction is left out, which at() takes as 0, so whatever is
// moved with it also ends up facing that way.
MallMoveItemInfo moved(uint16_t seq, int x, int y) {
    return {.wSeq = seq, .stMallItemPosInfo = at(x, y)};
}

// The fruit shelf takes apples and grapes. The golden one is no shelf of its own but a look for a
// fruit shelf: it lies in the bag like a decoration and is put on a shelf that is named by its
// seq.
constexpr int apples = 650001, grapes = 650003, teddies = 650301, lamp = 642001, fruitShelf = 640001,
              goldenShelf = 644001;

}  // namespace

// A player of enough means whose first mall is built.
struct MallServer : testing::Test {
    MallServer() {
        server::Call call = calling();
        attribute(player, server::gold) = 100'000;
        attribute(player, server::diamonds) = 1000;
        // Replaces all that was known of the player's malls by the mere fact that there is one.
        // Its shelves aren't given here: the server furnishes the mall itself. Tests that need two
        // malls do the same again with 2.
        server::besideTown(call).stMalls = {.wNumber = 1};
    }
    // Everything the server needs to handle a request, and a way to send notices. A mall notice is
    // recorded by its sub-command and any other one by its message id, in one list. Tests also use
    // it without a request, to look into the server's state or change it directly.
    server::Call calling() {
        return {*request, *response, player, now, [this](const CSMSG& notice) {
                    const int id = notice.stHead.wMsgID;
                    notices.push_back(id == Mall_Response::messageId ? notice.body<Mall_Response>().bCommand : id);
                }};
    }
    // Sends one request through the server's own dispatch. Both messages are zeroed first, so that
    // no field of the last request is left, and then fill sets what the command needs. The result
    // lies in the shared response and is overwritten by the next ask(), so whoever needs it longer
    // has to copy it. The notices are those of this request alone.
    template <class Fill>
    Mall_Response& ask(int command, Fill fill) {
        ZeroMessage(*request);
        ZeroMessage(*response);
        request->stHead.wMsgID = Mall_Request::messageId;
        auto& wish = request->body<Mall_Request>();
        wish.bCommand = static_cast<uint8_t>(command);
        fill(wish.stParam);
        notices.clear();
        server::Call call = calling();
        server::answer(call);
        return response->body<Mall_Response>();
    }
    // Returns a copy, which stays as the mall was at that moment. Tests therefore also call it
    // again just to see what has changed.
    Mall enter() {
        return ask(MALL_ENTER, [](auto& param) { param.stMallFetchReq.bMallID = first; })
            .stParam.stMallFetchRsp.stMall;
    }
    // Names no mall, so the server has to know which one the player is in. The count is 16 bits
    // wide: 60000 still fits and is far more than the shelves hold, so it buys just as much as
    // they lack.
    int buyGoods(int goodsId, int count) {
        return ask(MALL_BUY_GOODS,
                   [&](auto& param) {
                       param.stMallMarketBuyReq = {
                           .iCommodityID = goodsId, .iPayType = 1, .wCommodityNum = static_cast<uint16_t>(count)};
                   })
            .iResult;
    }
    // Buys a thing and places it, or takes it out of the bag, depending on the command. The seq is
    // needed only for a look, which goes onto the shelf with that seq, and then the position
    // doesn't matter. In here the parameter hides the function at().
    int place(int command, int itemId, MallItemPosInfo at, uint16_t seq = 0) {
        return ask(command,
                   [&](auto& param) {
                       if (command == MALL_BUY_ITEM)
                           param.stCreateItemReq = {.bMallID = first, .iID = itemId, .stMallItemPosInfo = at};
                       if (command == MALL_PLACE_FROM_BAG)
                           param.stPlaceSceneItemFromKbReq = {.bMallID = first,
                                                              .iItemID = itemId,
                                                              .bBindMallID = first,
                                                              .wSeq = seq,
                                                              .stMallItemPosInfo = at};
                   })
            .iResult;
    }
    // All moves go in one request and are judged together, so that two things can change places.
    // One after the other, each would find the place of the other one taken.
    int move(std::initializer_list<MallMoveItemInfo> moves) {
        return ask(MALL_MOVE_ITEMS,
                   [&](auto& param) {
                       param.stMove = {.bMallID = first, .bNumber = static_cast<uint8_t>(moves.size())};
                       std::ranges::copy(moves, param.stMove.astMallMoveItemInfo);
                   })
            .iResult;
    }
    // The server refuses a service without the customers' way. Here only the number of its points
    // is set, 2 or 0, and the points themselves stay zero.
    Mall_Response& serve(bool withPath) {
        return ask(MALL_SERVE, [&](auto& param) {
            param.stService.bMallID = first;
            param.stService.stServicePath.wNumber = withPath ? 2 : 0;
        });
    }

    // The server's time, which moves only when a test moves it, so that results don't depend on
    // when or how fast the tests run.
    uint32_t now = 1'772'000'000;
    server::Player player{"tester", 1};
    std::vector<int> notices;  // sub-commands of the mall's own message, or ids
    std::unique_ptr<CSMSG> request = std::make_unique<CSMSG>(), response = std::make_unique<CSMSG>();
};

TEST_F(MallServer, PutsThingsWhereTheyFit) {
    EXPECT_EQ(enter().wNumber, 4);
    const int gold = attribute(player, server::gold);
    EXPECT_EQ(place(MALL_BUY_ITEM, fruitShelf, at(26, 22)), 0);
    EXPECT_LT(attribute(player, server::gold), gold);
    EXPECT_EQ(attribute(player, server::diamonds), 1000) << "it costs gold";
    EXPECT_NE(place(MALL_BUY_ITEM, fruitShelf, at(27, 22)), 0)
        << "something stands there, and there the floor ends";
    EXPECT_NE(place(MALL_BUY_ITEM, lamp, at(26, 20)), 0) << "decorations have a floor of their own";
    // The bag starts with one lamp, which is why this works without buying any, and why the next
    // one is refused.
    EXPECT_EQ(place(MALL_PLACE_FROM_BAG, lamp, at(26, 16)), 0);
    EXPECT_EQ(enter().stMallOneBaseInfo.iCurrentLuxury, 10);
    EXPECT_NE(place(MALL_PLACE_FROM_BAG, lamp, at(25, 16)), 0) << "there was one";

    // Two change places; but nothing may end the customers' way.
    EXPECT_EQ(move({moved(11, 25, 24), moved(14, 20, 19)}), 0);
    EXPECT_NE(move({moved(11, 22, 16), moved(13, 23, 17), moved(14, 24, 16)}), 0);
    // The second request was refused as a whole. Shelf 11 still stands at 25, where the first one
    // put it, and not at 22.
    EXPECT_EQ(enter().astMallShelf[0].stPosition.bXPos, 25);
}

TEST_F(MallServer, KeepsWhatIsInItsBag) {
    enter();
    server::Call call = calling();
    // Two more beside the one that the bag starts with: 1 + 2 = 3. Placing one leaves 2, gathering
    // it makes 3 again, and selling one leaves 2.
    server::Malls(call).addToBag(lamp, first, 2);
    const auto lamps = [&] { return server::Malls(call).inBag(lamp, first); };
    ASSERT_EQ(lamps(), 3) << "one was there";
    EXPECT_EQ(place(MALL_PLACE_FROM_BAG, lamp, at(26, 16)), 0);
    EXPECT_EQ(lamps(), 2);
    // A thing in the mall is known by its seq and no longer by its item id, so gathering needs the
    // seq that the server gave it when it was placed.
    const uint16_t seq = enter().astMallSceneBaseItem[0].wSeq;
    ask(MALL_GATHER_ITEM, [=](auto& param) { param.stGatherItemReq = {.bMallID = first, .wSeq = seq}; });
    EXPECT_EQ(lamps(), 3);
    const int gold = attribute(player, server::gold);
    ask(MALL_SELL_FROM_BAG, [](auto& param) {
        MallKitBagDataList& sold = param.stKitbagSaleToShopReq.stMallKitBagDataList;
        sold.wNumber = 1;
        sold.astMallKitBagData[0] = {.dwOrnamentID = lamp, .bBindMallID = first, .dwOrnamentNum = 1};
    });
    EXPECT_EQ(lamps(), 2);
    EXPECT_GT(attribute(player, server::gold), gold);
}

// A shelf holds one kind of goods. What is left of another one goes back into the store, and nothing turns into
// something dearer.
TEST_F(MallServer, RestocksWithoutChangingGoods) {
    enter();
    server::Call call = calling();
    server::Malls malls(call);
    Mall& mall = *malls.find(first);
    // Counts the store and all shelves together, so that it stays the same wherever the goods are
    // put. Only goods that get lost or turn into others change it.
    const auto owned = [&](int goods) {
        int count = malls.goodsInStore(goods);
        for (const MallShelf& shelf : server::Malls::shelves(mall))
            if (shelf.iGoodsID == goods) count += shelf.wGoodsNumber;
        return count;
    };
    malls.addGoods(apples, 5);
    malls.restock(mall);
    // Grapes are finer than apples and enough have come, so they take over the first shelf and its
    // few apples have to make room. The totals of 5 and 12 show that none was lost or counted as
    // the other kind.
    malls.addGoods(grapes, 12);
    malls.restock(mall);
    EXPECT_EQ(owned(apples), 5);
    EXPECT_EQ(owned(grapes), 12);
    EXPECT_EQ(mall.astMallShelf[0].iGoodsID, grapes);
}

// The second mall is worth more than the first one, and in both the first shelves stand where they can.
TEST_F(MallServer, OpensWithWorthyShelves) {
    // Nobody enters here: the malls have to be furnished as soon as they are looked up.
    server::Call call = calling();
    server::besideTown(call).stMalls = {.wNumber = 2};
    server::Malls malls(call);
    const Mall& corner = *malls.find(1);
    const Mall& grand = *malls.find(2);
    EXPECT_GT(corner.stMallOneBaseInfo.iProsperity, 0);
    EXPECT_GT(grand.stMallOneBaseInfo.iProsperity, corner.stMallOneBaseInfo.iProsperity);
    for (const Mall* mall : {&corner, &grand}) {
        // A floor with nothing on it, as the mall given here has no shelves. With them in it, each
        // shelf would collide with itself.
        MallMapData map = server::mallMap({.stMallOneBaseInfo = mall->stMallOneBaseInfo, .bExpandOrder = 1});
        for (const MallShelf& shelf : std::span(mall->astMallShelf, mall->wNumber)) {
            EXPECT_TRUE(server::fitsInMall(map, shelf.iID, shelf.stPosition)) << shelf.wSeq;
            // Only after its own check does a shelf take up its tiles, so each one is tested
            // against those before it.
            server::standInMall(map, shelf.iID, shelf.stPosition);
        }
        // With all shelves standing, customers must still get from the entrance to where they
        // wait.
        EXPECT_TRUE(MallPathFindingMgr().FindPath(map, map.entrance(), map.wait()));
    }
}

TEST_F(MallServer, BuysOnlyWhatItsOwnShelvesLack) {
    constexpr uint8_t second = 2;
    server::Call call = calling();
    server::besideTown(call).stMalls = {.wNumber = 2};
    server::Malls malls(call);
    // The game asks for what is in a mall only when he comes for the first time, but each time for its customers.
    std::set<int> known;
    // The second visit to a mall sends only MALL_FETCH_CUSTOMERS. The server has to learn from
    // that where the player is, since a purchase of goods doesn't say for which mall it is.
    const auto come = [&](uint8_t id) {
        if (known.insert(id).second) ask(MALL_ENTER, [=](auto& param) { param.stMallFetchReq.bMallID = id; });
        ask(MALL_FETCH_CUSTOMERS, [=](auto& param) { param.bCustomerInfoReq = id; });
    };
    come(first);
    come(second);
    // Bought while he is in the second mall, so the number is cut to what its shelves lack.
    // Restocking that mall then has to leave nothing over.
    EXPECT_EQ(buyGoods(apples, 60000), 0);
    malls.restock(*malls.find(second));
    EXPECT_EQ(malls.goodsInStore(apples), 0) << "all of them were for the second mall";
    come(first);
    EXPECT_EQ(buyGoods(apples, 60000), 0);
    EXPECT_EQ(malls.goodsInStore(apples), 40) << "two shelves with room for 20";
    // Raises the mall's level first, so that it isn't the level that stands in the way of the
    // teddies.
    malls.addExperience(60);
    EXPECT_EQ(buyGoods(teddies, 10), 13807) << "no shelf sells them";
}

// Finer goods have come into the shop, and some of them lie in store. The shelf goes on with what it holds, and
// the player hears of it only when that runs out.
TEST_F(MallServer, LeadsToTheShopForWhatAShelfHolds) {
    constexpr int melons = 650002, rolls = 650101;
    enter();
    int refusal = 0;
    // Gives back where the goods have to come from, 1 for the shop, and leaves the result code in
    // refusal. Both are taken at once, as the next request overwrites the answer.
    const auto restock = [&] {
        const Mall_Response& answer = ask(MALL_RESTOCK, [](auto& param) { param.bAutoGoodsReq = first; });
        refusal = answer.iResult;
        return answer.stParam.stAutoGoodsRsp.bFrom;
    };
    EXPECT_EQ(restock(), 0);
    EXPECT_EQ(refusal, tooLittleGold) << "or there would be goods in store";
    // Both kinds are bought and put out, so that from here on only what is done to the first shelf
    // can change the answer.
    EXPECT_EQ(buyGoods(apples, 60000), 0);
    EXPECT_EQ(buyGoods(rolls, 60000), 0);
    EXPECT_EQ(restock(), 0);
    server::Call call = calling();
    server::Malls malls(call);
    // A reference into the server's own state, so that the shelf can be emptied by hand without
    // customers.
    MallShelf& shelf = malls.find(first)->astMallShelf[0];
    malls.state().stShared.bMallLevel = 2;
    // 13 of 20 apples are left. That is too many to clear the shelf for melons, so these stay in
    // store and nothing changes on the shelf.
    shelf.wGoodsNumber = 13;
    EXPECT_EQ(buyGoods(melons, 60000), 0);
    EXPECT_EQ(restock(), 0);
    EXPECT_EQ(refusal, 13811) << "the melons wait for room";
    EXPECT_EQ(shelf.wGoodsNumber, 13);
    // Now the shelf is down to 9, and some melons are taken out of the store again. The answer
    // leads to the shop, and the shelf keeps its 9 until more apples are bought, which fill it up
    // to 20.
    shelf.wGoodsNumber = 9;
    malls.addGoods(melons, -5);
    EXPECT_EQ(restock(), 1);
    EXPECT_EQ(shelf.wGoodsNumber, 9);
    EXPECT_EQ(buyGoods(apples, 20), 0);
    EXPECT_EQ(restock(), 0);
    EXPECT_EQ(shelf.wGoodsNumber, 20);
}

// The floor plans have changed: where a shelf once stood, the floor may take only decorations. There the game
// doesn't show it.
TEST_F(MallServer, BringsLostShelvesBack) {
    // Puts the first shelf where only decorations may stand, with a look and seven apples on it,
    // so that the test can see what becomes of each. The seq is returned to recognise the shelf
    // by.
    const auto lose = [this] {
        server::Call call = calling();
        MallShelf& shelf = server::Malls(call).find(first)->astMallShelf[0];
        shelf.stPosition = at(25, 16);
        shelf.iSkinID = goldenShelf;
        shelf.iGoodsID = apples;
        shelf.wGoodsNumber = 7;
        return shelf.wSeq;
    };
    const uint16_t lost = lose();
    // Entering is what brings it back: the same shelf with its goods, only in another place.
    const Mall mall = enter();
    EXPECT_EQ(mall.wNumber, 4);
    const MallShelf& found = mall.astMallShelf[0];
    EXPECT_EQ(found.wSeq, lost);
    EXPECT_EQ(found.wGoodsNumber, 7);
    // The mall without its shelves, as the shelf would otherwise be in its own way when its place
    // is checked.
    Mall floor{.stMallOneBaseInfo = mall.stMallOneBaseInfo, .bExpandOrder = mall.bExpandOrder};
    EXPECT_TRUE(server::fitsInMall(server::mallMap(floor), found.iID, found.stPosition));
    // Moves the shelf to where it already stands. That succeeds only if the server, too, takes it
    // to be there.
    EXPECT_EQ(move({moved(lost, found.stPosition.bXPos, found.stPosition.bYPos)}), 0) << "the player can reach it";

    // Shelves stand wherever one fits, also where the lost one stood before.
    lose();
    // Tries every tile in both directions and doesn't look at the results, since a tile that is
    // taken or unfit is simply refused. The lost shelf takes up no room meanwhile, so afterwards
    // there is none left for it.
    for (const int direction : {mall::TO_Y, mall::TO_X}) {
        for (int x = MallMapData::firstTile; x <= MallMapData::lastTile; ++x) {
            for (int y = MallMapData::firstTile; y <= MallMapData::lastTile; ++y)
                place(MALL_BUY_ITEM, fruitShelf, at(x, y, direction));
        }
    }
    const int gold = attribute(player, server::gold);
    // Shows that the loop came to its end for want of room and not of money.
    EXPECT_GT(gold, 200) << "he could have paid for more";
    const Mall full = enter();
    EXPECT_FALSE(std::ranges::count(std::span(full.astMallShelf, full.wNumber), lost, &MallShelf::wSeq));
    EXPECT_GT(attribute(player, server::gold), gold) << "it has been sold";
    server::Call call = calling();
    // Selling the shelf mustn't take along what was on it: the seven apples go into the store and
    // its look into the bag.
    EXPECT_EQ(server::Malls(call).goodsInStore(apples), 7);
    EXPECT_EQ(server::Malls(call).inBag(goldenShelf, first), 1);
}

TEST_F(MallServer, CustomersWantMoreInAPopularMall) {
    enter();
    server::Call call = calling();
    server::Malls malls(call);
    // How many pieces the customers of one service ask for in all. An hour passes first, so that
    // enough people wait again, and the shelves are filled, so that each round starts alike.
    const auto wishes = [this] {
        now += 3600;
        buyGoods(apples, 60000);
        ask(MALL_RESTOCK, [](auto& param) { param.bAutoGoodsReq = first; });
        const ServiceMallRsp told = serve(true).stParam.stService;
        int wishes = 0;
        for (const ServiceCustomer& one : std::span(told.astServiceCustomer, told.bServiceNumber))
            wishes += one.wNumber;
        return wishes;
    };
    // Seven customers come at a time. At first they want at most three pieces each, so 7 * 3 = 21
    // is the upper bound, and with more prestige the same 21 becomes the lower one.
    EXPECT_LE(wishes(), 7 * 3);
    malls.addPrestige(*malls.find(first), 5000);
    EXPECT_GE(wishes(), 7 * 3);
}

// The game shows it as "n/need", also at the last level.
TEST_F(MallServer, CountsNoMorePopularityThanTheLastLevelShows) {
    enter();
    server::Call call = calling();
    server::Malls malls(call);
    Mall& mall = *malls.find(first);
    // Far more than all levels need together. The count has to stop at what the last level asks
    // for, and the missing table entry for the next level proves that this is the last one.
    malls.addPrestige(mall, 1'000'000);
    const MallOneBaseInfo& values = mall.stMallOneBaseInfo;
    const MallConfigData& table = server::tables().malls;
    EXPECT_FALSE(table.GetMallPrestigeCfg(first, values.bPrestigeLevel + 1));
    EXPECT_EQ(values.iPrestigeExp, table.GetMallPrestigeCfg(first, values.bPrestigeLevel)->dwNeedPrestige);
}

TEST_F(MallServer, ServesFromShelvesAndPaysOnce) {
    enter();
    EXPECT_EQ(serve(false).iResult, 34045) << "it wants the way";
    EXPECT_EQ(buyGoods(apples, 60000), 0) << "as many as the shelves lack";
    ask(MALL_RESTOCK, [](auto& param) { param.bAutoGoodsReq = first; });
    EXPECT_EQ(enter().astMallShelf[0].wGoodsNumber, 20);

    const int gold = attribute(player, server::gold);
    const ServiceMallRsp told = serve(true).stParam.stService;
    EXPECT_EQ(told.bServiceNumber, 7) << "of those who wait";
    // A set drops what comes twice, so seven entries mean seven different people.
    std::set<int> people;
    for (int i = 0; i < told.bServiceNumber; ++i) people.insert(told.astServiceCustomer[i].iID);
    EXPECT_EQ(people.size(), 7u) << "nobody comes twice";
    EXPECT_LT(told.bFailServiceNumber, 7);
    EXPECT_GT(told.iRewardMallEXP, 0);
    // The goods leave the shelves as soon as the service is worked out, while the gold waits for
    // MALL_SERVED. A change to one of the two steps has to keep the other in mind.
    EXPECT_LT(enter().astMallShelf[0].wGoodsNumber, 20);
    EXPECT_EQ(attribute(player, server::gold), gold) << "first the player watches it";
    ask(MALL_SERVED, [](auto& param) { param.stServiceEnd.bMallID = first; });
    const int earned = attribute(player, server::gold) - gold;
    EXPECT_GT(earned, 0);
    // These notices have to be among those sent. Others may come as well, and their order isn't
    // checked.
    EXPECT_THAT(notices, testing::IsSupersetOf({MALL_NOTIFY_LEVEL, MALL_NOTIFY_ONE, MALL_RESTOCK}));
    // The same message once more. The service has been paid for, so the gold mustn't grow again.
    ask(MALL_SERVED, [](auto& param) { param.stServiceEnd.bMallID = first; });
    EXPECT_EQ(attribute(player, server::gold), gold + earned);
    now += 20;
    // Seven were served before and five are left, which empties the queue for the next try.
    EXPECT_EQ(serve(true).stParam.stService.bServiceNumber, 5);
    now += 20;
    // Refused, but not without effect: the second service was never reported as watched, and its
    // gold is paid now.
    EXPECT_EQ(serve(true).iResult, 13801) << "nobody is waiting any more";
    EXPECT_GT(attribute(player, server::gold), gold + earned)
        << "though he didn't watch the second one to its end";
    const auto customers = [this] {
        return ask(MALL_FETCH_CUSTOMERS, [](auto& param) { param.bCustomerInfoReq = first; })
            .stParam.stCustomerInfoRsp;
    };
    EXPECT_EQ(customers().dwLeastWelCustomerTime, customers().dwLeastUpdateTime) << "until the next one comes";
    // In 80 seconds two new customers have come.
    now += 80;
    EXPECT_EQ(serve(true).stParam.stService.bServiceNumber, 2);
}

TEST_F(MallServer, MakesShelvesBetterInQueues) {
    enter();
    const auto upgrade = [&](uint8_t level) {
        return ask(MALL_UPGRADE_SHELF,
                   [&](auto& param) {
                       param.stUpgradeItemReq = {.bMallID = first, .wItemSeq = 11, .bItemLevel = level};
                   })
            .iResult;
    };
    // From level 1 only 2 can be asked for. Once that is done, 3 is the next.
    EXPECT_NE(upgrade(3), 0) << "one after the other";
    EXPECT_EQ(upgrade(2), 0);
    EXPECT_EQ(notices.back(), MALL_FETCH_QUEUES) << "after the answer, or the queue would never show as busy";
    EXPECT_NE(upgrade(3), 0) << "the only queue is busy";
    EXPECT_EQ(ask(MALL_SPEED_UP_QUEUE, [](auto& param) { param.bAccelerateQueueReq = 1; }).iResult, 0);
    // One clock was missing at 5 diamonds, so 1000 becomes 995. It stays at 995 the second time,
    // when clocks pay.
    EXPECT_EQ(attribute(player, server::diamonds), 995) << "for the clock that was missing";
    constexpr int clocks = 17;
    attribute(player, clocks) = 100;
    // Works now because speeding up has ended the first upgrade: the shelf has level 2 and the
    // queue is free again.
    EXPECT_EQ(upgrade(3), 0);
    EXPECT_EQ(ask(MALL_SPEED_UP_QUEUE, [](auto& param) { param.bAccelerateQueueReq = 1; }).iResult, 0);
    EXPECT_EQ(attribute(player, server::diamonds), 995) << "he had enough clocks";
    EXPECT_LT(attribute(player, clocks), 100);
    EXPECT_EQ(ask(MALL_OPEN_QUEUE, [](auto& param) { param.bOpenQueueReq = 2; }).iResult, 0);
    EXPECT_EQ(ask(MALL_FETCH_QUEUES, [](auto&) {}).stParam.stGetQueueInfoRsp.bQueueNumber, 2);
}

TEST_F(MallServer, KeepsTheSkinsOfShelves) {
    enter();
    server::Call call = calling();
    // The golden look isn't sold below mall level 2.
    server::Malls(call).state().stShared.bMallLevel = 2;
    const auto buySkin = [&](uint16_t seq) {
        return ask(MALL_BUY_SKIN,
                   [&](auto& param) {
                       param.stBuyLoadShelfSkinReq = {.bMallID = first, .wSeq = seq, .iCommodityID = goldenShelf};
                   })
            .iResult;
    };
    EXPECT_EQ(buySkin(11), 0);
    constexpr int looksSoAlready = 13808;
    // With one in the bag, the refusal to put it on can't come from an empty bag. It has to come
    // from the shelf, which wears this look already.
    server::Malls(call).addToBag(goldenShelf, first, 1);
    EXPECT_EQ(buySkin(11), looksSoAlready);
    EXPECT_EQ(place(MALL_PLACE_FROM_BAG, goldenShelf, {}, 11), looksSoAlready);
    // Empties the bag again, so that the one found after MALL_REMOVE_SKIN is the one that was
    // taken off the shelf.
    server::Malls(call).addToBag(goldenShelf, first, -1);
    EXPECT_NE(buySkin(12), 0) << "that one sells bread";
    ask(MALL_REMOVE_SKIN, [](auto& param) { param.stUnloadShelfSkinReq = {.bMallID = first, .wSeq = 11}; });
    EXPECT_EQ(server::Malls(call).inBag(goldenShelf, first), 1);
    EXPECT_EQ(place(MALL_PLACE_FROM_BAG, goldenShelf, {}, 11), 0);
    EXPECT_EQ(server::Malls(call).inBag(goldenShelf, first), 0);
    EXPECT_EQ(enter().astMallShelf[0].iSkinID, goldenShelf);
}

TEST_F(MallServer, WinsCustomers) {
    enter();
    const auto waiting = [&] {
        return ask(MALL_FETCH_CUSTOMERS, [](auto& param) { param.bCustomerInfoReq = first; })
            .stParam.stCustomerInfoRsp.iNowCustomerCount;
    };
    const int before = waiting();
    const auto buy = [&] {
        return ask(MALL_BUY_CUSTOMERS, [](auto& param) { param.stBuyCustomerReq.bMallID = first; }).iResult;
    };
    EXPECT_EQ(buy(), 0);
    EXPECT_EQ(waiting(), before + 10);
    EXPECT_EQ(attribute(player, server::diamonds), 995);
    // Four more make five purchases, the most for one day. The sixth is refused.
    for (int i = 0; i < 4; ++i) EXPECT_EQ(buy(), 0);
    EXPECT_NE(buy(), 0) << "enough for today";

    attribute(player, server::hearts) = 60;
    const auto write = [&](int letter) {
        return ask(MALL_BUY_CUSTOMER_FOR_LOVE,
                   [=](auto& param) {
                       param.stLoveBuyCustomerReq = {.bMallID = first, .iLoveImpelIndex = letter};
                   })
            .iResult;
    };
    const FetchLoveImpelInfoRsp letters =
        ask(MALL_FETCH_LOVE_OFFERS, [](auto&) {}).stParam.stFetchLoveImpelInfoRsp;
    EXPECT_EQ(letters.bNumber, 4);
    const int crowd = waiting();
    EXPECT_EQ(write(2), 0);
    EXPECT_GT(waiting(), crowd);
    EXPECT_LT(attribute(player, server::hearts), 60);
    // There are four letters with the indices 0 to 3. Letter 2 has just been used, and -1 and 4
    // lie right outside on either side.
    for (const int letter : {2, -1, 4}) EXPECT_NE(write(letter), 0) << letter;

    const auto deal = [&](MALL_LOVE_REFRESH kind) -> const Mall_Response& {
        return ask(MALL_REFRESH_LOVE_OFFERS,
                   [=](auto& param) { param.stRefreshLoveImpelReq.bRefreshType = static_cast<uint8_t>(kind); });
    };
    EXPECT_NE(deal(MALL_LOVE_BY_PROP).iResult, 0) << "no stamp";
    // Two free rounds a day: after the first one is left, the second uses it up and the third is
    // refused. After that diamonds still work and are counted on their own.
    EXPECT_EQ(deal(MALL_LOVE_FREE).stParam.stRefreshLoveImpelRsp.wRemainTimes, 1);
    EXPECT_EQ(deal(MALL_LOVE_FREE).iResult, 0);
    EXPECT_NE(deal(MALL_LOVE_FREE).iResult, 0);
    EXPECT_EQ(deal(MALL_LOVE_BY_DIAMONDS).stParam.stRefreshLoveImpelRsp.wBuyTimes, 1);
}

TEST_F(MallServer, ReceivesImportantGuests) {
    constexpr int ladyApplewood = 675001;
    enter();
    buyGoods(apples, 60000);
    ask(MALL_RESTOCK, [](auto& param) { param.bAutoGoodsReq = first; });
    // Returns a reference into the shared response, which the next request overwrites. A visit
    // that is looked at for longer is therefore copied.
    const auto invite = [&](uint8_t level, bool withPath) -> const Mall_Response& {
        return ask(MALL_CHALLENGE_BOSS, [=](auto& param) {
            param.stBossChallenge = {.bMallID = first, .iBossID = ladyApplewood, .bCheckPoints = level};
            param.stBossChallenge.stServicePath.wNumber = withPath ? 2 : 0;
        });
    };
    EXPECT_NE(invite(1, true).iResult, 0) << "the mall is too small a thing for her";
    server::Call call = calling();
    MallState& state = server::Malls(call).state();
    state.stShared.bMallLevel = 2;
    server::customersWaiting(call, first) = 0;  // nobody takes what she wants
    EXPECT_EQ(invite(1, false).iResult, 34045) << "it wants the way";
    EXPECT_NE(invite(2, true).iResult, 0) << "one level after the other";

    const int gold = attribute(player, server::gold);
    const Mall_Response told = invite(1, true);
    const ServiceMallRsp& visit = told.stParam.stService;
    // The answer comes as an ordinary service and not under the command that was asked for. A flag
    // in it tells that the customer is a special guest.
    EXPECT_EQ(told.bCommand, MALL_SERVE);
    EXPECT_EQ(visit.bIsBossChallenge, MALL_SERVICE_BOSS);
    EXPECT_EQ(visit.astServiceCustomer[0].iID, ladyApplewood);
    EXPECT_EQ(visit.bFailServiceNumber, 0);
    EXPECT_GT(visit.stBossReward.wNumber, 2);
    // Adds up the gold from both lists and passes over all other items. Exactly this sum has to be
    // paid when the visit has been watched.
    int promised = 0;
    for (const ItemList* const list : {&visit.stServiceReward, &visit.stBossReward}) {
        for (const Item& item : std::span(list->astItem, list->wNumber))
            promised += item.iItemID == server::gold ? item.iItemNumber : 0;
    }
    ask(MALL_SERVED, [](auto& param) { param.stServiceEnd.bMallID = first; });
    EXPECT_EQ(attribute(player, server::gold), gold + promised);
    const FetchBossChallengeRsp bosses = ask(MALL_FETCH_BOSSES, [](auto&) {}).stParam.stFetchBossChallenge;
    EXPECT_EQ(bosses.astMallBoss[0].astMallBoss[0].bMaxCheckPoint, 1);
    // Read after the first visit, so that one is no longer in it.
    const int left = bosses.iLeftTimes;
    EXPECT_EQ(ask(MALL_BUY_BOSS_TIMES, [](auto&) {}).stParam.stBuyBossChallengeTimesRsp.iLeftTimes, left + 1);
    // A level that has been passed can be played again. The loop uses up the regular tries, the
    // bought one gives a last visit, and the one after it is refused.
    for (int i = 0; i < left; ++i) EXPECT_EQ(invite(1, true).iResult, 0);
    EXPECT_EQ(invite(1, true).iResult, 0) << "the bought one";
    EXPECT_NE(invite(1, true).iResult, 0);
}

// The guild's guests come from noon to ten. Whoever sells one something counts with all other members.
TEST_F(MallServer, ServesTheGuildsGuestOnceADay) {
    // Midnight in UTC. The hours are told by local time, so the time zone has to be UTC too, and
    // tzset makes the change take effect.
    constexpr uint32_t midnight = 1'771'977'600;
    setenv("TZ", "UTC", 1);
    tzset();
    // Moves the server's time, and it stays there for the requests that follow. Hours may go past
    // 24: 36 is noon of the next day and 61 is one o'clock in the afternoon two days later.
    const auto guest = [this](int hour) {
        now = midnight + static_cast<uint32_t>(hour) * 3600;
        return ask(MALL_FETCH_GUILD_BOSSES, [](auto&) {}).stParam.stFetchGuildBossRsp;
    };
    const auto serve = [this](bool withPath) -> const Mall_Response& {
        return ask(MALL_CHALLENGE_GUILD_BOSS, [=](auto& param) {
            param.stGuildBossChallengeReq = {.bMallID = first, .wCustomerLevel = 1};
            param.stGuildBossChallengeReq.stServicePath.wNumber = withPath ? 2 : 0;
        });
    };
    const auto join = [this](const char* guild) {
        server::Call call = calling();
        server::putIntoGuild(call, guild);
    };
    enter();
    EXPECT_EQ(guest(13).bNumber, 0) << "who is in no guild has none";
    join("Harbour");
    EXPECT_EQ(guest(11).iNextChallengeTime, 3600);
    // It is still eleven here, as guest(11) has left it, an hour too early for a sale.
    EXPECT_EQ(serve(true).iResult, 13804);
    const FetchGuildBossRsp noon = guest(12);
    EXPECT_EQ(noon.iNextChallengeTime, 0);
    // From noon until ten in the evening.
    EXPECT_EQ(noon.iLeftChallengeTime, 10 * 3600);
    EXPECT_EQ(noon.astGuildBoss[0].iLeftItemNumber, 100);

    // Shelves of the best kind, and nobody else in the mall.
    server::Call call = calling();
    server::Malls malls(call);
    server::customersWaiting(call, first) = 0;
    // Makes every shelf a full one for apples. The new value is complete before it is assigned, so
    // the seq and the position can still be read from the old one.
    for (MallShelf& shelf : server::Malls::shelves(*malls.find(first)))
        shelf = {.wSeq = shelf.wSeq,
                 .iID = 640001,
                 .bLevel = 5,
                 .stPosition = shelf.stPosition,
                 .iGoodsID = apples,
                 .wGoodsNumber = 80};
    EXPECT_EQ(serve(false).iResult, 34045) << "it wants the way";
    const ServiceMallRsp visit = serve(true).stParam.stService;
    EXPECT_EQ(visit.bIsBossChallenge, MALL_SERVICE_GUILD_BOSS);
    EXPECT_EQ(visit.iGuildBossNumber, 20);
    // What the guest has bought counts as the member's weekly activity, piece by piece: 20 and 20.
    EXPECT_EQ(server::memberOf(*server::ownGuild(call), player.uid())->iWeekActivity, 20);
    // Once a day for each member, although the guest still wants more.
    EXPECT_EQ(serve(true).iResult, 13805);
    GuildBoss served = guest(12).astGuildBoss[0];
    EXPECT_TRUE(served.bChallenged);
    // 100 were wanted and 20 sold, so 80 are left for the others.
    EXPECT_EQ(served.iLeftItemNumber, 80);
    EXPECT_EQ(served.astGuildBossMember[0].ullUid, player.uid());

    // At ten the day is over, and the guest has got everything. That raises the level to 2, which
    // the flag announces on that day only.
    served = guest(22).astGuildBoss[0];
    EXPECT_EQ(served.iLeftItemNumber, 0) << "the others have done their part";
    EXPECT_EQ(served.wCurrentLevel, 2);
    EXPECT_TRUE(served.bIsUpgrade);
    // On both days the guest comes anew and wants 200 at level 2. The level doesn't rise again, as
    // nobody has sold anything since.
    for (const int day : {1, 2}) {
        served = guest(day * 24 + 12).astGuildBoss[0];
        EXPECT_EQ(served.wCurrentLevel, 2);
        EXPECT_FALSE(served.bIsUpgrade || served.bChallenged);
        EXPECT_EQ(served.iLeftItemNumber, 200);
    }
    join("Vault");
    EXPECT_EQ(guest(61).astGuildBoss[0].wCurrentLevel, 1) << "another guild has guests of its own";
}
