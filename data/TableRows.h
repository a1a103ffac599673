#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <span>
#include <vector>

#include "data/TableRow.h"

namespace tables {

// Rows of whatever kind, as one run of memory with its order by key. `Table` knows the kind. All that can be done
// without knowing it is done here, so that it is compiled once and not for each of some 140 kinds.
class Rows {
public:
    using Edit = std::function<bool(void*)>;

    // Replaces the rows. When the file is missing or broken they stay, and the loader's code comes back.
    // `edit` may change a row, and tells whether it counts.
    int load(const Kind& kind, const char* file, const Edit& edit = {});

    bool isLoaded() const { return rows_ != nullptr; }
    const char* data() const { return rows_.get(); }
    size_t count() const { return count_; }

    // The rows ordered by key. Of several with the same key only the last one is here.
    std::span<const void* const> byKey() const { return sorted_; }
    // All rows whose key begins with these numbers.
    std::span<const void* const> startingWith(std::span<const int64_t> key) const;

private:
    void sort(const Kind& kind);

    std::unique_ptr<char[]> rows_;
    size_t count_ = 0;
    std::vector<const void*> sorted_;
    std::vector<int64_t> keys_;  // of the sorted rows, one after the other
    size_t keyColumns_ = 0;
};

// One line in the log, as in "Missing row: Table/Errno.bin 7".
void tellMissing(const char* file, std::initializer_list<int64_t> key);

}  // namespace tables
