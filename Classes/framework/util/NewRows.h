#pragma once

#include <algorithm>
#include <span>
#include <vector>

// A list whose newest rows stand first is read page by page. While the player reads it, others add to it, and its
// first page is fetched again.

// How many rows stand above the one that was the first; -1 when that is gone, or there was none.
template <class Row, class Id>
int newRowsAbove(const std::vector<Row>& before, std::span<const Row> now, Id Row::*id) {
    if (before.empty()) return -1;
    const auto first = std::ranges::find(now, before.front().*id, id);
    return first == now.end() ? -1 : static_cast<int>(first - now.begin());
}

// Moves the known rows down to where they stand now, so that the page can be written over those above. If all of
// it is new, nobody knows where they stand, and they are forgotten.
template <class Row, class Id>
void makeRoomAbove(std::vector<Row>& known, std::span<const Row> firstPage, Id Row::*id) {
    const int news = newRowsAbove(known, firstPage, id);
    if (news < 0) known.clear();
    known.insert(known.begin(), static_cast<size_t>(std::max(news, 0)), Row{});
}
