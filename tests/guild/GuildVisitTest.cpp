/*
 * Plays whole visits to a guild against a served game, so that requests, answers and scene changes
 * run as they do for a player. The fixture enters the town, has the server put the player into a
 * guild and waits until that guild's scene stands; a test then ends, interrupts or extends the
 * visit. Since answers take time, a step that depends on one waits for its visible result, and a
 * fixed run only lets windows settle. Most ways out meet in one helper, which checks that the home
 * town is complete and nothing of the guild is left.
 */
#include <gmock/gmock.h>

#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/app/Game.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Sound.h"
#include "platform/PlatformBridge.h"
#include "server/Attributes.h"
#include "server/Guild.h"
#include "tests/support/ServedGame.h"

// A player who has founded Sunhill stands in its scene.
struct GuildVisits : ServedGame {
    // The server makes the change, and the game has to hear of it before myGuildId() is of any
    // use; hence the wait between the two. The 0 stands where a guest gives a guild's code.
    GuildVisits() {
        enterTown();
        town.change([](server::Call& call) { server::putIntoGuild(call, "Sunhill"); });
        until([this] { return guilds->IsInGuild(); });
        guilds->SendEnterGuildCSReq(guilds->GetGuildData()->myGuildId(), 0);
        until([] { return engine::findNode("guildInfoGroup"); });
        run(0.5f);
    }
    // The town's type alone isn't enough: its map items must be set up, the sky gone and the HUD's
    // buttons back. The extra second gives anything left of the guild time to show itself before
    // the checks.
    void untilHome() {
        until([] {
            return SceneMgr::GetInstance()->getCurrentType() == SCENE_TOWN &&
                   MapItemMgr::getInstance()->HasBeenInitMapItem() && !engine::findNode("sky") &&
                   engine::findNode("btnShop");
        });
        run(1);
        EXPECT_TRUE(DataManager::getInstance()->isAtHome());
        EXPECT_EQ(guilds->GetGuildData()->shownGuildId(), 0u);
        EXPECT_FALSE(engine::findNode("guildInfoGroup"));
    }
    GuildMgr* guilds = GuildMgr::GetInstance();
};

TEST_F(GuildVisits, EndWithALostConnection) {
    // The fault is set up before the button is pressed, so that the way home itself runs into it.
    // Connecting again must lead to the town, not back into the guild, and the membership stays.
    town.provoke(server::Fault::reset);
    press("pressHome");
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    untilHome();
    EXPECT_TRUE(guilds->IsInGuild());
}

TEST_F(GuildVisits, EndAtALogout) {
    Game::getInstance()->logoutKondel();
    run(1);
    storeAccount();
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    untilHome();
    // What was known of the guild before the logout must not live on in the next login.
    EXPECT_FALSE(guilds->IsInGuild());
}

