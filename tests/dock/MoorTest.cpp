/*
 * Tests the berths at which friends moor their ships: the number of times left, the countdowns,
 * collecting the reward and sending out a ship with a crew. berthsCame supplies a whole set of
 * berths as the server would, and later answers change single ones. An answer names its berth only
 * by a number that each player's port uses anew. Several tests therefore send it late or after a
 * change of place, to see that it reaches the right window and the right port.
 */
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "data/Texts.h"
#include "data/tables/TimesLimitConfigData.h"
#include "tests/dock/DockFixture.h"

using namespace PelkoProtocol;

// Mooring is free five times a day, then once more for 10 diamonds. A watch weighs 3, a map 1.
struct Moor : DockFixture {
    static constexpr int watch = 112001, map = 112004;
    static constexpr uint64_t ana = 5;

    // The tables have to be changed before LoadConfig reads them. The manager is cleared
    // afterwards, so each test starts without berths.
    Moor() {
        tables.write({{"TimesLimit", "iType,iFreeTimes,iBuyTimes,aiCost.0\n14,5,1,10\n"}});
        tables.change({{"ExchangeStuff", "dwID,dwLoad\n112001,3\n112004,1\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        berths->ResetModuleData();
        TimerManager::getInstance()->init(scene, true);
    }
    ~Moor() override { berths->ResetModuleData(); }

    // A ship with two of a crew: it can carry 12.
    static MoorPos guest(uint16_t number, uint32_t left, uint64_t owner = ana) {
        // wNumber and bRewardNum must match the entries filled in below, two of each. A left of 0
        // makes a ship that is ready to be emptied.
        MoorPos berth{.dwShipIdx = 9,
                      .dwShipID = sparrow,
                      .wShipLevel = 4,
                      .ullOwnerID = owner,
                      .dwLeftTime = left,
                      .wPosID = number,
                      .wNumber = 2};
        berth.shipMember[0] = 600001;
        berth.shipMember[1] = 600002;
        berth.stShipMoorReward.bRewardNum = 2;
        berth.stShipMoorReward.astItem[0] = {.iItemID = watch, .iItemNumber = 5};
        // More than the 255 that can be taken of one kind, for the test of that bound.
        berth.stShipMoorReward.astItem[1] = {.iItemID = map, .iItemNumber = 300};
        return berth;
    }
    // Replaces all berths at once. construct() comes first because dwNumber is the index in the
    // loop and must start at zero.
    static void berthsCame(const std::vector<MoorPos>& all, uint8_t used = 0, uint8_t allowed = 5) {
        auto came = response(SAIL_SHIP_FETCH_MOOR_POS);
        MoorPosInfo& told = came.stResponseParam.stShipFetchMoorPosRsp.stMoorPosInfo;
        told.construct();
        for (const MoorPos& berth : all) told.astMoorPos[told.dwNumber++] = berth;
        told.bMoorTimes = used;
        told.bMaxTimes = allowed;
        answer(came);
    }
    // The number is the berth's wPosID, not its place in the list. It must have come with
    // berthsCame, since the result is used without a check.
    const MoorPos& berth(int number) { return berths->GetMoorData()->GetMoorDataByMoorID(number)->moorInfo; }

    MoorMgr* const berths = MoorMgr::GetInstance();
};

TEST_F(Moor, KnowsHowOftenItIsLeft) {
    berthsCame({}, 3, 5);
    EXPECT_EQ(berths->GetMoorTimes().left, 2);
    auto moored = response(SAIL_SHIP_MOOR);
    moored.stResponseParam.stShipMoorRsp.stPosInfo.wPosID = 1;
    answer(moored);
    EXPECT_EQ(berths->GetMoorTimes().used, 5);
    // A price is due only when no time is left: 5 of 5 are used. With the bought one it is 5 of 6,
    // and the next time costs nothing again.
    EXPECT_EQ(berths->priceOfNextTime(), 10);
    auto bought = response(SAIL_SHIP_ADD_MOORING_TIMES_NEW);
    bought.stResponseParam.stShipAddMooringTimesNewRsp.bMooringTimes = 5;
    bought.stResponseParam.stShipAddMooringTimesNewRsp.bMaxTimes = 6;
    answer(bought);
    EXPECT_EQ(berths->GetMoorTimes().left, 1);
    EXPECT_EQ(berths->priceOfNextTime(), 0);
}

TEST_F(Moor, TimeRunsAtAllBerths) {
    // Berth 1 holds a ship with 2 seconds left, and berth 2 is still being built for 4. After 2.5
    // seconds only the first is done; after 4.5 the second is ready and empty.
    berthsCame({guest(1, 2), {.dwBldLeftTime = 4, .wPosID = 2}});
    run(2.5f);
    EXPECT_EQ(berths->GetMoorData()->GetMoorDataByMoorID(1)->getStatus(), MOOR_FINISHED);
    EXPECT_EQ(berths->GetMoorData()->GetMoorDataByMoorID(2)->getStatus(), MOOR_BUILDING);
    run(2);
    EXPECT_EQ(berths->GetMoorData()->GetMoorDataByMoorID(2)->getStatus(), MOOR_EMPTY);
}

TEST_F(Moor, CollectsWhatTheShipCanCarry) {
    berthsCame({guest(1, 0)});
    berths->ShowMoorDialog(berth(1));
    run(0.5f);
    EXPECT_EQ(text("tfLoadBar"), "0/12");
    // Brings up a notice and sends nothing; it must be confirmed before the cards can be used
    // again.
    press("PressRewards");  // nothing chosen
    run(0.5f);
    press("pressOk");
    run(0.5f);
    press("pressAdd@2");  // the first card: watches
    press("pressAdd@2");
    // Two watches of weight 3 make 6.
    EXPECT_EQ(text("tfLoadBar"), "6/12");
    press("pressCheck");
    // All 5 watches weigh 15, and of the 300 maps 255 are taken: 15 + 255 = 270. The choice may
    // exceed what the ship carries; only the press on the reward button is refused.
    EXPECT_EQ(text("tfLoadBar"), "270/12") << "no more than 255 of a kind";
    press("PressRewards");
    run(0.5f);
    EXPECT_TRUE(allSent<Sail_Request>().empty());
    press("pressOk");
    run(0.5f);
    // A second press takes the whole choice back, otherwise the load would still be far above 12.
    press("pressCheck");
    press("pressAdd");
    press("PressRewards");
    run(0.5f);
    // The ship could carry more than the one thing chosen, so the player is asked before the rest
    // is given up.
    EXPECT_TRUE(reads(gameText(1380)));
    press("pressOk");
    run(0.5f);
    const auto& wish = sent<Sail_Request>().stRequestParam.stShipFetchProfitReq;
    EXPECT_EQ(wish.wPosID, 1);
    // Both kinds are listed in the request, although only one of them was added after the choice
    // was taken back.
    EXPECT_EQ(wish.stShipMoorRewardClient.bRewardNum, 2);

    auto emptied = response(SAIL_SHIP_FETCH_PROFIT);
    emptied.stResponseParam.stShipFetchProfitRsp.wPosID = 1;
    answer(emptied);
    run(0.5f);
    EXPECT_FALSE(shows("tfLoadBar"));
    EXPECT_FALSE(berth(1).dwShipID);
}

TEST_F(Moor, AVisitorCollectsNothing) {
    // The berths belong to 6 and the ship to 5, so the player is neither host nor owner. He gets
    // no reward button, whether the ship still has time left or is ready.
    data->setCurrentUid(6);
    for (const uint32_t left : {100u, 0u}) {
        berths->SendFetchMoorPosReq(6);
        // Takes the request for the berths out of the list before its answer is played.
        sent<Sail_Request>();
        berthsCame({guest(1, left)});
        berths->ShowMoorDialog(berth(1));
        run(0.5f);
        EXPECT_FALSE(shows("btnRewards")) << left;
        press("pressClose");
        run(0.5f);
    }
    data->setCurrentUid(0);
}

TEST_F(Moor, ALateAnswerLeavesTheNextWindowOpen) {
    berthsCame({guest(1, 0), guest(2, 0)});
    berths->ShowMoorDialog(berth(1));
    run(0.5f);
    press("pressAdd");
    press("PressRewards");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    // Makes sure that the request for berth 1 is out. Without it the answer below wouldn't be a
    // late one, and the rest would prove nothing.
    ASSERT_EQ(allSent<Sail_Request>().size(), 1u);
    press("pressClose");
    run(0.5f);
    berths->ShowMoorDialog(berth(2));
    run(0.5f);
    auto emptied = response(SAIL_SHIP_FETCH_PROFIT);
    // Names berth 1 while the window shows berth 2, so the window must compare the number before
    // it closes.
    emptied.stResponseParam.stShipFetchProfitRsp.wPosID = 1;
    answer(emptied);
    run(0.5f);
    EXPECT_TRUE(shows("tfLoadBar"));
}

TEST_F(Moor, AHeldButtonGoesOnCounting) {
    berthsCame({guest(1, 0)});
    berths->ShowMoorDialog(berth(1));
    run(0.5f);
    auto* const add = dynamic_cast<engine::Control*>(engine::findSelector("pressAdd"));
    const engine::Point place = add->toWorld(engine::Point{40, 40});
    // Moves by a single point in 1.55 seconds, which comes to holding the button down.
    drag(place, place + engine::Point{1, 1}, 1.55f);
    const std::string load = text("tfLoadBar");
    run(1);
    EXPECT_EQ(text("tfLoadBar"), load) << "the finger is gone";
    // atoi stops at the slash, so this is the load alone. One press adds 1 or 3, depending on the
    // card, so more than 4 needs repeated counting.
    EXPECT_GT(std::atoi(load.c_str()), 4);
}

TEST_F(Moor, AnEmptyChoiceOfShipsSaysWhy) {
    dockCame({ship(1, sparrow, 3, 0, SHIP_MOORED)});
    berths->ShowShipSelect(1);
    run(0.5f);
    EXPECT_TRUE(reads("No ship in your dock is free."));
}

TEST_F(Moor, ShipsGoToFriendsWithACrew) {
    // Ship 2 lies in a port and isn't free, so the only ship to choose is number 1.
    dockCame({ship(1, sparrow, 3), ship(2, sparrow, 1, 0, SHIP_IN_PORT)});
    NPCList residents;
    for (const int id : {600001, 600002}) residents.astNPCInfo[residents.bNumber++].iNPCID = id;
    user->initNPCInfo(residents);
    data->setCurrentUid(ana);
    // The berths are asked for in the name of the friend, so that the answer is taken as his.
    berths->SendFetchMoorPosReq(ana);
    sent<Sail_Request>();
    berthsCame({{.wPosID = 1}});
    berths->ShowShipSelect(1);
    run(0.5f);
    press("ItemDefaultButtonClick");
    run(0.5f);
    EXPECT_EQ(text("tfLoadValue"), "10");
    press("pressCrew1");
    run(0.5f);
    tapText("Alder");
    tapText("Rosie");
    press("pressClose");
    // The ship carries 10 alone, and the crew of two adds 2. The choice counts at once, before the
    // closing window is gone.
    EXPECT_EQ(text("tfLoadValue"), "12") << "whoever closes the crew's window keeps his choice";
    run(0.5f);
    press("pressPark");
    const auto& wish = sent<Sail_Request>().stRequestParam.stShipMoorReq;
    EXPECT_EQ(wish.dwShipIdx, 1u);
    EXPECT_EQ(wish.ullPosUid, ana);
    EXPECT_EQ(wish.iNumber, 2);

    // The answer comes when he is at home again.
    data->setCurrentUid(ownUid);
    berthsCame({{.wPosID = 1}});
    auto moored = response(SAIL_SHIP_MOOR);
    auto& told = moored.stResponseParam.stShipMoorRsp;
    // Both ports have a berth with the number 1. The answer belongs to the friend's, so the
    // player's own must stay empty.
    told.stPosInfo = guest(1, 100, ownUid);
    told.stPosInfo.dwShipIdx = 1;
    told.stShip = ship(1, sparrow, 3, 0, SHIP_MOORED);
    answer(moored);
    EXPECT_FALSE(berth(1).dwShipID) << "the own berth is another one";
    // The ship itself is the player's, so its new state has to reach the dock wherever he is when
    // the answer comes.
    EXPECT_EQ(sail->getSailData()->getShipByIdx(1)->bShipState, SHIP_MOORED);
}

TEST_F(Moor, AWindowClosesWhenItsShipHasLeft) {
    // With 100 seconds left the window shows the countdown, and it has to close when the ship is
    // sent off before its time.
    berthsCame({guest(1, 100)});
    berths->ShowMoorDialog(berth(1));
    run(0.5f);
    EXPECT_TRUE(shows("tfTime"));
    auto emptied = response(SAIL_SHIP_EXPEL);
    emptied.stResponseParam.stShipExpelRsp.wPosID = 1;
    answer(emptied);
    run(0.5f);
    EXPECT_FALSE(shows("tfTime"));
}
