/*
 * Maps rectangles through affine transforms and inverts such transforms, so that boxes can be
 * carried from one space to another and back.
 */
#include "engine/core/Geometry.h"

namespace engine {

Rect Transform::apply(const Rect& r) const {
    const Point corners[] = {apply(r.origin()), apply(Point{r.right(), r.y}), apply(Point{r.x, r.top()}),
                             apply(Point{r.right(), r.top()})};
    Point low = corners[0], high = corners[0];
    for (Point p : corners) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Transform Transform::inverted() const {
    const float determinant = a * d - b * c;
    if (determinant == 0 || !std::isfinite(determinant)) return {};
    const float f = 1 / determinant;
    // The translation is undone after the inverse matrix is applied: scale 2 with tx 6 becomes
    // scale 0.5 with tx -3.
    return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

}  // namespace engine
