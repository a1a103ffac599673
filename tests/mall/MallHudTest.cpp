/*
 * Tests what the mall's HUD shows, when its buttons come and go, and which pop-ups and dialogs it
 * opens. The fixture switches to the mall's scene, then takes the HUD's layer over into the test's
 * own scene, where run() moves it on. Tests change the mall's data or fire events as the rest of
 * the game does, let time pass and look at labels and buttons by name. The data, the HUD, the
 * editor and the pop-ups are singletons with state of their own, so the fixture sets them up in a
 * fixed order and clears up after each test.
 */
#include <gmock/gmock.h>

#include <optional>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/LoginModule/view/VersionScrollLayer.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "Classes/funcmodules/WebViewModule/GameLinks.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "Classes/innergame/mall/CommonDialogModule/MallCommonDialogMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/tip/MallLockTips.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Settings.h"
#include "protocol/login/Login.records.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

// In the first mall, which has the second level of prestige.
struct MallHud : PlayerFixture {
    MallHud() {
        ConfigMgr::GetInstance()->LoadConfig();
        // The mall's scene has come, and the test's own takes over what is on screen.
        engine::Settings::get().setInteger("versioninto_20", VersionScrollLayer::major);  // nothing is new there
        // Only after a real switch does the test's scene have to be put back. The first step lets
        // the mall's scene come up, the second one lets the test's scene take over again.
        if (SceneMgr::GetInstance()->SwitchScene(SCENE_MALL)) {
            step();
            engine::Director::get().replaceScene(scene);
            step();
        }
        layers.emplace(scene);
        engine::Node* const hudLayer = LayerManager::getInstance()->getMallMainUILayer();
        // The layer hangs in the mall's scene and has to leave it before another parent can take
        // it.
        hudLayer->removeFromParent(false);
        scene->addChild(hudLayer);
        TimerManager::getInstance()->init(scene, true);
        // The reset has to come before the values below, or it would throw them away.
        malls->ResetModuleData();
        own->setVecMallBuildingInfo({.bMallLevel = 1, .bNumber = 1, .astSimpleMall = {{.bMallID = 1}}});
        own->setMallLevelMySelf(1);
        Mall mall;
        mall.stMallOneBaseInfo = {.bMallID = 1, .bPrestigeLevel = 2, .iPrestigeExp = 20, .iCurrentLuxury = 35};
        mall.bExpandOrder = 1;
        // The mall is filled in before it is asked for and before the HUD appears, so that the
        // first thing the HUD shows are these values.
        own->updateMyMallInfo(mall);
        malls->fetchMyMallInfoRequest(1);
        // Hidden first, so that the switch to OPERATION_MALL brings the HUD up anew and nothing on
        // it is left from an earlier test.
        hud->ShowUI(false);
        edit->SwitchMallState(OPERATION_MALL);
        run(0.5f);
        ProgressManager::GetInstance()->HideProgress();  // nobody answers what it has asked for
    }
    // The managers outlive the fixture, so what is open or waits in them would reach the next
    // test. This body runs before the members are destroyed, so the HUD goes while its layers
    // still exist.
    ~MallHud() override {
        hud->ShowUI(false);
        popUps->ResetModuleData();
        malls->ResetModuleData();
    }
    void setMallLevel(uint8_t level) { own->updateMallCommValue({.bMallLevel = level, .iMallExp = 10}); }
    // Passes a whole record in which only the id and the level are set. The other values, such as
    // the luxury of 35, aren't in it, so a test that looks at them shouldn't call this first.
    void setPrestige(uint8_t level) { own->updateMyMallBaseValue({.bMallID = 1, .bPrestigeLevel = level}); }
    // Ends a greeting as the last customer would. The flag says whether everybody got what they
    // wanted, which decides whether the next greeting follows by itself.
    void greetingEnds(bool allContent) { fire("EVENT_MALL_GREET_END", allContent); }

