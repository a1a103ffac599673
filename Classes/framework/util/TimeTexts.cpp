/*
 * Turns durations and points in time into texts for the player. Durations are split by division
 * into days, hours, minutes and seconds, and the style says how many units are told. The functions
 * with units leave out those that are 0, with one exception, and the one with days leaves the rest
 * of the day to the one without. Points in time go through the device's local clock and give an
 * empty text when that fails.
 */
#include <algorithm>

#include "Classes/framework/util/FormatString.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "data/Texts.h"
#include "engine/device/Clock.h"

namespace {

constexpr int textDay = 4, textHour = 5, textMinute = 8, textSecond = 9;
constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;

std::string counted(int64_t number, int unitText) {
    // A unit with the number 0 vanishes together with its name.
    return number ? std::to_string(number) + gameText(unitText) : "";
}

}  // namespace

std::string PelkoUtil::toHHMMSS(int64_t seconds) {
    if (seconds < 0) return "";
    // Hours aren't limited to a day: 90000 seconds give "25:00:00".
    return FormatString64("%02d:%02d:%02d", {seconds / hour, seconds % hour / minute, seconds % minute});
}

std::string PelkoUtil::toMMSS(int64_t seconds) {
    if (seconds < 0) return "";
    return FormatString64("%02d:%02d", {seconds % hour / minute, seconds % minute});
}

std::string PelkoUtil::toHHMMSSInChinese(int64_t seconds, int style) {
    if (seconds <= 0) return "";
    const int64_t h = seconds / hour, m = seconds % hour / minute, s = seconds % minute;
    const std::string hours = counted(h, textHour), minutes = counted(m, textMinute),
                      rest = counted(s, textSecond);
    // Between hours and seconds the minutes are told even when there are none.
    if (style == 3 && h && s) return FormatString64("%s%d%s%s", {hours, m, gameText(textMinute), rest});
    // Seconds are told only below one hour: 3665 seconds in style 2 give 1 hour and 1 minute, 65
    // seconds give 1 minute and 5 seconds.
    if (style == 2 || style == 3) return FormatString64("%s%s%s", {hours, minutes, h ? "" : rest});
    // Any other style tells the largest unit alone.
    return FormatString64("%s", {h ? hours : m ? minutes : rest});
}

std::string PelkoUtil::toDayHHMMSSInChinese(int64_t seconds, int style) {
    // The style is limited to 3, since a higher one would fall through to the largest unit alone.
    if (seconds < day) return toHHMMSSInChinese(seconds, std::min(style, 3));
    const std::string days = FormatString128("%s", {counted(seconds / day, textDay)});
    // The days use up one step of the style: 90061 seconds in style 3 give 1 day, 1 hour and 1
    // minute, and style 4 adds the second.
    return style > 1 ? days + toHHMMSSInChinese(seconds % day, style - 1) : days;
}

std::string PelkoUtil::GetTimeStr(std::time_t time) {
    std::tm local;
    if (!engine::Clock::local(time, local)) return "";
    return FormatString64("%02d-%2d-%2d %02d:%02d",
                          {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min});
}

std::string PelkoUtil::_getTimeStr(std::time_t time, int style) {
    std::tm local;
    if (!engine::Clock::local(time, local)) return "";
    const std::string clock = FormatString64("%02d:%02d", {local.tm_hour, local.tm_min});
    // Style 2 is the time alone, style 1 puts month and day before it, and any other style the
    // year as well.
    if (style == 2) return clock;
    const std::string date = FormatString64("%02d-%02d", {local.tm_mon + 1, local.tm_mday});
    if (style == 1) return date + " " + clock;
    return FormatString64("%d-%s %s", {local.tm_year + 1900, date, clock});
}
