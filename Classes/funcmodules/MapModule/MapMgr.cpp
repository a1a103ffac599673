/*
 * Owns the town's tile grid and keeps the ground, the blocks and the scene's zoom in step with it.
 * Init makes the grid, and a change of the owned area runs through areaChanged, which passes the
 * new size on and frames the town again. Most other calls go straight to the grid or to the map's
 * UI. Grid queries and setters can be called without a grid, before Init or after Finalize, but
 * most of the calls that draw need mapUI_ to be set.
 */
#include "Classes/funcmodules/MapModule/MapMgr.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapModule/MapUI.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BackgroundConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using engine::Point;
using engine::Rect;
using engine::Size;

namespace {

// MapData::computeValidScale has the same limit of 30 for its own margins, so the two have to
// change together.
constexpr float wideTown = 30;  // tiles; such a town is framed with larger margins

Point asPoint(Size size) {
    return {size.width, size.height};
}

}  // namespace

MapMgr* MapMgr::GetInstance() {
    return singleton<MapMgr>();
}
MapMgr::MapMgr() = default;
MapMgr::~MapMgr() = default;

void MapMgr::setUp(int worldWidth, int worldHeight, MapUI* ui) {
    data_ = std::make_unique<MapData>();
    data_->Init(worldWidth, worldHeight, 40, 20);
    // The first UI is kept for good: Finalize drops only the grid, and a later setUp ignores the
    // UI it is given.
    if (!mapUI_) mapUI_ = ui;
}

bool MapMgr::Init() {
    // A second Init without a Finalize between keeps the grid and all that is marked on it.
    if (!data_) {
        setUp(2400, 1700, MapUI::create());
        townScene()->setContentSize({2400, 1700});
    }
    return IModuleMgr::Init();
}

bool MapMgr::Finalize() {
    data_ = nullptr;
    return IModuleMgr::Finalize();
}

void MapMgr::initMapData(Point start, int width, int length, int expansionCount) {
    if (!data_) return;
    data_->initMapData(start, width, length, expansionCount);
    areaChanged();
}

void MapMgr::resetMapData(Point start, int width, int length, int expansionCount) {
    if (!data_) return;
    data_->resetMapData(start, width, length, expansionCount);
    areaChanged();
}

void MapMgr::areaChanged() {
    MapBlockMgr* blocks = MapBlockMgr::GetInstance();
    // This comes before `blocks->Init`, since the zoom limit is computed with the size that the blocks had before.
    data_->computeValidScale(blocks->getBlockSize().width);
    const Size size = data_->getScaleSize();
    blocks->Init(data_->getScaleStart(), static_cast<int>(size.width), static_cast<int>(size.height));
    mapUI_->initGrid();
    initBgAndEdge();
    // Has to be last: it reads the rectangle and the limit from computeValidScale, and the block
    // size as it is after `blocks->Init`.
    setSceneScale();
}

// On a long screen more land shows at the sides. Its width alone would zoom in until the town's upper part lies
// above the window.
void MapMgr::setSceneScale() {
    const engine::Size window = engine::Director::get().winSize();
    // At a height of 640 the usual width is 1136. A window of 1386 x 640 is longer, so the scale
    // is reckoned with 1136.
    const float usual = window.height * 1136 / 640, width = std::min(window.width, usual);
    const Rect valid = getValidScale();
    const bool wide = MapBlockMgr::GetInstance()->getBlockSize().width >= wideTown;
    // Fits the land into the width with 100 or 200 points free at each side. Land without a width
    // gives 0, and the lower limit alone then decides.
    float scale = valid.width > 0 ? (width - (wide ? 400 : 200)) / valid.width : 0;
    if (data_) scale = std::max(scale, data_->getMinScale());
    const float ground = scale * valid.y;
    // Puts the land's lower edge 100 points above the window's when it lies high enough: at scale
    // 0.5 and valid.y = 600, ground is 300 and bottom is -200. Otherwise the layer itself starts
    // at 100.
    float bottom = ground > 100 ? 100 - ground : 100;
    // A wide town is moved up by 100 more, but its layer never starts higher than 100.
    if (wide) bottom = std::min(bottom + 100, 100.f);
    if (width < window.width) {
        constexpr float bars = 70;
        // Lowers the layer if the land's top would pass the bars. With the numbers above, a land
        // height of 1000 and a window height of 640, the top is at 800, so bottom becomes 570 -
        // 800 = -230.
        bottom = std::min(bottom, window.height - bars - scale * (valid.y + valid.height));
    }

    SceneLayer* layer = townScene();
    // With this anchor the position is where the world's origin lands, as the placement below and
    // MapData::ConvertWorldToScreen both assume.
    layer->setAnchor({0, 0});
    layer->setScale(scale);
    // Centres the land, not the world, in the full window, even where the scale was reckoned with
    // the usual width.
    layer->setPosition({(window.width - scale * valid.width) * 0.5f - scale * valid.x, bottom});
    auto* data = EventTypes::EventSceneData::create();
    data->scale = scale;
    // Fired after the layer is in place, so a listener that reads the layer finds the new scale
    // and position.
    fire("changeSceneScale", data);
}

