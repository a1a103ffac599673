#pragma once

#include <span>
#include <vector>

#include "data/tables/Common.records.h"
#include "protocol/Items.records.h"

// One kind of goods in the warehouse.
struct StorageData {
    int itemId = 0;
    int count = 0;

    bool operator==(const StorageData&) const = default;
};

// What the warehouse holds, how much fits, and what the next level costs. Some goods take no room, and neither
// does anything that isn't a material.
class StorageGoods {
public:
    // Sets absolute counts; what has none left is gone.
    void set(std::span<const PelkoProtocol::Item> items);
    void clear() { goods_.clear(); }
    void setLevel(int level);

    const std::vector<StorageData>& all() const { return goods_; }  // by item id
    int countOf(int itemId) const;
    int level() const { return level_; }
    int capacity() const { return capacity_; }
    int usedRoom() const;
    const std::vector<tagGeneralThing>& upgradeNeeds() const { return upgradeNeeds_; }

    static bool takesRoom(int itemId);
    bool fits(std::span<const tagGeneralThing> things) const;
    // Whether every material among the things is there; others don't count.
    bool holds(std::span<const tagGeneralThing> things) const;

private:
    std::vector<StorageData> goods_;
    std::vector<tagGeneralThing> upgradeNeeds_;
    int level_ = 0, capacity_ = 0;
};
