#pragma once

#include <algorithm>
#include <cstdint>

// What is on offer for years is on offer anew each week: it ends on Monday at midnight, in UTC.
inline int64_t endOfOffer(int64_t end, int64_t now) {
    constexpr int64_t day = 86400, week = 7 * day, firstMonday = 4 * day;
    return std::min(end, now + week - (now - firstMonday) % week);
}
