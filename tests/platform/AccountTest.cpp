/*
 * Drives the platform's account functions on a computer: logging in and out, tokens that have
 * ended, wake-ups by another account, and sharing. A test puts an account and a phone into the
 * host, calls a function of the bridge or hands a result to g_kondelCallBack, steps the game, and
 * then reads what was asked of the platform and which requests wait for the network. The account,
 * the phone, the record and the waiting messages are shared by the whole program, so a case in a
 * loop has to begin with forget(). Taking the record or the requests also empties them, which is
 * why later checks see only what came after.
 */
#include <gmock/gmock.h>
#include <sys/stat.h>

#include "Classes/framework/app/Game.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Files.h"
#include "engine/device/Find.h"
#include "engine/device/Native.h"
#include "engine/draw/Image.h"
#include "net/MessageManager.h"
#include "platform/JavaBridge.h"
#include "platform/OvoObservers.h"
#include "platform/PlatformBridge.h"
#include "platform/host/Host.h"
#include "tests/support/HeadlessGame.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int sorel = PLATFORM_SOREL, lumo = PLATFORM_LUMO;

// With platform 0 the record stays as it was made, whatever the flag and the count say, so that
// nobody is stored. Otherwise the tokens are numbered from 1: account(sorel, 0, 2) has the types 1
// and 2, which end at 1001 and 1002. The open id and the values share one word, so a single search
// of the log finds each of them.
sLoginRet account(int platform, int flag, int tokens) {
    sLoginRet record;
    if (!platform) return record;
    record.platform = platform;
    record.flag = flag;
    record.openId = "secret-id";
    for (int i = 1; i <= tokens; ++i) record.tokens.push_back({i, "secret-token" + std::to_string(i), 1000 + i});
    return record;
}

// A player before the login scene, whose logins wait for a network thread that never starts.
struct PlatformAccount : HeadlessGame {
    PlatformAccount() {
        ConfigMgr::GetInstance()->LoadConfig();
        forget();
    }
    // The phone outlives the test; without this, the next one could start on a phone that lacks
    // Sorel or Lumo.
    ~PlatformAccount() override { host::phone() = {}; }

    // The messages and the record are emptied last, so that what the steps before them leave there
    // isn't counted for the next case.
    void forget() {
        host::phone() = {};
        host::writeAccount({});
        Game::getInstance()->logoutKondel();
        loginRequests();
        host::takeRecord();
    }
    // How often the game has logged in since the last call.
    static int loginRequests() {
        int count = 0;
        static CSMSG message;
        // Takes out the waiting messages of other kinds too, so a later check can't find them any
        // more.
        while (GamePlay::MessageManager::GetInstance()->TakeWaiting(message)) {
            const bool login = message.stHead.wMsgID == Loginout_Request::messageId;
            // The id is looked at first, as the body may be read as a Loginout_Request only if it
            // is one. That message carries other commands as well, so the command decides whether
            // it counts.
            count += login && message.body<Loginout_Request>().bCommand == LOGINOUT_LOGIN;
        }
        return count;
    }

    DataManager* data = DataManager::getInstance();
};

// No lines give an empty text, with which a case can say that nothing was asked of the platform.
std::string joined(const std::vector<std::string>& lines) {
    std::string text;
    for (const std::string& line : lines) text += (text.empty() ? "" : ", ") + line;
    return text;
}

