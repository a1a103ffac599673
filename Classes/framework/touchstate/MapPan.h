#pragma once

#include "engine/core/Touch.h"

// What all map states share: one finger pans, two fingers zoom about their middle, within a range.
class MapPan {
public:
    struct Range {
        float minX = 0, minY = 0, maxX = 0, maxY = 0;
        engine::Point clamp(engine::Point p) const {
            // A value below the minimum becomes the minimum even where the range is turned round.
            return {p.x < minX ? minX : std::min(p.x, std::max(maxX, minX)),
                    p.y < minY ? minY : std::min(p.y, std::max(maxY, minY))};
        }
    };
    // How far fingers have to go before a gesture is no tap.
    static constexpr float tapReach = 10;

    // The scale for the next step of a pinch and the offset that keeps its middle in place; the first step of a
    // gesture only measures. Returns whether there is something to do.
    bool pinch(const engine::Node& layer, const engine::Touches& touches, float minScale, float maxScale,
               float& scale, engine::Point& offset);
    void forget() { lastDistance_ = 0; }

private:
    float lastDistance_ = 0;
};
