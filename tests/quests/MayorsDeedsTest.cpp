// Quests count what is done, in whichever way it is done.
#include "Classes/funcmodules/BagModule/Bag.records.h"
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "Classes/funcmodules/MedalModule/Medal.records.h"
#include "Classes/funcmodules/ShopModule/Shop.records.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "data/tables/ErrnoConfigData.h"
#include "protocol/town/TownCopy.records.h"
#include "server/Bag.h"
#include "server/Beside.h"
#include "server/Mall.h"
#include "server/Medals.h"
#include "server/Today.h"
#include "server/Warehouse.h"
#include "tests/quests/Mayor.h"

// Gives the tests a mayor who starts quests at will and does single deeds, while the tests read
// the server's counts directly. begin has to come before progress for a quest, since only an
// accepted quest has an entry to read.
struct MayorsDeeds : testing::Test, Mayor {
    static constexpr int apples = 650001, rolls = 650101;

    MayorsDeeds() {
        for (const int currency : {server::gold, server::diamonds}) server::attribute(player, currency) = 100'000;
    }

    // Accepts a quest as if he had done all that leads to it. Returns how much of it is done.
    int begin(int id) {
        const tagQuest_Client& quest = *server::tables().quests.GetQuestCfgByID(id);
        // Each quest has one bit, counted from 300000: after 300102 it is bit 102, which is byte
        // 12 and the value 64 in it. A quest with nothing before it gives a negative number here
        // and is left alone.
        const int bit = quest.iPreQuestID - 300000;
        if (bit > 0) {
            auto& completed = player.state<QuestInfo>().stCompletedQuestList.szQuestCompleteBitmap;
            completed[bit / 8] = static_cast<uint8_t>(completed[bit / 8] | 1 << bit % 8);
        }
        int& level = server::attribute(player, server::level);
        // Only ever raises the level, so beginning an easier quest later takes nothing away.
        level = std::max<int>(level, quest.iNeedLevel);
        EXPECT_EQ((tries<Quest_Request, Quest_Response>(
                      QUEST_ACCEPT, [=](auto& body) { body.stRequestParam.iAcceptQuestID = id; })),
                  0);
        return progress(id);
    }
    int progress(int id) {
        // Reads the first condition only. The entry has to exist, because what is found is used
        // without a check.
        const QuestProgressList& list = player.state<QuestInfo>().stQuestProgressList;
        const auto found = std::ranges::find(list.astQuestProgress, id, &QuestProgress::iQuestID);
        return found->astNodeProgress[0].iBigProgressValue;
    }

