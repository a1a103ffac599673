#include "Classes/framework/Escape.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/LoginModule/view/StartingPage.h"
#include "engine/draw/RecordingGl.h"
#include "engine/draw/Renderer.h"
#include "platform/JavaBridge.h"
#include "protocol/login/Login.records.h"
#include "tests/hud/HudFixture.h"

struct Transitions : HudFixture {
    bool covered() { return shows("balloon"); }
};

// Closed clouds ask for the next place, and wait until it is there.
TEST_F(Transitions, CloudsCloseAskAndOpen) {
    startAfresh();
    FriendsMgr::GetInstance()->VisitFriends(5);
    tapInVain("pressShop");
    EXPECT_NE(frontWindow(), DialogType::ShopDialog);
    run(2);
    EXPECT_EQ(sent<PelkoProtocol::Visitor_Request>().ullUid, 5u);
    EXPECT_TRUE(covered());
    hud->PlayEnterFriendComplete();
    run(2);
    EXPECT_FALSE(covered());

    hud->PlayStartEnterFriendCloudEffect(true);
    run(2);
    EXPECT_EQ(sent<PelkoProtocol::Loginout_Request>().bCommand, PelkoProtocol::LOGINOUT_TOWN);
    hud->PlayEnterDisplayStandCloudEffect(true);
    run(2);
    EXPECT_EQ(SceneMgr::GetInstance()->getCurrentType(), SCENE_DISPLAY_STAND);
    hud->ClearCloudEffect();
    EXPECT_FALSE(covered());
}

TEST_F(Transitions, CloudsOpenOverTheOwnTownAlone) {
    hear({"firstInHome"});
    hud->PlayFirstHomeCloudEffect();
    EXPECT_TRUE(covered());
    run(2);
    EXPECT_FALSE(covered());
    data->setCurrentUid(5);
    hud->PlayFirstHomeCloudEffect();
    EXPECT_FALSE(covered());
    EXPECT_EQ(events.size(), 1u);
}

// The back key would open the question "Leave the game?" behind the clouds, where nobody sees it.
TEST_F(Transitions, EscapeOpensNothingBehindClouds) {
    startAfresh();
    EXPECT_FALSE(leaveWhatIsInFront());
    FriendsMgr::GetInstance()->VisitFriends(5);
    for (int tenths = 0; tenths < 30; ++tenths) {
        run(0.1f);
        EXPECT_TRUE(leaveWhatIsInFront()) << tenths << " tenths of a second on the way";
    }
    confirmExit();  // the phone's back key
    hud->PlayEnterFriendComplete();
    run(0.1f);
    EXPECT_TRUE(leaveWhatIsInFront());
    run(2);
    EXPECT_FALSE(covered());
    hud->ShowLoadingProgress(true);
    confirmExit();
    hud->ShowLoadingProgress(false);
    run(0.5f);
    EXPECT_FALSE(engine::findText("Leave the game?"));
    confirmExit();
    run(0.5f);
    EXPECT_TRUE(engine::findText("Leave the game?"));
}

// The same question, which the phone's back key asks, would open behind the comic.
TEST_F(Transitions, TheBackKeyTurnsTheComic) {
    startAfresh();
    StartingPage::getInstance()->show();
    run(0.5f);
    confirmExit();
    run(0.5f);
    EXPECT_TRUE(engine::findNode("caption2"));
    EXPECT_FALSE(engine::findText("Leave the game?"));
    StartingPage::getInstance()->close();
    confirmExit();
    run(0.5f);
    EXPECT_TRUE(engine::findText("Leave the game?"));
    press("pressClose");
}

// An answer that never comes leaves nobody behind clouds.
TEST_F(Transitions, CloudsGoWhenTheServerIsSilent) {
    FriendsMgr::GetInstance()->VisitFriends(5);
    run(14);
    EXPECT_TRUE(covered());
    run(4);
    EXPECT_FALSE(covered());
    tap("btnNo");  // of the offer to connect again
}

TEST_F(Transitions, LoadingScreenHidesTheButtons) {
    startAfresh();
    hud->ShowLoadingProgress(true);
    tapInVain("pressShop");
    EXPECT_NE(frontWindow(), DialogType::ShopDialog);
    hud->ShowLoadingProgress(false);
    press("pressShop");
    EXPECT_EQ(frontWindow(), DialogType::ShopDialog);
}

TEST_F(Transitions, LoadingScreenTellsHowFarItIs) {
    const auto percent = [] { return dynamic_cast<engine::Label*>(engine::findNode("tfPercent"))->text(); };
    hud->SetLoadingProgressPercent(50);
    hud->ShowLoadingProgress(true);
    EXPECT_EQ(percent(), "0%");
    hud->SetLoadingProgressPercent(99.9f);
    EXPECT_EQ(percent(), "99%");
    EXPECT_FLOAT_EQ(engine::findNode("img")->scaleX(), 1);

    // The picture still fills a window that is wider than itself.
    hud->ShowLoadingProgress(false);
    EXPECT_FALSE(shows("tfPercent"));
    engine::Director::get().setWinSize({1280, 640});
    hud->ShowLoadingProgress(true);
    EXPECT_NEAR(engine::findNode("img")->scaleX(), 1.125f, 0.001f);
    hud->ShowLoadingProgress(false);
    engine::Director::get().setWinSize({1136, 640});
}

// The last answers also ask for pictures. The loading screen stays until these have come.
TEST_F(Transitions, LoadingScreenStaysUntilTheMapIsWhole) {
    engine::Renderer::get().setGl(engine::recordingGl());
    hud->ShowLoadingProgress(true);
    hud->ShowLoadingProgress(false);
    run(0.1f);
    engine::TextureCache::get().add("UI/common/logo.png");
    run(0.2f);
    EXPECT_TRUE(shows("tfPercent"));
    run(1);
    EXPECT_FALSE(shows("tfPercent"));
}
