/*
 * Plays the town's dancing stage through the client while a test server answers it. The tests
 * press selectors, read the texts on screen and wait with until for state that the server sends
 * back, and they change the server's side directly through town.change. The fixture brings the
 * player into his own town. From there visit puts another person's stage on screen and goHome
 * brings his own back, so a check on the item always concerns the town shown last. The two tests
 * at the end load parameter tables of their own, and the last of them calculates rewards without a
 * server.
 */
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/StageItem.h"
#include "Classes/funcmodules/MapItemModule/dialog/BigStageDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/BigStageStrangersDialog.h"
#include "Classes/funcmodules/MapItemModule/image/StageMapitemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "platform/PlatformBridge.h"
#include "protocol/town/Dancing.records.h"
#include "server/Attributes.h"
#include "server/People.h"
#include "server/Stage.h"
#include "tests/support/ServedGame.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;

// Friends like to dance on a new player's stage. Ana's is free, and Tom's opens to the number 12.
struct DancingStage : ServedGame {
    DancingStage() {
        enterTown();
        untilStageOf(UserData::g_UserId);
    }
    // The item may be missing or still belong to the town shown before, so both are checked before
    // a test may use it. The other helpers read GetStageItem() without a null check and rely on
    // this wait.
    void untilStageOf(uint64_t owner) {
        until([=, this] { return stage->GetStageItem() && stage->GetStageItem()->getOwnerUid() == owner; });
        run(1);
    }
    // HasANumberThatItsOwnerChooses runs for the same 40 to show that nobody comes to a locked
    // stage. Change the two together.
    void untilSomebodyDances() {
        until([this] { return stage->IsDancingInStage(); }, 40);
    }
    // A dance takes 60 seconds, so 70 covers a whole one that has just begun.
    void untilDanceIsOver() {
        until([this] { return stage->GetStageItem()->getStatus() == STAGE_DONE; }, 70);
    }
    // What a test sees after this has outlived the session. The pointers in stage and data are
    // used on across the logout, so both managers have to stay the same objects.
    void logInAnew() {
        Game::getInstance()->logoutKondel();
        run(1);
        Ovo_LumoLogin();
        until([] { return LoginMgr::GetInstance()->isTownShown(); });
        untilStageOf(UserData::g_UserId);
    }
    // The first time, something tells about dancing.
    void openOwnStage() {
        stage->GetStageItem()->onClick();
        run(0.5f);
        // Only a window that offers pressStart gets the press, so the same helper serves the first
        // opening and all later ones.
        if (engine::findSelector("pressStart")) press("pressStart");
        run(0.5f);
    }
    static uint64_t uidOf(const char* person) { return server::personWithOpenId(person)->uid; }

    // A town with nothing but its stage.
    void show(uint64_t owner, const StageInfo& info) {
        const bool isVisit = owner != UserData::g_UserId;
        // The current uid tells whose town is on screen, and answers about a stage are judged by
        // it. It is set before the stage's data and the map follow.
        data->setCurrentUid(owner);
        data->getCityData()->updateStageInfo(&info, isVisit);
        // The empty lists leave the stage as the only thing on the map. A visit passes the owner's
        // uid, the player's own town passes 0.
        MapItemMgr::getInstance()->InitMapData({}, {}, {}, isVisit ? owner : 0, 0);
        untilStageOf(owner);
    }
    void visit(const char* person) {
        StageInfo info;
        // The visit is made on the server itself, without a request from the client. The callback
        // fills info by reference and show reads it on the next line, so change has to run the
        // callback before it returns.
        town.change([&](server::Call& call) { info = server::visitStage(call, uidOf(person)); });
        show(uidOf(person), info);
        stage->ShowStageStrangersDialog();
        run(0.5f);
    }
    void goHome() {
        stage->CloseAllDialogs();
        // The server tells the player's own stage again, and the second that follows lets this
        // arrive before getStageInfo(false) is read.
        town.change([](server::Call& call) { server::tellStage(call); });
        run(1);
        // The copy keeps updateStageInfo from getting a pointer to the very record that it is
        // about to update.
        show(UserData::g_UserId, StageInfo(data->getCityData()->getStageInfo(false)));
    }

