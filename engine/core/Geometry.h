#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

// Lengths are in points, angles in degrees; x grows to the right and y upwards.
namespace engine {

struct Point {
    float x = 0, y = 0;

    Point operator+(Point p) const { return {x + p.x, y + p.y}; }
    Point operator-(Point p) const { return {x - p.x, y - p.y}; }
    Point operator-() const { return {-x, -y}; }
    Point operator*(float factor) const { return {x * factor, y * factor}; }
    Point& operator+=(Point p) { return *this = *this + p; }
    Point& operator-=(Point p) { return *this = *this - p; }
    bool operator==(const Point&) const = default;
    float length() const { return std::hypot(x, y); }
};
inline Point pointOf(int x, int y) {
    return {static_cast<float>(x), static_cast<float>(y)};
}

struct Size {
    float width = 0, height = 0;

    bool operator==(const Size&) const = default;
    Size operator*(float factor) const { return {width * factor, height * factor}; }
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    Rect() = default;
    Rect(float x, float y, float width, float height) : x(x), y(y), width(width), height(height) {}
    Rect(Point origin, Size size) : Rect(origin.x, origin.y, size.width, size.height) {}

    bool operator==(const Rect&) const = default;
    Point origin() const { return {x, y}; }
    Size size() const { return {width, height}; }
    Point middle() const { return {x + width / 2, y + height / 2}; }
    float right() const { return x + width; }
    float top() const { return y + height; }
    bool empty() const { return width <= 0 || height <= 0; }
    // The edge counts as inside.
    bool contains(Point p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    bool intersects(const Rect& r) const { return x < r.right() && r.x < right() && y < r.top() && r.y < top(); }
    // An empty rectangle adds nothing.
    Rect united(const Rect& r) const {
        if (empty()) return r;
        if (r.empty()) return *this;
        const float left = std::min(x, r.x), bottom = std::min(y, r.y);
        return {left, bottom, std::max(right(), r.right()) - left, std::max(top(), r.top()) - bottom};
    }
    Rect intersected(const Rect& r) const {
        const float left = std::max(x, r.x), bottom = std::max(y, r.y);
        return {left, bottom, std::max(0.f, std::min(right(), r.right()) - left),
                std::max(0.f, std::min(top(), r.top()) - bottom)};
    }
};

struct Colour {
    uint8_t r = 255, g = 255, b = 255;
    bool operator==(const Colour&) const = default;
};

// An affine map: x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    bool operator==(const Transform&) const = default;
    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // The axis-aligned box around the mapped rectangle.
    Rect apply(const Rect& r) const;
    // First `inner`, then this one.
    Transform operator*(const Transform& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    // The identity for a map without inverse (scale 0).
    Transform inverted() const;
};

}  // namespace engine
