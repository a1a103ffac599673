// The orders of the town's customers.
#include "Classes/funcmodules/ContractModule/Contract.records.h"
#include "data/DailyLimits.h"

#include <algorithm>

#include "server/Attributes.h"
#include "server/Goods.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"
#include "server/Warehouse.h"

using namespace PelkoProtocol;
using server::Today;

namespace server::contract {

// Makes up the customers' orders, takes the ordered goods out of the warehouse and gives gold and
// experience in return. Fetching, refreshing and delivering all go through ordersOf, which fills
// the stored ContractList up to six and renews its daily numbers before anything else happens to
// it. Two Allowance constants let the same counting and buying code serve both deliveries and new
// orders, while the counts themselves are kept through Today. The goods in an order come from
// someGoods, which picks among what goodsOf finds the town able to produce.
constexpr int ordersAtOnce = 6;

// Ties the two daily counters of one limited action to its rows in the limits table. The
// byDiamonds row also gives the free number and the most that can be bought, whichever currency is
// used; byHearts only serves to look up a price.
struct Allowance {
    Daily used, bought;
    int byDiamonds, byHearts;
};
constexpr Allowance deliveries{Daily::deliveries, Daily::boughtDeliveries, dailyLimits::deliveries,
                               dailyLimits::deliveriesForHearts};
constexpr Allowance newOrders{Daily::newOrders, Daily::boughtNewOrders, dailyLimits::newOrders,
                              dailyLimits::newOrdersForHearts};

// The day's bound is the free number plus what was bought today, so a purchase raises the bound
// and leaves the used count alone: 5 free and 2 bought make a bound of 7.
uint16_t left(Call& call, const Allowance& allowance) {
    const int free = server::tables().limits.getFreeTimesLimitByType(allowance.byDiamonds);
    const Today today(call);
    return static_cast<uint16_t>(today.left(allowance.used, free + today.times(allowance.bought)));
}
uint16_t buysLeft(Call& call, const Allowance& allowance) {
    const int most = server::tables().limits.getBuyTimesLimitByType(allowance.byDiamonds);
    return static_cast<uint16_t>(Today(call).left(allowance.bought, most));
}

// Buys one more of something that the player can have only a few times a day. Returns 0, or the reason why not.
uint16_t buy(Call& call, const Allowance& allowance, uint8_t costType) {
    constexpr int withHearts = 2;
    const auto& limits = server::tables().limits;
    // Comes before the payment, so that nothing is charged once the day's purchases are used up.
    if (!buysLeft(call, allowance)) return noMoreToday;
    const int currency = costType == withHearts ? server::hearts : server::diamonds;
    const int limit = costType == withHearts ? allowance.byHearts : allowance.byDiamonds;
    // The price depends on how many were bought earlier today; the first purchase asks for the
    // price at 0.
    const int price = limits.getCostByTypeAndTimes(limit, Today(call).times(allowance.bought));
    if (const uint16_t result = pay(call, currency, price)) return result;
    // Counted only after pay returned 0, so a failed payment changes neither the next price nor
    // the bound.
    Today(call).count(allowance.bought);
    return 0;
}

Contract newOrder(Call& call, std::mt19937& chance) {
    constexpr int firstResident = 600001, residents = 12;
    const auto& orders = call.player.state<ContractList>();
    Contract order;
    do {
        // Drawn again while this resident already has an order in the list. The loop can only end
        // if someone is free, so ordersAtOnce has to stay below the number of residents.
        order.iTitle = firstResident + static_cast<int>(chance() % residents);
    } while (std::ranges::count(std::span(orders.astContract, orders.bNumber), order.iTitle, &Contract::iTitle));
    const int kinds = 1 + static_cast<int>(chance() % 3);
    int worth = 0;
    for (int i = 0; i < kinds; ++i) {
        const Item item = server::someGoods(call, chance);
        const std::span wanted(order.astItem, order.bNumber);
        // A repeated kind is dropped, not added up, so three draws may leave fewer entries, but at
        // least the first. Delivering relies on both: it checks each entry against the warehouse
        // separately, and it takes the front one for a bonus.
        if (std::ranges::count(wanted, item.iItemID, &Item::iItemID)) continue;
        order.astItem[order.bNumber++] = item;
        worth += item.iItemNumber * server::tables().materials.getMaterialConfigByID(item.iItemID)->dwSellPrice;
    }
    // Whole-number arithmetic throughout: goods worth 250 bring 375 gold, 2 + 6 experience besides
    // the level's share, and 1 + 2 = 3 stars. Five stars are reached at a worth of 480.
    order.iGold = worth * 3 / 2;
    // What a level takes grows faster than what goods are worth.
    const auto* const level = server::tables().levels.getConfigByLevel(attribute(call.player, server::level));
    order.iExp = 2 + worth / 40 + (level ? level->iExp / 200 : 0);
    order.bStarLevel = static_cast<uint8_t>(std::clamp(1 + worth / 120, 1, 5));
    return order;
}

// The player's orders, filled up when there are too few, as at his first look.
ContractList& ordersOf(Call& call) {
    auto& orders = call.player.state<ContractList>();
    // One generator serves the whole filling, so the orders differ. In the loop, the right side of
    // the assignment is evaluated first, so newOrder still sees the old bNumber and doesn't look
    // at the slot about to be filled.
    std::mt19937 chance(call.now);
    while (orders.bNumber < ordersAtOnce) orders.astContract[orders.bNumber++] = newOrder(call, chance);
    orders.wRefreshRemainTimes = left(call, newOrders);
    orders.wRefreshBuyRemainTimes = buysLeft(call, newOrders);
    orders.wFinishRemainTimes = left(call, deliveries);
    orders.wFinishBuyRemainTimes = buysLeft(call, deliveries);
    return orders;
}

void fetch(Call& call, const Contract_Request&, Contract_Response& response) {
    response.stResponseParam.stFetchContract.stContractList = ordersOf(call);
}

void refresh(Call& call, const Contract_Request& request, Contract_Response& response) {
    const RefreshContractReq& wish = request.stRequestParam.stRefreshContractReq;
    // A purchase raises the bound by one and the count further down uses that one up, so a bought
    // refresh leaves the remaining number as it was.
    if (wish.bIsBuy) {
        response.wResult = buy(call, newOrders, wish.bCostType);
    } else if (!left(call, newOrders)) {
        response.wResult = noMoreToday;
    }
    if (response.wResult) return;
    // Counted before ordersOf runs, so that the numbers sent back already include this refresh.
    Today(call).count(newOrders.used);
    call.player.state<ContractList>().bNumber = 0;
    response.stResponseParam.stRefreshContract.stContractList = ordersOf(call);
}

void finish(Call& call, const Contract_Request& request, Contract_Response& response) {
    const int index = request.stRequestParam.stFinishedContractReq.bIndex;
    ContractList& orders = ordersOf(call);
    Warehouse warehouse(call);
    const bool exists = index < orders.bNumber;
    // A copy, because the slot gets a new order below while the rewards and `wanted` still need
    // the delivered one. A wrong index gives an empty order, for which all_of is true, hence the
    // separate test of `exists`.
    const Contract order = exists ? orders.astContract[index] : Contract{};
    const std::span wanted(order.astItem, order.bNumber);
    const bool isThere = std::ranges::all_of(
        wanted, [&](const Item& item) { return warehouse.count(item.iItemID) >= item.iItemNumber; });
    if (!exists || !isThere) {
        response.wResult = refused;
    } else if (!left(call, deliveries)) {
        response.wResult = noMoreToday;
    }
    if (response.wResult) return;
    for (const Item& item : wanted) warehouse.add(item.iItemID, -item.iItemNumber);
    Today(call).count(deliveries.used);
    // The delivery count is part of the seed, so two deliveries at the same moment don't draw the
    // same order.
    std::mt19937 chance(call.now + static_cast<uint32_t>(Today(call).times(deliveries.used)));
    // The delivered order is still in its slot while newOrder looks for a free resident, so the
    // next customer is someone else.
    orders.astContract[index] = newOrder(call, chance);
    FinishedContractRsp& finished = response.stResponseParam.stFinishedContract;
    finished = {.bIndex = static_cast<uint8_t>(index),
                .stContract = orders.astContract[index],
                .wFinishRemainTimes = left(call, deliveries),
                .wFinishBuyRemainTimes = buysLeft(call, deliveries)};
    // For large orders, customers sometimes add a hammer, and for middling ones a piece of what they ordered.
    constexpr int hammer = 12;
    // Four or five stars without a hammer go on to the next branch and draw again, so they bring a
    // hammer in 1 of 3 cases and a piece of the goods in 2 of 9.
    if (order.bStarLevel > 3 && chance() % 3 == 0) {
        finished.stExtraItem = {.iItemID = hammer, .iItemNumber = 1};
        give(call, hammer, 1);
    } else if (order.bStarLevel > 2 && chance() % 3 == 0) {
        finished.stExtraItem = {.iItemID = wanted.front().iItemID, .iItemNumber = 1};
        warehouse.add(finished.stExtraItem.iItemID, 1);
    }
    warehouse.tellChanges();
    give(call, server::gold, order.iGold);
    give(call, server::experience, order.iExp);
    didWork(call, QuestWork::deliverOrder);
}

void buyFinish(Call& call, const Contract_Request& request, Contract_Response& response) {
    const BuyContractFinishReq& wish = request.stRequestParam.stBuyContractFinishReq;
    // This only raises today's bound. No order is delivered here, and iIndex goes back as it came.
    response.wResult = buy(call, deliveries, wish.bCostType);
    if (response.wResult) return;
    response.stResponseParam.stBuyContractFinishRsp = {.wFinishRemainTimes = left(call, deliveries),
                                                       .wFinishBuyRemainTimes = buysLeft(call, deliveries),
                                                       .iIndex = wish.iIndex};
}

const Answer answers[] = {{CONTRACT_FETCH, fetch},
                          {CONTRACT_REFRESH, refresh},
                          {CONTRACT_FINISH, finish},
                          {CONTRACT_BUY_FINISH, buyFinish}};

}  // namespace server::contract

