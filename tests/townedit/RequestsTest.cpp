/*
 * Taps become requests here, and the answers change the buildings on the map. A test calls a send
 * method of MapItemMgr or presses a button, lets time pass with run(), reads what left with sent()
 * or allSent(), and hands back an answer with answer(). Time matters, because some taps wait in a
 * queue before they leave. The user's id and the list of unread messages are shared by the tests,
 * so the fixture puts both in order before the next one.
 */
#include "Classes/funcmodules/MapItemModule/HelpApproveMenu.h"
#include "data/player/DataManager.h"
#include "protocol/town/Building.records.h"
#include "protocol/town/Help.records.h"
#include "protocol/town/Produce.records.h"
#include "tests/support/Things.h"
#include "tests/townedit/TownEdit.h"

using namespace PelkoProtocol;

// How taps leave for the server, and how its answers come back.
struct TownRequests : TownEdit {
    // Whatever the start of the town sent must not count as a request of the test.
    TownRequests() { unread().clear(); }
    // The queues run out first, so that a tap left over from this test is cleared here and doesn't
    // turn up in the next. The id is static and outlives the fixture, so a test that changes it
    // relies on this line.
    ~TownRequests() override {
        run(1);  // all queues run empty
        UserData::g_UserId = ownUid;
        unread().clear();
    }
    static bool isAnyWaiting() { return takeUnread(); }
    // Numbers start at 1 in each test, because a new fixture is made for it. Answers name a
    // building by this number, so two calls must never share one.
    MapItem* put(int building, int x, int y, int state) {
        return items->addItemInMap(building, tile(x, y), 0, 1, state, ++lastUid, 0, 0);
    }
    uint32_t lastUid = 0;
};

TEST_F(TownRequests, TapsOnFieldsGather) {
    // A single tap waits between 0.3 and 0.5 seconds for company before it leaves.
    items->sendFarmlandProduceRequset(1, PRODUCE_SEED, wheatCrop);
    run(0.3f);
    EXPECT_FALSE(isAnyWaiting()) << "another tap may follow";
    run(0.2f);
    const BatchOpReqInfo& sowing = sent<BatchOp_Request>().astBatchOpReqInfo[0];
    EXPECT_EQ(sowing.bCommand, PRODUCE_SEED);
    EXPECT_EQ(sowing.stBatchOpReqBaseInfo.stSeedReq.dwBuildingSeq, 1u);
    EXPECT_EQ(sowing.stBatchOpReqBaseInfo.stSeedReq.dwCropsID, static_cast<uint32_t>(wheatCrop));

    // Six taps fill a batch, which then leaves sooner than a lone tap would. Of seven, 1 to 6 go
    // within the first quarter of a second, and 7 goes alone in the next batch.
    for (uint32_t uid = 1; uid <= 7; ++uid) items->sendFarmlandProduceRequset(uid, PRODUCE_HARVEST, wheatCrop);
    run(0.25f);
    EXPECT_EQ(sent<BatchOp_Request>().bNum, 6);
    run(0.25f);
    const BatchOp_Request& rest = sent<BatchOp_Request>();
    EXPECT_EQ(rest.bNum, 1);
    EXPECT_EQ(rest.astBatchOpReqInfo[0].stBatchOpReqBaseInfo.stHarvestReq.dwBuildingSeq, 7u);
}

TEST_F(TownRequests, TapsOnProductionLeaveInHundredsOrAfterTwoSeconds) {
    // One supply hides among the outputs. The first hundred taps hold it and 99 outputs, and since
    // a message has just one command they leave as two. The other 50 are all outputs and follow in
    // the next quarter of a second.
    for (uint32_t uid = 1; uid <= 150; ++uid) {
        items->sendBuildingProduceRequest(uid, uid == 5 ? PRODUCE_SUPPLY : PRODUCE_OUTPUT);
    }
    run(0.25f);
    const auto numbers = [](const BatchBuildingOp_Request& request) {
        return std::pair<int, int>{request.bCommand,
                                   request.stBatchBuildingOpReqBaseInfo.stBuildingOutputReq.wNumber};
    };
    const auto first = allSent<BatchBuildingOp_Request>();
    ASSERT_EQ(first.size(), 2u);
    EXPECT_EQ(numbers(first[0]), std::pair(int{BATCH_SUPPLY}, 1));
    EXPECT_EQ(numbers(first[1]), std::pair(int{BATCH_OUTPUT}, 99));
    run(0.25f);
    EXPECT_EQ(numbers(sent<BatchBuildingOp_Request>()), std::pair(int{BATCH_OUTPUT}, 50));

    // Somebody who never stops tapping need not wait for ever.
    int taps = 0;
    // Each tap comes 0.2 seconds after the last, so the pause that sends a small batch never
    // occurs. The limit of two seconds has to send it: 10 to 14 taps are 2 to 2.8 seconds. The 30
    // only ends the loop if nothing leaves at all.
    while (taps < 30 && !isAnyWaiting()) {
        items->sendBuildingProduceRequest(static_cast<uint32_t>(++taps), PRODUCE_OUTPUT);
        run(0.2f);
    }
    EXPECT_NEAR(taps, 12, 2);
}

