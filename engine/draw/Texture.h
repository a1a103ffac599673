#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

namespace engine {

// Pixels in memory, RGBA with premultiplied alpha, top row first.
struct Image {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    // PNG or JPEG, told by the content. Nothing for a broken picture.
    static std::optional<Image> decode(std::string_view bytes);
    // Writes PNG or, for a name that ends so, JPEG.
    bool save(const std::string& path) const;
};

// A picture that can be drawn. It knows its size at once; the pixels reach the GPU at the first draw.
class Texture : public Object {
public:
    static Texture* create(Image image);
    ~Texture() override;

    Size size() const { return size_; }
    // Binds nothing; uploads when that is still to do. 0 without a GL context.
    unsigned glName();
    // The GL context is new: the picture has to come again, from its file or its maker.
    void reload();
    const std::string& path() const { return path_; }

private:
    friend class TextureCache;
    Size size_;
    std::string path_;
    Image image_;  // until it is uploaded
    unsigned glName_ = 0;
};

// Textures by their whole path: equal names in two folders are two pictures.
class TextureCache {
public:
    static TextureCache& get();

    // `name` is relative, through the search, or absolute. Null for a missing or broken picture, with one log
    // line.
    Texture* add(std::string_view name);
    Texture* find(std::string_view name) const;
    // What is in use keeps a dropped texture; the next `add` reads the file again.
    void remove(std::string_view name);
    void removeByPrefix(std::string_view prefix);  // below the search paths and the writable directory
    void removeUnused();
    void removeAll();
    void reloadAll();

private:
    struct State;
    TextureCache();
    State& state_;
};

}  // namespace engine
