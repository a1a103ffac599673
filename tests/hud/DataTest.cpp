/*
 * Changes what the player has and checks that the HUD's counters, bars, icons and animations
 * follow. Changes arrive as attributes through set(), as server messages through answer(), as
 * events through fire() or as direct calls, and run() lets the time pass that timers and
 * animations need. Some tests take the HUD out and bring it back, since it must not show things
 * meanwhile but has to be right on its return. Lists and counts in shared managers are emptied
 * again at the end.
 */
#include <filesystem>

#include "Classes/funcmodules/FriendsModule/Friends.records.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/MapItemModule/DropItem.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "engine/core/Events.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/device/Sound.h"
#include "engine/ui/LayoutReader.h"
#include "tests/hud/HudFixture.h"

using namespace PelkoProtocol;
using Events = std::vector<std::string>;

// The HUD follows what the player has.
struct HudData : HudFixture {
    float experienceWidth() { return engine::findNode("expBarBg")->contentSize().width; }
};

TEST_F(HudData, CountsWhatThePlayerHas) {
    set({{1, 123456}, {2, 7}, {3, 88}, {4, 9}, {6, 12}, {7, 4321}});
    EXPECT_EQ(text("goldCoin"), "123456");
    EXPECT_EQ(text("greenPoint"), "7");
    EXPECT_EQ(text("charmValue"), "88");
    EXPECT_EQ(text("diamond"), "9");
    EXPECT_EQ(text("roleLevel"), "12");
    EXPECT_EQ(text("prosperity"), "4321");

    EXPECT_EQ(ui->getBtnPosByID(5), ui->getExpPos());
    EXPECT_NE(ui->getBtnPosByID(4), engine::Point{});
    // An id without a place of its own gives the zero point and no error.
    EXPECT_EQ(ui->getBtnPosByID(6), engine::Point{});
}

TEST_F(HudData, ShowsANewTitleAtOnce) {
    const auto know = [this](uint8_t place) {
        AppFriendInfo_Response snapshots{.bCommand = APPFRIEND_SNAPSHOTS};
        auto& list = snapshots.stAppFriendInfoRspParam.stFriendSnapInfoRspParam;
        // The index is the old count and the increment makes it the new one: the own entry goes to
        // 0 and the list then counts 1.
        list.astPlayerSnapInfo[list.wNumber++] = {
            .ullUid = ownUid, .bGender = PERSON_GENDER_MALE, .bCommunityRank = place};
        answer(snapshots);
    };
    know(0);
    ui->updateImage();
    EXPECT_FALSE(shows("iconCommintyBoy1"));
    UpdateSnapInfo_Notify notice{.wNumber = 1};
    notice.uid[0] = ownUid;
    answer(notice);
    // There is no updateImage() this time: the icon has to follow from the answer alone.
    know(1);
    EXPECT_TRUE(shows("iconCommintyBoy1"));
}

// The last level's bar can hardly be filled. A level that the table lacks has an empty bar.
TEST_F(HudData, ExperienceFillsItsBar) {
    set({{6, 5}, {5, 0}});
    EXPECT_FLOAT_EQ(experienceWidth(), 0);
    set({{5, 1000000000}});
    // Level 5 needs 2000000000 in the fixture's table, so 1000000000 is half and fills 85 of 170.
    // Multiplying such numbers by the width in 32-bit integers would overflow.
    EXPECT_FLOAT_EQ(experienceWidth(), 85);
    set({{5, 2100000000}});
    // More than the level needs must not push the bar over its edge: 1.05 times 170 would be
    // 178.5, but it stops at 170.
    EXPECT_FLOAT_EQ(experienceWidth(), 170);
    set({{6, 9999}});
    // The experience is still 2100000000, but level 9999 has no row to measure it against.
    EXPECT_FLOAT_EQ(experienceWidth(), 0);
}

TEST_F(HudData, MarksWhatIsNew) {
    hud->setNewVisible(MAINUI_BUTTON_BAG, true);
    hud->setNewVisible(MAINUI_BUTTON_GARAGE, true);
    // The bag lies in a menu, so the menu's own button has to carry the mark as well.
    EXPECT_TRUE(shows("iconOtherNew"));
    EXPECT_TRUE(shows("iconTrafficNew")) << "our garage lies in that menu";
    hud->setNewVisible(MAINUI_BUTTON_BAG, false);
    EXPECT_FALSE(shows("iconOtherNew"));
    hud->setNewVisible(MAINUI_BUTTON_GARAGE, false);
    EXPECT_FALSE(shows("iconTrafficNew"));
    hud->setNewVisible(MAINUI_BUTTON_PORT, true);
    EXPECT_FALSE(shows("iconPortNew"));

    fire("eventguildnotice", true);
    EXPECT_TRUE(shows("iconGuildNew"));
    // Without a value the event changes nothing, and the mark stays as it was.
    fire("eventguildnotice");
    EXPECT_TRUE(shows("iconGuildNew"));
    fire("eventguildnotice", false);
    EXPECT_FALSE(shows("iconGuildNew"));
    hud->leave();
    fire("eventguildnotice", true);
    hud->enter();
    run(0.5f);
    EXPECT_TRUE(shows("iconGuildNew")) << "it came while he was at a friend's";
    fire("eventguildnotice", false);
    user->setMessageBoardNew(3);
    set({{1, 5}});
    EXPECT_TRUE(shows("iconMessageNew"));
    user->setMessageBoardNew(0);
}