    // Stays empty until the constructor has brought the test's scene back on screen, as the layers
    // need that scene. A plain member would be made before the switch.
    std::optional<SharedLayers> layers;
    MallDataMgr* const malls = MallDataMgr::getInstance();
    MallData* const own = malls->getMallData();
    MallMainUIMgr* const hud = MallMainUIMgr::GetInstance();
    MallEditorMgr* const edit = MallEditorMgr::GetInstance();
    MallCommonDialogMgr* const popUps = MallCommonDialogMgr::GetInstance();
};

TEST_F(MallHud, FollowsTheMallsValues) {
    EXPECT_EQ(text("tfPresLevel"), "2");
    EXPECT_EQ(text("tfLux"), "35");
    MallCustomerInfo customers;
    customers.iNowCustomerCount = 3;
    customers.iMaxCustomerCount = 20;
    // Two seconds until customers can be welcomed. Until then the HUD shows the time in place of
    // the start button, and after 2.5 seconds the button has to be back without a new message.
    customers.dwLeastWelCustomerTime = 2;
    malls->updateCurCustomerInfo(customers);
    hud->updateCutomerUI();
    EXPECT_EQ(text("tfCustomerNum"), "3/20");
    EXPECT_FALSE(shows("btnStart"));
    EXPECT_EQ(text("tfTime"), "00:00:02");
    run(2.5f);
    EXPECT_TRUE(shows("btnStart"));
}

TEST_F(MallHud, CountsDownToTheNextGreeting) {
    hud->startGreetCount();
    EXPECT_EQ(text("tfCountDown"), "3");
    // The greeting counts as under way from the first second of the countdown, not only when
    // customers come in.
    EXPECT_TRUE(hud->getIsGreeting());
    run(1.2f);
    // An update in the middle of the countdown mustn't start it again or bring back the button:
    // 1.2 of 3 seconds are over, so it says 2.
    hud->updateCutomerUI();
    EXPECT_EQ(text("tfCountDown"), "2");
    EXPECT_FALSE(shows("btnStart"));

    // Nobody comes in while things are moved.
    edit->SwitchMallState(OPERATION_MALL_MOVE);
    // Longer than what was left of the countdown, so a greeting that hadn't been called off would
    // have begun by now.
    run(3);
    EXPECT_FALSE(hud->getIsGreeting());
    edit->SwitchMallState(OPERATION_MALL);
    run(0.5f);
    EXPECT_TRUE(shows("btnStart"));

    // It goes on as long as everybody is content.
    hud->GetMallMainUI()->setContinueBtn(true);
    // Sets the state of a greeting under way by hand, so that its end can be tested without any
    // customers. With one of them discontent, both the greeting and its repetition have to stop.
    hud->setIsGreeting(true);
    greetingEnds(false);
    EXPECT_FALSE(hud->getContinueGreet());
    EXPECT_FALSE(hud->getIsGreeting());

    // Nobody has watched what a fast service took off the shelves.
    hud->setAcceGreet(MALL_SPEED_FAST);
    hud->GetMallMainUI()->setContinueBtn(true);
    greetingEnds(true);
    // All were content and the repetition is on, so the countdown starts again from 3.
    EXPECT_EQ(text("tfCountDown"), "3");
    // The speed is kept in the HUD's manager, which the next test shares, so it is put back.
    hud->setAcceGreet(MALL_SPEED_NORMAL);
}

TEST_F(MallHud, LeavesNothingInOthersMalls) {
    // Three things are left over from the own mall: a tip on a locked place, the flat view and the
    // state for moving things. Entering another mall has to clear all of them.
    MallLockBtnTip::getInstance()->show(4, 500);
    MallMapItemMgr::getInstance()->setFlat(true);
    edit->SwitchMallState(OPERATION_MALL_MOVE);
    run(0.5f);
    ASSERT_TRUE(shows("EditGroup"));
    // A current uid that differs from the player's own one means that he is a guest, and his own
    // plus 1 is sure to differ.
    DataManager::getInstance()->setCurrentUid(UserData::g_UserId +
                                              1);  // the connection was lost, and he came back
    malls->onEnter();
    run(0.5f);
    EXPECT_FALSE(shows("EditGroup"));
    EXPECT_EQ(LayerManager::getInstance()->getOperationStatus(), OPERATION_MALL) << "nothing can be moved";
    EXPECT_FALSE(MallMapItemMgr::getInstance()->GetIsFlat()) << "no button there would change it";
    EXPECT_FALSE(MallLockBtnTip::getInstance()->parent()) << "it would sell room in the own mall";
    // Put back by the test, as the fixture's destructor doesn't touch it. It also makes the second
    // entry below one into his own mall.
    DataManager::getInstance()->setCurrentUid(UserData::g_UserId);
    hud->setIsGreeting(true);  // a slow answer has brought him here while customers came in elsewhere
    malls->onEnter();
    EXPECT_FALSE(hud->getIsGreeting()) << "nobody could ever leave";
}

