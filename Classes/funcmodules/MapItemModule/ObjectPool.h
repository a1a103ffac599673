#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/Object.h"

// What can be kept for reuse.
class IObjectPool : public engine::Object {
public:
    virtual bool finalize() = 0;  // lets go of what it holds, before it is deleted
    // Forgets what it was, for its next use. What each use sets anyway may stay.
    virtual void reset() = 0;
};

// The idle objects of one class, the oldest first. Towns are shown and left often, and each time all items change.
// Pools live as long as the process.
template <class Item>
class ObjectPool {
public:
    explicit ObjectPool(size_t capacity) : capacity_(capacity) {}

    // The oldest idle one, or a new one.
    engine::Ref<Item> take() {
        if (idle_.empty()) return engine::Ref<Item>(new Item);
        engine::Ref<Item> item = idle_.front();
        idle_.erase(idle_.begin());
        return item;
    }

    // Takes an item back. One that finds no room goes for good as soon as nobody holds it.
    bool passivateObject(Item* item) {
        if (!item) return false;
        const bool known = std::find(idle_.begin(), idle_.end(), item) != idle_.end();
        if (idle_.size() < capacity_) {
            item->reset();
            if (!known) idle_.push_back(item);
        } else if (!known) {
            item->finalize();
        }
        return true;
    }

private:
    size_t capacity_;
    std::vector<engine::Ref<Item>> idle_;
};
