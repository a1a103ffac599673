/*
 * Tests LotteryMgr and the lottery windows, while the test plays the server. lottery builds an
 * offer and offer sends it; a press then either brings up a refusal or starts an animation, at
 * whose end the request for the draw goes out. draws tells which requests went out, and drawn and
 * tell bring the server's answer. What is refused depends on the tables, the gold and the server
 * time that the fixture sets, so a test changes these before it presses.
 */
#include "Classes/framework/Requests.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"
#include "Classes/funcmodules/LotteryModule/LotteryMenuData.h"
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/tables/Common.records.h"
#include "engine/device/Clock.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

namespace {

constexpr int gift = 260001;

// Price, times and hammers of a button.
struct Scheme {
    int price, times, hammers = 0;
};

// The schemes become buttons in their order: two of them give pressGet1 and pressGet2, but no
// pressGet3. construct has to come first, since iSchemeNumber is counted up from what it leaves.
ClientLotteryConfig lottery(int id, int payType, std::initializer_list<Scheme> schemes, int kind = 0) {
    ClientLotteryConfig offer;
    offer.construct();
    offer.iID = id;
    snprintf(offer.szName, sizeof offer.szName, "Lottery %d", id);
    offer.iPriceID = payType;
    offer.bType = static_cast<uint8_t>(kind);
    for (const Scheme& scheme : schemes)
        offer.astScheme[offer.iSchemeNumber++] = {
            .iPriceValue = scheme.price, .iTimes = scheme.times, .iHammerNumber = scheme.hammers};
    offer.stAward.wNumber = 1;
    offer.stAward.astItem[0] = {.iItemID = wheat, .iItemNumber = 3};
    return offer;
}

}  // namespace

