/*
 * Loads the steps and remembers their largest extra, the answer for numbers without a row.
 */
#include "data/tables/GreenConfigData.h"

#include "engine/core/Log.h"

int GreenConfigData::Load() {
    if (const int code = steps_.load()) {
        engine::log("%d", code);
        return -1;
    }
    // Starting again from 0 keeps a reload from retaining an older maximum.
    largest_ = 0;
    for (const auto& step : steps_.inFileOrder()) largest_ = std::max(largest_, step.iExtraGreen);
    return 0;
}

int GreenConfigData::GetExtraGreen(int number) const {
    const tagGreen_Client* step = steps_.find(number);
    return step ? step->iExtraGreen : largest_;
}