    int gold() const { return data->getUserData()->getGoldCoin(); }
    uint64_t dancer() const { return stage->GetStageItem()->getDancingInfo().ullDancerUid; }

    StageItemMgr* const stage = StageItemMgr::getInstance();
    DataManager* const data = DataManager::getInstance();
};

TEST_F(DancingStage, PaysItsOwnerForAGuestsDance) {
    openOwnStage();
    EXPECT_TRUE(shows("btnSetPassword"));
    EXPECT_FALSE(shows("tfProfitHope"));
    untilSomebodyDances();
    // The open window tells who came.
    until([this] { return text("playerName2") == server::personWithUid(dancer())->name; });
    int expected = std::stoi(text("tfProfitHope"));
    EXPECT_GT(expected, 0);
    const std::string atFirst = text("tfProfitCurrent");
    // This takes the dance past 30 of its 60 seconds, which is three of six paid steps. Kicking
    // the guest off then brings half of the hoped profit, rounded down.
    run(31);
    EXPECT_EQ(text("tfProfitCurrent"), atFirst);

    int before = gold();
    press("pressKickOff");
    run(1);
    EXPECT_EQ(gold(), before + expected / 2);
    // Taken again after the first payment, so that the last gold check counts the second dance
    // alone.
    before = gold();
    EXPECT_FALSE(stage->GetBigStageDialog()->isShowing());
    EXPECT_EQ(stage->GetStageItem()->getStatus(), STAGE_EMPTY);

    setTime(engine::Clock::seconds() + 1800);  // until the next guest
    untilSomebodyDances();
    openOwnStage();
    // Read again because another guest may promise another profit.
    expected = std::stoi(text("tfProfitHope"));
    untilDanceIsOver();
    run(1);
    EXPECT_EQ(std::stoi(text("tfProfitEnd")), expected);
    logInAnew();
    EXPECT_EQ(stage->GetStageItem()->getStatus(), STAGE_DONE) << "he waits to be paid for";
    openOwnStage();
    press("pressGet");
    run(1);
    // Exactly one full payment: gold given at the end of the dance and once more at pressGet would
    // show here as too much.
    EXPECT_EQ(gold(), before + expected);
    EXPECT_EQ(stage->GetStageItem()->getStatus(), STAGE_EMPTY);
}

TEST_F(DancingStage, HasANumberThatItsOwnerChooses) {
    openOwnStage();
    press("pressPassword");
    run(0.5f);
    press("press1");
    press("press2");
    press("pressOk");
    run(1);
    EXPECT_EQ(text("tfPassword"), "12");
    logInAnew();
    // The number has come back from the server after the new login. Here 12 is a plain integer,
    // and 0 stands for a stage without a number.
    EXPECT_EQ(stage->GetStageItem()->getPassword(), 12);
    run(40);
    EXPECT_FALSE(stage->IsDancingInStage()) << "nobody knows it";
    openOwnStage();
    press("pressCancelPassword");
    run(1);
    EXPECT_FALSE(shows("tfPassword"));
    EXPECT_EQ(stage->GetStageItem()->getPassword(), 0);
    untilSomebodyDances();
}

