#pragma once

#include <algorithm>
#include <concepts>
#include <map>
#include <ranges>

#include "data/TableFile.h"

namespace tables {

template <class Row>
concept HasKey = requires(const Row& row) {
    row.key();
};

// The rows of one table file. A row's struct knows its file, its key, and which of the file's records count.
template <class Row>
class Table {
public:
    Table() = default;
    Table(const Table&) = delete;

    // Replaces the rows. When the file is missing or broken they stay, and the loader's code comes back.
    int load(const char* file = Row::file) {
        return load([](Row&) { return true; }, file);
    }
    // `edit` may change a row, and tells whether it counts.
    template <std::invocable<Row&> Edit>
    int load(Edit edit, const char* file = Row::file) {
        std::vector<Row> rows;
        if (const int result = LoadTemplateCfgEx(TableFile(file), rows)) return result;
        if constexpr (Row::isReversed) std::ranges::reverse(rows);
        size_t kept = 0;
        for (size_t i = Row::firstRecord; i < rows.size(); ++i) {
            if (!rows[i].counts() || !edit(rows[i])) continue;
            if (kept != i) rows[kept] = rows[i];
            ++kept;
        }
        rows.resize(kept);
        rows_ = std::move(rows);
        if constexpr (HasKey<Row>) sort();
        return 0;
    }

    const std::vector<Row>& inFileOrder() const { return rows_; }

    // Of rows with the same key only the last one is here. Pointers hold until the next load.
    auto byKey() const requires HasKey<Row> { return std::views::all(sorted_) | std::views::transform(rowAt); }
    // Null when there is none.
    const Row* find(std::integral auto... key) const {
        static_assert(sizeof...(key) == std::tuple_size_v<decltype(Row().key())>);
        const auto found = startingWith(key...);
        return found.empty() ? nullptr : &found.front();
    }
    // All rows whose key begins so, ordered by the rest of it.
    auto startingWith(std::integral auto... key) const {
        constexpr size_t length = sizeof...(key);
        const auto beginOf = [](const Row* row) {
            Key<length> begin;
            std::copy_n(row->key().begin(), length, begin.begin());
            return begin;
        };
        const Key<length> wanted{static_cast<int64_t>(key)...};
        return std::ranges::equal_range(sorted_, wanted, {}, beginOf) | std::views::transform(rowAt);
    }

private:
    static const Row& rowAt(const Row* row) { return *row; }

    void sort() {
        sorted_.clear();
        for (const Row& row : std::views::reverse(rows_)) sorted_.push_back(&row);
        const auto keyOf = [](const Row* row) { return row->key(); };
        std::ranges::stable_sort(sorted_, {}, keyOf);
        const auto repeated = std::ranges::unique(sorted_, {}, keyOf);
        sorted_.erase(repeated.begin(), repeated.end());
    }

    std::vector<Row> rows_;
    std::vector<const Row*> sorted_;
};

// Loads one after the other: 0, or -1 at the first that fails, with the later ones left as they are.
template <class... Rows>
int load(Table<Rows>&... tables) {
    return ((tables.load() == 0) && ...) ? 0 : -1;
}

// Rows by a number that they share, each group ordered by another one.
template <class Row>
using Groups = std::map<int32_t, std::vector<const Row*>>;

template <class Row, class Shared, class Order>
Groups<Row> groups(const Table<Row>& table, Shared Row::*shared, Order Row::*order) {
    Groups<Row> groups;
    for (const Row& row : table.inFileOrder()) groups[row.*shared].push_back(&row);
    for (auto& [number, rows] : groups) std::ranges::stable_sort(rows, {}, [&](auto* row) { return row->*order; });
    return groups;
}

}  // namespace tables
