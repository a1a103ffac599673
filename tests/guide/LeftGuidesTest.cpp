// The player is taken elsewhere in the middle of a quest's guide.
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/LoginModule/view/VersionScrollLayer.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Settings.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Days.h"
#include "server/Guild.h"
#include "tests/support/ServedGame.h"

struct LeftGuides : ServedGame {
    struct Way {
        const char* name;
        int quest;
        int steps;  // until the arrow has left the town's HUD
    };
    static constexpr Way ways[] = {{"profile", 300514, 2},
                                   {"exchange", 300521, 3},
                                   {"port", 300522, 3},
                                   {"guild", 300524, 3},
                                   {"mall", 300531, 3}};

    LeftGuides() {
        enterTown();
        for (const char* news : {"versioninto_20", "versioninto_9"})
            engine::Settings::get().setInteger(news, VersionScrollLayer::major);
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
    static bool isHome() {
        return SceneMgr::GetInstance()->getCurrentType() == SCENE_TOWN && DataManager::getInstance()->isAtHome();
    }
    void follow(const Way& way) {
        QuestMgr::GetInstance()->ClickQuestItem({.questId = way.quest});
        run(0.7f);
        for (int i = 0; i < way.steps; ++i) {
            until([] { return engine::findNode("aim"); }, 5);
            if (HasFailure()) return;
            tap("aim");
            run(0.7f);
        }
        until([] { return engine::findNode("aim"); }, 5);
    }
    // Nothing points anywhere, and the quest shows the same way again.
    void expectNewBeginning(const Way& way) {
        until(isHome);
        run(2);
        closeWindows();
        EXPECT_FALSE(engine::findNode("aim"));
        follow(way);
    }
    void eachWay(const std::function<void()>& leave) {
        for (const Way& way : ways) {
            SCOPED_TRACE(way.name);
            follow(way);
            if (HasFailure()) return;
            leave();
            expectNewBeginning(way);
            if (HasFailure()) return;
            closeWindows();
            goHome();
        }
    }
    void goHome() {
        LoginMgr::GetInstance()->SendUserBuildingInfoRequest(false);
        run(1);
        until(isHome);
        run(1);
    }
};

TEST_F(LeftGuides, BeginAnewAfterALostConnection) {
    eachWay([this] {
        town.provoke(server::Fault::reset);
        LoginMgr::GetInstance()->SendDiamondRequest();
        until([] { return engine::findText("Connect again?"); });
        press("pressOk");
        run(2);
    });
}

TEST_F(LeftGuides, BeginAnewAfterAVisit) {
    eachWay([this] {
        closeWindows();
        FriendsMgr::GetInstance()->VisitFriends(2001);
        until([] { return !DataManager::getInstance()->isAtHome(); });
        run(2);
        EXPECT_FALSE(engine::findNode("aim"));
        goHome();
    });
}

TEST_F(LeftGuides, BeginAnewAfterALogout) {
    eachWay([this] { comeBack(); });
}
