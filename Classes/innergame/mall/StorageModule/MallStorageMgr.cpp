/*
 * Keeps the list of goods that the player has in store and answers questions about it for the
 * mall. The list is empty after a login and is filled by the fetch answer; from then on notices
 * overwrite single counts. Both ways end in sort() and then fire "eventMallStorageNotify", so that
 * listeners read a list already in order. Questions by class look up the goods table for each
 * entry, since an entry holds only an id and a count.
 */
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"

#include <algorithm>

#include "Classes/framework/WindowWords.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/StorageModule/UI/MallStorageDialog.h"
#include "Classes/innergame/mall/StorageModule/UI/MallStorageSaleDialog.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallShopConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using PelkoProtocol::Item;

namespace {

const WindowWords words{
    {"mallStorage", [](auto&) { MallStorageMgr::GetInstance()->ShowMallStorageDialog(true); }}};

// Null for goods that the table doesn't have; each caller checks for that or has sorted such goods
// out before.
const tagMallGoods_Client* rowOf(int goodsId) {
    return config<MallConfigData>().GetGoodsConfigByID(goodsId);
}

}  // namespace

MallStorageMgr* MallStorageMgr::GetInstance() {
    return singleton<MallStorageMgr>();
}

MallStorageMgr::MallStorageMgr() = default;
MallStorageMgr::~MallStorageMgr() = default;

bool MallStorageMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &MallStorageMgr::fetchOnce, "EVENT_FETCH_MALL");
    // A login may bring another player, so the goods of the last one are dropped and must be
    // fetched again.
    events->addEvent(
        this, [this](engine::Object*) { ResetModuleData(); }, "loginSuccess");
    return IModuleMgr::Init();
}

bool MallStorageMgr::ResetModuleData() {
    goods_.clear();
    isFetched_ = false;
    return true;
}

// --- What there is.

const std::vector<MallStorageData>& MallStorageMgr::GetStorageData() {
    // The answer comes later, so the first caller may get an empty list. It should listen for
    // "eventMallStorageNotify" and read again.
    fetchOnce();
    return goods_;
}

int MallStorageMgr::getItemNumByID(int goodsId) const {
    const auto entry = std::ranges::find(goods_, goodsId, &MallStorageData::goodsId);
    return entry == goods_.end() ? 0 : entry->count;
}

int MallStorageMgr::getItemByShelfType(int goodsClass) const {
    int count = 0;
    // One class can have several kinds of goods, so their counts add up: 3 of one and 4 of another
    // give 7.
    for (const MallStorageData& entry : goods_) {
        const tagMallGoods_Client* row = rowOf(entry.goodsId);
        if (row && row->dwShelfType == goodsClass) count += entry.count;
    }
    return count;
}

int MallStorageMgr::getShopCommodityIDByShelfType(int goodsClass) const {
    constexpr int goodsPage = 2;
    const int level = malls()->getMallData()->getMyMallLevel();
    int best = 0, bestLevel = 0;
    for (const tagMallShop_Client* offer : config<MallShopConfigData>().getMallShopData(goodsPage, goodsClass)) {
        const tagMallGoods_Client* row = rowOf(offer->dwItemID);
        // Keeps the offer with the highest needed level that the player has reached. With offers
        // for levels 2, 5 and 8 and a mall of level 6, the one for 5 wins. Of two offers with
        // equal levels the first stays.
        if (!row || row->bNeedMallLevel > level || row->bNeedMallLevel <= bestLevel) continue;
        best = offer->dwCommodityID;
        bestLevel = row->bNeedMallLevel;
    }
    return best;
}

bool MallStorageMgr::canSupply() const {
    const auto needs = MallMapItemMgr::getInstance()->getNeedsGoodsNumForShelf();
    // Each need is a pair of a class and a number. Without needs the answer is false, though
    // all_of alone would say true for an empty list.
    return !needs.empty() && std::ranges::all_of(needs, [this](auto& need) {
        return getItemByShelfType(need.first) >= need.second;
    });
}

// --- What the server tells.

void MallStorageMgr::onFetchResponse(std::span<const Item> goods) {
    goods_.clear();
    for (const Item& item : goods) goods_.push_back({.goodsId = item.iItemID, .count = item.iItemNumber});
    isFetched_ = true;
    sort();
    fire("eventMallStorageNotify");
}

void MallStorageMgr::onNotify(std::span<const Item> changes) {
    // A notice holds the new total, not the difference: with 10 in store, a notice of 7 leaves 7.
    for (const Item& item : changes) {
        const auto entry = std::ranges::find(goods_, item.iItemID, &MallStorageData::goodsId);
        if (entry != goods_.end()) {
            entry->count = item.iItemNumber;
        } else {
            goods_.push_back({.goodsId = item.iItemID, .count = item.iItemNumber});
        }
    }
    // A count of 0 means that the goods are gone. They are erased after the loop, so one pass also
    // removes entries that the loop has just added with nothing in them.
    std::erase_if(goods_, [](const MallStorageData& entry) { return entry.count < 1; });
    sort();
    fire("eventMallStorageNotify");
}

// Sorts the goods. Those that the tables don't know come last.
void MallStorageMgr::sort() {
    // Only the part before `known` is sorted below, so the projection can use its row without a
    // check for null.
    const auto known = std::ranges::stable_partition(goods_, [](auto& entry) { return rowOf(entry.goodsId); });
    std::ranges::stable_sort(goods_.begin(), known.begin(), {}, [](const MallStorageData& entry) {
        const tagMallGoods_Client* row = rowOf(entry.goodsId);
        // Lower dwSort first, and within it the higher bRank, hence the minus. Pairs of sort and
        // rank (10, 1), (10, 3), (5, 2) end up as (5, 2), (10, 3), (10, 1), and the first two of
        // these are marked as first of their group.
        return std::pair(row->dwSort, -row->bRank);
    });
    int group = 0;
    for (MallStorageData& entry : goods_) {
        const tagMallGoods_Client* row = rowOf(entry.goodsId);
        entry.isFirstOfGroup = row && row->dwSort != group;
        if (row) group = row->dwSort;
    }
}

// --- Windows.

void MallStorageMgr::ShowMallStorageDialog(bool show) {
    madeOnce(dialog_)->show(show);
}

void MallStorageMgr::ShowMallStorageSaleDialog(bool show, const MallStorageData* entry) {
    // Without an entry no window is made, so a call that only hides it costs nothing if it was
    // never opened.
    if (entry) madeOnce(saleDialog_)->setData(*entry);
    if (saleDialog_) saleDialog_->show(show);
}
