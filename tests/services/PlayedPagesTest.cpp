#include <thread>

#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "data/ConfigMgr.h"
#include "platform/PlatformBridge.h"
#include "server/Attributes.h"
#include "server/WebServer.h"
#include "tests/player/PlayerFixture.h"
#include "tests/player/WebFiles.h"
#include "tests/support/ServedGame.h"
#include "tests/support/SharedLayers.h"

// The game's own pages, from its own web server.
struct OwnPages : PlayerFixture {
    OwnPages() {
        server::writeServerConfig(folder, 1, web.fileAddress());
        ConfigMgr::GetInstance()->LoadConfig();
    }
    void expectPage(const char* title) {
        for (int i = 0; i < 500 && !engine::findText(title); ++i) {
            step();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        EXPECT_TRUE(engine::findText(title)) << title;
        run(0.5f);
        press("pressClose");
        run(0.5f);
        EXPECT_FALSE(engine::findText(title));
    }

    const std::string folder = testing::TempDir() + "ownPages/";
    const WritableFirst paths{folder};
    const server::WebServer web{folder + "web"};
    SharedLayers layers{scene};
};

TEST_F(OwnPages, ShowOnADesktop) {
    Ovo_OpenUrl("https://www.pelko.example/help.shtml", false);
    expectPage("Help");
    Ovo_OpenUrl("https://www.pelko.example/privacy_guide.shtml", false);
    expectPage("Privacy");
    auto* const pages = WebViewMgr::GetInstance();
    pages->SetWebViewType(WEB_VIEW_HOME_PAGE);
    pages->ShowDialogToggle();
    expectPage("News from town");
    data->platform = PLATFORM_LUMO;
    pages->SetWebViewType(WEB_VIEW_ACTIVITIES);
    pages->ShowDialogToggle();
    expectPage("This week in town");
}

struct FirstSites : ServedGame {
    FirstSites() { enterTown(); }
};

TEST_F(FirstSites, AreShownWhereThereIsNoPortOrMall) {
    EXPECT_FALSE(MallEntryItemMgr::getInstance()->showSite()) << "the level is too low";
    town.change([](server::Call& call) { attribute(call.player, server::level) = 12; });
    logInAgain();
    run(3);
    EXPECT_TRUE(SailItemMgr::getInstance()->showSite());
    run(0.5f);
    EXPECT_TRUE(engine::findSelector("pressUnlock"));

    // From the flat view, which hides all that stands beside the land.
    townItems()->setFlat(true);
    MainUIMgr::getUI()->updateMainUI();
    ASSERT_TRUE(engine::findSelector("pressNormal"));
    EXPECT_TRUE(MallEntryItemMgr::getInstance()->showSite());
    run(0.5f);
    EXPECT_TRUE(engine::findSelector("pressUnlock"));
    EXPECT_TRUE(MallEntryItemMgr::getInstance()->items().front()->getItemImage()->visible());
    EXPECT_FALSE(engine::findSelector("pressNormal")) << "the button offers what is shown already";
}