namespace {

// What the player's town can produce by now: crops that he may sow, and what his trees and workshops give. The
// simple ones come first.
std::vector<const tagMaterial_Client*> goodsOf(server::Call& call) {
    // Crop ids have to follow one another without a gap, since the loop stops at the first id that
    // has no row.
    constexpr uint32_t firstCrop = 520001;
    std::vector<const tagMaterial_Client*> goods;
    const auto add = [&goods](const tagBuilding_Client& row) {
        const auto* const material =
            row.bOutputNum ? server::tables().materials.getMaterialConfigByID(row.astOutput[0].dwItemID) : nullptr;
        // Rows are compared by address, which works because they come from the same table. Two
        // workshops with the same product thus add it once.
        if (material && material->dwSellPrice > 0 && !std::ranges::count(goods, material))
            goods.push_back(material);
    };
    for (uint32_t id = firstCrop; const tagBuilding_Client* const crop = server::buildingRow(id); ++id) {
        if (crop->bNeedLevel <= attribute(call.player, server::level)) add(*crop);
    }
    server::Town town(call);
    for (const OneBuildingInfo& building : town.buildings()) {
        const tagBuilding_Client* const row = server::buildingRow(building.dwID);
        if (row && (row->bMainClass == BUILDING_PRODUCTION || row->bMainClass == BUILDING_FRUIT_TREE)) add(*row);
    }
    // someGoods relies on this order, cheapest first. Being stable, the sort keeps crops ahead of
    // other goods at the same price.
    std::ranges::stable_sort(goods, {}, &tagMaterial_Client::dwSellPrice);
    return goods;
}

}  // namespace

Item server::someGoods(Call& call, std::mt19937& chance) {
    constexpr int dear = 500, mostOfDear = 3;
    const auto goods = goodsOf(call);
    const auto count = static_cast<unsigned>(goods.size());
    // The smaller of two draws favours the front of the list, thus cheap goods: among 10, the
    // first is taken in 19 of 100 cases and the last in 1.
    const tagMaterial_Client& material = *goods[std::min(chance() % count, chance() % count)];
    // At level 20 this is 6 + 4 = 10, so 1 to 10 pieces are asked for. Above a price of 500,
    // larger draws are cut down to 3.
    const int most = 6 + attribute(call.player, level) / 5;
    const int number = 1 + static_cast<int>(chance() % static_cast<unsigned>(most));
    return {.iItemID = material.dwID,
            .iItemNumber = material.dwSellPrice > dear ? std::min(number, mostOfDear) : number};
}
