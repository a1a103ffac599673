#include "Classes/funcmodules/MapItemModule/BallonMapitem.h"
#include "Classes/funcmodules/MapItemModule/FarmlandItem.h"
#include "Classes/funcmodules/MapItemModule/FruitTreeItem.h"
#include "Classes/funcmodules/MapItemModule/LandscapeItem.h"
#include "Classes/funcmodules/MapItemModule/MainBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/MiracleItem.h"
#include "Classes/funcmodules/MapItemModule/MoneyTreeItem.h"
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/image/ProductBuildItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Clock.h"
#include "tests/support/TestTables.h"
#include "tests/support/Things.h"
#include "tests/town/TownFixture.h"

using namespace PelkoProtocol;
using engine::Clock;
using engine::Point;
using engine::Size;

namespace {

constexpr int appleTree = 561001, tower = 540111, hall = 540901;

}  // namespace

struct TownItems : TownGame {
    // A hall of 3 x 2 tiles, drawn from four sides.
    TownItems() {
        engine::allowMissing("picture: building/540");
        tables.change({{"Building",
                        "dwID,bMainClass,dwResID,dwBuildTime,dwProduceTime,bWidth,bHeight,bDirNum,iScale\n"
                        "540901,4,540901,0,0,3,2,4,100\n"
                        "530001,2,530001,30,60,3,3,2,100\n"
                        "520001,3,520001,0,60,2,2,1,100\n"
                        "561001,6,561001,0,600,2,2,1,100\n"}});
        config<BuildingConfigData>().Load();
    }
    static TILE_FLAG flagAt(int x, int y) { return MapMgr::GetInstance()->getGridFlag(tile(x, y)); }

    TestTables tables;
};

// --- Place.

TEST_F(TownItems, CoverTheirTilesAndFreeThem) {
    place<LandscapeItem>(hall, tile(10, 10));
    place<LandscapeItem>(hall, tile(20, 20), 1, 1);
    LandscapeItem* piece = place<LandscapeItem>(cobbles, tile(30, 30));
    EXPECT_EQ(flagAt(8, 9), TILE_OCCUPIED);
    EXPECT_EQ(flagAt(9, 8), TILE_FREE);
    EXPECT_EQ(flagAt(19, 18), TILE_OCCUPIED);
    EXPECT_EQ(flagAt(18, 19), TILE_FREE);
    EXPECT_EQ(flagAt(30, 30), TILE_ROAD);
    piece->clearTileState(piece->getTilePos(), piece->getTileSize());
    EXPECT_EQ(flagAt(30, 30), TILE_FREE);
}

TEST_F(TownItems, LeaveTheNextTownItsOwnLand) {
    LandscapeItem* item = place<LandscapeItem>(cottage, tile(40, 40));
    MapMgr::GetInstance()->initMapData(tile(0, 0), 26, 26, 0);  // a friend's, on a visit
    item->clearTileState(item->getTilePos(), item->getTileSize());
    EXPECT_EQ(flagAt(40, 40), TILE_OUTSIDE);
}

TEST_F(TownItems, TurnEvenWhereTheyMayNotStay) {
    LandscapeItem* item = place<LandscapeItem>(hall, tile(10, 10));
    item->clearTileState(item->getTilePos(), item->getTileSize());
    place<LandscapeItem>(cottage, tile(10, 8));  // in the way of the turned one
    item->rotate();
    EXPECT_EQ(item->getTileSize(), (Size{2, 3}));
    EXPECT_EQ(item->getItemImage()->opacity(), 120);
    item->rotate();
    EXPECT_EQ(item->getTileSize(), (Size{3, 2}));
    EXPECT_EQ(item->getItemImage()->opacity(), 255);
    item->rotate();
    item->rotate();
    EXPECT_EQ(item->getCurDir(), 0);

    // A saved building that faces backwards (2) lies on as many tiles as one that faces forwards. One that faces
    // sideways (3) lies on 2 x 3 instead.
    EXPECT_EQ(place<LandscapeItem>(hall, tile(20, 30), 1, 2)->getTileSize(), (Size{3, 2}));
    EXPECT_EQ(place<LandscapeItem>(hall, tile(20, 40), 1, 3)->getTileSize(), (Size{2, 3}));

    // `turnTo` takes any direction, even an odd one of the server's: a cancelled move has to bring the building
    // back exactly.
    item->turnTo(77);
    EXPECT_EQ(item->getCurDir(), 77);

    // A table may leave out the number of directions.
    LandscapeItem* one = place<LandscapeItem>(cobbles, tile(30, 30));
    one->rotate();
    EXPECT_EQ(one->getCurDir(), 0);
}

TEST_F(TownItems, TheMansionGrowsOntoMoreTiles) {
    constexpr int lastSmallLevel = 3;
    MainBuildingItem* mansion = place<MainBuildingItem>(510001, tile(20, 20), 1, 0, lastSmallLevel);
    EXPECT_EQ(mansion->getTileSize(), (Size{4, 4}));
    mansion->upgrade();
    EXPECT_EQ(mansion->getTileSize(), (Size{5, 5}));
}

