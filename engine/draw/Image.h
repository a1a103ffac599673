#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Pixels in memory, RGBA with premultiplied alpha, top row first.
struct Image {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;
    // Pixels a point: what the file says, 1 when it says nothing.
    float density = 1;

    static Image blank(int width, int height);
    // The most that `decode` accepts. A small file can claim to be a huge picture, or have endless scans, and
    // would keep the game busy for days.
    struct Limits {
        unsigned side = 8192, pixels = 4096 * 4096;
        int scans = 100;  // of a progressive JPEG; tools make about ten
    };
    // Reads PNG, JPEG or the game's own kind, told by the content. Returns nothing for a broken picture.
    static std::optional<Image> decode(std::string_view bytes, const Limits& limits);
    static std::optional<Image> decode(std::string_view bytes) { return decode(bytes, Limits()); }
    // Reads size and density without the pixels. The first few kilobytes of a file are enough. The rest may
    // still be broken.
    static std::optional<Image> measure(std::string_view bytes);
    // Writes PNG or, for a name that ends so, JPEG.
    bool save(const std::string& path) const;
    // Half as wide and high: each pixel is the mean of four.
    Image halved() const;

    uint8_t* row(int y) { return pixels.data() + size_t(y) * width * 4; }
    const uint8_t* row(int y) const { return pixels.data() + size_t(y) * width * 4; }
};

}  // namespace engine