TEST_F(HudData, PointsAtANewOrderThatIsReadyBeforeTheLastOnesBubbleHasGone) {
    // The bubble is called back 0.2 seconds after it was sent away. The second that follows is
    // there for a late end of the first farewell, which must not hide the new bubble.
    for (const bool show : {true, false, true}) {
        ui->showContractTip(show);
        run(0.2f);
    }
    run(1);
    EXPECT_TRUE(shows("bubble"));
    ui->showContractTip(false);
    run(1);
    EXPECT_FALSE(shows("bubble"));
}

// Each window has a currency bar of its own. When the window is gone, the bar must not be updated any more.
TEST_F(HudData, CountsOnlyWhereItShows) {
    // Without this, the HUD's own counter would have the same node name as the one in the bar.
    hud->leave();
    // This reference keeps the bar alive when its window is gone, so that it can be looked at
    // afterwards.
    const engine::Ref bar = MoneyUI::create();
    engine::Ref window = engine::Node::create();
    scene->addChild(window);
    bar->showUI(window);
    set({{1, 2000}});
    EXPECT_EQ(text("goldCoin"), "2000");
    window->removeFromParent();
    window = nullptr;
    run(0.1f);
    set({{1, 3000}});
    // Back on the scene but not through showUI(), the bar still has the old 2000, which shows that
    // the change to 3000 didn't reach it.
    scene->addChild(bar);
    EXPECT_EQ(text("goldCoin"), "2000");
    // A node can have only one parent, so the bar leaves the scene before showUI() puts it there.
    bar->removeFromParent();

    bar->showUI(scene);
    EXPECT_EQ(text("goldCoin"), "3000");
    bar->show(false);
}

TEST_F(HudData, OffersShowWhileTheyRun) {
    change("306,1\n307,4\n");
    auto& offers = QuestMgr::GetInstance()->getDiscountList();
    offers.bNumber = 1;
    // The offer ends 10 seconds from now and the test lets 12 pass. The button is checked after
    // another ResetQuestLayerPos(), which compares the end with the clock again.
    offers.astTaskList[0].iRestSecs = static_cast<int32_t>(engine::Clock::seconds()) + 10;
    ui->ResetQuestLayerPos();
    EXPECT_TRUE(shows("btnReward"));
    run(12);
    ui->ResetQuestLayerPos();
    EXPECT_FALSE(shows("btnReward"));
    offers.bNumber = 0;
}

