/*
 * Draws a saved town layout as a single image that can be moved over the map. `setImage` takes the
 * buildings from the item, makes a sprite for each from the building tables and hangs them all on
 * one main sprite, ordered by depth. Touches and the check of the ground go by the footprint of
 * the whole layout, not by single buildings.
 */
#include "Classes/funcmodules/MapItemModule/image/CopyPlaceItemImage.h"

#include "Classes/funcmodules/MapItemModule/CopyPlaceItem.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Format.h"

using engine::Point;
using engine::Size;
using engine::Sprite;

namespace {

// Null if the table has no row for the building or its picture can't be had; `setImage` then
// leaves that building out.
Sprite* picture(const PelkoProtocol::BuildingCopy& building) {
    const auto& table = config<BuildingConfigData>();
    const auto* row = table.getBuildingConfigByID(static_cast<int>(building.dwID));
    if (!row) return nullptr;
    const int direction = building.stPosInfo.bDirect;
    // With resource 300 in direction 1, a mirrored building loads "building/300_0.png" and flips
    // it, another loads "building/300_1.png".
    const bool mirrored = row->bMirror && direction != 0;
    Sprite* sprite =
        Sprite::create(engine::formatText("building/%d_%d.png", {row->dwResID, mirrored ? 0 : direction}));
    if (!sprite) return nullptr;
    const float x = building.stPosInfo.wXPos, y = building.stPosInfo.wYPos;
    // Tile (3, 5) lies at (40, 80): x grows with y - x, height with x + y.
    Point place{(y - x) * 20, (x + y) * 10};
    const auto* offset = table.getBuildingResourceByKey(row->dwResID, mirrored ? 0 : direction, 1);
    if (offset)
        place -= {static_cast<float>(mirrored ? -offset->iOffsetX : offset->iOffsetX),
                  static_cast<float>(offset->iOffsetY)};
    // Flipped about its left edge, the picture extends to the left of `place`. That is why the x
    // offset changes its sign above.
    sprite->setAnchor({0, 0});
    sprite->setScale(mirrored ? -1 : 1, 1);
    sprite->setPosition(place);
    return sprite;
}

// The order of drawing: buildings further back come first.
int depth(const PelkoProtocol::BuildingCopy& building) {
    const auto* row = config<BuildingConfigData>().getBuildingConfigByID(static_cast<int>(building.dwID));
    // Twice the middle of the building, which avoids halves: 2 by 2 tiles at (3, 5) give -20, at
    // (0, 0) -4, so the latter is drawn in front. The row must exist; `setImage` asks only after
    // `picture` has found it.
    return -(2 * building.stPosInfo.wXPos + 2 * building.stPosInfo.wYPos + row->bWidth + row->bHeight);
}

}  // namespace

void CopyPlaceItemImage::setImage() {
    auto* item = static_cast<CopyPlaceItem*>(getBaseItem());
    if (!item) return;
    if (!mainImage_) {
        mainImage_ = Sprite::create();
        mainImage_->setCascades(true);
        addChild(mainImage_);
    }
    // Makes repeated calls possible without doubling the buildings.
    mainImage_->removeAllChildren();
    for (const auto& building : item->GetTownCopyData().buildings) {
        if (Sprite* sprite = picture(building)) mainImage_->addChild(sprite, depth(building));
    }
}

Point CopyPlaceItemImage::menuPlace() {
    const Size tiles = getTileSize();
    return {(tiles.height - tiles.width) * 20, (tiles.width + tiles.height) * 5};
}

bool CopyPlaceItemImage::mayStay() {
    const Size tiles = getTileSize();
    return MapMgr::GetInstance()->IsGripValid(getTilePos(), static_cast<int>(tiles.width),
                                              static_cast<int>(tiles.height));
}

bool CopyPlaceItemImage::isInImage(Point point) {
    // Gaps between the buildings count as well, so the layout can be grasped anywhere on its
    // ground.
    return isInFootprint(point);
}
