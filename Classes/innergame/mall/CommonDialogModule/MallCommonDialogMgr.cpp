/*
 * Turns events about new mall levels and prestige levels into a queue of windows, shown one at a
 * time. A change event works out what the level brings and adds a window for each piece of news;
 * showNext opens the front one if none is open. When that window has closed, its event leads to
 * dialogClosed, which opens the next. The unlock tables are rebuilt from the config before they
 * are asked.
 */
#include "Classes/innergame/mall/CommonDialogModule/MallCommonDialogMgr.h"

#include <set>
#include <span>

#include "Classes/innergame/mall/CommonDialogModule/MallLevelDialogs.h"
#include "Classes/innergame/mall/CommonDialogModule/MallUnlockDialogs.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallExpandConfigData.h"
#include "data/tables/MallShopConfigData.h"
#include "engine/core/Singleton.h"

MallCommonDialogMgr* MallCommonDialogMgr::GetInstance() {
    return singleton<MallCommonDialogMgr>();
}
MallCommonDialogMgr::MallCommonDialogMgr() = default;
// Defined here because the header only forward-declares the windows, while releasing the Ref
// members needs their full types.
MallCommonDialogMgr::~MallCommonDialogMgr() = default;

bool MallCommonDialogMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &MallCommonDialogMgr::levelChanged, "EventMallLevelUpChange");
    events->addEvent(this, &MallCommonDialogMgr::prestigeChanged, "EVENT_MALL_PRESTIGE_LEVEL_CHANGE");
    events->addEvent(this, &MallCommonDialogMgr::dialogClosed, "EventMallQueueDialog");
    events->addEvent(this, &MallCommonDialogMgr::anyClosed, "closeDialog");
    return IModuleMgr::Init();
}

// The names must match those in Init, so an event added there has to be added here too.
bool MallCommonDialogMgr::Finalize() {
    for (const char* event :
         {"EventMallLevelUpChange", "EVENT_MALL_PRESTIGE_LEVEL_CHANGE", "EventMallQueueDialog", "closeDialog"})
        EventDispacher::getInstance()->removeEvent(this, event);
    return IModuleMgr::Finalize();
}

// isShowing_ must be cleared with the queue; otherwise showNext would go on waiting for a window
// that has been forgotten.
bool MallCommonDialogMgr::ResetModuleData() {
    queue_.clear();
    shown_ = nullptr;
    isShowing_ = false;
    return true;
}

// --- One after the other.

void MallCommonDialogMgr::AddQueueDialog(AbstractDialog* dialog) {
    if (dialog) queue_.push_back(dialog);
    showNext();
}

void MallCommonDialogMgr::showNext() {
    if (isShowing_ || queue_.empty()) return;
    shown_ = queue_.front();
    // Noted before the window opens, so that anyClosed can tell whether the scene has changed
    // since.
    place_ = Place::shown();
    queue_.pop_front();
    // Set before show(), so that a window added meanwhile waits in the queue.
    isShowing_ = true;
    shown_->show(true);
}

void MallCommonDialogMgr::dialogClosed(engine::Object*) {
    isShowing_ = false;
    showNext();
}
// Hears of the closing of other windows too, so it returns while the queue's own window is still
// showing. isShowing_ stays set: dialogClosed clears it and then opens the front of the queue,
// which may be the window put back here.
void MallCommonDialogMgr::anyClosed(engine::Object*) {
    if (!shown_ || shown_->isShowing()) return;
    // A change of scene has closed the window before it could be read, so it will be shown again.
    if (place_ != Place::shown()) queue_.push_front(shown_);
    shown_ = nullptr;
}

// --- A new level of all malls.

void MallCommonDialogMgr::levelChanged(engine::Object*) {
    const int level = malls()->getMallData()->getMyMallLevel();
    AddQueueDialog(GetMallLevelUpDialog());
    // Must run before GetMallUnlockGoodsData, which only reads the table built here. The match is
    // exact: at level 5 goods that need 5 count, those that need 4 don't.
    findGoodsUnlocks();
    if (GetMallUnlockGoodsData(level)) AddQueueDialog(GetMallLevelUnlockDialog());
    findBranchUnlocks();
    if (branchUnlocks_.contains(level)) AddQueueDialog(GetMallBuildNewDialog());
}

