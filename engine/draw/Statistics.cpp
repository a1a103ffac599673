/*
 * Counts its own calls and renews the shown numbers after at least half a second, so it belongs
 * once into each frame.
 */
#include "engine/draw/Statistics.h"

#include <chrono>

#include "engine/core/Format.h"
#include "engine/draw/Label.h"

namespace engine {

void drawStatistics(int drawCalls) {
    using Clock = std::chrono::steady_clock;
    static auto& label = *new Ref<TextLabel>(TextLabel::create("", "Helvetica", 20));
    static Clock::time_point since = Clock::now();
    static int frames = 0;
    ++frames;
    const std::chrono::duration<double> passed = Clock::now() - since;
    if (passed.count() >= 0.5) {
        // 31 calls in 0.5 seconds show as 62.0 frames.
        label->setText(formatText("%.1f frames  %d calls", {frames / passed.count(), drawCalls}));
        since = Clock::now();
        frames = 0;
    }
    label->setAnchor({0, 0});
    label->setPosition({8, 4});
    label->setOutline(2, {0, 0, 0});
    label->visit({});
    // The label's quads may still wait with the taker.
    Renderer::get().flush();
}

}  // namespace engine