TEST_F(TownRequests, TapsOfAnotherAccountAreForgotten) {
    items->sendFarmlandProduceRequset(1, PRODUCE_HARVEST, wheatCrop);
    items->sendBuildingProduceRequest(2, PRODUCE_OUTPUT);
    // The account changes while both queues still hold a tap. One second is longer than either
    // would wait, so silence means that they were dropped.
    UserData::g_UserId = 101;
    run(1);
    EXPECT_FALSE(isAnyWaiting());
}

TEST_F(TownRequests, AnswersToABatchComeOneAfterTheOther) {
    MapItem* const fields[] = {put(fieldId, 10, 10, STATE_FIELD_EMPTY), put(fieldId, 20, 10, STATE_FIELD_EMPTY),
                               put(fieldId, 30, 10, STATE_FIELD_EMPTY)};
    BatchOp_Response batch;
    batch.construct();
    for (MapItem* field : fields) {
        BatchOpRspInfo& info = batch.astBatchOpRspInfo[batch.bNum++];
        info.bCommand = PRODUCE_SEED;
        info.stBatchOpRsqBaseInfo.stSeedRsp = {.dwBuildingSeq = field->getUID(), .dwCropsID = wheatCrop};
    }
    // The second sowing is refused. Its field already shows the sowing, as it does after a tap,
    // and must go back to empty.
    batch.astBatchOpRspInfo[1].wResult = 1;
    fields[1]->setStatus(STATE_FIELD_SOWING);
    const auto sown = [&] { return std::ranges::count(fields, STATE_FIELD_DRY, &MapItem::getStatus); };
    answer(batch);
    // The first entry takes effect without any run(). The others follow at intervals: the second
    // within 0.15 seconds, the third within 0.25. The refused one never counts as sown, so the
    // count goes 1, 1, 2.
    EXPECT_EQ(sown(), 1);
    run(0.15f);
    EXPECT_EQ(fields[1]->getStatus(), STATE_FIELD_EMPTY) << "refused";
    EXPECT_EQ(sown(), 1);
    run(0.1f);
    EXPECT_EQ(sown(), 2);
}

// When the server is busy, help is sent again, three times in all. When a building needs no help, the answer
// brings its state.
TEST_F(TownRequests, HelpIsTriedThreeTimes) {
    constexpr int busy = 10000, helpNotWanted = 11203;
    constexpr uint64_t owner = 7, helper = 8;
    MapItemMgr::getInstance()->InitMapData({}, {}, {}, owner, 0);
    MapItem* const mill = put(millId, 10, 10, STATE_PRODUCING);
    Help_Response help;
    help.construct();
    help.bCommand = HELP_GIVE;
    // The helper in the answer is 8, while the town belongs to 7. A repeated request must name the
    // owner again and not the one whom the answer names.
    help.stResponseParam.stGiveHelp = {
        .iBuildingSeq = static_cast<int32_t>(mill->getUID()), .bHelpState = HELP_OFFERED, .ullUid = helper};
    // The second round shows that the tries are counted afresh for each new request.
    for (int round = 0; round < 2; ++round) {
        items->sendVisitorHelpRequest(mill->getUID(), HELP_GIVE, 0);
        sent<Help_Request>();
        help.wResult = busy;
        // The request above is the first try, and these two are the second and third. The third
        // busy answer, after the loop, brings no further one.
        for (int retry = 0; retry < 2; ++retry) {
            answer(help);
            const auto& again = sent<Help_Request>();
            EXPECT_EQ(again.stRequestParam.stGiveHelp.iBuildingSeq, static_cast<int32_t>(mill->getUID()));
            EXPECT_EQ(again.stRequestParam.stGiveHelp.ullUid, owner);
        }
        answer(help);
        EXPECT_FALSE(isAnyWaiting());
        // A busy answer carries a state too, but it isn't taken over. So the first round still
        // finds none, and the second finds what the last answer of the first round set.
        EXPECT_EQ(mill->getSubStatus(), round ? HELP_OFFERED : HELP_NONE);
        help.wResult = helpNotWanted;
        answer(help);
        EXPECT_EQ(mill->getSubStatus(), HELP_OFFERED);
    }
}

// The player helps a friend and goes home. What the busy server answers at last must not show at his own building
// of that number.
TEST_F(TownRequests, AHelpThatIsTriedAgainStaysWithTheFriend) {
    constexpr uint64_t owner = 7;
    MapItem* const mill = put(millId, 10, 10, STATE_PRODUCING);
    visit(owner);
    // The request leaves while he is with the friend, and all answers arrive when he is home. The
    // mill on the map has the same number as the friend's.
    items->sendVisitorHelpRequest(mill->getUID(), HELP_GIVE, 0);
    sent<Help_Request>();
    visit(ownUid);
    Help_Response help;
    help.construct();
    help.bCommand = HELP_GIVE;
    help.stResponseParam.stGiveHelp = {.iBuildingSeq = static_cast<int32_t>(mill->getUID()),
                                       .bHelpState = HELP_OFFERED};
    help.wResult = 10000;
    answer(help);
    sent<Help_Request>();
    // This answer succeeds and offers help for that number, so only the town in which the request
    // began can keep it off the mill.
    help.wResult = 0;
    answer(help);
    EXPECT_EQ(mill->getSubStatus(), HELP_NONE);
}