TEST_F(TownItems, AreHitWhereTheyAreSeen) {
    LandscapeItem* behind = place<LandscapeItem>(tower, tile(10, 10));
    LandscapeItem* before = place<LandscapeItem>(cottage, tile(12, 12));
    const Point foot = before->getItemImage()->position();
    EXPECT_EQ(layer()->itemAt(foot + Point{0, 20}), before->getItemImage());
    EXPECT_EQ(layer()->itemAt(foot + Point{0, 90}), behind->getItemImage());
    // Within the cottage's box, beside its roof: there is lawn.
    EXPECT_EQ(layer()->itemAt(foot + Point{-37, 45}), nullptr);

    // The flat view is hit on its tiles.
    behind->setFlat(true);
    EXPECT_EQ(layer()->itemAt(behind->getItemImage()->position() + Point{0, 70}), nullptr);
    EXPECT_EQ(layer()->itemAt(behind->getItemImage()->position() + Point{-30, 20}), behind->getItemImage());

    // The drop over a dry field reaches over the next one.
    place<FarmlandItem>(fieldId, tile(20, 10));
    FarmlandItem* dry = place<FarmlandItem>(fieldId, tile(22, 12));
    dry->PlantSeed(wheatCrop);
    EXPECT_EQ(layer()->itemAt(dry->getItemImage()->position() + Point{0, 45}), dry->getItemImage());
}

// --- Time.

