/*
 * Loads pictures and finds their sizes, in a thorough and a quick way. `measureImage` goes through
 * `readImage`, which decodes the whole file and logs what is wrong, and remembers good results by
 * content. `measureQuickly` looks at the beginning of the file, and at its end where a download
 * may have been cut short.
 */
#include "engine/draw/PictureFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstring>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/draw/PackedImage.h"

namespace engine {
namespace {

// Whether the file ends as a PNG or JPEG does.
bool isWhole(int file) {
    char end[8];
    // Seeking fails for a file of fewer than eight bytes, which therefore counts as cut short.
    if (lseek(file, -8, SEEK_END) < 0 || read(file, end, sizeof end) != sizeof end) return false;
    return !std::memcmp(end, "IEND\xAE\x42\x60\x82", 8) || !std::memcmp(end + 6, "\xFF\xD9", 2);
}

}  // namespace

std::optional<Image> readImage(std::string_view path) {
    const auto bytes = Files::get().read(path);
    auto image = bytes ? Image::decode(*bytes) : std::nullopt;
    if (!bytes) {
        logMissing("picture", nameForLog(path));
    } else if (!image) {
        log("Broken picture: %s", nameForLog(path).c_str());
    }
    return image;
}

// Failures aren't remembered: a broken picture is read and decoded again at the next call.
std::optional<Image> measureImage(std::string_view path) {
    // The pictures that were measured before, by a hash of their file's content.
    static auto& sound = *new std::unordered_map<size_t, Image>;
    const size_t content = std::hash<std::string_view>()(Files::get().read(path).value_or(""));
    if (const auto known = sound.find(content); known != sound.end()) return known->second;
    auto image = readImage(path);
    if (!image) return {};
    std::vector<uint8_t>().swap(image->pixels);  // frees the memory, which an assignment would keep
    return sound[content] = std::move(*image);
}

std::optional<Image> measureQuickly(const std::string& path) {
    const int file = path.empty() ? -1 : open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return {};
    char start[4096];
    // A failed read gives -1, which becomes an empty view instead of a huge length.
    const std::string_view bytes(start,
                                 static_cast<size_t>(std::max<ssize_t>(read(file, start, sizeof start), 0)));
    // Files outside the writable folder are taken as whole. `isWhole` comes last, as it costs
    // another read and moves the file's position, so the beginning must have been read by then.
    const bool isSure = isPackedImage(bytes) || !path.starts_with(Files::get().writablePath()) || isWhole(file);
    close(file);
    return isSure ? Image::measure(bytes) : std::nullopt;
}

// A picture 200 pixels wide with density 2 is 100 points wide.
Size sizeOf(const Image& image) {
    return Size{static_cast<float>(image.width), static_cast<float>(image.height)} * (1 / image.density);
}

}  // namespace engine
