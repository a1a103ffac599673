/*
 * Keeps the data of one thing in the mall, its id, direction and level, and passes changes on to
 * its picture. create() picks the class from the configuration, that class's init() makes the
 * matching picture, and setData() then gives the thing its identity and place. The picture
 * receives its tile size and direction from here, and the map is asked whether the thing may stand
 * somewhere. What counts as free differs: empty tiles, tiles for decorations or a stretch of wall.
 */
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"

#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"

using engine::make;
using engine::Point;

namespace {

const MallConfigData& rows() {
    return config<MallConfigData>();
}

}  // namespace

MallMapItem::~MallMapItem() {
    // There is no image if init() was given none.
    if (image_) image_->finalize();
}

// The id only selects the class and isn't stored, so setData() has to follow. An unknown id, type
// or kind of decoration gives null.
MallMapItem* MallMapItem::create(int itemId) {
    const auto* item = rows().GetItemConfigByID(itemId);
    if (!item) return nullptr;
    switch (item->bType) {
        case mall::SHELF:
            return make<MallShelfItem>();
        case mall::CHECKOUT:
            return make<MallCheckoutItem>();
        case mall::DECORATION:
            if (item->bSubType == mall::ON_WALL) return make<MallDecorationHungItem>();
            if (item->bSubType == mall::ON_FLOOR) return make<MallDecorationItem>();
            return nullptr;
        case mall::SKIN:
            return make<MallShelfSkinItem>();
        default:
            return nullptr;
    }
}

bool MallMapItem::init(MallMapItemImage* image) {
    image_ = image;
    return image;
}

void MallMapItem::setData(bool isOwn, uint16_t seq, int id, Point tile, int direction, int level) {
    isOwn_ = isOwn;
    seq_ = seq;
    id_ = id;
    direction_ = direction;
    level_ = level;
    // The lookup uses id_, so the fields are set first. With an unknown id they keep the new
    // values, but the picture is left alone.
    const auto* item = getItemConfig();
    if (!item) return;
    directionCount_ = item->bDirNum;
    image_->setTilePos(tile);
    // Called directly, since setCurDirection() would find direction_ already set and do nothing.
    _afterChangeDirection();
    image_->updateMainImg(false);
}

const tagMallItem_Client* MallMapItem::getItemConfig() const {
    return rows().GetItemConfigByID(id_);
}
const tagMallItemLevel_Client* MallMapItem::getItemLevelConfig() const {
    return rows().GetItemLevelConfigByKey(id_, level_);
}
const tagMallItemResource_Client* MallMapItem::getItemResConfig() const {
    return rows().GetItemResConfigByKey(id_, getResDir(), level_);
}

// --- Standing and turning.

mall::Place MallMapItem::placeAt(Point tile) const {
    const auto* item = getItemConfig();
    return item ? mall::placed(*item, tile, direction_) : mall::Place{.tile = tile, .direction = direction_};
}

void MallMapItem::_afterChangeDirection() {
    // Only the size is needed here, so any tile will do. The picture gets the size first and so
    // already has the right tiles when its direction changes.
    const mall::Place place = placeAt({});
    image_->setTileSize({static_cast<float>(place.width), static_cast<float>(place.depth)});
    image_->setDirection(direction_);
}

void MallMapItem::setCurDirection(int direction) {
    if (std::exchange(direction_, direction) != direction) _afterChangeDirection();
}

bool MallMapItem::canBePlaced() {
    return canBePlaced(mallMap()->ConvertWorldToTile(image_->position()));
}

bool MallMapItem::canBePlaced(Point tile) {
    const mall::Place place = placeAt(tile);
    // For an unknown id placeAt() has no size from the configuration, so the answer is no before
    // the map is asked.
    return getItemConfig() && mallMap()->IsGridEmpty(tile, place.width, place.depth);
}

void MallMapItem::setNextDirection() {
    // For each direction the one that follows it.
    constexpr int afterFour[] = {mall::FROM_X, mall::TO_Y, mall::FROM_Y, mall::TO_X};
    // The direction is an index into the table, which has four entries.
    if (!getItemConfig() || direction_ < 0 || direction_ > 3) return;
    if (directionCount_ == 4) {
        setCurDirection(afterFour[direction_]);
    } else if (directionCount_ == 2) {
        // With two directions, 0 turns to TO_X and any other to TO_Y.
        setCurDirection(direction_ ? mall::TO_Y : mall::TO_X);
    } else {
        return;
    }
    // A turn can change which tiles are covered, so the mark is renewed. Things with any other
    // number of directions have returned by now.
    image_->showWhetherFits();
}

void MallMapItem::setFlat(bool flat) {
    image_->setFlat(flat);
}

// --- The till.

bool MallCheckoutItem::init() {
    return MallMapItem::init(MallCheckoutItemImage::create(this));
}

// --- Decorations.

bool MallDecorationItem::init() {
    return MallMapItem::init(MallDecorationItemImage::create(this));
}

void MallDecorationItem::setData(bool isOwn, uint16_t seq, int id, Point tile, int direction, int) {
    // The level passed in is ignored: decorations look up their rows with level 1.
    MallMapItem::setData(isOwn, seq, id, tile, direction, 1);
}

bool MallDecorationItem::canBePlaced(Point tile) {
    const mall::Place place = placeAt(tile);
    return getItemConfig() && mallMap()->IsGridFlag(MALL_TILE_DECORATION, tile, place.width, place.depth);
}

void MallDecorationItem::showTopTip(bool show) {
    show ? getImage()->showTopTip(MALL_TIP_NONE) : getImage()->closeTopTip();
}

void MallDecorationItem::setTopTipScale(float scale) {
    getImage()->setTopTipScale(scale);
}

bool MallDecorationHungItem::init() {
    // Goes straight to the base init(), as the one for floor decorations would make the wrong
    // picture.
    return MallMapItem::init(MallDecorationHungItemImage::create(this));
}

// Things that look to the lower left hang on the wall of the columns, all others on that of the rows.
bool MallDecorationHungItem::canBePlaced(Point tile) {
    const mall::Place place = placeAt(tile);
    return getItemConfig() &&
           mallMap()->IsGridWall(tile, place.width, place.depth, getCurDirection() != mall::TO_Y);
}

bool MallDecorationHungItem::isAutoRotate() {
    MallMapMgr* const map = mallMap();
    const Point tile = map->ConvertWorldToTile(getImage()->position());
    const mall::Place place = placeAt(tile);
    // True if it doesn't fit as it hangs but would on the other wall. If it faces TO_Y and covers
    // 2 by 1, canBePlaced() asks for 2 by 1 with false, and this asks for 1 by 2 with true. It
    // only answers and turns nothing.
    return !canBePlaced(tile) && map->IsGridWall(tile, place.depth, place.width, getCurDirection() == mall::TO_Y);
}
