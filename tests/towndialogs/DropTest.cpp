/*
 * Drops rewards and harvests on the map and follows their icons until they are counted. The Ear
 * listens for dropMaterial and notes each gain with the place where it arrived, while icons()
 * lists what is still under way on the drop layer. Tests let time pass with run and until between
 * the two.
 */
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/DropItem.h"
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/image/ProductBuildItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"
#include "tests/towndialogs/TownWindows.h"

using engine::Point;
using PelkoProtocol::Item;

namespace {

// What arrives, and where on the screen.
class Ear : public engine::Object {
public:
    void hear(engine::Object* payload) {
        auto* const drop = dynamic_cast<DropItem*>(payload);
        gains.push_back({drop->getItemID(), drop->getItemNum()});
        // The icon's position belongs to the map, which may have moved during the flight. It is
        // turned into a screen position at the moment of arrival, to be compared with the HUD.
        place = MapMgr::GetInstance()->getMapData()->ConvertWorldToScreen(drop->position());
    }
    std::vector<std::pair<int, int>> gains;
    Point place;
};

}  // namespace

struct Drops : TownWindows {
    Drops() { EventDispacher::getInstance()->addEvent(ear.get(), &Ear::hear, "dropMaterial"); }
    ~Drops() override {
        // The controller is shared between tests, so icons still under way are cleared before the
        // listener is taken off.
        drops->clearDropItems();
        engine::Notifications::get().removeAll(ear);
    }
    static std::vector<DropItem*> icons() {
        std::vector<DropItem*> found;
        for (auto& child : LayerManager::getInstance()->getDropLayer()->children()) {
            if (auto* icon = dynamic_cast<DropItem*>(child.get())) found.push_back(icon);
        }
        return found;
    }
    // Counts of the icons that a reward becomes.
    std::vector<int> counts(int id, int count) {
        // Icons left from an earlier call would be counted too.
        drops->clearDropItems();
        drops->dropItems(Point{1200, 600}, {gain(id, count)}, true);
        std::vector<int> all;
        for (DropItem* icon : icons()) all.push_back(icon->getItemNum());
        return all;
    }

    DropController* drops = DropController::getInstance();
    engine::Ref<Ear> ear = new Ear;
};

TEST_F(Drops, AHarvestFliesToWhereItIsCounted) {
    auto* const building = place<ProductBuildingItem>(millId, tile(20, 20), 15);
    drops->dropItems(building, 3);  // three sacks of flour, and its experience
    const Point start = building->getItemImage()->position();
    ASSERT_EQ(icons().size(), 4u);
    EXPECT_EQ(icons()[0]->position(), start);
    run(0.52f);  // the first one has landed
    // It lies about 10 below its start, give or take 5, as it may be in the middle of a bounce.
    EXPECT_NEAR(icons()[0]->position().y, start.y - 10, 5);
    look("drop-bounce");
    run(1.2f);
    look("drop-flight");
    until([&] { return ear->gains.size() == 4; });
    EXPECT_EQ(ear->gains[0], std::pair(flour, 1));
    // The three sacks arrive one by one, and the experience comes last as the fourth icon.
    EXPECT_EQ(ear->gains[3], std::pair(5, 1));
    EXPECT_TRUE(icons().empty());
    look("drop-counted");
}

TEST_F(Drops, FollowTheHudWhenThePlayerMovesTheMap) {
    // Each kind of gain has its own goal: flour flies to the storage button, a hammer to the
    // capsule.
    const std::pair<int, const char*> cases[] = {{flour, "btnStorage"}, {BASEINFO_TYPE_HAMMER, "capsule"}};
    for (const auto& [id, keeper] : cases) {
        LayerManager::getInstance()->getTownSceneLayer()->setPosition({-500, -200});
        ear->gains.clear();
        drops->dropItems(Point{1200, 600}, {gain(id, 1)});
        run(0.5f);
        // Moves the map by 200 and 100 in the middle of the flight. An icon whose goal was fixed
        // at the start would land beside the button.
        LayerManager::getInstance()->getTownSceneLayer()->setPosition({-700, -300});
        until([&] { return !ear->gains.empty(); });
        const Point place = hud::placeOf(engine::findNode(keeper));
        EXPECT_NEAR(ear->place.x, place.x, 1) << keeper;
        EXPECT_NEAR(ear->place.y, place.y, 1) << keeper;
    }
}

TEST_F(Drops, RewardsComeInIconsOfAHandySize) {
    // Hearts are split by their amount: 60 makes six tens, 23 makes four fives and a rest of 3,
    // and 20 makes twenty single ones. Gold and charm stay in one icon here, and flour comes one
    // by one.
    EXPECT_EQ(counts(BASEINFO_TYPE_HEART, 60), (std::vector<int>{10, 10, 10, 10, 10, 10}));
    EXPECT_EQ(counts(BASEINFO_TYPE_HEART, 23), (std::vector<int>{5, 5, 5, 5, 3}));
    EXPECT_EQ(counts(BASEINFO_TYPE_HEART, 20).size(), 20u);
    EXPECT_EQ(counts(BASEINFO_TYPE_GOLD, 500), (std::vector<int>{500}));
    EXPECT_EQ(counts(BASEINFO_TYPE_CHARM, 7), (std::vector<int>{7}));
    EXPECT_EQ(counts(flour, 3), (std::vector<int>{1, 1, 1}));
}

// The later an icon falls, the more often it bounces. Materials can be told to bounce twice at most.
TEST_F(Drops, MaterialsMayBounceTwiceOnly) {
    const std::vector<Item> gains{gain(flour, 4), gain(BASEINFO_TYPE_GOLD, 9)};
    drops->dropItems(Point{1200, 600}, gains, true);
    until([&] { return ear->gains.size() == 4; }, 3);
    run(1);
    // The gold fell last and is not a material, so it is still there a second after the fourth
    // flour was counted.
    EXPECT_EQ(icons().size(), 1u);
    until([&] { return ear->gains.size() == 5; }, 3);
}

TEST_F(Drops, NothingArrivesAfterTheSceneIsLeft) {
    drops->dropItems(Point{1200, 600}, {gain(flour, 2)}, true);
    // Long enough for the icons to be under way, but too short for one to arrive. The three
    // seconds after clearing would let a forgotten one show up.
    run(1);
    drops->clearDropItems();
    run(3);
    EXPECT_TRUE(ear->gains.empty());
}
