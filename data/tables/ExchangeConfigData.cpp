/*
 * Loads the offers of three shops, one table for each, and turns their start and end texts into
 * Unix seconds. The first table that fails ends the load with -1.
 */
#include "data/tables/ExchangeConfigData.h"

#include "engine/core/Log.h"
#include "engine/device/TimeUtility.h"

namespace {

int secondsOf(const char* text) {
    std::time_t seconds = 0;
    TesselLib::CTimeUtility::ConvertTimeStringToUnixTime(text, seconds);
    return static_cast<int>(seconds);
}

bool readTimes(tagSailExchange_Client& offer) {
    // An empty text leaves the number that the row already has.
    if (*offer.szStartTime) offer.dwStartTime = secondsOf(offer.szStartTime);
    if (*offer.szEndTime) offer.dwEndTime = secondsOf(offer.szEndTime);
    return true;
}

}  // namespace

int ExchangeConfigData::Load() {
    if (const int code = offers_[port].load(readTimes)) {
        engine::log("Load ExchangeConfigData config failed: %d.", code);
        return -1;
    }
    // These two shops share the port's record type, so each must name its own file.
    for (const auto& [kind, file] :
         {std::pair(airport, "Table/PlaneExchange.bin"), std::pair(displayStand, "Table/DisplayExchange.bin")}) {
        if (const int code = offers_[kind].load(readTimes, file)) {
            engine::log("Load PlaneExchangeConfigData config failed: %d.", code);
            return -1;
        }
    }
    return 0;
}
