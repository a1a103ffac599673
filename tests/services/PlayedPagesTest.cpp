/*
 * Opens help, privacy and news pages as a desktop player would, with a real web server behind
 * them. The fixture starts the server in a folder of its own and points the game's config at it;
 * then each page is opened by address or by type, waited for by its title, and closed again.
 */
#include <thread>

#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "data/ConfigMgr.h"
#include "engine/device/Files.h"
#include "platform/PlatformBridge.h"
#include "server/Partner.h"
#include "server/WebServer.h"
#include "tests/player/PlayerFixture.h"
#include "tests/player/WebFiles.h"
#include "tests/support/SharedLayers.h"

// The game's own pages, from its own web server.
struct OwnPages : PlayerFixture {
    OwnPages() {
        // The members are built before this body runs, so the server already has its address. The
        // config must hold it before it is loaded.
        server::writeServerConfig(folder, 1, web.fileAddress());
        ConfigMgr::GetInstance()->LoadConfig();
    }
    void expectPage(const char* title) {
        // At most 500 rounds of 5 ms, so about 2.5 seconds of real time: game time alone would not
        // give the server a chance to answer.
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

    const std::string folder = engine::Files::get().writablePath() + "ownPages/";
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
    data->platform = PelkoProtocol::PLATFORM_LUMO;
    pages->SetWebViewType(WEB_VIEW_ACTIVITIES);
    pages->ShowDialogToggle();
    expectPage("This week in town");
}
