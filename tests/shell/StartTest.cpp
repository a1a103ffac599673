/*
 * Plays the way from the logos through the login to the town against a town server run by the
 * test, and the ways back out: background, broken connection, logout, expired token and a second
 * phone. The base fixture collects the requests that reach the server by name. takeLoginRequests
 * hands over the login's own and empties the list, so a test that calls it after entering the town
 * sees just what comes later. Managers, shared layers and loaded tables outlive a scene, so
 * several tests check that nothing of one login spills over into the next.
 */
#include <gmock/gmock.h>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "Classes/framework/app/Game.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "connection/LyndApi.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Notifications.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Native.h"
#include "engine/device/Settings.h"
#include "engine/device/Sound.h"
#include "net/MessageManager.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"
#include "platform/host/Host.h"
#include "tests/support/ServedGame.h"
#include "tests/support/TestTables.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Nothing is expected to listen here, so connecting fails.
constexpr int closedPort = 1;

SCENE_TYPE sceneNow() {
    return SceneMgr::GetInstance()->getCurrentType();
}

struct Start : ServedGame {
    // Only the login's own; other modules ask as well.
    std::vector<std::string> takeLoginRequests() {
        std::vector<std::string> result;
        // The exchange empties the whole list, so requests of other modules are dropped too. In
        // these tests a login appears as 3.1, 3.3, 3.4 and a logout as 3.2.
        for (const std::string& name : std::exchange(requests, {})) {
            if (name == "3.1" || name == "3.2" || name == "3.3" || name == "3.4") result.push_back(name);
        }
        return result;
    }
    static bool connected() { return GamePlay::MessageManager::GetInstance()->IsConnected(); }
};

TEST_F(Start, LeadsFromTheLogosThroughALoginToTheTown) {
    AddNotification("Come back!", 3600);  // by an earlier run, which the phone has ended in the background
    start();
    EXPECT_THAT(host::reminders(), IsEmpty());
    EXPECT_THAT(requests, ElementsAre("83.0"));
    EXPECT_TRUE(LoginMgr::GetInstance()->isInitNoticeInfo());
    EXPECT_TRUE(ConfigMgr::GetInstance()->HasInit());
    EXPECT_EQ(engine::Director::get().runningScene(), SceneMgr::GetInstance()->getScene(SCENE_LOGIN));
    EXPECT_THAT(engine::Sound::get().takeRecord(),
                ElementsAre("effect UI/Studio/5s.mp3", "effect sound/bg_logobg.mp3", "music sound/Login.mp3"));

    logIn();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    run(1);
    EXPECT_THAT(takeLoginRequests(), ElementsAre("3.1", "3.3", "3.4"));
    EXPECT_TRUE(DataManager::getInstance()->isAtHome());
    EXPECT_EQ(MapMgr::GetInstance()->getStartPoint(), engine::Point(60, 60));
    EXPECT_THAT(engine::Sound::get().takeRecord(), Contains("music sound/Pelko.mp3"));
}

