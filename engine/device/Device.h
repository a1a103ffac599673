#pragma once

#include <string>
#include <vector>

#include "engine/core/Geometry.h"

namespace engine {

struct DeviceOptions {
    bool headless = false;  // no window, no sound, no waiting; the clock follows the frames
    Size frameSize;         // as the desktop counts it; none: as suits the screen
    std::string title = "Pelko";
    std::string icon = "UI/MainUI/home.png";
    std::string writableFolder;                // empty = the user's data folder
    std::vector<std::string> resourceFolders;  // first match wins
};

// Where this user's programs keep their files; empty when there is no such place.
std::string userFolder(const std::string& title = DeviceOptions().title);

// Opens the window, or prepares the game to run without one, and ties input, sound and drawing to the director. To
// be called once in a process.
bool openDevice(const DeviceOptions& options);
bool headless();

// Waits until the next frame is due, and runs it. To the game it lasts as long as it took, but no more than
// `longest` seconds.
void runFrame(float longest = 1e9f);

// For headless games: runs frames without waiting for real time. Each moves the clock on by `dt` seconds. Nothing
// is drawn until somebody asks for a picture.
void stepFrames(int count, float dt = 1.f / 30);

// To be called each time that there is a new GL surface. The first call starts the game. After a later one the
// game goes on, and all that was on the GPU is uploaded again.
void surfaceCreated(Size pixels, void (*startGame)());

}  // namespace engine
