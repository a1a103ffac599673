// What malls sell: goods from the shop to the store, from there onto the shelves, and shelves that hold more.
#include <algorithm>
#include <utility>

#include "data/ParameterNumbers.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Mall.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Waits.h"

using namespace PelkoProtocol;
using server::Malls;

namespace server::mallGoods {

constexpr int clocks = 17;  // the id of an attribute

int parameter(int number) {
    return std::max(1, server::tables().parameters.getParaConfigByID(number));
}

int classOf(int goodsId) {
    const auto* goods = server::tables().malls.GetGoodsConfigByID(goodsId);
    return goods ? goods->dwShelfType : 0;
}
int classOf(const MallShelf& shelf) {
    return server::tables().malls.GetItemConfigByID(shelf.iID)->bSubType;
}
int roomOn(const MallShelf& shelf) {
    return std::max(0, Malls::limits(shelf).capacity - shelf.wGoodsNumber);
}

}  // namespace server::mallGoods

mall::ShelfLimits Malls::limits(const MallShelf& shelf) {
    return mall::shelfLimits(server::tables().malls.GetItemLevelConfigByKey(shelf.iID, shelf.bLevel),
                             server::tables().malls.GetItemConfigByID(shelf.iSkinID));
}

// --- The store.

int Malls::goodsInStore(int goodsId) const {
    const std::span store(state_.stGoods.astItem, state_.stGoods.wNumber);
    const auto found = std::ranges::find(store, goodsId, &Item::iItemID);
    return found == store.end() ? 0 : found->iItemNumber;
}

void Malls::addGoods(int goodsId, int count) {
    MallStorageList& store = state_.stGoods;
    if (!count || !server::tables().malls.GetGoodsConfigByID(goodsId)) return;
    Item* item = std::ranges::find(store.astItem, store.astItem + store.wNumber, goodsId, &Item::iItemID);
    if (item == store.astItem + store.wNumber) {
        if (store.wNumber == std::size(store.astItem)) return;
        ++store.wNumber;
        *item = {.iItemID = goodsId, .iItemNumber = 0};
    }
    item->iItemNumber += count;
    changedGoods_.insert(goodsId);
}

void Malls::tellGoods() {
    if (changedGoods_.empty()) return;
    MallStorage_Notify told;
    for (const int goodsId : changedGoods_)
        told.astItem[told.wNumber++] = {.iItemID = goodsId, .iItemNumber = goodsInStore(goodsId)};
    changedGoods_.clear();
    call_.tell(told);

    MallStorageList& store = state_.stGoods;
    Item* const rest = std::remove_if(store.astItem, store.astItem + store.wNumber,
                                      [](const Item& item) { return item.iItemNumber <= 0; });
    store.wNumber = static_cast<uint16_t>(rest - store.astItem);
}

// Fills the shelves from the store. Each shelf first gets more of the goods that it holds. When these run out, the
// dearest goods of the shelf's class fill the rest.
void Malls::restock(Mall& mall) {
    const auto fill = [this](MallShelf& shelf, int goodsId) {
        const int count = std::min(mallGoods::roomOn(shelf), goodsInStore(goodsId));
        if (!count) return;
        addGoods(goodsId, -count);
        shelf.iGoodsID = goodsId;
        shelf.wGoodsNumber = static_cast<uint16_t>(shelf.wGoodsNumber + count);
    };
    std::vector<int> store;
    for (const Item& item : std::span(state_.stGoods.astItem, state_.stGoods.wNumber))
        store.push_back(item.iItemID);
    std::ranges::sort(store, std::greater(),
                      [](int id) { return server::tables().malls.GetGoodsConfigByID(id)->dwValue; });
    for (MallShelf& shelf : shelves(mall)) {
        if (shelf.iGoodsID) fill(shelf, shelf.iGoodsID);
        for (const int goodsId : store) {
            if (mallGoods::classOf(goodsId) != mallGoods::classOf(shelf)) continue;
            // A shelf holds one kind of goods. What is left of another kind makes room for a larger number.
            if (mallGoods::roomOn(shelf) && goodsId != shelf.iGoodsID &&
                goodsInStore(goodsId) > shelf.wGoodsNumber)
                addGoods(shelf.iGoodsID, std::exchange(shelf.wGoodsNumber, uint16_t{0}));
            if (!shelf.wGoodsNumber) fill(shelf, goodsId);
        }
    }
}