    int buy(int thing, uint16_t count) {
        // Returns the server's result, so that a test can expect a certain refusal as well as 0.
        return tries<Market_Request, Market_Response>(MARKET_BUY, [=](auto& body) {
            body.stMarketReqParam.stMarketBuyReqParam = {
                .iThingID = thing, .iPayType = server::gold, .wThingNum = count, .bBuyReason = 1};
        });
    }
    int inBag(uint32_t id) {
        server::Call call = calling();
        const FetchKitbagRsp& bag = server::Bag(call).contents();
        // Adds up the entries, since the same building may lie in more than one of them.
        int count = 0;
        for (const KitBagData& entry : std::span(bag.astKitBagDataList, bag.wNumber))
            count += entry.dwBuildingID == id ? entry.wNum : 0;
        return count;
    }
    void placeFromBag(uint32_t id) {
        server::Call call = calling();
        // The request names the entry in the bag and not just the kind, so at least one such
        // building has to be there.
        const int32_t entry = server::Bag(call).lowest(id)->iThingSeq;
        // Throws when there is no room, which fails the test here rather than at some later count.
        const PosInfo room = roomFor(id).value();
        EXPECT_EQ((tries<Building_Request, Building_Response>(
                      BUILDING_CREATE,
                      [&](auto& body) {
                          body.stRequestCmd.stCreateReq = {
                              .bOpFrom = 2, .dwBuildingID = id, .stBuildingPos = room, .iKitbagSeq = entry};
                      })),
                  0);
    }
    template <class Fill>
    TownCopyResponse layout(int command, Fill&& fill) {
        // Refers to the answer, while the function returns a copy of its content.
        const auto& answered =
            ask<TownCopy_Request, TownCopy_Response>(command, [&](auto& body) { fill(body.stParam); });
        EXPECT_EQ(answered.dwResult, 0u);
        return answered.stParam;
    }
    // Saves the ground of a building with all that stands on it, and lays it out anew on other ground.
    void layOutAnew(const OneBuildingInfo& building) {
        // The width of a layout runs along y and its length along x.
        const server::Area area = server::areaOf(building);
        layout(TOWN_COPY_SAVE, [&](TownCopyRequest& wish) {
            wish.stSave = {.stPosInfo = building.stPos,
                           .bWidth = static_cast<uint8_t>(area.alongY),
                           .bLength = static_cast<uint8_t>(area.alongX)};
        });
        // Looked for while the building still stands, so the layout goes to other ground and needs
        // a second building of the kind. The request to place it names only a position, so saving
        // has to come first.
        const PosInfo room = roomFor(building.dwID).value();
        layout(TOWN_COPY_PLACE, [&](TownCopyRequest& wish) { wish.stPlace = {.stPosInfo = room}; });
    }
    int housesOnMedals() {
        const Medals& medals = player.state<Medals>();
        for (const Medal& medal : std::span(medals.astMedals, medals.dwNumber)) {
            // The medal is known by its icon in the table, compared as text.
            if (server::tables().medals.getMedalCfgByID(medal.dwID)->szIcon == std::string_view(server::builds))
                return static_cast<int>(medal.progressValues[0]);
        }
        return 0;
    }
};

TEST_F(MayorsDeeds, CountHousesFromTheShopTheBagAndALayout) {
    constexpr int buildCottages = 300003;
    // Kept in a variable because the search returns a place within it; a temporary list would be
    // gone by then.
    const auto town = buildings();
    const uint32_t sold = std::ranges::find(town, uint32_t{cottage}, &OneBuildingInfo::dwID)->dwSeq;
    ask<Building_Request, Building_Response>(BUILDING_DELETE, [=](auto& body) {
        body.stRequestCmd.stDelteReq = {.bOpFrom = 1, .dwBuildingSeq = sold};
    });
    // The count may start above 0, so the expectations below are relative to it.
    const int before = begin(buildCottages);
    // Ends the test on failure, since every later count builds on this cottage.
    ASSERT_TRUE(place(cottage));
    EXPECT_EQ(progress(buildCottages), before + 1) << "from the shop";
    EXPECT_EQ(housesOnMedals(), 1);
    placeFromBag(cottage);
    EXPECT_EQ(progress(buildCottages), before + 2) << "from the bag";
    EXPECT_EQ(housesOnMedals(), 1) << "he had that one";

    const int left = inBag(cottage);
    // Buying into the bag counts for the medal at once, from 1 to 3, while the quest waits until a
    // house is placed.
    EXPECT_EQ(buy(cottage, 2), 0);
    EXPECT_EQ(inBag(cottage), left + 2);
    EXPECT_EQ(housesOnMedals(), 3);
    // The last building in the list is taken to be the cottage placed just before. The layout
    // needs one more, and the bag holds bought ones: the quest goes up, but the medal stays at 3.
    layOutAnew(buildings().back());
    EXPECT_EQ(progress(buildCottages), before + 3) << "with a layout";
    EXPECT_EQ(housesOnMedals(), 3);
}

