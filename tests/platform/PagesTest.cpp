/*
 * Checks the pages and dialogs that lie above the town: the comic at the start, the news of a
 * version, and the settings. The fixture loads the tables and lends the scene its layers; a test
 * then shows a page, presses or touches it, lets time run and looks for nodes and texts by name.
 * The comic and the news are reached through one shared object or through static calls, so what a
 * test leaves open would still be there for the next.
 */
#include <gmock/gmock.h>

#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/LoginModule/view/StartingPage.h"
#include "Classes/funcmodules/LoginModule/view/VersionIntoPage.h"
#include "Classes/funcmodules/MainUIModule/setting/SystemSettingDialog.h"
#include "data/ConfigMgr.h"
#include "engine/device/Find.h"
#include "engine/device/Input.h"
#include "engine/device/Settings.h"
#include "platform/host/Host.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using engine::findNode;
using engine::findSelector;
using engine::findText;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The layers above the town.
struct PagesOverTheTown : PlayerFixture {
    PagesOverTheTown() {
        load();
        host::takeRecord();
        step();
    }
    // Closes news that a test may have left open and gives them time to go.
    ~PagesOverTheTown() override {
        VersionIntoPage::Show(false, 0);
        run(1);
    }
    static void load() { EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0); }
    void touch() { tap(engine::Point{500, 400}); }

    TestTables tables;
    SharedLayers layers{scene};
};

TEST_F(PagesOverTheTown, ComicGoesOnByTouches) {
    StartingPage::getInstance()->show();
    step();
    engine::turnWheel({568, 320}, 1);
    run(1);
    EXPECT_TRUE(findNode("caption1")) << "the wheel is no touch";
    for (const char* caption : {"caption2", "caption3", "caption4"}) {
        touch();
        EXPECT_TRUE(findNode(caption));
    }
    // The last picture came with the touch just before and doesn't go yet; a second later the same
    // touch ends the comic.
    touch();  // too early
    EXPECT_TRUE(findNode("caption4"));
    run(1);
    touch();
    EXPECT_FALSE(findNode("caption4"));
    StartingPage::getInstance()->show();  // another account
    step();
    EXPECT_TRUE(findNode("caption1"));
    // Plays the comic to its end again, with the pause that the last picture needs, so that it
    // doesn't stay open for other tests.
    for (int i = 0; i < 3; ++i) touch();
    run(1);
    touch();
}

TEST_F(PagesOverTheTown, NewsHavePagesToTurn) {
    // The number of pages is given apart from their texts: the first news have three pages but a
    // text for only one, the second have a single page, and the third have none and must not open.
    tables.write({{"VersionInto", "iMajor,iMinor,iPageNum,aszPage.0\n25,1,3,First\n25,20,1,Only\n25,30,0,\n"}});
    load();
    VersionIntoPage::Show(true, 30);  // no pages
    VersionIntoPage::Show(true, 31);  // no such news
    step();
    EXPECT_FALSE(findNode("btnNext"));

    VersionIntoPage::Show(true, 1);
    step();
    EXPECT_TRUE(findText("1/3") && findText("First") && findNode("btnNext"));
    EXPECT_FALSE(findNode("btnPre") || findNode("btnStart"));
    press("pressNext");
    run(1);
    EXPECT_TRUE(findText("2/3") && findNode("btnPre"));
    EXPECT_FALSE(findNode("bubbleGroup") || findNode("npcGroup"));
    touch();  // a page goes on by itself
    run(1);
    EXPECT_TRUE(findText("3/3") && findNode("btnStart"));
    EXPECT_FALSE(findNode("btnNext"));
    press("pressPre");
    run(1);
    // The start button comes with the last page and stays when the player turns back.
    EXPECT_TRUE(findText("2/3") && findNode("btnStart"));
    press("pressStart");
    EXPECT_FALSE(findNode("btnStart"));

    VersionIntoPage::Show(true, 20);  // a single page
    step();
    EXPECT_TRUE(findNode("btnStart"));
    // A single page is the first and the last at once, so it can be closed right away and has
    // nothing to turn to.
    EXPECT_FALSE(findNode("btnPre") || findNode("btnNext"));
}