bool server::hasFullMall(Call& call) {
    MallState& state = Malls(call).state();
    return std::ranges::any_of(std::span(state.astMall, state.bNumber), [](Mall& mall) {
        const auto shelves = Malls::shelves(mall);
        return !shelves.empty() && std::ranges::none_of(shelves, mallGoods::roomOn);
    });
}

namespace server::mallGoods {

void listShelves(Mall& mall, AutoGoodsRsp& told) {
    told.bMallID = mall.stMallOneBaseInfo.bMallID;
    ChangeShelfInfo& list = told.stChangeShelfInfo;
    for (const MallShelf& shelf : Malls::shelves(mall)) {
        list.astMallSimpleShelf[list.wNumber++] = {
            .wSeq = shelf.wSeq, .iGoodsID = shelf.iGoodsID, .wGoodsNumber = shelf.wGoodsNumber};
    }
}

}  // namespace server::mallGoods

void Malls::tellShelves(Mall& mall) {
    tellMall(call_, MALL_RESTOCK, [&](auto& param) { mallGoods::listShelves(mall, param.stAutoGoodsRsp); });
}

namespace server::mallGoods {

void store(Call& call, const Mall_Request&, Mall_Response& response) {
    response.stParam.stFetchMallStorageRsp.stMallStorageList = Malls(call).state().stGoods;
}

int goodsOn(Mall& mall) {
    int goods = 0;
    for (const MallShelf& shelf : Malls::shelves(mall)) goods += shelf.wGoodsNumber;
    return goods;
}

bool isInStore(Malls& malls, int goodsClass) {
    const MallStorageList& store = malls.state().stGoods;
    return std::ranges::any_of(std::span(store.astItem, store.wNumber),
                               [=](const Item& item) { return classOf(item.iItemID) == goodsClass; });
}

// Whether a shelf isn't even half full though some goods lie in store: they are of another kind, and fewer than it
// still holds. "Restock" buys the finest kind, so fuller shelves are often beside some, and get them later.
bool wantsItsOwnKind(Malls& malls, Mall& mall) {
    return std::ranges::any_of(Malls::shelves(mall), [&](const MallShelf& shelf) {
        return roomOn(shelf) > shelf.wGoodsNumber && isInStore(malls, classOf(shelf));
    });
}

bool lacksGoods(Malls& malls, Mall& mall) {
    return std::ranges::any_of(Malls::shelves(mall), [&](const MallShelf& shelf) {
        return roomOn(shelf) && !isInStore(malls, classOf(shelf));
    });
}

// Fills the shelves with what is in store. The answer leads to the shop only for a shelf that wants its own kind:
// of all else the game has already told the player that it was missing.
void restock(Call& call, const Mall_Request& request, Mall_Response& response) {
    Malls malls(call);
    Mall* mall = malls.find(request.stParam.bAutoGoodsReq);
    if (!mall) {
        response.iResult = refused;
        return;
    }
    const int before = goodsOn(*mall);
    malls.restock(*mall);
    malls.tellGoods();
    listShelves(*mall, response.stParam.stAutoGoodsRsp);
    const bool wants = wantsItsOwnKind(malls, *mall);
    response.stParam.stAutoGoodsRsp.bFrom = wants;
    if (!wants && goodsOn(*mall) == before && std::ranges::any_of(Malls::shelves(*mall), roomOn)) {
        constexpr int othersFirst = 13811;
        // The game has bought what was missing if he had the gold.
        response.iResult = lacksGoods(malls, *mall) ? int{tooLittleGold} : othersFirst;
        return;
    }
    didWork(call, QuestWork::fillShelves);
}

// --- Buying and selling.

bool hasShelfFor(Malls& malls, int goodsClass) {
    return std::ranges::any_of(std::span(malls.state().astMall, malls.state().bNumber), [=](Mall& mall) {
        return std::ranges::any_of(Malls::shelves(mall),
                                   [=](const MallShelf& shelf) { return classOf(shelf) == goodsClass; });
    });
}

// How many goods of this kind the shelves of the mall that the player is in can still take, beyond those that are
// in store.
int lackOf(Call& call, Malls& malls, int goodsClass) {
    Mall* const mall = malls.find(std::max<int>(call.player.state<EnteredMall>().bMallID, 1));
    int lack = 0;
    for (const MallShelf& shelf : mall ? Malls::shelves(*mall) : std::span<MallShelf>()) {
        if (classOf(shelf) == goodsClass) lack += roomOn(shelf);
    }
    for (const Item& item : std::span(malls.state().stGoods.astItem, malls.state().stGoods.wNumber)) {
        if (classOf(item.iItemID) == goodsClass) lack -= item.iItemNumber;
    }
    return std::max(0, lack);
}

void buy(Call& call, const Mall_Request& request, Mall_Response& response) {
    constexpr int whatIsMissing = 60000, noShelf = 13807;
    const MallMarketBuyReq& wish = request.stParam.stMallMarketBuyReq;
    const auto* offer = server::tables().mallShop.getMallShopCfgByCommodityID(wish.iCommodityID);
    const auto* goods = offer ? server::tables().malls.GetGoodsConfigByID(offer->dwItemID) : nullptr;
    Malls malls(call);
    if (!goods || goods->bNeedMallLevel > malls.state().stShared.bMallLevel) {
        response.iResult = refused;
        return;
    }
    const int unit = parameter(parameters::batchSize);
    int units = (wish.wCommodityNum + unit - 1) / unit;
    if (wish.wCommodityNum == whatIsMissing) {
        const int lacking = (lackOf(call, malls, goods->dwShelfType) + unit - 1) / unit;
        const int purse = attribute(call.player, offer->bMoneyType) / std::max(1, offer->dwPrice);
        units = std::min(lacking, purse);
        // The game asks for several kinds at once, and the ones before may have taken all the gold.
        if (!units) return;
    }
    if (!hasShelfFor(malls, goods->dwShelfType)) {
        response.iResult = noShelf;
        return;
    }
    response.iResult =
        units ? pay(call, offer->bMoneyType, units * offer->dwPrice) : server::tooLittle(offer->bMoneyType);
    if (response.iResult) return;
    malls.addGoods(goods->dwID, units * unit);
    malls.tellGoods();
    response.stParam.stMallMarketBuyRsp = {.iCommodityID = wish.iCommodityID,
                                           .iPayType = offer->bMoneyType,
                                           .wCommodityNum = static_cast<uint16_t>(units * unit)};
    didWork(call, QuestWork::buyMallGoods, static_cast<int>(goods->dwID), units);
}

void sell(Call& call, const Mall_Request& request, Mall_Response& response) {
    const ItemList& wish = request.stParam.stMallSaleToShopReq.stItemList;
    Malls malls(call);
    int gold = 0;
    for (const Item& item : std::span(wish.astItem, wish.wNumber)) {
        const auto* goods = server::tables().malls.GetGoodsConfigByID(item.iItemID);
        const int count = std::clamp(item.iItemNumber, 0, malls.goodsInStore(item.iItemID));
        if (!goods) continue;
        malls.addGoods(item.iItemID, -count);
        gold += goods->dwSellPrice * count / parameter(parameters::batchSize);
    }
    malls.tellGoods();
    give(call, server::gold, gold);
    response.stParam.stMallSaleToShopRsp = {.dwSaleTotalGold = static_cast<uint32_t>(gold), .stItemList = wish};
}

// --- Better shelves. The work on a shelf keeps a queue busy for some time, but the shelf is better at once.

void listQueues(Call& call, MallQueueInfo& told) {
    const MallState& state = Malls(call).state();
    for (; told.bQueueNumber < state.bQueues; ++told.bQueueNumber) {
        told.astQueueInfoItem[told.bQueueNumber] = {
            .bID = static_cast<uint8_t>(told.bQueueNumber + 1),
            .dwLeastWorkTime = server::secondsUntil(state.adwReady[told.bQueueNumber], call.now)};
    }
}

void queues(Call& call, const Mall_Request&, Mall_Response& response) {
    listQueues(call, response.stParam.stGetQueueInfoRsp);
}

void openQueue(Call& call, const Mall_Request& request, Mall_Response& response) {
    Malls malls(call);
    MallState& state = malls.state();
    const int id = request.stParam.bOpenQueueReq;
    const auto* row = server::tables().malls.GetQueueCfgByID(id);
    const bool isNext = row && id == state.bQueues + 1 && state.bQueues < std::size(state.adwReady);
    response.iResult = isNext ? pay(call, server::diamonds, row->dwOpenPrice) : refused;
    if (response.iResult) return;
    state.adwReady[state.bQueues++] = 0;
    response.stParam.bOpenQueueRsp = static_cast<uint8_t>(id);
}

// Ends the work on a shelf at once. It costs clocks, and diamonds for those that are missing.
void speedUp(Call& call, const Mall_Request& request, Mall_Response& response) {
    Malls malls(call);
    MallState& state = malls.state();
    const int id = request.stParam.bAccelerateQueueReq;
    if (id < 1 || id > state.bQueues) {
        response.iResult = refused;
        return;
    }
    uint32_t& ready = state.adwReady[id - 1];
    const int left = static_cast<int>(server::secondsUntil(ready, call.now)),
              each = parameter(parameters::clockSeconds);
    const int needed = (left + each - 1) / each, owned = std::min(needed, attribute(call.player, clocks));
    response.iResult = pay(call, server::diamonds, (needed - owned) * parameter(parameters::clockPrice));
    if (response.iResult) return;
    pay(call, clocks, owned);
    ready = call.now;
    response.stParam.bAccelerateQueueRsp = static_cast<uint8_t>(id);
}

void upgrade(Call& call, const Mall_Request& request, Mall_Response& response) {
    const UpgradeItemReq& wish = request.stParam.stUpgradeItemReq;
    Malls malls(call);
    MallState& state = malls.state();
    Mall* mall = malls.find(wish.bMallID);
    MallShelf* shelf = mall ? Malls::shelf(*mall, wish.wItemSeq) : nullptr;
    const auto* level =
        shelf ? server::tables().malls.GetItemLevelConfigByKey(shelf->iID, shelf->bLevel + 1) : nullptr;
    const std::span ready(state.adwReady, state.bQueues);
    const auto queue = std::ranges::find_if(ready, [&](uint32_t time) { return time <= call.now; });
    response.iResult = refused;
    if (!level || wish.bItemLevel != shelf->bLevel + 1 || queue == ready.end()) return;
    Belongings belongings(call);
    const std::span needs(level->astMaterial, level->bMaterialNum);
    const auto has = [&](const tagGeneralThing& need) {
        return belongings.count(need.dwItemID) >= need.dwItemNum;
    };
    if (!std::ranges::all_of(needs, has)) return;
    response.iResult = pay(call, level->dwMoneyType, level->dwPrice);
    if (response.iResult) return;
    for (const tagGeneralThing& need : needs) belongings.add(need.dwItemID, -need.dwItemNum);
    belongings.tellChanges();
    ++shelf->bLevel;
    *queue = call.now + static_cast<uint32_t>(level->dwUpgradeTime ? server::shortened(level->dwUpgradeTime) : 0);
    malls.valueLuxury(*mall);
    response.stParam.stUpgradeItemRsp = {.bMallID = wish.bMallID,
                                         .bItemType = wish.bItemType,
                                         .wItemSeq = wish.wItemSeq,
                                         .bItemLevel = shelf->bLevel,
                                         .iGoodsID = shelf->iGoodsID,
                                         .wGoodsNumber = shelf->wGoodsNumber};
    // The game has to get the answer first, and then the queues with the one that is busy now.
    call.notify(call.answer);
    call.isAnswered = false;
    server::tellMall(call, MALL_FETCH_QUEUES, [&](auto& param) { listQueues(call, param.stGetQueueInfoRsp); });
}

const Answer answers[] = {{MALL_FETCH_STORAGE, store},    {MALL_RESTOCK, restock},
                          {MALL_BUY_GOODS, buy},          {MALL_SELL_GOODS, sell},
                          {MALL_FETCH_QUEUES, queues},    {MALL_OPEN_QUEUE, openQueue},
                          {MALL_SPEED_UP_QUEUE, speedUp}, {MALL_UPGRADE_SHELF, upgrade}};

}  // namespace server::mallGoods