TEST_F(MayorsDeeds, CountEachHeartAndEachExchange) {
    constexpr int collectHearts = 300034, exchangeThings = 300526, paint = 2;
    EXPECT_EQ(begin(collectHearts), 0);
    int collected = 0;
    // One heart and then three: the quest has to stand at 1 and then at 4, so it counts hearts and
    // not requests.
    for (const uint16_t held : {1, 3}) {
        server::Call call = calling();
        // A reference into the town's state, so the hearts set here are those that the server
        // gives out.
        NPCInfo& resident = server::Town(call).all().stBuildingAllInfo.stNPCList.astNPCInfo[0];
        resident.wCltLoveTimes = held;
        takeHearts();
        // The assignment in the expectation also moves the total on for the next pass.
        EXPECT_EQ(progress(collectHearts), collected += held);
    }

    EXPECT_EQ(begin(exchangeThings), 0);
    server::Call call = calling();
    const auto& cost = server::tables().exchange.GetExchangeConfigByID(paint, 0)->astCost[0];
    // Enough for ten exchanges, of which the loop makes 1 + 4 = 5.
    server::Belongings(call).add(cost.dwItemID, 10 * cost.dwItemNum);
    // Taken after the goods are added, so that both are the true starting points.
    const int tins = own(server::shipPaint), goods = server::Belongings(call).count(cost.dwItemID);
    int exchanged = 0;
    for (const uint16_t times : {1, 4}) {
        EXPECT_TRUE(sea(SAIL_EXCHANGE, [=](SailRequestParam& wish) {
            wish.stSailExchangeReq = {.dwExchangeID = paint, .wExchangeTimes = times};
        }));
        // Several exchanges in one request count one by one: the progress is 1 and then 5, and the
        // paint has grown by 10 and then by 50.
        EXPECT_EQ(progress(exchangeThings), exchanged += times);
        EXPECT_EQ(own(server::shipPaint), tins + 10 * exchanged);
        EXPECT_EQ(server::Belongings(call).count(cost.dwItemID), goods - exchanged * cost.dwItemNum);
    }
}

TEST_F(MayorsDeeds, CountWhatHePaysForInstead) {
    constexpr int sowCorn = 300201, price = 6;
    EXPECT_EQ(begin(sowCorn), 0);
    const int diamonds = own(server::diamonds);
    // Nothing is sown here. The payment alone brings the condition from 0 to 1 and takes 6
    // diamonds.
    EXPECT_EQ(
        (tries<Quest_Request, Quest_Response>(
            QUEST_PAY_CONDITION, [](auto& body) { body.stRequestParam.stPayCondReq.iPayQuestID = sowCorn; })),
        0);
    EXPECT_EQ(own(server::diamonds), diamonds - price);
    EXPECT_EQ(progress(sowCorn), 1);
}

// What he can do only so often, and did before he was asked, isn't asked for once more.
TEST_F(MayorsDeeds, CountWhatCannotBeDoneAgain) {
    constexpr int takeHeartsOfFriends = 300102, helpFriends = 300103, makeFriend = 300515, buyBubble = 300517,
                  joinFleet = 300524;
    constexpr int sunBubble = 681001;
    const uint64_t stranger = 3001;
    // Accepted before he has made the friend, for comparison with the second time below.
    EXPECT_EQ(begin(makeFriend), 0);
    server::Call call = calling();
    // Sets today's counters directly, as if the deeds had been done before the quests were
    // accepted.
    server::Today(call).count(server::Daily::heartsOfFriends, 3);
    server::Today(call).count(server::Daily::helpWithProduction, 2);
    server::Today(call).count(server::Daily::fleets, 3);
    EXPECT_EQ(begin(takeHeartsOfFriends), 3);
    EXPECT_EQ(begin(helpFriends), 2);
    // Three fleets today still start this quest at 1, while the hearts and the help above start
    // with their full counts.
    EXPECT_EQ(begin(joinFleet), 1);

    EXPECT_EQ((tries<GameFriend_Request, GameFriend_Response>(
                  GAME_FRIEND_ADD, [=](auto& body) { body.stRequestParam.stAddGameFriendReq.ullUid = stranger; })),
              0);
    // Forgets all quests but keeps what he has done, so the same quest can be accepted again and
    // now finds the friend.
    player.state<QuestInfo>() = {};
    EXPECT_EQ(begin(makeFriend), 1);

    // Adding the negative of the count empties the stock of this item, whatever the town started
    // with.
    server::Warehouse(call).add(sunBubble, -server::Warehouse(call).count(sunBubble));
    EXPECT_EQ(begin(buyBubble), 0);
    player.state<QuestInfo>() = {};
    // Having one in the warehouse is enough; it needn't have been bought while the quest was
    // running.
    server::Warehouse(call).add(sunBubble, 1);
    EXPECT_EQ(begin(buyBubble), 1);
}

