/*
 * Works out which offers the player can pay for, follows a chosen offer to its confirmation and
 * books what the server answers. Answers about exchanges go into `offers_` first, and `showAnew`
 * then refreshes the window if it is open. A chosen offer goes straight to the confirmation or
 * waits in `checked_` until `onlyCheckCame` takes it out. Resetting the module empties the offers,
 * the waiting choices and the seen marks.
 */
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"

#include <algorithm>
#include <span>

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/ExchangeModule/UI/ExchangeConfirmDialog.h"
#include "Classes/funcmodules/ExchangeModule/UI/ExchangeDialog.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

const tagSailExchange_Client* rowOf(int id, int type) {
    return config<ExchangeConfigData>().GetExchangeConfigByID(id, type);
}

}  // namespace

ExchangeMgr* ExchangeMgr::GetInstance() {
    return singleton<ExchangeMgr>();
}

ExchangeMgr::ExchangeMgr() = default;
ExchangeMgr::~ExchangeMgr() = default;

bool ExchangeMgr::ResetModuleData() {
    offers_.clear();
    checked_.clear();
    seen_.forget();
    return true;
}

// --- Offers.

std::vector<ExchangeData> ExchangeMgr::GetExchangeList(int kind, bool affordableOnly, int type) const {
    std::vector<ExchangeData> offers = offers_.list(kind, type);
    if (affordableOnly)
        std::erase_if(offers,
                      [&](const auto& offer) { return !offer.isAvailable || !CanExchangeByID(offer.id, type); });
    return offers;
}

int ExchangeMgr::getCanExchangeNum(int id, int type) const {
    const tagSailExchange_Client* offer = rowOf(id, type);
    // An offer without costs counts as not payable. Otherwise the loop would be skipped and
    // INT32_MAX returned.
    if (!offer || !offer->dwCostNum) return 0;
    int most = INT32_MAX;
    for (const tagGeneralThing& cost : std::span(offer->astCost, static_cast<size_t>(offer->dwCostNum))) {
        // The scarcest item decides: with 10 and 7 in hand and costs of 3 and 4, 10 / 3 = 3 and 7
        // / 4 = 1, so the result is 1. A cost of 0 items makes the result 0, and the later costs
        // can't raise it again.
        most = cost.dwItemNum > 0 ? std::min(most, PelkoUtil::GetItemNumByID(cost.dwItemID) / cost.dwItemNum) : 0;
    }
    return most;
}

bool ExchangeMgr::CheckHasNewByType(int type, int kind) {
    const int64_t now = DataManager::getInstance()->getServerTime();
    return std::ranges::any_of(config<ExchangeConfigData>().GetExchangeConfigs(type), [&](const auto& offer) {
        // The dates matter for timed offers alone, and both ends are included: from 100 to 200, an
        // offer is still on at 200 and over at 201.
        const bool isOn = offer.bKind != EXCHANGE_TIMED || (offer.dwStartTime <= now && now <= offer.dwEndTime);
        return offer.bKind == kind && offer.dwNew && isOn && !IsSee(offer.dwID, type);
    });
}

bool ExchangeMgr::CheckHasNewByAll() {
    // The display stand isn't looked at, so its new offers don't count here.
    for (const int type : {ExchangeConfigData::port, ExchangeConfigData::airport}) {
        for (const int kind : {EXCHANGE_UNLIMITED, EXCHANGE_LIMITED, EXCHANGE_TIMED}) {
            if (CheckHasNewByType(type, kind)) return true;
        }
    }
    return false;
}

// --- Requests and answers.

void ExchangeMgr::timesCame(const SailExchangedTimesRsp& times) {
    offers_.fetched(times);
    showAnew(times.bExchangeType);
}

void ExchangeMgr::exchanged(const SailExchangeRsp& answer, int count) {
    const int id = static_cast<int>(answer.dwExchangeID), type = answer.bExchangeType;
    // The remaining times are booked even if the offer has no record; the record is needed just
    // for the reward below.
    offers_.exchanged(id, type, answer.iRemainExchangeTimes);
    showAnew(type);
    const tagSailExchange_Client* offer = rowOf(id, type);
    constexpr int rewards = 1;
    if (offer)
        popups()->AddDialogQueue(CommDialogType::newItem, offer->dwItemID, offer->dwItemNum * count, "", nullptr,
                                 rewards, true);
}

void ExchangeMgr::chooseOffer(int id, int type) {
    const tagSailExchange_Client* offer = rowOf(id, type);
    if (!offer) return;
    if (offer->dwOnlyItemID < 1) return ShowExchangeConfirmDialog(id, type);
    // Since the key is the item, a second offer for the same item replaces the first while the
    // answer is out, and just the later one can open.
    checked_[offer->dwOnlyItemID] = {id, type};
    ask<Business_SciTech_Request>(SCI_TECH_CHECK_ITEM, [&](Business_SciTech_Request& request) {
        request.stRequestParam.stCheckID = {.dwId = static_cast<uint32_t>(offer->dwOnlyItemID), .dwCount = 1};
    });
}

void ExchangeMgr::onlyCheckCame(int onlyItemId, bool isOwned) {
    constexpr int textOwned = 556;
    // Taking the offer out means that one choice is answered once at most. If `forgetChoices` or a
    // reset came first, nothing is found and the late answer opens no window.
    const auto checked = checked_.extract(onlyItemId);
    if (!checked) return;
    if (!isOwned) return ShowExchangeConfirmDialog(checked.mapped().id, checked.mapped().type);
    const std::string name = PelkoUtil::getNameInSentence(onlyItemId);
    tell(gameText(textOwned, {name, name}));
}

// --- Windows.

void ExchangeMgr::showAnew(int type) {
    auto* const open = whileOpen(dialog_);
    // A hidden window is not refreshed, nor is an open one for a type that `isKind` turns down.
    if (open && ExchangeConfigData::isKind(type)) open->UpdateUI(type);
}

void ExchangeMgr::ShowExchangeDialog(bool show, int type) {
    if (show) {
        madeOnce(dialog_)->showDialog(type);
    } else if (dialog_) {
        // Hiding a window that was never made does nothing, and doesn't make one either.
        dialog_->show(false);
    }
}

void ExchangeMgr::ShowExchangeConfirmDialog(int id, int type) {
    madeOnce(confirmDialog_)->showDialog(id, type);
}

void ExchangeMgr::SetExchangeDialogSelected(int kind) {
    if (dialog_) dialog_->SetSelectedMenu(kind);
}

ExchangeDialog* ExchangeMgr::getExchangeDialogForGuide() {
    // Returned even while it is hidden, unlike the confirmation below.
    return dialog_;
}
ExchangeConfirmDialog* ExchangeMgr::getExchangeConfirmDialogForGuide() {
    return whileOpen(confirmDialog_);
}
