/*
 * Plays fingers and the mouse wheel against the scene layers of the town, the guild, the display
 * stand and the mall, and checks what they do. Input goes through the engine, a few steps let the
 * layers react, and the notifications they send are gathered in one list that a test empties
 * before the part it wants to check. Other results are read from the layer's scale and position,
 * the selected item, the tile flags and the drawing order. The layers come from a shared manager,
 * so the fixtures put back the status, selection and window size they change.
 */
#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/OperationStatus.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/LandscapeItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "engine/core/Notifications.h"
#include "engine/core/Touch.h"
#include "engine/device/Input.h"
#include "tests/support/Things.h"
#include "tests/town/TownFixture.h"

using engine::Point;
using Names = std::vector<std::string>;

namespace {

// Half of the 1136 x 640 window, in which the expected positions below are reckoned.
constexpr Point middle{568, 320};

void expectNear(Point is, Point wanted, float tolerance = 0.01f) {
    EXPECT_NEAR(is.x, wanted.x, tolerance);
    EXPECT_NEAR(is.y, wanted.y, tolerance);
}

}  // namespace

// The town at scale 1, and what its fingers tell.
struct MapTouches : TownGame {
    MapTouches() {
        // Each finger would bring back the hidden HUD.
        LayerManager::getInstance()->getMainUILayer()->removeFromParent(false);
        // With scale 1 a distance on the window equals one in the town, and the town's position
        // becomes 568 - 1200 = -632 and 320 - 600 = -280.
        town->setScale(1);
        show({1200, 600});
        engine::Notifications::get().setListener([this](std::string_view name) {
            if (name != "touchWindow") told.emplace_back(name);  // comes with every finger
        });
    }
    ~MapTouches() override {
        // Fingers still down are cancelled while the listener is in place. The listener holds this
        // fixture, so it must be gone before the names it writes to are destroyed.
        engine::TouchDispatcher::get().cancelAll();
        engine::Notifications::get().setListener(nullptr);
        town->setSelectedItem(nullptr);
        town->setCurTouchItem(nullptr);
        LayerManager::getInstance()->setOperationStatus(OPERATION_NORMAL);
    }
    // Puts a point of the town in the middle of the window. The point is scaled first, so a test
    // that changes the scale calls this afterwards.
    void show(Point inTown) { town->move(middle - inTown * town->scaleX()); }
    LandscapeItem* house(int x, int y) { return place<LandscapeItem>(cottage, tile(x, y)); }
    static LayerItem* image(BaseItem* item) { return item->getItemImage(); }
    // Where a finger hits it.
    Point at(BaseItem* item) { return layer()->toWorld(item->getItemImage()->getRectImage().middle()); }

    void move(int finger, Point to) {
        engine::fingerMove(finger, to);
        step();
    }
    // Two fingers about a point: they land, and go through these distances.
    void pinch(Point about, const std::vector<float>& distances) {
        for (size_t i = 0; i < distances.size(); ++i) {
            // Each finger is half the distance from the middle. The first distance puts both down
            // and the later ones move them, so a pinch with one distance only lands, and the
            // fingers stay down until lift.
            const Point reach{distances[i] / 2, 0};
            (i ? engine::fingerMove : engine::fingerDown)(0, about - reach);
            (i ? engine::fingerMove : engine::fingerDown)(1, about + reach);
            step(2);
        }
    }
    void lift() {
        engine::fingerUp(0);
        engine::fingerUp(1);
        step(2);
    }
    // Hands over the names gathered so far and leaves the list empty, so that the next check sees
    // only what came after it.
    Names take() { return std::exchange(told, {}); }

    SceneLayer* town = LayerManager::getInstance()->getTownSceneLayer();
    Names told;
};

// --- One finger.

