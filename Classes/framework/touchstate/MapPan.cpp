/*
 * Works out the steps of a two-finger zoom from the change in the fingers' distance; touches has
 * to hold two.
 */
#include "Classes/framework/touchstate/MapPan.h"

using engine::Point;

bool MapPan::pinch(const engine::Node& layer, const engine::Touches& touches, float minScale, float maxScale,
                   float& scale, Point& offset) {
    const Point a = touches[0]->location(), b = touches[1]->location();
    const float distance = (a - b).length();
    const float last = std::exchange(lastDistance_, distance);
    if (last == 0) return false;
    const float present = layer.scaleX();
    const float wanted = present * distance / last;
    scale = distance > last ? std::min(wanted, maxScale) : std::max(wanted, minScale);
    // From scale 1 to 1.2 with the middle at 200 in the layer, the offset is 200 * (1 - 1.2) =
    // -40, which cancels the shift.
    offset = layer.fromWorld((a + b) * 0.5f) * (present - scale);
    return true;
}