// Seven lotteries have a row: the second one is for VIPs.
struct Lottery : PlayerFixture {
    Lottery() {
        // The tables must be written before LoadConfig reads them. Row 2 differs in dwShowVIP,
        // which hides the lottery from this player; row 7 differs in dwNeedVIP, which shows it but
        // refuses the draw.
        tables.write({{"Lottery", "dwID,dwNeedVIP,dwShowVIP\n1,0,0\n2,0,3\n3,0,0\n4,0,0\n5,0,0\n6,0,0\n7,1,0\n"}});
        tables.change({{"Parameter", "iID,iValue\n24,9\n94,5\n95,20\n320,4\n321,1\n322,1\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        TimerManager::getInstance()->init(scene, true);
        data->openId = "lottery";
        forgetRequests();
        // Ties the server's day to the device's clock, from which LimitsTheDrawsOfADay later
        // counts one day on.
        data->setServerTime(static_cast<uint32_t>(engine::Clock::seconds()));
        // Enough for a draw at 100, and one short of the 501 that DrawsOnceTheCapsuleIsOut tries
        // first.
        user->updateOneAttr(BASEINFO_TYPE_GOLD, 500);
    }

    // Sends the full list, so a lottery that is missing from a later call is gone for the game.
    // The answer brings up the window too: most tests press a button right after it.
    void offer(std::initializer_list<ClientLotteryConfig> lotteries) {
        Lottery_Response response;
        response.bCommand = LOTTERY_FETCH;
        response.stLotteryRsp.stLotteryFetchNewRsp.construct();
        auto& list = response.stLotteryRsp.stLotteryFetchNewRsp;
        for (const auto& each : lotteries) list.astClientLotteryConfig[list.iNumber++] = each;
        answer(response);
        run(0.5f);
    }
    // Leaves the cost, the pause and the draws left as construct set them. A test that needs these
    // has to fill them in before it calls tell.
    LotteryDrawRsp drawn(int id, std::initializer_list<tagGeneralThing> prizes) {
        LotteryDrawRsp draw;
        draw.construct();
        draw.iID = id;
        draw.iTimes = 1;
        for (const auto& prize : prizes)
            draw.stAward.astItem[draw.stAward.wNumber++] = {.iItemID = prize.dwItemID,
                                                            .iItemNumber = prize.dwItemNum};
        return draw;
    }
    void tell(const LotteryDrawRsp& draw) {
        Lottery_Response response;
        response.bCommand = LOTTERY_DRAW;
        response.stLotteryRsp.stLotteryDrawNewRsp = draw;
        answer(response);
        run(0.5f);
    }
    // What was asked for since the last call, as "lottery x times".
    std::vector<std::string> draws() {
        std::vector<std::string> told;
        for (const auto& request : allSent<Lottery_Request>()) {
            // Requests with another command, such as those for the list, are passed over, but
            // allSent has taken them as well.
            const LotteryDrawReq& wish = request.stLotteryReq.stLotteryNewDrawReq;
            if (request.bCommand == LOTTERY_DRAW)
                told.push_back(std::to_string(wish.iID) + " x " + std::to_string(wish.iTimes));
        }
        return told;
    }
    using Draws = std::vector<std::string>;

    TestTables tables;
    SharedLayers layers{scene};
    LotteryMgr* mgr = LotteryMgr::GetInstance();
};

TEST_F(Lottery, DrawsOnceTheCapsuleIsOut) {
    offer({lottery(1, BASEINFO_TYPE_GOLD, {{100, 1}, {501, 10}})});
    EXPECT_FALSE(engine::findSelector("pressGet3"));
    press("pressGet2");
    EXPECT_TRUE(engine::findText(gameText(187)));  // too little gold
    press("pressOk");
    run(0.5f);
    press("pressGet1");
    run(0.5f);
    // Half a second after the press the capsule is still rolling, so nothing has been sent. Three
    // seconds more are enough.
    EXPECT_EQ(draws(), Draws());
    run(3);
    EXPECT_EQ(draws(), Draws{"1 x 1"});

    LotteryDrawRsp draw = drawn(1, {{wheat, 3}, {gift, 1}});
    // The answer names a cost in diamonds although the button's price is in gold. The message has
    // to follow the answer.
    draw.stCost.wNumber = 1;
    draw.stCost.astItem[0] = {.iItemID = BASEINFO_TYPE_DIAMOND, .iItemNumber = 250};
    tell(draw);
    EXPECT_TRUE(engine::findText(gameText(170, {250, 12})));
    run(3.5f);
    EXPECT_FALSE(engine::findText(gameText(170, {250, 12})));
    // One draw of the day's four is counted, by the server's answer.
    EXPECT_TRUE(engine::findText("1/4"));
}

// The draw is sent only after an animation. If the windows are closed before, it isn't sent at all: by then
// another player may be logged in.
TEST_F(Lottery, ForgetsADrawWhoseWindowsWereClosed) {
    offer({lottery(1, BASEINFO_TYPE_GOLD, {{100, 1}})});
    press("pressGet1");
    run(0.3f);
    DialogsManager::GetInstanse()->closeAllAtOnce();
    // Elsewhere three seconds after a press are enough for the request to go out, so the empty
    // list shows that the draw was dropped and isn't just late.
    run(3);
    EXPECT_EQ(draws(), Draws());
}

// A machine may close while its capsule rolls. Another one, at another price, must not take its place.
TEST_F(Lottery, DrawsFromTheMachineThatWasPressed) {
    const ClientLotteryConfig other = lottery(1, BASEINFO_TYPE_GOLD, {{100, 1}});
    ClientLotteryConfig market = lottery(4, BASEINFO_TYPE_GOLD, {{10, 1}}, LOTTERY_FOR_A_TIME);
    market.iEndTime = 30;
    // The market comes first in the list, and so its button is the one that gets pressed.
    offer({market, other});
    press("pressGet1");
    run(0.5f);
    // The market vanishes half a second into the animation. Had the game kept a place in the list
    // instead of the lottery, it would now send "1 x 1" for 100 gold.
    offer({other});
    run(3);
    EXPECT_EQ(draws(), Draws{"4 x 1"});
}

TEST_F(Lottery, KnowsWhatIsInReach) {
    struct Case {
        int payType, hammers, diamonds, hearts;
        int refusal;  // its text; 0 for none
    };
    // The price is 10, and schemes not paid in hearts want 3 hammers. With 2 hammers, 59 diamonds
    // are refused and 60 are enough; with 3 hammers no diamonds are needed. Hearts are compared
    // with the price itself: 9 are too few, 10 will do.
    const Case cases[] = {{BASEINFO_TYPE_DIAMOND, 2, 59, 0, 185}, {BASEINFO_TYPE_DIAMOND, 2, 60, 0, 0},
                          {BASEINFO_TYPE_DIAMOND, 3, 0, 0, 0},    {BASEINFO_TYPE_HEART, 0, 0, 9, 186},
                          {BASEINFO_TYPE_HEART, 0, 0, 10, 0},     {BASEINFO_TYPE_HAMMER, 0, 0, 0, 0}};
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::Message() << each.payType << " " << each.hammers << " " << each.diamonds);
        // The three values are set anew in each round, as the player would otherwise keep those of
        // the case before.
        user->updateOneAttr(BASEINFO_TYPE_HAMMER, each.hammers);
        user->updateOneAttr(BASEINFO_TYPE_DIAMOND, each.diamonds);
        user->updateOneAttr(BASEINFO_TYPE_HEART, each.hearts);
        offer({lottery(3, each.payType, {{10, 1, each.payType == BASEINFO_TYPE_HEART ? 0 : 3}})});
        press("pressGet1");
        // pressOk belongs to the refusal's window, so this also fails when a draw that should pass
        // is refused.
        EXPECT_EQ(engine::findSelector("pressOk") != nullptr, each.refusal != 0);
        if (each.refusal) {
            EXPECT_TRUE(engine::findText(gameText(each.refusal)));
        }
        // Removes the refusal, which the next round would otherwise find, and drops the draw of a
        // press that was let through.
        DialogsManager::GetInstanse()->closeAllAtOnce();
    }
}

TEST_F(Lottery, AsksWhoDoesNotWantToPayInDiamonds) {
    // So many diamonds that the question can't come from a lack of them, but from the box that is
    // ticked.
    user->updateOneAttr(BASEINFO_TYPE_DIAMOND, 1000);
    offer({lottery(3, BASEINFO_TYPE_DIAMOND, {{10, 1, 3}})});
    press("onClickCheck01");
    press("pressGet1");
    EXPECT_TRUE(engine::findNode("btnNo"));
    tap("btnNo");
    run(3);
    EXPECT_EQ(draws(), Draws());
    press("onClickCheck02");
    press("pressGet1");
    run(3);
    EXPECT_EQ(draws(), Draws{"3 x 1"});
}

TEST_F(Lottery, LimitsTheDrawsOfADay) {
    const auto begin = [this] { offer({lottery(1, BASEINFO_TYPE_GOLD, {{1, 1}})}); };
    begin();
    // The answers count, not the presses: four of them reach the limit although no button was
    // pressed.
    for (int i = 0; i < 4; ++i) {
        tell(drawn(1, {}));  // nothing won: no list
        EXPECT_TRUE(engine::findSelector("pressGet1"));
    }
    press("pressGet1");
    EXPECT_TRUE(engine::findText(gameText(560)));
    DialogsManager::GetInstanse()->closeAllAtOnce();
    // 86400 seconds make the next day. The count is back at 0 once the list has come again.
    data->setServerTime(static_cast<uint32_t>(engine::Clock::seconds()) + 86400);
    begin();
    EXPECT_TRUE(engine::findText("0/4"));
}

TEST_F(Lottery, ShowsPagesOfWhatThePlayerMaySee) {
    const std::initializer_list<Scheme> one{{10, 1}};
    // Lottery 2 is hidden and 99 has no row, which leaves 1, 3, 4, 5, 6 and 7. Five fit on a page,
    // so 7 stands alone on the second.
    offer({lottery(1, 1, one), lottery(2, 1, one), lottery(3, 1, one), lottery(4, 1, one), lottery(5, 1, one),
           lottery(6, 1, one), lottery(7, 1, one), lottery(99, 1, one)});
    EXPECT_FALSE(engine::findText("Lottery 2"));
    EXPECT_FALSE(engine::findText("Lottery 99"));
    EXPECT_TRUE(engine::findText("Lottery 6"));
    EXPECT_FALSE(engine::findSelector("pressMenuPrev"));
    press("pressMenuNext");
    EXPECT_TRUE(engine::findText("Lottery 7"));
    EXPECT_FALSE(engine::findText("Lottery 6"));
    EXPECT_FALSE(engine::findSelector("pressMenuNext"));
    // The label's origin is a corner of it. Five units further in, the tap surely falls on the
    // entry.
    tap(engine::findText("Lottery 7")->toWorld(engine::Point{}) + engine::Point{5, 5});
    press("pressGet1");
    EXPECT_TRUE(engine::findText(gameText(565)));  // it is for VIPs
    DialogsManager::GetInstanse()->closeAllAtOnce();
    offer({lottery(99, 1, one)});
    EXPECT_FALSE(engine::findSelector("pressGet1"));
}

TEST_F(Lottery, EndsWhenItsTimeIsOver) {
    ClientLotteryConfig market = lottery(4, BASEINFO_TYPE_GOLD, {{10, 1}}, LOTTERY_FOR_A_TIME);
    market.iEndTime = 3;
    offer({lottery(1, BASEINFO_TYPE_GOLD, {{10, 1}}), market});
    mgr->ShowLotteryDialogToggle();
    run(0.5f);
    mgr->openLottery(4);
    offer({market});
    EXPECT_TRUE(engine::findSelector("pressGet1"));
    // offer has already run for half a second, so 3.7 seconds have passed since the last answer,
    // more than the 3 of iEndTime.
    run(3.2f);
    EXPECT_FALSE(engine::findSelector("pressGet1"));
    EXPECT_TRUE(engine::findNode("EndInfo"));
}

TEST_F(Lottery, PausesBetweenDailyDraws) {
    ClientLotteryConfig daily = lottery(5, BASEINFO_TYPE_GOLD, {{10, 1}}, LOTTERY_DAILY);
    daily.wLeftTimes = 2;
    daily.iCD = 10;
    offer({daily});
    press("pressDailyGet");
    EXPECT_TRUE(engine::findText(gameText(478)));
    press("pressOk");
    // With the half second in offer this makes 10.5 seconds, just past the pause of 10.
    run(10);
    EXPECT_FALSE(engine::findNode("nextDailyGetGroup"));
    press("pressDailyGet");
    run(3);
    EXPECT_EQ(draws(), Draws{"5 x 1"});
    // drawn sets no wLeftTimes, and this answer replaces the 2 from the offer.
    tell(drawn(5, {}));  // none is left
    press("pressDailyGet");
    EXPECT_TRUE(engine::findText(gameText(477)));
}

// A super mayor may skip seven pauses a day.
TEST_F(Lottery, LetsASuperMayorSkipPauses) {
    const int now = static_cast<int>(engine::Clock::seconds());
    // The attribute holds the time at which the title ends, not a yes or no. 90000 seconds are
    // more than a day, so it can't run out during the test.
    user->updateOneAttr(BASEINFO_TYPE_SUPERMAYOR, now + 90000);
    ClientLotteryConfig daily = lottery(5, BASEINFO_TYPE_GOLD, {{10, 1}}, LOTTERY_DAILY);
    daily.wLeftTimes = 20;
    // Far longer than the seven rounds take, so a draw can't pass because its pause happens to be
    // over.
    daily.iCD = 1000;
    offer({daily});
    for (int i = 0; i < 7; ++i) {
        press("pressDailyGet");
        run(3);
        LotteryDrawRsp draw = drawn(5, {});
        // The answer has to bring a new pause and draws left, or the next press would have no
        // pause to skip or no draw to make.
        draw.iCD = 1000;
        draw.wLeftTimes = 20;
        tell(draw);
    }
    EXPECT_EQ(draws().size(), 7u);
    press("pressDailyGet");
    EXPECT_TRUE(engine::findText(gameText(478)));
}

TEST_F(Lottery, GivesRarePrizesAWindowOfTheirOwn) {
    tables.change({{"Material", "dwID,szName,bRare\n260001,Box,9\n"}});
    // The constructor has already loaded the tables, so the change to Material needs a second
    // reading.
    ConfigMgr::GetInstance()->LoadConfig();
    mgr->showPrizes({{.iItemID = wheat, .iItemNumber = 3}, {.iItemID = gift, .iItemNumber = 1}}, "Look!");
    run(0.5f);
    EXPECT_TRUE(engine::findText("Look!"));
    // The first window lists both prizes. Once it is closed, the gift gets a window of its own,
    // and the wheat doesn't come again.
    press("pressClose");
    run(1);
    EXPECT_TRUE(engine::findText("Box"));
    EXPECT_FALSE(engine::findText("Wheat"));
}