// Finds out which mall level brings which goods, of those that the shelves of the shown mall can sell.
void MallCommonDialogMgr::findGoodsUnlocks() {
    constexpr int goodsClass = 2;
    const auto& table = config<MallConfigData>();
    const auto* mall = malls()->getMallData()->getMyMallBaseInfoByID(malls()->getCurMallID());
    const auto* chapter = mall ? table.GetMallChapterCfg(mall->bMallID, mall->bPrestigeLevel) : nullptr;
    if (!chapter) return;
    goodsUnlocks_.clear();
    std::set<int> classes;  // several shelves may sell the same one
    for (const int shelfId : std::span(chapter->aiShelfID, chapter->bShelfNum)) {
        const auto* shelf = table.GetItemConfigByID(shelfId);
        // insert() reports false for a class already seen; without this check its goods would be
        // listed twice.
        if (!shelf || !classes.insert(shelf->bSubType).second) continue;
        for (const auto* offer : config<MallShopConfigData>().getMallShopData(goodsClass, shelf->bSubType)) {
            const auto* goods = table.GetGoodsConfigByID(offer->dwItemID);
            if (goods) goodsUnlocks_[goods->bNeedMallLevel].push_back(goods->dwID);
        }
    }
}

// The pointer leads into goodsUnlocks_, so don't keep it past the next findGoodsUnlocks, which
// clears the map.
const std::vector<int>* MallCommonDialogMgr::GetMallUnlockGoodsData(int level) const {
    const auto found = goodsUnlocks_.find(level);
    return found == goodsUnlocks_.end() ? nullptr : &found->second;
}

// Keeps only malls that aren't built yet. A mall 3 that needs level 10 gives the entry 10 -> 3,
// which is erased once the player has that mall. There is room for one mall per level.
void MallCommonDialogMgr::findBranchUnlocks() {
    for (const tagMall_Client& mall : config<MallConfigData>().GetMallBranchAllCfg()) {
        if (malls()->getMallData()->getBranchMallDataByMallID(mall.bID)) {
            std::erase_if(branchUnlocks_, [&](const auto& entry) { return entry.second == mall.bID; });
        } else {
            branchUnlocks_[mall.bNeedMallLevel] = mall.bID;
        }
    }
}

// --- A new prestige level of the mall that is shown.

namespace {

// The last kind of customer that comes now but didn't come before; 0 for none.
int newCustomer(const tagMallChapter_Client& before, const tagMallChapter_Client& now) {
    if (now.bCustomerNum <= before.bCustomerNum) return 0;
    const std::span known(before.astCustomer, before.bCustomerNum);
    // Going backwards finds the last newcomer first: with customers 1, 2 before and 1, 2, 3, 4
    // now, the result is 4.
    for (int i = now.bCustomerNum - 1; i >= 0; --i) {
        const int id = now.astCustomer[i].dwCustomerID;
        if (std::ranges::find(known, id, &tagMallGuest::dwCustomerID) == known.end()) return id;
    }
    return 0;
}

}  // namespace

void MallCommonDialogMgr::prestigeChanged(engine::Object*) {
    const MallInfo* mall = malls()->getMallData()->getMyMallInfoByID(malls()->getCurMallID());
    // Level 1 has no level before it to compare with; from 2 on, level - 1 is at least 1.
    if (!mall || mall->base.bPrestigeLevel <= 1) return;
    const int id = mall->base.bMallID, level = mall->base.bPrestigeLevel;
    AddQueueDialog(GetMallPrestigeLevelUpDialog());

    const auto& table = config<MallConfigData>();
    const auto *before = table.GetMallChapterCfg(id, level - 1), *now = table.GetMallChapterCfg(id, level);
    const int customer = before && now ? newCustomer(*before, *now) : 0;
    if (customer > 0) AddQueueDialog(GetMallLevelCustomerUnlockDialog(customer));

    // The expansion after the present one: with expandOrder 2, row 3 is looked up. If it needs
    // prestige 5, level 4 adds no window, but 5 does.
    const auto next = static_cast<uint8_t>(mall->expandOrder + 1);
    const auto* expansion = config<MallExpandConfigData>().GetCfgByIdAndOrder(id, next);
    if (expansion && level >= expansion->dwNeedPrestige) AddQueueDialog(GetMallCanExpandDialog());
}

// --- The windows.

MallLevelUpDialog* MallCommonDialogMgr::GetMallLevelUpDialog() {
    return madeOnce(levelUp_);
}
MallBuildNewDialog* MallCommonDialogMgr::GetMallBuildNewDialog() {
    return madeOnce(buildNew_);
}
MallLevelUnlockDialog* MallCommonDialogMgr::GetMallLevelUnlockDialog() {
    return madeOnce(goods_);
}
MallLevelCustomerUnlockDialog* MallCommonDialogMgr::GetMallLevelCustomerUnlockDialog(int customerId) {
    // The window is reused, so its customer has to be set on each call.
    madeOnce(customer_)->setData({customerId});
    return customer_;
}
MallPrestigeLevelUpDialog* MallCommonDialogMgr::GetMallPrestigeLevelUpDialog() {
    return madeOnce(prestige_);
}
MallCanExpandDialog* MallCommonDialogMgr::GetMallCanExpandDialog() {
    return madeOnce(canExpand_);
}
