// The business market: its traders bring new offers every hour.
#include <algorithm>

#include "data/ParameterNumbers.h"
#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/Goods.h"
#include "server/Market.records.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Waits.h"
#include "server/Warehouse.h"

using namespace PelkoProtocol;
using server::Today;

namespace server::market {

constexpr int firstGrids = 4, secondsOfOffers = 3600;
constexpr uint8_t forGold = 1;
constexpr int worthADiamond = 50;                            // gold; what is cheaper is for gold only
constexpr uint16_t cantGrow = 36004, allHaveHelped = 36005;  // numbers of refusals

MarketGrid newOffer(Call& call, std::mt19937& chance) {
    const Item goods = server::someGoods(call, chance);
    const auto* material = server::tables().materials.getMaterialConfigByID(goods.iItemID);
    // About two offers in three are for gold, and goods below 50 gold always are. Something worth
    // 40 never costs diamonds; something worth 80 does in about one case of three.
    const bool isForGold = chance() % 3 != 0 || material->iSupplyPrice < worthADiamond;
    return {.chType = isForGold ? forGold : uint8_t{0},
            .iItemId = goods.iItemID,
            .iCount = goods.iItemNumber,
            .iPrice = isForGold ? material->iSupplyPrice : material->dwDiamondPrice};
}

void bringOffers(Call& call, MarketState& state) {
    std::mt19937 chance(call.now);
    BusinessMarket& market = state.stMarket;
    // A market without places starts with four, while one that has been enlarged keeps its size.
    market.nNumber = std::max<int16_t>(market.nNumber, firstGrids);
    // Every place gets a new offer, including those that were sold empty.
    std::generate_n(market.astGridList, market.nNumber, [&] { return newOffer(call, chance); });
    // However much the waiting time is shortened, the offers stay for at least a minute.
    state.dwChangesAt = call.now + static_cast<uint32_t>(std::max(server::shortened(secondsOfOffers), 60));
}

// The requests reach the market through this function. There is no timer: offers that are due are
// replaced when somebody next looks.
MarketState& marketOf(Call& call) {
    auto& state = call.player.state<MarketState>();
    if (call.now >= state.dwChangesAt) bringOffers(call, state);
    // The renewal above must come first. It puts dwChangesAt after the present time, so this
    // unsigned difference can't wrap around.
    state.stMarket.iRestSecs = state.dwChangesAt - call.now;
    state.stMarket.nRefreshedTimes = static_cast<int16_t>(Today(call).times(Daily::marketRefreshes));
    return state;
}

void fetch(Call& call, const Business_Market_Request&, Business_Market_Response& response) {
    response.stResponseParam.stMarketInfo = marketOf(call).stMarket;
}

void refresh(Call& call, const Business_Market_Request&, Business_Market_Response& response) {
    const int times = marketOf(call).stMarket.nRefreshedTimes;
    // The price rises or falls by the row of the coming refresh: after 2 refreshes today, row 3
    // applies.
    const auto* price = server::tables().marketRefreshes.getRefreshMarketCfgByID(times + 1);
    if (times >= server::tables().parameters.getParaConfigByID(parameters::marketRefreshes) || !price) {
        response.wResult = noMoreToday;
    } else {
        response.wResult = pay(call, server::diamonds, price->iPrice);
    }
    if (response.wResult) return;
    // Counting comes before the last call of marketOf, which copies the day's count and the new
    // remaining time into the answer.
    Today(call).count(Daily::marketRefreshes);
    bringOffers(call, marketOf(call));
    response.stResponseParam.stRefreshMarketInfo = marketOf(call).stMarket;
}

// One friend helps to open a place. False when all friends have helped already.
bool friendHelps(Call& call, MarketState& state) {
    // The number of friends is the ceiling for all places opened this way: with 3 friends, the
    // fourth request fails.
    if (state.bOpenedByFriends >= server::friendCount(call)) return false;
    ++state.bOpenedByFriends;
    return true;
}

void open(Call& call, const Business_Market_Request& request, Business_Market_Response& response) {
    MarketState& state = marketOf(call);
    BusinessMarket& market = state.stMarket;
    // The row is chosen by the present number of places, so going from 4 to 5 costs what row 4
    // says.
    const auto* price = server::tables().marketGrids.getMarketGridCfgByID(market.nNumber);
    const bool hasRoom =
        price && market.nNumber < server::tables().parameters.getParaConfigByID(parameters::marketPlaces);
    // Room is checked first, because friendHelps uses up a friend's help at once.
    if (!hasRoom) {
        response.wResult = cantGrow;
    } else if (!request.stRequestParam.bOpen) {
        response.wResult = friendHelps(call, state) ? 0 : allHaveHelped;
    } else {
        response.wResult = pay(call, server::diamonds, price->dwDiamond);
    }
    if (response.wResult) return;
    std::mt19937 chance(call.now);
    const MarketGrid grid = newOffer(call, chance);
    // The old number of places is the index of the new one: with 4 places the answer names index
    // 4, and only afterwards does the number become 5.
    response.stResponseParam.stOpenResult = {.iGridIndex = market.nNumber,
                                             .chType = grid.chType,
                                             .iItemId = grid.iItemId,
                                             .iCount = grid.iCount,
                                             .iPrice = grid.iPrice};
    market.astGridList[market.nNumber++] = grid;
}

void buy(Call& call, const Business_Market_Request& request, Business_Market_Response& response) {
    const BuyMarketGrid& wish = request.stRequestParam.stBuyGrid;
    BusinessMarket& market = marketOf(call).stMarket;
    const bool exists = wish.iGridIndex >= 0 && wish.iGridIndex < market.nNumber;
    // An index outside the market gives an empty grid, whose count of 0 is refused below.
    const MarketGrid grid = exists ? market.astGridList[wish.iGridIndex] : MarketGrid{};
    Warehouse warehouse(call);
    const int currency = grid.chType == forGold ? server::gold : server::diamonds;
    // The player names the goods and the count as seen. If the offers have changed since then,
    // they no longer match and nothing is bought by mistake.
    if (!grid.iCount || grid.iItemId != wish.iItemId || grid.iCount != wish.iCount) {
        response.wResult = refused;
    } else if (warehouse.room() < grid.iCount) {
        // Room is checked before paying, so a full warehouse costs nothing.
        response.wResult = warehouseIsFull;
    } else {
        // The product is formed in 64 bits, as count times price might not fit into an int.
        response.wResult = pay(call, currency, int64_t{grid.iCount} * grid.iPrice);
    }
    if (response.wResult) return;
    warehouse.add(grid.iItemId, grid.iCount);
    warehouse.tellChanges();
    // The place stays, but its count becomes 0, so the same offer can't be bought twice. New goods
    // come with the next renewal.
    market.astGridList[wish.iGridIndex] = {.chType = grid.chType};
}

const Answer answers[] = {{BUSINESS_MARKET_FETCH, fetch},
                          {BUSINESS_MARKET_OPEN, open},
                          {BUSINESS_MARKET_REFRESH, refresh},
                          {BUSINESS_MARKET_BUY, buy}};

}  // namespace server::market
