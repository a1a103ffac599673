/*
 * Tests the login from the client's side: the test sends the answers a server would send and looks
 * at the requests, messages and logouts that follow. The fixture stands at the login scene with a
 * small table of error texts. A refusal can lead to another try, a message, a logout or several of
 * these, depending on its code and on the scene. Further tests cover notices that close logins,
 * operators who remind or ban, and reminders left with the phone. The managers are shared, so each
 * test ends with a logout.
 */
#include <gmock/gmock.h>

#include "Classes/framework/app/Game.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "data/ConfigMgr.h"
#include "engine/device/Native.h"
#include "platform/host/Host.h"
#include "protocol/Player.records.h"
#include "protocol/login/CenterControl.records.h"
#include "protocol/login/Post.records.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {

// A player at the login scene. The test is the server.
struct Login : PlayerFixture {
    // The table of errors is a member and so is in place before the config is loaded here.
    // Emptying the record at the end keeps earlier calls out of loggedOut.
    Login() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        SceneMgr::GetInstance()->SwitchScene(SCENE_LOGIN);
        data->openId = "me";
        data->accessToken = "token";
        host::takeRecord();
        run(0.1f);
    }
    ~Login() override {
        Game::getInstance()->logoutKondel();
        run(1);
    }

    // The reason is copied without a closing zero, so one of 64 letters can fill the field to its
    // end, which a test below needs. A shorter one ends at the zeros already there. It must not be
    // longer than the field.
    static void refuse(int result, std::string_view reason = "") {
        Loginout_Response response;
        response.iResult = result;
        response.bCommand = LOGINOUT_LOGIN;
        auto& text = response.stLoginoutResponseParam.stLoginResponse.szGrowUpMsg;
        std::copy(reason.begin(), reason.end(), text);
        answer(response);
    }
    // The result is left at its default, which stands for success.
    static void welcome(int tutorialStep) {
        Loginout_Response response;
        response.bCommand = LOGINOUT_LOGIN;
        response.stLoginoutResponseParam.stLoginResponse.wGuildStep = static_cast<uint16_t>(tutorialStep);
        answer(response);
    }
    // Reading the record also empties it. The answer therefore covers the time since the last
    // call, and a second call right after a true one gives false.
    static bool loggedOut() { return std::ranges::count(host::takeRecord(), "OvoLogout"); }

    LoginMgr* login = LoginMgr::GetInstance();
    TestTables tables{{"Errno", "dwValue,szMsg\n10304,Once more\n10309,Busy\n12003,Banned\n"}};
};

TEST_F(Login, RequestTellsWhoComesAndOnWhat) {
    data->platform = PLATFORM_LUMO;
    data->payToken = std::string(300, 'p');
    login->SendLoginRequest(std::string(100, 'o'), "token", false);
    const LoginRequset request = sent<Loginout_Request>().stLoginoutRequestParam.stLoginRequset;
    // Long values are cut to leave room for the closing zero: 100 letters become 63 and 300 become
    // 255.
    EXPECT_EQ(request.szOpenID, std::string(63, 'o'));
    EXPECT_EQ(request.szPayToken, std::string(255, 'p'));
    EXPECT_STREQ(request.szAccessToken, "token");
    EXPECT_EQ(request.bLoginType, PLATFORM_LUMO);
    EXPECT_EQ(request.dwClientVersion, 25u);
    EXPECT_EQ(request.wScreenWidth, 1136);
    EXPECT_EQ(request.bReConn, 0);
    EXPECT_FALSE(logged("token")) << "secrets are for no log";
}

TEST_F(Login, IsTriedFourTimesMoreWhenTheServerAsksForThat) {
    // The second round shows that the tries are counted from the start again after a logout.
    for (int round = 0; round < 2; ++round) {
        login->SendLoginRequest("me", "token", false);
        sent<Loginout_Request>();
        // Four refusals each bring a new request, marked as a reconnection. The fifth brings the
        // message and the logout, so one login makes five requests at most.
        for (int i = 0; i < 4; ++i) {
            refuse(10304);
            const LoginRequset again = sent<Loginout_Request>().stLoginoutRequestParam.stLoginRequset;
            EXPECT_STREQ(again.szOpenID, "me");
            EXPECT_EQ(again.bReConn, 1);
        }
        EXPECT_FALSE(loggedOut());
        refuse(10304);
        EXPECT_TRUE(loggedOut());
        EXPECT_THAT(engine::takeMessageBoxes(), ElementsAre("Once more"));
        // Set again for the second round, which follows a logout.
        data->openId = "me";
    }
}

