/*
 * Tests the port's exchange with a small table of offers and composed answers about the player's
 * things, the times already used and whether he owns a ship. The fixture writes and loads the
 * table, clears the manager and gives the player a level and some goods. The tests then compare
 * the lists, the marks for new offers, the confirmation window and the requests. Offers with a
 * limit stay hidden until the used times have come, so most tests of them begin with timesCame.
 */
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"
#include "data/ConfigMgr.h"
#include "engine/device/Settings.h"
#include "idstorage/IDStorageMgr.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;

// The port takes watches (112001) and goblets (112002). Offers: 1 without a limit; 2 and 3 three times, 3 a week;
// 4 and 5 only once, for those who own no swallow; 6 from second 1000 to 2000.
struct Exchange : PlayerFixture {
    static constexpr int watch = 112001, goblet = 112002;

    // The table has to be written before LoadConfig reads it, and the manager is cleared before
    // the player's data is set. Level 5 is below the 9 that offer 3 asks for, and "zoe" becomes
    // part of the key under which seen offers are stored.
    Exchange() {
        // Up to two costs stand side by side, and an empty pair means that there is no second one.
        // Offer 1 takes 2 watches and 3 goblets for 5 pieces of item 3.
        const std::string columns =
            "dwID,dwOpen,dwSort,dwNew,dwLimit,astCost.0.dwItemID,astCost.0.dwItemNum,astCost.1.dwItemID,"
            "astCost.1.dwItemNum,dwItemID,dwItemNum,bKind,szStartTime,szEndTime,dwOnlyItemID,dwNeedLevel,"
            "dwWeekly\n";
        // The times of offer 6 are read as UTC: 16 minutes 40 seconds are 1000 seconds, and 33
        // minutes 20 seconds are 2000.
        tables.write({{"SailExchange",
                       columns + "1,1,2,1,0,112001,2,112002,3,3,5,1,,,0,0,0\n"
                                 "2,1,1,0,3,112001,1,,,4,1,2,,,0,0,0\n"
                                 "3,1,2,0,3,112001,1,,,4,2,2,,,0,9,1\n"
                                 "4,1,3,0,1,112001,1,,,110002,1,2,,,110002,0,0\n"
                                 "5,1,4,0,1,112002,1,,,110002,1,2,,,110002,0,0\n"
                                 "6,1,1,1,0,112001,1,,,4,1,3,1970-01-01 00:16:40,1970-01-01 00:33:20,0,0,0\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        IDStorageMgr::GetInstance();
        offers->ResetModuleData();
        data->openId = "zoe";
        user->updateOneAttr(BASEINFO_TYPE_LEVEL, 5);
        give({{watch, 7}, {goblet, 9}});
    }
    // The manager is a singleton and would carry its offers and used times into the next test.
    ~Exchange() override { offers->ResetModuleData(); }

    // The counts are new totals and not additions: a later notice with one watch leaves one,
    // however many there were.
    static void give(std::initializer_list<std::pair<int, int>> things) {
        IDStorage_Notify notice;
        for (const auto& [id, count] : things)
            notice.astIDStorageItem[notice.wNumber++] = {.iItemID = id, .iItemNumber = count};
        answer(notice);
    }
    // The default time, 1500, lies inside the span of offer 6. Offers that aren't named have not
    // been used yet.
    static void timesCame(std::initializer_list<std::pair<int, int>> times, uint32_t now = 1500, int type = 0) {
        Sail_Response response;
        response.bCommand = SAIL_EXCHANGED_TIMES;
        SailExchangedTimesRsp& told = response.stResponseParam.stSailExchangedTimesRsp;
        // Has to come before the fields are set, since wNumber serves as the index in the loop and
        // must start at zero.
        told.construct();
        told.dwServerTimestamp = now;
        told.bExchangeType = static_cast<uint8_t>(type);
        for (const auto& [id, count] : times)
            told.astExchangedInfo[told.wNumber++] = {.dwExchangedID = static_cast<uint32_t>(id),
                                                     .wExchangedTimes = static_cast<uint16_t>(count)};
        answer(response);
    }
    // Answers the question whether the player already owns the one thing that an offer gives only
    // once.
    static void checked(bool isOwned) {
        Business_SciTech_Response response;
        response.bCommand = 4;
        response.stResponseParam.chCheckResult = isOwned;
        answer(response);
    }
    // Keeps the order in which the manager lists the offers, because the tests check that too.
    std::vector<int> ids(int kind, bool affordableOnly = false) const {
        std::vector<int> ids;
        for (const ExchangeData& offer : offers->GetExchangeList(kind, affordableOnly, 0)) ids.push_back(offer.id);
        return ids;
    }

    TestTables tables;
    SharedLayers layers{scene};
    ExchangeMgr* const offers = ExchangeMgr::GetInstance();
};

TEST_F(Exchange, WhatIsLeftComesFirst) {
    EXPECT_TRUE(ids(EXCHANGE_LIMITED).empty()) << "nobody knows yet";
    timesCame({{2, 3}, {3, 2}});
    // Offer 2 is used up, 3 of 3, and goes last although its dwSort is the lowest. The others
    // follow their dwSort.
    EXPECT_EQ(ids(EXCHANGE_LIMITED), (std::vector{3, 4, 5, 2}));
    // A used-up offer drops out even if it could be paid. Offer 3 stays although the player's
    // level is too low, so the level plays no part here.
    EXPECT_EQ(ids(EXCHANGE_LIMITED, true), (std::vector{3, 4, 5}));
    // Seven watches allow 7 / 2 = 3 times and nine goblets 9 / 3 = 3 times; the scarcer cost
    // decides.
    EXPECT_EQ(offers->getCanExchangeNum(1, 0), 3);
    give({{watch, 1}, {goblet, 0}});
    EXPECT_EQ(ids(EXCHANGE_LIMITED, true), (std::vector{3, 4}));
    EXPECT_EQ(offers->getCanExchangeNum(1, 0), 0);
}

TEST_F(Exchange, TimedOffersComeAndGo) {
    // Both ends are exclusive: at 1000 the offer isn't there yet, and at 2000 it is gone.
    const std::pair<uint32_t, bool> cases[] = {
        {0, false}, {1000, false}, {1001, true}, {1999, true}, {2000, false}};
    for (const auto& [now, isThere] : cases) {
        timesCame({}, now);
        // The bool counts as 0 or 1, which is also the number of timed offers in the table.
        EXPECT_EQ(ids(EXCHANGE_TIMED).size(), isThere) << now;
    }
    timesCame({}, 1998);
    EXPECT_EQ(offers->GetExchangeList(EXCHANGE_TIMED, false, 0)[0].secondsLeft, 2);
    // No new answer comes. The time has to run on from 1998 by itself and pass 2000.
    run(2.5f);
    EXPECT_TRUE(ids(EXCHANGE_TIMED).empty());
}

TEST_F(Exchange, ANewOfferIsNewUntilItIsLookedAt) {
    data->setServerTime(5000);  // the timed one is over
    EXPECT_TRUE(offers->CheckHasNewByAll());
    // See returns true only the first time, when it has something new to remember.
    EXPECT_TRUE(offers->See(1, 0));
    EXPECT_FALSE(offers->See(1, 0));
    EXPECT_TRUE(offers->See(5, 1));
    EXPECT_FALSE(offers->CheckHasNewByAll());
    // Each entry is a pair of type and offer: "0 1" for offer 1 of type 0, then "1 5" for offer 5
    // of type 1. The account's openId starts the key.
    EXPECT_EQ(engine::Settings::get().getString("zoeexchangesee"), "0 1 1 5 ");
    data->openId = "yan";
    // Changing openId alone isn't enough here: ResetSee makes the manager take up what is stored
    // for the account that is now in use.
    offers->ResetSee();
    EXPECT_TRUE(offers->CheckHasNewByAll()) << "another account";
}

TEST_F(Exchange, TakesAsOftenAsItCan) {
    timesCame({{2, 1}});
    offers->ShowExchangeConfirmDialog(2, 0);
    run(0.5f);
    // One of three times is used, so two are left. The seven watches would allow more, so the
    // limit decides, and the second press below changes nothing.
    EXPECT_EQ(text("tfNum"), "1/2");
    press("pressAdd");
    press("pressAdd");
    EXPECT_EQ(text("tfNum"), "2/2");
    press("pressExhange");
    const auto& wish = sent<Sail_Request>().stRequestParam.stSailExchangeReq;
    EXPECT_EQ(wish.dwExchangeID, 2u);
    EXPECT_EQ(wish.wExchangeTimes, 2);

    Sail_Response done;
    done.bCommand = SAIL_EXCHANGE;
    done.stResponseParam.stSailExchangeRsp.dwExchangeID = 2;
    // In spite of its name, the field is taken as the times used so far: 1 + 2 = 3, which is the
    // limit. That is why offer 2 moves to the end of the list.
    done.stResponseParam.stSailExchangeRsp.iRemainExchangeTimes = 3;
    answer(done);
    EXPECT_EQ(ids(EXCHANGE_LIMITED).back(), 2);
    run(1);
    EXPECT_TRUE(engine::findText(countedName(2, PelkoUtil::getNameByItemID(4)))) << "once for each time";
    offers->ShowExchangeConfirmDialog(2, 0);
    run(0.5f);
    EXPECT_TRUE(engine::findNode("tfInfoTimesOut"));
    EXPECT_FALSE(engine::findSelector("pressExhange"));
}

TEST_F(Exchange, AsksFirstForWhatNobodyMayHaveTwice) {
    timesCame({});
    // Offers 4 and 5 first ask whether a swallow is owned, and the window opens only with the
    // answer. Two choices before one answer leave only the later one waiting.
    offers->chooseOffer(4, 0);
    offers->chooseOffer(5, 0);  // before the answer
    checked(false);
    run(0.5f);
    press("pressExhange");
    EXPECT_EQ(sent<Sail_Request>().stRequestParam.stSailExchangeReq.dwExchangeID, 5u) << "what he pressed last";
    run(0.5f);
    // The choice was used up by the first answer, so a second one finds nothing to open.
    checked(false);
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("pressExhange")) << "not twice";
    offers->chooseOffer(4, 0);
    checked(true);
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("pressExhange"));

    offers->ShowExchangeDialog(true, 0);
    run(0.5f);
    offers->chooseOffer(4, 0);
    // Closing the exchange also drops the waiting choice, so the answer that follows must not open
    // a window out of nowhere.
    offers->ShowExchangeDialog(false, 0);
    run(0.5f);
    checked(false);
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("pressExhange")) << "he has closed the window before the answer";
}

TEST_F(Exchange, TheWindowShowsWhatTheServerTells) {
    offers->ShowExchangeDialog(true, 0);
    EXPECT_EQ(sent<Sail_Request>().bCommand, SAIL_EXCHANGED_TIMES);
    timesCame({});
    run(0.5f);
    // The player owns 7 watches and offer 1 takes 2.
    EXPECT_TRUE(engine::findText("7/2"));
    EXPECT_TRUE(engine::findNode("iconNew"));
    press("pressTarget");
    run(0.5f);
    press("pressClose");
    run(0.5f);
    EXPECT_FALSE(engine::findNode("iconNew")) << "he has looked at it";
    offers->SetExchangeDialogSelected(EXCHANGE_LIMITED);
    run(0.2f);
    press("pressTarget@2");  // from level 9 on
    run(0.5f);
    // The player has level 5, so the offer can be looked at but not taken.
    EXPECT_FALSE(engine::findSelector("pressExhange"));
}
