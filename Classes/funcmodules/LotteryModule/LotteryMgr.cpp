/*
 * Keeps the lotteries on offer, splits them into menu pages and carries the server's answers to
 * the windows. A fetch answer refills lotteries_ and opens or refreshes the main window. A draw
 * answer shows the prizes, updates the stored lottery and then tells what was paid. Windows are
 * made on first use through madeOnce(), while whileOpen() picks those that are open to be
 * refreshed.
 */
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"

#include <algorithm>

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/LotteryModule/DrawNotes.h"
#include "Classes/funcmodules/LotteryModule/LotteryMenuData.h"
#include "Classes/funcmodules/LotteryModule/UI/LotteryAnimationDialog.h"
#include "Classes/funcmodules/LotteryModule/UI/LotteryDetailDialog.h"
#include "Classes/funcmodules/LotteryModule/UI/LotteryDialog.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/LotteryConfig.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

constexpr int parameterPageSize = 94;

// The page size from the parameters, or 5 if that isn't positive. pageCount() divides by it, so it
// must never be 0.
int pageSize() {
    constexpr int tabs = 5;  // of the menu
    const int size = gameParameter(parameterPageSize);
    return size > 0 ? size : tabs;
}

int idOf(const tagLotteryMenuData& lottery) {
    return lottery.config.iID;
}

const WindowWords words{{"lottery", [](const std::string& id) { lottery()->openLottery(std::atoi(id.c_str())); }}};

}  // namespace

LotteryMgr* LotteryMgr::GetInstance() {
    return singleton<LotteryMgr>();
}

LotteryMgr::LotteryMgr() = default;
LotteryMgr::~LotteryMgr() = default;

bool LotteryMgr::ResetModuleData() {
    lotteries_.clear();
    // The page number goes back to 1 together with the list it counts in.
    ResetPageInfo();
    return true;
}

// --- Windows.

void LotteryMgr::openLottery(int lotteryId) {
    // The wanted lottery is set before the request goes out, since the answer may open the window.
    madeOnce(dialog_)->SetLotteryTabFlagByLotteryID(true, lotteryId);
    SendFetchLotteryRequest();
}

AbstractDialog* LotteryMgr::GetLotteryDialog() {
    return madeOnce(dialog_);
}

AbstractDialog* LotteryMgr::GetLotteryDetailDialog() {
    return madeOnce(prizes_);
}

void LotteryMgr::ShowLotteryDialogToggle() {
    // madeOnce() runs before the argument is evaluated, which C++17 guarantees, so dialog_ is set
    // by the time isShowing() is called.
    madeOnce(dialog_)->show(!dialog_->isShowing());
}

void LotteryMgr::PlayLotteryAnimation() {
    madeOnce(animation_)->show(!animation_->isShowing());
}

void LotteryMgr::showPrizes(const std::vector<Item>& prizes, std::string_view tips) {
    // Shown before it is filled, because the window skips its list while _initUI() hasn't made
    // one.
    madeOnce(prizes_)->show(true);
    prizes_->setData(prizes);
    prizes_->setPositionByNum(static_cast<int>(prizes.size()));
    prizes_->setTips(tips);
}

// --- The offer.

tagLotteryMenuData* LotteryMgr::find(int lotteryId) {
    const auto found = std::ranges::find(lotteries_, lotteryId, &idOf);
    return found == lotteries_.end() ? nullptr : &*found;
}

int LotteryMgr::pageCount() const {
    const int size = pageSize();
    // Rounds up: 11 lotteries at 5 a page give (11 + 4) / 5 = 3 pages. None give 0 pages, and
    // turnTo() then refuses every number.
    return (static_cast<int>(lotteries_.size()) + size - 1) / size;
}

void LotteryMgr::turnTo(int page) {
    if (page < 1 || page > pageCount()) return;
    page_ = page;
    showPage();
}

void LotteryMgr::showPage() {
    LotteryDialog* dialog = whileOpen(dialog_);
    if (!dialog) return;
    const size_t size = static_cast<size_t>(pageSize());
    // Page 3 at 5 a page starts at 10, and of 11 lotteries it shows one. If the offer has shrunk
    // below the page's start, the clamp gives an empty page instead of a range beyond the end.
    const size_t first = std::min(size * static_cast<size_t>(page_ - 1), lotteries_.size());
    dialog->UpdateMenuData(lotteries().subspan(first, std::min(size, lotteries_.size() - first)));
    dialog->UpdatePageButtonStatus(page_, pageCount());
}

// --- Answers.

void LotteryMgr::FetchLotteryResponse(const LotteryFetchNewRsp& offer, bool opens) {
    const int vipLevel = player()->getCurVipLevel();
    lotteries_.clear();
    for (const auto& lottery : std::span(offer.astClientLotteryConfig, static_cast<size_t>(offer.iNumber))) {
        const tagLottery_Client* row = config<LotteryConfig>().getLotteryCfgByID(lottery.iID);
        // Leaves out lotteries without a row in the table and those that need a higher VIP level
        // than the player has.
        if (row && vipLevel >= row->dwShowVIP) lotteries_.emplace_back(lottery);
    }
    // The check matters because the toggle would close a window that is already open.
    if (opens && !whileOpen(dialog_)) ShowLotteryDialogToggle();
    if (LotteryDialog* dialog = whileOpen(dialog_)) {
        dialog->begin();
        showPage();
    }
}

void LotteryMgr::OnLotteryResponse(const LotteryDrawRsp& draw) {
    // A draw without awards opens no prize window.
    if (draw.stAward.wNumber) showPrizes({draw.stAward.astItem, draw.stAward.astItem + draw.stAward.wNumber}, "");
    // Counted even if the lottery has meanwhile left the offer and find() returns null.
    drawNotes::countDraws(draw.iID, draw.iTimes);
    if (tagLotteryMenuData* lottery = find(draw.iID)) {
        ClientLotteryConfig& config = lottery->config;
        config.wCurrentLuckyValue = static_cast<uint16_t>(draw.iLuckyCurrentValue);
        config.bBuffTimes = draw.bBuffTimes;
        config.wLeftTimes = draw.wLeftTimes;
        config.wDrawCfgTimes = draw.wDrawCfgTimes;
        config.wSuperManDrawCfgTimes = draw.wSuperManDrawCfgTimes;
        lottery->pause.start(draw.iCD);
    }
    if (LotteryDialog* dialog = whileOpen(dialog_)) dialog->showDrawn();
    // Comes after showPrizes(), which opens the window this writes to and empties its tips.
    showWhatWasPaid(draw.stCost);
}

// Tells the player how many diamonds were paid for missing hammers.
void LotteryMgr::showWhatWasPaid(const ItemList& cost) {
    int diamonds = 0;
    for (const Item& item : std::span(cost.astItem, cost.wNumber)) {
        if (item.iItemID == BASEINFO_TYPE_DIAMOND) diamonds = item.iItemNumber;
    }
    const int price = gameParameter(parameters::hammerPrice);
    // At a price of 10, 50 diamonds count as 5 hammers. A cost without diamonds or a price of 0
    // gives 0 hammers, which hides the line.
    if (auto* prizes = whileOpen(prizes_)) prizes->showTips(diamonds, price > 0 ? diamonds / price : 0);
}
