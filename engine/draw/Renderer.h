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
    // Pictures may share a texture, of which each has a part. These two turn `u` and `v`, which say where in the
    // picture a corner lies, into the place in that texture. The first also moves the corners by the transform.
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

// Labels and panels would blur if they began between two pixels. So this moves them to a whole one, unless they
// are turned or scaled.
Transform onWholePixels(Transform modelView);

// Draws, and counts the calls for that. The game can set a taker, which collects quads and draws many in one
// call. Whatever draws without the taker calls `flush` first: what was collected lies below it.
class Renderer {
public:
    static Renderer& get();

    // --- The GL context, which the device makes. Without one, drawing does nothing.
    bool loadGl(void* (*loader)(const char* name));
    void setGl(const Gl& gl);  // in tests: functions that only record the calls
    const Gl& gl() const;
    bool ready() const;
    // Without a window the context is made when something is drawn off screen for the first time.
    void setContextMaker(bool (*maker)());
    bool needContext();
    // For a new GL context while the program runs, since a phone may take the old one away. Whatever was on the
    // GPU is uploaded again when it is drawn. Also posts "event_come_to_foreground".
    void contextIsNew();

    // --- A whole frame of the scene. The device shows it.
    void drawFrame(Scene* scene);
    int drawCalls() const;  // of the present frame
    void countDrawCall();

    // --- Quads.
    using Taker = void (*)(const QuadDraw&);
    using Flusher = void (*)();
    void setBatching(Taker taker, Flusher flusher);
    void take(const Quad& quad, Texture* texture, Blend blend, const Transform& modelView);
    void flush();
    // From now on `take` draws nothing, but adds the quads to this list, moved by their transform. Null ends
    // that.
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
    // What is drawn between `beginMask` and `endMask` isn't seen: its shape is added to the masks, or taken off
    // again. Afterwards, only what lies inside all masks is seen. Only pixels with an alpha above the threshold
    // count; 1 = every pixel.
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
