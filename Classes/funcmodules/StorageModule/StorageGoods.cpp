/*
 * Keeps the goods in a vector sorted by item id, with one entry for each id and no entry for a
 * count of 0, so that lookups are binary searches. The level decides the capacity and the cost of
 * an upgrade, both read from the config table. Questions about room add up the counts of those
 * goods that take any.
 */
#include "Classes/funcmodules/StorageModule/StorageGoods.h"

#include <algorithm>

#include "data/ConfigMgr.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/StorageConfigData.h"

void StorageGoods::set(std::span<const PelkoProtocol::Item> items) {
    for (const auto& item : items) {
        // The place found is either the item's entry or the spot where it must be inserted to keep
        // the order. A count of 5 followed by one of 3 leaves 3, not 8.
        const auto place = std::ranges::lower_bound(goods_, item.iItemID, {}, &StorageData::itemId);
        const bool stored = place != goods_.end() && place->itemId == item.iItemID;
        if (item.iItemNumber <= 0) {
            if (stored) goods_.erase(place);
        } else if (stored) {
            place->count = item.iItemNumber;
        } else {
            goods_.insert(place, {item.iItemID, item.iItemNumber});
        }
    }
}

void StorageGoods::setLevel(int level) {
    // Level 0 is treated as level 1, so the table is never asked for 0.
    level_ = level ? level : 1;
    const auto record = config<StorageConfigData>().getStorageCfgByLevel(level_);
    capacity_ = record.iMaxNum;
    upgradeNeeds_.assign(record.astCost, record.astCost + record.bCostNum);
}

int StorageGoods::countOf(int itemId) const {
    const auto place = std::ranges::lower_bound(goods_, itemId, {}, &StorageData::itemId);
    return place != goods_.end() && place->itemId == itemId ? place->count : 0;
}

bool StorageGoods::takesRoom(int itemId) {
    const tagMaterial_Client* record = config<MaterialConfigData>().getMaterialConfigByID(itemId);
    return record && !record->bNoSpace;
}

int StorageGoods::usedRoom() const {
    // Summed in 64 bits, since several large counts could overflow an int; the result is capped at
    // the largest int.
    int64_t room = 0;
    for (const auto& entry : goods_) {
        if (takesRoom(entry.itemId)) room += entry.count;
    }
    return static_cast<int>(std::min<int64_t>(room, INT32_MAX));
}

bool StorageGoods::fits(std::span<const tagGeneralThing> things) const {
    int64_t room = usedRoom();
    for (const auto& thing : things) {
        if (takesRoom(thing.dwItemID)) room += thing.dwItemNum;
    }
    // Filling up to the brim is allowed: with 45 of 50 used, 5 more fit and 6 don't.
    return room <= capacity_;
}

bool StorageGoods::holds(std::span<const tagGeneralThing> things) const {
    return std::ranges::all_of(things, [this](const tagGeneralThing& thing) {
        // An id without a material record passes whatever its number is.
        return !config<MaterialConfigData>().getMaterialConfigByID(thing.dwItemID) ||
               countOf(thing.dwItemID) >= thing.dwItemNum;
    });
}
