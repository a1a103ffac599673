/*
 * Fills a town with a sample of its buildings, fields and trees, and compares the box of each
 * picture with the tiles below it. A second test probes whether the upper part of a house can be
 * hit at each of three levels. On request the same town is also written to picture files, which
 * takes no part in the comparison.
 */
#include <cstdlib>

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/MapItemModule/FarmlandItem.h"
#include "Classes/funcmodules/MapItemModule/FruitTreeItem.h"
#include "Classes/funcmodules/MapItemModule/LandscapeItem.h"
#include "Classes/funcmodules/MapItemModule/MainBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "engine/device/Window.h"
#include "tests/town/TownFixture.h"

using namespace PelkoProtocol;
using engine::Point;

struct TownPicture : TownGame {
    // Writes a picture for somebody to look at, if TOWN_PICTURES names a folder for it.
    void look(const char* name, Point middle, float scale) {
        const char* wanted = std::getenv("TOWN_PICTURES");
        if (!wanted) return;
        auto* town = LayerManager::getInstance()->getTownSceneLayer();
        town->setScale(scale);
        // Brings a point of the map to {568, 320} on the screen. For {1200, 650} at 0.5 the layer
        // goes to {568 - 600, 320 - 325}, which is {-32, -5}.
        town->setPosition(Point{568, 320} - middle * scale);
        for (auto& item : items()) {
            // The inverse scale cancels the map's, so the tips keep their size in each picture.
            item->setTopTipScale(1 / scale);
            item->showTopTips(true);
        }
        run(0.4f);
        EXPECT_TRUE(engine::shot(std::string(wanted) + "/" + name + ".png"));
    }
    void sow(FarmlandItem* field, int crop, int state, int left = 0) {
        field->setCrop(crop, left);
        field->setStatus(static_cast<ProduceState>(state));
    }
    void quarter();
    void farm();
};

void TownPicture::quarter() {
    for (int i = 0; i < 50; ++i) place<LandscapeItem>(540001, tile(i, 12));
    for (int i = 0; i < 50; ++i) {
        // The first road has already covered (12, 12).
        if (i != 12) place<LandscapeItem>(540004, tile(12, i));
    }
    place<MainBuildingItem>(510001, tile(17, 17));
    for (int i = 0; i < 20; ++i) {
        // Three houses to a row, every second one turned. From the third row on, y gets 4 more,
        // which leaves the road at y = 12 free: i = 7 stands at (10 - 4, 3 + 8 + 4) = (6, 15).
        place<LandscapeItem>(540101 + i, tile(10 - 4 * (i % 3), 3 + 4 * (i / 3) + (i / 3 > 1 ? 4 : 0)), 1, i & 1);
    }
    for (int i = 0; i < 10; ++i) place<LandscapeItem>(540201 + i, tile(17 + 3 * i, 24));
    for (int i = 0; i < 8; ++i) place<LandscapeItem>(540301 + i, tile(15 + 2 * i, 27));
    for (int i = 0; i < 8; ++i) place<ProductBuildingItem>(530006 + i, tile(16 + 4 * i, 5), 14, i & 1);
    for (int i = 0; i < 5; ++i) {
        auto* building = place<ProductBuildingItem>(530001 + i, tile(16 + 4 * i, 10), i ? 11 + i : 12);
        if (i == 1) building->setLeftTime(20);
        if (i == 1) building->updateLeftTime();
    }
}

void TownPicture::farm() {
    for (int i = 0; i < 6; ++i) {
        auto* field = place<FarmlandItem>(560001, tile(22 + 2 * i, 15));
        const int states[] = {21, 22, 23, 23, 23, 24};
        // The first field stays empty. The three in state 23 get 55, 35 and 15 as time left, so
        // they show different stages of growth.
        if (i) sow(field, 520001, states[i], 55 - 20 * (i - 2));
    }
    for (int i = 0; i < 20; ++i) {
        sow(place<FarmlandItem>(560001, tile(22 + 2 * (i % 10), 18 + 2 * (i / 10))), 520001 + i, 24);
    }
    // Each of the three kinds comes twice. Adding i / 3 shifts the second round by one, so no kind
    // repeats its state: 561001 gets 31, then 32.
    for (int i = 0; i < 6; ++i) place<FruitTreeItem>(561001 + i % 3, tile(36 + 2 * i, 15), 31 + (i + i / 3) % 3);
}

TEST_F(TownPicture, EveryPictureCoversItsTiles) {
    quarter();
    farm();
    run(1.2f);
    look("far", {1200, 650}, 0.5f);
    look("near", {1300, 800}, 1);
    look("right", {1650, 800}, 1);
    for (auto& item : items()) {
        const engine::Sprite* picture = item->getItemImage()->getMainImage();
        ASSERT_TRUE(picture && picture->texture()) << item->getName();
        const engine::Size tiles = item->getTileSize();
        // Measured from the item's own origin, a tile of width reaches 20 points to the left and a
        // tile of height 20 to the right. A 2 by 3 building spans -40 to 60.
        const engine::Rect box = picture->parent()->rectTo(*item->getItemImage(), picture->boundingBox());
        // Each picture is as wide as its building's tiles, and may overhang them a little.
        EXPECT_NEAR(box.x, -20 * tiles.width, 4) << item->getName() << " in state " << item->getStatus();
        EXPECT_NEAR(box.right(), 20 * tiles.height, 4) << item->getName();
        EXPECT_NEAR(box.y, 0, 4) << item->getName();
    }
}

// Its upgrades make it higher.
TEST_F(TownPicture, AHouseIsHitUpToItsRoof) {
    constexpr int cottage = 540101;
    for (int level = 1; level <= 3; ++level) {
        auto* const house = place<LandscapeItem>(cottage, tile(10 + 5 * level, 20), 1, 0, level)->getItemImage();
        const engine::Rect picture = house->getRectImage();
        // Looks along a line at nine tenths of the picture's height. One hit is enough, because a
        // roof may be narrow there.
        bool isHit = false;
        for (float x = picture.x; x < picture.right(); ++x)
            isHit |= house->isInImage({x, picture.y + 0.9f * picture.height});
        EXPECT_TRUE(isHit) << level;
    }
}