TEST_F(MapTouches, ATapTellsItsItem) {
    LandscapeItem* left = house(20, 25);
    LandscapeItem* right = house(25, 20);
    take();
    tap(at(left));
    EXPECT_EQ(take(), (Names{"touchBeganMapItem", "ClickOtherArea", "clickMapItem", "touchEndMapItem"}));

    // A finger that lands on one building and is lifted over another has tapped neither.
    engine::fingerDown(0, at(left));
    step();
    const Point other = at(right);
    engine::fingerUp(0);
    engine::fingerDown(0, at(left));
    step(2);
    take();
    // The dispatcher is called directly because it takes the place of the lift. The finger thus
    // ends over the other building without a move that would count as panning.
    engine::TouchDispatcher::get().fingerUp(0, other);
    EXPECT_EQ(take(), Names{"touchEndMapItem"});

    // Nor has one that a call takes away.
    engine::fingerDown(0, at(left));
    step();
    take();
    // The item is told that the touch has ended, but no clickMapItem follows.
    engine::TouchDispatcher::get().cancelAll();
    EXPECT_EQ(take(), Names{"touchEndMapItem"});

    // A tap on empty ground is for no building.
    tap(Point{568, 600});
    EXPECT_EQ(take(), Names{"ClickOtherArea"});
}

TEST_F(MapTouches, AHeldFingerPressesLong) {
    LandscapeItem* item = house(25, 25);
    take();
    engine::fingerDown(0, at(item));
    // The long press comes between 0.8 and 1.2 seconds after landing, so the test looks shortly
    // before and shortly after.
    run(0.8f);
    EXPECT_EQ(take(), (Names{"touchBeganMapItem", "ClickOtherArea"}));
    run(0.4f);
    EXPECT_EQ(take(), Names{"longPressMapItem"});
    run(2);
    EXPECT_EQ(take(), Names()) << "once is enough";
    engine::fingerUp(0);
    step(2);

    // A trembling finger is still held; one that pans is not.
    for (const float way : {9.f, 12.f}) {
        engine::fingerDown(0, at(item));
        step();
        move(0, at(item) + Point{way, 0});
        take();
        run(1.5f);
        EXPECT_EQ(take(), way < 10 ? Names{"longPressMapItem"} : Names()) << way;
        engine::fingerUp(0);
        step(2);
    }
}

TEST_F(MapTouches, AWindowThatComesTakesTheFinger) {
    LandscapeItem* item = house(25, 25);
    take();
    engine::fingerDown(0, at(item));
    step();
    const engine::Ref<engine::Node> window = engine::Node::create();
    town->parent()->addChild(window, 1000);
    // The cover arrives while the finger is already down. The wait that follows is longer than a
    // long press needs, so a touch that was not ended would show itself as longPressMapItem.
    engine::TouchDispatcher::get().addCover(window);
    take();
    run(1.5f);
    engine::fingerUp(0);
    step(2);
    EXPECT_EQ(take(), Names{"touchEndMapItem"}) << "neither held nor tapped";
    // The dispatcher outlives the test, so the cover is taken out before the window goes.
    engine::TouchDispatcher::get().removeCover(window);
    window->removeFromParent();
}

TEST_F(MapTouches, OneFingerPansUpToTheStripAroundTheTown) {
    drag(middle, middle + Point{100, -50});
    expectNear(town->position(), Point{-632 + 100, -280 - 50});

    // The owned area is 2000 x 1000 points from (200, 110); 500 more at the sides, 350 above and below.
    drag({100, 100}, {1100, 600});
    drag({100, 100}, {1100, 600});
    // The lower left limit is 200 - 500 = -300 and 110 - 350 = -240 in the town, which puts the
    // town at 300, 240. Two drags are needed, since one moves it only 500 points upwards.
    expectNear(town->position(), {300, 240});
    for (int i = 0; i < 3; ++i) drag({1100, 600}, {100, 100});
    // The upper right limit is 2200 + 500 = 2700 and 1110 + 350 = 1460, set against the window's
    // 1136 x 640. The way down is 1060 points, hence three drags of 500.
    expectNear(town->position(), {1136 - 2700, 640 - 1460});
}

TEST_F(MapTouches, WhoPansTapsNothing) {
    LandscapeItem* item = house(25, 25);
    for (const int status : {OPERATION_NORMAL, OPERATION_EDIT_MANY}) {
        LayerManager::getInstance()->setOperationStatus(status);
        take();
        // The place is asked for anew in each pass, because the drag before has moved the town and
        // the house with it.
        drag(at(item), at(item) + Point{60, 30});
        EXPECT_EQ(take(), (Names{"touchBeganMapItem", "ClickOtherArea", "touchEndMapItem"})) << status;
    }
}

// --- Two fingers.

