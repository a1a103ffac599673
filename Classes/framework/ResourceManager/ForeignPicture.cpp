#include "Classes/framework/ResourceManager/ForeignPicture.h"

#include <algorithm>

namespace {

constexpr size_t longestHeader = 30;  // the part of a file that holds the picture's size

// Reads a number whose lowest byte comes first, as these formats have it.
uint32_t number(std::string_view bytes, size_t at, size_t length) {
    uint32_t value = 0;
    for (size_t i = length; i-- > 0;) value = value << 8 | static_cast<uint8_t>(bytes[at + i]);
    return value;
}

std::optional<PictureSize> sizeOfWebp(std::string_view bytes) {
    const std::string_view kind = bytes.substr(12, 4);
    if (kind == "VP8 ") return PictureSize{number(bytes, 26, 2) & 0x3FFF, number(bytes, 28, 2) & 0x3FFF};
    if (kind == "VP8X") return PictureSize{number(bytes, 24, 3) + 1, number(bytes, 27, 3) + 1};
    if (kind != "VP8L") return {};
    const uint32_t both = number(bytes, 21, 4);
    return PictureSize{(both & 0x3FFF) + 1, (both >> 14 & 0x3FFF) + 1};
}

// A height below 0 means that the top row comes first.
std::optional<PictureSize> sizeOfBmp(std::string_view bytes) {
    constexpr uint32_t oldHeader = 12;
    if (number(bytes, 14, 4) == oldHeader) return PictureSize{number(bytes, 18, 2), number(bytes, 20, 2)};
    const uint32_t height = number(bytes, 22, 4);
    return PictureSize{number(bytes, 18, 4), std::min(height, -height)};
}

}  // namespace

std::optional<PictureSize> sizeOfForeignPicture(std::string_view bytes) {
    if (bytes.size() < longestHeader) return {};
    if (bytes.starts_with("GIF8")) return PictureSize{number(bytes, 6, 2), number(bytes, 8, 2)};
    if (bytes.starts_with("BM")) return sizeOfBmp(bytes);
    if (bytes.starts_with("RIFF") && bytes.substr(8, 4) == "WEBP") return sizeOfWebp(bytes);
    return {};
}
