// The maps of the guild scene and of the display stand.

#include <charconv>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MapModule/MapUI.h"
#include "engine/core/Director.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"

using engine::Point;

namespace {

// Takes every whole number out of the text, whatever stands between them. Without the file the
// list is empty.
std::vector<int> readRoads() {
    std::vector<int> indexes;
    const std::string text = engine::Files::get().read("Table/GuildMapRoad.txt").value_or("");
    for (const char *at = text.data(), *end = at + text.size(); at < end;) {
        int index = 0;
        const auto [next, error] = std::from_chars(at, end, index);
        if (error == std::errc()) indexes.push_back(index);
        // Where no number begins, `next` equals `at`, and the extra step keeps the loop from
        // standing still. In "12,7" it reads 12, fails at the comma, moves on by one and reads 7.
        // A number too large for an int is passed over whole.
        at = std::max(next, at + 1);
    }
    return indexes;
}

// On a very wide or tall window the ground has to be enlarged, or it would end before the window does.
float scaleToFill(engine::Size ground) {
    const engine::Size window = engine::Director::get().winSize();
    // The larger ratio fills both directions: a window of 2600 x 930 over a ground of 1300 x 930
    // gives 2, not 1.
    return std::max(window.width / ground.width, window.height / ground.height);
}

void moveInto(engine::Node* ground, SceneLayer* scene) {
    ground->removeFromParent(false);
    scene->getMapLayer()->addChild(ground);
}

}  // namespace

GuildMapMgr* GuildMapMgr::GetInstance() {
    return singleton<GuildMapMgr>();
}

bool GuildMapMgr::Init() {
    // A repeated call keeps the grid and the ground that exist.
    if (!getMapData()) {
        setUp(900, 930, GuildMapUI::create());
        layers()->getGuildSceneLayer()->setContentSize(getMapBGSize());
    }
    return IModuleMgr::Init();
}

// Needs `Init` before it, for the grid and the ground. The grid's data comes first, since the
// later steps build on it. The road file is read once, but its tiles are flagged again at each
// call.
void GuildMapMgr::initMapData(Point start, int width, int length) {
    getMapData()->initMapData(start, width, length, 0);
    moveInto(mapUI(), layers()->getGuildSceneLayer());
    mapUI()->initGrid();
    if (roads_.empty()) roads_ = readRoads();
    for (int index : roads_) SetGridFlag(index, TILE_ROAD);
}

float GuildMapMgr::getMinScale() {
    return std::max(1.f, scaleToFill(getMapBGSize()));
}

// Without roads this gives a default point, which a caller can't tell from a road tile.
Point GuildMapMgr::GetRandomRoadTile() {
    if (roads_.empty()) return {};
    const auto index = static_cast<size_t>(engine::Random::share() * static_cast<double>(roads_.size()));
    return getMapData()->ConvertIndexToTile(roads_[index]);
}

void GuildMapMgr::ShowRoadGrid(bool show) {
    // The cast holds because `Init` hands a `GuildMapUI` to `setUp`.
    static_cast<GuildMapUI*>(mapUI())->ShowRoadMapGrid(show);
}

DisplayStandMapMgr* DisplayStandMapMgr::getInstance() {
    return singleton<DisplayStandMapMgr>();
}

bool DisplayStandMapMgr::Init() {
    map_ = DisplayStandMap::create();
    layers()->getDisplayStandSceneLayer()->setContentSize(getMapBGSize());
    return true;
}

// Can run again when the scene is entered anew, as the ground leaves its former parent first.
// `Init` must have made it.
void DisplayStandMapMgr::InitMapData() {
    moveInto(map_, layers()->getDisplayStandSceneLayer());
}

void DisplayStandMapMgr::changeDisplayStandBg(int id) {
    map_->changeBackground(id);
}

const stDisplayMapData* DisplayStandMapMgr::getMapShowSize() const {
    static constexpr stDisplayMapData sizes[] = {{0.6f, 600, 400},  {0.56f, 500, 330}, {0.52f, 400, 260},
                                                 {0.48f, 300, 190}, {0.44f, 200, 120}, {0.4f, 100, 50},
                                                 {0.36f, 0, 0}};
    constexpr int first = 4, last = 10;
    // Size 6 takes the third entry: scale 0.52, 400 x 260.
    return showSize_ >= first && showSize_ <= last ? &sizes[showSize_ - first] : nullptr;
}

float DisplayStandMapMgr::getMinScale() const {
    const stDisplayMapData* show = getMapShowSize();
    // The window can overrule the table: size 10 asks for 0.36, but a window 1950 wide over the
    // ground's 3900 needs 0.5.
    return std::max(show ? show->scale : 0.35f, scaleToFill(getMapBGSize()));
}
