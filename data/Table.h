#pragma once

#include <concepts>
#include <map>
#include <ranges>

#include "data/TableRows.h"

namespace tables {

// Rows of one kind that lie apart, to be walked through in either direction.
template <class Row>
class Selection : public std::ranges::view_base {
public:
    class Iterator {
    public:
        using value_type = Row;
        using reference = const Row&;
        using pointer = const Row*;
        using difference_type = std::ptrdiff_t;
        using iterator_category = std::random_access_iterator_tag;

        Iterator() = default;
        explicit Iterator(const void* const* place) : place_(place) {}
        reference operator*() const { return *static_cast<const Row*>(*place_); }
        pointer operator->() const { return static_cast<const Row*>(*place_); }
        reference operator[](difference_type steps) const { return *(*this + steps); }
        Iterator& operator++() { return *this += 1; }
        Iterator& operator--() { return *this += -1; }
        Iterator operator++(int) { return Iterator(place_++); }
        Iterator operator--(int) { return Iterator(place_--); }
        Iterator& operator+=(difference_type steps) {
            place_ += steps;
            return *this;
        }
        Iterator& operator-=(difference_type steps) { return *this += -steps; }
        friend Iterator operator+(Iterator it, difference_type steps) { return it += steps; }
        friend Iterator operator+(difference_type steps, Iterator it) { return it += steps; }
        friend Iterator operator-(Iterator it, difference_type steps) { return it -= steps; }
        friend difference_type operator-(Iterator one, Iterator other) { return one.place_ - other.place_; }
        auto operator<=>(const Iterator&) const = default;

    private:
        const void* const* place_ = nullptr;
    };

    Selection() = default;
    explicit Selection(std::span<const void* const> rows) : rows_(rows) {}
    Iterator begin() const { return Iterator(rows_.data()); }
    Iterator end() const { return Iterator(rows_.data() + rows_.size()); }
    size_t size() const { return rows_.size(); }
    bool empty() const { return rows_.empty(); }
    const Row& operator[](size_t index) const { return *static_cast<const Row*>(rows_[index]); }
    const Row& front() const { return *begin(); }
    const Row& back() const { return *(end() - 1); }

private:
    std::span<const void* const> rows_;
};

// The rows of one table file. A row's struct knows its file, its key, and which of the file's records count.
template <class Row>
class Table {
public:
    Table() = default;
    Table(const Table&) = delete;

    // Replaces the rows. When the file is missing or broken they stay, and the loader's code comes back.
    int load(const char* file = Row::file) { return rows_.load(Row::kind, file); }
    // `edit` may change a row, and tells whether it counts.
    template <std::invocable<Row&> Edit>
    int load(Edit edit, const char* file = Row::file) {
        return rows_.load(Row::kind, file, [&edit](void* row) { return edit(*static_cast<Row*>(row)); });
    }

    // Pointers to rows hold until the next load.
    std::span<const Row> inFileOrder() const {
        return {reinterpret_cast<const Row*>(rows_.data()), rows_.count()};
    }
    // The rows ordered by key. Of several with the same key only the last one is here.
    Selection<Row> byKey() const { return Selection<Row>(rows_.byKey()); }
    // Null when there is none, which is an answer like any other: has this building a next level?
    const Row* find(std::integral auto... key) const {
        static_assert(sizeof...(key) == std::tuple_size_v<decltype(Row().key())>);
        const auto found = startingWith(key...);
        return found.empty() ? nullptr : &found.front();
    }
    // Like `find`, for a row that has to be there. When it isn't, the log gets a line, and a test fails.
    const Row* need(std::integral auto... key) const {
        const Row* row = find(key...);
        if (!row && rows_.isLoaded()) tellMissing(Row::file, {static_cast<int64_t>(key)...});
        return row;
    }
    // All rows whose key begins with these numbers, ordered by the rest of it.
    Selection<Row> startingWith(std::integral auto... key) const {
        const int64_t wanted[]{static_cast<int64_t>(key)...};
        return Selection<Row>(rows_.startingWith(wanted));
    }

private:
    Rows rows_;
};

// Loads one after the other: 0, or -1 at the first that fails, with the later ones left as they are.
template <class... Kinds>
int load(Table<Kinds>&... tables) {
    return ((tables.load() == 0) && ...) ? 0 : -1;
}

// Rows by a number that they share, each group ordered by another one.
template <class Row>
using Groups = std::map<int32_t, std::vector<const Row*>>;

template <class Row, class Shared, class Order>
Groups<Row> groups(const Table<Row>& table, Shared Row::*shared, Order Row::*order) {
    Groups<Row> groups;
    for (const Row& row : table.inFileOrder()) groups[row.*shared].push_back(&row);
    for (auto& [number, rows] : groups) {
        std::stable_sort(rows.begin(), rows.end(),
                         [order](const Row* one, const Row* other) { return one->*order < other->*order; });
    }
    return groups;
}

}  // namespace tables