TEST_F(MapTouches, TwoFingersZoomAboutTheirMiddle) {
    const Point about{600, 300};
    const Point there = town->fromWorld(about);
    take();
    // The zoom follows the ratio of two measured distances, and landing measures none. The move to
    // 200 therefore sets the starting distance and leaves the scale alone.
    pinch(about, {100, 200});
    EXPECT_FLOAT_EQ(town->scaleX(), 1) << "the first move only measures";
    EXPECT_EQ(take(), (Names{"ClickOtherArea", "ClickOtherArea"}));

    pinch(about, {});
    // The fingers go from 200 to 300 apart, which makes the scale 300 / 200 = 1.5. Both are moved
    // before the step, and one changeSceneScale comes for the two.
    engine::fingerMove(0, about - Point{150, 0});
    engine::fingerMove(1, about + Point{150, 0});
    step(2);
    EXPECT_FLOAT_EQ(town->scaleX(), 1.5f);
    // The point of the town that lay between the fingers is still there, so the zoom moves the
    // town as well as scaling it.
    expectNear(town->toWorld(there), about);
    EXPECT_EQ(take(), Names{"changeSceneScale"});
    lift();

    // From 1.5 this would lead to 1.5 * 500 / 110, about 6.8, but the scale stops at 2.
    pinch(about, {100, 110, 500});
    EXPECT_FLOAT_EQ(town->scaleX(), 2);
    lift();
    // 2 * 10 / 900 is about 0.02, so the scale stops at the smallest one the map allows.
    pinch(about, {1000, 900, 10});
    EXPECT_FLOAT_EQ(town->scaleX(), MapMgr::GetInstance()->getMinScale());
    EXPECT_GT(town->scaleX(), 0.4f);
}

TEST_F(MapTouches, AZoomThatACallInterruptsDoesNotGoOn) {
    pinch(middle, {400, 410});
    engine::TouchDispatcher::get().cancelAll();
    lift();
    const float scale = town->scaleX();
    // Were the 410 of the cancelled pinch still remembered, the first move to 110 would shrink the
    // town to about a quarter, or to its limit.
    pinch(middle, {100, 110});
    EXPECT_FLOAT_EQ(town->scaleX(), scale) << "the first move only measures";
}

TEST_F(MapTouches, ASecondFingerEndsALongPress) {
    LandscapeItem* item = house(25, 25);
    // The fingers land 2 points to either side of the item's middle, so the first one begins as a
    // touch on the house. The wait is long enough for a long press.
    pinch(at(item), {4, 20, 30});
    take();
    run(1.5f);
    EXPECT_EQ(take(), Names());
}

TEST_F(MapTouches, TheWheelZoomsAndTapsNothing) {
    LandscapeItem* item = house(25, 25);
    for (const int status : {OPERATION_NORMAL, OPERATION_EDIT_ITEM}) {
        LayerManager::getInstance()->setOperationStatus(status);
        // In the editing pass the item is in hand, where a finger on it would drag it. Its
        // position is compared below to show that the wheel does not.
        town->setSelectedItem(status == OPERATION_EDIT_ITEM ? image(item) : nullptr);
        const Point place = image(item)->position();
        const float scale = town->scaleX();
        take();
        engine::turnWheel(at(item), 1);
        run(1);
        EXPECT_NEAR(town->scaleX() / scale, 1.15f, 0.02f);
        expectNear(image(item)->position(), place);
        // The wheel zooms over some time, so the number of scale notifications is left open. What
        // remains is the same pair that two fingers leave when they land.
        std::erase(told, "changeSceneScale");
        EXPECT_EQ(take(), (Names{"ClickOtherArea", "ClickOtherArea"}));
    }
}

TEST_F(MapTouches, TheMapFollowsAFingerAlsoJustAfterTheWheel) {
    engine::turnWheel({600, 300}, 1);
    // The zoom of the wheel may still be under way when the finger lands. The bound below is
    // therefore half of the 100 points dragged, not an exact position.
    run(0.2f);
    const Point before = town->position();
    drag({600, 300}, {500, 300});
    EXPECT_LT(town->position().x, before.x - 50);
}

// --- Editing.

