#pragma once

#include "protocol/BrexBuf.h"
#include "protocol/BrexTime.h"

namespace halvic_brex_rename {

// Prints named values as text, one item a call: the indent, the name, the value, the separator. An indent below
// zero stands for none. Each returns 0 or the first error of the buffer.
class BrexBufUtil {
public:
    static int printMultiStr(BrexWriteBuf& buf, const char* text, int count);

    // The name alone: with the separator when `closed`, else with ": " for the value that follows.
    static int printVariable(BrexWriteBuf& buf, int indent, char separator, const char* name, bool closed);
    static int printVariable(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                             bool closed);
    [[gnu::format(printf, 5, 6)]] static int printVariable(BrexWriteBuf& buf, int indent, char separator,
                                                           const char* name, const char* format, ...);
    [[gnu::format(printf, 6, 7)]] static int printVariable(BrexWriteBuf& buf, int indent, char separator,
                                                           const char* name, uint32_t index, const char* format,
                                                           ...);
    // The head of an array of `count` values, which follow on the same line.
    static int printArray(BrexWriteBuf& buf, int indent, char separator, const char* name, int64_t count);

    static int printString(BrexWriteBuf& buf, int indent, char separator, const char* name, const char* text);
    static int printString(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                           const char* text);
    static int printWString(BrexWriteBuf& buf, int indent, char separator, const char* name, const uint16_t* text);
    static int printWString(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                            const uint16_t* text);
    static int printBrexIP(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t ip);
    static int printBrexIP(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                           uint32_t ip);
    static int printBrexTime(BrexWriteBuf& buf, int indent, char separator, const char* name, BrexTime time);
    static int printBrexTime(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                             BrexTime time);
    static int printBrexDate(BrexWriteBuf& buf, int indent, char separator, const char* name, BrexDate date);
    static int printBrexDate(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                             BrexDate date);
    static int printBrexDateTime(BrexWriteBuf& buf, int indent, char separator, const char* name,
                                 BrexDateTime dateTime);
    static int printBrexDateTime(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                                 BrexDateTime dateTime);
};

}  // namespace halvic_brex_rename
