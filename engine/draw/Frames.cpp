/*
 * Turns sheets, property lists that name parts of one picture, into sprite frames that are found
 * by name. `addSheet` reads the list, loads the picture, then stores the frames and, under the
 * list's full path, a record of their names. `removeSheet` and `namesOf` work from that record,
 * while `frame` looks in the one table that all sheets share. A record may outlast its frames, so
 * `addSheet` checks both before it skips the reading.
 */
#include "engine/draw/Frames.h"

#include <array>

#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/draw/NamedObjects.h"

namespace engine {
namespace {

// Numbers with blanks between them; what is missing is 0.
template <size_t count>
std::array<float, count> numbers(const std::string& text) {
    std::array<float, count> result{};
    const char* at = text.c_str();
    for (float& number : result) {
        char* end = nullptr;
        // Where no number can be read, `strtof` returns 0 and `end` stays at `at`, so the rest
        // becomes 0 too: `3 4` gives 3, 4, 0, 0.
        number = std::strtof(at, &end);
        at = end;
    }
    return result;
}

SpriteFrame* readFrame(const Property& entry, Texture* texture) {
    const auto [x, y, width, height] = numbers<4>(entry["rect"].text());
    const auto [offsetX, offsetY] = numbers<2>(entry["offset"].text());
    const auto [wholeWidth, wholeHeight] = numbers<2>(entry["size"].text());
    const Size part{std::max(width, 0.f), std::max(height, 0.f)};
    // Without a size in the entry, the frame is as large as its part.
    const Size whole = wholeWidth > 0 ? Size{wholeWidth, wholeHeight} : part;
    return SpriteFrame::create(texture, {{x, y}, part}, {offsetX, offsetY}, whole);
}

}  // namespace

SpriteFrame* SpriteFrame::create(Texture* texture) {
    // Null has to be caught here, because the texture is asked for its size.
    return texture ? create(texture, Rect{{}, texture->size()}) : nullptr;
}

SpriteFrame* SpriteFrame::create(Texture* texture, Rect rect) {
    return create(texture, rect, {}, rect.size());
}

SpriteFrame* SpriteFrame::create(Texture* texture, Rect rect, Point offset, Size size) {
    return make<SpriteFrame>(texture, rect, offset, size);
}

bool SpriteFrame::init(Texture* texture, Rect rect, Point offset, Size size) {
    texture_ = texture;
    rect_ = rect;
    offset_ = offset;
    size_ = size;
    // False for a null texture, so `init` succeeds only with one.
    return texture;
}

struct FrameCache::State {
    struct Sheet {
        std::string picture;  // its path
        std::vector<std::string> frames;
    };
    NamedObjects<SpriteFrame> frames;
    std::map<std::string, Sheet, std::less<>> sheets;  // as read before; their frames may be gone

    // Whether the sheet's frames are all there, with the texture that its picture has now.
    bool complete(const Sheet& sheet) {
        // A picture that was dropped and loaded again is another texture, so frames that hold the
        // old one don't count.
        Texture* texture = TextureCache::get().find(sheet.picture);
        return texture && std::all_of(sheet.frames.begin(), sheet.frames.end(), [&](const std::string& name) {
                   const SpriteFrame* frame = frames.find(name);
                   return frame && frame->texture() == texture;
               });
    }
};

FrameCache::FrameCache() : state_(*new State) {}

FrameCache& FrameCache::get() {
    static auto& cache = *new FrameCache;
    return cache;
}

bool FrameCache::addSheet(std::string_view plist) {
    const std::string path = Files::get().fullPath(plist);
    if (auto known = state_.sheets.find(path); known != state_.sheets.end() && state_.complete(known->second)) {
        return true;
    }
    const Property sheet = readPropertyList(path.empty() ? plist : path);
    if (!sheet) return false;
    const std::string picture = sheet["texture"].text();
    // Without a name in the list, the picture lies beside it: `ui/shop.plist` gives `ui/shop.png`.
    const std::string picturePath =
        picture.empty() ? path.substr(0, path.rfind('.')) + ".png" : besideFile(path, picture);
    const auto& frames = sheet["frames"].dictionary();
    if (frames.empty()) {
        log("Sheet without frames: %s", path.c_str());
        return false;
    }
    Texture* texture = TextureCache::get().add(picturePath);
    if (!texture) return false;
    // Nothing is recorded until both list and picture are there, so a failed call leaves earlier
    // frames and records alone.
    State::Sheet& read = state_.sheets[path];
    read = {picturePath, {}};
    for (auto& [name, entry] : frames) {
        read.frames.push_back(name);
        state_.frames.put(name, readFrame(entry, texture));
    }
    return true;
}

SpriteFrame* FrameCache::frame(std::string_view name) const {
    return state_.frames.find(name);
}

// Answers from the record, so it may name frames that are gone by now.
std::vector<std::string> FrameCache::namesOf(std::string_view plist) const {
    const auto sheet = state_.sheets.find(Files::get().fullPath(plist));
    return sheet == state_.sheets.end() ? std::vector<std::string>() : sheet->second.frames;
}

void FrameCache::removeSheet(std::string_view plist) {
    const auto sheet = state_.sheets.find(Files::get().fullPath(plist));
    if (sheet == state_.sheets.end()) return;
    for (auto& name : sheet->second.frames) state_.frames.remove(name);
    // The record goes last, since the loop runs over its names.
    state_.sheets.erase(sheet);
}

void FrameCache::removeUnused() {
    // The records stay. If frames of a sheet went, the next `addSheet` finds them missing and
    // reads it again.
    state_.frames.removeUnused();
}

void FrameCache::removeAll() {
    state_.frames.removeAll();
    state_.sheets.clear();
}

}  // namespace engine
