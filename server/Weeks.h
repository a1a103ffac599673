#pragma once

#include <cstdint>

// Weeks begin on Monday at midnight, in UTC. Times are in seconds since 1970, which began on a Thursday.
inline constexpr int64_t secondsAWeek = 7 * 86400, firstMonday = 4 * 86400;
inline uint32_t weekOf(int64_t time) {
    return static_cast<uint32_t>((time - firstMonday) / secondsAWeek);
}