TEST_F(DancingStage, LetsAVisitorEarnGold) {
    const int before = gold();
    visit("ana");
    // Three dances are there at the start. This test begins two of them, which leaves the 1 that
    // its last line expects.
    EXPECT_EQ(text("tfTimes"), "3");
    press("pressStartDance");
    until([this] { return stage->IsDancingInStage(); });
    EXPECT_FALSE(stage->GetBigStageStrangersDialog()->isShowing());
    stage->ShowStageStrangersDialog();
    run(20);
    // Quitting has to be confirmed, hence the pressOk after it. The 20 seconds danced make two
    // full steps of ten.
    press("pressQuit");
    run(0.5f);
    press("pressOk");
    run(1);
    const int half = gold() - before;
    EXPECT_EQ(half, stage->GetStageReward(20, 0, true)) << "for the time danced";
    EXPECT_EQ(stage->GetStageItem()->getStatus(), STAGE_EMPTY);

    // A whole dance goes on while the player is at home, or not even there.
    stage->ShowStageStrangersDialog();
    run(0.5f);
    press("pressStartDance");
    until([this] { return stage->IsDancingInStage(); });
    goHome();
    openOwnStage();
    press("pressLabel2");
    run(1);
    const int whole = std::stoi(text("tfProfitHope"));
    EXPECT_EQ(whole, stage->GetStageReward(60, 0, true));
    EXPECT_TRUE(shows("dancerAvatarHolder"));
    press("pressLabel1");
    run(1);
    // With the server silent, the second label's request stays unanswered, and the window must not
    // go on showing the dancer from the earlier answer.
    town.provoke(server::Fault::silence);
    press("pressLabel2");
    run(1);
    EXPECT_TRUE(shows("tfTimes"));
    EXPECT_FALSE(shows("dancerAvatarHolder")) << "before the answer, nobody knows with whom he dances now";
    // The fault has to go first, or the login would wait for answers that don't come.
    town.provoke(server::Fault::none);
    logInAnew();
    // Part of the dance is over already, so 60 seconds surely reach its end. The dancer's gold
    // then arrives without any button, unlike the owner's.
    run(60);
    EXPECT_EQ(gold(), before + half + whole);
    openOwnStage();
    press("pressLabel2");
    run(1);
    EXPECT_EQ(text("tfTimes"), "1");
}

TEST_F(DancingStage, IsFreeAgainForWhoStays) {
    visit("ana");
    press("pressStartDance");
    until([this] { return stage->IsDancingInStage(); });
    untilDanceIsOver();
    stage->ShowStageStrangersDialog();
    // The stage goes from done to empty without a press by the visitor. His window stays open
    // meanwhile and must offer the start again.
    until([this] { return stage->GetStageItem()->getStatus() == STAGE_EMPTY; }, 15);
    run(0.5f);
    press("pressStartDance");
    until([this] { return stage->IsDancingInStage(); });
}

// Ana collects when he has long been at home.
TEST_F(DancingStage, KeepsItsGuestWhenAFriendsIsFree) {
    visit("ana");
    press("pressStartDance");
    until([this] { return stage->IsDancingInStage(); });
    goHome();
    untilSomebodyDances();
    // The number is set while the guest is dancing. It must not send him away.
    stage->SendSetDancingPasswordRequest(12);
    const uint64_t guest = dancer();
    // Long enough for the player's own dance at Ana's to end and be cleared there. That news must
    // empty neither the guest's place nor the number here.
    run(70);
    EXPECT_EQ(dancer(), guest);
    EXPECT_EQ(stage->GetStageItem()->getPassword(), 12);
}

TEST_F(DancingStage, OpensToItsNumberOnly) {
    visit("tom");
    const auto dance = [this](std::initializer_list<const char*> keys) {
        press("pressStartDance");
        run(0.5f);
        for (const char* key : keys) press(key);
        press("pressOk");
        run(1);
    };
    // The keys give 11 where 12 is wanted. A refused number costs no dance, so the count stays at
    // 3 and falls to 2 only with the right one.
    dance({"press1", "press1"});
    EXPECT_TRUE(engine::findText("That isn't the right code."));
    EXPECT_FALSE(stage->IsDancingInStage());
    EXPECT_EQ(data->getUserData()->getDanceTimes(), 3);
    press("pressOk");
    run(0.5f);
    dance({"press1", "press2"});
    EXPECT_TRUE(stage->IsDancingInStage());
    EXPECT_EQ(data->getUserData()->getDanceTimes(), 2);
}

