/*
 * Answers the player's warehouse requests (contents, upgrade, sale, opening of gifts) and holds
 * the Warehouse methods that they work through. A handler checks its conditions first, then books
 * gains and losses with add, and at last calls tellChanges once, which reports the new totals to
 * the game and drops used-up entries. Warehouse works directly on the player's stored list, so a
 * change counts from the moment of add. Between add and tellChanges the list may hold entries with
 * a count of zero. Opening gifts goes through Belongings instead, in the same order of steps.
 */
#include "Classes/funcmodules/StorageModule/Storage.records.h"

#include <algorithm>
#include <map>
#include <random>

#include "server/Attributes.h"
#include "server/Lesson.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Town.h"
#include "server/Warehouse.h"

using namespace PelkoProtocol;

namespace server::storage {

// Fills a player's first warehouse. It appends at wNumber, so the list has to come in empty.
void beginWarehouse(StorageList& storage) {
    storage.bLevel = 1;
    constexpr int goods[][2] = {{211001, 20}, {211002, 12}, {213001, 8}, {213002, 5}, {260001, 3}, {681001, 1}};
    for (const auto& [id, count] : goods)
        storage.stItemList.astItem[storage.stItemList.wNumber++] = {.iItemID = id, .iItemNumber = count};
}

void fetch(Call& call, const Storage_Request&, Storage_Response& response) {
    response.stResponseParam.stStorageList = Warehouse(call).contents();
    // The emptying touches the response alone: the stored goods stay, and the level is still told.
    if (server::isLearning(call.player)) response.stResponseParam.stStorageList.stItemList.wNumber = 0;
}

// The row of the present level holds the price of the step to the next one. A next level without
// iMaxNum counts as missing, which makes the present level the last.
void upgrade(Call& call, const Storage_Request&, Storage_Response& response) {
    Warehouse warehouse(call);
    uint8_t& level = warehouse.contents().bLevel;
    const auto& levels = server::tables().storage;
    const auto present = levels.getStorageCfgByLevel(level);
    // The span points into the local row, so the row has to live as long as it does.
    const std::span needs(present.astCost, present.bCostNum);
    const bool affordable = std::ranges::all_of(
        needs, [&](const tagGeneralThing& need) { return warehouse.count(need.dwItemID) >= need.dwItemNum; });
    if (!affordable || !levels.getStorageCfgByLevel(level + 1).iMaxNum) {
        response.wResult = refused;
        return;
    }
    for (const auto& need : needs) warehouse.add(need.dwItemID, -need.dwItemNum);
    warehouse.tellChanges();
    response.stResponseParam.bLevel = ++level;
}

// Gives 0 for what can't be sold, be it unknown, barred by bNoSell or without a price; sell skips
// such goods.
int priceOf(int itemId) {
    const auto* material = server::tables().materials.getMaterialConfigByID(itemId);
    return material && !material->bNoSell ? material->dwSellPrice : 0;
}

void sell(Call& call, const Storage_Request& request, Storage_Response& response) {
    Warehouse warehouse(call);
    const ItemList& list = request.stRequestParam.stGoodsSaleToShopRequest.stItemList;
    int gold = 0;
    for (const Item& item : std::span(list.astItem, list.wNumber)) {
        // Clamps to the present stock, so a repeated item gets what its earlier line left: with 30
        // in store, two lines of 20 sell 20 and then 10. A negative number sells nothing.
        const int count = std::clamp(item.iItemNumber, 0, warehouse.count(item.iItemID));
        if (!priceOf(item.iItemID)) continue;
        warehouse.add(item.iItemID, -count);
        gold += count * priceOf(item.iItemID);
        didWork(call, QuestWork::sell, item.iItemID, count);
    }
    warehouse.tellChanges();
    give(call, server::gold, gold);
    response.stResponseParam.iSaleTotalGold = gold;
}

// --- Gift boxes.

// Adds the things in a gift: all fixed ones, and one of the others, chosen by their chances.
void unpack(const tagGiftDrop_Client& box, std::mt19937& luck, std::map<int, int>& things) {
    for (const auto& thing : std::span(box.astFixed, box.bFixedNum)) things[thing.dwItemID] += thing.dwItemNum;
    std::vector<int> chances;
    // A chance below 1 is raised to 1, since weights that are all zero give no valid distribution.
    // Values 0 and 3 become 1 and 3, so the first thing comes in a quarter of the draws.
    for (const auto& chance : std::span(box.astRandom, static_cast<size_t>(box.dwRandomNum)))
        chances.push_back(std::max(chance.dwValue, 1));
    if (chances.empty()) return;
    const auto& drawn = box.astRandom[std::discrete_distribution<size_t>(chances.begin(), chances.end())(luck)];
    things[drawn.dwItemID] += drawn.dwItemNum;
}

void openGifts(Call& call, const Storage_Request& request, Storage_Response& response) {
    const auto& gifts = request.stRequestParam.stOpenGiftRequest;
    const auto* material = server::tables().materials.getMaterialConfigByID(gifts.iGiftID);
    const auto* box = material ? server::tables().drops.getGiftCfgDropBySchemeID(material->dwGiftDropID) : nullptr;
    Belongings belongings(call);
    if (!box || !gifts.wGiftNum || belongings.count(gifts.iGiftID) < gifts.wGiftNum) {
        response.wResult = refused;
        return;
    }
    // The second is the seed, so the same gift opened twice within one second draws the same
    // things.
    std::mt19937 luck(call.now);
    // Sums up equal things from several boxes, so an item takes one entry in the answer.
    std::map<int, int> things;
    for (int i = 0; i < gifts.wGiftNum; ++i) unpack(*box, luck, things);
    belongings.add(gifts.iGiftID, -gifts.wGiftNum);
    ItemList& told = response.stResponseParam.stItemList;
    for (auto [id, count] : things) {
        belongings.add(id, count);
        told.astItem[told.wNumber++] = {.iItemID = id, .iItemNumber = count};
    }
    belongings.tellChanges();
}

const Answer answers[] = {
    {STORAGE_FETCH, fetch}, {STORAGE_UPGRADE, upgrade}, {STORAGE_SELL, sell}, {STORAGE_OPEN_GIFT, openGifts}};

}  // namespace server::storage

