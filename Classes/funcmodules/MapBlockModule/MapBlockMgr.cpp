/*
 * Manages the ground of the town: it keeps the view of the land and its start point, asks the
 * server for more land and passes the new size on to the map. Init creates the view and Enter
 * hangs it into the map, so Init has to come first. Until then, and again after Finalize, calls
 * that need the view do nothing.
 */
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockUI.h"
#include "Classes/funcmodules/MapBlockModule/MapExpandDialog.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "protocol/town/Land.records.h"

using namespace PelkoProtocol;

namespace {

constexpr uint8_t expand = 1;  // the only command of these messages

// The size is reset first, because the items outside the land are placed by it. The event comes
// last, so that its listeners find everything in its new state.
void onExpand(const ExpandMap_Response& answer) {
    const auto& land = answer.stResponseParam.stExpandResponseParam;
    MapBlockMgr::GetInstance()->resetData(land.iNewLength, land.iNewWidth, land.iExpandMapMaxIndex);
    MapBlockMgr::GetInstance()->showExpandDialog();
    townItems()->updateOutSideItemsPosByMapBlockChanged();
    fire("EVENT_EXPANDMAP");
}

const Answers<ExpandMap_Response> answers{{{expand, onExpand}}};

}  // namespace

MapBlockMgr* MapBlockMgr::GetInstance() {
    return singleton<MapBlockMgr>();
}

MapBlockMgr::MapBlockMgr() = default;
MapBlockMgr::~MapBlockMgr() = default;

bool MapBlockMgr::Finalize() {
    ui_ = nullptr;
    start_ = {};
    size_ = {};
    return IModuleMgr::Finalize();
}

// Width comes before length here, but resetData takes length first; both are plain ints, so the
// compiler won't notice a swap. A second call keeps the view and gives it the new data.
void MapBlockMgr::Init(engine::Point start, int width, int length) {
    start_ = start;
    size_ = {static_cast<float>(width), static_cast<float>(length)};
    if (!ui_) ui_ = MapBlockUI::create();
    ui_->initData(start, width, length);
}

// A node can have just one parent, so the view is taken out before it is added; this allows
// entering more than once.
void MapBlockMgr::Enter() {
    if (!ui_) return;
    ui_->removeFromParent(false);
    MapMgr::GetInstance()->addChildUI(ui_, 1);
}

// Nothing changes locally yet: the new size comes with the answer.
void MapBlockMgr::expandBlock(int marketId) {
    askAndWait<ExpandMap_Request>(expand, [marketId](ExpandMap_Request& request) {
        request.stRequestParam.stExpandMapExpandParam.iMarketID = marketId;
    });
}

// The start point is the one from Init, as land grows without moving it. The view serves as the
// sign that Init has run.
void MapBlockMgr::resetData(int length, int width, int lastBlock) {
    if (ui_) MapMgr::GetInstance()->resetMapData(start_, length, width, lastBlock);
}

void MapBlockMgr::changeGround(int backgroundId) {
    if (ui_) ui_->changeGround(backgroundId);
}

void MapBlockMgr::changeEdge(int edgeId) {
    if (ui_) ui_->changeEdge(edgeId);
}

// The dialog is made at the first call and used again after that.
void MapBlockMgr::showExpandDialog() {
    madeOnce(dialog_)->showAnew();
}
