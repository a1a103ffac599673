/*
 * Packs an image into a string, a fixed head followed by one LZ4 block, and reads it back in two
 * steps. `measurePackedImage` checks the head and returns an image without pixels; `unpackImage`
 * takes width and height from that image and fills in the pixels. It skips the head unread, so the
 * measuring has to come first, with the same bytes.
 */
#include "engine/draw/PackedImage.h"

#include <lz4hc.h>

#include <cstring>

namespace engine {
namespace {

// Little-endian, as all phones and desktops are.
struct PackedHead {
    char mark[4] = {'P', 'I', 'X', '4'};
    int32_t width = 0, height = 0, density = 1;
};

}  // namespace

std::string packImage(const Image& image) {
    const PackedHead head{
        .width = image.width, .height = image.height, .density = static_cast<int32_t>(image.density)};
    const int size = static_cast<int>(image.pixels.size());
    std::string bytes(sizeof head + LZ4_compressBound(size), '\0');
    std::memcpy(bytes.data(), &head, sizeof head);
    // Returns the number of bytes written. The string was made for the worst case and is cut to
    // that number below.
    const int packed = LZ4_compress_HC(reinterpret_cast<const char*>(image.pixels.data()), &bytes[sizeof head],
                                       size, LZ4_compressBound(size), LZ4HC_CLEVEL_DEFAULT);
    bytes.resize(sizeof head + packed);
    return bytes;
}

bool isPackedImage(std::string_view bytes) {
    return bytes.starts_with(std::string_view(PackedHead().mark, sizeof PackedHead::mark));
}

std::optional<Image> measurePackedImage(std::string_view bytes) {
    PackedHead head;
    // The mark takes just four bytes, so the length is checked too before the whole head is
    // copied.
    if (!isPackedImage(bytes) || bytes.size() < sizeof head) return {};
    std::memcpy(&head, bytes.data(), sizeof head);
    if (head.width < 1 || head.height < 1 || head.density < 1) return {};
    return Image{head.width, head.height, {}, static_cast<float>(head.density)};
}

bool unpackImage(std::string_view bytes, Image& image) {
    bytes.remove_prefix(sizeof(PackedHead));
    image.pixels.resize(size_t(image.width) * image.height * 4);
    const auto size = static_cast<int>(image.pixels.size());
    // The result is negative for a damaged block and too small for one that holds fewer pixels, so
    // both fail the comparison.
    return LZ4_decompress_safe(bytes.data(), reinterpret_cast<char*>(image.pixels.data()),
                               static_cast<int>(bytes.size()), size) == size;
}

}  // namespace engine
