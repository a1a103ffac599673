/*
 * Checks the conversions between text, seconds and the date, time and address types, with the
 * exact code of each failure. Most tests go one way and back, or compare with a known text. A bad
 * time gives -13, a bad date -14, and a bad date and time together in one value -15.
 */
#include <gtest/gtest.h>

#include "protocol/BrexTime.h"

using namespace halvic_brex_rename;

TEST(Conversion, DatesAndTimesFromText) {
    struct Case {
        const char* text;
        int code;
        // Null where the text is refused and there is nothing to print.
        const char* printed;
    };
    char room[64];
    for (const auto& [text, code, printed] : {
             // 2016 and 2000 are leap years; 2015 isn't, nor is 1900, which 100 divides but 400
             // doesn't. Single digits are accepted and printed as two, while a date without a time
             // is refused.
             Case{"2016-02-29 23:59:59", 0, "2016-02-29 23:59:59"},
             Case{"2015-02-29 00:00:00", -15, nullptr},
             Case{"1900-02-29 00:00:00", -15, nullptr},
             Case{"2000-02-29 1:2:3", 0, "2000-02-29 01:02:03"},
             Case{"2015-04-31 00:00:00", -15, nullptr},
             Case{"2015-04-30", -15, nullptr},
         }) {
        BrexDateTime value;
        EXPECT_EQ(BrexTypeUtil::str2BrexDateTime(value, text), code) << text;
        // A new buffer for each case starts at the front of room again.
        BrexWriteBuf buf(room, sizeof room);
        if (printed) {
            EXPECT_EQ(BrexTypeUtil::brexDateTime2Str(buf, value), 0);
            EXPECT_STREQ(room, printed);
        }
    }
    BrexDate date;
    EXPECT_EQ(BrexTypeUtil::str2BrexDate(date, "2015-02-29"), -14);
    EXPECT_EQ(BrexTypeUtil::str2BrexDate(date, "2016-02-29"), 0);
    BrexTime time;
    EXPECT_EQ(BrexTypeUtil::str2BrexTime(time, "12:60:00"), -13);
    EXPECT_EQ(BrexTypeUtil::str2BrexTime(time, "noon"), -13);
    EXPECT_EQ(BrexTypeUtil::str2BrexTime(time, "12:59:58"), 0);
    EXPECT_EQ(time, (BrexTime{12, 59, 58}));
}

// The first field that differs decides: 1 January 2015 comes after 31 December 2014 in spite of
// its smaller month and day. A negative hour sorts before midnight.
TEST(Conversion, Order) {
    EXPECT_EQ(BrexTypeUtil::compareBrexDate({2014, 2, 19}, {2014, 2, 20}), -1);
    EXPECT_EQ(BrexTypeUtil::compareBrexDate({2015, 1, 1}, {2014, 12, 31}), 1);
    EXPECT_EQ(BrexTypeUtil::compareBrexTime({-1, 0, 0}, {0, 0, 0}), -1);
    EXPECT_EQ(BrexTypeUtil::compareBrexDateTime({{2014, 1, 1}, {9, 0, 0}}, {{2014, 1, 1}, {9, 0, 0}}), 0);
}

TEST(Conversion, LocalTimeThereAndBack) {
    setenv("TZ", "Europe/Berlin", 1);
    // -1 is a moment like others, one second before 1970. The last two fall in summer and winter
    // time, two hours and one ahead of UTC.
    for (const int64_t moment : {int64_t{0}, int64_t{-1}, int64_t{1400000000}, int64_t{1700000000}}) {
        BrexDateTime local;
        // None of the moments is 5, so a conversion that writes nothing is noticed.
        int64_t back = 5;
        EXPECT_EQ(BrexTypeUtil::UTC2BrexDateTime(local, moment), 0);
        EXPECT_EQ(BrexTypeUtil::brexDateTime2UTC(back, local), 0);
        EXPECT_EQ(back, moment);
    }
    BrexDateTime local;
    EXPECT_EQ(BrexTypeUtil::UTC2BrexDateTime(local, 1ll << 40), -15);
    EXPECT_EQ(BrexTypeUtil::UTC2BrexDateTime(local, INT64_MAX), -16);
    int64_t seconds = 0;
    // There is no such day, and it isn't carried over into March.
    EXPECT_EQ(BrexTypeUtil::brexDateTime2UTC(seconds, {{2015, 2, 29}, {}}), -15);
}

TEST(Conversion, Addresses) {
    uint32_t ip = 0;
    char text[16];
    EXPECT_EQ(BrexTypeUtil::str2BrexIP(ip, "127.0.0.1"), 0);
    // The bytes lie in memory as 7F 00 00 01; read as a little-endian number that is 0x0100007f.
    EXPECT_EQ(ip, 0x0100007fu);
    EXPECT_EQ(BrexTypeUtil::brexIp2Str(text, sizeof text, ip), 0);
    EXPECT_STREQ(text, "127.0.0.1");
    // The text needs ten bytes with its NUL.
    EXPECT_EQ(BrexTypeUtil::brexIp2Str(text, 5, ip), -1);
    EXPECT_EQ(BrexTypeUtil::str2BrexIP(ip, "127.0.0.256"), -12);
}

TEST(Conversion, HexTexts) {
    char memory[] = "a\x01\xfe";
    char text[16];
    uint32_t size = 0;
    BrexReadBuf buf{memory, 1, 3};
    // From position 1 to length 3 there are two bytes: four digits and a NUL, so 4 is too little
    // and 5 is enough.
    EXPECT_EQ(buf.toHexStr(text, 4, &size), -1);
    EXPECT_EQ(buf.toHexStr(text, 5, &size), 0);
    EXPECT_STREQ(text, "01FE");
    EXPECT_EQ(size, 5u);

    // An odd number of digits gives -17, a character that is no digit -18.
    EXPECT_EQ(buf.fromHexStr("abc", 3, &size), -17);
    EXPECT_EQ(buf.fromHexStr("ag", 2, &size), -18);
    EXPECT_EQ(buf.fromHexStr("aB0102", 6, &size), 0);  // room for two of the three
    // Counts the digits used, four of the six.
    EXPECT_EQ(size, 4u);
    EXPECT_EQ(std::string(memory, 3), "a\xab\x01");
    EXPECT_EQ(buf.fromHexStr("7f", 2, nullptr), 0);
    // Position 1 plus the one byte written; the size may be left out.
    EXPECT_EQ(buf.length, 2u);
}