// Whoever leaves the app with one of its windows open comes back to his town, where no guild is shown any more.
TEST_F(GuildVisits, LeaveWindowsThatAskForNothing) {
    const std::function<void()> windows[] = {[this] { guilds->showGuildInfoDialog(true, true); },
                                             [this] { guilds->showGuildMemberDialog(true, GUILD_MEMBERS); }};
    // The first round ends at home, so each round has to enter the guild again before it opens its
    // window.
    for (const auto& open : windows) {
        guilds->SendEnterGuildCSReq(guilds->GetGuildData()->myGuildId(), 0);
        until([] { return engine::findNode("guildInfoGroup"); });
        open();
        run(1);
        engine::Application::get()->enterBackground();
        step(3);
        // Time passes while the app is in the background, so the return is one after a long
        // absence.
        engine::Clock::advance(60'000);
        engine::Application::get()->enterForeground();
        untilHome();
        EXPECT_FALSE(engine::findText("That didn't work"));
        // Closes what is still open, so that the next round starts without the window of this one.
        DialogsManager::GetInstanse()->closeAllAtOnce();
    }
}

// The player visits Ana's town, from there her guild, and goes home again.
TEST_F(GuildVisits, LeadOnToFriendsAndTheirGuilds) {
    const uint64_t ana = server::personWithOpenId("ana")->uid;
    // Empties the record, so that the later check hears only what was played on the way to her
    // town.
    engine::Sound::get().takeRecord();
    FriendsMgr::GetInstance()->VisitFriends(ana);
    until([ana] { return DataManager::getInstance()->getCurrentUid() == ana && !engine::findNode("sky"); });
    run(1);
    EXPECT_EQ(guilds->GetGuildData()->shownGuildId(), 0u);
    EXPECT_THAT(engine::Sound::get().takeRecord(), testing::Not(testing::Contains("music sound/Pelko.mp3")))
        << "her town has music of its own";
    press("pressGuild");
    until([] { return engine::findNode("guildInfoGroup"); });
    // The button leads to the guild of the town's owner, not to the player's own, which is
    // Sunhill.
    EXPECT_STREQ(guilds->GetGuildData()->GetCurrentDetailInfo().stGuildInfo.szGuildName, "Harbour");
    run(0.5f);
    GuildItemMgr::GetInstance()->DoPeopleOperation(PEOPLE_INFORMATION, ana);
    run(0.5f);
    EXPECT_TRUE(engine::findNode("btnVisit")) << "her card, as any other member's";
    press("pressClose");
    run(0.5f);
    // Takes whoever is first among the members online, so the test depends on at least one being
    // there.
    GuildItemMgr::GetInstance()->DoPeopleOperation(PEOPLE_FLOWERS,
                                                   guilds->GetGuildData()->GetOnlineMemberList().front().uid);
    run(0.5f);
    EXPECT_TRUE(engine::findNode("tfInfo_single")) << "a guest may give flowers to a member";
    press("pressClose");
    run(0.5f);
    // He came by way of Ana's town, but the button leads straight to his own, as untilHome()
    // checks.
    press("pressHome");
    untilHome();
}

TEST_F(GuildVisits, BeginInAFriendsTownToo) {
    const uint64_t ana = server::personWithOpenId("ana")->uid;
    FriendsMgr::GetInstance()->VisitFriends(ana);
    until([ana] { return DataManager::getInstance()->getCurrentUid() == ana && !engine::findNode("sky"); });
    guilds->SendLookReq();
    until([] { return engine::findNode("guildInfoGroup"); });
    // He still belongs to Sunhill; the question is about the guild that he is looking at.
    EXPECT_FALSE(guilds->IsGuildMember());
}

// A new day asks for the scene once more. To the server that is coming back, which lets a watered tree ripen.
TEST_F(GuildVisits, GoOnOverMidnight) {
    guilds->SendWaterTree(1);
    run(1);
    // Read after the watering, so that only what comes later can raise it.
    const int gold = DataManager::getInstance()->getUserData()->getGoldCoin();
    fire("newDay");
    run(62);
    EXPECT_GT(DataManager::getInstance()->getUserData()->getGoldCoin(), gold);

    constexpr uint64_t vault = 9002;
    const auto flowers = [this] { return guilds->GetGuildData()->getGuildSendGiftCountByID(1); };
    guilds->SendEnterGuildCSReq(vault, 2468);
    until([this] { return guilds->GetGuildData()->shownGuildId() == vault; });
    run(1);
    // Sets the game's own count to 0 as a marker. Only a new answer from the server can raise it
    // again, so a count above 0 after the next new day proves that the vault has let him in once
    // more.
    guilds->GetGuildData()->setGuildGiftInfoByGiftID(1, 0);
    EXPECT_EQ(flowers(), 0);
    fire("newDay");
    run(1);
    EXPECT_GT(flowers(), 0) << "a guest needs the code again";
}

TEST_F(GuildVisits, EndWhenThePlayerQuits) {
    guilds->SendQuitGuildCSReq();
    untilHome();
    EXPECT_FALSE(guilds->IsInGuild());
    EXPECT_TRUE(engine::findText("You have left Sunhill."));
}

TEST_F(GuildVisits, TurnAGuestIntoAMemberOnceHeIsLetIn) {
    guilds->SendQuitGuildCSReq();
    untilHome();
    // Closes the message about his leaving, which would otherwise still be open over the town.
    press("pressOk");
    run(0.5f);
    guilds->SendLookReq();
    until([] { return engine::findNode("btnApp"); });
    EXPECT_FALSE(engine::findNode("questGroup"));
    press("pressApp");
    run(0.5f);
    EXPECT_TRUE(engine::findText("You can join a guild from level 9.")) << "at home he couldn't return to it";
    press("pressOk");
    run(0.5f);
    // The level changes on the server while he stands in the guild as a guest. The same button
    // that refused him now has to let him in, without his leaving the scene first.
    town.change([](server::Call& call) { server::attribute(call.player, server::level) = 9; });
    press("pressApp");
    until([] { return engine::findNode("questGroup"); });
    // The gifts belong to what a member gets to see, so letting him in must bring the guild's data
    // too, not just other buttons.
    EXPECT_GT(guilds->GetGuildData()->getGuildSendGiftCountByID(1), 0);
}

TEST_F(GuildVisits, GoOnUnderTheGuildsNewName) {
    // Makes sure that the old name is on screen; otherwise the change wouldn't be seen to replace
    // anything.
    ASSERT_TRUE(engine::findText("Sunhill"));
    guilds->SendModifyGuildCSReq("Oak", "Tea at five", 102);
    until([] { return engine::findText("Oak"); });
}
