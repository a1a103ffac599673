/*
 * Carries the program's start and its moves to and from the background to the game's overrides;
 * the constructor registers the object that `get` returns.
 */
#include "engine/device/Application.h"

#include "engine/core/Director.h"
#include "engine/core/Touch.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"

namespace engine {
namespace {

Application* application = nullptr;

}  // namespace

Application::Application() {
    application = this;
}

Application* Application::get() {
    return application;
}

bool Application::launch() {
    // The flag is set before the call, so a second `launch` only repeats the first result.
    if (!std::exchange(launched_, true)) running_ = applicationDidFinishLaunching();
    return running_;
}

int Application::run() {
    if (!launch()) return 1;
    while (!Director::get().ended()) runFrame();
    return 0;
}

void Application::enterBackground() {
    addInput([this] {
        // Repeated reports reach the game once.
        if (std::exchange(inBackground_, true)) return;
        TouchDispatcher::get().cancelAll();
        applicationDidEnterBackground();
    });
}

void Application::enterForeground() {
    addInput([this] {
        if (std::exchange(inBackground_, false)) applicationWillEnterForeground();
    });
}

}  // namespace engine
