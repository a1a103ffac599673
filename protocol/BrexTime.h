#pragma once

#include <compare>

#include "protocol/BrexBuf.h"

namespace halvic_brex_rename {

struct BrexDate {
    int16_t year = 0;
    uint8_t month = 0;
    uint8_t day = 0;
    auto operator<=>(const BrexDate&) const = default;
};

struct BrexTime {
    int16_t hour = 0;
    uint8_t minute = 0;
    uint8_t second = 0;
    auto operator<=>(const BrexTime&) const = default;
};

struct BrexDateTime {
    BrexDate date;
    BrexTime time;
    auto operator<=>(const BrexDateTime&) const = default;
    int print2Buf(BrexWriteBuf& buf) const;
};

// Conversions between dates, times, addresses and text. Each returns 0, or a code of `BrexError` and leaves its
// result as it was. Addresses are in network byte order.
class BrexTypeUtil {
public:
    static int brexTime2Str(BrexWriteBuf& buf, BrexTime time);
    static int brexDate2Str(BrexWriteBuf& buf, BrexDate date);
    static int brexDateTime2Str(BrexWriteBuf& buf, BrexDateTime dateTime);
    static int brexIp2Str(char* text, uint32_t size, uint32_t ip);
    static int brexIp2Str(BrexWriteBuf& buf, uint32_t ip);

    static int str2BrexIP(uint32_t& ip, const char* text);
    static int str2BrexTime(BrexTime& time, const char* text);
    static int str2BrexDate(BrexDate& date, const char* text);
    static int str2BrexDateTime(BrexDateTime& dateTime, const char* text);

    // Between seconds since 1970 and the local date and time.
    static int UTC2BrexDateTime(BrexDateTime& dateTime, int64_t seconds);
    static int brexDateTime2UTC(int64_t& seconds, BrexDateTime dateTime);

    static int compareBrexTime(BrexTime a, BrexTime b);
    static int compareBrexDate(BrexDate a, BrexDate b);
    static int compareBrexDateTime(BrexDateTime a, BrexDateTime b);

    static uint32_t wstrlen(const uint16_t* text);
};

}  // namespace halvic_brex_rename
