#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "engine/draw/Image.h"

namespace engine {

class PagePlace;

// A picture that can be drawn. It knows its size at once; the pixels reach the GPU at the first draw. Until then a
// worker gets them out of their file. Small ones share pages, and where half the size is sharp enough, it is all
// that is kept.
class Texture : public Object {
public:
    static Texture* create(Image image);
    // Without pixels of its own, to be drawn on.
    static Texture* createEmpty(Size size, float density);
    // To paste letters in, which are white and take half the room.
    static Texture* createForLetters(int side);
    bool init(Image image, Size size, float density, std::string path);
    Texture();
    ~Texture() override;

    Size size() const { return size_; }                // in points
    Size sizeInPixels() const;                         // whole ones
    const std::string& path() const { return path_; }  // empty when it is from no file
    // Whether this screen shows a point on so few pixels that pictures may be loaded at half their size.
    static bool halfIsEnough();
    // Whether the picture must be loaded at its full size when each of its points covers that many pixels.
    bool needsWholeFor(float pixels) const { return pixels > mostForHalf_; }
    void needWhole();
    // The texture's name for GL. Uploads the pixels if that hasn't been done yet. 0 without a GL context, or while
    // the pixels are still being read.
    unsigned glName();
    // Small pictures share a texture, which counts as 1 wide and high: this is the picture's part of it. Ask
    // again when `glName` changes.
    const Rect& part() const { return part_; }
    // Puts a letter into a texture for letters, its upper left corner at (x, y). A pixel has two equal bytes,
    // one for white and one for alpha.
    void paste(const std::vector<uint8_t>& pixels, int width, int x, int y);
    // The GL context is new: the picture comes again at the next draw, from its file or from memory.
    void reload();
    // Has a worker decode the file, so that the first draw needn't wait for that.
    void prepare();
    // Large pictures that nothing has shown for ten seconds leave the memory. The next draw reads them again.
    static void restUnseen();
    void rest();                                     // frees its pixels until the next draw
    unsigned lastSeen() const { return lastSeen_; }  // the frame
    float bytes() const;                             // of its pixels, wherever they are

private:
    struct Coming;
    bool hasHalf() const;
    bool isSmall() const;
    void chooseSize();
    Image arrived();
    void upload();
    void uploadAlone(const Image& image);
    void changeSize(bool isInUse);
    void leaveGpu();

    Size size_;
    float density_ = 1;  // pixels a point, in its file
    std::string path_;
    std::shared_ptr<Coming> coming_;
    Image image_;                       // kept when no file can bring it again, else until it is uploaded
    std::unique_ptr<PagePlace> place_;  // when it shares its texture
    Rect part_{0, 0, 1, 1};
    unsigned glName_ = 0;
    unsigned lastSeen_, neededWhole_ = 0;  // frames
    float mostForHalf_ = 0;                // see `needsWholeFor`
    bool wantsHalf_ = false, isHalf_ = false, hasLetters_ = false;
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
    // Sprites that show the texture keep it, but the next `add` reads the file again.
    void remove(std::string_view name);
    void removeByPrefix(std::string_view prefix);  // below the search paths and the writable directory
    // Drops what nobody else holds. What is only held by nodes that end with this frame is dropped a moment later.
    void removeUnused();
    // When the textures take too much memory, drops those that nobody else holds, the longest unseen first. The
    // others stay, since what was shown a moment ago often comes again.
    void makeRoom();
    void removeAll();
    void reloadAll();  // also textures that were removed here, but are still in use

private:
    struct State;
    TextureCache();
    State& state_;
};

}  // namespace engine
