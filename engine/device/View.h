#pragma once

#include "engine/core/Geometry.h"

namespace engine {

enum class Fit { showAll, fixedHeight };

// The window and how the design area lies in it. Game code uses points, never pixels.
class View {
public:
    static View& get();

    Size frameSize() const { return frame_; }  // in pixels
    void setFrameSize(Size pixels);
    // For a window that changes its size while the game runs. The design area keeps its size in points and is
    // drawn larger or smaller, with bars where the window has another shape.
    void resizeFrame(Size pixels);
    // "Fixed height" widens or narrows the design area to the frame's shape. Sets the director's window size.
    void setDesignSize(Size points, Fit fit);
    Size designSize() const { return design_; }  // with the width adapted
    float scale() const { return scale_; }       // pixels a point
    Rect viewport() const { return viewport_; }  // in pixels; the rest is bars

    // Pixels count from the frame's upper left corner, downwards.
    Point toPoints(Point pixels) const;
    Rect toPixels(const Rect& points) const;
    bool onBars(Point pixels) const;

private:
    void adapt();
    void place();
    Size frame_{1136, 640}, wanted_{1136, 640}, design_{1136, 640};
    Rect viewport_{0, 0, 1136, 640};
    Fit fit_ = Fit::showAll;
    float scale_ = 1;
};

}  // namespace engine