TEST_F(PlatformAccount, LogsInByWhatThePhoneHas) {
    using sLoginRet::success;
    // The button pressed, then the stored account (0 is nobody) with its flag and its number of
    // tokens, then the calls expected in their order. logsIn covers both the request to the server
    // and the open id in the player's data.
    struct Case {
        const char* name;
        int press, stored, flag, tokens;
        const char* asks;
        bool logsIn;
        bool hasSorelApp = true;
    };
    // OvoLogin 0 goes on with the stored account, while 1 and 2 ask Sorel and Lumo anew. An
    // account of the other platform is logged out before that. With a single token there is only a
    // logout, and the player has to press again. On a phone without Sorel's app the QR code takes
    // the place of OvoLogin 1, and no logout comes before it.
    const Case cases[] = {
        {"nobody", sorel, 0, 0, 0, "OvoLogin 1", true},
        {"known", sorel, sorel, 0, 2, "OvoLogin 0", true},
        {"known, a token is missing", sorel, sorel, 0, 1, "OvoLogout", false},
        {"access has ended", sorel, sorel, 2007, 2, "OvoLogout, OvoLogin 1", true},
        {"refresh has ended", sorel, sorel, 2008, 2, "OvoLogin 0", true},
        {"of Lumo", sorel, lumo, 0, 2, "OvoLogout, OvoLogin 1", true},
        {"no app, known", sorel, sorel, 0, 2, "OvoLogin 0", true, false},
        {"no app, access has ended", sorel, sorel, 2007, 2, "OvoQrCodeLogin 1", true, false},
        {"no app, nobody", sorel, 0, 0, 0, "OvoQrCodeLogin 1", true, false},
        {"Lumo: nobody", lumo, 0, 0, 0, "OvoLogin 2", true},
        {"Lumo: known", lumo, lumo, 1006, 2, "OvoLogin 0", true},
        {"Lumo: a token is missing", lumo, lumo, 0, 1, "OvoLogout", false},
        {"Lumo: of Sorel", lumo, sorel, 0, 2, "OvoLogout, OvoLogin 2", true},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        forget();
        host::phone().hasSorel = each.hasSorelApp;
        // Has to come after forget(), which empties the stored account.
        host::writeAccount(account(each.stored, each.flag, each.tokens));
        each.press == sorel ? Ovo_SorelLogin() : Ovo_LumoLogin();
        step(3);
        EXPECT_EQ(joined(host::takeRecord()), each.asks);
        // True compares as 1, so a second login request would fail here just as a missing one.
        EXPECT_EQ(loginRequests(), each.logsIn);
        EXPECT_EQ(data->openId.empty(), !each.logsIn);
    }
    // Looked up once for all the cases: neither the open id nor a token may get into the log.
    EXPECT_FALSE(logged("secret"));
}

// The platform decides what a token is for. With Sorel the first one is for access and also pays,
// and the second is kept apart; with Lumo the second one pays and the first takes the other place.
// The expiry is that of the first token, 1000 + 1.
TEST_F(PlatformAccount, GivesEachTokenItsUse) {
    host::writeAccount(account(sorel, 0, 2));
    EXPECT_TRUE(Ovo_AutoLogin());
    EXPECT_EQ(data->accessToken, "secret-token1");
    EXPECT_EQ(data->payToken, "secret-token1");
    EXPECT_EQ(data->secondToken, "secret-token2");
    EXPECT_EQ(data->tokenExpiry, 1001);
    host::writeAccount(account(lumo, 0, 2));
    EXPECT_TRUE(Ovo_AutoLogin());
    EXPECT_EQ(data->payToken, "secret-token2");
    EXPECT_EQ(data->secondToken, "secret-token1");
    host::writeAccount({});
    EXPECT_FALSE(Ovo_AutoLogin());
}

TEST_F(PlatformAccount, IsForItsOwnerAlone) {
    Ovo_LumoLogin();
    step(3);
    data->bEverPlayStarting();  // the settings' keys hold the open id
    step();
    for (const char* file : {"account", "settings"}) {
        struct stat status;
        ASSERT_EQ(stat((folder + file).c_str(), &status), 0) << file;
        // The mask drops the bits for the kind of file. What remains must be reading and writing
        // for the owner and nothing for the group or others.
        EXPECT_EQ(status.st_mode & 0777, 0600u) << file;
    }
    Ovo_Logout(false);
    // The size is -1 only where there is no file, so the logout must remove it; an empty file
    // would give 0.
    EXPECT_EQ(engine::Files::get().size(folder + "account"), -1);
}

// A flag counts only together with its platform: 2007 ends an account of Sorel but not one of
// Lumo, for which 1006 and 1007 do. Only Sorel's 2007 asks for a new login at once. With 2008 the
// player is just logged out here, although a press on the login button would go on with that same
// account.
TEST_F(PlatformAccount, LogsOutWhenItsTokensHaveEnded) {
    struct Case {
        int platform, flag;
        const char* asks;
        bool ended;
    };
    for (const Case& each :
         {Case{sorel, 0, "", false}, Case{sorel, 2007, "OvoLogout, OvoLogin 1", true},
          Case{sorel, 2008, "OvoLogout", true}, Case{lumo, 1006, "OvoLogout", true},
          Case{lumo, 1007, "OvoLogout", true}, Case{lumo, 2007, "", false}, Case{0, 0, "", false}}) {
        SCOPED_TRACE(each.flag);
        forget();
        host::writeAccount(account(each.platform, each.flag, 2));
        EXPECT_EQ(Ovo_tokenExpired(), each.ended);
        EXPECT_EQ(joined(host::takeRecord()), each.asks);
    }
}