TEST_F(DancingStage, SellsMoreDancesThanTheDayHas) {
    town.change([](server::Call& call) {
        // The function adds, so the present amount is subtracted to end at exactly 2. With 7
        // diamonds this adds -5. Each of the two purchases below takes one.
        addToAttribute(call, server::diamonds, 1 + 1 - attribute(call.player, server::diamonds));
    });
    visit("ana");
    for (const char* left : {"4", "5"}) {
        press("pressAddTimes");
        run(0.5f);
        press("pressOk");
        run(1);
        EXPECT_EQ(text("tfTimes"), left);
    }
    EXPECT_EQ(data->getUserData()->getDiamond(), 0);
    press("pressClose");  // a reward for what he has spent
    run(0.5f);
    press("pressAddTimes");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(30))) << "too few diamonds";
    press("pressOk");
    run(0.5f);

    // With no dance left, the price is asked and he dances at once.
    data->getUserData()->setDanceTimes(0);
    town.change([](server::Call& call) { addToAttribute(call, server::diamonds, 1); });
    run(0.5f);
    press("pressStartDance");
    run(0.5f);
    press("pressOk");
    until([this] { return stage->IsDancingInStage(); });
    EXPECT_EQ(data->getUserData()->getDiamond(), 0);
    stage->ShowStageStrangersDialog();
    run(0.5f);
    EXPECT_FALSE(shows("btnAddTimes"));
}

TEST_F(DancingStage, GoesOnWhenTheLineBreaks) {
    untilSomebodyDances();
    const uint64_t guest = dancer();
    openOwnStage();
    run(10);
    // The fault needs a request to strike, and setting a number is just a handy one.
    town.provoke(server::Fault::reset);
    stage->SendSetDancingPasswordRequest(12);
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    run(5);
    EXPECT_FALSE(stage->GetBigStageDialog()->isShowing());
    const DancingInfo& dance = stage->GetStageItem()->getDancingInfo();
    EXPECT_EQ(dance.ullDancerUid, guest);
    // The dance went on while the line was down: 10 seconds before the break and 5 after it are
    // the least that can have passed.
    EXPECT_GE(dance.dwPassTime, 15u);
    EXPECT_EQ(dance.dwPassTime + dance.dwRemainTime, 60u);
    untilDanceIsOver();
}

// An answer about the stage of a town that the player has left must not change the one on screen.
TEST_F(DancingStage, IsNotTouchedByAnswersForAnother) {
    visit("ana");
    stage->beginDance(0);
    // Nothing runs between the request and this line, so the answer finds another current uid.
    data->setCurrentUid(UserData::g_UserId);
    run(1);
    EXPECT_FALSE(stage->IsDancingInStage()) << "the answer came when the player had left";
    goHome();
    EXPECT_FALSE(stage->IsDancingInStage());
    // The count belongs to the player and not to a stage, so it falls although the answer about
    // the stage was dropped.
    EXPECT_EQ(data->getUserData()->getDanceTimes(), 2);

    visit("ana");
    EXPECT_TRUE(stage->IsDancingInStage());
    stage->CloseAllDialogs();
    // The number is for the player's own stage even while Ana's is on screen. Hers stays at 0, and
    // 77 shows once he is home.
    stage->SendSetDancingPasswordRequest(77);
    run(1);
    EXPECT_EQ(stage->GetStageItem()->getPassword(), 0);
    goHome();
    EXPECT_EQ(stage->GetStageItem()->getPassword(), 77);

    visit("ana");
    stage->CloseAllDialogs();
    stage->SendLeaveDancingRequest();
    // This calls show and not goHome, which would run for a second first. The answer about leaving
    // would then arrive while Ana's stage is still shown.
    show(UserData::g_UserId, StageInfo(data->getCityData()->getStageInfo(false)));
    EXPECT_EQ(stage->GetStageItem()->getPassword(), 77);
}

