#pragma once

#include <cstdint>

// A friend in any list.
struct friendInfo {
    uint64_t uid = 0;
    uint16_t level = 0;
};