TEST_F(Start, EachSceneTakesTheSharedLayersInTheirOrder) {
    enterTown();
    LayerManager* layers = LayerManager::getInstance();
    // The test starts in the town, and SwitchScene refuses the scene that is already shown, so the
    // town comes last.
    const struct {
        SCENE_TYPE scene;
        engine::Node *map, *hud;
        int status;
        bool clearsTips;
    } cases[] = {
        {SCENE_GUILD, layers->getGuildSceneLayer(), layers->getGuildMainUILayer(), OPERATION_GUILD, false},
        {SCENE_MALL, layers->getMallSceneLayer(), layers->getMallMainUILayer(), OPERATION_MALL, false},
        {SCENE_DISPLAY_STAND, layers->getDisplayStandSceneLayer(), layers->getDisplayStandMainUILayer(),
         OPERATION_DISPLAY_STAND, true},
        {SCENE_TOWN, layers->getTownSceneLayer(), layers->getMainUILayer(), OPERATION_NORMAL, true},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.scene);
        // The reference keeps the tip alive after its layer lets it go, so that its parent can
        // still be asked below.
        const engine::Ref<engine::Node> tip = engine::Node::create();
        layers->getTipLayer()->addChild(tip);
        ASSERT_TRUE(SceneMgr::GetInstance()->SwitchScene(test.scene));
        EXPECT_FALSE(SceneMgr::GetInstance()->SwitchScene(test.scene));
        step(3);
        engine::Node* scene = test.map->parent();
        ASSERT_TRUE(scene && scene->onStage());
        const std::initializer_list<engine::Node*> shared{
            test.map,
            test.hud,
            layers->getDialogLayer(),
            layers->getTipLayer(),
            layers->getShareLogoLayer(),
            layers->getLoadingLayer(),
            layers->getAssistTouchLayer(),
        };
        // The place in the list gives the height: map 1, HUD 2, dialogs 3 and so on up to the
        // assist layer at 7.
        int z = 0;
        for (engine::Node* layer : shared) {
            EXPECT_EQ(layer->parent(), scene);
            EXPECT_EQ(layer->z(), ++z);
        }
        EXPECT_EQ(layers->getOperationStatus(), test.status);
        EXPECT_EQ(tip->parent() == nullptr, test.clearsTips);
        // Guild and mall leave the tip where it is, so it has to be taken away before the next
        // round adds its own.
        tip->removeFromParent();
    }
}

TEST_F(Start, TheBackgroundEndsTheConnectionAndTheWayBackLogsInAgain) {
    enterTown();
    run(1);
    takeLoginRequests();
    engine::Application::get()->enterBackground();
    step(3);
    EXPECT_FALSE(connected());
    engine::Application::get()->enterForeground();
    step(3);
    EXPECT_THAT(engine::takeMessageBoxes(), IsEmpty());
    // 3.4 is the last request of a login, so the list is complete once it is there. Counting
    // leaves it untouched for the comparison that follows.
    until([&] { return std::ranges::count(requests, "3.4") > 0; });
    EXPECT_THAT(takeLoginRequests(), ElementsAre("3.1", "3.3", "3.4"));
    EXPECT_EQ(sceneNow(), SCENE_TOWN);
}

TEST_F(Start, ALostConnectionIsToldByItsKind) {
    enterTown();
    TestTables tables;
    // Parameter 329 silences the kind OTHER: with 1 it shows no box, with 0 text 120. A busy
    // server and an expired token show texts 121 and 123 in spite of it, and NONE shows nothing
    // even with 0.
    const struct {
        GamePlay::NET_ERROR_TYPE kind;
        int silent;  // parameter 329
        std::vector<std::string> boxes;
    } cases[] = {
        {GamePlay::NET_ERROR_NONE, 0, {}},
        {GamePlay::NET_ERROR_BUSY, 1, {"full"}},
        {GamePlay::NET_ERROR_TOKEN, 1, {"expired"}},
        {GamePlay::NET_ERROR_OTHER, 1, {}},
        {GamePlay::NET_ERROR_OTHER, 0, {"interrupted"}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.kind);
        tables.change({{"Description", "dwID,szText\n120,interrupted\n121,full\n123,expired\n"},
                       {"Parameter", "iID,iValue\n329," + std::to_string(test.silent) + "\n"}});
        ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        // A round ends at the login, so from the second on the player has to enter the town again.
        if (sceneNow() != SCENE_TOWN) enterTown();
        Game::getInstance()->SetNetworkInterruptAlert(true, test.kind);
        step(2);
        EXPECT_EQ(engine::takeMessageBoxes(), test.boxes);
        EXPECT_EQ(sceneNow(), SCENE_LOGIN);
        EXPECT_FALSE(connected());
        EXPECT_FALSE(LoginMgr::GetInstance()->GetInit());
        EXPECT_EQ(UserData::g_UserId, 0u);
    }
}

