/*
 * Plays through the login scene without a screen: it presses buttons, hands in answers of the
 * platform, and checks what is asked of the platform, what the player is told and which buttons
 * rest. The fixture brings the scene to the point where the buttons are there, and a test that
 * changes what the scene reads on its way in has to call enter() again. Much of it depends on
 * time: presses count only every two seconds, a login gives up after fifteen, and boxes need a
 * moment to come and go. The manager, the phone and the stored account outlive a test, so the
 * fixture sets them back.
 */
#include <gmock/gmock.h>

#include "Classes/framework/app/Game.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/LoginModule/view/AndroidVersionUpdateDialog.h"
#include "Classes/funcmodules/LoginModule/view/LoginUI.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/device/Find.h"
#include "engine/device/Native.h"
#include "engine/device/Settings.h"
#include "engine/ui/Menu.h"
#include "platform/JavaBridge.h"
#include "platform/NativeEntries.h"
#include "platform/OvoObservers.h"
#include "platform/PlatformBridge.h"
#include "platform/host/Host.h"
#include "tests/support/HeadlessGame.h"
#include "tests/support/TestTables.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The login scene, with the resource check over and the terms agreed to.
struct LoginView : HeadlessGame {
    // The agreement, the stopping info and the version have to be set before enter(), because the
    // scene acts on them while it comes up. Left over from another test, they would put a dialog
    // over the buttons.
    LoginView() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        engine::Settings::get().setInteger("agree_service", 1);
        login->setStoppingInfo({});
        login->setVersionInfo("", "", "");
        host::writeAccount({});
        enter();
    }
    ~LoginView() override {
        host::phone() = {};
        login->setStoppingInfo({});
        Game::getInstance()->logoutKondel();
        run(1);
    }

    // Goes to the fixture's own scene first, so that a second call leaves the old login scene
    // before it enters a new one. VersionUpdateComplete() stands in for the end of the resource
    // check. The record is emptied last, so that a test sees only the calls it causes.
    void enter() {
        SceneMgr::GetInstance()->SwitchScene(SCENE_LOGIN);
        engine::Director::get().replaceScene(scene);
        step();
        login->Enter();
        engine::Director::get().replaceScene(SceneMgr::GetInstance()->getCurrentScene());
        step();
        login->GetLoginUI()->VersionUpdateComplete();
        run(0.5f);
        host::takeRecord();
    }
    // Beyond the time in which a second press does not count.
    void wait() { run(2.1f); }
    // Also false if there is no such button or if the node isn't a menu item.
    static bool enabled(std::string_view button) {
        const auto* item = dynamic_cast<engine::MenuItem*>(engine::findNode(button));
        return item && item->enabled();
    }

    LoginMgr* login = LoginMgr::GetInstance();
    TestTables tables;
};

TEST_F(LoginView, PlacesItsButtonsByTheParameters) {
    EXPECT_EQ(engine::findNode("btnSorel")->position().x, -180);
    EXPECT_EQ(engine::findNode("btnLumo")->position().x, 180);
    tables.change({{"Parameter", "iID,iValue\n41,0\n"}});
    // Reading the table doesn't move the buttons; VersionUpdateComplete() places them anew. With
    // parameter 41 at 0, Sorel's is gone and Lumo's stands in the middle.
    ConfigMgr::GetInstance()->LoadConfig();
    login->GetLoginUI()->VersionUpdateComplete();
    EXPECT_FALSE(engine::findNode("btnSorel"));
    EXPECT_EQ(engine::findNode("btnLumo")->position().x, 0);
    // The tables in ConfigMgr outlive this test, so the parameter is set back and read again.
    tables.change({{"Parameter", "iID,iValue\n41,1\n"}});
    ConfigMgr::GetInstance()->LoadConfig();
}

TEST_F(LoginView, TakesOnePressInTwoSeconds) {
    wait();
    tap("btnSorel");
    EXPECT_THAT(host::takeRecord(), ElementsAre("OvoLogin 1"));
    run(0.2f);
    // Ends the fifteen seconds for which a login rests the buttons. Otherwise they, and not the
    // two seconds, would stop the next press.
    login->ClearLoginTimer();
    run(1.6f);
    // About 0.2 + 1.6 = 1.8 seconds after the first press, so this one is dropped. The next comes
    // 0.2 seconds later, when the two seconds are over.
    tap("btnLumo");
    EXPECT_THAT(host::takeRecord(), IsEmpty());
    run(0.2f);
    tap("btnLumo");
    // The first press has stored an account of Sorel, which has to be logged out before Lumo is
    // asked.
    EXPECT_THAT(host::takeRecord(), ElementsAre("OvoLogout", "OvoLogin 2"));
}

