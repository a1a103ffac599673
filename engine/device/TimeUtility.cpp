/*
 * Converts fixed-width time texts into calendar fields and seconds, and finds midnights and full
 * hours of the local day. The hour search builds on `GetTodayTime`, which leaves the conversion
 * back to seconds to `mktime`.
 */
#include "engine/device/TimeUtility.h"

#include <cstdlib>
#include <string>
#include <string_view>

#include "engine/device/Clock.h"

namespace TesselLib {

int CTimeUtility::ConvertTimeStringToTmStruct(const char* text, std::tm& time) {
    constexpr size_t length = 19;
    if (!text || std::string_view(text).size() < length) return -1;
    // What stands between the numbers does not matter.
    const auto numberAt = [&](int place, int digits) {
        // Copies the digits out so that `atoi` stops at the field's end. A field without a number
        // gives 0.
        return std::atoi(std::string(text + place, digits).c_str());
    };
    time = {};
    // `tm` counts years from 1900 and months from 0: "2026-12" becomes 126 and 11.
    time.tm_year = numberAt(0, 4) - 1900;
    time.tm_mon = numberAt(5, 2) - 1;
    time.tm_mday = numberAt(8, 2);
    time.tm_hour = numberAt(11, 2);
    time.tm_min = numberAt(14, 2);
    time.tm_sec = numberAt(17, 2);
    return 0;
}

int CTimeUtility::ConvertTimeStringToUnixTime(const char* text, std::time_t& seconds) {
    std::tm time;
    if (!text) return -1;
    if (ConvertTimeStringToTmStruct(text, time)) return -2;
    // Lets `mktime` work out whether daylight saving time applies on that date.
    time.tm_isdst = -1;
    seconds = std::mktime(&time);
    return 0;
}

std::time_t CTimeUtility::GetTodayTime(std::time_t time, int offset) {
    std::tm day;
    if (!engine::Clock::local(time, day)) return time;
    day.tm_hour = day.tm_min = day.tm_sec = 0;
    return std::mktime(&day) + offset;
}

std::time_t CTimeUtility::GetNextNearestHourTime(std::time_t time, int hour) {
    constexpr int secondsOfHour = 3600, secondsOfDay = 24 * secondsOfHour;
    const std::time_t today = GetTodayTime(time, hour * secondsOfHour);
    // Full hours since midnight. For hour 18, 17:59 gives 17 and so today; 18:00 gives 18 and so
    // tomorrow.
    const auto passed = (time - GetTodayTime(time, 0)) / secondsOfHour;
    return passed < hour ? today : today + secondsOfDay;
}

}  // namespace TesselLib