TEST_F(Start, AfterABrokenConnectionThePlayerMayConnectAgain) {
    enterTown();
    run(1);
    takeLoginRequests();
    town.provoke(server::Fault::reset);
    LoginMgr::GetInstance()->SendDiamondRequest();
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    // The first login's requests were taken above, so this 3.3 belongs to the new connection.
    until([&] { return std::ranges::count(requests, "3.3") > 0; });
    run(1);
    EXPECT_TRUE(connected());
    EXPECT_EQ(sceneNow(), SCENE_TOWN);
    run(20);
    EXPECT_FALSE(engine::findText("Connect again?"));  // nothing is waited for any more
}

// The player is asked whether to connect again, and logs out instead. The question must not end his next login.
TEST_F(Start, AQuestionLeftOpenDoesNotEndTheNextLogin) {
    enterTown();
    run(1);
    LoginMgr::GetInstance()->DelayCallReconnect();
    until([] { return engine::findText("Connect again?"); });
    Game::getInstance()->logoutKondel();
    enterTown();
    run(2);
    EXPECT_TRUE(connected());
    EXPECT_EQ(sceneNow(), SCENE_TOWN);
}

TEST_F(Start, WhoeverComesBackConnectedIsNotAskedToConnect) {
    enterTown();
    // The way back leads to the town. Starting from the mall gives the wait below something to
    // wait for; from the town it could end at once.
    SceneMgr::GetInstance()->SwitchScene(SCENE_MALL);
    run(1);
    LoginMgr::GetInstance()->DelayCallReconnect();
    until([] { return engine::findText("Connect again?"); });
    engine::Application::get()->enterBackground();
    step(3);
    engine::Application::get()->enterForeground();
    until([] { return sceneNow() == SCENE_TOWN; });
    run(1);
    EXPECT_FALSE(engine::findText("Connect again?"));
}

// The comic lies on a layer that stays after a logout. The next player has to see it from the beginning. When he
// later comes home from elsewhere, the clouds open as usual.
TEST_F(Start, TheComicBeginsAnewForTheNextPlayer) {
    const auto beginComic = [this] {
        // The account must be stored first, since its openId is part of the key that makes the
        // comic play again.
        storeAccount();
        engine::Settings::get().setBool(host::readAccount().openId + "_hasPlayStartPage", false);
        Ovo_LumoLogin();
        until([] { return engine::findNode("bgBlack") != nullptr; });
        run(1);
    };
    const auto touch = [this] {
        tap({500, 300});
        run(1.2f);
    };
    start();
    beginComic();
    // Two of the four pictures are touched away before the logout. Were the comic to go on from
    // there, it would be gone after two more touches and the loop below would fail at picture 3.
    touch();
    touch();
    Game::getInstance()->logoutKondel();
    run(1);
    beginComic();
    for (int picture = 1; picture <= 4; ++picture) {
        EXPECT_TRUE(engine::findNode("bgBlack")) << picture;
        touch();
    }
    EXPECT_FALSE(engine::findNode("bgBlack"));

    SceneMgr::GetInstance()->SwitchScene(SCENE_GUILD);
    step(2);
    bool cloudsCame = false;
    // Other notifications may pass here too, so |= keeps the flag once it is set. The listener
    // refers to a local variable and therefore has to be taken off before the test returns.
    engine::Notifications::get().setListener([&](std::string_view name) { cloudsCame |= name == "firstInHome"; });
    SceneMgr::GetInstance()->SwitchScene(SCENE_TOWN);
    step(2);
    engine::Notifications::get().setListener({});
    EXPECT_TRUE(cloudsCame);
}

