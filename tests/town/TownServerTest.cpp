/*
 * Plays requests of the game against a server and checks the answers together with what the player
 * owns afterwards. The helpers of ServedTown fill in a request, send it with ask and return the
 * answer, in which a wResult of 0 means done and another value is a refusal. Where a request would
 * be too slow or impossible, a test changes the server's own objects through calling(). Time
 * stands still until a test adds seconds to now, so times left can be compared exactly.
 */
#include "server/Town.h"

#include <gtest/gtest.h>

#include <limits>

#include "protocol/login/Login.records.h"
#include "protocol/town/Accelerate.records.h"
#include "protocol/town/Building.records.h"
#include "protocol/town/Land.records.h"
#include "protocol/town/Produce.records.h"
#include "server/Attributes.h"
#include "server/Bag.h"
#include "server/Renown.h"
#include "server/Tables.h"
#include "server/Waits.h"
#include "tests/support/AskedServer.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

// A new player's town on the server, which gets the same requests as from the game.
struct ServedTown : AskedServer {
    Produce_Response& produce(uint8_t command, uint32_t uid, uint32_t crop = 0) {
        return ask<Produce_Request, Produce_Response>(command, [=](Produce_Request& body) {
            // The number of the building goes through stSeedReq whatever the command is, which
            // relies on the other commands reading it from the same place. Only sowing also has a
            // crop to name.
            body.stRequestCmd.stSeedReq.dwBuildingSeq = uid;
            if (command == PRODUCE_SEED) body.stRequestCmd.stSeedReq.dwCropsID = crop;
        });
    }
    Building_Response& build(uint32_t id, uint16_t x, uint16_t y) {
        return ask<Building_Request, Building_Response>(BUILDING_CREATE, [=](Building_Request& body) {
            BuildingCreateReq& wish = body.stRequestCmd.stCreateReq;
            wish.construct();
            // 1 buys the building, while placeFromBag sends 2 together with the entry of the bag.
            wish.bOpFrom = 1;
            wish.dwBuildingID = id;
            wish.stBuildingPos.wXPos = x;
            wish.stBuildingPos.wYPos = y;
        });
    }
    // Places a building from the bag where the ground is free.
    Building_Response& placeFromBag(uint32_t id) {
        // The bag has to hold such a building, since its entry is read at once. The tile is fixed
        // at 66, 76, so a test that places several must take each away before the next.
        server::Call call = calling();
        const int32_t entry = server::Bag(call).lowest(id)->iThingSeq;
        return ask<Building_Request, Building_Response>(BUILDING_CREATE, [=](Building_Request& body) {
            body.stRequestCmd.stCreateReq = {.bOpFrom = 2,
                                             .dwBuildingID = id,
                                             .stBuildingPos = {.wXPos = 66, .wYPos = 76},
                                             .iKitbagSeq = entry};
        });
    }
    // Where a removed building goes. The values are sent as they are in bOpFrom.
    enum Way : uint8_t { sold = 1, intoBag = 2 };
    Building_Response& remove(uint32_t uid, Way way) {
        return ask<Building_Request, Building_Response>(BUILDING_DELETE, [=](Building_Request& body) {
            body.stRequestCmd.stDelteReq = {.bOpFrom = way, .dwBuildingSeq = uid};
        });
    }
    void told(const CSMSG& notice) override { batches += notice.stHead.wMsgID == BatchOp_Response::messageId; }
    // The first building that is in this state.
    OneBuildingInfo& one(ProduceState state) {
        // A building in this state must exist, as the result of the search is not compared with
        // the end.
        server::Call call = calling();
        const auto buildings = server::Town(call).buildings();
        return *std::ranges::find(buildings, state, &OneBuildingInfo::bState);
    }

    int batches = 0;  // messages about harvested fields that came before the answer
};

TEST_F(ServedTown, NewPlayersGetATownInWhichAllFits) {
    server::Call call = calling();
    server::Town town(call);
    for (const OneBuildingInfo& building : town.buildings()) {
        ASSERT_TRUE(server::buildingRow(building.dwID)) << building.dwID;
        // The ground is told the building's own number and leaves it out. Otherwise each building
        // would stand in its own way.
        EXPECT_TRUE(server::Ground(town.map(), building.dwSeq).isFree(server::areaOf(building)))
            << building.dwID << " at " << building.stPos.wXPos << ", " << building.stPos.wYPos;
    }
}

