/*
 * Puts the sea beside the town: a sprite of water, a dock, and a row of ports. A rebuild clears
 * the old things, stops if the sea isn't open at this level, and then makes water, dock and ports
 * in that order. Built ports come first, followed by empty places up to what the land has room
 * for. Tiles are given out last, because the row starts from the dock and its length depends on
 * how many items were collected. A single port's news goes through updatePort, which rebuilds the
 * row only when that port has begun building.
 */
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"

#include <algorithm>

#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Singleton.h"

using engine::Point;

namespace {

constexpr int dockBuilding = 570004, portView = 10;
enum { levelToSeePort = 159 };  // the number of a parameter

// A port that the land has room for. It can be built when it is the next one and its island is known.
PortData notBuilt(uint32_t id, const tagSailPort_Client& row, bool isNext, int level) {
    PortData port = SailData::createInactivePortData();
    port.portInfo.dwPortID = id;
    // The owner's level must also reach wNeedLevel. A port further along stays unreal even if its
    // own level and island would do.
    port.isReal = isNext && level >= row.wNeedLevel && sail()->isMapPointOpen(row.iMapPointID);
    return port;
}

}  // namespace

SailItemMgr* SailItemMgr::getInstance() {
    return singleton<SailItemMgr>(&SailItemMgr::init);
}

// Asking has a side effect: below the level a message goes up. A level equal to the parameter is
// enough.
bool SailItemMgr::portsAreOpen() {
    constexpr int tooEarly = 298;
    const int needed = gameParameter(parameters::shipLevel);
    if (player()->getCurLevel() >= needed) return true;
    tell(gameText(tooEarly, {needed}));
    return false;
}

// With no ships allowed by the parameter the sea stays shut at any level. At home the threshold is
// levelToSeePort, elsewhere the same shipLevel that portsAreOpen asks for.
bool SailItemMgr::isOpen() const {
    return gameParameter(parameters::ships) > 0 &&
           ownersLevel() >= gameParameter(isAtHome() ? levelToSeePort : parameters::shipLevel);
}

void SailItemMgr::initSailData(bool visiting, int visitedLevel) {
    dataCame(visiting ? visitedLevel : 0);
}

void SailItemMgr::build() {
    // Clearing comes before the test, so a sea that isn't open leaves nothing behind from an
    // earlier build.
    clear();
    if (!isOpen()) return;
    makeOcean();
    makeDock();
    const auto& table = config<SailConfigData>();
    const auto& ports = sail()->getSailData()->getAllPortsData();
    for (const PortData& port : ports) addPort(port);
    const auto built = static_cast<uint32_t>(ports.size());
    const auto room = static_cast<uint32_t>(table.getPortCountInMap(landWidth()));
    // With 3 ports built and room for 5, ids 4 and 5 are added, and only 4 counts as the next one.
    // This relies on built ports having the ids from 1 up without gaps.
    for (uint32_t id = built + 1; id <= room; ++id) {
        const auto* row = table.getPortConfigByID(id);
        if (row) addPort(notBuilt(id, *row, id == built + 1, ownersLevel()));
    }
    placePorts();
    stage()->UpdateStagePos(nullptr);
}

void SailItemMgr::clear() {
    BesideItems::clear();
    if (ocean_) ocean_->removeFromParent();
    ocean_ = nullptr;
    // The dock is kept apart from items_, so it is taken off the map here by itself.
    if (!dock_) return;
    itemLayer()->removeItem(dock_->getItemImage(), false);
    dock_->passivate();
    dock_ = nullptr;
}

void SailItemMgr::updateCurOcean() {
    if (!isAtHome() || !isLoaded() || !isOpen()) return;
    // makeOcean only lets go of the old sprite and doesn't take it off the map. Without this line
    // two seas would lie there.
    if (ocean_) ocean_->removeFromParent();
    makeOcean();
}

void SailItemMgr::makeOcean() {
    MapMgr* map = MapMgr::GetInstance();
    const auto* ground = config<BackgroundConfigData>().GetBackgroundById(map->getCurBackgroundID());
    const int sea = ground ? ground->dwOceanResID : 0;
    ocean_ = nullptr;
    if (!sea) return;
    constexpr int widthOfLargeLand = 32;
    const std::string usual = landWidth() < widthOfLargeLand ? "Map/ocean_small.png" : "Map/ocean.png";
    // Sea 0, or an unknown ground, means no water at all. Sea 1 picks by land width: 31 gets the
    // small picture, 32 the large one. Any other number names its own file, so 3 loads
    // Map/ocean_3.png.
    ocean_ = engine::Sprite::create(sea == 1 ? usual : "Map/ocean_" + std::to_string(sea) + ".png");
    if (!ocean_) return;
    ocean_->setAnchor({0.465f, 0.71f});
    ocean_->setScale(2.8f);
    ocean_->setPosition(map->getMapData()->ConvertTileToWorld(map->getScaleLeftTile()));
    map->addChildUI(ocean_, 0);
}

void SailItemMgr::makeDock() {
    constexpr int number = 99999, widthWithoutStep = 50;
    const auto* row = buildingRow(dockBuilding);
    if (!row) return;
    // Only land wider than 50 pushes the dock further out: width 54 gives a step of 4, width 50 or
    // less gives 0.
    const int step = std::max(landWidth() - widthWithoutStep, 0);
    const Point fromCorner{static_cast<float>(row->bWidth + step + 1), static_cast<float>(row->bHeight)};
    dock_ = DockItem::create(1);
    dock_->setData(number, MapMgr::GetInstance()->getScaleLeftTile() + fromCorner, PelkoProtocol::STATE_STANDING,
                   0, 1, row, isAtHome());
    putOnMap(*dock_);
}

void SailItemMgr::addPort(const PortData& port) {
    PortItem* item = PortItem::create(portView);
    item->setData(port, isAtHome());
    items_.push_back(item);
}

void SailItemMgr::placePorts() {
    Point corner = MapMgr::GetInstance()->getScaleLeftTile();
    // Only x comes from the dock; y still counts from the land's corner. Without a dock both do.
    if (dock_) corner.x = dock_->getTilePos().x;
    // Counts down, so the first port stands farthest out. Three ports 4 tiles wide get x offsets
    // of 12, 8 and 4.
    auto left = static_cast<int>(items_.size());
    for (auto& item : items_) {
        if (const auto* row = item->building()) {
            item->setTilePos(corner +
                             Point{static_cast<float>(left * row->bWidth), static_cast<float>(row->bHeight)});
            putOnMap(*item);
        }
        // An item without a building row is not placed but still uses up its turn, which leaves a
        // gap in the row.
        --left;
    }
    itemLayer()->sortAllItemZOrder();
}

void SailItemMgr::updatePort(const PortData& port) {
    const auto found =
        std::ranges::find(items_, port.portInfo.dwPortID, [](const auto& item) { return item->getUID(); });
    if (found == items_.end()) return;
    (*found)->setData(port, isAtHome());
    // The next one can be built now.
    if ((*found)->getPortStatus() == PORT_BUILDING) updateUnBuildPorts();
}

// Only the passenger of the last saved tap counts. Once another one is aboard this is false again,
// as for a port never tapped.
bool SailItemMgr::hasClickedPort(int portId, uint64_t visitor) const {
    const auto clicked = clicked_.find(portId);
    return clicked != clicked_.end() && clicked->second == visitor;
}

void SailItemMgr::setShown(bool shown) {
    BesideItems::setShown(shown);
    if (dock_) dock_->getItemImage()->setVisible(shown);
}
