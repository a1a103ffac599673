#pragma once

#include <cstdint>

// The wall clock in milliseconds, in 32 bits that wrap every 49 days. Take differences of it, unsigned; a moment
// that is kept, or a countdown, needs `engine::Clock`.
int32_t CurrentTimeMillis();