TEST_F(Login, TriedAgainStillBeginsTheTutorial) {
    login->SendLoginRequest("me", "token", false);
    // The second try goes out marked as a reconnection, but for the player it is still the first
    // login, so step 1 must open the tutorial.
    refuse(10304);
    welcome(1);
    EXPECT_EQ(GuideMgr::GetInstance()->GetCurGuideId(), 1);
}

TEST_F(Login, AfterALostLineAsksForWhatMayHaveBeenBoughtMeanwhile) {
    // The last argument marks a reconnection. The tutorial is over at step 0, and the client asks
    // for the avatar's things again.
    login->SendLoginRequest("me", "token", true);
    welcome(0);
    EXPECT_EQ(sent<AvatarOperate_Request>().bCommand, AVATAR_OP_FETCH);
}

TEST_F(Login, RefusalsSayWhyAndLogOut) {
    // Code 9999 has no row in the table on purpose; without this the missing row would count as an
    // error.
    engine::allowMissing("row: Table/Errno.bin 9999");
    // The text comes from the server's reason where there is one, else from the table or the game
    // itself. Only the outdated version doesn't log out.
    const struct {
        int result;
        const char *reason, *text;
        bool logsOut;
    } cases[] = {
        {10309, "", "Busy", true},
        {10322, "Too late for children", "Too late for children", true},
        // Sixty-four letters, and no end.
        {10322, "0123456789012345678901234567890123456789012345678901234567890123",
         "0123456789012345678901234567890123456789012345678901234567890123", true},
        {10318, "", "This version of the game is too old. Please get the new one.", false},
        {12003, "", "Banned", true},
    };
    for (const auto& test : cases) {
        // Boxes and record are both emptied in each round, so a message or logout can't be taken
        // for that of the next code.
        refuse(test.result, test.reason);
        EXPECT_THAT(engine::takeMessageBoxes(), ElementsAre(test.text)) << test.result;
        EXPECT_EQ(loggedOut(), test.logsOut) << test.result;
    }
    // Code 12003 logs out when it answers a login, but not when it comes with these two commands.
    // Any message they bring is thrown away, to leave the last check a clean start.
    for (const LOGINOUT_CMD news : {LOGINOUT_NOTICE, LOGINOUT_AD_URL}) {
        answer(Loginout_Response{.iResult = 12003, .bCommand = static_cast<uint8_t>(news)});
        EXPECT_FALSE(loggedOut()) << "the login has long been answered";
        engine::takeMessageBoxes();
    }
    refuse(9999);
    EXPECT_THAT(engine::takeMessageBoxes(), IsEmpty()) << "a code without a text";
    EXPECT_TRUE(loggedOut());
}

TEST_F(Login, InHisTownThePlayerReadsTheReasonBeforeHeHasToGo) {
    SceneMgr::GetInstance()->SwitchScene(SCENE_TOWN);
    run(0.5f);
    // The progress display is up when the refusal comes and must not keep the message from being
    // seen.
    ProgressManager::GetInstance()->ShowProgress();  // he has just connected again
    refuse(12003);
    run(0.5f);
    EXPECT_TRUE(engine::findText("Banned"));
    welcome(0);
    run(0.5f);
    EXPECT_FALSE(engine::findText("Banned")) << "a later login has worked";
    refuse(12003);
    run(0.5f);
    // The record hasn't been read since the test began, so this covers both refusals: in the town
    // neither logs out until the button is pressed.
    EXPECT_FALSE(loggedOut());
    press("pressOk");
    run(0.5f);
    EXPECT_TRUE(loggedOut());
    EXPECT_EQ(SceneMgr::GetInstance()->getCurrentType(), SCENE_LOGIN);
}