TEST_F(ServedTown, FieldsGrowWhileTheTimePasses) {
    // The number is kept because the field is no longer empty once it is sown, and one() would
    // then find another field or none.
    const uint32_t uid = one(STATE_FIELD_EMPTY).dwSeq;
    const int gold = own(server::gold), grains = own(wheat), experience = own(server::experience);
    EXPECT_FALSE(produce(PRODUCE_SEED, uid, wheatCrop).wResult);
    EXPECT_LT(own(server::gold), gold);
    const int seconds = server::buildingRow(wheatCrop)->dwProduceTime;
    EXPECT_EQ(produce(PRODUCE_IRRIGATE, uid).stResponseCmd.stIrrigateRsp.dwLeftTime, seconds);
    // One second too early is still refused, and the very second at which the time is up is
    // accepted.
    now += seconds - 1;
    EXPECT_TRUE(produce(PRODUCE_HARVEST, uid).wResult);
    now += 1;
    const Produce_Response& harvest = produce(PRODUCE_HARVEST, uid);
    EXPECT_FALSE(harvest.wResult);
    EXPECT_EQ(harvest.stResponseCmd.stHarvestRsp.stItemList.wNumber, 2);
    EXPECT_EQ(own(wheat), grains + 2);
    EXPECT_GT(own(server::experience), experience);
    EXPECT_TRUE(produce(PRODUCE_HARVEST, uid).wResult) << "only once";
}

// How long a tree grows the game takes from its table, since no answer says it.
TEST_F(ServedTown, TreesTakeTheirTimeWhateverIsHurried) {
    const uint32_t uid = one(STATE_TREE_DRY).dwSeq;
    // The tree is watered while waits are hurried. The setting belongs to no player or call, so it
    // goes back to 1 before the time left is compared with the table.
    server::hurry(60);
    EXPECT_FALSE(produce(PRODUCE_FRUIT_WATER, uid).wResult);
    server::hurry(1);
    server::Call call = calling();
    server::Town town(call);
    const OneBuildingInfo& tree = *town.find(uid);
    EXPECT_EQ(town.secondsLeft(tree), server::buildingRow(tree.dwID)->dwProduceTime);
}

// A message has room for 25 fields. A larger harvest comes in several.
TEST_F(ServedTown, AllFieldsAreHarvestedAtOnceWhileThereIsRoom) {
    // Puts ripe wheat fields straight into the town, without a request, a price or a place of
    // their own.
    const auto ripen = [this](int count) {
        server::Call call = calling();
        for (int i = 0; i < count; ++i) {
            server::Town(call).add({.dwID = fieldId, .bState = STATE_FIELD_RIPE, .dwAttachID = wheatCrop});
        }
    };
    // Returns the last message only. Those that came before it have been counted by told.
    const auto harvest = [this]() -> const BatchOp_Response& {
        ask<BatchHarvestReq, BatchOp_Response>(1, [](auto&) {});
        return response->body<BatchOp_Response>();
    };
    server::Call call = calling();
    // A higher level makes room for the whole first harvest, so that no field is refused for lack
    // of it.
    server::Warehouse(call).contents().bLevel = 5;
    ripen(27);
    const int grains = own(wheat);
    // The 27 new fields join 3 that were ripe from the start, which makes 30: 25 fill the message
    // that told counts, and 5 are left for the answer. Of the 30, 29 bear wheat, two each, hence
    // 58 more.
    EXPECT_EQ(harvest().bNum, 5);
    EXPECT_EQ(batches, 1);
    EXPECT_EQ(own(wheat), grains + 2 * 29);  // and one of corn

    // Fills the warehouse to its last place. The three fields that ripen next then share a single
    // refusal instead of one entry each.
    server::Warehouse(call).add(wheat, server::Warehouse(call).room());
    ripen(3);
    EXPECT_EQ(harvest().bNum, 1) << "one refusal tells it";
    EXPECT_TRUE(harvest().astBatchOpRspInfo[0].wResult);
}