TEST_F(TownItems, AreBuiltAndProduceWhileTheGameSleeps) {
    ProductBuildingItem* item = place<ProductBuildingItem>(millId, tile(10, 10), STATE_BUILDING);
    EXPECT_EQ(item->getStatusLeftTime(), 30);
    run(10);
    EXPECT_EQ(item->getStatusLeftTime(), 20);
    Clock::advance(15'000);
    EXPECT_EQ(item->getStatusLeftTime(), 5);
    run(7);
    EXPECT_EQ(item->getStatus(), STATE_WANTS_SUPPLY);

    // The time left is rounded up, whenever it began: so nothing is ready here before it is on the server.
    for (int start = 0; start < 1000; start += 250) {
        Clock::advance(250);
        item->setLeftTime(5);
        Clock::advance(4'990);
        EXPECT_EQ(item->getStatusLeftTime(), 1);
    }

    // 60 days, as the server counts them: beyond what 32 bits of milliseconds hold.
    item->setLeftTime(60 * 86400);
    item->setStatus(STATE_PRODUCING);
    Clock::advance(59LL * 86'400'000);
    run(2);
    EXPECT_NEAR(item->getStatusLeftTime(), 86400, 3);
    EXPECT_EQ(item->getStatus(), STATE_PRODUCING);
    Clock::advance(86'400'000);
    run(3);
    EXPECT_EQ(item->getStatus(), STATE_OUTPUT_READY);
}

TEST_F(TownItems, GrowStepByStep) {
    FarmlandItem* land = place<FarmlandItem>(fieldId, tile(10, 10));
    EXPECT_EQ(land->getStatus(), STATE_FIELD_EMPTY);  // "standing" is no state of a field
    land->PlantSeed(wheatCrop);                       // grows for a minute
    EXPECT_EQ(land->getStatus(), STATE_FIELD_DRY);
    run(100);  // dry, it waits
    land->Water();
    for (int stage = 0; stage < 3; ++stage) {
        EXPECT_EQ(land->getCropStage(), stage);
        run(21);
    }
    EXPECT_EQ(land->getStatus(), STATE_FIELD_RIPE);
    land->Harvest();
    EXPECT_EQ(land->getStatus(), STATE_FIELD_EMPTY);
    EXPECT_EQ(land->getConfig()->dwID, fieldId);

    // A town that loads shows at once how far it has come, and a field that was dry then grows its whole time.
    land->setCrop(wheatCrop, 15);
    land->setStatus(STATE_FIELD_GROWING);
    EXPECT_EQ(land->getCropStage(), 2);
    land->setCrop(wheatCrop, 100);  // the server's crop takes longer than the table's
    land->setStatus(STATE_FIELD_GROWING);
    EXPECT_EQ(land->getCropStage(), 0);
    land->setCrop(wheatCrop, 0);
    land->setStatus(STATE_FIELD_DRY);
    run(300);
    land->Water();
    EXPECT_EQ(land->GetLeftTime(), 60);

    // The answer to the harvest was lost, and the server has sent the town again.
    land->setStatus(STATE_FIELD_RIPE);
    land->setStatus(STATE_FIELD_EMPTY);
    EXPECT_EQ(land->getCropID(), 0);

    FruitTreeItem* tree = place<FruitTreeItem>(appleTree, tile(20, 20), 0);
    EXPECT_EQ(tree->getStatus(), STATE_TREE_DRY);
    tree->Water();
    Clock::advance(301'000);
    run(1.5f);
    EXPECT_EQ(tree->getStage(), 1);
    Clock::advance(7'200'000);  // the phone slept until after it was ripe
    run(1.5f);
    EXPECT_EQ(tree->getStatus(), STATE_TREE_RIPE);
}

// --- Taps.

TEST_F(TownItems, IgnoreTapsUntilTheAnswer) {
    FarmlandItem* land = place<FarmlandItem>(fieldId, tile(10, 10));
    land->PlantSeed(wheatCrop);
    int taps = 0;
    EventDispacher::getInstance()->addEvent(
        land, [&taps](engine::Object*) { ++taps; }, "clickFarmlandItem");
    land->onClick();
    EXPECT_TRUE(land->getIsOpAniPlaying());
    run(2);
    EXPECT_EQ(taps, 1);
    land->onClick();
    run(2);
    EXPECT_EQ(taps, 1);
    run(2);  // five seconds without an answer
    land->onClick();
    run(2);
    EXPECT_EQ(taps, 2);
    EventDispacher::getInstance()->removeEvent(land, "clickFarmlandItem");
}

// A tap hides the balloon over the building. If the server doesn't answer, the balloon comes back after five
// seconds.
TEST_F(TownItems, CallForTheNextTapWhenOneWasInVain) {
    StorageMgr::GetInstance()->UpDataStorageExpand(1);
    auto* item = place<ProductBuildingItem>(millId, tile(10, 10), STATE_OUTPUT_READY);
    EXPECT_TRUE(item->getItemImage()->isTopTipShowing());
    item->onClick();
    run(2);
    EXPECT_FALSE(item->getItemImage()->isTopTipShowing());
    run(4);
    EXPECT_TRUE(item->getItemImage()->isTopTipShowing());
}

TEST_F(TownItems, AFieldWhoseSeedWasRefusedIsEmptyAgain) {
    FarmlandItem* land = place<FarmlandItem>(fieldId, tile(10, 10));
    land->setClicked(true);
    land->setStatus(STATE_FIELD_SOWING);
    land->setClicked(false);  // as every answer does
    EXPECT_EQ(land->getStatus(), STATE_FIELD_EMPTY);
}

// --- The balloon.

TEST_F(TownItems, TheBalloonComesBackAsItLeft) {
    const engine::Ref<BallonMapitem> balloon = BallonMapitem::create(1);
    balloon->setData(cottage, tile(10, 10));
    layer()->addItem(balloon->getItemImage(), false);
    const engine::Sprite* picture = balloon->getItemImage()->getMainImage();
    const float scale = picture->scaleX(), height = picture->position().y;
    balloon->playAni();
    run(5);
    EXPECT_LT(picture->scaleX(), scale / 2);
    balloon->playAni();  // as when the next order comes
    run(15.5f);
    EXPECT_NEAR(picture->scaleX(), scale, 0.01f);
    EXPECT_EQ(picture->opacity(), 255);
    EXPECT_NEAR(picture->position().y, height, 21) << "it bobs";
    layer()->removeItem(balloon->getItemImage(), false);
    balloon->passivate();
}

// --- Reuse.

TEST_F(TownItems, ComeBackFromTheirPoolAsNew) {
    const engine::Ref<MiracleItem> first = MiracleItem::create(7), second = MiracleItem::create(7),
                                   third = MiracleItem::create(7);
    const auto& buildings = config<BuildingConfigData>();
    first->setData(7, tile(5, 5), STATE_STANDING, 1, 3, buildings.getBuildingConfigByID(cottage), true);
    first->getItemImage()->settle();
    first->setFlat(true);
    first->passivate();
    second->passivate();
    first->passivate();
    third->passivate();  // the pool has room for two
    EXPECT_EQ(third->getItemImage(), nullptr);
    EXPECT_EQ(MiracleItem::create(7), first);
    EXPECT_EQ(MiracleItem::create(7), second);
    EXPECT_EQ(first->getUID(), 0u);
    EXPECT_EQ(first->getCurLevel(), 1);
    EXPECT_EQ(first->getItemImage()->getMainImage(), nullptr);
    first->setData(8, tile(5, 5), STATE_STANDING, 1, 1, buildings.getBuildingConfigByID(hall), true);
    const engine::Sprite* picture = first->getItemImage()->getMainImage();
    EXPECT_TRUE(picture->visible()) << "flat";
    EXPECT_EQ(picture->parent()->scaleX(), 1) << "mirrored";
    second->setData(9, tile(9, 9), STATE_STANDING, 1, 1, buildings.getBuildingConfigByID(hall), true);
    EXPECT_EQ(first->getItemImage()->children().size(), second->getItemImage()->children().size())
        << "dust of its last place";

    // Money trees have a pool without room, and the mansion has none. Neither is used again, so their images are
    // freed.
    const engine::Ref<MoneyTreeItem> tree = MoneyTreeItem::create(6);
    tree->passivate();
    EXPECT_EQ(tree->getItemImage(), nullptr);
    EXPECT_NE(MoneyTreeItem::create(6), tree);
    const engine::Ref<MainBuildingItem> mansion = MainBuildingItem::create(1);
    mansion->passivate();
    EXPECT_EQ(mansion->getItemImage(), nullptr);
}
