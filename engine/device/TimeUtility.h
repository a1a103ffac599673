#pragma once

#include <ctime>

namespace TesselLib {

// Times as texts, such as "2026-12-24 18:00:00", and the days of the player's clock.
class CTimeUtility {
public:
    // Returns 0, or -1 when the text is too short.
    static int ConvertTimeStringToTmStruct(const char* text, std::tm& time);
    // Takes the text as a time of the player's own clock. Returns 0, or less when there is no time in the text.
    static int ConvertTimeStringToUnixTime(const char* text, std::time_t& seconds);
    // The midnight with which the day of `time` began, plus `offset` seconds.
    static std::time_t GetTodayTime(std::time_t time, int offset);
    // The next time when the player's clock strikes that hour: tomorrow, if it is that hour now.
    static std::time_t GetNextNearestHourTime(std::time_t time, int hour);
};

}  // namespace TesselLib