TEST_F(LoginView, SaysWithWhichButtonThePlayerCameLast) {
    for (const std::string platform : {"Sorel", "Lumo"}) {
        wait();
        tap("btn" + platform);
        run(0.2f);
        login->ClearLoginTimer();
        host::writeAccount({});  // his login has run out
        login->GetLoginUI()->VersionUpdateComplete();
        // The name is still known although the account was emptied, so it must be kept apart from
        // it.
        EXPECT_THAT(text("tfTowns"), testing::StartsWith("You last played with " + platform));
    }
}

TEST_F(LoginView, LooksBeforeItAsksThePlatform) {
    wait();
    // A version that differs from the phone's turns the press into a question for an update, and
    // no login is asked for.
    login->setVersionInfo("9.9", "", "");
    tap("btnSorel");
    EXPECT_THAT(host::takeRecord(), ElementsAre("OvoCheckNeedUpdate"));

    wait();
    // The versions have to agree again, or the press would not get as far as the network.
    login->setVersionInfo(host::versionName, "", "");
    engine::setJavaMethod("CheckNetworkType", "()I", [](const auto&) { return 0; });
    tap("btnSorel");
    EXPECT_THAT(engine::takeMessageBoxes(),
                ElementsAre("There is no network. Please connect your phone and try again."));
    host::addJavaMethods();

    wait();
    login->setStoppingInfo({.sorelStopped = true});
    tap("btnSorel");
    EXPECT_THAT(host::takeRecord(), IsEmpty());
    press("pressOk");  // the notice that the server has stopped
    wait();
    tap("btnLumo");
    // No logout comes first, because none of the presses before got as far as storing an account.
    EXPECT_THAT(host::takeRecord(), ElementsAre("OvoLogin 2"));
}

TEST_F(LoginView, SaysWhenNoServerRuns) {
    login->setStoppingInfo({.lumoStopped = true, .sorelStopped = true, .lumoLink = "https://example.org/why"});
    // The scene looks at the stopping info on its way in, so it has to be entered again. With both
    // servers stopped there are no login buttons, only the notice with its link.
    enter();
    EXPECT_FALSE(engine::findNode("btnSorel"));
    press("pressLink");
    EXPECT_THAT(host::takeRecord(), ElementsAre("openPage https://example.org/why"));
}

TEST_F(LoginView, RestsItsButtonsForALoginOfFifteenSeconds) {
    login->SetLoginTimer();
    EXPECT_FALSE(enabled("btnSorel"));
    // Still short of the fifteen seconds; the 0.4 that follow make it 15.2, and then the player is
    // told and the buttons come back.
    run(14.8f);
    EXPECT_THAT(engine::takeMessageBoxes(), IsEmpty());
    run(0.4f);
    EXPECT_THAT(engine::takeMessageBoxes(), ElementsAre("The town can't be reached. Please try again."));
    EXPECT_TRUE(enabled("btnSorel"));

    // A refused login has come to its end as well.
    login->SetLoginTimer();
    Ovo_Logout(false);
    EXPECT_TRUE(enabled("btnSorel"));
    // Longer than a whole login, to see that the logout stopped the timer and no late message
    // comes.
    run(16);
    EXPECT_THAT(engine::takeMessageBoxes(), IsEmpty());
}

TEST_F(LoginView, ShowsTheTermsUntilTheyAreAgreedTo) {
    engine::Settings::get().setInteger("agree_service", 0);
    enter();
    press("pressContract");
    EXPECT_THAT(host::takeRecord(), ElementsAre("openPage https://www.pelko.example/contract.shtml"));
    // Refusing only raises a question. Closing that leaves the game running with the terms still
    // open, so they can be agreed to after all.
    press("pressReject");
    run(0.5f);
    press("pressClose");  // of the question
    run(0.5f);
    EXPECT_FALSE(engine::Director::get().ended());
    press("pressAgree");
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("pressAgree"));
    // Coming in again shows that the agreement is kept and not just the dialog closed.
    enter();
    EXPECT_FALSE(engine::findSelector("pressAgree"));
}

TEST_F(LoginView, AsksBeforeThePlayerLeaves) {
    confirmExit();
    run(0.5f);
    EXPECT_TRUE(engine::findText("Leave the game?"));
    press("pressClose");
    run(0.5f);
    EXPECT_FALSE(engine::Director::get().ended());
}

