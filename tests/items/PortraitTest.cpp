/*
 * Runs a character's portrait through game time and checks when its eyes and mouth show a picture.
 * The animated parts are children of the portrait, and a part counts as moving while its sprite
 * has a frame. Pauses are random, so the tests wait within time limits instead of for exact
 * moments.
 */
#include "Classes/funcmodules/CommUI/widgets/UINpc.h"
#include "data/ConfigMgr.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "tests/support/HeadlessGame.h"
#include "tests/support/TestTables.h"

struct Portrait : HeadlessGame {
    Portrait() {
        // All places of 600002 are zero, which means that it has neither eyes nor a mouth to
        // animate.
        tables.change({{"NPC", "dwID,iEyeX,iEyeY,iMouthX,iMouthY\n600002,0,0,0,0\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        engine::Random::seed(1);
        engine::Files::get().setSubDirectories({"Npc/ani"});
        scene->addChild(npc);
    }
    ~Portrait() override { engine::Files::get().setSubDirectories({}); }

    // How many of the parts of the face show a picture of their own.
    int moving() const {
        int count = 0;
        for (const auto& part : npc->children())
            count += static_cast<engine::Sprite*>(part.get())->frame() != nullptr;
        return count;
    }

    TestTables tables;
    engine::Ref<UINpc> npc = UINpc::create();
};

TEST_F(Portrait, BlinksNowAndThen) {
    npc->setNpcId(600001);
    npc->startBlink();
    run(1.5f);  // the first pause takes at least 1.6 s
    EXPECT_EQ(moving(), 0);
    until([&] { return moving() == 1; }, 4.2f);
    until([&] { return moving() == 0; }, 0.5f);  // the eyes open again
    until([&] { return moving() == 1; }, 3.4f);
    npc->stopBlink();
    EXPECT_EQ(npc->childCount(), 0);
}

TEST_F(Portrait, MovesOneMouthAtItsPlace) {
    npc->setNpcId(600001);
    npc->startTalk();
    npc->startTalk();
    // The second startTalk must not add another mouth.
    ASSERT_EQ(npc->childCount(), 1);
    EXPECT_EQ(npc->firstChild()->position(), (engine::Point{170, 206}));
    until([&] { return moving() == 1; }, 1.6f);
    npc->removeFromParent();
    // The portrait survives its removal because the fixture holds a reference, so its children can
    // still be counted.
    EXPECT_EQ(npc->childCount(), 0);
}

TEST_F(Portrait, StaysStillWithoutAPlaceForIt) {
    npc->setNpcId(600002);
    npc->startBlink();
    npc->startTalk();
    npc->setGray(false);
    EXPECT_EQ(npc->childCount(), 0);
    npc->setGray(true);
    // The gray picture is itself a child with a frame, so moving() counts it although nothing is
    // animated.
    EXPECT_EQ(moving(), 1);
}
