/*
 * Holds the floor of the mall on show and passes it on: grid data goes into `map_`, and from there
 * to the layers that draw it, to the path search and to the zoom of the scene layer. `Init` has to
 * run first, since it creates both drawing layers. Loading and growing differ only in how they
 * fill `map_`, then share `showMap`; new floor or wall pictures take the shorter `redraw`. Growth
 * starts with a click on the padlock, which opens a tip, and ends in `processMallExpandReq`.
 */
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallItemController.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/tip/MallLockTips.h"
#include "Classes/innergame/mall/MapModule/UI/MallMapBlockUI.h"
#include "Classes/innergame/mall/MapModule/UI/MallMapExpandDialog.h"
#include "Classes/innergame/mall/MapModule/UI/MallMapUI.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/MallExpandConfigData.h"
#include "data/tables/MallMapConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "rules/MallRules.h"

using engine::Point;
using engine::Rect;

namespace {

MallSceneLayer* sceneLayer() {
    return LayerManager::getInstance()->getMallSceneLayer();
}

// Callers check the result for null and then offer no growth.
const tagMallExpand_Client* expansion(int order) {
    return config<MallExpandConfigData>().GetCfgByIdAndOrder(malls()->getCurMallID(), order);
}

const std::vector<tagMallMap_Client>& planOf(int mallId) {
    return config<MallMapConfigData>().getMallMapDataById(mallId);
}

}  // namespace

MallMapMgr* MallMapMgr::GetInstance() {
    return singleton<MallMapMgr>();
}
MallMapMgr::MallMapMgr() = default;
MallMapMgr::~MallMapMgr() = default;

bool MallMapMgr::Init() {
    ui_ = MallMapUI::create();
    blockUI_ = MallMapBlockUI::create();
    auto* const events = EventDispacher::getInstance();
    const auto clicked = [this](engine::Object* payload) {
        // A payload of another type gives null here, and the click is ignored.
        if (const auto* touch = dynamic_cast<EventTypes::EventClickSceneData*>(payload))
            onClickScene(touch->point);
    };
    events->addEvent(this, clicked, "ClickOtherArea");
    events->addEvent(
        this, [this](engine::Object*) { onPrestigeChanged(); }, "EVENT_MALL_PRESTIGE_LEVEL_CHANGE");
    // While customers are in, no floor is sold, and the HUD's button that lets them in leaves the tips open.
    const auto closeTips = [](engine::Object*) {
        MallLockBtnTip::getInstance()->close();
        MallLockTxtTip::getInstance()->close();
    };
    events->addEvent(this, closeTips, "EVENT_MALL_GREET_START");
    return IModuleMgr::Init();
}

// --- Showing a mall.

void MallMapMgr::Enter() {
    sceneLayer()->setContentSize(getMapSize());
    // `ui_` outlives a visit, so it leaves its former parent before it joins the map layer;
    // `Enter` can therefore run again.
    ui_->removeFromParent(false);
    sceneLayer()->getMapLayer()->addChild(ui_);
    // The block layer stays a child of `ui_` from then on, so only the first call adds it.
    if (!blockUI_->parent()) ui_->addChild(blockUI_, 1);
}

void MallMapMgr::initMapData(int mallId, int expandOrder) {
    map_.initMapData(planOf(mallId), expandOrder);
    showMap();
}

void MallMapMgr::expandMap(int mallId, int expandOrder) {
    map_.expandMapData(planOf(mallId), expandOrder);
    showMap();
}

void MallMapMgr::showMap() {
    // Comes first because `setSceneScale` at the end reads the scale limits from the map.
    map_.computeValidScale(engine::Director::get().winSize());
    ui_->initGrid();
    ui_->changeBackground(1);
    blockUI_->initData(map_);
    // Has to follow `initData`, which clears the old padlock away and collects the locked tiles
    // anew.
    showLock();
    setSceneScale();
}

void MallMapMgr::changeBackground(int id) {
    ui_->changeBackground(id);
}

void MallMapMgr::changeFloor(int id) {
    // The setter returns false when this id was chosen already, which spares a full redraw.
    if (blockUI_->setFloorId(id)) redraw();
}

void MallMapMgr::changeWall(int id) {
    if (blockUI_->setWallId(id)) redraw();
}

void MallMapMgr::redraw() {
    blockUI_->initData(map_);
    showLock();
}

// Zooms until the floor fills the window, with its lower end near the window's. On a very wide window that would
// push the cash desk beyond the upper edge, so there more ground shows at the sides.
void MallMapMgr::setSceneScale() {
    constexpr float margin = 80, widest = 1136.f / 640;
    const engine::Size size = engine::Director::get().winSize();
    const float window = size.width, filled = std::min(window, size.height * widest) - 200;
    // At 1136 x 640 `filled` is 1136 - 200 = 936, and a floor 1872 wide gets scale 0.5. A window
    // of 2000 x 640 is also cut to 1136, so the scale stays the same.
    const Rect floor = getValidScale();
    // Without a floor there is no width to divide by, so the minimum scale is used.
    const float scale = floor.empty() ? getMinScale() : std::max(getMinScale(), filled / floor.width);
    const float left = floor.empty() ? 0 : (window - scale * floor.width) * 0.5f - scale * floor.x;
    MallSceneLayer* layer = sceneLayer();
    // The conversions between world and screen below count from the lower left corner, so the
    // anchor has to stay there.
    layer->setAnchor({0, 0});
    layer->setScale(scale);
    // The first value puts the background's position on the window's lower edge, the second leaves
    // a margin of 80 below the floor. At scale 0.5 they are -55 and, for a floor at y 300, -70;
    // the smaller wins, so the background never starts above the window's edge.
    layer->setPosition({left, std::min(-scale * getMapBGPos().y, margin - scale * floor.y)});
}