TEST_F(Login, NoticesCloseLoginsAndNameTheNewestVersion) {
    EXPECT_TRUE(login->CanQuickLogin(3)) << "nothing is known yet";

    Post_Response notices;
    // Adds a post at the end and counts it. The list is kept between answers, so later ones repeat
    // the earlier posts until bNumber is set back.
    const auto add = [&notices](int type, uint32_t area, const char* title) {
        GamePost& post = notices.astPostList[notices.bNumber++];
        post.iType = type;
        post.dwAreaId = area;
        std::strcpy(post.szNoticeTitle, title);
        std::strcpy(post.szNoticeContent, (std::string(title) + " text").c_str());
        std::strcpy(post.szUrl, (std::string(title) + " link").c_str());
    };
    notices.wResult = 1;
    add(1, PLATFORM_LUMO, "closed");
    answer(notices);
    EXPECT_FALSE(login->isInitNoticeInfo()) << "a failed answer is none";

    // The post for Lumo is still in the list, so this answer carries three: the closed one, one
    // for area 3, and one of a kind that closes nothing.
    notices.wResult = 0;
    add(1, 3, "elsewhere");
    add(7, PLATFORM_SOREL, "of no known kind");
    answer(notices);
    EXPECT_TRUE(login->isInitNoticeInfo());
    EXPECT_TRUE(login->isLumoServerStop());
    EXPECT_EQ(login->getStoppingServerInfo().lumoText, "closed text");
    EXPECT_EQ(login->getStoppingServerInfo().lumoLink, "closed link");
    EXPECT_FALSE(login->isSorelServerStop() || login->isGuestServerStop());
    EXPECT_FALSE(login->CanQuickLogin(PLATFORM_LUMO));
    EXPECT_TRUE(login->CanQuickLogin(PLATFORM_SOREL));
    EXPECT_FALSE(login->CanQuickLogin(3));

    // Back to 0, so the new posts overwrite the old ones from the first place on.
    notices.bNumber = 0;
    add(2, 0, "0.9");
    add(2, 0, host::versionName);
    answer(notices);
    EXPECT_FALSE(login->isLumoServerStop()) << "a new answer replaces the old one";
    EXPECT_FALSE(login->isOldVersion()) << "the last one counts";
    // The third version in the list is newer than the game, and now even an area that isn't closed
    // refuses the quick login.
    add(2, 0, "99");
    answer(notices);
    EXPECT_TRUE(login->isOldVersion());
    EXPECT_EQ(login->getVersionInfo().link, "99 link");
    EXPECT_FALSE(login->CanQuickLogin(PLATFORM_SOREL));
}

TEST_F(Login, OperatorsRemindAndBan) {
    SceneMgr::GetInstance()->SwitchScene(SCENE_TOWN);
    run(0.5f);
    SCCenterControlNotify notice;
    notice.bOperation = 1;
    std::strcpy(notice.stReqData.stTolvikCenterControlRemind.szMsgContent, "Time for a break");
    answer(notice);
    run(0.5f);
    EXPECT_TRUE(engine::findText("Time for a break"));
    press("pressOk");
    run(0.5f);
    EXPECT_FALSE(loggedOut());

    notice.bOperation = 2;
    // The request data holds one record at a time. The one for a ban has to be made before its
    // text is written.
    notice.stReqData.construct(2);
    std::strcpy(notice.stReqData.stTolvikCenterControlBanPlay.szMsgContent, "Closed until noon");
    answer(notice);
    run(0.5f);
    EXPECT_TRUE(engine::findText("Closed until noon"));
    press("pressOk");
    run(0.5f);
    // The reminder left the player in the game after the same button; the ban sends him out.
    EXPECT_TRUE(loggedOut());
}

TEST_F(Login, RemindersComeAtTheirTimeOfDay) {
    // The text for 132 has a second %s that gets nothing, which is why "Ada waits " ends with a
    // space below.
    tables.change({{"Parameter", "iID,iValue\n80,1\n81,10\n82,43200\n83,1\n84,43200\n"},
                   {"Description", "dwID,szText\n131,%s calls\n132,%s waits %s\n"}});
    ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
    // Plans the reminders for a level and gives back their texts and delays in seconds. The old
    // ones are cleared first, or each call would add to those before.
    const auto delays = [this](int level) {
        data->updateUserData(BASEINFO_TYPE_LEVEL, level);
        engine::callJava("com/morvath/Pelko/pelko", "clearLocalNotifies", "()V");
        login->addNotify();
        std::vector<std::pair<std::string, int>> result;
        for (auto& [text, seconds] : host::reminders()) result.emplace_back(text, seconds);
        return result;
    };
    // Taking off the rest of the division by 86400 gives midnight, and 13 hours more make it one
    // in the afternoon. The reminders are due at 43200 seconds, noon, which has just passed: the
    // next noon is 23 hours away.
    setTime(1'700'000'000 - 1'700'000'000 % 86400 + 13 * 3600);
    EXPECT_THAT(delays(5), IsEmpty()) << "without a name";

    PlayerSnapInfo self;
    self.ullUid = ownUid;
    std::strcpy(self.szRoleName, "Ada");
    // The player's own name is read from the data of his platform friends, so he has to be entered
    // there himself.
    data->getPlayerPlatformData()->UpdateFriendGameInfo(1, &self);
    constexpr int hour = 3600;
    // 95 hours are 23 + 3 × 24, the fourth noon from now. At level 11 the first reminder moves one
    // day on, to 23 + 24 = 47 hours, and the second stays.
    EXPECT_THAT(delays(10), ElementsAre(std::pair("Ada calls", 23 * hour), std::pair("Ada waits ", 95 * hour)));
    EXPECT_THAT(delays(11), ElementsAre(std::pair("Ada calls", 47 * hour), std::pair("Ada waits ", 95 * hour)));
}

}  // namespace
