/*
 * Keeps for each shop type how often the player has taken its offers, and builds the sorted list
 * of offers from those counts and the config table. An answer from the server has to reach
 * fetched() first: until then list() is empty and exchanged() changes nothing. The offers that the
 * player has looked at are kept apart from this, as text in the device's settings under a key made
 * from the account.
 */
#include "Classes/funcmodules/ExchangeModule/ExchangeOffers.h"

#include <algorithm>
#include <span>
#include <sstream>
#include <tuple>

#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"

namespace {

int64_t seconds() {
    return engine::Clock::steady() / 1000;
}

std::string settingsKey() {
    return DataManager::getInstance()->openId + "exchangesee";
}

}  // namespace

void ExchangeOffers::fetched(const PelkoProtocol::SailExchangedTimesRsp& times) {
    if (times.bExchangeType >= shops_.size()) return;
    Shop& shop = shops_[times.bExchangeType];
    // A new Shop drops the old counts, so an offer missing from the answer counts as not taken.
    // With a server time of 1000000 and seconds() at 400, lead is 999600; once seconds() is 460,
    // list() takes the time to be 1000060.
    shop = {.lead = times.dwServerTimestamp - seconds()};
    for (const auto& one : std::span(times.astExchangedInfo, times.wNumber))
        shop.times[static_cast<int>(one.dwExchangedID)] = one.wExchangedTimes;
}

void ExchangeOffers::exchanged(int id, int type, int times) {
    if (areKnown(type)) shops_[static_cast<size_t>(type)].times[id] = times;
}

void ExchangeOffers::clear() {
    shops_ = {};
}

bool ExchangeOffers::areKnown(int type) const {
    // The range check comes first because the index depends on it. A lead of 0 still counts as
    // known, since only its presence is tested.
    return type >= 0 && static_cast<size_t>(type) < shops_.size() && shops_[static_cast<size_t>(type)].lead;
}

int ExchangeOffers::timesOf(int id, int type) const {
    if (!areKnown(type)) return 0;
    const auto& times = shops_[static_cast<size_t>(type)].times;
    const auto found = times.find(id);
    return found == times.end() ? 0 : found->second;
}

ExchangeData ExchangeOffers::dataOf(const tagSailExchange_Client& offer, int type) const {
    const int exchanged = timesOf(offer.dwID, type);
    return {.id = offer.dwID,
            .kind = offer.bKind,
            .exchanged = exchanged,
            .isAvailable = !offer.dwLimit || exchanged < offer.dwLimit,
            .isNew = offer.dwNew && !exchange()->IsSee(offer.dwID, type),
            .sort = offer.dwSort};
}

std::vector<ExchangeData> ExchangeOffers::list(int kind, int type) const {
    std::vector<ExchangeData> offers;
    if (!areKnown(type)) return offers;
    const int64_t now = *shops_[static_cast<size_t>(type)].lead + seconds();
    for (const auto& offer : config<ExchangeConfigData>().GetExchangeConfigs(type)) {
        if (offer.bKind != kind) continue;
        ExchangeData data = dataOf(offer, type);
        if (kind == EXCHANGE_TIMED) {
            if (now <= offer.dwStartTime || now >= offer.dwEndTime) continue;
            data.secondsLeft = static_cast<int>(offer.dwEndTime - now);
        }
        offers.push_back(data);
    }
    // false sorts before true, hence the negations. Offers with equal keys keep the order of the
    // config table.
    std::ranges::stable_sort(offers, {}, [](const ExchangeData& offer) {
        return std::tuple(!offer.isAvailable, !offer.isNew, offer.sort);
    });
    return offers;
}

// --- What the player has looked at.

std::vector<SeenOffers::Offer>& SeenOffers::offers() {
    if (offers_) return *offers_;
    // An empty list is put in place even if nothing was kept, so the settings are read once until
    // forget().
    offers_.emplace();
    std::istringstream kept(engine::Settings::get().getString(settingsKey()));
    for (Offer offer; kept >> offer.first >> offer.second;) offers_->push_back(offer);
    return *offers_;
}

bool SeenOffers::has(int id, int type) {
    return std::ranges::count(offers(), Offer(type, id));
}

bool SeenOffers::add(int id, int type) {
    if (has(id, type)) return false;
    offers().emplace_back(type, id);
    std::ranges::sort(offers());
    // The list is written as pairs of type and id, which offers() reads back: adding id 7 of type
    // 1 to "0 12 " gives "0 12 1 7 ".
    std::string kept;
    for (const auto& [ofType, offer] : offers())
        kept += std::to_string(ofType) + " " + std::to_string(offer) + " ";
    engine::Settings::get().setString(settingsKey(), kept);
    return true;
}