TEST_F(ServedTown, ProductionTakesMaterialsAndCanBeHurried) {
    const uint32_t uid = one(STATE_OUTPUT_READY).dwSeq;
    // New materials are refused as long as the finished product lies in the building. After it has
    // been taken out, the same request goes through.
    EXPECT_TRUE(produce(PRODUCE_SUPPLY, uid).wResult);
    EXPECT_FALSE(produce(PRODUCE_OUTPUT, uid).wResult);
    // Counted after the first product was taken, so that the flour at the end is the hurried one
    // alone.
    const int grains = own(wheat), flours = own(flour), diamonds = own(server::diamonds);
    EXPECT_FALSE(produce(PRODUCE_SUPPLY, uid).wResult);
    EXPECT_LT(own(wheat), grains);
    const auto hurry = [&] {
        const auto& hurried = ask<Accelerate_Request, Accelerate_Response>(ACCELERATE_PRODUCTION, [=](auto& body) {
            body.stAccelerateReqParam.stAccProdReqParam.iBuildingSeq = static_cast<int32_t>(uid);
        });
        return hurried.wResult;
    };
    EXPECT_FALSE(hurry());
    const int diamondsLeft = own(server::diamonds);
    EXPECT_LT(diamondsLeft, diamonds);
    // The production is finished by now. A second request gets a code of its own and must not take
    // diamonds again.
    EXPECT_EQ(hurry(), isDoneAlready) << "a window that was open before may still offer it";
    EXPECT_EQ(own(server::diamonds), diamondsLeft);
    EXPECT_FALSE(produce(PRODUCE_OUTPUT, uid).wResult);
    EXPECT_EQ(own(flour), flours + 1);
}

TEST_F(ServedTown, GoldPaysForMissingMaterialsAlone) {
    constexpr uint32_t barn = 530004;  // it takes two of wheat
    server::Call call = calling();
    const uint32_t uid = server::Town(call).add({.dwID = barn, .bState = STATE_WANTS_SUPPLY})->dwSeq;
    const auto supply = [&](bool withGold) {
        return ask<Produce_Request, Produce_Response>(PRODUCE_SUPPLY,
                                                      [=](Produce_Request& body) {
                                                          body.stRequestCmd.stSupplyReq = {
                                                              .dwBuildingSeq = uid, .bIsUseGoldSupply = withGold};
                                                      })
            .wResult;
    };
    // Brings a count to a wanted value by adding the difference: from 5 to 1 it adds -4. Gold is
    // set in the same way as a material.
    const auto set = [this](int id, int count) {
        server::Call call = calling();
        server::Belongings belongings(call);
        belongings.add(id, count - belongings.count(id));
        belongings.tellChanges();
    };
    // With one of the two wheat in hand, just one is missing, and price is what it costs. One gold
    // less than that is refused. One more is enough, and 1 gold stays, which shows that the wheat
    // in hand was not charged.
    const int price = server::tables().materials.getMaterialConfigByID(wheat)->iSupplyPrice;
    set(wheat, 1);
    EXPECT_TRUE(supply(false));
    set(server::gold, price - 1);
    EXPECT_TRUE(supply(true));
    set(server::gold, price + 1);
    EXPECT_FALSE(supply(true));
    EXPECT_EQ(own(server::gold), 1);
}

TEST_F(ServedTown, BuildingsAreBoughtWhereThereIsRoom) {
    server::Call call = calling();
    // Has to come before the prosperity is read, so that the cottage makes the only difference
    // afterwards.
    server::countProsperity(call);
    const int gold = own(server::gold), prosperity = own(server::prosperity);
    const tagBuilding_Client& row = *server::buildingRow(cottage);
    const OneBuildingInfo taken = one(STATE_STANDING);
    // Three refusals in a row, for a taken place, a place outside and a building that is not sold.
    // None of them may cost gold.
    EXPECT_TRUE(build(cottage, taken.stPos.wXPos, taken.stPos.wYPos).wResult);
    EXPECT_TRUE(build(cottage, 10, 10).wResult) << "outside the town";
    EXPECT_TRUE(build(server::mansionId, 66, 76).wResult) << "not for sale";
    EXPECT_EQ(own(server::gold), gold);
    const Building_Response& built = build(cottage, 66, 76);
    ASSERT_FALSE(built.wResult);
    const uint32_t uid = built.stResponseCmd.stCreateRsp.stBuildingDetail.dwSeq;
    EXPECT_EQ(own(server::gold), gold - row.iGold);
    EXPECT_EQ(own(server::prosperity), prosperity + row.dwProsperity);

    EXPECT_FALSE(remove(uid, sold).wResult);
    // A sale pays the sell price and not what was paid, but the prosperity goes back by the full
    // amount.
    EXPECT_EQ(own(server::gold), gold - row.iGold + row.dwSellPrice);
    EXPECT_EQ(own(server::prosperity), prosperity);

    EXPECT_TRUE(build(millId, 66, 76).wResult) << "one more than a beginner may have";
    // The level raises the number of mills allowed, so the request that was just refused succeeds
    // on the same tile.
    server::attribute(player, server::level) = 30;
    const Building_Response& works = build(millId, 66, 76);
    ASSERT_FALSE(works.wResult);
    const OneBuildingInfo site = works.stResponseCmd.stCreateRsp.stBuildingDetail;
    EXPECT_EQ(site.bState, STATE_BUILDING);
    EXPECT_EQ(static_cast<int>(site.dwLeftTime), server::buildingRow(millId)->dwBuildTime);
}