TEST_F(PlatformAccount, AsksLumoAgainAfterALogoutWhereThatIsOn) {
    TestTables tables;
    for (const bool on : {false, true}) {
        // Parameter 54 is the switch. The new table counts only once LoadConfig has read it.
        tables.change({{"Parameter", on ? "iID,iValue\n54,1\n" : "iID,iValue\n54,0\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        for (const int platform : {lumo, sorel}) {
            forget();
            host::writeAccount(account(platform, 0, 2));
            Ovo_Logout(true);
            // Of the four combinations only an account of Lumo with the switch on is followed by a
            // login; the other three end with the logout.
            EXPECT_EQ(joined(host::takeRecord()), on && platform == lumo ? "OvoLogout, OvoLogin 2" : "OvoLogout");
        }
    }
}

TEST_F(PlatformAccount, TakesRefreshedTokensWithoutALogin) {
    host::writeAccount(account(sorel, 0, 2));
    Ovo_SorelLogin();
    step(3);
    // Drops the request of the login itself, so that the count below is that of the refresh alone.
    loginRequests();
    Ovo_SorelRefreshToken();
    step(3);
    EXPECT_EQ(data->accessToken, host::readAccount().tokens[0].value);
    // The line before would also hold if nothing had been refreshed, as the game and the stored
    // account would then still share the old token.
    EXPECT_NE(data->accessToken, "secret-token1");
    EXPECT_EQ(loginRequests(), 0);

    // A result with fewer tokens changes nothing.
    for (const int flag : {sLoginRet::success, sLoginRet::sorelRefreshed}) {
        for (int tokens = 0; tokens < 2; ++tokens) {
            sLoginRet result = account(sorel, flag, tokens);
            g_kondelCallBack.OnLoginNotify(result);
            step(2);
            // The result with one token carries the old value again, so taking it over would show
            // here.
            EXPECT_NE(data->accessToken, "secret-token1");
        }
    }

    // Too late: he has logged out, and the next one may be playing.
    sLoginRet late = account(sorel, sLoginRet::sorelRefreshed, 2);
    // The late result belongs to neither of these: nobody is logged in, or somebody with another
    // open id is. In both cases the id must stay as it is.
    for (const char* const player : {"", "another-id"}) {
        data->openId = player;
        g_kondelCallBack.OnLoginNotify(late);
        step(2);
        EXPECT_EQ(data->openId, player);
    }
}

TEST_F(PlatformAccount, AnotherAccountMayTakeOver) {
    SceneMgr::GetInstance()->SwitchScene(SCENE_LOGIN);
    engine::Director::get().replaceScene(SceneMgr::GetInstance()->getCurrentScene());
    step(2);
    wakeupRet_ wakeup{.platform = lumo, .openId = "secret-id"};
    g_kondelCallBack.OnWakeupNotify(wakeup);  // nobody is logged in
    host::writeAccount(account(lumo, 0, 2));
    g_kondelCallBack.OnWakeupNotify(wakeup);  // the same
    wakeup.openId = "other";
    run(0.5f);
    // Neither wake-up may have raised the question: the first found no account to compare with,
    // and the second named the one that is stored.
    EXPECT_FALSE(engine::findSelector("pressOk"));
    g_kondelCallBack.OnWakeupNotify(wakeup);
    run(0.5f);
    EXPECT_TRUE(engine::findText("You came here from Lumo with another account. Log out and play with that one?"));
    // The question alone changes nothing; the stored account goes only when the player agrees.
    EXPECT_EQ(host::readAccount().openId, "secret-id");
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(host::readAccount().platform, 0);
}

// The platform of the stored account chooses the app, not the caller. Sorel gets the picture as
// share.jpg and Lumo as test.jpg. A friend's picture for Sorel is handed over under the name
// sharefriend.png, and an empty link for Lumo gives way to the game's own share page.
TEST_F(PlatformAccount, SharesThroughItsApp) {
    const engine::Image picture = engine::Image::blank(8, 8);
    host::writeAccount(account(sorel, 0, 2));
    Ovo_Share(1, "", "", picture);
    EXPECT_THAT(host::takeRecord(), ElementsAre("ShareToSorelPhoto " + folder + "share.jpg"));
    ASSERT_TRUE(picture.save(folder + "friend.jpg"));
    Ovo_ShareToFriend(1, folder + "friend.jpg", "Come!", "https://example.org/");
    EXPECT_THAT(host::takeRecord(),
                ElementsAre("ShareToSorelFriend " + folder + "sharefriend.png|Come!|https://example.org/"));

    host::writeAccount(account(lumo, 0, 2));
    Ovo_Share(1, "", "", picture);
    Ovo_ShareToFriend(1, "https://example.org/p.png", "Come!", "");
    EXPECT_THAT(host::takeRecord(),
                ElementsAre("OvoSendToLumoWithPhoto " + folder + "test.jpg",
                            "OvoSendToLumo Pelko|Come!|https://www.pelko.example/share.shtml"));
}

TEST_F(PlatformAccount, KeepsEachPictureThatWasShared) {
    for (const int platform : {sorel, lumo}) {
        // The width tells the pictures apart later, as it is eight times the number of the
        // platform.
        const engine::Image picture = engine::Image::blank(8 * platform, 8);
        host::writeAccount(account(platform, 0, 2));
        ASSERT_TRUE(picture.save(folder + "test.jpg"));
        saveDrawScreenPic(folder + "test.jpg");  // he hasn't been asked yet
        Ovo_Share(1, "", "", picture);
    }
    const auto widthOf = [this](const char* photo) {
        const auto bytes = engine::Files::get().read(folder + "photos/" + photo);
        // A photo that isn't there gives the width 0, which no saved picture here has.
        return bytes ? engine::Image::measure(*bytes)->width : 0;
    };
    EXPECT_EQ(widthOf("Pelko town.jpg"), 8 * sorel);
    EXPECT_EQ(widthOf("Pelko town 2.jpg"), 8 * lumo);
    // saveDrawScreenPic ran twice as well. If it kept a photo by itself, there would be more than
    // the two that were shared.
    EXPECT_EQ(widthOf("Pelko town 3.jpg"), 0);
}

TEST_F(PlatformAccount, SaysWhatKeepsItFromSharing) {
    const SharedLayers layers(scene);
    SceneMgr::GetInstance()->SwitchScene(SCENE_TOWN);  // the login has no such boxes
    engine::Director::get().replaceScene(scene);
    const engine::Image picture = engine::Image::blank(8, 8);
    // The text has to be looked for before the button closes the box. An empty record shows that
    // the game stopped at the notice and asked nothing of the platform.
    const auto says = [this](const char* text) {
        run(0.5f);
        const bool said = engine::findText(text);
        press("pressOk");
        run(0.5f);
        return said && host::takeRecord().empty();
    };
    host::writeAccount(account(lumo, 0, 2));
    // Without this method the game learns of no folder to put the picture in.
    engine::removeJavaMethod("GetStoragePath", "()Ljava/lang/String;");
    Ovo_Share(1, "", "", picture);
    EXPECT_TRUE(says("This phone has no room for the picture."));
    host::addJavaMethods();
    host::phone().hasLumo = false;
    Ovo_ShareToFriend(1, "", "Come!", "");
    EXPECT_TRUE(says("Lumo is not installed on this phone."));
    host::phone().canAddFriends = false;
    // Lumo is still missing from this phone, yet the notice is the one about its age: adding
    // friends looks at canAddFriends.
    quickAddGameFriendToLumo("secret-id", "", "");
    EXPECT_TRUE(says("Your Lumo is too old to add friends from here."));

    host::writeAccount(account(sorel, 0, 2));
    host::phone().hasSorel = false;
    Ovo_Share(1, "", "", picture);
    EXPECT_TRUE(says("Sorel is not installed on this phone."));
}

}  // namespace
