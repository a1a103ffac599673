#pragma once

#include <cstdint>

// Friends that the player has in these tests.
inline constexpr uint64_t mia = 11, tom = 12, ana = 21, ben = 22, eva = 23;
