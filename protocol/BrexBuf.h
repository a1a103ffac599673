#pragma once

#include <cstdarg>
#include <cstdint>
#include <cstring>

// Cursors over memory that the caller provides. Numbers are big-endian. Each call returns 0, or a code of
// `BrexError` and leaves the cursor where it was.
namespace halvic_brex_rename {

template <class Number>
inline Number swapToBigEndian(Number value) {
    if constexpr (sizeof value == 2) return __builtin_bswap16(value);
    if constexpr (sizeof value == 4) return __builtin_bswap32(value);
    if constexpr (sizeof value == 8) return __builtin_bswap64(value);
    return value;
}

class BrexWriteBuf {
public:
    BrexWriteBuf(char* start, uint32_t length) : start_(start), length_(start ? length : 0) {}

    char* start() const { return start_; }
    uint32_t position() const { return position_; }
    uint32_t length() const { return length_; }
    uint32_t room() const { return position_ < length_ ? length_ - position_ : 0; }

    int writeUInt8(uint8_t value) { return write(value); }
    int writeUInt16(uint16_t value) { return write(value); }
    int writeUInt32(uint32_t value) { return write(value); }
    int writeUInt64(uint64_t value) { return write(value); }
    int writeBytes(const void* source, uint32_t size);
    // Leaves room for what is known only later, such as a length.
    int reserve(uint32_t size);

    // These two store at a place and leave the cursor alone.
    int writeChar(char value, uint32_t position);
    int writeUInt32(uint32_t value, uint32_t position);

    // These write text. The NUL that they put behind it is overwritten by what is written next.
    int writeCharWithNull(char value);
    [[gnu::format(printf, 2, 3)]] int textize(const char* format, ...);
    int vtextize(const char* format, va_list arguments);

private:
    template <class Number>
    int write(Number value) {
        if (room() < sizeof value) return -1;
        value = swapToBigEndian(value);
        std::memcpy(start_ + position_, &value, sizeof value);
        position_ += sizeof value;
        return 0;
    }

    char* start_;
    uint32_t position_ = 0;
    uint32_t length_;
};

struct BrexReadBuf {
    const char* start = nullptr;
    uint32_t position = 0;
    uint32_t length = 0;

    uint32_t left() const { return position < length ? length - position : 0; }

    int readUInt8(uint8_t& value) { return read(value); }
    int readUInt16(uint16_t& value) { return read(value); }
    int readUInt32(uint32_t& value) { return read(value); }
    int readUInt64(uint64_t& value) { return read(value); }
    int readBytes(void* target, uint32_t size);
    // Reads at a place and leaves the cursor alone.
    int readUInt32(uint32_t& value, uint32_t place) const;

    // The unread bytes as hexadecimal text. `written` counts the NUL.
    int toHexStr(char* text, uint32_t capacity, uint32_t* written) const;
    // Decodes hexadecimal text into the buffer's own memory, which must then be writable, as much as fits between
    // position and length. The length then ends behind the decoded bytes.
    int fromHexStr(const char* text, uint32_t textLength, uint32_t* used);

private:
    template <class Number>
    int read(Number& value) {
        if (left() < sizeof value) return -2;
        std::memcpy(&value, start + position, sizeof value);
        value = swapToBigEndian(value);
        position += sizeof value;
        return 0;
    }
};

}  // namespace halvic_brex_rename
