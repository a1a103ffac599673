/*
 * Builds readable dumps of named values at the cursor of a write buffer. The public calls for
 * single values differ mainly in how they print the value: they hand that part as a lambda to
 * `printItem`, which puts the indent and name before it and the separator behind it. `inTurn` runs
 * these parts in order and passes on the first error. Parts written before an error stay in the
 * buffer, so a failed item can be left half printed.
 */
#include "protocol/BrexBufUtil.h"

namespace halvic_brex_rename {
namespace {

// Takes the steps one after the other up to the first that fails, and returns its code.
template <class... Steps>
int inTurn(const Steps&... steps) {
    // The fold over || stops at the first nonzero code, and `result` keeps that code where the
    // fold itself would give only true or false. Steps behind it are not called.
    int result = 0;
    (void)((result = steps()) || ...);
    return result;
}

// Four spaces a level: an indent of 2 gives eight.
int printIndent(BrexWriteBuf& buf, int indent) {
    return BrexBufUtil::printMultiStr(buf, "    ", indent);
}

// A name as `printVariable` opens it, then what `print` appends, then the separator.
template <class Print>
int printItem(BrexWriteBuf& buf, int indent, char separator, const char* name, const Print& print) {
    // `false` leaves the name open, as "name: ", so that the value can follow. `print` is itself a
    // step, and must return 0 or an error code like the others.
    return inTurn([&] { return BrexBufUtil::printVariable(buf, indent, separator, name, false); }, print,
                  [&] { return buf.writeCharWithNull(separator); });
}

// The same for an element of an array: index 3 opens as "name[3]: ".
template <class Print>
int printItem(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
              const Print& print) {
    return inTurn([&] { return BrexBufUtil::printVariable(buf, indent, separator, name, index, false); }, print,
                  [&] { return buf.writeCharWithNull(separator); });
}

// Prints the units as numbers, the closing zero included: the units 0x41 and 0 give " 0x0041
// 0x0000". The text must not be null and must end with a zero unit, as nothing else but a full
// buffer stops the loop.
int printUnits(BrexWriteBuf& buf, const uint16_t* text) {
    int result = 0;
    do {
        result = buf.textize(" 0x%04x", *text);
    } while (!result && *text++);
    return result;
}

}  // namespace

int BrexBufUtil::printMultiStr(BrexWriteBuf& buf, const char* text, int count) {
    if (!text) return -8;
    int result = 0;
    // A count of zero or less prints nothing and returns 0. After an error the copies that did fit
    // remain.
    for (; count > 0 && !result; --count) result = buf.textize("%s", text);
    return result;
}

int BrexBufUtil::printVariable(BrexWriteBuf& buf, int indent, char separator, const char* name, bool closed) {
    // With '\n' as separator, closed gives "name" and a line break, and open gives "name: ".
    return inTurn([&] { return printIndent(buf, indent); },
                  [&] { return closed ? buf.textize("%s%c", name, separator) : buf.textize("%s: ", name); });
}

int BrexBufUtil::printVariable(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                               bool closed) {
    return inTurn([&] { return printIndent(buf, indent); },
                  [&] {
                      return closed ? buf.textize("%s[%u]%c", name, index, separator)
                                    : buf.textize("%s[%u]: ", name, index);
                  });
}

int BrexBufUtil::printVariable(BrexWriteBuf& buf, int indent, char separator, const char* name, const char* format,
                               ...) {
    va_list arguments;
    va_start(arguments, format);
    // The lambda uses the argument list by reference and runs at most once, which matters because
    // a va_list cannot be read a second time without being restarted. An error inside it comes
    // back as a code, so va_end is reached either way.
    const int result = printItem(buf, indent, separator, name, [&] { return buf.vtextize(format, arguments); });
    va_end(arguments);
    return result;
}

int BrexBufUtil::printVariable(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                               const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    const int result =
        printItem(buf, indent, separator, name, index, [&] { return buf.vtextize(format, arguments); });
    va_end(arguments);
    return result;
}

// The separator goes unused, since the values still have to follow on this line; ending it is up
// to the caller. The range shows the last index: a count of 3 gives "name[0 : 2]:", and an empty
// array "name[0 : -1]:".
int BrexBufUtil::printArray(BrexWriteBuf& buf, int indent, char, const char* name, int64_t count) {
    return inTurn([&] { return printIndent(buf, indent); },
                  [&] { return buf.textize("%s[0 : %lld]:", name, static_cast<long long>(count - 1)); });
}

int BrexBufUtil::printString(BrexWriteBuf& buf, int indent, char separator, const char* name, const char* text) {
    // The text is an argument and not the format, so percent signs in it are printed as they
    // stand.
    return printItem(buf, indent, separator, name, [&] { return buf.textize("%s", text); });
}

int BrexBufUtil::printString(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                             const char* text) {
    return printItem(buf, indent, separator, name, index, [&] { return buf.textize("%s", text); });
}

int BrexBufUtil::printWString(BrexWriteBuf& buf, int indent, char separator, const char* name,
                              const uint16_t* text) {
    // Each unit brings its own leading space, so two spaces stand between the colon and the first
    // number.
    return printItem(buf, indent, separator, name, [&] { return printUnits(buf, text); });
}

int BrexBufUtil::printWString(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                              const uint16_t* text) {
    return printItem(buf, indent, separator, name, index, [&] { return printUnits(buf, text); });
}

int BrexBufUtil::printBrexIP(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t ip) {
    // The value is written straight into the same buffer, without a temporary string. A nonzero
    // code from the conversion ends the item before its separator.
    return printItem(buf, indent, separator, name, [&] { return BrexTypeUtil::brexIp2Str(buf, ip); });
}

int BrexBufUtil::printBrexIP(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                             uint32_t ip) {
    return printItem(buf, indent, separator, name, index, [&] { return BrexTypeUtil::brexIp2Str(buf, ip); });
}

int BrexBufUtil::printBrexTime(BrexWriteBuf& buf, int indent, char separator, const char* name, BrexTime time) {
    return printItem(buf, indent, separator, name, [&] { return BrexTypeUtil::brexTime2Str(buf, time); });
}

int BrexBufUtil::printBrexTime(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                               BrexTime time) {
    return printItem(buf, indent, separator, name, index, [&] { return BrexTypeUtil::brexTime2Str(buf, time); });
}

int BrexBufUtil::printBrexDate(BrexWriteBuf& buf, int indent, char separator, const char* name, BrexDate date) {
    return printItem(buf, indent, separator, name, [&] { return BrexTypeUtil::brexDate2Str(buf, date); });
}

int BrexBufUtil::printBrexDate(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                               BrexDate date) {
    return printItem(buf, indent, separator, name, index, [&] { return BrexTypeUtil::brexDate2Str(buf, date); });
}

int BrexBufUtil::printBrexDateTime(BrexWriteBuf& buf, int indent, char separator, const char* name,
                                   BrexDateTime dateTime) {
    // Here the value prints itself, and its code is treated like that of any other step.
    return printItem(buf, indent, separator, name, [&] { return dateTime.print2Buf(buf); });
}

int BrexBufUtil::printBrexDateTime(BrexWriteBuf& buf, int indent, char separator, const char* name, uint32_t index,
                                   BrexDateTime dateTime) {
    return printItem(buf, indent, separator, name, index, [&] { return dateTime.print2Buf(buf); });
}

}  // namespace halvic_brex_rename
