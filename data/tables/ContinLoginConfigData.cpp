/*
 * Loads the login rewards, logging the code of a failure and returning -1.
 */
#include "data/tables/ContinLoginConfigData.h"

#include "engine/core/Log.h"

int ContinLoginConfigData::Load() {
    const int code = rewards_.load();
    if (code) engine::log("%d", code);
    return code ? -1 : 0;
}
