/*
 * Checks when the pictures of activities pop up, when they may be closed and what is asked for
 * after them. noticesCome() plays the server's list of notices, setDay() moves the server's clock,
 * and SetForground() stands for a new login, after which the pictures may show again.
 */
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "data/ConfigMgr.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

struct ActivityPictures : PlayerFixture {
    ActivityPictures() {
        ConfigMgr::GetInstance()->LoadConfig();
        data->openId = "reader";
        data->updateOneUserData(BASEINFO_TYPE_LEVEL, 10);
        setDay(0, 8);
        ads->SetForground();
    }
    void setDay(int day, int hour) {
        // Day 0 begins at midnight UTC, so setDay(0, 23) and setDay(1, 1) are just two hours apart
        // but lie on different days.
        data->setServerTime(static_cast<uint32_t>(1'700'006'400 + (day * 24 + hour) * 3600));
    }
    void noticesCome() {
        Loginout_Response response;
        response.bCommand = LOGINOUT_NOTICE;
        GetNoticeResponse& list = response.stLoginoutResponseParam.stGetNoticeResponse;
        list.construct();
        for (int id = 1; id <= 3; ++id)
            list.astActivityNoticeInfo[list.bNumber++] = {.iActivityID = id, .iImageLoadCount = id == 1 ? 2 : 1};
        answer(response);
        run(0.5f);
    }

    AdsMgr* ads = AdsMgr::getInstance();
    SharedLayers layers{scene};
};

TEST_F(ActivityPictures, CanBeClosedOnTheLastPageAndFromThenOnAtOnce) {
    noticesCome();
    EXPECT_FALSE(engine::findNode("btnClose"));
    EXPECT_FALSE(engine::findNode("btnPrev"));
    press("pressNext");
    run(1);
    EXPECT_FALSE(engine::findNode("btnClose"));
    // The second step reaches the last of three pages; the button for closing is missing until
    // then.
    press("pressNext");
    run(1);
    EXPECT_FALSE(engine::findNode("btnNext"));
    press("pressClose");
    run(0.5f);

    noticesCome();
    EXPECT_FALSE(engine::findNode("btnNext")) << "once a login";
    ads->SetForground();
    noticesCome();
    EXPECT_TRUE(engine::findNode("btnNext"));
    press("pressClose");
    run(0.5f);
}

TEST_F(ActivityPictures, StayAwayForTheRestOfTheDay) {
    setDay(0, 23);
    ads->setNoAds(true);
    noticesCome();
    EXPECT_FALSE(engine::findNode("btnNext"));
    // No new login is needed here: the notices that were held back the day before haven't used up
    // the one showing.
    setDay(1, 1);
    noticesCome();
    EXPECT_TRUE(engine::findNode("btnNext"));
    EXPECT_TRUE(engine::findNode("btnShow"));

    // This is more than a signed 32-bit number can hold, which ends at 2147483647, but it fits an
    // unsigned one.
    constexpr uint32_t in2050 = 2'524'608'000;
    DataManager::getInstance()->setServerTime(in2050);
    ads->setNoAds(true);
    EXPECT_TRUE(ads->isNoAds());
}

// The pictures of activities wait until the player is in his town, and the day's page comes after them.
TEST_F(ActivityPictures, WaitForTheTownWithTheirPages) {
    const auto enter = [this](SCENE_TYPE type) {
        SceneMgr::GetInstance()->SwitchScene(type);
        step();
        // The test's own scene is put back, so its layers stay in use while SceneMgr has been told
        // of another place.
        engine::Director::get().replaceScene(scene);
        step();
    };
    enter(SCENE_MALL);
    allSent<Loginout_Request>();
    noticesCome();
    EXPECT_TRUE(allSent<Loginout_Request>().empty());
    enter(SCENE_TOWN);
    ads->isHomeAgain();
    EXPECT_EQ(sent<Loginout_Request>().bCommand, LOGINOUT_NOTICE);
    noticesCome();
    EXPECT_EQ(sent<Loginout_Request>().bCommand, LOGINOUT_AD_URL);
}
