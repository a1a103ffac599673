#include <gtest/gtest.h>

#include <map>
#include <span>

#include "protocol/login/Login.records.h"
#include "protocol/town/TownCopy.records.h"
#include "server/Attributes.h"
#include "server/Bag.h"
#include "server/Renown.h"
#include "server/Town.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

// A town of 50 x 50 tiles from (60, 60), whose mansion stands at (85, 85).
struct LayoutServer : testing::Test {
    LayoutServer() {
        BuildingInfo& map = town();
        map.wStartXPos = map.wStartYPos = 60;
        map.wMapLength = map.wMapWidth = 50;
        stand(510001, 85, 85);
    }
    BuildingInfo& town() { return player.state<LoveAndBuildingAllInfo>().stBuildingAllInfo.stBuildingInfo; }
    OneBuildingInfo& stand(uint32_t id, uint16_t x, uint16_t y, uint8_t state = 1) {
        OneBuildingInfo& building = town().astOneBuildingInfo[town().wNumber++];
        building = {.dwSeq = town().wNumber, .dwID = id, .bState = state, .wLevel = 1};
        building.stPos.wXPos = x;
        building.stPos.wYPos = y;
        return building;
    }
    TownCopy_Response& ask(uint8_t command, uint16_t x, uint16_t y, uint32_t layoutOfShop = 0) {
        ZeroMessage(*request);
        ZeroMessage(*response);
        request->stHead.wMsgID = TownCopy_Request::messageId;
        auto& body = request->body<TownCopy_Request>();
        body.bCommand = command;
        auto fill = [&](auto& wish) {
            wish.construct();
            wish.stPosInfo.wXPos = x;
            wish.stPosInfo.wYPos = y;
        };
        if (command == 102) {
            fill(body.stParam.stSave);
            body.stParam.stSave.bWidth = body.stParam.stSave.bLength = 6;
        } else {
            fill(body.stParam.stPlace);
            body.stParam.stPlace.dwMapIDFromShop = layoutOfShop;
        }
        server::Call call = calling();
        EXPECT_TRUE(server::answer(call));
        return response->body<TownCopy_Response>();
    }
    server::Call calling() {
        return {*request, *response, player, 0, [](const CSMSG&) {}};
    }

    server::Player player{"tester", 1};
    std::unique_ptr<CSMSG> request = std::make_unique<CSMSG>(), response = std::make_unique<CSMSG>();
};

// The layout has two cottages, one of which is in the bag. A fountain stands in its way, and another building
// outside its area.
TEST_F(LayoutServer, RebuildsAnAreaWithoutLosingAnything) {
    stand(cottage, 70, 70);
    stand(cottage, 68, 70);
    stand(millId, 100, 100, 13);
    const TownCopy& saved = ask(102, 70, 70).stParam.stSave.stTownCopy;
    ASSERT_EQ(saved.wBuildingNumber, 2);
    EXPECT_EQ(saved.astBuilding[1].stPosInfo.wXPos, 2);

    town().astOneBuildingInfo[2] = town().astOneBuildingInfo[3];
    town().wNumber = 3;
    player.state<FetchKitbagRsp>();  // an empty bag
    server::Call call = calling();
    server::Bag(call).add(cottage, 1, 7);
    stand(fountain, 79, 69);
    server::countProsperity(call);
    const int prosperity = server::attribute(player, server::prosperity);
    const TownCopyPlaceResponse placed = ask(101, 80, 70).stParam.stPlace;
    EXPECT_EQ(placed.dwDeleteBuildingNumber, 1u);
    EXPECT_EQ(placed.dwAddBuildingNumber, 1u);
    EXPECT_EQ(placed.astAddBuildingList[0].stPos.wXPos, 80);
    EXPECT_EQ(placed.astBuildingExtraProps[0].iExp, 7);
    ASSERT_EQ(server::Bag(call).contents().wNumber, 1);
    EXPECT_EQ(server::Bag(call).contents().astKitBagDataList[0].dwBuildingID, fountain);
    EXPECT_EQ(town().wNumber, 4);
    // The town counts what stands.
    const int gained = server::buildingRow(cottage)->dwProsperity - server::buildingRow(fountain)->dwProsperity;
    EXPECT_EQ(server::attribute(player, server::prosperity), prosperity + gained);
}

