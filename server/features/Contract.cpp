// The orders of the town's customers.
#include "Classes/funcmodules/ContractModule/Contract.records.h"

#include <algorithm>

#include "server/Attributes.h"
#include "server/Goods.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Warehouse.h"

using namespace PelkoProtocol;
using server::Today;

namespace server::contract {

constexpr int ordersAtOnce = 6;

struct Allowance {
    Daily used, bought;
    int byDiamonds, byHearts;  // rows of TimesLimit
};
constexpr Allowance deliveries{Daily::deliveries, Daily::boughtDeliveries, 3, 17};
constexpr Allowance newOrders{Daily::newOrders, Daily::boughtNewOrders, 4, 18};

uint16_t left(Call& call, const Allowance& allowance) {
    const int free = server::tables().limits.getFreeTimesLimitByType(allowance.byDiamonds);
    const Today today(call);
    return static_cast<uint16_t>(today.left(allowance.used, free + today.times(allowance.bought)));
}
uint16_t buysLeft(Call& call, const Allowance& allowance) {
    const int most = server::tables().limits.getBuyTimesLimitByType(allowance.byDiamonds);
    return static_cast<uint16_t>(Today(call).left(allowance.bought, most));
}

// Whether the player could pay for one more.
bool buy(Call& call, const Allowance& allowance, uint8_t costType) {
    constexpr int withHearts = 2;
    const auto& limits = server::tables().limits;
    if (!buysLeft(call, allowance)) return false;
    const int currency = costType == withHearts ? server::hearts : server::diamonds;
    const int limit = costType == withHearts ? allowance.byHearts : allowance.byDiamonds;
    const int price = limits.getCostByTypeAndTimes(limit, Today(call).times(allowance.bought));
    if (attribute(call.player, currency) < price) return false;
    addToAttribute(call, currency, -price);
    Today(call).count(allowance.bought);
    return true;
}

Contract newOrder(Call& call, std::minstd_rand& chance) {
    constexpr int firstResident = 600001, residents = 11;
    Contract order{.iTitle = firstResident + static_cast<int>(chance() % residents)};
    const int kinds = 1 + static_cast<int>(chance() % 3);
    int worth = 0;
    for (int i = 0; i < kinds; ++i) {
        const Item item = server::someGoods(call, chance);
        const std::span wanted(order.astItem, order.bNumber);
        if (std::ranges::count(wanted, item.iItemID, &Item::iItemID)) continue;
        order.astItem[order.bNumber++] = item;
        worth += item.iItemNumber * server::tables().materials.getMaterialConfigByID(item.iItemID)->dwSellPrice;
    }
    order.iGold = worth * 3 / 2;
    order.iExp = 2 + worth / 40;
    order.bStarLevel = static_cast<uint8_t>(std::clamp(1 + worth / 120, 1, 5));
    return order;
}

// Anybody's first look at them brings the first ones.
ContractList& ordersOf(Call& call) {
    auto& orders = call.player.state<ContractList>();
    std::minstd_rand chance(call.now);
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
    if (wish.bIsBuy ? !buy(call, newOrders, wish.bCostType) : !left(call, newOrders)) {
        response.wResult = refused;
        return;
    }
    Today(call).count(newOrders.used);
    call.player.state<ContractList>().bNumber = 0;
    response.stResponseParam.stRefreshContract.stContractList = ordersOf(call);
}

void finish(Call& call, const Contract_Request& request, Contract_Response& response) {
    const int index = request.stRequestParam.stFinishedContractReq.bIndex;
    ContractList& orders = ordersOf(call);
    Warehouse warehouse(call);
    const bool exists = index < orders.bNumber;
    const Contract order = exists ? orders.astContract[index] : Contract{};
    const std::span wanted(order.astItem, order.bNumber);
    const bool isThere = std::ranges::all_of(
        wanted, [&](const Item& item) { return warehouse.count(item.iItemID) >= item.iItemNumber; });
    if (!exists || !isThere || !left(call, deliveries)) {
        response.wResult = refused;
        return;
    }
    for (const Item& item : wanted) warehouse.add(item.iItemID, -item.iItemNumber);
    Today(call).count(deliveries.used);
    std::minstd_rand chance(call.now + static_cast<uint32_t>(Today(call).times(deliveries.used)));
    orders.astContract[index] = newOrder(call, chance);
    FinishedContractRsp& finished = response.stResponseParam.stFinishedContract;
    finished = {.bIndex = static_cast<uint8_t>(index),
                .stContract = orders.astContract[index],
                .wFinishRemainTimes = left(call, deliveries),
                .wFinishBuyRemainTimes = buysLeft(call, deliveries)};
    // Who orders much now and then adds a little from the own garden.
    if (order.bStarLevel > 2 && chance() % 3 == 0) {
        finished.stExtraItem = {.iItemID = wanted.front().iItemID, .iItemNumber = 1};
        warehouse.add(finished.stExtraItem.iItemID, 1);
    }
    warehouse.tellChanges();
    addToAttribute(call, server::gold, order.iGold);
    addToAttribute(call, server::experience, order.iExp);
    didWork(call, QuestWork::deliverOrder);
}

void buyFinish(Call& call, const Contract_Request& request, Contract_Response& response) {
    const BuyContractFinishReq& wish = request.stRequestParam.stBuyContractFinishReq;
    if (!buy(call, deliveries, wish.bCostType)) {
        response.wResult = refused;
        return;
    }
    response.stResponseParam.stBuyContractFinishRsp = {.wFinishRemainTimes = left(call, deliveries),
                                                       .wFinishBuyRemainTimes = buysLeft(call, deliveries),
                                                       .iIndex = wish.iIndex};
}

const Answer answers[] = {{CONTRACT_FETCH, fetch},
                          {CONTRACT_REFRESH, refresh},
                          {CONTRACT_FINISH, finish},
                          {CONTRACT_BUY_FINISH, buyFinish}};

}  // namespace server::contract

Item server::someGoods(Call& call, std::minstd_rand& chance) {
    constexpr int goods[] = {211001, 212001, 211002, 213001, 211003, 213002, 211004, 212002, 213003, 213004,
                             211005, 212003, 211006, 213005, 211007, 213007, 212004, 211008, 213006, 211009};
    const int known = std::clamp(4 + attribute(call.player, level), 4, static_cast<int>(std::size(goods)));
    const int place = static_cast<int>(chance() % static_cast<unsigned>(known));
    return {.iItemID = goods[place], .iItemNumber = 1 + static_cast<int>(chance() % 6)};
}
