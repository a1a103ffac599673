#pragma once

#include "engine/core/Object.h"

namespace engine {

// What the program does from its start to its end. The game makes one and never frees it. If the phone makes a new
// GL surface later, the game goes on and nothing starts again.
class Application : public Object {
public:
    Application();
    static Application* get();

    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() {}
    virtual void applicationWillEnterForeground() {}

    // Calls "did finish launching" once, then runs frames until the director ends.
    int run();
    // Like `run`, this calls "did finish launching" once, but it runs no frames: for callers that do so
    // themselves.
    bool launch();

    // For the device, from any thread: the game hears of it on the main thread.
    void enterBackground();
    void enterForeground();
    bool inBackground() const { return inBackground_; }

private:
    bool launched_ = false, running_ = false, inBackground_ = false;
};

}  // namespace engine
