#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "engine/draw/Image.h"

namespace engine {

// A picture that can be drawn. It knows its size at once; the pixels reach the GPU at the first draw. Until then a
// worker gets them out of their file.
class Texture : public Object {
public:
    static Texture* create(Image image);
    // Without pixels of its own, to be drawn on.
    static Texture* createEmpty(Size size, float density);
    bool init(Image image, Size size, float density, std::string path);
    Texture();
    ~Texture() override;

    Size size() const { return size_; }                // in points
    Size sizeInPixels() const;                         // whole ones
    const std::string& path() const { return path_; }  // empty when it is from no file
    // Uploads when that is still to do. 0 without a GL context.
    unsigned glName();
    // Puts `part` into a texture made from an image, its upper left corner at (x, y).
    void paste(const Image& part, int x, int y);
    // The GL context is new: the picture comes again at the next draw, from its file or from memory.
    void reload();
    // The first draw will need its file's pixels, which a worker may decode until then.
    void prepare();
    // Large pictures that nothing has shown for ten seconds leave the memory. The next draw reads them again.
    static void restUnseen();
    unsigned lastSeen() const { return lastSeen_; }  // the frame
    float bytes() const;                             // of its pixels, wherever they are

private:
    struct Coming;
    Image arrived();
    void upload();
    void leaveGpu();

    Size size_;
    float density_ = 1;  // pixels a point
    std::string path_;
    std::shared_ptr<Coming> coming_;
    Image image_;  // kept when no file can bring it again, else until it is uploaded
    unsigned glName_ = 0;
    unsigned lastSeen_;                    // the frame
    int changedFrom_ = 0, changedTo_ = 0;  // rows that the GPU does not have yet
};

// The path of a file that lies beside the one at `path`.
std::string besideFile(const std::string& path, std::string_view name);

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
    // What only nodes hold that die with this frame goes a moment later.
    void removeUnused();
    // Drops what nobody else holds only as far as others need its room. What was shown a moment ago often comes
    // again.
    void makeRoom();
    void removeAll();
    void reloadAll();  // those in use that were dropped, too

private:
    struct State;
    TextureCache();
    State& state_;
};

}  // namespace engine
