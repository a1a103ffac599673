/*
 * Keeps the upgrade queues and opens the windows around them. The list of queues comes from the
 * server once per login and is then changed by the answers and by a timer, which runs each second
 * while a queue is busy. A queue stores the moment it ends, not a countdown, so missed ticks do no
 * harm to the time left. Changes in the number of open or busy queues go through queuesChanged,
 * which refreshes the list window and fires the event.
 */
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"

#include <algorithm>
#include <span>

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/innergame/mall/MallService.records.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfInfoDialog.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeDialogs.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeListDialog.h"
#include "data/tables/Malls.records.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{{"shelfQueues", [](auto&) { upgrades()->ShowShelfListDialog(); }},
                        // Shows the first shelf of a new mall as if it had that level.
                        {"shelf", [](const std::string& level) {
                             // Text without a leading number gives level 0 here, as atoi does.
                             upgrades()->ShowShelfInfoDialog({.itemId = 640001,
                                                              .seq = 11,
                                                              .level = std::atoi(level.c_str()),
                                                              .goods = 12,
                                                              .mostGoods = 30,
                                                              .supplyValue = 3,
                                                              .skinId = 644001});
                         }}};

// The ends of queues are moments on this clock, so they can only be compared with its values.
int64_t now() {
    return engine::Clock::steady() / 1000;
}

}  // namespace

// Never negative: an end of 1000 gives 60 at 940 and 0 at 1005. The type is named for max because
// the literal 0 is an int.
int ShelfQueue::secondsLeft() const {
    return end ? static_cast<int>(std::max<int64_t>(end - now(), 0)) : 0;
}

ShelfUpgradeMgr* ShelfUpgradeMgr::GetInstance() {
    return singleton<ShelfUpgradeMgr>();
}

// Defined here, where the window classes are complete; the header only declares them, and the Refs
// to them need more than that.
ShelfUpgradeMgr::ShelfUpgradeMgr() = default;
ShelfUpgradeMgr::~ShelfUpgradeMgr() = default;

bool ShelfUpgradeMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &ShelfUpgradeMgr::ownMallEntered, "EVENT_FETCH_MALL");
    // Each login drops the queues of the one before and lets them be fetched again.
    events->addEvent(
        this, [this](engine::Object*) { ResetModuleData(); }, "loginSuccess");
    return IModuleMgr::Init();
}

bool ShelfUpgradeMgr::ResetModuleData() {
    removeTimer();
    queues_.clear();
    isFetched_ = false;
    return true;
}

// --- The queues.

int ShelfUpgradeMgr::getBusyQueueNum() const {
    // Counts by end, not by the time left. A queue that has just run out is still counted until
    // tick clears it, which is how tick notices the change.
    return static_cast<int>(
        std::ranges::count_if(queues_, [](const ShelfQueue& queue) { return queue.end != 0; }));
}

// Safe to call again, as the old timer is stopped first. It starts only if a queue is busy, so the
// queues must be filled before.
void ShelfUpgradeMgr::addTimer() {
    removeTimer();
    if (getBusyQueueNum()) timer_.every(1000, {this, &ShelfUpgradeMgr::tick});
}

void ShelfUpgradeMgr::removeTimer() {
    timer_.stop();
}

void ShelfUpgradeMgr::tick() {
    // Taken before the loop to compare with afterwards: if one of 2 busy queues runs out, 2
    // becomes 1 and the event is fired. Without a change only the countdown in the window is drawn
    // again.
    const int busy = getBusyQueueNum();
    for (ShelfQueue& queue : queues_) {
        if (!queue.secondsLeft()) queue.end = 0;
    }
    if (!getBusyQueueNum()) removeTimer();
    if (getBusyQueueNum() != busy) return queuesChanged();
    if (list_) list_->refresh();
}

void ShelfUpgradeMgr::queuesChanged() {
    if (list_) list_->refresh();
    fire("EVENT_MALL_QUEUE_NUM_CHANGED");
}

void ShelfUpgradeMgr::OnFetchShelfListRep(const MallQueueInfo& answer) {
    isFetched_ = true;
    queues_.clear();
    for (const QueueInfoItem& queue : std::span(answer.astQueueInfoItem, answer.bQueueNumber))
        queues_.push_back({queue.bID, queue.dwLeastWorkTime ? now() + queue.dwLeastWorkTime : 0});
    // The times in the answer are seconds left: 90 at 1000 becomes an end of 1090. A 0 stays 0, as
    // adding now() would make a free queue look busy.
    queuesChanged();
    addTimer();
}

void ShelfUpgradeMgr::OnOpenShelfRep(int queueId) {
    // A new queue is free, so no timer is needed. The ID must not be listed yet, since it is added
    // without a look at the others.
    queues_.push_back({.id = static_cast<uint8_t>(queueId)});
    queuesChanged();
}

void ShelfUpgradeMgr::OnAcceShelfRep(int queueId) {
    SoundManager::GetInstance()->PlayEffect("sound/ShelfQueueFinish.mp3");
    const auto queue = std::ranges::find(queues_, queueId, &ShelfQueue::id);
    // The timer may run on; the next tick stops it if no queue is busy. For an unknown ID no queue
    // changes, but the event is still fired.
    if (queue != queues_.end()) queue->end = 0;
    queuesChanged();
}

// --- Upgrades.

bool ShelfUpgradeMgr::IsThingEnough(const tagMallItemLevel_Client& level) {
    // A level without materials gives true, as all_of does for an empty range.
    return std::ranges::all_of(std::span(level.astMaterial, level.bMaterialNum), [](const tagGeneralThing& thing) {
        return StorageMgr::GetInstance()->getMetarialNumByID(thing.dwItemID) >= thing.dwItemNum;
    });
}

void ShelfUpgradeMgr::OnUpgradeShelfRep(const UpgradeItemRsp& answer) {
    SoundManager::GetInstance()->PlayEffect("sound/ShelvesUpgrade.mp3");
    MallMapItemMgr::getInstance()->onUpgradeItemResponse(answer);
    // A window that was never opened has an empty Ref, hence the test. The list's type is spelled
    // out because the three Refs differ in theirs.
    for (AbstractDialog* dialog : std::initializer_list<AbstractDialog*>{info_, upgrade_, smallUpgrade_}) {
        if (dialog) dialog->show(false);
    }
}

// --- Windows.

void ShelfUpgradeMgr::ShowShelfListDialog() {
    // list_ is empty until the first call, which is why tick and queuesChanged test it.
    madeOnce(list_)->show(true);
}
void ShelfUpgradeMgr::ShowShelfInfoDialog(const ShelfToShow& shelf) {
    madeOnce(info_)->showShelf(shelf);
}
void ShelfUpgradeMgr::ShowShelfUpgradeDialog(const ShelfToShow& shelf) {
    madeOnce(upgrade_)->showShelf(shelf);
}
void ShelfUpgradeMgr::ShowSmallShelfUpgradeDialog(const ShelfToShow& shelf) {
    madeOnce(smallUpgrade_)->showShelf(shelf);
}
