#pragma once

#include <set>

#include "protocol/Items.records.h"
#include "server/Answer.h"

namespace server {

// The player's warehouse, for every feature that puts something in or takes it out.
class Warehouse {
public:
    explicit Warehouse(Call& call);

    PelkoProtocol::StorageList& contents() { return contents_; }
    int count(int itemId) const;
    int room() const;                 // for how many more goods
    void add(int itemId, int count);  // a `count` below 0 takes goods away
    // Tells the player the new counts of what was changed.
    void tellChanges();

private:
    PelkoProtocol::Item* find(int itemId) const;

    Call& call_;
    PelkoProtocol::StorageList& contents_;
    std::set<int> changed_;
};

}  // namespace server