// "Restock" buys the goods and fills the shelves, and only then comes the quest for that.
TEST_F(MayorsDeeds, CountWhatWasDoneInTheMallBefore) {
    constexpr int fillShelves = 300532, letCustomersIn = 300533, openTenTimes = 300535;
    constexpr int goldPays = 1, whatIsMissing = 60000;
    constexpr uint8_t first = 1;
    server::Call call = calling();
    // Gives the town its mall directly. Here first is the number of malls, and below it is the
    // number of the mall itself.
    server::besideTown(call).stMalls = {.wNumber = first};
    // Sends one command and expects it to succeed, so a failing step shows up before the counts
    // do.
    const auto mall = [this](int command, auto&& fill) {
        EXPECT_EQ((tries<Mall_Request, Mall_Response>(command, [&](auto& body) { fill(body.stParam); })), 0);
    };
    EXPECT_EQ(begin(fillShelves), 0);
    mall(MALL_ENTER, [](auto& param) { param.stMallFetchReq.bMallID = first; });
    // Both goods have to be bought before restocking, which takes them to the shelves.
    for (const int goods : {apples, rolls}) {
        mall(MALL_BUY_GOODS, [=](auto& param) {
            param.stMallMarketBuyReq = {
                .iCommodityID = goods, .iPayType = goldPays, .wCommodityNum = whatIsMissing};
        });
    }
    mall(MALL_RESTOCK, [](auto& param) { param.bAutoGoodsReq = first; });
    EXPECT_EQ(progress(fillShelves), 1);

    // With the quests forgotten, the shelves that are full already have to count when it is
    // accepted again.
    player.state<QuestInfo>() = {};
    EXPECT_EQ(begin(fillShelves), 1);

    // Customers have bought something by then.
    mall(MALL_SERVED, [](auto& param) { param.stServiceEnd.bMallID = first; });
    // Takes one piece from the first shelf. The quest must begin at 1 all the same, although the
    // shelves are no longer quite full.
    --server::Malls(call).find(first)->astMallShelf[0].wGoodsNumber;
    player.state<QuestInfo>() = {};
    EXPECT_EQ(begin(fillShelves), 1);
    // The same past counts for the quest about letting customers in, but not for the one about ten
    // openings, which starts from 0.
    EXPECT_EQ(begin(letCustomersIn), 1);
    EXPECT_EQ(begin(openTenTimes), 0);

    // Each service counts once, also one that he didn't watch to its end.
    for (int services = 1; services <= 2; ++services) {
        now += hour;
        mall(MALL_SERVE, [](auto& param) {
            param.stService.bMallID = first;
            param.stService.stServicePath.wNumber = 1;
        });
        // The first service is left without reporting its end, and fetching the list has to count
        // it. The second is ended properly.
        mall(services == 1 ? MALL_FETCH_LIST : MALL_SERVED, [](auto&) {});
        EXPECT_EQ(progress(openTenTimes), services);
        // Fetching once more must not count the same service again, however it ended.
        mall(MALL_FETCH_LIST, [](auto&) {});
        EXPECT_EQ(progress(openTenTimes), services);
    }
}