TEST_F(LoginView, TellsThroughThePlatform) {
    int answer = 0;
    // The text goes to the phone's message box and not to the game's dialog, so it needs no scene.
    // The answer is OK and comes before the call returns, which is why no step follows.
    MessageBoxMgr::GetInstance()->TellInAnyScene("Play on tomorrow.",
                                                 [&answer](int result, engine::Object*) { answer = result; });
    EXPECT_THAT(engine::takeMessageBoxes(), ElementsAre("Play on tomorrow."));
    EXPECT_EQ(answer, MESSAGE_BOX_OK);
    EXPECT_FALSE(MessageBoxMgr::GetInstance()->getMessageBoxYesDialog()->isShowing());
}

TEST_F(LoginView, GoesOnWithTheLoginAfterTheNewsOfAVersion) {
    // Both tokens are needed here: with one missing, the press would log the player out and not go
    // on with OvoLogin 0.
    host::writeAccount({.flag = sLoginRet::success,
                        .platform = PelkoProtocol::PLATFORM_LUMO,
                        .openId = "me",
                        .tokens = {{TokenRet::lumoAccess, "access"}, {TokenRet::lumoPay, "pay"}}});
    DataManager::getInstance()->platform = PelkoProtocol::PLATFORM_LUMO;
    CommDialogMgr::GetInstance()->showNpcNoticeDialogInLoginView(NPC_NOTICE_NEW_VERSION, "Boats!", 600002, "");
    run(0.5f);
    press("pressOk");
    EXPECT_THAT(host::takeRecord(), Contains("OvoLogin 0"));
    EXPECT_FALSE(enabled("btnLumo")) << "a login is on its way";
}

TEST_F(LoginView, OffersAnUpdateThroughTheStore) {
    // The sizes are in bytes and shown in units of 1048576: 52428800 is 50.0 and 1572864 is 1.5.
    g_kondelsaveUpdateCallback.OnCheckNeedUpdateInfo(52428800, "Boats!", 1572864, 0, "", 0);
    run(0.5f);
    EXPECT_TRUE(engine::findText("Boats!"));
    EXPECT_TRUE(engine::findText("50.0"));
    EXPECT_TRUE(engine::findText("1.5"));
    EXPECT_FALSE(enabled("btnSorel"));

    // Without the store, its page. An installer that the app does not know is no way.
    engine::Files::get().makeFolder(folder + "gorm");
    engine::Files::get().write(folder + "gorm/gorm.apk", "anything");
    const auto paths = engine::Files::get().searchPaths();
    auto downloadsFirst = paths;
    // Puts the test's folder first, so that a search for the installer would come upon the file
    // just written. The usual paths return right after the press, as other tests share them.
    downloadsFirst.insert(downloadsFirst.begin(), folder);
    engine::Files::get().setSearchPaths(downloadsFirst);
    press("pressNormal");
    engine::Files::get().setSearchPaths(paths);
    run(0.5f);
    press("pressOk");
    run(0.5f);
    EXPECT_THAT(host::takeRecord(), ElementsAre("openPage https://www.pelko.example/gorm.shtml"));

    host::phone().hasGorm = true;
    press("pressAdd");
    EXPECT_THAT(host::takeRecord(), ElementsAre("OvoStartSaveUpdate"));
    // At 0 bytes the button is still there; it goes once some part has arrived, and the whole
    // size, 40 << 20 bytes, is shown as 40.0.
    g_kondelsaveUpdateCallback.OnDownloadAppProgressChanged(0, 40L << 20);
    run(0.5f);
    EXPECT_TRUE(engine::findNode("btnAdd"));
    g_kondelsaveUpdateCallback.OnDownloadAppProgressChanged(30L << 20, 40L << 20);
    run(0.5f);
    EXPECT_FALSE(engine::findNode("btnAdd"));
    EXPECT_TRUE(engine::findText("40.0"));
    g_kondelsaveUpdateCallback.OnDownloadAppStateChanged(2, 7, "The phone is full.");
    run(0.5f);
    EXPECT_THAT(engine::takeMessageBoxes(), ElementsAre("The phone is full."));
    // After a failure the state 0 brings the button back, so the player can try again.
    g_kondelsaveUpdateCallback.OnDownloadAppStateChanged(0, 0, "");
    run(0.5f);
    EXPECT_TRUE(engine::findNode("btnAdd"));

    // Declining goes on with the login, and this says on which platform. No account is stored, so
    // Lumo is asked anew with 2.
    DataManager::getInstance()->platform = PelkoProtocol::PLATFORM_LUMO;
    press("pressCancel");
    run(0.5f);
    EXPECT_FALSE(engine::findText("Boats!"));
    EXPECT_THAT(host::takeRecord(), ElementsAre("OvoLogin 2"));
}

}  // namespace
