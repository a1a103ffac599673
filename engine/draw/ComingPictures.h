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

// These calls come in pairs, which may nest. Between them, frames wait for every picture, since what is drawn then
// is drawn only once; or for none, since something hides what is drawn.
void beginPatience();
void endPatience();
void beginHaste();
void endHaste();
// For a logo, or what hides a map that is being made: it has to be whole, whatever else is still on its way.
struct Patience {
    Patience() { beginPatience(); }
    ~Patience() { endPatience(); }
};

// For what appears at once: the map behind a loading page that goes, or all of the screen on a new GL context.
void drawNextFrameWhole();
bool takeWholeFrame();  // for the renderer: whether that was asked for

// --- The functions that textures use.

// A picture in its file, which a worker decodes. Whoever needs it before that is done decodes it himself, because
// the worker may have lost its core to other programs.
struct ComingPicture {
    ComingPicture(const std::string& file, bool isHalf, bool isForPage);
    void decode();

    const std::string path;  // a whole one: any thread can read that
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
