/*
 * Presses the HUD's buttons and checks what each leads to: a window, one of its pages, a request
 * to the server, a tip or an event. Most tests set parameters or manager state first, press by
 * selector, let some time run and then look at the front window, the texts on screen or what was
 * sent. The managers are singletons that outlive a test, so several tests put their state back at
 * the end. What was sent or heard earlier has to be cleared before a press, or it would pass for
 * the result of that press.
 */
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "engine/device/Clock.h"
#include "tests/hud/HudFixture.h"

// The HUD's buttons, pressed as a finger does it.
struct HudButtons : HudFixture {
    struct Press {
        std::string menu, selector;  // the menu's button; none for what always stands there
        // frontWindow() gives DialogType{} when nothing is open, so a goal without a window
        // demands that none has opened.
        Goal goal;
        // Empty means that no event is checked; otherwise it must come exactly once.
        std::string event = "";
    };

    // The events are cleared last, because leaving, entering and the wait in startAfresh() may
    // still cause some.
    void closeAll() {
        hud->leave();
        hud->enter();
        startAfresh();
        events.clear();
    }
};

TEST_F(HudButtons, ReachTheirModules) {
    change("258,1\n221,1\n317,1\n");
    using enum DialogType;
    constexpr int aboutProsperity = 44;
    // This button opens no window, so the text on screen is its sign.
    const auto isProsperityExplained = [] { return reads(gameText(aboutProsperity)); };
    // Two buttons open the same WebViewDialog, and only the type of the page tells them apart. The
    // inner function keeps its own copy of the type because it is called long after webPage() has
    // returned.
    const auto webPage = [](int type) {
        return [type] { return WebViewMgr::GetInstance()->GetWebViewType() == type; };
    };
    const std::vector<Press> presses{
        {"", "pressShop", {ShopDialog}, "clickBtnOk"},
        {"", "pressStorage", {StorageDialog}, "clickBtnStorage"},
        {"", "pressFriend", {FriendsDialog}},
        {"", "pressCapsule", {.sign = asks<PelkoProtocol::Lottery_Request>(PelkoProtocol::LOTTERY_FETCH)}},
        {"", "pressExchange", {ExchangeDialog}, "EVENT_SAIL_EXCHANGEDIALOG_CLICK"},
        {"", "pressShortcut", {BatchOperationDialog}},
        {"", "pressChat", {.sign = isChatOpen}},
        {"", "pressSysMsg", {MailDialog}},
        {"", "pressMessage", {PersonInfoDialog, page("message")}},
        {"", "pressPlayerInfo", {PersonInfoDialog, page("photo")}},
        {"", "pressGuild", {GuildDialog}},
        {"", "pressRank", {SelectCityInfoDialog}},
        {"", "pressProsperity", {.sign = isProsperityExplained}, "clickProsperityTip"},
        {"", "pressRecharge", {}, "showRechargeDialog"},
        {"pressTraffic", "pressGarage", {GarageDialog}, "EVENT_CLICK_BTN_GARAGE"},
        {"pressTraffic", "pressPlane", {HangarDialog}},
        {"pressTraffic", "pressPort", {PortDialog}, "EVENT_CLICK_BTN_SAIL"},
        {"pressTraffic", "pressIncome", {IncomeDialog}},
        {"pressBusiness", "pressContract", {ContractDialog}},
        {"pressBusiness", "pressMarket", {MarketDialog}},
        {"pressBusiness", "pressStudy", {StudyDialog}},
        {"pressOther", "pressActivity", {WebViewDialog, webPage(WEB_VIEW_ACTIVITIES)}},
        {"pressOther", "pressMapSaving", {TownCopyDialog}},
        {"pressOther", "pressBuildingUpgrade", {BuildingUpgradeSelectedDialog}, "EVENT_CLICK_BTN_BUILD_UPGRADE"},
        {"pressOther", "pressPackage", {BagDialog}},
        {"pressOther", "pressPhoto", {ShareToFriendCircleDialog}},
        {"pressOther", "pressNpc", {MansionNpcDialog}},
        {"pressOther", "pressWishPool", {WishlistMineDialog}},
        {"pressOther", "pressHelpNew", {HelpParkingDialog}},
        {"pressOther", "pressPush", {PushDialog}},
        {"pressOther", "pressHomePage", {WebViewDialog, webPage(WEB_VIEW_HOME_PAGE)}},
        {"pressOther", "pressMove", {}, "EVENT_CLICK_BTN_MOVE"},
    };
    // Listening starts before the first press. Each event name stands in the table once, which
    // matters for the count of one below.
    for (const Press& each : presses) {
        if (!each.event.empty()) hear({each.event});
    }
    for (const Press& each : presses) {
        SCOPED_TRACE(each.selector);
        PersonalMgr::getInstance()->SetHasShowRankDialog(false);  // it would follow the choice of a city
        closeAll();
        if (!each.menu.empty()) press(each.menu);
        // Gives the menu time to open before one of its buttons is pressed.
        run(0.5f);
        press(each.selector);
        expectReached(each.goal);
        // closeAll() has emptied the list, so a count of 0 means the press told nobody and 2 that
        // it told twice. Other events in the list don't matter.
        EXPECT_TRUE(each.event.empty() || std::ranges::count(events, each.event) == 1);
    }
    // This looks at what pressMove has left on the screen, so that row has to stay the last in the
    // table.
    run(0.4f);
    EXPECT_TRUE(shows("btnPackage"));  // of the bar that takes the HUD's place
    // The fixture resets the status of LayerManager but not this one, and the next test would find
    // the editor still at work.
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
}