// The player left the mall with the HUD's menu open, which takes the place of the other buttons.
TEST_F(MallHud, ComesBackWithAllItsButtons) {
    press("pressOther");
    run(0.5f);
    ASSERT_FALSE(shows("btnStart"));
    // Entering again has to close the menu, or the buttons it covers would stay hidden.
    hud->entry();
    run(0.5f);
    EXPECT_TRUE(shows("btnStart"));
    EXPECT_FALSE(shows("subMenuBg"));
}

TEST_F(MallHud, GivesItsPlaceToTheEditBar) {
    // Placing something from the shop and moving what is there have bars of their own, and either
    // hides the usual buttons.
    edit->SwitchMallState(OPERATION_MALL_PLACE_FROM_SHOP);
    run(0.5f);
    EXPECT_FALSE(shows("btnShop"));
    EXPECT_TRUE(shows("storeGroup"));
    edit->SwitchMallState(OPERATION_MALL_MOVE);
    run(0.5f);
    EXPECT_TRUE(shows("EditGroup"));
    // A value that the editor doesn't know must leave the state as it is.
    edit->SwitchMallState(static_cast<EnumOperationStatus>(15));
    EXPECT_EQ(LayerManager::getInstance()->getOperationStatus(), OPERATION_MALL_MOVE);

    // Things stand around the entrance, so that nobody gets in.
    MallMapMgr* const map = MallMapMgr::GetInstance();
    map->initMapData(1, 1);
    map->SetGridFlag(MALL_TILE_TAKEN, {26, 16}, 12, 1);
    // Makes sure that the way is really cut, or the check below would say nothing about saving.
    // Saving then has to be refused with an alert, which goes away by itself within 1.2 seconds.
    ASSERT_FALSE(map->FindPath());
    press("pressSave");
    EXPECT_TRUE(shows("tipAlert"));
    run(1.2f);
    EXPECT_FALSE(shows("tipAlert"));
}

TEST_F(MallHud, TellsOfNewLevelsOneByOne) {
    // Closes the pop-up in front and waits for the next one. They come one at a time and in a
    // fixed order: the level, then its new goods, then the news of another mall.
    const auto next = [this] {
        press("pressClose");
        run(0.6f);
    };
    setMallLevel(2);
    run(0.5f);
    EXPECT_EQ(text("tfLevelNumber"), "2");
    EXPECT_FALSE(shows("titleNewGoods"));
    next();
    EXPECT_TRUE(shows("titleNewGoods"));
    EXPECT_TRUE(engine::findText("Melons"));
    next();
    EXPECT_TRUE(engine::findText("One day there may be another mall beside your town. Go and see what it takes!"));
    next();
    EXPECT_FALSE(shows("btnClose"));

    setPrestige(3);
    run(0.5f);
    next();
    EXPECT_TRUE(shows("titleNewCustomer"));
    next();
    EXPECT_TRUE(engine::findText("Room to grow!") || shows("btnClose"));

    // What still waits goes with the account.
    setMallLevel(3);
    // Closes everything while pop-ups for level 3 still wait. The second that follows is time
    // enough for one of them to turn up if they hadn't been dropped as well.
    DialogsManager::GetInstanse()->closeAllAtOnce();
    run(1);
    EXPECT_FALSE(shows("btnClose"));
}

