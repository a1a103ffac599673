#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "tests/support/ServedGame.h"
#include "tests/support/Things.h"

struct PlayedQueue : ServedGame {
    static void queue(CommDialogType kind, int item = 0) {
        CommDialogMgr::GetInstance()->AddDialogQueue(kind, item, 1, "", nullptr, 1, true);
    }
    void next() {
        press("pressClose");
        run(1);
    }
    static bool shows(int item) { return engine::findText(PelkoUtil::getNameByItemID(item)); }
};

// Logged out over an activity's page, the player still learns of his rewards when he is back.
TEST_F(PlayedQueue, GoesOnAfterTheNextLogin) {
    enterTown();
    run(1);
    for (int item : {bread, wheat, corn}) {
        queue(CommDialogType::newItem, item);
        if (item == bread) queue(CommDialogType::webView);
    }
    run(1);
    ASSERT_TRUE(shows(bread));
    next();
    ASSERT_TRUE(engine::findNode("btnClose"));
    ASSERT_FALSE(shows(wheat));

    logInAgain();
    run(1);
    for (int item : {wheat, corn}) {
        EXPECT_TRUE(shows(item)) << item;
        next();
    }
}

// A pop-up that comes while the scene changes is shown in the next one. A player who left the app in his guild is
// at home when he returns, and gets his daily pop-ups there.
TEST_F(PlayedQueue, WaitsForTheNextScene) {
    enterTown();
    SceneMgr::GetInstance()->SwitchScene(SCENE_GUILD);
    run(1);
    SceneMgr::GetInstance()->SwitchScene(SCENE_TOWN);
    queue(CommDialogType::newItem, bread);
    run(1);
    EXPECT_TRUE(shows(bread));
    next();
}