// With parameter 329 set, an interrupted login shows no message. It is then tried again when its time is over.
TEST_F(Start, AQuietLoginIsTriedAgainWhenItsTimeIsOver) {
    TestTables tables;
    tables.change({{"Parameter", "iID,iValue\n329,1\n"}});
    start();
    ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
    // Writing the file isn't enough: GenerateServerConfig has to follow, so that the game takes up
    // the new port.
    const auto useTownServer = [this](int port) {
        server::writeServerConfig(folder, port);
        ConfigMgr::GetInstance()->GenerateServerConfig();
    };
    useTownServer(closedPort);
    logIn();
    run(10);
    // From here on the server can be reached. logIn isn't called again, so the town has to come
    // from the game's own retry.
    useTownServer(town.port());
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    EXPECT_THAT(engine::takeMessageBoxes(), IsEmpty());
    // The tables stay loaded beyond this test, so 329 goes back to 0 for those that follow.
    tables.change({{"Parameter", "iID,iValue\n329,0\n"}});
    ConfigMgr::GetInstance()->LoadConfig();
}

TEST_F(Start, AnExpiredTokenLeadsToANewOne) {
    constexpr uint32_t tokenInvalid = 8;
    start();
    // The connection that start made is closed first, and the server gets a step to notice it, so
    // that the fault meets the login's connection and not the old one.
    GamePlay::MessageManager::GetInstance()->DisConnect(false);
    town.step(engine::Clock::now());
    town.provoke(server::Fault::stop, tokenInvalid);
    logIn();
    run(1);
    EXPECT_THAT(engine::takeMessageBoxes(), ElementsAre("You have been logged out. Please log in again."));
    EXPECT_EQ(Ovo_GetLoginPlat(), 0);
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
}

TEST_F(Start, OnASecondPhoneIsToldOnTheFirst) {
    enterTown();
    run(1);
    tagLYNDApiHandle* second = nullptr;
    // A bare connection beside the one that MessageManager holds plays the other phone. The game
    // doesn't own it, so the test closes and destroys it at the end.
    ASSERT_TRUE(GamePlay::prepareGameConnection(&second, PelkoProtocol::PLATFORM_LUMO));
    ASSERT_EQ(lyndapi_start_connection(second, town.address().c_str(), 10000), LYND_OK);
    run(1);
    EXPECT_THAT(engine::takeMessageBoxes(), ElementsAre("Your town was opened on another phone."));
    EXPECT_EQ(sceneNow(), SCENE_LOGIN);
    // The first phone must not connect again by itself, or two phones would end each other's
    // connections in turn.
    run(30);
    EXPECT_FALSE(GamePlay::MessageManager::GetInstance()->IsConnected()) << "it puts out the other by itself";
    lyndapi_close_connection(second);
    lyndapi_destroy(&second);
}

TEST_F(Start, LogoutIsTheLastThingThatTheServerHears) {
    enterTown();
    run(1);
    takeLoginRequests();
    Game::getInstance()->logoutKondel();
    // One frame to send the logout, then one step of the server to read it. The list must hold
    // exactly 3.2, so no other login request may follow.
    step();
    town.step(engine::Clock::now());  // nobody waits for it any more
    EXPECT_THAT(takeLoginRequests(), ElementsAre("3.2"));
    EXPECT_EQ(sceneNow(), SCENE_LOGIN);
}

TEST_F(Start, OnlyWhoPlaysSendsHeartbeats) {
    const auto heartbeats = [this] {
        requests.clear();
        // 1200 frames of 0.5 seconds make 600 seconds, in which a player in the town sends one
        // heartbeat and the login screen none.
        engine::stepFrames(1200, 0.5f);
        return std::ranges::count(requests, "1.0");
    };
    start();
    EXPECT_EQ(heartbeats(), 0);
    enterTown();
    EXPECT_EQ(heartbeats(), 1);
}

struct StartWithoutNotices : ServedGame {};

TEST_F(StartWithoutNotices, WaitsForThemNoLongerThanTheLogoLasts) {
    // Written before start, so the request for the notices meets a closed port and the logo's own
    // timer has to lead on.
    server::writeServerConfig(folder, closedPort);
    start();
    EXPECT_TRUE(logged("LogoScene::_onTimerUp"));
    EXPECT_FALSE(LoginMgr::GetInstance()->isInitNoticeInfo());
    EXPECT_TRUE(LoginMgr::GetInstance()->CanQuickLogin(PelkoProtocol::PLATFORM_LUMO));
}

}  // namespace
