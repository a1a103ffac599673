/*
 * Checks the overlay that holds back touches while the game waits for an answer, by counting the
 * presses that reach a button beneath it. ShowProgress() offers to connect again when the wait
 * gets long, LockScreen() only blocks. Both act on one shared manager, so the fixture takes both
 * away at the end, or the next test couldn't touch anything.
 */
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/ui/Button.h"
#include "protocol/login/Login.records.h"
#include "tests/popups/PopupFixture.h"
#include "tests/support/Wire.h"

struct Progress : PopupFixture {
    Progress() {
        engine::Button* button = engine::Button::create();
        button->setContentSize({100, 100});
        button->setPosition({568, 320});
        button->setName("button");
        button->addHandler([this](engine::Node*, unsigned) { ++presses; });
        scene->addChild(button);
        step();
    }
    ~Progress() override {
        progress->HideProgress();
        progress->UnLockScreen();
    }
    static bool offers() { return MessageBoxMgr::GetInstance()->getMessageBoxDialog()->isShowing(); }

    ProgressManager* progress = ProgressManager::GetInstance();
    int presses = 0;
};

TEST_F(Progress, HoldsBackEveryTouch) {
    // Taking away what was never shown must not upset the later calls: the next ShowProgress()
    // still blocks.
    progress->HideProgress();
    progress->UnLockScreen();
    tap("button");
    EXPECT_EQ(presses, 1);
    progress->ShowProgress();
    // Calls don't add up: one HideProgress() ends both.
    progress->ShowProgress();
    tapInVain("button");
    EXPECT_EQ(presses, 1);
    progress->HideProgress();
    tap("button");
    EXPECT_EQ(presses, 2);
    progress->LockScreen();
    // Twice the time after which ShowProgress() would make its offer.
    run(30);
    EXPECT_FALSE(offers());
    tapInVain("button");
    EXPECT_EQ(presses, 2);
    progress->UnLockScreen();
    tap("button");
    EXPECT_EQ(presses, 3);
}

TEST_F(Progress, OffersToConnectAgainAfter15Seconds) {
    progress->ShowProgress();
    run(10);
    // Showing it again starts the 15 seconds anew: there is no offer at 10 + 14.5 seconds, but
    // there is one a second later.
    progress->ShowProgress();
    run(14.5f);
    EXPECT_FALSE(offers());
    run(1);
    EXPECT_TRUE(offers());
    // The game text carries the captions of the two buttons in brackets; the box shows only what
    // stands before them.
    EXPECT_EQ(text("info") + " [Connect|Wait]", gameText(75));
    DataManager::getInstance()->openId = "player";
    DataManager::getInstance()->accessToken = "token";
    tap("btnYes");  // the overlay has gone
    run(0.5f);
    const auto& login = sent<PelkoProtocol::Loginout_Request>();
    EXPECT_EQ(login.bCommand, PelkoProtocol::LOGINOUT_LOGIN);
    EXPECT_STREQ(login.stLoginoutRequestParam.stLoginRequset.szOpenID, "player");
    EXPECT_STREQ(login.stLoginoutRequestParam.stLoginRequset.szAccessToken, "token");
    EXPECT_TRUE(login.stLoginoutRequestParam.stLoginRequset.bReConn);
    // Connecting starts a new wait: 14.5 seconds after the tap there is no offer, after 16.5 there
    // is.
    run(14);
    EXPECT_FALSE(offers());
    run(2);
    EXPECT_TRUE(offers());  // it waits again
    tap("btnNo");
    run(0.5f);
    tapInVain("button");  // he waits on
    run(15);
    EXPECT_TRUE(offers());
    progress->HideProgress();  // the answer has come
    run(0.5f);
    EXPECT_FALSE(offers());
    tap("button");
    EXPECT_EQ(presses, 1);
}
