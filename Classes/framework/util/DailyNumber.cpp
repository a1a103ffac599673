/*
 * Keeps a number in the device's settings beside the server time of its last writing, and starts
 * it afresh on a later day.
 */
#include "Classes/framework/util/DailyNumber.h"

#include "data/player/DataManager.h"
#include "engine/device/Settings.h"
#include "engine/device/TimeUtility.h"

bool isNewDay(int64_t since) {
    return since < 1 || DataManager::getInstance()->getServerTime() >=
                            TesselLib::CTimeUtility::GetNextNearestHourTime(since, 0);
}

int DailyNumber::get() const {
    // A first read on a new day also writes, so later reads that day skip this.
    if (isNewDay(engine::Settings::get().getInteger(dateKey))) set(atFirst);
    return engine::Settings::get().getInteger(key, atFirst);
}

void DailyNumber::set(int value) const {
    auto& settings = engine::Settings::get();
    settings.setInteger(key, value);
    settings.setInteger(dateKey, static_cast<int>(DataManager::getInstance()->getServerTime()));
    settings.flush();
}
