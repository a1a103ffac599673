#include <set>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "engine/device/Clock.h"
#include "protocol/ProduceState.h"
#include "protocol/login/Login.records.h"
#include "server/Lesson.h"
#include "tests/support/ServedGame.h"

// A new player whose tutorial is cut off, again and again.
struct PlayedTutorial : ServedGame {
    enum Step { over = 0, wheatGrows = 7, diamond = 14, breadBakes = 19, flowers = 29, asked = 33, reward = 34 };

    PlayedTutorial() { server::newPlayersLearn = true; }
    ~PlayedTutorial() override { server::newPlayersLearn = false; }

    static int step() { return GuideMgr::GetInstance()->GetCurGuideId(); }
    static int keys() {
        constexpr int townKey = 210001;
        return StorageMgr::GetInstance()->getMetarialNumByID(townKey);
    }

    // Does what the arrow tells, until it tells something else.
    void obey() {
        const int told = step();
        for (int tries = 0; tries < 6 && step() == told; ++tries) {
            run(0.7f);
            if (step() != told) return;
            if (told == flowers) {
                drag({556, 208}, {300, 310}, 1);
                run(0.5f);
                press("pressOk@2");
            } else if (told == reward) {
                EXPECT_FALSE(engine::findNode("img_skin_desc")) << "nothing new opens in a town that is gone soon";
                press("pressClose");
            } else if (engine::findNode("aim")) {
                tap("aim");
            } else {
                tap({568, 360});
            }
            run(0.3f);
            if (told == diamond && step() == told) press("pressOk");
        }
        ASSERT_NE(step(), told) << "trapped";
    }
    void obeyUntil(int wanted) {
        while (step() != wanted && !HasFailure()) {
            SCOPED_TRACE("step " + std::to_string(step()));
            obey();
        }
    }

    // One place for all that could be pressed but for what the arrow points at, and some on the map. Nothing
    // points at the flowers in hand.
    static std::vector<engine::Point> besideTheArrow(bool seesMap) {
        std::vector<engine::Point> places;
        const engine::Node* const aim = engine::findNode("aim");
        if (!aim && step() != flowers) return places;
        const engine::Point target =
            aim ? aim->toWorld(engine::Rect({}, aim->contentSize()).middle()) : engine::Point{568, 320};
        std::set<engine::Node*> known{engine::findControl(target)};
        for (float y = 20; y < 640; y += 40) {
            for (float x = 20; x < 1136; x += 40) {
                engine::Node* const control = engine::findControl({x, y});
                const bool onMap = seesMap && !control && static_cast<int>(x + y) % 240 == 0;
                const bool isFar = std::hypot(x - target.x, y - target.y) > 130;
                if (control ? known.insert(control).second : onMap && isFar) places.push_back({x, y});
            }
        }
        return places;
    }
    void tapEverythingElse() {
        // These go on with a touch anywhere, or ask a question that may be denied.
        static const std::set<int> free{GUIDE_MESSAGE, GUIDE_BUILDING_DIALOG, GUIDE_GREEN_POINTS, GUIDE_ALERT};
        if (free.contains(GuideMgr::GetInstance()->getCurGuideActionType())) return;
        const int told = step();
        const size_t windows = DialogsManager::GetInstanse()->getDialogs().size();
        for (const engine::Point place : besideTheArrow(!windows)) {
            const engine::Node* const control = engine::findControl(place);
            const std::string name(control ? control->name() : "the map");
            const bool isTick = told == flowers && name == "btnOk";  // with which that step ends
            if (name == "btnSkip" || isTick) continue;
            tap(place);
            ASSERT_EQ(step(), told) << "after a tap on " << name;
            run(0.1f);
            ASSERT_EQ(DialogsManager::GetInstanse()->getDialogs().size(), windows) << "after a tap on " << name;
        }
    }

    void loseTheLine() {
        town.provoke(server::Fault::reset);
        LoginMgr::GetInstance()->SendDiamondRequest();
        until([] { return engine::findText("Connect again?"); });
        press("pressOk");
        run(1.5f);
    }
};

