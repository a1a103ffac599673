/*
 * Loads the exchange stuff; a failure is logged with its code and returned as -1.
 */
#include "data/tables/ChipConfigData.h"

#include "engine/core/Log.h"

int ChipConfigData::Load() {
    const int code = chips_.load();
    if (code) engine::log("Load ChipConfigData config failed: %d.", code);
    return code ? -1 : 0;
}
