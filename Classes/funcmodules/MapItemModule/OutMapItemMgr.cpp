/*
 * Puts ornaments outside the owned area and takes them away again. setOutMapData() first removes
 * those of the last town, then adds the port and the parking lot if the town is the NPCs' and
 * their parameters are 1. Each ornament is created, given its tile, shown on the item layer and
 * kept in the list for removal. The balloon has its own pair of calls and outlasts
 * setOutMapData(); removeAll() takes both.
 */
#include "Classes/funcmodules/MapItemModule/OutMapItemMgr.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MapItemLayer.h"
#include "Classes/funcmodules/MapItemModule/BallonMapitem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"

using engine::Point;

namespace {

constexpr uint64_t npcTown = 1;
constexpr int portId = 550029, parkingLotId = 550034, balloonId = 550041;
enum { showsPort = 213, showsParkingLot = 214 };  // numbers of parameters

// How far a building stands from the corner of the owned area. Its row has that in place of a width and a height.
Point stepOf(const tagBuilding_Client& row) {
    return {static_cast<float>(row.bWidth), static_cast<float>(row.bHeight)};
}

}  // namespace

void OutMapItemMgr::setOutMapData() {
    removeOutMapitem();
    if (DataManager::getInstance()->getCurrentUid() != npcTown) return;
    if (gameParameter(showsPort) == 1) addPort();
    if (gameParameter(showsParkingLot) == 1) addParkingLot();
}

void OutMapItemMgr::addPort() {
    const tagBuilding_Client* row = config<BuildingConfigData>().getBuildingConfigByID(portId);
    if (!row) return;
    MapMgr* map = MapMgr::GetInstance();
    const Point corner = map->getScaleLeftTile();
    // Made once and kept for later towns; removal takes it off the map only. Without the picture,
    // the port still appears.
    if (!sea_) sea_ = engine::Sprite::create("Map/ocean_residents.png");
    if (sea_) {
        sea_->setAnchor({0.39f, 0.64f});
        sea_->setScale(2.5f);
        sea_->setPosition(map->getMapData()->ConvertTileToWorld(corner));
        sea_->removeFromParent();
        map->addChildUI(sea_, -1);
    }
    const Point step = stepOf(*row);
    add(portId, corner + step + Point{10, 0});
    constexpr struct {
        Point step;
        int id;
    } ships[] = {{{-19, 3}, 550033}, {{-16, 3}, 550033}, {{-10, 9}, 550032}, {{-13, 9}, 550030}, {{-4, 9}, 550031},
                 {{4, 7}, 550030},   {{-1, 3}, 550033},  {{11, 7}, 550030},  {{6, 3}, 550031}};
    // Ships are counted from the same tile as the port, which itself stands 10 further in x. So
    // the step {-19, 3} puts a ship 29 tiles before the port in x and 3 after it in y.
    for (const auto& ship : ships) addAnimation(ship.id, corner + step + ship.step);
}

void OutMapItemMgr::addParkingLot() {
    const tagBuilding_Client* row = config<BuildingConfigData>().getBuildingConfigByID(parkingLotId);
    if (!row) return;
    const Point step = stepOf(*row);
    // The sides are swapped here: the row's height counts along x and its width along y. A row of
    // 8 by 5 gives a step of {8, 11} from the right corner.
    add(parkingLotId, MapMgr::GetInstance()->getScaleRightTile() + Point{step.y + 3, step.x + 3});
}

void OutMapItemMgr::add(int buildingId, Point tile) {
    const tagBuilding_Client* row = config<BuildingConfigData>().getBuildingConfigByID(buildingId);
    OutMapItem* item = OutMapItem::create(row->bMainClass);
    // A reused item still has the flag of its last use, as reset() doesn't touch it.
    item->setIsPureAni(false);
    item->setData(0, tile, {}, 0, 1, row, false);
    itemLayer()->addItem(item->getItemImage(), false);
    items_.push_back(item);
}

void OutMapItemMgr::addAnimation(int id, Point tile) {
    OutMapItem* item = OutMapItem::create(1);
    item->setIsPureAni(true);
    item->setAniInfo(id, tile);
    itemLayer()->addItem(item->getItemImage(), false);
    items_.push_back(item);
}

void OutMapItemMgr::setBallonMapData() {
    if (balloon_) return;
    balloon_ = BallonMapitem::create(1);
    balloon_->setData(balloonId, {72, 58});
    itemLayer()->addItem(balloon_->getItemImage(), false);
}

void OutMapItemMgr::removeOutMapitem() {
    if (sea_) sea_->removeFromParent();
    // The list is emptied first, while the temporary keeps the items alive through the loop. Each
    // image leaves the layer before its item is passivated, which may finalize it.
    for (auto& item : std::exchange(items_, {})) {
        itemLayer()->removeItem(item->getItemImage(), false);
        item->passivate();
    }
}

void OutMapItemMgr::removeBallonMapitem() {
    if (!balloon_) return;
    itemLayer()->removeItem(balloon_->getItemImage(), false);
    balloon_->passivate();
    balloon_ = nullptr;
}

void OutMapItemMgr::removeAll() {
    removeOutMapitem();
    removeBallonMapitem();
}
