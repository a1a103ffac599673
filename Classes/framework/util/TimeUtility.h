#pragma once

#include <ctime>

namespace TesselLib {

// Times as texts, such as "2026-12-24 18:00:00", and the days of the player's clock.
class CTimeUtility {
public:
    // 0, or -1 when the text is too short.
    static int ConvertTimeStringToTmStruct(const char* text, std::tm& time);
    // By the player's own clock. 0, or below it when there is no time in the text.
    static int ConvertTimeStringToUnixTime(const char* text, std::time_t& seconds);
    // So many seconds after the midnight before that time.
    static std::time_t GetTodayTime(std::time_t time, int offset);
    // When it will be that hour next; the hour that runs counts for tomorrow.
    static std::time_t GetNextNearestHourTime(std::time_t time, int hour);
};

}  // namespace TesselLib