// The sea is open long before a quest sends him there.
TEST_F(MayorsDeeds, KnowTheFirstVoyageFromBefore) {
    constexpr int sendAShip = 300522, sendTen = 300525;
    const tagQuestNode& sail = server::tables().quests.GetQuestCfgByID(sendAShip)->astNode[0];
    // Done with no quest accepted, using work just for its requests. This first pass starts the
    // port and the second one, an hour later, sends the ship.
    work(sail, 0);
    now += hour;  // the port has to be built first
    work(sail, 0);
    // The earlier voyage finishes the quest for a single ship, while the quest for ten counts from
    // its acceptance.
    EXPECT_EQ(begin(sendAShip), 1);
    EXPECT_EQ(begin(sendTen), 0);
}

// A layout buys what it lacks, too. Who has more fields from before keeps them, and can lay them out anew.
TEST_F(MayorsDeeds, BuyNoMoreFieldsThanTheLevelAllows) {
    constexpr int hasEnoughOfThese = 2101;
    const auto standing = [this] {
        return std::ranges::count(buildings(), uint32_t{fieldId}, &OneBuildingInfo::dwID);
    };
    // The limit depends on the level and covers fields in the town and in the bag together, so the
    // loop below counts both.
    const int most = server::tables().buildings.getCurrentMaxNum(fieldId, own(server::level));
    while (standing() + inBag(fieldId) < most) ASSERT_EQ(buy(fieldId, 1), 0);
    // A refused purchase must not cost anything either.
    const int gold = own(server::gold);
    EXPECT_EQ(buy(fieldId, 1), hasEnoughOfThese);
    EXPECT_EQ(own(server::gold), gold);
    // The code of the refusal needs a row in the table of errors that the game reads.
    ErrnoConfigData reasons;
    reasons.Load();
    EXPECT_TRUE(reasons.getErrnoConfigByID(hasEnoughOfThese));

    // Adding to the bag directly passes by the shop's limit. It leaves him with two fields more
    // than the level allows, like a town from before.
    server::Call call = calling();
    while (standing() + inBag(fieldId) < most + 2) server::Bag(call).add(fieldId);
    const auto before = standing();
    const auto all = buildings();
    layOutAnew(*std::ranges::find(all, uint32_t{fieldId}, &OneBuildingInfo::dwID));
    // One more field stands, but the total stays the same: the layout took it from the bag and
    // didn't buy another.
    EXPECT_EQ(standing(), before + 1);
    EXPECT_EQ(standing() + inBag(fieldId), most + 2);
}

// An older town got a quest before another one came to lead to it. What it has done of such a quest stays.
TEST_F(MayorsDeeds, WaitForWhatOpensTheirQuest) {
    constexpr int seeLooks = 300504, collectHearts = 300505;
    // Fetches the quests as the game does and returns their numbers in the server's order, without
    // those that have time left to run.
    const auto fetched = [this] {
        const QuestProgressList list = ask<Quest_Request, Quest_Response>(QUEST_FETCH, [](auto&) {
                                       }).stResponseParam.stFetchQuestInfo.stQuestProgressList;
        std::vector<int> ids;
        for (const QuestProgress& quest : std::span(list.astQuestProgress, list.bQuestNumber)) {
            if (!quest.iLeftTime) ids.push_back(quest.iQuestID);
        }
        return ids;
    };
    // The order matters: the second quest has to be entry 1, where progress is written below.
    // begin also marks what leads to each of them as completed.
    begin(seeLooks);
    begin(collectHearts);
    EXPECT_EQ(fetched(), (std::vector{seeLooks, collectHearts}));
    QuestInfo& quests = player.state<QuestInfo>();
    // Takes back those marks, so both quests are now running without what opens them. Only the
    // second has some progress, and so only the second may stay.
    quests.stCompletedQuestList = {};
    quests.stQuestProgressList.astQuestProgress[1].astNodeProgress[0].iBigProgressValue = 1;
    EXPECT_EQ(fetched(), std::vector{collectHearts});
    // Marks what leads to it as completed again and accepts it anew, so it now comes after the one
    // that stayed.
    begin(seeLooks);
    EXPECT_EQ(fetched(), (std::vector{collectHearts, seeLooks}));
}
