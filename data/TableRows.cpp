/*
 * Loads rows of a kind known only at run time and finds them by key. Rows::load decodes the
 * records into one block, drops those that don't count, and then has sort build two lists in step:
 * pointers to the rows by key, and their key numbers. startingWith searches the numbers and
 * returns the matching stretch of pointers. These point into the block, so both lists have to be
 * rebuilt whenever it is replaced.
 */
#include "data/TableRows.h"

#include <algorithm>
#include <cstring>

#include "data/TableFile.h"
#include "engine/core/Log.h"

namespace tables {

int Rows::load(const Kind& kind, const char* file, const Edit& edit) {
    std::string records;
    // Everything goes into locals first, so leaving here keeps the old rows and their order.
    if (const int result = LoadTemplateCfgEx(TableFile(file), *kind.layout, records)) return result;
    const size_t inFile = records.size() / kind.layout->size, size = kind.layout->memory;
    auto rows = std::make_unique<char[]>(inFile * size);  // all zero, and aligned for any number
    size_t kept = 0;
    for (size_t i = kind.firstRecord; i < inFile; ++i) {
        char* row = &rows[kept * size];
        // Headings are skipped in reading order. Of 5 reversed records with firstRecord 1, the
        // ones read are 3, 2, 1 and 0.
        const size_t record = kind.isReversed ? inFile - 1 - i : i;
        decode(*kind.layout, &records[record * kind.layout->size], row);
        if (kind.counts(row) && (!edit || edit(row))) {
            ++kept;
        } else {
            // The next record is decoded into the same place, and decode needs zeros there.
            std::memset(row, 0, size);
        }
    }
    rows_ = std::move(rows);
    count_ = kept;
    // Comes last, since it reads the new rows and count, and replaces the pointers into the block
    // just freed.
    sort(kind);
    return 0;
}

void Rows::sort(const Kind& kind) {
    keyColumns_ = kind.keyColumns;
    sorted_.clear();
    keys_.clear();
    // Without key columns the rows can be had in file order only.
    if (!keyColumns_) return;
    std::vector<int64_t> keys(count_ * keyColumns_);
    for (size_t i = 0; i < count_; ++i) kind.key(&rows_[i * kind.layout->memory], &keys[i * keyColumns_]);
    const auto keyOf = [&](uint32_t row) { return std::span(&keys[row * keyColumns_], keyColumns_); };
    const auto isLess = [&](uint32_t one, uint32_t other) {
        return std::ranges::lexicographical_compare(keyOf(one), keyOf(other));
    };
    std::vector<uint32_t> order(count_);
    for (uint32_t i = 0; i < count_; ++i) order[i] = i;
    // Stable, so that rows with equal keys stay in the order they were loaded and the last of them
    // is the one kept below.
    if (!std::is_sorted(order.begin(), order.end(), isLess)) std::stable_sort(order.begin(), order.end(), isLess);

    for (size_t i = 0; i < count_; ++i) {
        const auto key = keyOf(order[i]);
        if (i + 1 < count_ && std::ranges::equal(key, keyOf(order[i + 1]))) continue;
        sorted_.push_back(&rows_[order[i] * kind.layout->memory]);
        keys_.insert(keys_.end(), key.begin(), key.end());
    }
}

// Two binary searches over the leading key columns. For keys (1,1), (2,1), (2,2), (3,1) and the
// number 2 the bounds are 1 and 3, which gives the two rows between. Without a match both bounds
// are the same and the result is empty. `key` must not have more numbers than the table has key
// columns.
std::span<const void* const> Rows::startingWith(std::span<const int64_t> key) const {
    // The first row whose key is not less, or with `past` the first whose key is greater.
    const auto bound = [&](bool past) {
        size_t from = 0, length = sorted_.size();
        while (length > 0) {
            const size_t half = length / 2;
            const int64_t* other = &keys_[(from + half) * keyColumns_];
            size_t column = 0;
            while (column < key.size() && other[column] == key[column]) ++column;
            const bool isBefore = column == key.size() ? past : other[column] < key[column];
            if (isBefore) from += half + 1;
            length = isBefore ? length - half - 1 : half;
        }
        return from;
    };
    const size_t first = bound(false);
    return std::span(sorted_).subspan(first, bound(true) - first);
}

void tellMissing(const char* file, std::initializer_list<int64_t> key) {
    std::string row = file;
    for (const int64_t column : key) row += ' ' + std::to_string(column);
    engine::logMissing("row", row);
}

}  // namespace tables