TEST_F(MapTouches, ATapTakesAnItemInHandAndAFingerDragsIt) {
    LandscapeItem* item = house(20, 25);
    LandscapeItem* other = house(25, 20);
    LayerManager::getInstance()->setOperationStatus(OPERATION_EDIT_ITEM);
    EXPECT_EQ(MapMgr::GetInstance()->getGridFlag(tile(20, 25)), TILE_OCCUPIED);
    take();

    tap(at(item));
    EXPECT_EQ(take(), (Names{"touchBeganMapItem", "ClickOtherArea", "selectMapItem", "touchEndMapItem"}));
    EXPECT_EQ(town->getSelectedItem(), image(item));
    // Taking an item in hand frees its tiles, so that its own footprint does not stand in its way
    // when it is put down again.
    EXPECT_EQ(MapMgr::GetInstance()->getGridFlag(tile(20, 25)), TILE_FREE);
    EXPECT_EQ(layer()->getArrItem().back(), image(item)) << "in front of all";

    // While one item is in hand, a tap on another neither begins a touch on that item nor selects
    // it.
    tap(at(other));
    EXPECT_EQ(take(), (Names{"ClickOtherArea", "touchEndMapItem"})) << "one at a time";

    town->setScale(0.5f);
    FunctionMenu::getInstance()->setScale(2);  // as a pinch sets it: twice as large when the town is half as large
    show({1200, 600});
    const Point ground = town->position(), before = image(item)->position();
    const Point from = at(item);
    drag(from, from + Point{60, 30}, 0.1f);
    // The finger's way is divided by the town's scale: 60 / 0.5 = 120 and 30 / 0.5 = 60. The
    // ground stays where it is, since the finger moves the item instead.
    expectNear(image(item)->position(), before + Point{120, 60});
    expectNear(town->position(), ground);
    EXPECT_EQ(std::count(told.begin(), told.end(), "moveMapItem"), 3);
}

// --- The order of the items.

struct Thing : LayerItem {
    static Thing* create(Point tile, engine::Size size) {
        auto* thing = engine::make<Thing>();
        thing->setTilePos(tile);
        thing->setTileSize(size);
        return thing;
    }
    int getLayerOrder() override { return order; }
    void setType(int type) { itemType_ = type; }
    int order = 0;
};

TEST_F(MapTouches, ItemsHideWhatStandsBehindThem) {
    struct Case {
        const char* why;
        Point a;
        engine::Size sizeA;
        Point b;
        engine::Size sizeB;
        int wanted;  // 1: a in front of b
    };
    // Footprints reach down from the anchor, and higher tiles are nearer to the viewer. For "a gap
    // in x alone", a covers x 79 to 80 and b 69 to 70, while both have y = 70, so x decides. In
    // the last case a's middle is 5 tiles ahead in x and b's only 1 ahead in y, and a is in front.
    const Case cases[] = {
        {"nearer in both directions", {80, 80}, {2, 2}, {70, 70}, {2, 2}, 1},
        {"further in both", {70, 70}, {2, 2}, {80, 80}, {2, 2}, -1},
        {"the same corner", {70, 70}, {2, 2}, {70, 70}, {2, 2}, 0},
        {"half a tile does not count", {70, 70}, {2, 2}, {70, 70}, {1, 1}, 0},
        {"a gap in x alone", {80, 70}, {2, 2}, {70, 71}, {2, 2}, 1},
        {"a gap in y alone", {71, 70}, {2, 2}, {70, 80}, {2, 2}, -1},
        {"equal gaps, further apart in x", {75, 70}, {8, 2}, {70, 72}, {8, 4}, 1},
    };
    for (const Case& c : cases) {
        Thing* a = Thing::create(c.a, c.sizeA);
        Thing* b = Thing::create(c.b, c.sizeB);
        EXPECT_EQ(ItemOrder<LayerItem>::_compareItemZ(a, b), c.wanted) << c.why;
        // The changes pile up on the same pair: the layer order beats the position on the ground,
        // and being in hand beats the layer order.
        b->order = 1;
        EXPECT_EQ(ItemOrder<LayerItem>::_compareItemZ(a, b), -1) << c.why << ", but b lies on a higher layer";
        a->setSelected(true);
        EXPECT_EQ(ItemOrder<LayerItem>::_compareItemZ(a, b), 1) << c.why << ", but a is in hand";
    }
}

