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
#include "engine/device/Settings.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{{"market", [](auto&) { market()->toggleDialog(true); }}};

// The HUD's buttons that lead to the market.
void mark(bool isNew) {
    if (MainUI* hud = MainUIMgr::getUI()) {
        hud->setMarketNew(isNew);
        hud->setBusinessNew(isNew);
    }
}

// When the offers that this account has seen last are gone, by the server's clock; 0 when it has seen none.
std::string seenUntil() {
    return DataManager::getInstance()->openId + "marketSeenUntil";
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

const MarketGrid* MarketMgr::getGrid(int index) const {
    return index >= 0 && index < market_.nNumber ? &market_.astGridList[index] : nullptr;
}

// --- After a login.

void MarketMgr::loggedIn(engine::Object*) {
    // Another account has another market.
    market_ = {};
    changesAt_ = 0;
    timer_.stop();
    // New offers may have come while the game was closed.
    const int seen = engine::Settings::get().getInteger(seenUntil());
    changedByItself_ = seen && DataManager::getInstance()->getServerTime() > seen;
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
    changesAt_ = engine::Clock::steady() + int64_t{market.iRestSecs} * 1000;
    if (!timer_.isRunning()) timer_.every(200, {this, &MarketMgr::tick});
    if (!engine::Settings::get().getInteger(seenUntil())) rememberSeen();
    updateDialog();
    if (std::exchange(changedByItself_, false) && !whileOpen(dialog_)) mark(true);
}

void MarketMgr::OnOpenGridResponse(const BuyMarketGrid& grid) {
    const int index = grid.iGridIndex;
    if (index < 0 || index > market_.nNumber || index >= static_cast<int>(std::size(market_.astGridList))) return;
    market_.astGridList[index] = {
        .chType = grid.chType, .iItemId = grid.iItemId, .iCount = grid.iCount, .iPrice = grid.iPrice};
    if (index == market_.nNumber) ++market_.nNumber;
    updateDialog();
}

void MarketMgr::OnBuyResponse(int index, int result) {
    if (!result && getGrid(index)) market_.astGridList[index] = {.chType = getGrid(index)->chType};
    updateDialog();
}

void MarketMgr::rememberSeen() const {
    const int64_t now = DataManager::getInstance()->getServerTime();
    if (now && changesAt_) engine::Settings::get().setInteger(seenUntil(), static_cast<int>(now + secondsLeft()));
}

int64_t MarketMgr::secondsLeft() const {
    return (changesAt_ - engine::Clock::steady()) / 1000;
}

void MarketMgr::tick() {
    if (engine::Clock::steady() <= changesAt_) {
        if (auto* dialog = whileOpen(dialog_)) dialog->setRefreshTime(secondsLeft());
        return;
    }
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
    mark(false);  // however he got here
    rememberSeen();
    dialog_->updateDialog();
    dialog_->setRefreshTime(secondsLeft());
}
