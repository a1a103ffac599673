/*
 * Sets the recharge value of the player and checks what the VIP page shows and which pop-ups come.
 * The thresholds are sums from the start: 60 for the first level, 200 for the second, 400 for the
 * third.
 */
#include "Classes/funcmodules/VipModule/VipMgr.h"
#include "data/ConfigMgr.h"
#include "engine/core/Events.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

struct Vip : PlayerFixture {
    Vip() {
        ConfigMgr::GetInstance()->LoadConfig();
        // Called so that the manager exists before the first value comes.
        VipMgr::GetInstance();
        data->updateOneUserData(BASEINFO_TYPE_RECHARGE, 0);
    }
    // Of two new levels.
    void closePopUps() {
        // Two levels with a celebration and a package each make four. Each press waits half a
        // second for the next pop-up.
        for (int popUps = 0; popUps < 4; ++popUps) {
            run(0.5f);
            press("pressClose");
        }
        run(0.5f);
    }

    SharedLayers layers{scene};
};

TEST_F(Vip, PageTellsWhatALevelCosts) {
    fire("showVIPDialog");
    run(0.5f);
    EXPECT_EQ(text("tfLevelBar"), "0/60");
    EXPECT_FALSE(engine::findNode("subBoard"));
    tap("tfTitle@2");
    EXPECT_EQ(text("tfLevelBar"), "0/200") << "what counts for the first one counts for this";
    EXPECT_TRUE(engine::findNode("nextIcon"));

    // 300 is past 60 and 200 but short of 400, hence level 2.
    data->updateOneUserData(BASEINFO_TYPE_RECHARGE, 300);
    run(0.2f);
    EXPECT_EQ(text("tfCurrentLevel"), "2");
    EXPECT_EQ(text("tfLevelBar"), "300/400");
    EXPECT_FALSE(engine::findNode("nextIcon")) << "that one is reached";
    closePopUps();
    tap("tfTitle@1");
    EXPECT_EQ(text("tfLevelBar"), "300/400") << "so is this";
}

// Two levels at once: each is celebrated, and brings its package.
TEST_F(Vip, EachNewLevelComesWithGifts) {
    // Listens before the value changes, so that no closing is missed.
    hear({"closeCommDialog"});
    data->updateOneUserData(BASEINFO_TYPE_RECHARGE, 300);
    closePopUps();
    EXPECT_EQ(events.size(), 4u);
    EXPECT_FALSE(engine::findNode("btnClose"));
}
