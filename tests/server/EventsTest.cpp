#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "server/Attributes.h"
#include "server/Waits.h"
#include "tests/support/ServedGame.h"

struct ServerEvents : ServedGame {
    static int hearts() { return DataManager::getInstance()->getUserData()->getHeartValue(); }
};

TEST_F(ServerEvents, HappenByTheClock) {
    enterTown();
    run(2);
    const int before = hearts();
    town.change([](server::Call& call) {
        call.later(5, [](server::Call& then) { addToAttribute(then, server::hearts, 3); });
        call.later(86400, [](server::Call& then) { addToAttribute(then, server::hearts, 10); });
    });
    run(4);
    EXPECT_EQ(hearts(), before);
    run(2);
    EXPECT_EQ(hearts(), before + 3);
    engine::Clock::advance(86400 * 1000);  // now it is tomorrow
    run(1);
    EXPECT_EQ(hearts(), before + 13);
}
