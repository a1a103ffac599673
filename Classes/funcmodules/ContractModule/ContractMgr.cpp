/*
 * Keeps the town's orders and takes them from the first fetch to the reward. Logging in or rising
 * to the required level fetches the list, and each answer changes orders_ and then redraws the tip
 * and the open window. If goods are missing, buyItems buys them and notes the order in
 * pendingFinish_; goodsArrive sends the finish once the last of them is in the warehouse. That
 * index is dropped whenever the order behind it may have changed.
 */
#include "Classes/funcmodules/ContractModule/ContractMgr.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/framework/layer/MapItemLayer.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/ContractModule/UI/ContractDialog.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{{"orders", [](auto&) { contracts()->toggleDialog(true); }}};

// The count is limited to the size of the array, so a larger number in the record can't lead past
// its end.
std::span<const Item> wantedBy(const Contract& order) {
    return {order.astItem, std::min<size_t>(order.bNumber, std::size(order.astItem))};
}
// With 5 wanted and 3 in the warehouse this is 2; with 8 there it is 0, never negative.
int missing(const Item& wanted) {
    return std::max(0, wanted.iItemNumber - storage()->getMetarialNumByID(wanted.iItemID));
}
// Compares the item IDs in their order, not the amounts or the rewards. No other order counts as
// different.
bool isSame(const Contract& one, const Contract* other) {
    return other && std::ranges::equal(wantedBy(one), wantedBy(*other), {}, &Item::iItemID, &Item::iItemID);
}
int levelOfPlayer() {
    return DataManager::getInstance()->getUserData()->getCurLevel();
}

}  // namespace

ContractMgr* ContractMgr::getInstance() {
    return singleton<ContractMgr>();
}

// Defined here, where ContractDialog is included; the header only declares that class for dialog_.
ContractMgr::ContractMgr() = default;
ContractMgr::~ContractMgr() = default;

bool ContractMgr::Init() {
    auto* events = EventDispacher::getInstance();
    events->addEvent(this, &ContractMgr::loggedIn, "firstLoginSuccess");
    events->addEvent(this, &ContractMgr::levelChanges, "userLevelChange");
    events->addEvent(this, &ContractMgr::goodsArrive, "addMaterial");
    return IModuleMgr::Init();
}

bool ContractMgr::ResetModuleData() {
    orders_ = {};
    // Blocks the other requests until a new list has come.
    ready_ = false;
    transporting_ = false;
    pendingFinish_ = -1;
    // Keeps a redraw still due from running after the reset.
    refreshTimer_.stop();
    return true;
}

// --- What an order wants.

const Contract* ContractMgr::getOrder(int index) const {
    // The pointer leads into orders_, so after a new list it shows whatever order then stands in
    // that slot. Copy the order if it must outlast an answer.
    return index >= 0 && index < orders_.bNumber ? &orders_.astContract[index] : nullptr;
}

bool ContractMgr::IsContractItem(int itemId) const {
    return std::ranges::any_of(std::span(orders_.astContract, orders_.bNumber), [itemId](const Contract& order) {
        return std::ranges::count(wantedBy(order), itemId, &Item::iItemID) > 0;
    });
}

bool ContractMgr::contractCanFinish(int index) const {
    const Contract* order = getOrder(index);
    // An index without an order gives false, which lets goodsArrive pass -1 when nothing is
    // pending.
    return order && std::ranges::all_of(wantedBy(*order), [](const Item& wanted) { return !missing(wanted); });
}

int ContractMgr::costMoneyToFinish(int index) const {
    int diamonds = 0;
    const Contract* order = getOrder(index);
    if (!order) return 0;
    for (const Item& wanted : wantedBy(*order)) {
        diamonds += storage()->GetDiamondPrice(wanted.iItemID, missing(wanted));
    }
    return diamonds;
}

void ContractMgr::buyItems(int index) {
    const Contract* order = getOrder(index);
    if (!ready_ || !order) return;
    // Noted before the requests go out, so that the arriving goods find the order they were bought
    // for.
    pendingFinish_ = index;
    for (const Item& wanted : wantedBy(*order)) {
        if (const int count = missing(wanted)) {
            // Each kind of item is a request of its own, so the goods may come one after another.
            // The amount is sent in 16 bits and must not exceed 65535.
            shop()->RequestBuyItems(wanted.iItemID, BASEINFO_TYPE_DIAMOND, static_cast<uint16_t>(count), 0);
        }
    }
}

void ContractMgr::askToBuyMissing(int index) {
    const Contract* order = getOrder(index);
    if (!order) return;
    const Price price{BASEINFO_TYPE_DIAMOND, costMoneyToFinish(index)};
    constexpr int question = 28;
    // The order is copied into the callback, as a pointer would show whatever stands in the slot
    // by then. The price is the one the question named.
    askThen(gameText(question, {price.amount}), [this, index, price, asked = *order] {
        // By the time the player answers, another order may stand there.
        if (!isSame(asked, getOrder(index)) || !price.canBePaid()) return;
        toggleDialog(false);
        buyItems(index);
    });
}