// Buttons that only some players see: those with an offer, a display stand or an office.
TEST_F(HudButtons, OfWhatNotEverybodyHas) {
    change("306,1\n307,4\n");
    auto& offers = QuestMgr::GetInstance()->getDiscountList();
    offers.bNumber = 1;
    // Despite its name, the field takes a moment and not a duration: with the clock at 500 it
    // holds 1500, and the offer runs until then.
    offers.astTaskList[0].iRestSecs = static_cast<int32_t>(engine::Clock::seconds()) + 1000;
    // The HUD doesn't watch the list filled by hand here; this call makes it look again.
    ui->ResetQuestLayerPos();
    ui->ShowRewardNewBtn(true);
    startAfresh();
    press("pressReward");
    EXPECT_EQ(sent<PelkoProtocol::Quest_Request>().bCommand, PelkoProtocol::QUEST_FETCH_DISCOUNT);
    // The press itself takes away the mark that was set above.
    EXPECT_FALSE(shows("iconRewardNew"));
    offers.bNumber = 0;

    PelkoProtocol::DisplayLibrary stand;
    stand.wCapacity = 3;
    DisplayStandMgr::GetInstance()->setDisplayLibrary(stand);
    ui->updataDisplayEntery();
    press("pressTraffic");
    startAfresh();
    press("pressDisplay");
    EXPECT_EQ(sent<PelkoProtocol::DisplayLibrary_Request>().bCommand, PelkoProtocol::DISPLAY_FETCH);
    ProgressManager::GetInstance()->HideProgress();
    DisplayStandMgr::GetInstance()->setDisplayLibrary({});
    ui->updataDisplayEntery();
    startAfresh();

    // The attribute holds the moment at which the time ends. With the server's time fixed, 90000
    // seconds are left: 86400 for a day and 3600 for an hour, hence "1d1h".
    data->setServerTime(1'700'000'000);
    set({{BASEINFO_TYPE_SUPERMAYOR, 1'700'000'000 + 90000}});
    ui->openTimerForSuperMayor();
    press("preesSuperMajor");
    run(0.3f);
    EXPECT_TRUE(engine::findText("1d1h"));
    ui->closeTimerForSuperMayor();
}

TEST_F(HudButtons, TellWhatTheNumbersMean) {
    set({{BASEINFO_TYPE_LEVEL, 5}, {BASEINFO_TYPE_EXP, 1234}});
    startAfresh();  // a new level opens its panel
    // The first tip sets the player's 1234 against the 2000000000 that the fixture's RoleLevel
    // table has for level 5. The fixture's own level 30 has no row there, which is why the test
    // goes down to 5.
    const std::map<std::string, std::string> tips{{"preesExp", "Until the next level: 1234/2000000000"},
                                                  {"preesLv", std::string(gameText(19))},
                                                  {"pressGold", std::string(gameText(15))},
                                                  {"pressGreen", std::string(gameText(16))},
                                                  {"pressCharm", std::string(gameText(17))},
                                                  {"pressDiamond", std::string(gameText(18))}};
    for (auto& [selector, text] : tips) {
        press(selector);
        run(0.3f);
        EXPECT_TRUE(engine::findText(text)) << selector;
    }
}

TEST_F(HudButtons, OpenTheSettings) {
    press("pressOther");
    run(0.4f);
    press("pressOption");
    run(0.4f);
    // The logout button stands for the settings as a whole.
    EXPECT_TRUE(engine::findSelector("pressLogout"));
}

// If the player's level is too low, a button tells him which one he needs.
TEST_F(HudButtons, ThatNeedAHigherLevelSaySo) {
    // The fixture's player has level 30, so a needed level of 10 lets him in and 31 doesn't.
    change("79,10\n");
    press("pressOther");
    run(0.4f);
    change("79,31\n");
    ui->updateMainUI();
    EXPECT_FALSE(engine::findSelector("pressWishPool"));
    change("79,10\n");
    // Unlike change(), this doesn't update the HUD. The button is still on screen from when 10 was
    // enough, while the tables already say 31, so the press itself has to check the level.
    tables.change({{"Parameter", "iID,iValue\n79,31\n"}});
    load();
    press("pressWishPool");
    run(0.5f);
    EXPECT_NE(frontWindow(), DialogType::WishlistMineDialog);
    EXPECT_TRUE(engine::findText("level 31"));
}

TEST_F(HudButtons, SwitchTheView) {
    press("pressFlat");
    EXPECT_TRUE(MapItemMgr::getInstance()->GetIsFlat());
    // The two buttons take turns: only the one that leads to the other view can be found.
    EXPECT_FALSE(engine::findSelector("pressFlat"));
    press("pressNormal");
    EXPECT_FALSE(MapItemMgr::getInstance()->GetIsFlat());
    EXPECT_TRUE(engine::findSelector("pressFlat"));
}

// The port's button opens the dock first if new ships or parts have arrived there.
TEST_F(HudButtons, PortShowsNewShipsFirst) {
    hear({"EVENT_CLICK_BTN_SAIL"});
    press("pressTraffic");
    // Closes the window again after noting its type, so that the next press starts with nothing in
    // front. The menu was opened once and has to stay open for all three presses.
    const auto opened = [this] {
        press("pressPort");
        const DialogType type = frontWindow();
        startAfresh();
        return type;
    };
    SailMgr::getInstance()->setShipPartUpdate(true);
    EXPECT_EQ(opened(), DialogType::DockPartDialog);
    SailMgr::getInstance()->setShipUpdate(true);
    EXPECT_EQ(opened(), DialogType::DockDialog);
    // The two detours to the dock don't tell the event. Only the third press, which opens the port
    // itself, does.
    EXPECT_TRUE(events.empty());
    // The test never clears the two flags, so reaching the port also shows that the earlier
    // presses did.
    EXPECT_EQ(opened(), DialogType::PortDialog) << "he has seen them";
    EXPECT_EQ(events.size(), 1u);
}

TEST_F(HudButtons, MallDependsOnThePlayersMalls) {
    // A reference, so that the changes below reach the manager's own list.
    auto& malls = MallDataMgr::getInstance()->getOpenedMallVec();
    hear({"NO_OPEN_MALL", "CLICK_MALL_BTN"});
    engine::Node* town = LayerManager::getInstance()->getSceneLayer();  // where the tip appears
    scene->addChild(town);
    const auto pressMall = [&] {
        closeAll();
        press("pressOther");
        run(0.4f);
        press("pressMall");
    };
    using Events = std::vector<std::string>;

    malls.clear();
    pressMall();
    // The 16 and the 30 are the level and the map size that the fixture's Mall table demands for
    // mall 1. Each condition has its own line in the tip.
    EXPECT_TRUE(engine::findText(gameText(387, {16}) + "\n" + gameText(400, {30}) + "\n" + gameText(432)));
    EXPECT_EQ(events, Events{"NO_OPEN_MALL"});

    malls.resize(1);
    malls[0].bMallID = 1;
    // A mall with build time left can't be entered yet: there is a tip, but neither of the two
    // events.
    malls[0].dwLeftBuildTime = 60;
    pressMall();
    EXPECT_TRUE(engine::findText(gameText(429)));
    EXPECT_EQ(events, Events{});

    malls[0].dwLeftBuildTime = 0;
    pressMall();
    // Hides the progress left by the request, then reads from that request which mall was asked
    // for.
    const auto entered = [] {
        ProgressManager::GetInstance()->HideProgress();
        return sent<PelkoProtocol::Mall_Request>().stParam.stMallFetchReq.bMallID;
    };
    EXPECT_EQ(entered(), 1);
    EXPECT_EQ(events, Events{"CLICK_MALL_BTN"});

    malls.resize(2);
    malls[1].bMallID = 2;
    // With several malls, the one visited last is entered. It is the second in the list here, so
    // simply taking the first would give 1 and fail.
    MallDataMgr::getInstance()->getMallData()->setLastMyMallID(2);
    pressMall();
    EXPECT_EQ(entered(), 2);
    // The list and the layer are shared with other tests, so the one is left empty and the other
    // without a parent.
    malls.clear();
    town->removeFromParent(false);
}