TEST_F(ServedTown, CanBeStoredAsAWholeAndBuiltAnew) {
    server::Call call = calling();
    std::vector<uint32_t> uids;
    // The numbers are collected first, because every removal changes the list that would otherwise
    // be walked through.
    for (const OneBuildingInfo& building : server::Town(call).buildings()) uids.push_back(building.dwSeq);
    for (const uint32_t uid : uids) remove(uid, intoBag);
    EXPECT_GE(own(server::greenPoints), 0);

    constexpr int noGreenPoints = 12803;
    // Far below zero, the mill is refused for want of green points, but the cottage and the
    // fountain can still be placed.
    server::attribute(player, server::greenPoints) = -1000;
    server::Bag(call).add(millId);
    EXPECT_EQ(placeFromBag(millId).wResult, noGreenPoints);
    for (const uint32_t id : {cottage, fountain}) {
        const Building_Response& placed = placeFromBag(id);
        ASSERT_FALSE(placed.wResult) << id;
        // Back into the bag, since the next one needs the same tile and the green points have to
        // end where they began.
        remove(placed.stResponseCmd.stCreateRsp.stBuildingDetail.dwSeq, intoBag);
    }
    EXPECT_EQ(own(server::greenPoints), -1000);
}

// A town keeps the experience of 20 buildings that are still growing. Another one has to stay in the bag.
TEST_F(ServedTown, TakesNoHalfGrownBuildingWhoseExperienceItCantKeep) {
    constexpr int manyAreGrowing = 12804, seven = 7;
    constexpr uint8_t second = 2;
    server::Call call = calling();
    // Gives experience to the numbers 1 to 20, which takes all the places there are for it.
    for (uint32_t uid = 1; uid <= 20; ++uid) server::Town(call).setExperience(uid, 1);
    server::Bag bag(call);
    bag.add(fountain, second, seven);
    EXPECT_EQ(placeFromBag(fountain).wResult, manyAreGrowing);
    // The refused building must still be in the bag, or the player would have lost it.
    EXPECT_TRUE(bag.lowest(fountain));
    // An experience of 0 frees the place of number 1. With 19 left, the fountain fits in as the
    // twentieth.
    server::Town(call).setExperience(1, 0);
    const Building_Response& placed = placeFromBag(fountain);
    EXPECT_EQ(placed.wResult, 0);
    EXPECT_EQ(placed.stResponseCmd.stCreateRsp.stBuildingExtraProp.iExp, seven);
    remove(placed.stResponseCmd.stCreateRsp.stBuildingDetail.dwSeq, intoBag);
    ASSERT_TRUE(bag.lowest(fountain));
    EXPECT_EQ(bag.lowest(fountain)->bBuildingLevel, second);
    EXPECT_EQ(bag.lowest(fountain)->iBuildingExp, seven) << "it has lost nothing on its way";
}

TEST_F(ServedTown, AFullTownSaysSo) {
    server::Call call = calling();
    server::Town town(call);
    // Adds copies of one building until add returns nothing. They all share one place, so it is
    // the number of buildings that runs out and not the ground.
    while (town.add(one(STATE_STANDING))) {
    }
    const int gold = own(server::gold);
    EXPECT_EQ(build(cottage, 66, 76).wResult, 12802);
    EXPECT_EQ(own(server::gold), gold);
}

TEST_F(ServedTown, NobodyIsTooRichToPay) {
    constexpr int32_t most = std::numeric_limits<int32_t>::max();
    server::Call call = calling();
    // Adding the largest number twice would overflow 32 bits, so the sum has to stop at
    // 2147483647. Nothing above it is remembered: taking 100 away afterwards counts from the
    // limit.
    server::addToAttribute(call, server::gold, most);
    server::addToAttribute(call, server::gold, most);
    EXPECT_EQ(own(server::gold), most);
    server::addToAttribute(call, server::gold, -100);
    EXPECT_EQ(own(server::gold), most - 100);
}

