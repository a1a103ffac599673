/*
 * Keeps the low 32 bits of the engine's clock; the result may be negative.
 */
#include "Classes/framework/Millis.h"

#include "engine/device/Clock.h"

int32_t CurrentTimeMillis() {
    return static_cast<int32_t>(static_cast<uint32_t>(engine::Clock::now()));
}
