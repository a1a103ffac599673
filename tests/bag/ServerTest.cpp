/*
 * Asks the town server to sell buildings from a player's bag and to feed them to one another, then
 * checks both the answer and what is left. numberOf turns a kind of building into the number of
 * its entry, feed sends that number together with the food, and entry reads the bag afresh
 * afterwards. Requests and reads meet in the state behind calling(), so each request changes what
 * the next read finds.
 */
#include "server/Bag.h"
#include "server/Tables.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;

// A new player's bag: three cottages and two cabins, each entry with a number of its own.
struct BagServer : AskedServer {
    static constexpr uint32_t cottage = 540101, cabin = 540103;
    static constexpr uint8_t inBag = 2, inTown = 3;

    // The first entry of this kind wins, as one kind can fill several entries once their levels
    // differ. 0 means that there is none.
    int32_t numberOf(uint32_t building) {
        server::Call call = calling();
        const auto& bag = server::Bag(call).contents();
        for (const KitBagData& entry : std::span(bag.astKitBagDataList, bag.wNumber))
            if (entry.dwBuildingID == building) return entry.iThingSeq;
        return 0;
    }
    // How many of an entry there are, and their level.
    std::pair<int, int> entry(int32_t number) {
        server::Call call = calling();
        const KitBagData* entry = server::Bag(call).find(number);
        return entry ? std::pair<int, int>{entry->wNum, entry->bBuildingLevel} : std::pair{0, 0};
    }
    // The answer's result, or the level that it brought.
    struct Fed {
        int result, level, experience;
        bool operator==(const Fed&) const = default;
    };
    Fed feed(uint8_t from, int32_t eater, std::vector<std::pair<int32_t, uint16_t>> food) {
        const auto& answer =
            ask<BuildingCompose_Request, BuildingCompose_Response>(BUILDING_COMPOSE, [&](auto& body) {
                auto& wish = body.stRequestParam.stBuildingComposeParam;
                wish.bBuildingFrom = from;
                wish.iBuildingSeq = eater;
                // bNumber is both the next free place and the count that the server reads, so it
                // grows with each piece of food.
                for (auto [number, count] : food)
                    wish.stCost.astItemList[wish.stCost.bNumber++] = {.wNum = count, .iThingSeq = number};
            });
        const auto& grown = answer.stResponseParam.stBuildingComposeParam;
        return {answer.iResult, grown.bBuildingLevel, grown.iBuildingExp};
    }
};

TEST_F(BagServer, SellsOneOfSeveral) {
    const int32_t cottages = numberOf(cottage);
    const auto sell = [](auto& body) { body.stRequestParam.stDelKitbagReq.dwBuildingID = cottage; };
    // The inner parentheses keep the comma between the template arguments from splitting the
    // macro's argument.
    EXPECT_EQ((tries<Kitbag_Request, Kitbag_Response>(KITBAG_DELETE, sell)), 0);
    EXPECT_EQ(entry(cottages), (std::pair{2, 1}));
}

TEST_F(BagServer, FeedsOneOfSeveral) {
    const int32_t cottages = numberOf(cottage), cabins = numberOf(cabin);
    // Of three cottages one grows, one is eaten and one is left over. The entry's number stays
    // with the grown one, so it holds 1 of level 2, and the third cottage needs an entry of its
    // own.
    EXPECT_EQ(feed(inBag, cottages, {{cottages, 1}, {cabins, 1}}), (Fed{0, 2, 4}));
    EXPECT_EQ(entry(cottages), (std::pair{1, 2}));
    EXPECT_EQ(entry(cabins), (std::pair{1, 1}));
    const int32_t others = numberOf(cottage) == cottages ? 0 : numberOf(cottage);
    EXPECT_EQ(others, 0) << "the one that grew keeps its place";
    server::Call call = calling();
    EXPECT_EQ(server::Bag(call).lowest(cottage)->bBuildingLevel, 1) << "it is sold first";
}

// A town keeps the experience of 20 buildings on their way to the next level. To feed one more uses nothing up.
TEST_F(BagServer, FeedsNoTwentyFirstHalfway) {
    constexpr int manyAreGrowing = 12804;
    server::Call call = calling();
    server::Town town(call);
    const int32_t cottages = numberOf(cottage), cabins = numberOf(cabin);
    const auto house = static_cast<int32_t>(town.add({.dwID = cottage, .wLevel = 1})->dwSeq);
    const int toNextLevel = server::tables().buildings.getBuildingUpgradeByKey(cottage, 2)->dwNeedExp;
    const int inACabin = server::tables().buildings.getMaterialExp(cabin, 1);
    // The house lacks just one cabin, so the first meal lifts it to level 2 with 0 left over. The
    // second meal then leaves it halfway again.
    town.setExperience(house, toNextLevel - inACabin);
    // The numbers 101 to 119 make 19 buildings on their way. With the house that is 20.
    for (uint32_t uid = 101; uid < 120; ++uid) town.setExperience(uid, 1);
    EXPECT_EQ(feed(inTown, house, {{cabins, 1}}), (Fed{0, 2, 0}));
    EXPECT_EQ(feed(inTown, house, {{cabins, 1}}), (Fed{0, 2, inACabin})) << "the twentieth";

    const auto another = static_cast<int32_t>(town.add({.dwID = cottage, .wLevel = 1})->dwSeq);
    EXPECT_EQ(feed(inTown, another, {{cottages, 1}}).result, manyAreGrowing);
    EXPECT_EQ(entry(cottages), (std::pair{3, 1}));
}

TEST_F(BagServer, RefusesWhatIsNotThere) {
    const int32_t cottages = numberOf(cottage), cabins = numberOf(cabin);
    constexpr Fed refused{1, 0, 0};
    // Three cottages include the eater, so no more than two can be food.
    EXPECT_EQ(feed(inBag, cottages, {{cottages, 3}}), refused) << "it would eat itself";
    // The same entry is named twice. Each wish would fit alone, but 1 + 2 is more than the two
    // cabins there, so the counts have to be added up.
    EXPECT_EQ(feed(inBag, cottages, {{cabins, 1}, {cabins, 2}}), refused);
    EXPECT_EQ(feed(inBag, cottages, {{99, 1}}), refused);
    EXPECT_EQ(feed(inBag, cottages, {}), refused);
    EXPECT_EQ(feed(inBag, 99, {{cabins, 1}}), refused);
    EXPECT_EQ(feed(inTown, 1, {{cabins, 1}}), refused) << "the mansion grows otherwise";
    // No refusal may have used up a part of its food before it failed.
    EXPECT_EQ(entry(cottages), (std::pair{3, 1}));
    EXPECT_EQ(entry(cabins), (std::pair{2, 1}));
}
