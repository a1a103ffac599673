/*
 * Maps between the window's pixels and the design area's points. New frame or design sizes go
 * through `adapt`, which picks the scale and design width, then `place`, which centres the
 * viewport that the conversions read. `resizeFrame` skips `adapt`, so the size in points stays.
 */
#include "engine/device/View.h"

#include "engine/core/Director.h"

namespace engine {

View& View::get() {
    static View view;
    return view;
}

void View::setFrameSize(Size pixels) {
    if (pixels.width <= 0 || pixels.height <= 0) return;
    frame_ = pixels;
    adapt();
}

void View::setDesignSize(Size points, Fit fit) {
    wanted_ = points;
    fit_ = fit;
    adapt();
}

void View::adapt() {
    design_ = wanted_;
    scale_ = frame_.height / wanted_.height;
    if (fit_ == Fit::fixedHeight) {
        // 1136x640 points in a frame of 1600x640 get scale 1 and a width of 1600.
        design_.width = frame_.width / scale_;
    } else {
        // The smaller scale fits both ways: a 1136x1280 frame gives 1, not 2, and `place` leaves
        // bars of 320.
        scale_ = std::min(scale_, frame_.width / wanted_.width);
    }
    place();
    Director::get().setWinSize(design_);
}

void View::place() {
    const Size shown = design_ * scale_;
    viewport_ = {Point{(frame_.width - shown.width) / 2, (frame_.height - shown.height) / 2}, shown};
}

void View::resizeFrame(Size pixels) {
    if (pixels == frame_ || pixels.width <= 0 || pixels.height <= 0) return;
    frame_ = pixels;
    scale_ = std::min(pixels.width / design_.width, pixels.height / design_.height);
    place();
}

Point View::toPoints(Point pixels) const {
    return {(pixels.x - viewport_.x) / scale_, design_.height - (pixels.y - viewport_.y) / scale_};
}

// The top edge in points gives the pixel y, since the two y axes run in opposite directions.
Rect View::toPixels(const Rect& points) const {
    return {viewport_.x + points.x * scale_, viewport_.y + (design_.height - points.top()) * scale_,
            points.width * scale_, points.height * scale_};
}

bool View::onBars(Point pixels) const {
    return !viewport_.contains(pixels);
}

}  // namespace engine