// In the Grand mall two shelves sell fruit.
TEST_F(MallHud, TellsOfNewGoodsOnce) {
    constexpr int grapes = 650003;
    Mall grand;
    grand.stMallOneBaseInfo = {.bMallID = 2, .bPrestigeLevel = 1};
    own->updateMyMallInfo(grand);
    malls->fetchMyMallInfoRequest(2);
    setMallLevel(6);
    // Null if there is nothing for this level, so it is asserted before the next line reads it.
    ASSERT_TRUE(popUps->GetMallUnlockGoodsData(6));
    // Both fruit shelves can sell grapes, but ElementsAre accepts the id just once.
    EXPECT_THAT(*popUps->GetMallUnlockGoodsData(6), testing::ElementsAre(grapes));
}

TEST_F(MallHud, ListsAllMalls) {
    // Time left to build means that the mall is owned but can't be entered yet.
    own->updateOneMallAfterOpen({.bMallID = 2, .dwLeftBuildTime = 20});
    press("pressBranch");
    run(0.5f);
    EXPECT_TRUE(engine::findText("You are here"));
    EXPECT_TRUE(engine::findText("Being built"));
    EXPECT_FALSE(shows("btnEnter"));
    press("pressClose");
    run(0.5f);
    // Without its entry the second mall isn't owned at all, and the list shows the level it needs
    // instead. The dialog is closed meanwhile and builds its list anew when it opens.
    own->getVecMallBuildingInfo().pop_back();
    press("pressBranch");
    run(0.5f);
    EXPECT_TRUE(engine::findText("Needs level 12"));
}

// The mansion's other pages would take him to the town's land, where he isn't.
TEST_F(MallHud, ShowsTheVipLevelsWithoutTheMansion) {
    fire("showVIPDialog");
    run(0.5f);
    EXPECT_TRUE(shows("btnVip"));
    for (const char* tab : {"btnOffice", "btnNPC", "btnSkin", "btnReputation"}) EXPECT_FALSE(shows(tab)) << tab;
}

TEST_F(MallHud, HearsWhatTheTownsHudHears) {
    EXPECT_FALSE(shows("iconMessageNew"));
    player()->setMessageBoardNew(1);
    // Only the town's HUD is told. The mall's one has to show the icon, too.
    MainUIMgr::getInstance()->SetMessageBoardNewVisible(true);
    EXPECT_TRUE(shows("iconMessageNew"));

    const PlayerSnapInfo self{.ullUid = ownUid};
    // Makes the player's own entry, which getPlayerInfo has to find below. Its VIP level is still
    // 0, so there is no silver frame.
    HeadMgr::getInstance()->onPlayerSnapInfoResponse(1, &self);
    EXPECT_FALSE(shows("vipShell_silver"));
    HeadMgr::getInstance()->getPlayerInfo(ownUid)->bVIPLevel = 3;
    // The entry is changed first and the event fired afterwards, so whoever hears of it finds the
    // new level there as well.
    fire("changeVipLevel", 3);
    EXPECT_TRUE(shows("vipShell_silver"));
}

// What the town's shop sells besides outfits is for the town. Links to it lead there first.
TEST_F(MallHud, LeavesBuildingToTheTown) {
    user->updateOneAttr(BASEINFO_TYPE_LEVEL, 5);
    // Houses are asked for, but in the mall the shop opens with the outfits. Only menus that are
    // of use here, such as the capsules below, are opened as asked.
    shop()->ShowDialogToggle(true, SHOP_HOUSES, 0, 0);
    run(0.5f);
    EXPECT_EQ(shop()->getShopDialog()->getCurMenu(), SHOP_OUTFITS);
    shop()->ShowDialogToggle(true, SHOP_EXPERIENCE, 0, 0);
    EXPECT_EQ(shop()->getShopDialog()->getCurMenu(), SHOP_EXPERIENCE) << "capsules ask for hammers here, too";
    openGameLink("ui:shop:");
    EXPECT_EQ(sent<Loginout_Request>().bCommand, LOGINOUT_TOWN);
    WebViewMgr::GetInstance()->followAtHome("");
}