// Suites of their own, since they take long, and each suite has a process of its own.
struct LeftTutorial : PlayedTutorial {};
struct DisturbedTutorial : PlayedTutorial {};
struct SkippedTutorial : PlayedTutorial {};
struct SlowTutorial : PlayedTutorial {};

TEST_F(LeftTutorial, GoesOnAfterEachLogin) {
    enterTown();
    for (int left = 1; left <= reward && !HasFailure(); ++left) {
        SCOPED_TRACE("left at step " + std::to_string(left));
        obeyUntil(left);
        logInAgain();
        run(1);
        EXPECT_GT(step(), over);
        EXPECT_LE(step(), left);
    }
    obeyUntil(over);
}

TEST_F(DisturbedTutorial, StaysWhereItIsWhateverHappens) {
    enterTown();
    for (int now = 1; now <= reward && !HasFailure(); ++now) {
        SCOPED_TRACE("at step " + std::to_string(now));
        obeyUntil(now);
        run(1);
        tapEverythingElse();
        loseTheLine();
        // "Connect again?" takes the place of the question.
        if (now != wheatGrows && now != breadBakes && now != asked) {
            EXPECT_EQ(step(), now);
        }
    }
    obeyUntil(over);
}

// Between any two steps he puts the phone away for a while.
TEST_F(SlowTutorial, WaitsForHim) {
    constexpr int flourIsReady = 15, mill = 530001;
    enterTown();
    while (step() != over && !HasFailure()) {
        SCOPED_TRACE("step " + std::to_string(step()));
        run(0.7f);
        engine::Clock::advance(90'000);
        run(1.5f);
        if (const engine::Node* const aim = engine::findNode("aim")) {
            const engine::Point place = aim->toWorld({});
            EXPECT_TRUE(engine::Rect(0, 0, 1136, 640).contains(place)) << place.x << ", " << place.y;
        }
        if (step() == flourIsReady) {
            EXPECT_EQ(MapItemMgr::getInstance()->getMapItemById(mill)->getStatus(),
                      PelkoProtocol::STATE_OUTPUT_READY);
        }
        if (step() != over) obey();
    }
    run(3);
    EXPECT_EQ(keys(), 1) << "which he was told to have";
}

// The player ends the tutorial in the middle of a step, and the connection is lost before his own town has come.
// It comes all the same.
TEST_F(SkippedTutorial, GivesWayToThePlayersTown) {
    enterTown();
    for (const int now : {3, 29, 33}) {
        SCOPED_TRACE("at step " + std::to_string(now));
        town.change([now](server::Call& call) {
            call.player.state<PelkoProtocol::LoginResponse>().wGuildStep = static_cast<uint16_t>(now);
        });
        logInAgain();
        obeyUntil(now);
        run(61);  // until he may
        press("pressSkip");
        EXPECT_EQ(step(), over);
        loseTheLine();
        run(6);
        EXPECT_EQ(LayerManager::getInstance()->getOperationStatus(), OPERATION_NORMAL);
        EXPECT_EQ(DialogsManager::GetInstanse()->getDialogs().size(), 1u) << "who he is";
        EXPECT_TRUE(engine::findNode("btnGirl"));
    }
    // The first quest waited for his answer. Another player isn't led through it.
    server::newPlayersLearn = false;
    Game::getInstance()->logoutKondel();
    run(1);
    logIn();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    run(3);
    EXPECT_TRUE(DialogsManager::GetInstanse()->getDialogs().empty());
}

TEST_F(SkippedTutorial, LeavesHimTheKeyThatHeWasGiven) {
    enterTown();
    town.change([](server::Call& call) { call.player.state<PelkoProtocol::LoginResponse>().wGuildStep = reward; });
    logInAgain();
    obeyUntil(reward + 1);
    run(61);  // until he may
    press("pressSkip");
    until([] { return engine::findNode("btnGirl"); });
    EXPECT_EQ(keys(), 1);
}
