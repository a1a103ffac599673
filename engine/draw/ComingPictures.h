#pragma once

#include <atomic>
#include <memory>
#include <optional>
#include <string>

#include "engine/draw/Pages.h"

// Workers get pictures out of their files. A frame waits for the small pictures that it draws, as long as it has
// time for that. All others appear as soon as they are there. What should appear whole waits for its pictures.
namespace engine {

unsigned picturesAskedFor();               // how many until now
bool havePicturesCome(unsigned askedFor);  // whether the first `askedFor` of them are there

// Each `begin` needs its `end`; pairs may nest. With patience, a frame waits for every picture that it draws:
// for what is drawn only once, such as a texture. With haste it waits for none: for what is hidden anyway, such
// as a map behind a loading page. With both, it waits.
void beginPatience();
void endPatience();
void beginHaste();
void endHaste();
// Patience for one block of code: it draws something that must never be seen with gaps, such as a logo or a
// loading page.
struct Patience {
    Patience() { beginPatience(); }
    ~Patience() { endPatience(); }
};

// Haste for one block of code: it draws something that may appear a little late, rather than make the frame
// slow.
struct Haste {
    Haste() { beginHaste(); }
    ~Haste() { endHaste(); }
};

// The next frame waits for all its pictures. Otherwise the player would see gaps when a loading page uncovers
// the map, or when a new GL context has lost every picture.
void drawNextFrameWhole();
bool takeWholeFrame();  // for the renderer: whether that was asked for

// --- The functions that textures use.

// A picture in its file, which a worker decodes. Whoever needs it before that is done decodes it himself, because
// the worker may have lost its core to other programs.
struct ComingPicture {
    ComingPicture(const std::string& file, bool isHalf, bool isForPage);
    void decode();

    const std::string path;  // absolute, since only the main thread may search the folders
    const bool isHalf, isForPage;
    std::atomic<bool> isBegun = false, isThere = false;
    std::optional<Image> image;
    std::optional<PagePicture> forPage;
};
void askWorkersFor(std::shared_ptr<ComingPicture> picture);

// Whether the frame that is being drawn waits for every picture. If not: whether it still has time to decode a
// picture with that many pixels, or to copy one to the GPU.
bool frameWaitsForAll();
bool frameMayDecode(float pixels);
bool frameMayCopy();
void frameTook(float pixels);  // counts a picture from a file, since copying it to the GPU takes time

}  // namespace engine