// --- The grid.

Point MallMapMgr::ConvertWorldToScreen(Point world) const {
    // With scale 0.5 and the layer at (100, -55), world (200, 300) becomes screen (200, 95).
    return world * sceneLayer()->scaleX() + sceneLayer()->position();
}
Point MallMapMgr::ConvertScreenToWorld(Point screen) const {
    return (screen - sceneLayer()->position()) * (1 / sceneLayer()->scaleX());
}

// --- The customers' way.

bool MallMapMgr::FindPath() {
    // The search ends at the waiting tile, not at the till's own tile.
    return paths_.FindPath(map_, map_.entrance(), map_.wait());
}

std::vector<PelkoProtocol::XYPos> MallMapMgr::GetPathConner() const {
    const std::vector<Point>& path = GetPath();
    std::vector<PelkoProtocol::XYPos> corners;
    for (size_t i = 0; i < path.size(); ++i) {
        const bool isEnd = !i || i + 1 == path.size();
        // A tile is a corner when the way changes its axis there: (3,1) (3,2) (3,3) (4,3) (5,3) is
        // cut to (3,1) (3,3) (5,3). `isEnd` is tested first, as the end tiles lack a neighbour to
        // compare with.
        if (isEnd || (path[i - 1].x == path[i].x) != (path[i].x == path[i + 1].x))
            corners.push_back(
                {.bXPos = static_cast<uint8_t>(path[i].x), .bYPos = static_cast<uint8_t>(path[i].y)});
    }
    return corners;
}

void MallMapMgr::DrawPath(bool find, bool playEffect) {
    // Without `find` the last way found is drawn again. When a search fails the path is empty, and
    // the old arrows vanish.
    if (find) FindPath();
    blockUI_->setPathArrow(GetPath(), map_.exit());
    if (playEffect) blockUI_->playPathEnterEffect();
}

// --- What is drawn.

void MallMapMgr::ShowMapGrid(bool show) {
    ui_->ShowMapGrid(show);
}
void MallMapMgr::ShowItemBottom(bool fits, Point tile, int width, int depth, bool onTop) {
    ui_->ShowItemBottom(fits, tile, width, depth, onTop);
}
void MallMapMgr::HideItemBottom() {
    ui_->HideItemBottom();
}
void MallMapMgr::switchDoor(bool open) {
    blockUI_->switchDoor(open);
}
void MallMapMgr::addChildUI(engine::Node* node, int z) {
    if (node) ui_->addChild(node, z);
}

// --- Growing.

int MallMapMgr::nextOrder() const {
    constexpr int lastOrder = 12;
    // Orders 11 and 12 both give 12, so no step beyond the last is looked up.
    return std::min(malls()->getCurMallExpandOrder() + 1, lastOrder);
}

bool MallMapMgr::mayGrow() const {
    const auto* next = expansion(nextOrder());
    return next && malls()->getCurMallPrestigeLevel() >= next->dwNeedPrestige;
}

void MallMapMgr::showLock() {
    // `addLock` takes the old padlock away itself, so this can be called whenever its look may
    // have changed.
    if (isAtHome() && expansion(nextOrder())) blockUI_->addLock(mayGrow());
}

void MallMapMgr::onPrestigeChanged() {
    if (SceneMgr::GetInstance()->getCurrentType() == SCENE_MALL) showLock();
}

void MallMapMgr::onClickScene(Point point) {
    const bool isMine = SceneMgr::GetInstance()->getCurrentType() == SCENE_MALL && isAtHome();
    // `isInLock` is false while there is no padlock, so `aboveLock` below has one to measure.
    if (!isMine || MallMapItemMgr::getInstance()->isInService() || !blockUI_->isInLock(point)) return;
    const auto* next = expansion(nextOrder());
    if (!next) return;
    const int area = MallMapData::getOrderArea(planOf(malls()->getCurMallID()), nextOrder());
    const Point place = blockUI_->aboveLock();
    // Undoes the zoom of the scene for the tip: at scale 0.5 it is 2.
    const float scale = 1 / sceneLayer()->scaleX();
    DeafSpot::allUnderFinger();
    if (mayGrow()) {
        MallLockBtnTip::getInstance()->show(area, next->dwPrice);
        MallLockBtnTip::getInstance()->putAt(place, scale);
    } else {
        constexpr int textPrestige = 397;
        MallLockTxtTip::getInstance()->show(gameText(texts::roomForTiles, {area}) + "\n" +
                                            gameText(textPrestige, {next->dwNeedPrestige}));
        MallLockTxtTip::getInstance()->putAt(place, scale);
    }
}

void MallMapMgr::processMallExpandReq(int mallId, int expandOrder) {
    // Set before the map is redrawn, because `showLock` derives the next order from it; otherwise
    // the new padlock would be judged by the step just taken.
    malls()->setCurExpandOrder(static_cast<uint8_t>(expandOrder));
    expandMap(mallId, expandOrder);
    MallMapItemMgr::getInstance()->items()->drawPathAndSaveShelfInPath(false);  // there may be a shorter way
    showExpandDialog();
    // Fired last, when the grid, the way and the drawing already match the new size.
    fire("EVENT_MALL_MAP_EXPAND_COMPLETE");
}

void MallMapMgr::showExpandDialog() {
    madeOnce(dialog_)->showAnew();
}