TEST_F(MapTouches, NewItemsFindTheirPlaceInTheOrder) {
    const engine::Size size{2, 2};
    // The references keep the items alive after the layer has let them go, as the last checks
    // still use them.
    const engine::Ref<Thing> back = Thing::create(tile(5, 5), size), front = Thing::create(tile(30, 30), size),
                             between = Thing::create(tile(20, 20), size), twin = Thing::create(tile(20, 20), size);
    // The items are added out of order, so the layer has to sort them in. The two on the same tile
    // compare as equal, and the one added later goes behind the other in the list.
    for (Thing* thing : {front.get(), back.get(), between.get(), twin.get()}) {
        EXPECT_TRUE(layer()->addItem(thing, false));
        EXPECT_FALSE(layer()->addItem(thing, false)) << "it is there";
    }
    EXPECT_FALSE(layer()->addItem(nullptr, false));
    EXPECT_EQ(layer()->getArrItem(), (std::vector<LayerItem*>{back, between, twin, front}));
    town->setSelectedItem(back);
    // Selecting a second item lets go of the first and moves the new one to the end of the list,
    // which is drawn in front.
    town->setSelectedItem(between);
    EXPECT_EQ(layer()->getArrItem().back(), between);
    EXPECT_FALSE(back->getSelected());

    for (Thing* thing : {front.get(), back.get(), between.get(), twin.get()}) layer()->removeItem(thing, false);
    // Removing the item in hand also clears the selection, which would otherwise point to
    // something that is no longer on the layer.
    EXPECT_FALSE(town->getSelectedItem());
    EXPECT_FALSE(layer()->removeItem(back, false));
    layer()->setItemTop(back);
    EXPECT_TRUE(layer()->getArrItem().empty()) << "the list holds nothing that has left";
}

TEST_F(MapTouches, ALargeBuildingMakesRoomForItself) {
    house(25, 25);
    const engine::Ref<Thing> small = Thing::create(tile(25, 25), {2, 2}),
                             large = Thing::create(tile(30, 30), {6, 6});
    // The type and the size set this item apart from the small one, which stays on the taken tiles
    // and logs an error.
    large->setType(1);
    EXPECT_TRUE(layer()->addItem(small, true)) << "shown all the same";
    EXPECT_TRUE(logged("Error: cant additem"));
    EXPECT_EQ(small->getTilePos(), tile(25, 25));

    // The error of the small item would otherwise still be found by the next check.
    forgetLogs();
    EXPECT_TRUE(layer()->addItem(large, true));
    EXPECT_FALSE(logged("Error: cant additem"));
    // At 30, 30 the 6 x 6 footprint covers 25 to 30 and meets the house's tile 25, 25. One tile
    // further it covers 26 to 31 and is clear. The picture must move along with the tile, which
    // the next check compares.
    EXPECT_EQ(large->getTilePos(), tile(31, 31));
    expectNear(large->position(), MapMgr::GetInstance()->getMapData()->ConvertTileToWorld(tile(31, 31)));
    layer()->removeItem(small, false);
    layer()->removeItem(large, false);
}

// --- Gliding.

TEST_F(MapTouches, TheTownGlidesToAPlaceAndZoomsIn) {
    const Point place{1300, 700};
    take();
    town->moveToAimPos(town->toWorld(place), middle);
    // The glide comes first and the zoom second. After a quarter of a second the place is already
    // in the middle, and it must stay there while the scale grows.
    run(0.25f);
    expectNear(town->toWorld(place), middle, 1);
    run(1);
    EXPECT_NEAR(town->scaleX(), 1.8f, 0.1f);
    expectNear(town->toWorld(place), middle, 1);
    EXPECT_EQ(take(), Names{"EVENT_MOVE_SCALE_SCENE_END"});
}

// --- The other maps.

TEST_F(MapTouches, TheGuildsPeopleHaveWalksInThePicture) {
    auto* map = GuildMapMgr::GetInstance();
    map->initMapData({12, 0}, 60, 60);
    const engine::Rect picture{0, 0, 1300, 930};
    // The tile is drawn at random, so one draw would prove little; each must be a road and lie
    // inside the picture.
    for (int i = 0; i < 50; ++i) {
        const Point walk = map->GetRandomRoadTile();
        EXPECT_EQ(map->getGridFlag(walk), TILE_ROAD);
        EXPECT_TRUE(picture.contains(map->getMapData()->ConvertTileToWorld(walk))) << walk.x << ' ' << walk.y;
    }
}

