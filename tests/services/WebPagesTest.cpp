/*
 * Checks how web pages open, close and lead back into the game, with the phone's Java methods
 * replaced wherever a test must see or hold up a call. The fixture loads its own parameters, sets
 * a level and a server time, and empties the host's record. Links go in through the same native
 * entry that a page uses, and the list of open dialogs shows what came of them. A test that
 * replaces a Java method puts the host's own back before it ends.
 */
#include <gmock/gmock.h>

#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "Classes/funcmodules/WebViewModule/WebViewNode.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "engine/core/Events.h"
#include "engine/device/Clock.h"
#include "engine/device/Native.h"
#include "platform/NativeEntries.h"
#include "platform/host/Host.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

struct WebPages : PlayerFixture {
    WebPages() {
        // The table has to be changed before the config is loaded, or the game would read the
        // parameters it had before.
        tables.change({{"Parameter", "iID,iValue\n26,1\n105,1\n124,9\n129,1\n158,1\n282,1\n283,1\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        TimerManager::getInstance()->init(scene, true);
        data->openId = "reader";
        data->setServerTime(static_cast<uint32_t>(engine::Clock::seconds()));
        user->updateOneAttr(BASEINFO_TYPE_LEVEL, 8);
        // Taking the record empties it, so what a test reads later comes from its own steps.
        host::takeRecord();
    }
    // The types of all open dialogs, in the manager's order. Tests compare the whole list where
    // nothing else may be open.
    std::vector<DialogType> open() {
        std::vector<DialogType> types;
        for (AbstractDialog* dialog : DialogsManager::GetInstanse()->getDialogs())
            types.push_back(dialog->GetDialogType());
        return types;
    }
    // As a page's link does.
    void follow(const std::string& link) {
        NativeEntries::checkSpecialUrl(link);
        run(0.5f);
    }

    TestTables tables;
    SharedLayers layers{scene};
    WebViewMgr* web = WebViewMgr::GetInstance();
};

// The phone has only one web page, and closing it closes whichever is open. So the page that was loaded in advance
// must not be closed once it is shown.
TEST_F(WebPages, StayOpenAfterTheyWerePreloaded) {
    web->preLoadPage();
    run(0.2f);
    std::vector<std::string> calls;
    for (const char* name : {"OpenUrl", "closeWebView"}) {
        // A method is found by name and signature together: OpenUrl takes a string, four ints and
        // a boolean, closeWebView takes nothing.
        const char* const signature = *name == 'O' ? "(Ljava/lang/String;IIIIZ)V" : "()V";
        engine::setJavaMethod(name, signature, [&calls, name](const auto&) {
            calls.emplace_back(name);
            return engine::JavaValue();
        });
    }
    web->ShowDialogToggle();
    run(0.5f);
    // One call and no more: a closeWebView before or after it would take the shown page away.
    EXPECT_THAT(calls, testing::ElementsAre("OpenUrl"));
    host::start();  // its own methods again
}

TEST_F(WebPages, HoldTheGameForTenSecondsAtMost) {
    engine::setJavaMethod("OpenUrl", "(Ljava/lang/String;IIIIZ)V", [](const auto&) {
        return engine::JavaValue();  // it never loads
    });
    web->ShowDialogToggle();
    // After 9 seconds the button still does nothing; at 10.5 seconds it must work, although the
    // page has never loaded.
    run(9);
    tapInVain("btnClose");
    run(1.5f);
    tap("btnClose");
    host::addWebViewMethods();
}

TEST_F(WebPages, LeadBackIntoTheGame) {
    using enum DialogType;
    const std::pair<const char*, DialogType> links[] = {
        {"ui:shop:", ShopDialog},       {"ui:personal", PersonInfoDialog},
        {"ui:friend", FriendsDialog},   {"ui:bag", BagDialog},
        {"ui:car", GarageDialog},       {"ui:guild", MessageBoxYesDialog},  // the level is too low
        {"ui:exchange", ExchangeDialog}};
    // Each link starts from a page that is open and must leave its window in place of that page.
    // All is closed at the end of a round, so a window from one link can't pass for that of the
    // next.
    for (const auto& [link, window] : links) {
        SCOPED_TRACE(link);
        web->ShowDialogToggle();
        run(0.5f);
        follow(link);
        EXPECT_TRUE(std::ranges::count(open(), window));
        EXPECT_FALSE(std::ranges::count(open(), WebViewDialog));
        DialogsManager::GetInstanse()->closeAllAtOnce();
    }
    // Recharging has no entry in the table above because it is told by an event, not by a dialog
    // in the list.
    hear({"showRechargeDialog"});
    follow("ui:recharge");
    EXPECT_EQ(events.size(), 1u);
    // Names that lead nowhere are ignored: they open no window and no message either.
    for (const char* nothing : {"ui:", "ui:Shop", "ui:unknown:3"}) follow(nothing);
    EXPECT_EQ(open(), std::vector<DialogType>());
}

TEST_F(WebPages, FollowTwoQuickLinksEach) {
    hear({"showRechargeDialog"});
    // No frame runs between the two calls, so the second link arrives while the first still waits.
    // If only the latest were kept, the event would be missing.
    NativeEntries::checkSpecialUrl("ui:recharge");
    NativeEntries::checkSpecialUrl("ui:bag");
    run(0.5f);
    EXPECT_EQ(events.size(), 1u);
    EXPECT_EQ(open(), std::vector{DialogType::BagDialog});
    // 0 says that the address is no link into the game.
    EXPECT_EQ(NativeEntries::checkSpecialUrl("https://www.pelko.example"), 0);
}

TEST_F(WebPages, OpenForWebAddressesAlone) {
    std::vector<std::string> opened;
    engine::setJavaMethod("OpenUrl", "(Ljava/lang/String;IIIIZ)V",
                          [&](const std::vector<engine::JavaValue>& values) {
                              opened.push_back(std::get<std::string>(values[0]));
                              return engine::JavaValue();
                          });
    auto* page = WebViewNode::create();
    scene->addChild(page);
    // Both ways to a page get every address, loading in advance and opening. Of the six, the two
    // with http and https get through, twice each, which makes the four entries expected below.
    for (const char* address :
         {"file:///data/secret", "javascript:alert(1)", "", "?openkey=T", "http://a", "https://b"}) {
        page->preURL(address);
        page->open(false, address);
    }
    EXPECT_EQ(opened, (std::vector<std::string>{"http://a", "http://a", "https://b", "https://b"}));
    // The replaced method writes to a local list, so it must be gone before the test ends. The
    // host's own method also writes the record that is read next.
    host::addWebViewMethods();
    follow("lu:www.pelko.example/rules");
    EXPECT_THAT(host::takeRecord(), testing::Contains(testing::HasSubstr("https://www.pelko.example/rules")));
}

TEST_F(WebPages, CoverTheScreenOnceADay) {
    auto* popUps = CommDialogMgr::GetInstance();
    // Tells whether the page came up once the other dialog was closed. It has no close button
    // after 0.3 seconds but has one 2 seconds later; if no page came, there must be no button at
    // either time. Closing everything lets the next call start afresh.
    const auto announce = [&] {
        popUps->setIsHasDialogShowing(true);  // the page only comes after something else
        web->preOpenFullScreenPirn();
        fire("closeCommDialog");
        run(0.3f);
        const bool isOpen = std::ranges::count(open(), DialogType::WebViewFullScreenDialog);
        EXPECT_FALSE(engine::findNode("btnClose"));
        run(2);
        EXPECT_EQ(engine::findNode("btnClose") != nullptr, isOpen);
        DialogsManager::GetInstanse()->closeAllAtOnce();
        return isOpen;
    };
    // Without an address nothing is shown, and the try doesn't use up the day: the next one, with
    // an address, still succeeds.
    EXPECT_FALSE(announce());
    web->setFullScreenURL("https://www.pelko.example/today");
    EXPECT_TRUE(announce());
    EXPECT_FALSE(announce());
    // 86400 seconds are one day, so the page may come once more.
    data->setServerTime(static_cast<uint32_t>(engine::Clock::seconds()) + 86400);
    EXPECT_TRUE(announce());
    // The manager outlives this test, so the address is taken away again for those that follow.
    web->setFullScreenURL("");
}
