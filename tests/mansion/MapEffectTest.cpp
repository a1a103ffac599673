/*
 * Puts effects over the fixture's town by their row ids and checks from the engine's nodes that
 * they appear, move in rounds and vanish once removed. Time passes through run(), so each expected
 * position or opacity belongs to the seconds run before it.
 */
#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/MapEffectMgr.h"
#include "tests/town/TownFixture.h"

// What moves over the town: rows 901001 to 901004 are clouds, a rainbow, rain and passing guests.
struct MapEffects : TownGame {
    // Clears the nodes while the base class's town still stands, also after a failed assertion.
    ~MapEffects() override { effects.RemoveAllEffect(); }
    static engine::Node* find(std::string_view name) { return engine::findNode(name); }

    MapEffectMgr effects;
};

TEST_F(MapEffects, CloudsDriftAndComeAgain) {
    effects.AddEffectById(901001);
    // Adding a row twice must leave one cloud; a second one would be found as cloud1@2.
    effects.AddEffectById(901001);
    engine::Node* const cloud = find("cloud1");
    ASSERT_TRUE(cloud);
    EXPECT_FALSE(find("cloud1@2"));
    EXPECT_EQ(cloud->opacity(), 0);
    const float start = cloud->position().x;
    run(8);
    EXPECT_NEAR(cloud->position().x, start + 250, 10);
    EXPECT_EQ(cloud->opacity(), 255);
    run(9);
    EXPECT_EQ(cloud->position().x, start);
    EXPECT_EQ(cloud->opacity(), 0);
    // At second 28 the cloud is where it was at second 8: a round takes about 20 seconds, and at
    // second 17 it waits unseen at its start.
    run(11);
    EXPECT_NEAR(cloud->position().x, start + 250, 10);

    // Another scene, and back.
    DropController::getInstance()->clearDropItems();
    EXPECT_TRUE(find("cloud1"));
    effects.RemoveEffectById(901001);
    EXPECT_FALSE(find("cloud1"));
}

TEST_F(MapEffects, OthersPlayTheirTimelines) {
    effects.AddEffectById(901002);
    run(5);
    EXPECT_GT(find("bow")->opacity(), 0);
    effects.AddEffectById(901003);
    EXPECT_TRUE(find("shower"));
    effects.AddEffectById(901004);
    std::set<std::string> seen;
    // Looks in every 7 seconds for 210 seconds, since a single look may miss a guest.
    for (int i = 0; i < 30; ++i) {
        run(7);
        for (const char* guest : {"geese", "kite", "leaves"}) {
            if (find(guest)) seen.insert(guest);
        }
    }
    EXPECT_EQ(seen.size(), 3u);
    effects.AddEffectById(900001);  // a ground, no effect
    effects.RemoveAllEffect();
    for (const char* name : {"bow", "shower", "geese", "kite", "leaves"}) EXPECT_FALSE(find(name)) << name;
}
