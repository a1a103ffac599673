#include "Classes/funcmodules/LoginModule/view/StartingPage.h"
#include "engine/device/Input.h"
#include "tests/hud/HudFixture.h"

namespace {

// The layer above all others that hides the HUD of a player who only watches.
struct Idleness : HudFixture {
    Idleness() {
        assist->setLock(false);
        assist->removeFromParent();
        scene->addChild(assist, 7);
        step();
    }
    ~Idleness() override {
        assist->removeFromParent();
        assist->setLock(false);
    }
    AssistTouchLayer* assist = LayerManager::getInstance()->getAssistTouchLayer();
    const engine::Point meadow{568, 320};
};

}  // namespace

TEST_F(Idleness, HidesTheHudAfterFifteenSecondsUntilTheNextTouch) {
    run(14.5f);
    EXPECT_TRUE(ui->visible());
    run(1);
    EXPECT_FALSE(ui->visible());
    tap(meadow);
    EXPECT_TRUE(ui->visible());
    // Each touch counts anew; a finger that rests is no idleness.
    run(10);
    auto& touches = engine::TouchDispatcher::get();
    touches.fingerDown(1, meadow);
    run(20);
    EXPECT_TRUE(ui->visible());
    touches.fingerUp(1, meadow);
    run(14.5f);
    EXPECT_TRUE(ui->visible());
    run(1);
    EXPECT_FALSE(ui->visible());
}

TEST_F(Idleness, TheWheelBringsTheHudBack) {
    run(16);
    EXPECT_FALSE(ui->visible());
    engine::turnWheel(meadow, 1);
    run(14.5f);
    EXPECT_TRUE(ui->visible());
    run(2);
    EXPECT_FALSE(ui->visible());
}

TEST_F(Idleness, LockedTheHudNeitherGoesNorComes) {
    assist->setLock(true);
    run(20);
    EXPECT_TRUE(ui->visible());
    hud->leave();
    tap(meadow);
    EXPECT_FALSE(ui->visible());
}

TEST_F(Idleness, WaitsUntilThePlayerHasFinishedEditing) {
    auto* const layers = LayerManager::getInstance();
    layers->setOperationStatus(OPERATION_EDIT_ITEM);
    run(20);
    EXPECT_TRUE(ui->visible());
    // What the touch ends is told a moment later; then the seconds count again.
    tap(meadow);
    run(0.2f);
    layers->setOperationStatus(OPERATION_NORMAL);
    run(14.5f);
    EXPECT_TRUE(ui->visible());
    run(1.5f);
    EXPECT_FALSE(ui->visible());
    // Still busy half a second after a touch, the layer waits to be asked.
    tap(meadow);
    layers->setOperationStatus(OPERATION_EDIT_ITEM);
    tap(meadow);
    run(1);
    layers->setOperationStatus(OPERATION_NORMAL);
    run(20);
    EXPECT_TRUE(ui->visible());
    assist->ReCheck();
    run(15.5f);
    EXPECT_FALSE(ui->visible());
}

// No touch gets past the comic, however long it is read.
TEST_F(Idleness, BeginsAfterTheComic) {
    StartingPage* const comic = StartingPage::getInstance();
    comic->show();
    run(20);
    EXPECT_TRUE(ui->visible());
    comic->close();
    run(14);
    EXPECT_TRUE(ui->visible());
    run(2);
    EXPECT_FALSE(ui->visible());
}