// Swaps the town for another scene layer. A test must call enter exactly once: the destructor
// calls leave, which is empty before that, and a second call would forget to switch off the first
// layer.
struct OtherMaps : MapTouches {
    template <class Layer>
    Layer* enter(Layer* layer) {
        town->removeFromParent(false);
        town->setActive(false);
        layer->removeFromParent(false);
        layer->setActive(true);
        scene->addChild(layer);
        step();
        shown = layer;
        // The layers have different types, and shown keeps only a plain node, so the call that
        // needs the real type is stored here.
        leave = [layer] { layer->setActive(false); };
        return layer;
    }
    ~OtherMaps() override {
        leave();
        shown->removeFromParent(false);
    }
    engine::Ref<engine::Node> shown;
    std::function<void()> leave;
};

TEST_F(OtherMaps, ATapOnTheGuildsGroundSendsItsMembersThere) {
    GuildMapMgr::GetInstance();
    auto* guild = enter(LayerManager::getInstance()->getGuildSceneLayer());
    expectNear(guild->position(), {0, -200});
    take();
    tap(middle);
    EXPECT_EQ(take(), (Names{"ClickOtherArea", "ClickGuildArea"}));
    drag(middle, middle - Point{40, 0});
    EXPECT_EQ(take(), Names{"ClickOtherArea"});
    expectNear(guild->position(), {-40, -200});
    for (int i = 0; i < 2; ++i) drag({1000, 100}, {100, 600});
    // The guild's picture is 1300 points wide, so at scale 1 the layer can go left by 1300 - 1136
    // = 164 points and no further.
    expectNear(guild->position(), {1136 - 1300, 0});

    // Two fingers are no tap, even when neither moves.
    take();
    // One distance only puts the fingers down. The tap afterwards shows that the pinch leaves
    // nothing behind that would swallow a single finger.
    pinch(middle, {100});
    lift();
    EXPECT_EQ(take(), (Names{"ClickOtherArea", "ClickOtherArea"}));
    tap(middle);
    EXPECT_EQ(take(), (Names{"ClickOtherArea", "ClickGuildArea"}));

    // The ratio 30 / 290 asks for about a tenth of the size, but the scale holds at 1. The second
    // pinch asks for 600 / 40 = 15 times and stops at 2.
    pinch(middle, {300, 290, 30});
    EXPECT_FLOAT_EQ(guild->scaleX(), 1);
    lift();
    pinch(middle, {30, 40, 600});
    EXPECT_FLOAT_EQ(guild->scaleX(), 2);
    lift();
}

// Also when two fingers have zoomed out.
struct WideWindow : OtherMaps {
    // The base fixture is built with the usual window. The width changes before a test calls
    // enter, so the layer is shown in the wide one.
    WideWindow() { engine::Director::get().setWinSize({width, 640}); }
    ~WideWindow() override { engine::Director::get().setWinSize({1136, 640}); }
    void expectFilled(const SceneLayer& layer, engine::Size ground) {
        // A ground 1300 points wide needs a scale of at least 1493 / 1300, about 1.15, to leave no
        // gap. It is checked on entering and again after a pinch that tries to go below it.
        EXPECT_GE(layer.scaleX() * ground.width, width - 0.01f);
        pinch(middle, {300, 290, 30});
        lift();
        EXPECT_GE(layer.scaleX() * ground.width, width - 0.01f);
    }
    static constexpr float width = 1493;
};

TEST_F(WideWindow, IsFilledByTheGuildsGround) {
    const auto* const guild = enter(LayerManager::getInstance()->getGuildSceneLayer());
    expectFilled(*guild, GuildMapMgr::GetInstance()->getMapBGSize());
}

TEST_F(WideWindow, IsFilledByALargeShowroom) {
    auto* const maps = DisplayStandMapMgr::getInstance();
    auto* const stand = enter(LayerManager::getInstance()->getDisplayStandSceneLayer());
    // The size is set first, because updataSceneScale works from the map's current size.
    maps->setCurrShowMapSize(10);
    stand->updataSceneScale();
    expectFilled(*stand, maps->getMapBGSize());
}

