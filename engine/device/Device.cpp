#include "engine/device/Device.h"

#include <SDL.h>
#include <malloc.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "engine/core/Director.h"
#include "engine/core/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/device/Input.h"
#include "engine/device/Settings.h"
#include "engine/device/View.h"
#include "engine/device/Window.h"
#include "engine/device/Workers.h"
#include "engine/draw/Renderer.h"

namespace engine {
namespace {

bool isHeadless = true;

// Only a clock that is held goes by this. It counts whole milliseconds; what a frame leaves over is kept for the
// next.
void advanceClock(float seconds) {
    static double owed = 0;
    owed += seconds * 1000.0;
    const auto whole = static_cast<int64_t>(owed);
    owed -= static_cast<double>(whole);
    Clock::advance(whole);
}

void frame(float dt) {
    advanceClock(dt);
    Director::get().frame(dt);
    Settings::get().flush();
}

// Gives each large block of memory, such as a loaded picture, pages of its own. They go back to the system as soon
// as the block is freed. Among the small blocks, its room would stay with the program, which adds up to tens of
// megabytes.
//
// With that limit set, the heap's end goes back to the system, too, whenever 128 KB of it are free. Without a
// graphics card the GL driver takes and frees some megabytes there in each frame, so it may keep them.
void setUpMemory() {
#ifdef M_MMAP_THRESHOLD
    constexpr int large = 1 << 20;
    mallopt(M_MMAP_THRESHOLD, large);
    mallopt(M_TRIM_THRESHOLD, 16 * large);
#endif
}

}  // namespace

bool headless() {
    return isHeadless;
}

std::string userFolder(const std::string& title) {
    const char* home = std::getenv("HOME");
    // The folder is looked for below HOME, which isn't set for every program.
    const passwd* user = home && *home ? nullptr : getpwuid(getuid());
    if (user) setenv("HOME", user->pw_dir, true);
    char* path = SDL_GetPrefPath("", title.c_str());
    if (!path) log("%s", SDL_GetError());
    const std::string folder = path ? path : "";
    SDL_free(path);
    return folder;
}

bool openDevice(const DeviceOptions& options) {
    setUpMemory();
    isHeadless = options.headless;
    umask(S_IRWXG | S_IRWXO);  // what the game writes is for its player alone
    const std::string folder = options.writableFolder.empty() ? userFolder(options.title) : options.writableFolder;
    std::error_code problem;
    std::filesystem::create_directories(folder, problem);
    Files::get().setWritablePath(folder);
    Files::get().setSearchPaths(options.resourceFolders);
    View::get().setFrameSize(options.frameSize);
    if (headless()) {
        Clock::hold(Clock::now());
        openHidden();
    } else if (!openWindow(options.title, options.icon, options.frameSize == Size())) {
        log("No window: %s\n./play --headless needs none.", SDL_GetError());
        return false;
    }
    Director::get().pollEvents = [] {
        pollWindow();
        moveWheelFingers();
        deliverInput();
    };
    Director::get().drawScene = [](Scene* scene) {
        if (!headless() && scene) drawWindow(scene);
    };
    return true;
}

void surfaceCreated(Size pixels, void (*startGame)()) {
    if (Application::get()) return Renderer::get().contextIsNew();
    View::get().setFrameSize(pixels);
    startGame();
}

void runFrame(float longest) {
    using Time = std::chrono::steady_clock;
    static Time::time_point last, due;
    const std::chrono::duration<float> interval(Director::get().animationInterval());
    const auto pause = std::chrono::duration_cast<Time::duration>(interval);
    std::this_thread::sleep_until(due);
    const auto now = Time::now();
    // The next frame is due one interval after this one was due, not after it began: every sleep ends a little
    // late, and these delays would add up. When a whole frame has been missed, the interval counts from now.
    due = (now < due + pause ? due : now) + pause;
    // The first frame counts as one interval, and so does each frame while the director is stopped. So nothing
    // jumps when the game goes on after a pause.
    const bool goesOn = last != Time::time_point() && Director::get().animating();
    const std::chrono::duration<float> dt = goesOn ? now - last : interval;
    last = now;
    frame(std::min(dt.count(), longest));
}

void stepFrames(int count, float dt) {
    for (int i = 0; i < count; ++i) {
        waitForJobs(dt);
        waitForWorkAside();
        frame(dt);
    }
}

}  // namespace engine
