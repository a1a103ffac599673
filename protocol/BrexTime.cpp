/*
 * Turns dates, times and IPv4 addresses into text and back, and converts between local calendar
 * time and seconds since 1970. Parsing goes through a std::tm: strptime fills it, dateOf and
 * timeOf narrow it to the small structs, and isValid decides whether the caller's variable is
 * written at all.
 */
#include "protocol/BrexTime.h"

#include <arpa/inet.h>

#include <ctime>

namespace halvic_brex_rename {
namespace {

int daysOf(int month, int year) {
    // 1900 divides by 100 but not by 400 and so has 28 days in February; 2000 has 29.
    const bool leap = year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
    if (month == 2) return leap ? 29 : 28;
    return month == 4 || month == 6 || month == 9 || month == 11 ? 30 : 31;
}

// Month 0 and day 0 stand for "not set".
bool isValid(BrexDate date) {
    // An unset month 0 gets the limit of 31 days from daysOf, so 0-0-0 passes.
    return date.year >= -9999 && date.year <= 9999 && date.month <= 12 &&
           date.day <= daysOf(date.month, date.year);
}

bool isValid(BrexTime time) {
    // Seconds end at 59: a leap second, which strptime accepts as 60, is refused here.
    return time.hour >= -999 && time.hour <= 999 && time.minute <= 59 && time.second <= 59;
}

bool parse(const char* text, const char* format, std::tm& result) {
    return text && strptime(text, format, &result) != nullptr;
}

BrexDate dateOf(const std::tm& parts) {
    // std::tm counts years from 1900 and months from 0: 124 and 0 become 2024 and 1.
    return {static_cast<int16_t>(parts.tm_year + 1900), static_cast<uint8_t>(parts.tm_mon + 1),
            static_cast<uint8_t>(parts.tm_mday)};
}

BrexTime timeOf(const std::tm& parts) {
    return {static_cast<int16_t>(parts.tm_hour), static_cast<uint8_t>(parts.tm_min),
            static_cast<uint8_t>(parts.tm_sec)};
}

template <class Value>
int store(Value& target, Value value, int codeWhenInvalid) {
    // The check comes before the assignment, so a refused value never reaches the target.
    if (!isValid(value)) return codeWhenInvalid;
    target = value;
    return 0;
}

template <class Value>
int compare(Value a, Value b) {
    // The defaulted <=> compares members in the order of declaration, year before month before
    // day, so reordering the struct members would change these results.
    return a < b ? -1 : a > b ? 1 : 0;
}

}  // namespace

int BrexDateTime::print2Buf(BrexWriteBuf& buf) const {
    if (const int result = BrexTypeUtil::brexDate2Str(buf, date)) return result;
    if (const int result = buf.writeCharWithNull(' ')) return result;
    return BrexTypeUtil::brexTime2Str(buf, time);
}

int BrexTypeUtil::brexTime2Str(BrexWriteBuf& buf, BrexTime time) {
    return buf.textize("%02d:%02d:%02d", time.hour, time.minute, time.second);
}

int BrexTypeUtil::brexDate2Str(BrexWriteBuf& buf, BrexDate date) {
    // Only month and day are padded with zeros; the year is padded with spaces, so 987 gives "
    // 987-01-05".
    return buf.textize("%4d-%02d-%02d", date.year, date.month, date.day);
}

int BrexTypeUtil::brexDateTime2Str(BrexWriteBuf& buf, BrexDateTime dateTime) {
    return dateTime.print2Buf(buf);
}

int BrexTypeUtil::brexIp2Str(char* text, uint32_t size, uint32_t ip) {
    if (!text || !size || !inet_ntop(AF_INET, &ip, text, size)) return -1;
    text[size - 1] = '\0';
    return 0;
}

int BrexTypeUtil::brexIp2Str(BrexWriteBuf& buf, uint32_t ip) {
    char text[32];
    const int result = brexIp2Str(text, sizeof text, ip);
    return result ? result : buf.textize("%s", text);
}

int BrexTypeUtil::str2BrexIP(uint32_t& ip, const char* text) {
    return text && inet_pton(AF_INET, text, &ip) == 1 ? 0 : -12;
}

int BrexTypeUtil::str2BrexTime(BrexTime& time, const char* text) {
    std::tm parts{};
    return parse(text, "%H:%M:%S", parts) ? store(time, timeOf(parts), -13) : -13;
}

int BrexTypeUtil::str2BrexDate(BrexDate& date, const char* text) {
    std::tm parts{};
    return parse(text, "%Y-%m-%d", parts) ? store(date, dateOf(parts), -14) : -14;
}

int BrexTypeUtil::str2BrexDateTime(BrexDateTime& dateTime, const char* text) {
    std::tm parts{};
    if (!parse(text, "%Y-%m-%d %H:%M:%S", parts)) return -15;
    const BrexDateTime value{dateOf(parts), timeOf(parts)};
    // Both halves are checked before either is stored, so a good date with a bad time changes
    // nothing.
    if (!isValid(value.date) || !isValid(value.time)) return -15;
    dateTime = value;
    return 0;
}

int BrexTypeUtil::UTC2BrexDateTime(BrexDateTime& dateTime, int64_t seconds) {
    const auto utc = static_cast<std::time_t>(seconds);
    std::tm parts{};
    if (!localtime_r(&utc, &parts)) return -16;
    // Must look at the int, before dateOf narrows it to 16 bits: year 67560 would wrap to 2024 and
    // pass isValid.
    const bool yearFits = parts.tm_year + 1900 >= -9999 && parts.tm_year + 1900 <= 9999;
    const BrexDateTime value{dateOf(parts), timeOf(parts)};
    if (!yearFits || !isValid(value.date) || !isValid(value.time)) return -15;
    dateTime = value;
    return 0;
}

int BrexTypeUtil::brexDateTime2UTC(int64_t& seconds, BrexDateTime dateTime) {
    if (!isValid(dateTime.date) || !isValid(dateTime.time)) return -15;
    std::tm parts{};
    parts.tm_year = dateTime.date.year - 1900;
    parts.tm_mon = dateTime.date.month - 1;
    parts.tm_mday = dateTime.date.day;
    parts.tm_hour = dateTime.time.hour;
    parts.tm_min = dateTime.time.minute;
    parts.tm_sec = dateTime.time.second;
    // Lets mktime find out whether daylight saving applies; the 0 from the initializer would
    // declare standard time.
    parts.tm_isdst = -1;
    parts.tm_wday = -1;  // stays so only when the conversion fails: -1 is also a real moment
    // Hours past 23 are valid here and mktime carries them over: hour 25 on 1 May is 01:00 on 2
    // May.
    const std::time_t utc = std::mktime(&parts);
    if (utc == -1 && parts.tm_wday == -1) return -15;
    seconds = utc;
    return 0;
}

int BrexTypeUtil::compareBrexTime(BrexTime a, BrexTime b) {
    return compare(a, b);
}
int BrexTypeUtil::compareBrexDate(BrexDate a, BrexDate b) {
    return compare(a, b);
}
int BrexTypeUtil::compareBrexDateTime(BrexDateTime a, BrexDateTime b) {
    return compare(a, b);
}

// Counts 16-bit units, so a surrogate pair counts as two. The text must not be null and must end
// with a zero unit.
uint32_t BrexTypeUtil::wstrlen(const uint16_t* text) {
    uint32_t length = 0;
    while (text[length]) ++length;
    return length;
}

}  // namespace halvic_brex_rename