TEST_F(OtherMaps, TheDisplayStandFillsItsRowsAndFitsTheWindow) {
    auto* maps = DisplayStandMapMgr::getInstance();
    auto* stand = enter(LayerManager::getInstance()->getDisplayStandSceneLayer());
    auto* items = stand->getDisplayStandMapItemLayer();
    const engine::Ref<Thing> first = Thing::create({}, {}), eleventh = Thing::create({}, {});
    // The eleventh place is filled before the first, which shows that an item's position follows
    // from its number and not from the order of adding.
    EXPECT_TRUE(items->addItem(eleventh, 11, 0));
    EXPECT_TRUE(items->addItem(first, 1, 0));
    expectNear(first->position(), {1750, 1795});
    expectNear(eleventh->position(), {1659, 1747});
    EXPECT_TRUE(items->removeItem(first.get()));
    EXPECT_TRUE(items->removeItem(eleventh.get()));
    EXPECT_FALSE(items->removeItem(first.get()));

    maps->setCurrShowMapSize(11);
    // A scale is set beforehand so that a change would show. Size 11 must leave it as it is.
    stand->setScale(1);
    stand->updataSceneScale();
    EXPECT_FLOAT_EQ(stand->scaleX(), 1) << "no such size";
    maps->setCurrShowMapSize(4);
    stand->updataSceneScale();
    EXPECT_FLOAT_EQ(stand->scaleX(), 0.6f);
    // The window's middle shows the point 1950, 1545 of the stand: 568 - 0.6 * 1950 = -602 and 320
    // - 0.6 * 1545 = -607.
    expectNear(stand->position(), {-602, -607});
    for (int i = 0; i < 3; ++i) drag({100, 100}, {1100, 600});
    // Dragged as far as it goes, the stand's point 600, 400 lies in the window's lower left
    // corner: 0.6 * 600 = 360 and 0.6 * 400 = 240.
    expectNear(stand->position(), {-360, -240});
}

// --- The mall.

struct Shelf : MallLayerItemImage {
    static Shelf* create(Point position) {
        auto* shelf = engine::make<Shelf>();
        shelf->setContentSize({100, 80});
        shelf->place = position;
        return shelf;
    }
    void move(Point position) override { setPosition(position); }
    bool isInImage(Point point) override { return boundingBox().contains(point); }
    void clearTileState(Point, engine::Size) override { ++lifted; }
    Point place;
    int lifted = 0;
};

struct MallTouches : OtherMaps {
    MallTouches() {
        enter(mall);
        // With the mall at the origin and scale 1, a shelf's position is also the place on the
        // window where a finger meets it.
        mall->setPosition({0, 0});
        mall->setScale(1);
        play(OPERATION_MALL);
        for (Shelf* shelf : {left.get(), right.get()}) {
            mall->getMapItemLayer()->addItem(shelf, false);
            // Set after addItem, so that the shelf stands at its place whatever position adding
            // has given it.
            shelf->setPosition(shelf->place);
        }
        take();
    }
    ~MallTouches() override {
        // The shelves belong to the fixture while the mall layer goes on living, so they must
        // leave its list before they are destroyed.
        for (Shelf* shelf : {left.get(), right.get()}) mall->getMapItemLayer()->removeItem(shelf, false);
    }
    void play(int status) {
        LayerManager::getInstance()->setOperationStatus(status);
        // Names sent by the change of status are dropped, so the tests see only what their fingers
        // cause.
        take();
    }

    MallSceneLayer* mall = LayerManager::getInstance()->getMallSceneLayer();
    const engine::Ref<Shelf> left = Shelf::create({300, 300}), right = Shelf::create({700, 300});
};

TEST_F(MallTouches, ShelvesAreTappedAndHeld) {
    tap(left->position());
    EXPECT_EQ(take(), (Names{"touchBeganMallItem", "ClickOtherArea", "clickMallItem"}));
    engine::fingerDown(0, left->position());
    run(0.8f);
    EXPECT_EQ(take(), (Names{"touchBeganMallItem", "ClickOtherArea"}));
    run(0.4f);
    EXPECT_EQ(take(), Names{"longPressMapItem"});
    engine::fingerUp(0);
    step(2);
    // Unlike a cancelled touch, a lift after a long press still counts as a click here.
    EXPECT_EQ(take(), Names{"clickMallItem"});
    engine::fingerDown(0, left->position());
    step();
    take();
    engine::TouchDispatcher::get().cancelAll();
    EXPECT_EQ(take(), Names()) << "a call took the finger away";
    tap({500, 500});
    EXPECT_EQ(take(), Names{"ClickOtherArea"}) << "the floor";
}