TEST_F(HudData, SuperMayorsTimeRunsOut) {
    // The end lies 3 seconds after this time: after 1.2 seconds the group still shows, after 5.2
    // it is gone.
    data->setServerTime(1'700'000'000);
    set({{BASEINFO_TYPE_SUPERMAYOR, 1'700'000'003}});
    hud->enterSpeForSwitchScene();
    fire("systemtimecomplete");
    run(1.2f);
    EXPECT_TRUE(shows("superMajorGroup"));
    run(4);
    EXPECT_FALSE(shows("superMajorGroup"));
    hud->leaveForSceneSwitch();
}

// Gold and goods that the player gains fly to their place in the HUD. Each kind has its own sound there.
TEST_F(HudData, GainsArrive) {
    const auto arrive = [&](int id) {
        // The first call empties the record, so the second returns only the sounds of this gain.
        engine::Sound::get().takeRecord();
        fire("dropMaterial", DropItem::create(id, 3));
        return engine::Sound::get().takeRecord();
    };
    EXPECT_EQ(arrive(1), Events{"effect sound/MoneyCollide.mp3"});
    run(0.6f);
    const engine::Node* const gain = engine::findNode("balloon");
    const engine::Node* const counter = engine::findNode("goldCoin");
    // The balloon must not cover the counter: its place plus half its height has to stay short of
    // the counter's. At 500 with a height of 40, its edge is at 520.
    EXPECT_LT(hud::placeOf(gain).y + gain->contentSize().height / 2, hud::placeOf(counter).y);
    // A gain with id 4 makes no sound.
    EXPECT_EQ(arrive(4), Events{});
    engine::Node* const storage = engine::findNode("btnStorage");
    EXPECT_EQ(arrive(100001), Events{"effect sound/ItemCollide.mp3"});
    run(0.1f);
    // The button shrinks briefly when the goods arrive and must come back to exactly 1, or
    // repeated gains would leave it smaller.
    EXPECT_LT(storage->scaleX(), 1);
    run(0.3f);
    EXPECT_FLOAT_EQ(storage->scaleX(), 1);
    // The event may come without an item, and the HUD has to live through it.
    fire("dropMaterial");
}

// A resource update may bring another layout. What it lacks is in the log, and doesn't show.
TEST_F(HudData, GoesWithoutTheNodesOfItsLayout) {
    // Announced beforehand, because the folder used below holds nothing but MainUI.ccbi.
    engine::allowMissing("layout: UI/styles/");
    engine::allowMissing("layout: UI/MainUI/menuEntry");
    auto& files = engine::Files::get();
    const auto paths = files.searchPaths();
    const auto lookIn = [&](std::vector<std::string> folders) {
        // Paths and layouts found earlier are remembered, so both have to be forgotten before a
        // change of folders takes effect.
        files.setSearchPaths(std::move(folders));
        files.forgetPaths();
        engine::LayoutReader::forgetFiles();
    };
    std::filesystem::create_directories(folder + "UI/MainUI");
    // The layout has a btnShop, but as a plain layer. A node of the wrong kind is reported as
    // lacking, just like one that isn't there.
    files.write(folder + "UI/MainUI/MainUI.ccbi",
                R"(<layout class="MainUILayer"><layer name="btnShop"/></layout>)");
    lookIn({folder});
    const engine::Ref<MainUI> bare = MainUI::create();
    // Only the creation above reads the poor layout; everything later finds the usual files.
    lookIn(paths);
    EXPECT_TRUE(logged("MainUILayer lacks \"prosperity\""));
    EXPECT_TRUE(logged("MainUILayer lacks \"btnShop\""));

    scene->addChild(bare);
    bare->updateImage();
    bare->updateMainUI();
    bare->updateVipLevel(3);
    bare->ShowUI(true);
    // Covers both ends of the range and relies on the button types being numbered without gaps.
    for (int type = MAINUI_BUTTON_LOTTERY; type <= MAINUI_BUTTON_EXCHANGE; ++type) {
        bare->setNewVisible(static_cast<MAINUI_BUTTON_TYPE>(type), true);
    }
    bare->SetMailNew(true);
    bare->ShowRewardNewBtn(true);
    bare->updataDisplayEntery();
    bare->updateTrafficInfo();
    bare->openTimerForSuperMayor();
    bare->showContractTip(true);
    bare->floatTips(BASEINFO_TYPE_GOLD, 5);
    bare->playShrinkEffect();
    bare->_updateOtherButton();
    // Lets the timers and animations started above run on the missing nodes too.
    run(1.5f);
    EXPECT_EQ(bare->getStoragePos(), engine::Point{});
    EXPECT_EQ(bare->getBtnPosByID(BASEINFO_TYPE_EXP), engine::Point{});
    bare->removeFromParent();
}

TEST_F(HudData, StaysAtHome) {
    PelkoProtocol::Visitor_Response town;
    town.ullUid = 5;
    hud->leave();
    ui->VisitorFriends(town, "");
    // The player is still at a friend's, so entering must not bring the buttons back.
    hud->enter();
    EXPECT_FALSE(engine::findSelector("pressShop"));
    ui->GoHome();
    hud->enter();
    run(0.5f);
    EXPECT_TRUE(engine::findSelector("pressShop"));
    EXPECT_TRUE(data->isAtHome());
}

// Several levels may come at once, or while the last one is still celebrated.
TEST_F(HudData, CelebratesTheLatestLevel) {
    tables.change({{"RoleLevel", "iLevel,iExp,iBonus\n5,1,5\n6,1,2\n7,1,3\n"}});
    load();
    // Sets the start to level 4, so that the next change passes over the fifth.
    user->updateOneAttr(BASEINFO_TYPE_LEVEL, 4);
    set({{BASEINFO_TYPE_LEVEL, 6}});
    run(0.5f);
    // Going from 4 to 6 shows the bonus of level 6 alone: 2, neither the 5 of the skipped level
    // nor the sum of 7.
    EXPECT_EQ(text("tfDiamond"), "+2");
    EXPECT_FALSE(engine::findText("Cabbage")) << "of the fifth";
    set({{BASEINFO_TYPE_LEVEL, 7}});
    run(0.5f);
    // Level 7 comes half a second into the celebration of level 6 and has to replace its bonus.
    EXPECT_EQ(text("tfDiamond"), "+3");
}
