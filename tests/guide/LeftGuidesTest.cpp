// The player is taken elsewhere in the middle of a quest's guide.
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/LoginModule/view/VersionScrollLayer.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Settings.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Days.h"
#include "server/Guild.h"
#include "tests/support/ServedGame.h"

// Follows a quest's guide for some taps and then takes the player away from it. The constructor
// prepares a town in which the guides have somewhere to lead, and follow() stops with the arrow on
// a target that hasn't been tapped yet.
struct LeftGuides : ServedGame {
    struct Way {
        const char* name;
        int quest;
        int steps;  // until the arrow has left the town's HUD
    };
    static constexpr Way ways[] = {{"profile", 300514, 2},
                                   {"exchange", 300521, 3},
                                   {"port", 300523, 3},
                                   {"guild", 300524, 3},
                                   {"mall", 300531, 3}};

    LeftGuides() {
        enterTown();
        // Marks the version news as seen, so that they don't open over the town.
        for (const char* news : {"versioninto_20", "versioninto_9"})
            engine::Settings::get().setInteger(news, VersionScrollLayer::major);
        // Changed on the server, so the game learns of it only with the new login in comeBack().
        // The level, the mall, the port and the guild are there for the quests in ways.
        town.change([](server::Call& call) {
            attribute(call.player, server::level) = 12;
            server::besideTown(call).stMalls = {.wNumber = 1};
            server::besideTown(call).stPorts = {.wNumber = 1};
            server::putIntoGuild(call, "Sunhill");
            server::takeDailyRewards(call);
        });
        comeBack();
    }
    void comeBack() {
        logInAgain();
        run(3);
        closeWindows();  // the day's news
    }

    void closeWindows() {
        DialogsManager::GetInstanse()->CloseAllDialog();
        run(1);
    }
    // Taps the arrow way.steps times and waits for it to appear once more. With 2 steps it ends on
    // the third target, untapped.
    void follow(const Way& way) {
        QuestMgr::GetInstance()->ClickQuestItem({.questId = way.quest});
        run(0.7f);
        for (int i = 0; i < way.steps; ++i) {
            until([] { return engine::findNode("aim"); }, 5);
            // Without an arrow there is nothing to tap. This leaves only follow(), so a caller has
            // to look at HasFailure() itself.
            if (HasFailure()) return;
            tap("aim");
            run(0.7f);
        }
        until([] { return engine::findNode("aim"); }, 5);
    }
};

TEST_F(LeftGuides, BeginAnewAfterALogout) {
    for (const Way& way : ways) {
        SCOPED_TRACE(way.name);
        // The second round shows that the guide starts from its first step again after the login:
        // the same number of taps has to lead to the same place.
        for (int logins : {0, 1}) {
            follow(way);
            ASSERT_FALSE(HasFailure()) << logins;
            comeBack();
            EXPECT_FALSE(engine::findNode("aim"));
        }
    }
}

// What the player does on the way doesn't lead him astray.
struct FollowedGuides : LeftGuides {
    static bool isGuiding() { return GuideMgr::GetInstance()->isInQuestGuideAction(); }
    void tapArrow() {
        until([] { return engine::findNode("aim"); }, 5);
        tap("aim");
        run(0.7f);
    }
};

TEST_F(FollowedGuides, TheArrowLeavesTheOtherButtonsFree) {
    // One tap each, so the arrow stands on the second target. The first is the quest of the
    // profile way, stopped a tap earlier.
    constexpr Way corners[] = {{"head", 300514, 1}, {"More", 300516, 1}, {"Shop", 300517, 1}};
    for (const Way& way : corners) {
        SCOPED_TRACE(way.name);
        follow(way);
        const engine::Node* const arrow = engine::findNode("arrow");
        ASSERT_TRUE(arrow);
        const engine::Size size = arrow->contentSize();
        // Taken at the middle of the arrow's picture, where a finger has to go through to what
        // lies below.
        EXPECT_FALSE(engine::findControl(arrow->toWorld({size.width / 2, size.height / 2})));
    }
}

TEST_F(FollowedGuides, TheChatsTourEndsWithTheLastTap) {
    follow({"chat", 300513, 2});
    // The limit of 4 ends the loop even if the guide never does, and the check below then fails
    // instead of hanging.
    for (int channels = 0; isGuiding() && channels < 4; ++channels) tapArrow();
    EXPECT_FALSE(isGuiding());
    EXPECT_FALSE(ChatMgr::getInstance()->getChatDialog()->isShowing()) << "with the last tap";
}

TEST_F(FollowedGuides, TheWayToABubbleBeginsBesideIt) {
    // The shop has been opened and closed before the guide begins, so the guide meets one that was
    // already in use.
    ShopMgr::GetInstance()->ShowDialogToggle(true, SHOP_FOR_A_TIME, 0, 0);
    run(0.7f);
    closeWindows();
    follow({"bubble", 300517, 2});
    // Together with the two taps in follow() that makes five, after which the guide has to be
    // over.
    for (int taps = 0; taps < 3; ++taps) tapArrow();
    EXPECT_FALSE(isGuiding());
}

TEST_F(FollowedGuides, AShipIsUpgradedThatIsIn) {
    constexpr int best = 2;
    SailMgr* const sail = SailMgr::getInstance();
    SailData& ships = *sail->getSailData();
    // Each request waits for the state that the next one needs: a free berth, then the ship in
    // port, then the ship at sea.
    until([&] { return ships.getEmptyPortNum() > 0; });
    sail->sendSetShipToPortReq(best);
    until([&] { return ships.getShipByIdx(best)->bShipState == SHIP_IN_PORT; });
    sail->sendBeginSailReq(best, 1);
    until([&] { return ships.getShipByIdx(best)->bShipState == SHIP_SAILING; });
    run(1);
    closeWindows();  // what there is to say of the voyage
    // Ship 2 is away now, so the guide has to lead to a ship whose upgrade button can be pressed.
    // A disabled button isn't found as a control, which is how the test tells them apart.
    follow({"ship", 300523, 4});
    const engine::Node* const button = engine::findControl(engine::findNode("aim")->toWorld({}));
    ASSERT_TRUE(button) << "a grey one takes no finger";
    EXPECT_EQ(button->name(), "btnUpgrade");
}
