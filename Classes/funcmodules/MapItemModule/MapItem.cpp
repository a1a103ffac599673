/*
 * Keeps the state of one item on the map grid (direction, level, tile size, status, helper) and
 * passes each visible change on to its MapItemImage. setData fills an item from its table row;
 * later turns go through rotate, canRotate and turnTo, which change direction and tile size
 * together. The grid of occupied tiles belongs to MapMgr and does not follow by itself:
 * setTileState and clearTileState must be called with the size that is valid at that moment.
 */
#include "Classes/funcmodules/MapItemModule/MapItem.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/TipModule/FloatTipUp.h"
#include "data/ConfigMgr.h"
#include "data/player/PlayerAttributes.h"
#include "data/tables/BuildingConfigData.h"

using engine::Point;
using engine::Size;

namespace {

int tiles(float count) {
    return static_cast<int>(count);
}

// The mansion takes its size from the row of its level and ignores the direction; without such a
// row the base size stays. For others an odd direction swaps the sides, so 2 by 3 becomes 3 by 2
// in direction 1.
Size footprint(const tagBuilding_Client& building, int direction, int level) {
    const Size size{static_cast<float>(building.bWidth), static_cast<float>(building.bHeight)};
    if (building.bMainClass != BUILDING_MANSION) {
        return direction % 2 == 0 ? size : Size{size.height, size.width};
    }
    const auto* upgrade = config<BuildingConfigData>().getBuildingUpgradeByKey(building.dwID, level);
    return upgrade ? Size{static_cast<float>(upgrade->bWidth), static_cast<float>(upgrade->bHeight)} : size;
}

}  // namespace

MapItem* MapItem::create(int viewType) {
    return prepare(engine::Ref<MapItem>(new MapItem), viewType);
}

void MapItem::reset() {
    BaseItem::reset();
    friendUid_ = 0;
    friendLevel_ = 0;
    bagSeq_ = 0;
    helpActive_ = false;
    status_ = {};
    help_ = {};
}

void MapItem::initController(int viewType) {
    makeImage(&MapItemImage::create, viewType);
}

MapItemImage* MapItem::getItemImage() const {
    // The cast holds because initController makes the image with MapItemImage::create.
    return static_cast<MapItemImage*>(BaseItem::getItemImage());
}

const tagBuilding_Client* MapItem::building() const {
    return id_ ? config<BuildingConfigData>().getBuildingConfigByID(id_) : nullptr;  // a layout in hand has none
}

bool MapItem::isRoad() {
    return getConfig() && getConfig()->bRoad == 1;
}

const tagBuilding_Client* MapItem::getConfig() {
    return building();
}

int MapItem::getImgID() {
    const auto* row = building();
    return row ? row->dwResID : 0;
}

void MapItem::setData(uint32_t uid, Point tile, PelkoProtocol::ProduceState status, int direction, int level,
                      const tagBuilding_Client* building, bool ownTown) {
    uid_ = uid;
    setTilePos(tile);
    ownTown_ = ownTown;
    // Direction and level must be set before fitTileSize, which reads both. The image and the
    // status come last, when the fields taken from the row are already filled in.
    direction_ = direction;
    level_ = level;
    fitTileSize(*building);
    id_ = building->dwID;
    name_ = building->szName;
    directionCount_ = building->bDirNum;
    mirror_ = building->bMirror != 0;
    if (getItemImage()) getItemImage()->setImage();
    setStatus(status);
}

void MapItem::fitTileSize(const tagBuilding_Client& building) {
    setTileSize(footprint(building, direction_, level_));
}

// --- What it shows.

void MapItem::setFlat(bool flat) {
    BaseItem::setFlat(flat);
    if (getItemImage()) getItemImage()->setFlat(flat);
}

void MapItem::showMainImage(bool show) {
    if (getItemImage()) getItemImage()->showMainImage(show);
}

void MapItem::setSelected(bool selected) {
    if (getItemImage()) getItemImage()->setSelected(selected);
}

void MapItem::showTopTips(bool show) {
    if (show) {
        // Showing goes through setStatus, so that a derived class can choose the tip that suits
        // its state; hiding needs only the image.
        setStatus(getStatus());
    } else if (getItemImage()) {
        getItemImage()->showTopTips(false);
    }
}

void MapItem::setSubStatus(PelkoProtocol::HELPSTATE help, uint64_t friendUid) {
    help_ = help;
    friendUid_ = friendUid;
    setStatus(getStatus());
}

void MapItem::deleteMoneyTip() {
    const auto* row = getConfig();
    MapItemImage* image = getItemImage();
    if (!row || row->iGold <= 0 || !image || !image->parent()) return;
    // An image with neither coordinate above zero counts as not placed yet, and no price rises
    // from it.
    if (image->position().x <= 0 && image->position().y <= 0) return;
    auto* tip = FloatTipUp::create(BASEINFO_TYPE_GOLD, row->iGold, false);
    if (!tip) return;
    BaseLayer* layer = layers()->getDropLayer();
    layer->addChild(tip);
    tip->setPosition(image->parent()->pointTo(*layer, image->position()));
    tip->setScale(BaseItemImage::steadyScale());
    tip->show(false);
}

// --- Its place.

void MapItem::setTileState(Point tile, Size size) {
    MapMgr::GetInstance()->SetGridFlag(TILE_OCCUPIED, tile, tiles(size.width), tiles(size.height));
}

void MapItem::clearTileState(Point tile, Size size) {
    MapMgr::GetInstance()->SetGridFlag(TILE_FREE, tile, tiles(size.width), tiles(size.height));
}

bool MapItem::canRotate() {
    const auto* row = building();
    const MapData* grid = MapMgr::GetInstance()->getMapData();
    if (!row || !grid || !getItemImage()) return false;
    // The turn stays even when the result is false. With 4 directions, 3 is followed by 0; the
    // lower bound of 1 keeps a count of zero from dividing by zero.
    direction_ = (direction_ + 1) % std::max(1, directionCount_);
    const Size size = PelkoUtil::GetMansionTileSizeByConfig(row, direction_);
    setTileSize(size);
    const Point tile = grid->ConvertWorldToTile(getItemImage()->position());
    return MapMgr::GetInstance()->IsGridEmpty(tile, tiles(size.width), tiles(size.height));
}

void MapItem::rotate() {
    MapItemImage* image = getItemImage();
    const MapData* grid = MapMgr::GetInstance()->getMapData();
    if (!image || !grid) return;
    // canRotate has to run before the size is read, since it turns the item and changes the size.
    // A place that does not fit disables the menu button and dims the image.
    const bool fits = canRotate();
    const Size size = getTileSize();
    FunctionMenu::getInstance()->setMenuBtnEnable(0, fits);
    MapMgr::GetInstance()->ShowItemBottom(fits, grid->ConvertWorldToTile(image->position()), tiles(size.width),
                                          tiles(size.height), false);
    image->setAlpha(fits ? 255 : 120);
    image->setRotate(direction_);
}

void MapItem::turnTo(int direction) {
    // Nothing is asked of the grid here. A caller that holds tiles must free them first, while the
    // old size is still known.
    if (direction == direction_) return;
    direction_ = direction;
    setTileSize(PelkoUtil::GetMansionTileSizeByConfig(building(), direction));
    if (getItemImage()) getItemImage()->setRotate(direction);
}