// When the server is busy, a purchase isn't sent again, or the player might pay twice.
TEST_F(TownRequests, HelpIsBoughtOnce) {
    items->sendBuyPruduceTimes(1);
    EXPECT_EQ(sent<Help_Request>().bCommand, HELP_BUY);
    Help_Response busy;
    busy.construct();
    busy.bCommand = HELP_BUY;
    busy.wResult = 10000;
    answer(busy);
    EXPECT_FALSE(isAnyWaiting());
    // The message needs a moment to appear.
    run(0.5f);
    EXPECT_TRUE(engine::findText("The town hall is busy."));
}

TEST_F(TownRequests, ASecondPressAsksForNothing) {
    MapItem* const mill = put(millId, 10, 10, STATE_PRODUCING);
    HelpApproveMenu* const menu = HelpApproveMenu::getInstance();
    menu->setInfo(mill, true);
    menu->show(mill->getItemImage());
    // No answer arrives between the two presses, so the first request is still open at the second.
    for (int i = 0; i < 2; ++i) press("pressOk");
    sent<Help_Request>();
    EXPECT_FALSE(isAnyWaiting());
}

// On a slow line he moves the house in hand, and presses OK again. Pieces of road go down one after the other.
TEST_F(TownRequests, AHouseThatHeMovesMeanwhileIsBoughtOnce) {
    // Asks for the same building at two places and tells how many requests left. A house gives 1,
    // because the second waits for an answer to the first; road gives 2.
    const auto build = [this](int building) {
        for (const int x : {10, 14}) items->sendCreateReq(building, tile(x, 10), 0, BUILDING_FROM_SHOP, 0);
        return allSent<Building_Request>().size();
    };
    EXPECT_EQ(build(cottage), 1u);
    EXPECT_EQ(build(cobbles), 2u);
    Building_Response busy;
    busy.construct();
    busy.bCommand = BUILDING_CREATE;
    busy.wResult = 10000;
    answer(busy);
    EXPECT_EQ(build(cottage), 1u) << "the first one was refused";
    // The cottage asked for just above is never answered. After 16 seconds it no longer blocks the
    // next one.
    run(16);
    EXPECT_EQ(build(cottage), 1u) << "no answer came";
}

// Buildings have the same numbers in every town. So a late answer about the player's own must not change those of
// the friend whom he visits now.
TEST_F(TownRequests, LateAnswersLeaveAFriendsTownAlone) {
    // The town now belongs to 7, who isn't the player, and the mill carries a number that the
    // player's own building might have.
    items->InitMapData({}, {}, {}, 7, 0);
    MapItem* const mill = put(millId, 10, 10, STATE_PRODUCING);
    Produce_Response collected;
    collected.construct();
    collected.bCommand = PRODUCE_OUTPUT;
    collected.stResponseCmd.stOutputRsp.dwBuildingSeq = mill->getUID();
    answer(collected);
    EXPECT_EQ(mill->getStatus(), STATE_PRODUCING);
    Building_Response sold;
    sold.construct();
    sold.bCommand = BUILDING_DELETE;
    sold.stResponseCmd.stDelteRsp = {.bOpFrom = 1, .dwBuildingSeq = mill->getUID()};
    answer(sold);
    EXPECT_EQ(items->getMapItemBySeqId(mill->getUID()), mill);
}

TEST_F(TownRequests, BoughtHelpIsGivenAtOnceUnlessHeLeaves) {
    constexpr uint64_t owner = 7;
    items->InitMapData({}, {}, {}, owner, 0);
    visit(owner);
    Help_Response bought;
    bought.construct();
    bought.bCommand = HELP_BUY;
    bought.stResponseParam.stBuyHelp.iSeq = 3;
    // The purchase and the gift are two requests. The answer to the first sets off the second,
    // which takes the building's number from it and the owner from the visit.
    items->sendBuyPruduceTimes(3);
    sent<Help_Request>();
    answer(bought);
    const auto given = sent<Help_Request>();
    EXPECT_EQ(given.bCommand, HELP_GIVE);
    EXPECT_EQ(given.stRequestParam.stGiveHelp.ullUid, owner);
    EXPECT_EQ(given.stRequestParam.stGiveHelp.iBuildingSeq, 3);

    items->sendBuyPruduceTimes(3);
    sent<Help_Request>();
    // He goes home between the purchase and its answer, so nobody is left to whom the help could
    // be given.
    visit(ownUid);
    answer(bought);
    EXPECT_FALSE(isAnyWaiting());
}
