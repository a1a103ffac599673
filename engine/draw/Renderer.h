#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/core/Geometry.h"

namespace engine {

class Scene;
class Texture;
struct Gl;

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

    void setPlace(const Rect& place);
    void setPart(const Rect& part, Size texture);  // from the texture's upper left corner
    void setColour(Colour colour, uint8_t opacity);
    // For a quad whose corners are given as shares of a picture: places it, with that part of a texture.
    Quad placedBy(const Transform& transform, const Rect& part = {0, 0, 1, 1}) const;
    void turnTo(const Rect& part);
};
static_assert(sizeof(Quad) == 96);

// Two triangles a quad.
std::vector<uint16_t> indicesOfQuads(size_t count);

// One textured quad on its way to the screen, in its node's own space.
struct QuadDraw {
    const Quad& quad;
    Texture* texture;
    unsigned program;
    Blend blend;
    const Transform& modelView;
};

// For texts and faces of the user interface: upright and unscaled, they start on a whole pixel, or they blur.
Transform onWholePixels(Transform modelView);

// Draws, and counts what it draws. Quads go to the taker, when the game has set one; everything that bypasses the
// taker calls `flush` first, so that the order on screen stays that of the tree.
class Renderer {
public:
    static Renderer& get();

    // --- The GL context, which the device makes. Without one, drawing does nothing.
    bool loadGl(void* (*loader)(const char* name));
    void setGl(const Gl& gl);  // a table of one's own
    const Gl& gl() const;
    bool ready() const;
    // Without a window the context is made when something is drawn off screen for the first time.
    void setContextMaker(bool (*maker)());
    bool needContext();
    // The GL surface is new while the program runs: everything on the GPU comes again. Also posts
    // "event_come_to_foreground".
    void contextIsNew();

    // --- A whole frame on the window: the scene, then the statistics when they are on. The device shows it.
    void drawFrame(Scene* scene);
    int drawCalls() const;  // of the present frame
    void countDrawCall();

    // --- Quads.
    using Taker = void (*)(const QuadDraw&);
    using Flusher = void (*)();
    void setBatching(Taker taker, Flusher flusher);
    void take(const Quad& quad, Texture* texture, Blend blend, const Transform& modelView);
    void flush();
    // Until null is set, quads go there and nowhere else, transformed.
    void collectInto(std::vector<Quad>* quads);
    // Each draws at once, in the present matrix, after a flush.
    void drawQuads(const Quad* quads, size_t count, Texture* texture, Blend blend);
    void fillRect(const Rect& rect, Colour colour, uint8_t opacity, Blend blend = Blend::normal());

    // --- The state cache: what is bound already costs no GL call.
    void useProgram(unsigned program);  // and sets its matrix
    void bindTexture(unsigned texture);
    void setBlend(Blend blend);
    void readVertices(const void* first);  // in memory, or the offset in the bound buffer
    void invalidateState();
    void textureIsGone(unsigned texture);
    void pushMatrix();
    void loadIdentity();
    void setMatrix(const Transform& modelView);
    void popMatrix();

    // --- Clipping. Scissors are in points of the design area; they nest.
    void pushClip(const Rect& world);
    void popClip();
    // What is drawn between these two calls adds its shape to the mask, or takes it off again. In between only
    // what lies inside all masks is seen. Only pixels with an alpha above the threshold count; 1 = every pixel.
    enum class Mask { add, remove };
    void beginMask(Mask change, float alphaThreshold);
    void endMask();

    // --- Drawing into a texture of that size; they nest too.
    void beginTarget(unsigned framebuffer, Size points, Size pixels);
    void endTarget();
    void useTarget();  // again, after other frame buffers were bound

private:
    struct State;
    Renderer();
    bool setUp();
    void setDefaults();
    void clip();
    State& state_;
};

}  // namespace engine
