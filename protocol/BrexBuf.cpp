/*
 * Bounds-checked writing and reading at a cursor, for binary numbers, raw bytes and text. Each
 * method compares the size it needs with what is left before it moves the cursor, so a caller can
 * stop at the first nonzero code. Calls that take a position serve to fill in a place passed
 * earlier.
 */
#include "protocol/BrexBuf.h"

#include <algorithm>
#include <cstdio>

namespace halvic_brex_rename {
namespace {

int hexDigit(char digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    if (digit >= 'a' && digit <= 'f') return digit - 'a' + 10;
    if (digit >= 'A' && digit <= 'F') return digit - 'A' + 10;
    return -1;
}

}  // namespace

int BrexWriteBuf::writeBytes(const void* source, uint32_t size) {
    if (!source) return -8;
    if (room() < size) return -1;
    std::memcpy(start_ + position_, source, size);
    position_ += size;
    return 0;
}

// The skipped bytes keep their old content until they are filled. For a length, note `position()`,
// reserve 4, write the body, then call `writeUInt32` with the noted position.
int BrexWriteBuf::reserve(uint32_t size) {
    if (position_ > length_ || room() < size) return -1;
    position_ += size;
    return 0;
}

int BrexWriteBuf::writeChar(char value, uint32_t position) {
    if (position >= length_) return -1;
    start_[position] = value;
    return 0;
}

int BrexWriteBuf::writeUInt32(uint32_t value, uint32_t position) {
    // The first test keeps the unsigned subtraction from wrapping: with length 10, position 12
    // would otherwise seem to leave billions of bytes. Position 8 leaves 2 and is refused.
    if (position > length_ || length_ - position < sizeof value) return -1;
    value = swapToBigEndian(value);
    std::memcpy(start_ + position, &value, sizeof value);
    return 0;
}

int BrexWriteBuf::writeCharWithNull(char value) {
    if (room() < 2) return -1;
    start_[position_++] = value;
    start_[position_] = '\0';
    return 0;
}

int BrexWriteBuf::textize(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    const int result = vtextize(format, arguments);
    va_end(arguments);
    return result;
}

int BrexWriteBuf::vtextize(const char* format, va_list arguments) {
    if (!room()) return -1;
    const int size = std::vsnprintf(start_ + position_, room(), format, arguments);
    // vsnprintf returns the length without the NUL, so a result equal to the room means that the
    // text was cut: "hello" needs a room of 6.
    if (size < 0 || static_cast<uint32_t>(size) >= room()) return -1;
    position_ += size;
    return 0;
}

int BrexReadBuf::readBytes(void* target, uint32_t size) {
    if (!target) return -8;
    if (left() < size) return -2;
    std::memcpy(target, start + position, size);
    position += size;
    return 0;
}

int BrexReadBuf::readUInt32(uint32_t& value, uint32_t place) const {
    if (place > length || length - place < sizeof value) return -2;
    std::memcpy(&value, start + place, sizeof value);
    value = swapToBigEndian(value);
    return 0;
}

int BrexReadBuf::toHexStr(char* text, uint32_t capacity, uint32_t* written) const {
    // Counted in 64 bits, as twice a large 32-bit length would wrap and pass the capacity test.
    const uint64_t size = 2ull * left() + 1;
    if (!text || capacity < size) return -1;
    for (uint32_t at = 0; at < left(); ++at) {
        const auto byte = static_cast<uint8_t>(start[position + at]);
        *text++ = "0123456789ABCDEF"[byte >> 4];
        *text++ = "0123456789ABCDEF"[byte & 15];
    }
    *text = '\0';
    if (written) *written = static_cast<uint32_t>(size);
    return 0;
}

int BrexReadBuf::fromHexStr(const char* text, uint32_t textLength, uint32_t* used) {
    if (textLength % 2) return -17;
    const uint32_t size = std::min(textLength / 2, left());
    char* target = const_cast<char*>(start) + position;
    for (uint32_t at = 0; at < size; ++at) {
        const int high = hexDigit(text[2 * at]);
        const int low = hexDigit(text[2 * at + 1]);
        // Bytes decoded before the bad digit are already stored, but position and length are
        // unchanged.
        if (high < 0 || low < 0) return -18;
        target[at] = static_cast<char>(high << 4 | low);
    }
    // With position 2 and the text "0A1B", two bytes are stored and the length becomes 4, so
    // `left()` is then just the decoded bytes.
    length = position + size;
    if (used) *used = 2 * size;
    return 0;
}

}  // namespace halvic_brex_rename