server::Warehouse::Warehouse(Call& call)
    : call_(call), contents_(call.player.state<StorageList>(storage::beginWarehouse)) {}

// Gives the place behind the last entry, not null, when the item is missing. Compare with that end
// before reading; tellChanges moves entries, so don't keep the pointer past it.
Item* server::Warehouse::find(int itemId) const {
    ItemList& list = contents_.stItemList;
    return std::ranges::find(list.astItem, list.astItem + list.wNumber, itemId, &Item::iItemID);
}

int server::Warehouse::count(int itemId) const {
    const Item* item = find(itemId);
    return item == contents_.stItemList.astItem + contents_.stItemList.wNumber ? 0 : item->iItemNumber;
}

// Goes below zero when more is stored than the level holds, because add doesn't look at the room.
// Goods with bNoSpace or without a table row take none.
int server::Warehouse::room() const {
    int room = tables().storage.getStorageCfgByLevel(contents_.bLevel).iMaxNum;
    for (const Item& item : std::span(contents_.stItemList.astItem, contents_.stItemList.wNumber)) {
        const auto* material = tables().materials.getMaterialConfigByID(item.iItemID);
        if (material && !material->bNoSpace) room -= item.iItemNumber;
    }
    return room;
}

// A negative count takes away, and the caller has to check the stock first. A new item is dropped
// without a word when all slots of the list are used.
void server::Warehouse::add(int itemId, int count) {
    ItemList& list = contents_.stItemList;
    Item* item = find(itemId);
    if (item == list.astItem + list.wNumber) {
        if (list.wNumber == std::size(list.astItem)) return;
        // The item pointer already stands on the slot that this brings into the list.
        ++list.wNumber;
        *item = {.iItemID = itemId, .iItemNumber = 0};
    }
    item->iItemNumber += count;
    changed_.insert(itemId);
}

void server::Warehouse::tellChanges() {
    if (changed_.empty()) return;
    Storage_Notify notice;
    StorageList& told = notice.stStorageList;
    told.bLevel = contents_.bLevel;
    // Tells new totals, not differences: an item used up is told with 0.
    for (int itemId : changed_)
        told.stItemList.astItem[told.stItemList.wNumber++] = {.iItemID = itemId, .iItemNumber = count(itemId)};
    changed_.clear();
    call_.tell(notice);

    // Used-up entries leave the list here and not in add, and the others keep their order.
    ItemList& list = contents_.stItemList;
    const auto rest = std::remove_if(list.astItem, list.astItem + list.wNumber,
                                     [](const Item& item) { return item.iItemNumber <= 0; });
    list.wNumber = static_cast<uint16_t>(rest - list.astItem);
}