TEST_F(PagesOverTheTown, NewsComeOnceByThemselves) {
    // Notes whether the page came before closing it again, so that each call begins without one.
    // The news are closed even if none came, which must do no harm.
    const auto comes = [this](int page, bool forced) {
        GuideMgr::GetInstance()->ShowVersionIntoPage(page, forced);
        step();
        const bool came = findNode("listHolder");
        VersionIntoPage::Show(false, 0);
        step();
        return came;
    };
    EXPECT_FALSE(comes(7, true)) << "there are none";
    EXPECT_TRUE(comes(1, false));
    EXPECT_FALSE(comes(1, false));
    // Each page has its own mark, so having seen the first doesn't hold back the second.
    EXPECT_TRUE(comes(2, false));
    EXPECT_TRUE(comes(1, true));
    // The mark is written under the number of the page. Forcing passes over it, but can't bring
    // news that don't exist.
    EXPECT_EQ(engine::Settings::get().getInteger("versioninto_1"), 25);

    // Parameter 99 turns the news off altogether, even when forced. It is set back below, because
    // the loaded tables outlive the test.
    tables.change({{"Parameter", "iID,iValue\n99,0\n"}});
    load();
    EXPECT_FALSE(comes(1, true));
    tables.change({{"Parameter", "iID,iValue\n99,1\n"}});
    load();
}

TEST_F(PagesOverTheTown, SettingsKeepTheirSwitches) {
    const engine::Ref<SystemSettingDialog> dialog = SystemSettingDialog::create();
    const auto& settings = engine::Settings::get();
    dialog->show(true);
    run(0.5f);
    EXPECT_FALSE(findNode("btnMusicOn") || findNode("btnSfxOn"));
    press("pressMusicOff");
    press("pressSfxOff");
    // Off is kept as 2 and on as 1, so neither is mistaken for a setting that was never written
    // and reads as 0.
    EXPECT_EQ(settings.getInteger("playBackgoundMusic"), 2);
    EXPECT_EQ(settings.getInteger("playSoundEffect"), 2);
    press("pressClose");
    run(0.5f);
    dialog->show(true);
    run(0.5f);
    // The buttons for turning on can be pressed only if the dialog, shown anew, has read that both
    // are off.
    press("pressMusicOn");
    press("pressSfxOn");
    EXPECT_EQ(settings.getInteger("playBackgoundMusic"), 1);
    EXPECT_EQ(settings.getInteger("playSoundEffect"), 1);
}

TEST_F(PagesOverTheTown, SettingsFitTheAccount) {
    using namespace PelkoProtocol;
    const engine::Ref<SystemSettingDialog> dialog = SystemSettingDialog::create();
    UserData::g_UserId = 77;
    data->gameServerId = 12;
    // Sets the account before showing, as the dialog fits itself to it while it opens. One dialog
    // serves all three accounts, so each opening also has to hide what the one before showed.
    const auto open = [&](PLATFORM_ID platform) {
        data->platform = platform;
        data->setGuestMode(platform == PLATFORM_GUEST);
        dialog->show(true);
        run(0.5f);
    };
    const auto close = [&] {
        press("pressClose");
        run(0.5f);
    };
    open(PLATFORM_GUEST);
    // The text joins the version and, in brackets, the server's id set above.
    EXPECT_TRUE(findNode("btnGuestLogout") && findText("1.25.0 [12]"));
    EXPECT_FALSE(findNode("btnLogout") || findNode("btnBBS") || findNode("btnHelp") || findNode("iconLumo"));
    close();
    open(PLATFORM_SOREL);
    EXPECT_TRUE(findNode("iconSorel") && findNode("btnLogout") && findNode("btnBBS"));
    EXPECT_FALSE(findNode("addLumoGroup") || findNode("btnGuestLogout"));
    press("pressHelp");
    EXPECT_THAT(host::takeRecord(), ElementsAre("openPage https://www.pelko.example/help.shtml"));
    close();
    open(PLATFORM_LUMO);  // whose own snapshot is not known yet
    EXPECT_TRUE(findNode("addLumoGroup"));
    EXPECT_FALSE(findNode("btnAddLumoOn") || findNode("btnAddLumoOff"));

    // The logout waits for the dialog's end.
    press("pressLogout");
    EXPECT_THAT(host::takeRecord(), IsEmpty());
    run(0.5f);
    EXPECT_THAT(host::takeRecord(), ElementsAre("OvoLogout"));
}

}  // namespace