TEST_F(ServedTown, LandGrowsToItsFullSizeAndThenByPieces) {
    constexpr int nextSize = 1, largerSizes[] = {2, 3, 4}, firstPiece = 101, secondPiece = 102;
    // Plenty of diamonds, so that a refusal comes from the order and not from the price.
    server::attribute(player, server::diamonds) = 10'000;
    const auto expand = [this](int id) {
        // The lambda returns a copy of the answer, so piece below keeps its content whatever is
        // asked later.
        return ask<ExpandMap_Request, ExpandMap_Response>(
            1, [=](ExpandMap_Request& body) { body.stRequestParam.stExpandMapExpandParam.iMarketID = id; });
    };
    EXPECT_TRUE(expand(firstPiece).wResult) << "it would lie far away";
    // Sizes are sold in their order and once each: 2 is refused before 1, then 1 to 4 succeed.
    // Only after that does piece 101 go through, and 102 is refused while 101 is missing.
    EXPECT_TRUE(expand(largerSizes[0]).wResult);
    EXPECT_FALSE(expand(nextSize).wResult);
    EXPECT_TRUE(expand(nextSize).wResult) << "only once";
    for (const int size : largerSizes) EXPECT_FALSE(expand(size).wResult);
    EXPECT_TRUE(expand(secondPiece).wResult);
    const ExpandMap_Response piece = expand(firstPiece);
    ASSERT_FALSE(piece.wResult);
    const ExpandResponseParam& land = piece.stResponseParam.stExpandResponseParam;
    EXPECT_EQ(land.iNewWidth, 50);
    EXPECT_EQ(land.iExpandMapMaxIndex, 1);
}

TEST_F(ServedTown, HeartsAreGivenSoOftenADay) {
    const auto visit = [this](uint64_t friendUid) {
        return ask<CollectLove_Request, CollectLove_Response>(COLLECT_LOVE_ON_VISIT,
                                                              [=](auto& body) {
                                                                  body.stRequestParam.stCollectLoveActiveReq = {
                                                                      .ullUid = friendUid, .iNpcID = 600001};
                                                              })
            .wResult;
    };
    constexpr uint64_t mia = 2001, tom = 2002, stranger = 3001;
    const int hearts = own(server::hearts);
    // Three visits to one friend count and the fourth does not, and a stranger gives nothing. The
    // other friend has a count of his own, which makes 3 + 1 = 4 hearts.
    for (int i = 0; i < 3; ++i) EXPECT_FALSE(visit(mia));
    EXPECT_TRUE(visit(mia));
    EXPECT_TRUE(visit(stranger));
    EXPECT_FALSE(visit(tom));
    EXPECT_EQ(own(server::hearts), hearts + 4);
    // A day in seconds, after which the first friend can be visited again.
    now += 86400;
    EXPECT_FALSE(visit(mia));
}

// Friends come while the player is away, one a minute and three at most, and leave hearts. Three at most wait with
// each resident.
TEST_F(ServedTown, NeighboursLeaveHeartsMeanwhile) {
    const auto lookAtTown = [this](int resident = 0) -> NPCInfo& {
        auto& told = ask<Loginout_Request, Loginout_Response>(LOGINOUT_TOWN, [](auto&) {});
        return told.stLoginoutResponseParam.stGetBldInfoResponse.stLoveAndBuildingAllInfo.stBuildingAllInfo
            .stNPCList.astNPCInfo[resident];
    };
    EXPECT_EQ(lookAtTown().wCltLoveTimes, 2);
    // No time has passed since the first look, so looking again must not bring another heart.
    EXPECT_EQ(lookAtTown().wCltLoveTimes, 2);
    for (int i = 0; i < 3; ++i) {
        // Just over a minute, enough for one more friend each time. The first resident goes from 2
        // to 3 and stays there.
        now += 61;
        EXPECT_EQ(lookAtTown().wCltLoveTimes, 3);
    }
    // By now the second resident has a heart as well, and its last giver is another friend than
    // the first one's.
    const uint64_t first = lookAtTown(0).ullLastCltLoveUid, next = lookAtTown(1).ullLastCltLoveUid;
    EXPECT_TRUE(first && next && first != next);
    const int hearts = own(server::hearts);
    const auto collect = [this](int resident) {
        return ask<CollectLove_Request, CollectLove_Response>(
                   COLLECT_LOVE_AT_HOME,
                   [=](auto& body) { body.stRequestParam.stCollectLovePassiveReq.iNpcID = resident; })
            .wResult;
    };
    // One request takes all three waiting hearts. The second finds none and is refused.
    EXPECT_FALSE(collect(600001));
    EXPECT_TRUE(collect(600001));
    EXPECT_EQ(own(server::hearts), hearts + 3);

    // Empties the second resident too. In the hour that follows only three friends come, and all
    // their hearts go to the first, who has room for just three, so the second still has 0.
    EXPECT_FALSE(collect(600002));
    now += 3600;
    EXPECT_EQ(lookAtTown(0).wCltLoveTimes, 3);
    EXPECT_EQ(lookAtTown(1).wCltLoveTimes, 0);
}
