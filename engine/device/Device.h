#pragma once

#include <string>
#include <vector>

#include "engine/core/Geometry.h"

namespace engine {

struct DeviceOptions {
    bool headless = false;  // no window, no sound, no waiting; the clock follows the frames
    Size frameSize{1136, 640};
    std::string title = "Pelko";
    std::string writableFolder;                // empty = the user's data folder
    std::vector<std::string> resourceFolders;  // first match wins
};

// Where this user's programs keep their files; empty when there is no such place.
std::string userFolder(const std::string& title = DeviceOptions().title);

// Opens the window, or its headless twin, and ties input, sound and drawing to the director. Once a process.
bool openDevice(const DeviceOptions& options);
bool headless();

// One frame, when its time has come.
void runFrame();

// Headless: frames without waiting for real time. The clock moves on by `dt` each. They draw nothing, until a
// picture is asked for.
void stepFrames(int count, float dt = 1.f / 30);

// There is a GL surface. The first time this starts the game; later everything on the GPU comes again, and nothing
// starts anew.
void surfaceCreated(Size pixels, void (*startGame)());

}  // namespace engine
