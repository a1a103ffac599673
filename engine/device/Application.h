#pragma once

#include "engine/core/Object.h"

namespace engine {

// What the program does from its start to its end. The game makes one and never frees it. A second GL surface
// doesn't start anything anew.
class Application : public Object {
public:
    Application();
    static Application* get();

    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() {}
    virtual void applicationWillEnterForeground() {}

    // Calls "did finish launching" once, then runs frames until the director ends.
    int run();
    // Without the loop, for callers that run the frames themselves.
    bool launch();

    // What the device reports; both come to the main thread by themselves.
    void enterBackground();
    void enterForeground();
    bool inBackground() const { return inBackground_; }

private:
    bool launched_ = false, running_ = false, inBackground_ = false;
};

}  // namespace engine
