#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

// What a GIF, BMP or WebP file says of its size. The engine doesn't decode them, but the phone does.
struct PictureSize {
    uint32_t width, height;
};
std::optional<PictureSize> sizeOfForeignPicture(std::string_view bytes);