TEST_F(MallTouches, AShelfIsPickedUpAndCarried) {
    for (const int status : {OPERATION_MALL_MOVE, OPERATION_MALL_PLACE_FROM_SHOP, OPERATION_MALL_PLACE_FROM_BAG}) {
        play(status);
        // The shelf is still in hand from the pass before, and an item in hand keeps another from
        // being picked up.
        mall->setSelectedItem(nullptr);
        mall->setScale(0.5f);
        left->lifted = 0;
        left->setPosition(left->place);
        // Places in the mall are halved to find them on the window. The finger's way of 30, 60
        // moves the shelf by twice that, 60, 120.
        drag(left->place * 0.5f, left->place * 0.5f + Point{30, 60}, 0.1f);
        EXPECT_EQ(mall->getSelectedItem(), left);
        EXPECT_EQ(left->lifted, 1) << "its tiles are free";
        EXPECT_EQ(mall->getMapItemLayer()->getArrItem().back(), left);
        expectNear(left->position(), left->place + Point{60, 120});
        EXPECT_EQ(take(),
                  (Names{"touchBeganMallItem", "ClickOtherArea", "moveMallItem", "moveMallItem", "moveMallItem"}))
            << status;
        // The names from this tap are not checked; play drops them at the start of the next pass.
        tap(right->position() * 0.5f);
        EXPECT_EQ(mall->getSelectedItem(), left) << "one at a time";
        EXPECT_EQ(right->lifted, 0);
    }
}

// However large the floor is, and wherever the player pushes it.
TEST_F(MallTouches, TheParkReachesAllEdgesOfTheWindow) {
    auto* const map = MallMapMgr::GetInstance();
    const auto expectCovered = [&](int id, int order) {
        const engine::Size ground = map->getMapBGSize() * mall->scaleX();
        // The picture need not begin at the layer's origin, so its own offset is scaled and added.
        // It covers the window when its lower left corner is at or below 0, 0 and its upper right
        // at or beyond 1136, 640, with a tenth of a point to spare for rounding.
        const Point low = mall->position() + map->getMapBGPos() * mall->scaleX();
        const bool covered =
            low.x <= 0.1f && low.y <= 0.1f && low.x + ground.width >= 1135.9f && low.y + ground.height >= 639.9f;
        EXPECT_TRUE(covered) << "mall " << id << " with floor " << order << " at " << low.x << ' ' << low.y;
    };
    for (int id = 1; id <= 2; ++id) {
        for (int order = 1; order <= 12; ++order) {
            map->initMapData(id, order);
            expectCovered(id, order);
            // The four ways push the floor towards each corner. A drag is centred on the window
            // and 900 x 500 points large, so both of its ends stay inside.
            for (const Point way : {Point{900, 500}, {900, -500}, {-900, -500}, {-900, 500}}) {
                for (int i = 0; i < 2; ++i) drag(middle - way * 0.5f, middle + way * 0.5f, 0.1f);
                expectCovered(id, order);
            }
        }
    }
}

TEST_F(MallTouches, AStateMayBeReplacedByItsOwnEvent) {
    auto* ear = engine::make<engine::Node>();
    // The handler changes the status while the touch state is still sending longPressMapItem, so
    // that state is replaced in the middle of its own call.
    engine::Notifications::get().add(ear, engine::Notifications::Handler([](engine::Object*) {
                                         LayerManager::getInstance()->setOperationStatus(OPERATION_MALL_MOVE);
                                     }),
                                     "longPressMapItem");
    const engine::Ref<engine::Node> held = ear;
    engine::fingerDown(0, left->position());
    run(1.2f);
    engine::fingerUp(0);
    step(2);
    // The new state belongs to OPERATION_MALL_MOVE. The lift after the change must also not leave
    // the layer believing that a long press is going on.
    EXPECT_EQ(mall->getMapItemLayer()->getTouchState()->getCurStateType(), MALL_TOUCH_LAYOUT);
    EXPECT_FALSE(mall->getMapItemLayer()->isInLongPress());
    engine::Notifications::get().removeAll(ear);
}

TEST_F(MallTouches, ACancelledPinchStartsAfresh) {
    pinch({500, 500}, {100, 200});
    engine::TouchDispatcher::get().cancelAll();
    take();
    // With the 200 of the cancelled pinch still remembered, the move to 300 would zoom and add a
    // changeSceneScale to the names.
    pinch({500, 500}, {400, 300});
    EXPECT_EQ(take(), (Names{"ClickOtherArea", "ClickOtherArea"})) << "the first move only measures";
    lift();
}
