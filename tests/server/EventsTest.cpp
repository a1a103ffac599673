/*
 * Lets the server's clock run and counts hearts to see when delayed work is carried out. One part
 * does so in a served game, the other with bare calls, where a midnight event booked several times
 * must still happen once a day.
 */
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "server/Attributes.h"
#include "server/Today.h"
#include "server/Waits.h"
#include "tests/support/AskedServer.h"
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
        call.later(30 * 86400, [](server::Call& then) { addToAttribute(then, server::hearts, 100); });
    });
    // Four seconds are short of the first delay of 5; the next two pass it.
    run(4);
    EXPECT_EQ(hearts(), before);
    run(2);
    EXPECT_EQ(hearts(), before + 3);
    engine::Clock::advance(86400 * 1000);  // now it is tomorrow
    run(1);
    // 3 + 10 hearts: the event 30 days ahead must not have come yet.
    EXPECT_EQ(hearts(), before + 13);
}

struct Midnights : AskedServer {
    void login() {
        server::Call call = calling();
        server::atMidnight(call, server::Daily::midnightQuests,
                           [](server::Call& then) { addToAttribute(then, server::hearts, 1); });
    }
    int hearts() { return attribute(player, server::hearts); }
};

TEST_F(Midnights, ComeOnceHoweverOftenThePlayerLoggedIn) {
    const int before = hearts();
    now -= now % server::secondsADay;
    login();
    wait(3600);
    login();
    // 3600 + (a day - 3601) ends one second before midnight.
    wait(server::secondsADay - 3601);
    EXPECT_EQ(hearts(), before);
    wait(1);
    EXPECT_EQ(hearts(), before + 1);
    login();
    wait(2 * server::secondsADay);
    EXPECT_EQ(hearts(), before + 3);
}
