#pragma once

#include <cstddef>
#include <cstdint>

#include "engine/core/Geometry.h"

namespace engine {

class Texture;

// Blend factors as raw GL numbers, as game tables give them.
struct Blend {
    unsigned source = 1, destination = 0x0303;  // premultiplied alpha

    static constexpr Blend normal() { return {}; }
    static constexpr Blend additive() { return {1, 1}; }
    static constexpr Blend none() { return {0, 0}; }
    bool operator==(const Blend&) const = default;
    explicit operator bool() const { return source || destination; }
};

struct Vertex {
    float x = 0, y = 0, z = 0;
    uint8_t r = 255, g = 255, b = 255, a = 255;
    float u = 0, v = 0;
};
static_assert(sizeof(Vertex) == 24);

// Corners: upper left, lower left, upper right, lower right; 0 and 3 are opposite.
struct Quad {
    Vertex corners[4];
};
static_assert(sizeof(Quad) == 96);

// One textured quad on its way to the screen, in its node's own space.
struct QuadDraw {
    const Quad& quad;
    Texture* texture;
    unsigned program;
    Blend blend;
    float z;
    const Transform& modelView;
};

// Draws, and counts what it draws. Quads go to the taker, when the game has set one; everything that bypasses the
// taker calls `flush` first, so that the order on screen stays that of the tree.
class Renderer {
public:
    static Renderer& get();

    using Taker = void (*)(const QuadDraw&);
    using Flusher = void (*)();
    void setBatching(Taker taker, Flusher flusher);
    void take(const QuadDraw& draw);
    void flush();

    // The state cache: what is bound already costs no GL call.
    void useProgram(unsigned program);  // and sets its matrix
    void bindTexture(unsigned texture);
    void setBlend(Blend blend);
    unsigned textureProgram();
    void invalidateState();
    void pushMatrix();
    void loadIdentity();
    void setMatrix(const Transform& modelView);
    void popMatrix();

    // Scissors in points of the design area; they nest.
    void pushClip(const Rect& world);
    void popClip();

    int drawCalls() const;  // of the present frame
    void countDrawCall();

    // Each draws at once, in the present matrix, after a flush.
    void fillRect(const Rect& rect, Colour colour, uint8_t opacity, Blend blend = Blend::normal());
    void drawQuads(const Quad* quads, size_t count, Texture* texture, Blend blend);

    // Whether there is a GL context; without one, drawing does nothing.
    bool ready() const;
    void contextIsNew();  // compiles the shaders, draws plain shapes again, uploads all textures again

private:
    struct State;
    Renderer();
    State& state_;
};

}  // namespace engine