TEST_F(DancingStage, StandsBelowTheTown) {
    const auto* image = stage->GetStageItem()->getItemImage();
    ASSERT_TRUE(image->parent());
    const engine::Size size = stage->GetStageItem()->getTileSize();
    const auto expected = [&] {
        // The place depends on the stage's size. A size of 3 by 3 would put it 8 and 7 tiles from
        // the scale's bottom tile.
        return MapMgr::GetInstance()->getScaleBottomTile() + engine::Point{size.width + 5, size.height + 4};
    };
    EXPECT_EQ(stage->GetStageItem()->getTilePos(), expected());
    MapItemMgr::getInstance()->setFlat(true);
    EXPECT_FALSE(image->visible());
    MapItemMgr::getInstance()->setFlat(false);
    EXPECT_TRUE(image->visible());
}

// The stage is in the town from level 3 on, and the player may dance there from level 5 on.
TEST_F(DancingStage, ComesWithThePlayersLevel) {
    TestTables tables;
    tables.change({{"Parameter", "iID,iValue\n144,3\n105,5\n"}});
    config<SysParaConfigData>().Load();
    const auto reach = [this](int level) {
        data->updateUserData(BASEINFO_TYPE_LEVEL, level);
        run(0.5f);
    };
    const auto isOnMap = [this] { return stage->GetStageItem()->getItemImage()->parent() != nullptr; };
    // The town is loaded again so that the stage is judged by the new table. After that, level
    // changes alone must bring it onto the map.
    stage->townLoaded(0);
    EXPECT_FALSE(isOnMap());
    reach(2);
    EXPECT_FALSE(isOnMap());
    reach(3);
    EXPECT_TRUE(isOnMap());
    openOwnStage();
    EXPECT_TRUE(engine::findText(gameText(256, {5})));
    press("pressOk");
    run(0.5f);
    reach(5);
    stage->GetStageItem()->onClick();
    EXPECT_TRUE(stage->GetBigStageDialog()->isShowing());

    // With 106 at 0 the stage stays off the map, although the player has reached level 5 by now.
    tables.change({{"Parameter", "iID,iValue\n106,0\n"}});
    config<SysParaConfigData>().Load();
    stage->townLoaded(0);
    EXPECT_FALSE(isOnMap());
}

// A dance earns gold for each 10 seconds. When it is over, the stage's owner gets half as much.
TEST(DanceIncome, GrowsInSteps) {
    TestTables tables;
    const auto set = [&](const char* cells) {
        tables.change({{"Parameter", std::string("iID,iValue\n") + cells}});
        config<SysParaConfigData>().Load();
    };
    set("96,100\n100,5\n101,100\n102,10\n103,50\n");
    // 59 seconds make five full steps and 50 gold. 60 seconds make 60 gold, and a charm of 6 at 5
    // percent each adds 30 percent, which gives 78. With isRunning false, half of that is left,
    // 39. In the last case the steps alone would give 4,000,000,000 gold, so the result stops at
    // the largest int.
    constexpr struct {
        uint32_t seconds, charm;
        bool isRunning;
        int gold;
    } cases[] = {{9, 0, true, 0},   {10, 0, true, 10},  {59, 0, true, 50},
                 {60, 6, true, 78}, {60, 6, false, 39}, {4'000'000'000, 4'000'000'000, true, 2'147'483'647}};
    for (const auto& [seconds, charm, isRunning, gold] : cases) {
        EXPECT_EQ(StageItemMgr::GetStageReward(seconds, charm, isRunning), gold) << seconds;
    }
    // A zero in either of these parameters means no gold at all, whatever the time danced.
    for (const char* missing : {"96,0\n", "96,100\n102,0\n"}) {
        set(missing);
        EXPECT_EQ(StageItemMgr::GetStageReward(60, 0, true), 0);
    }
}