void ContractMgr::setTransporting(bool transporting) {
    // The flag is kept even while the window is closed; only an open one has its button changed at
    // once.
    transporting_ = transporting;
    if (auto* dialog = whileOpen(dialog_)) dialog->enableCompleteBtn(!transporting);
}

// --- Answers.

void ContractMgr::OnFetchResponse(const ContractList& orders) {
    ready_ = true;
    const Contract* pending = getOrder(pendingFinish_);
    // Copied before orders_ is overwritten, because `pending` points into it.
    const Contract before = pending ? *pending : Contract{};
    orders_ = orders;
    // A purchase under way survives a fetch only if the slot still wants the same items; otherwise
    // arriving goods could finish a different order.
    if (!isSame(before, getOrder(pendingFinish_))) pendingFinish_ = -1;
    showWhatCanBeFinished();
    updateDialog();
}

void ContractMgr::OnRefreshResponse(const ContractList& orders) {
    pendingFinish_ = -1;  // the order that was to finish may have been replaced
    OnFetchResponse(orders);
    SoundManager::GetInstance()->PlayEffect("sound/RefurbishGoods.mp3");
}

void ContractMgr::OnFinishResponse(const FinishedContractRsp& finished) {
    std::vector<Item> rewards;
    if (const Contract* order = getOrder(finished.bIndex)) {
        // The rewards are taken from the old order, before the new one replaces it below. An order
        // for 120 gold, doubled, gives 240.
        const int times = finished.bIsDouble ? 2 : 1;
        rewards = {{.iItemID = BASEINFO_TYPE_GOLD, .iItemNumber = order->iGold * times},
                   {.iItemID = BASEINFO_TYPE_EXP, .iItemNumber = order->iExp * times}};
        orders_.astContract[finished.bIndex] = finished.stContract;
    }
    // An amount of 0 means there is no such reward.
    if (finished.stExtraItem.iItemNumber) rewards.push_back(finished.stExtraItem);
    if (finished.iGemCount) rewards.push_back({.iItemID = finished.iGemId, .iItemNumber = finished.iGemCount});
    if (const engine::Node* map = itemLayer()) {
        const engine::Size window = engine::Director::get().winSize();
        // The middle of the window is converted to the map's coordinates, so the rewards drop
        // there however the map has been moved.
        DropController::getInstance()->dropItems(map->fromWorld({window.width / 2, window.height / 2}), rewards,
                                                 false);
    }
    pendingFinish_ = -1;
    showWhatCanBeFinished();
    updateDialog();
}

void ContractMgr::OnAddTimesResponse(const BuyContractFinishRsp& bought) {
    orders_.wFinishRemainTimes = bought.wFinishRemainTimes;
    orders_.wFinishBuyRemainTimes = bought.wFinishBuyRemainTimes;
    if (auto* dialog = whileOpen(dialog_)) dialog->updateSendTimes();
    // With -1 only the counts were bought, and it ends here. Otherwise the order is finished at
    // once, or the player is asked to buy what it lacks.
    const int index = bought.iIndex;
    if (!getOrder(index)) return;
    if (contractCanFinish(index)) {
        SendFinishMsg(index);
        toggleDialog(false);
        return;
    }
    askToBuyMissing(index);
}

// --- Events.

void ContractMgr::loggedIn(engine::Object*) {
    if (levelOfPlayer() >= gameParameter(parameters::businessLevel)) SendFetchMsg();
}

void ContractMgr::levelChanges(engine::Object*) {
    // Once a list has come, later levels don't fetch it again.
    if (!ready_ && levelOfPlayer() >= gameParameter(parameters::businessLevel)) SendFetchMsg();
}

void ContractMgr::goodsArrive(engine::Object*) {
    if (!ready_) return;
    showWhatCanBeFinished();
    // The index is cleared before the request is sent, so further goods arriving before the answer
    // don't finish the order a second time.
    if (contractCanFinish(pendingFinish_)) SendFinishMsg(std::exchange(pendingFinish_, -1));
    const bool isShowing = whileOpen(dialog_);
    // While the timer runs, further arrivals start nothing new, so a burst of them leads to one
    // redraw.
    if (isShowing && !refreshTimer_.isRunning()) refreshTimer_.once(1000, {this, &ContractMgr::updateDialog});
}

// --- The window, the tip and the balloon.

void ContractMgr::toggleDialog(bool show) {
    // The window is made at its first use and kept for later ones.
    madeOnce(dialog_)->show(show);
}

AbstractDialog* ContractMgr::getContractDialog() {
    return dialog_;
}

void ContractMgr::updateDialog() {
    if (auto* dialog = whileOpen(dialog_)) dialog->updateDialog();
}

void ContractMgr::showWhatCanBeFinished() {
    bool any = false;
    // A single order that can be finished is enough to show the tip; with no orders it is hidden.
    for (int index = 0; index < orders_.bNumber; ++index) any = any || contractCanFinish(index);
    showContractTip(any);
}

void ContractMgr::showContractTip(bool show) {
    if (MainUI* hud = MainUIMgr::getUI()) hud->showContractTip(show);
}

void ContractMgr::showBallon(bool show) {
    townItems()->showBallon(show);
}