// --- The grid.

Rect MapMgr::getValidScale() {
    return data_ ? data_->getValidScale() : Rect();
}
void MapMgr::SetGridFlag(TILE_FLAG flag, Point anchor, int width, int length) {
    if (data_) data_->SetGridFlag(flag, anchor, width, length);
}
void MapMgr::SetGridFlag(int index, TILE_FLAG flag) {
    if (data_) data_->SetTileFlag(index, flag);
}
std::vector<Point> MapMgr::GetAllPos() {
    return data_ ? data_->GetAllPos() : std::vector<Point>();
}
std::vector<Point> MapMgr::GetAllRoadPos() {
    return data_ ? data_->GetAllRoadPos() : std::vector<Point>();
}
bool MapMgr::IsGridEmpty(Point anchor, int width, int length) {
    // Without a grid no place counts as empty or valid, so nothing can be put down.
    return data_ && data_->IsGridEmpty(anchor, width, length);
}
bool MapMgr::IsGripValid(Point anchor, int width, int length) {
    return data_ && data_->IsGridValid(anchor, width, length);
}
bool MapMgr::IsGridSpaceEnough(Point anchor, int width, int length, int newWidth, int newLength, int needed,
                               Point& newAnchor) {
    return data_ && data_->IsGridSpaceEnough(anchor, width, length, newWidth, newLength, needed, newAnchor);
}
TILE_FLAG MapMgr::getGridFlag(Point tile) {
    return data_ ? data_->GetTileFlag(tile) : TILE_OUTSIDE;
}
Size MapMgr::getMapSize() {
    return data_ ? data_->getMapSize() : Size();
}
float MapMgr::getMaxScale() {
    return data_ ? MapData::getMaxScale() : 0;
}
float MapMgr::getMinScale() {
    return data_ ? data_->getMinScale() : 0;
}
int MapMgr::getMapExpandMapMaxIndex() {
    return data_ ? data_->getMapExpandMapMaxIndex() : 0;
}

// --- The owned area's corners.

Point MapMgr::getScaleStartTile() {
    return data_ ? data_->getScaleStart() : Point();
}
Point MapMgr::getScaleStart() {
    return data_ ? data_->ConvertTileToWorld(data_->getScaleStart()) : Point();
}
Size MapMgr::getScaleSize() {
    return data_ ? data_->getScaleSize() : Size();
}
Point MapMgr::getScaleLeftTile() {
    // Larger y lies further left on the screen and larger x further right, so the start tile is
    // the top corner. The size is added in full, which leads one tile past the land: from (40, 40)
    // with 50 x 50, the land ends at y = 89 and this gives (40, 90).
    return getScaleStartTile() + Point{0, getScaleSize().height};
}
Point MapMgr::getScaleRightTile() {
    return getScaleStartTile() + Point{getScaleSize().width, 0};
}
Point MapMgr::getScaleBottomTile() {
    return getScaleStartTile() + asPoint(getScaleSize());
}
Point MapMgr::getStartPoint() {
    return MapBlockMgr::GetInstance()->getStartPoint();
}

// --- The ground.

void MapMgr::Enter() {
    // The UI outlives the grid, so on a later entry it may still hang in an earlier parent.
    mapUI_->removeFromParent(false);
    townScene()->getMapLayer()->addChild(mapUI_);
}
void MapMgr::ShowMapGrid(bool show) {
    mapUI_->ShowMapGrid(show);
}
void MapMgr::ShowItemBottom(bool valid, Point anchor, int width, int length, bool onTop) {
    mapUI_->ShowItemBottom(valid, anchor, width, length, onTop);
}
void MapMgr::HideItemBottom() {
    mapUI_->HideItemBottom();
}
void MapMgr::ShowNpcBottom(Point tile) {
    mapUI_->ShowNpcBottom(tile);
}
void MapMgr::addChildUI(engine::Node* node, int depth) {
    if (node) mapUI_->addChild(node, depth);
}
void MapMgr::changeBackground(int id) {
    mapUI_->changeBackground(id);
}
int MapMgr::getCurBackgroundID() {
    return mapUI_ ? mapUI_->getCurBackgroundID() : 0;
}

void MapMgr::initBgAndEdge() {
    const int id = player()->GetCurBackgrId();
    changeBackground(id);
    MapBlockMgr::GetInstance()->changeGround(id);
    const auto* background = config<BackgroundConfigData>().GetBackgroundById(id);
    // An id that the table doesn't have still changes the background and the ground, but leaves
    // the edge as it is.
    if (background) MapBlockMgr::GetInstance()->changeEdge(background->dwEdgeID);
}
