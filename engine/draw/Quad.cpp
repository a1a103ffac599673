/*
 * Fills in and transforms the four corners of a quad, and makes the indices that draw quads as
 * triangles. Corners go left top, left bottom, right top, right bottom, and each method here and
 * the indices depend on that order. Texture coordinates may first be shares of a picture;
 * `placedBy` and `turnTo` then map them to the part of a texture where the picture lies.
 */
#include "engine/draw/Renderer.h"

namespace engine {

void Quad::setPlace(const Rect& place) {
    corners[0].x = corners[1].x = place.x;
    corners[2].x = corners[3].x = place.right();
    corners[1].y = corners[3].y = place.y;
    corners[0].y = corners[2].y = place.top();
}

// v runs against y: the upper corners get the part's smaller y, since a picture's first row is its
// top. In a texture 256 wide, x = 64 gives u = 0.25. An empty texture leaves the coordinates as
// they were, which avoids dividing by zero.
void Quad::setPart(const Rect& part, Size texture) {
    if (texture.width <= 0 || texture.height <= 0) return;
    corners[0].u = corners[1].u = part.x / texture.width;
    corners[2].u = corners[3].u = part.right() / texture.width;
    corners[0].v = corners[2].v = part.y / texture.height;
    corners[1].v = corners[3].v = part.top() / texture.height;
}

void Quad::setColour(Colour colour, uint8_t opacity) {
    // Pictures are premultiplied: who fades one scales its colour too, or it glows.
    const auto faded = [opacity](uint8_t part) { return static_cast<uint8_t>((part * opacity + 127) / 255); };
    const uint8_t r = faded(colour.r), g = faded(colour.g), b = faded(colour.b);
    for (Vertex& corner : corners) {
        corner.r = r;
        corner.g = g;
        corner.b = b;
        corner.a = opacity;
    }
}

Quad Quad::placedBy(const Transform& transform, const Rect& part) const {
    Quad placed = *this;
    for (int i = 0; i < 4; ++i) {
        const Vertex& from = corners[i];  // reading `placed`, which was written just before, would take longer
        Vertex& to = placed.corners[i];
        const Point p = transform.apply(Point{from.x, from.y});
        to.x = p.x;
        to.y = p.y;
        // With a part that begins at 0.5 and is 0.25 wide, u = 1 becomes 0.75.
        to.u = part.x + from.u * part.width;
        to.v = part.y + from.v * part.height;
    }
    return placed;
}

// Changes the quad itself, so a second call would take a part of the part.
void Quad::turnTo(const Rect& part) {
    for (Vertex& corner : corners) {
        corner.u = part.x + corner.u * part.width;
        corner.v = part.y + corner.v * part.height;
    }
}

// The two triangles share the diagonal from corner 1 to corner 2; the second quad gets 4, 5, 6, 7,
// 6, 5. Indices of 16 bits reach 65536 corners, so `count` may be 16384 at most.
std::vector<uint16_t> indicesOfQuads(size_t count) {
    std::vector<uint16_t> indices;
    indices.reserve(count * 6);
    for (size_t quad = 0; quad < count; ++quad) {
        for (size_t corner : {0, 1, 2, 3, 2, 1}) indices.push_back(static_cast<uint16_t>(quad * 4 + corner));
    }
    return indices;
}

}  // namespace engine
