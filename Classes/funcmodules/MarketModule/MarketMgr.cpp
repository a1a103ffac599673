/*
 * Keeps the market's offers and the moment they change, and shows both in the window while it is
 * open. A fetched market sets that moment and starts a timer; when the time has passed, the timer
 * stops itself and fetches again, and the answer starts it anew. `changedByItself_` lasts from
 * then until the answer, which marks the HUD if it is set.
 */
#include "Classes/funcmodules/MarketModule/MarketMgr.h"

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MarketModule/UI/MarketDialog.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{{"market", [](auto&) { market()->toggleDialog(true); }}};

// On the HUD's buttons that lead to the market, until he presses them.
void markNewOffers() {
    if (MainUI* hud = MainUIMgr::getUI()) {
        hud->setMarketNew(true);
        hud->setBusinessNew(true);
    }
}

}  // namespace

MarketMgr* MarketMgr::getInstance() {
    return singleton<MarketMgr>();
}

MarketMgr::MarketMgr() = default;
MarketMgr::~MarketMgr() = default;

void MarketMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &MarketMgr::loggedIn, "firstLoginSuccess");
    EventDispacher::getInstance()->addEvent(this, &MarketMgr::loggedInAgain, "loginSuccess");
}

// Only the first `nNumber` entries are open grids; for any other index the result is null.
const MarketGrid* MarketMgr::getGrid(int index) const {
    return index >= 0 && index < market_.nNumber ? &market_.astGridList[index] : nullptr;
}

// --- After a login.

void MarketMgr::loggedIn(engine::Object*) {
    // Another account has another market.
    market_ = {};
    // Zero also means that no market has been fetched yet, which `loggedInAgain` checks.
    changesAt_ = 0;
    timer_.stop();
    changedByItself_ = false;
    if (player()->getCurLevel() >= gameParameter(parameters::marketLevel)) SendFetchMsg();
}

// While the line was broken, new offers may have come, which the HUD marks. An open window fetches them by itself.
void MarketMgr::loggedInAgain(engine::Object*) {
    if (!LoginMgr::GetInstance()->GetInit() || !changesAt_) return;
    if (engine::Clock::steady() > changesAt_) changedByItself_ = true;
    if (!whileOpen(dialog_)) SendFetchMsg();
}

// --- Answers.

void MarketMgr::OnFetchResponse(const BusinessMarket& market) {
    market_ = market;
    // Kept on the steady clock in milliseconds: 90 seconds left at 5000 gives 95000. The product
    // is widened first, as 32 bits would overflow at about 24 days.
    changesAt_ = engine::Clock::steady() + int64_t{market.iRestSecs} * 1000;
    if (!timer_.isRunning()) timer_.every(200, {this, &MarketMgr::tick});
    updateDialog();
    // Reading the flag clears it, so a later refresh that he asks for himself marks nothing.
    if (std::exchange(changedByItself_, false)) markNewOffers();
}

void MarketMgr::OnOpenGridResponse(const BuyMarketGrid& grid) {
    const int index = grid.iGridIndex;
    // An index equal to `nNumber` is allowed, as it adds the next grid. With 6 open, 0 to 6 pass
    // if the array has room, while 7 would leave a gap.
    if (index < 0 || index > market_.nNumber || index >= static_cast<int>(std::size(market_.astGridList))) return;
    market_.astGridList[index] = {
        .chType = grid.chType, .iItemId = grid.iItemId, .iCount = grid.iCount, .iPrice = grid.iPrice};
    if (index == market_.nNumber) ++market_.nNumber;
    updateDialog();
}

void MarketMgr::OnBuyResponse(int index, int result) {
    // A result of 0 means bought: the grid is emptied but keeps its type. Otherwise the offer
    // stays, and the window is only drawn again.
    if (!result && getGrid(index)) market_.astGridList[index] = {.chType = getGrid(index)->chType};
    updateDialog();
}

int64_t MarketMgr::secondsLeft() const {
    // Rounds towards zero, so 1999 milliseconds show as 1.
    return (changesAt_ - engine::Clock::steady()) / 1000;
}

void MarketMgr::tick() {
    if (engine::Clock::steady() <= changesAt_) {
        if (auto* dialog = whileOpen(dialog_)) dialog->setRefreshTime(secondsLeft());
        return;
    }
    // Stopped before the request, or each tick until the answer would send another one.
    timer_.stop();
    if (!UserData::g_UserId) return;  // he has logged out
    changedByItself_ = true;
    SendFetchMsg();
}

// --- The window.

void MarketMgr::toggleDialog(bool show) {
    madeOnce(dialog_)->show(show);
}

void MarketMgr::updateDialog() {
    if (!whileOpen(dialog_)) return;
    dialog_->updateDialog();
    dialog_->setRefreshTime(secondsLeft());
}
