#pragma once

#include <functional>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

namespace engine {

class Scene;

// Runs the frames and knows the scene on screen.
class Director {
public:
    static Director& get();

    // Both take effect late in the frame, never inside the call: the old scene exits, the new one enters. The old
    // tree is only paused. Of two calls in one frame the last one counts.
    void runScene(Scene* scene) { replaceScene(scene); }
    void replaceScene(Scene* scene);
    Scene* runningScene() const;  // null before the first

    Size winSize() const;  // in points
    void setWinSize(Size size);

    // Stopped, there is no frame at all: neither update nor drawing.
    void stopAnimation();
    void startAnimation();
    bool animating() const;
    void setAnimationInterval(float seconds);
    float animationInterval() const;
    void end();  // leaves the main loop
    bool ended() const;

    // One frame. `dt` is the real time since the last one.
    void frame(float dt);
    // What the device layer does inside a frame: its events first, the picture last.
    std::function<void()> pollEvents;
    std::function<void(Scene*)> drawScene;

private:
    struct State;
    Director();
    State& state_;
};

// Runs a function once on the main thread. May be called on any thread; the only hand-over there is. Functions
// keep their order, and carry plain values, no counted objects.
void post(std::function<void()> function, float delay = 0);

}  // namespace engine
