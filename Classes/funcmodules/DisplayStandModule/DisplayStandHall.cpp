/*
 * Puts the plinths of a display stand on the map layer in batches, one batch per timer tick, and
 * changes them afterwards. build clears what stood there, sets the slot limits and copies the
 * machines; buildSome then feeds rows to put until none is left, and finish opens the clouds and
 * calls the caller back. plinths_ ties a slot number to its plinth, so that show and slotOpened
 * can alter it later. A build or clear in the middle of a run ends that run without its callback.
 */
#include "Classes/funcmodules/DisplayStandModule/DisplayStandHall.h"

#include <algorithm>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MapEffectMgr.h"
#include "Classes/funcmodules/MapItemModule/image/DisplayStandItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/DisplayStandConfigData.h"

namespace {

constexpr int largestMap = 10;

DisplayStandItemImage* imageOf(const DisplayStandItem& plinth) {
    return static_cast<DisplayStandItemImage*>(plinth.getItemImage());
}

void change(DisplayStandItem& plinth, const DisplayStandItemData& data) {
    plinth.setCurrItemStatus(data.status);
    plinth.setCurrItemID(static_cast<int>(data.itemId));
    plinth.setCurrItemLevel(data.level);
    plinth.setCurrItemLibIndex(data.index);
}

}  // namespace

DisplayStandHall::DisplayStandHall() : effects_(engine::Ref<MapEffectMgr>(new MapEffectMgr)) {}
DisplayStandHall::~DisplayStandHall() = default;

// --- Building.

void DisplayStandHall::build(const StandView& stand, engine::Callback<> built) {
    clear();
    built_ = std::move(built);
    openSlots_ = std::max(stand.capacity, gameParameter(parameters::newStandPlaces));
    const auto* growth = config<DisplayStandConfigData>().getLastShowItemByMax(openSlots_);
    // Slots after openSlots_ up to lastShown_ appear locked. Without a growth row the two are
    // equal, so nothing is locked, and the map takes its largest size.
    lastShown_ = growth ? growth->dwID : openSlots_;
    mapSize_ = growth ? growth->dwMapSize : largestMap;
    rows_.clear();
    for (const auto& [place, row] : config<DisplayStandConfigData>().getDisplayStandLibData())
        rows_.push_back(row);
    // Copied, because the view only points at the caller's array, which may change during the
    // frames that the build takes.
    for (const auto& machine : stand.machines) machines_[machine.wItemIdx] = machine;

    next_ = 0;
    MainUIMgr::getInstance()->ShowLoadingProgress(true);
    MainUIMgr::getInstance()->SetLoadingProgressPercent(0);
    timer_.every(0, {this, &DisplayStandHall::buildSome});
}

void DisplayStandHall::buildSome() {
    constexpr size_t atOnce = 41;
    // With 100 rows the ticks end at 41, 82 and 100, which are also the percentages shown. Without
    // rows the first tick reports 100 and finishes.
    const size_t last = std::min(rows_.size(), next_ + atOnce);
    for (; next_ < last; ++next_) put(*rows_[next_]);
    const size_t percent = rows_.empty() ? 100 : next_ * 100 / rows_.size();
    MainUIMgr::getInstance()->SetLoadingProgressPercent(static_cast<float>(percent));
    if (next_ == rows_.size()) finish();
}

void DisplayStandHall::put(const tagDisplayExpand_Client& row) {
    const int slot = row.dwID;
    DisplayStandItemData data;
    // With 5 open slots and lastShown_ 8, slot 5 is empty, 6 to 8 are locked and 9 keeps the
    // default, hidden. A machine found below overrides all this.
    if (slot <= openSlots_) {
        data.status = SLOT_EMPTY;
    } else if (slot <= lastShown_) {
        data.status = SLOT_LOCKED;
    }
    if (const auto machine = machines_.find(slot); machine != machines_.end())
        data = {SLOT_TAKEN, machine->second.dwID, machine->second.wLevel, machine->second.dwIdx};

    const engine::Ref plinth = DisplayStandItem::create(0);
    plinth->setCurrItemSvrIndex(slot);
    change(*plinth, data);
    plinths_[slot] = plinth;
    layers()->getDisplayStandMapItemLayer()->addItem(plinth->getItemImage(), row.dwLibID, 0);
}

void DisplayStandHall::finish() {
    stopBuilding();
    MainUIMgr::getInstance()->PlayEnterDisplayStandCloudEffect(false);
    DisplayStandMapMgr::getInstance()->setCurrShowMapSize(mapSize_);
    layers()->getDisplayStandSceneLayer()->updataSceneScale();
    // built_ is emptied before the call, so a callback that starts another build doesn't lose the
    // one it has just set.
    std::exchange(built_, {})();
}

void DisplayStandHall::stopBuilding() {
    // clear also comes here when no build runs; the loading display is then left alone.
    if (!timer_.isRunning()) return;
    timer_.stop();
    MainUIMgr::getInstance()->ShowLoadingProgress(false);
    machines_.clear();
}

void DisplayStandHall::clear() {
    stopBuilding();
    auto* const layer = layers()->getDisplayStandMapItemLayer();
    for (auto& [slot, plinth] : std::exchange(plinths_, {})) {
        imageOf(*plinth)->closeItemTip();
        layer->removeItem(imageOf(*plinth));
        plinth->passivate();
    }
    effects_->RemoveAllEffect();
}

// --- Changes.

void DisplayStandHall::show(int slot, const DisplayStandItemData& data) {
    const auto plinth = plinths_.find(slot);
    if (plinth == plinths_.end()) return;
    change(*plinth->second, data);
    imageOf(*plinth->second)->setImage();
}

void DisplayStandHall::slotOpened(int slot) {
    openSlots_ = slot;
    const auto* row = config<DisplayStandConfigData>().getDisplayStandDataByKey(slot);
    const auto* growth =
        row && row->dwMapSize ? config<DisplayStandConfigData>().getLastShowItemByMax(slot) : nullptr;
    // Opening slot 6 where the growth row ends at 10 locks 8, 9 and 10, makes 7 the one to open
    // and empties 6. If the opened slot's row has no map size, only 7 and 6 change.
    for (int next = slot + 2; growth && next <= growth->dwID; ++next) show(next, {SLOT_LOCKED});
    show(slot + 1, {SLOT_CAN_OPEN});
    show(slot, {SLOT_EMPTY});
}

void DisplayStandHall::setView(int view) {
    for (auto& [slot, plinth] : plinths_) plinth->setCurrShowStatus(view);
}

void DisplayStandHall::setOpacity(int opacityId) {
    const auto* row = config<DisplayStandConfigData>().getOpcaDataByIndex(opacityId);
    // An opacity of 50 gives 127 of 255, as the fraction is cut off. An unknown id draws
    // everything opaque.
    const double share = row ? row->dwOpacity / 100. : 1;
    layers()->getDisplayStandMapItemLayer()->setAllMapItemOpac(static_cast<int>(share * 255));
}

void DisplayStandHall::setEffect(int effectId) {
    effects_->RemoveAllEffect();
    // Id 0 means no effect: the old one is gone and none replaces it.
    if (effectId) effects_->AddEffectById(effectId);
}