// A layout is placed again where it was saved. One house on the area's edge isn't part of it, and another one has
// experience that it must keep.
TEST_F(LayoutServer, ChangesNothingWhereItWasSaved) {
    stand(cottage, 68, 70);
    stand(cottage, 71, 66);
    server::Call call = calling();
    const uint32_t eater = stand(cottage, 70, 70).dwSeq;
    server::Town(call).setExperience(eater, 7);
    ASSERT_EQ(ask(102, 70, 70).stParam.stSave.stTownCopy.wBuildingNumber, 2);
    const auto plan = [this] {
        std::map<uint32_t, std::pair<int, int>> places;
        for (const OneBuildingInfo& building : std::span(town().astOneBuildingInfo, town().wNumber))
            places[building.dwSeq] = {building.stPos.wXPos, building.stPos.wYPos};
        return places;
    };
    const auto before = plan();
    const TownCopyPlaceResponse placed = ask(101, 70, 70).stParam.stPlace;
    EXPECT_EQ(plan(), before);
    ASSERT_EQ(placed.wExtraPropNumber, 1);
    EXPECT_EQ(placed.astBuildingExtraProps[0].iSeq, static_cast<int>(eater));
    EXPECT_EQ(placed.astBuildingExtraProps[0].iExp, 7);
}

// The whole town is in the bag. The layout places its fountain first, which brings the green points that the mill
// needs.
TEST_F(LayoutServer, StandsAgainWhenTheWholeTownWasStored) {
    server::Call call = calling();
    stand(millId, 70, 70, 13);
    stand(cottage, 67, 70);
    stand(fountain, 70, 67);
    ask(102, 70, 70);
    player.state<FetchKitbagRsp>();  // an empty bag
    for (const uint32_t id : {millId, cottage, fountain}) server::Bag(call).add(id);
    town().wNumber = 1;
    server::attribute(player, server::greenPoints) = -7;
    EXPECT_EQ(ask(101, 70, 70).stParam.stPlace.dwAddBuildingNumber, 3u);
    const int green = server::buildingRow(fountain)->iGreen + server::buildingRow(millId)->iGreen;
    EXPECT_EQ(server::attribute(player, server::greenPoints), -7 + green);
}

// The town has no room for the experience of one more, so the one that has none is taken.
TEST_F(LayoutServer, LeavesHalfGrownBuildingsInTheBagWhenManyGrow) {
    server::Call call = calling();
    stand(cottage, 70, 70);
    stand(cottage, 68, 70);
    ask(102, 70, 70);
    town().wNumber = 1;
    for (uint16_t i = 0; i < 20; ++i) {
        const auto x = static_cast<uint16_t>(66 + 2 * i);
        server::Town(call).setExperience(stand(fountain, x, 100).dwSeq, 7);
    }
    player.state<FetchKitbagRsp>();  // an empty bag
    server::Bag(call).add(cottage, 1, 7);
    server::Bag(call).add(cottage, 2);
    const TownCopyPlaceResponse placed = ask(101, 70, 70).stParam.stPlace;
    ASSERT_EQ(placed.dwAddBuildingNumber, 1u);
    EXPECT_EQ(placed.astAddBuildingList[0].wLevel, 2);
}

TEST_F(LayoutServer, RefusesWhatItCantDo) {
    stand(cottage, 70, 70);
    ask(102, 70, 70);
    stand(millId, 100, 100, 14);
    EXPECT_EQ(ask(101, 99, 99).dwResult, 12801u);  // the mill is at work
    EXPECT_EQ(ask(101, 112, 80).dwResult, 1u);     // beyond the town
    EXPECT_EQ(ask(102, 86, 86).dwResult, 12806u);  // nothing but the mansion, which no layout has
    EXPECT_EQ(ask(101, 86, 86).dwResult, 0u);      // the mansion stays
    EXPECT_EQ(town().astOneBuildingInfo[0].dwID, 510001u);
}

// He may have bought its houses a moment ago. None may be left over because the mansion stands there.
TEST_F(LayoutServer, KeepsTheShopsLayoutsOffTheMansion) {
    constexpr uint32_t villageGreen = 1, mansionIsThere = 12805;
    player.state<FetchKitbagRsp>();  // an empty bag
    server::Call call = calling();
    server::Bag(call).add(cottage);
    EXPECT_EQ(ask(101, 86, 86, villageGreen).dwResult, mansionIsThere);
    EXPECT_EQ(server::Bag(call).contents().wNumber, 1);
    const TownCopy_Response& placed = ask(101, 100, 86, villageGreen);
    EXPECT_EQ(placed.dwResult, 0u);
    EXPECT_EQ(placed.stParam.stPlace.dwAddBuildingNumber, 1u);
}
