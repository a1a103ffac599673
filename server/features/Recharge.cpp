// The diamond shop, and what its payments bring.
#include "Classes/funcmodules/RechargeModule/Recharge.records.h"

#include <algorithm>
#include <cstdio>

#include "server/Attributes.h"
#include "server/Payments.h"
#include "server/Payments.records.h"
#include "server/Quests.h"
#include "server/Today.h"

using namespace PelkoProtocol;
using server::Call;

namespace server::recharge {

constexpr uint32_t cardDays = 30;
constexpr int cardDiamondsADay = 10;

// It takes no real money, so a day brings only so many. A small offer leaves the rest for the next ones.
constexpr int diamondsADay = 20;

// What the player reads when the offer that he took had to bring fewer than it says.
constexpr uint16_t wereTheLast = 8701;

// The payment service names an offer by its number of diamonds.
constexpr struct {
    int diamonds;
    uint8_t product = 0;
} offers[] = {{5}, {8}, {11}, {14}, {17}, {20}, {30, RECHARGE_MONTH_CARD}};

void fetchOffers(Call&, const FetchCfg_Request&, FetchCfg_Response& response) {
    FetchRechargeCfg_Response& shop = response.stResponseParam.stFetchRechargeCfg_Response;
    for (const auto& offer : offers) {
        RechargeCfgInfo& info = shop.astRechargeCfgInfo[shop.bNumber++];
        info = {.iDiamond = offer.diamonds, .iProductDiamond = offer.diamonds, .bProductType = offer.product};
        std::snprintf(info.szProductID, sizeof info.szProductID, "diamonds%d", offer.diamonds);
        std::snprintf(info.szProductName, sizeof info.szProductName, "%d diamonds", offer.diamonds);
    }
}

const Answer answers[] = {{FETCH_CFG_RECHARGE, fetchOffers}};

}  // namespace server::recharge

bool server::sellDiamonds(Call& call, int diamonds) {
    const auto offer = std::ranges::find(recharge::offers, diamonds ? diamonds : recharge::offers[0].diamonds,
                                         [](auto& each) { return each.diamonds; });
    if (offer == std::end(recharge::offers)) return false;
    Today today(call);
    const bool isCard = offer->product == RECHARGE_MONTH_CARD;  // it takes the rest of the day
    const int left = today.left(Daily::diamondOffers, recharge::diamondsADay);
    const int brought = isCard ? offer->diamonds : std::min(offer->diamonds, left);
    const auto tell = [&call](uint16_t result) {
        call.tell(FetchCfg_Response{.wResult = result, .bCommand = FETCH_CFG_RECHARGE});
    };
    if (left < 1) {
        tell(noMoreToday);
        return false;
    }
    if (brought < offer->diamonds) tell(recharge::wereTheLast);
    today.count(Daily::diamondOffers, std::min(brought, left));
    if (isCard) {
        uint32_t& end = call.player.state<PaymentState>().dwMonthCardEnd;
        end = std::max(end, call.now) + recharge::cardDays * secondsADay;
    }
    give(call, server::diamonds, brought);
    give(call, everPaid, brought);
    movedDiamonds(call, DiamondsWay::bought, brought);
    return true;
}

int server::monthCardDays(Call& call) {
    // The day on which it ends brings nothing any more, whatever the hour: the one on which it was bought did.
    const uint32_t end = call.player.state<PaymentState>().dwMonthCardEnd / secondsADay;
    if (end <= dayOf(call)) return 0;
    Today today(call);
    if (today.left(Daily::monthCard, 1)) {
        today.count(Daily::monthCard);
        give(call, diamonds, recharge::cardDiamondsADay);
    }
    return static_cast<int>(end - dayOf(call));
}
