#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/core/Director.h"
#include "engine/core/Object.h"

namespace engine {

// The objects of a cache that lives as long as the process.
template <class T>
class NamedObjects {
public:
    // Also notes that the object is in use, so a `removeUnused` that is still going on spares it.
    T* find(std::string_view name) {
        const auto entry = entries_.find(name);
        if (entry == entries_.end()) return nullptr;
        entry->second.usedAt = now_;
        return entry->second.object;
    }
    void put(std::string name, T* object) { entries_.insert_or_assign(std::move(name), Entry{object, now_}); }
    void remove(std::string_view name) {
        if (const auto entry = entries_.find(name); entry != entries_.end()) entries_.erase(entry);
    }
    void removeByPrefix(std::string_view prefix) {
        const auto first = entries_.lower_bound(prefix);
        auto last = first;
        while (last != entries_.end() && last->first.starts_with(prefix)) ++last;
        entries_.erase(first, last);
    }
    void removeAll() { entries_.clear(); }
    void forEach(auto visit) const {
        for (const auto& [name, entry] : entries_) visit(name, entry.object);
    }

    // Drops what nobody else holds. A removed node keeps its picture until the screen's next frame, and the
    // picture its texture until the one after. So this looks again in the next three frames, and spares what was
    // asked for since the call.
    void removeUnused() { sweep(++now_, 3); }

private:
    struct Entry {
        Ref<T> object;
        unsigned usedAt;
    };

    void sweep(unsigned before, int more) {
        std::erase_if(entries_, [before](const auto& entry) {
            return entry.second.usedAt < before && entry.second.object->refCount() == 1;
        });
        if (more > 0) post([=, this] { sweep(before, more - 1); });
    }

    std::map<std::string, Entry, std::less<>> entries_;
    unsigned now_ = 0;
};

}  // namespace engine
