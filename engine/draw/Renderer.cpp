/*
 * Turns quads, clips and masks into GL calls, and remembers what is bound to spare repeated ones.
 * A quad enters through `take` and goes to the collecting list, to the taker or, without either,
 * to `drawQuads`. One `State` holds it all; its stack of targets starts with the window and tells
 * how points become pixels and which clips and masks belong to which target. Changes of clip, mask
 * or target flush first, since quads already collected must still be drawn under the old ones.
 */
#include "engine/draw/Renderer.h"

#include "engine/core/Frame.h"
#include "engine/core/Layer.h"
#include "engine/core/Log.h"
#include "engine/core/Notifications.h"
#include "engine/device/View.h"
#include "engine/draw/ComingPictures.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Program.h"
#include "engine/draw/Texture.h"

namespace engine {
namespace {

// An index has 16 bits, so one call reaches 65536 corners, four for each quad.
constexpr size_t quadsACall = 65536 / 4;

// Made once for the largest call, 16384 * 6 = 98304 indices; a smaller call reads just the front
// of it.
const std::vector<GLushort>& quadIndices() {
    static const auto& indices = *new std::vector<GLushort>(indicesOfQuads(quadsACall));
    return indices;
}

// What is drawn on: the window, or a texture.
struct Target {
    GLuint framebuffer = 0;
    Rect viewport;       // in pixels, from below
    Transform toClip;    // from points to GL's space
    Transform toPixels;  // from points, from below
    float pixels = 1;    // that a point covers
    size_t clips = 0;    // how many clips belong to the targets before this one
    int masks = 0;
};

Target windowTarget() {
    const View& view = View::get();
    const Rect shown = view.viewport();
    const Size points = view.designSize();
    // The view measures from above, GL from below: in a frame 800 high, a viewport from 20 to 750
    // starts 800 - 750 = 50 from below.
    const float bottom = view.frameSize().height - shown.top();
    return {0,
            {shown.x, bottom, shown.width, shown.height},
            {2 / points.width, 0, 0, 2 / points.height, -1, -1},
            {view.scale(), 0, 0, view.scale(), shown.x, bottom},
            view.scale() * view.scale()};
}

// Upside down, so that a texture's first row is the picture's uppermost one.
Target textureTarget(GLuint framebuffer, Size points, Size pixels, size_t clips) {
    // A `y` of 0 goes to 1 in GL's space and to `pixels.height` in pixels, so drawing and scissors
    // turn over together. With 100 x 50 points on 200 x 100 pixels, a point covers 2 * 2 = 4
    // pixels.
    return {framebuffer,
            {{}, pixels},
            {2 / points.width, 0, 0, -2 / points.height, -1, 1},
            {pixels.width / points.width, 0, 0, -pixels.height / points.height, 0, pixels.height},
            pixels.width / points.width * pixels.height / points.height,
            clips};
}

// Compares the box around the corners with GL's visible space, which goes from -1 to 1 both ways.
// A turned quad may therefore count as seen when just its box reaches in.
bool isSeen(const Quad& placed, const Target& target) {
    const auto& [a, b, c, d] = placed.corners;
    const auto [left, right] = std::minmax({a.x, b.x, c.x, d.x});
    const auto [low, high] = std::minmax({a.y, b.y, c.y, d.y});
    return target.toClip.apply(Rect{left, low, right - left, high - low}).intersects({-1, -1, 2, 2});
}

}  // namespace

// At a scale of 2, a `tx` of 10.3 is 20.6 pixels, is rounded to 21 and comes back as 10.5 points.
// Mirrored transforms are left alone too, as their `a` or `d` is -1.
Transform onWholePixels(Transform modelView) {
    if (modelView.a != 1 || modelView.d != 1 || modelView.b != 0 || modelView.c != 0) return modelView;
    const float scale = View::get().scale();
    modelView.tx = std::round(modelView.tx * scale) / scale;
    modelView.ty = std::round(modelView.ty * scale) / scale;
    return modelView;
}

struct Renderer::State {
    Gl gl{};
    bool ready = false;
    bool (*contextMaker)() = nullptr;

    Taker taker = nullptr;
    Flusher flusher = nullptr;
    // While set, it takes precedence over the taker.
    std::vector<Quad>* collected = nullptr;
    std::vector<Quad> turned;  // copies of quads, for pictures that share a texture
    int drawCalls = 0;
    Ref<Texture> white;

    Program picture, mask;
    bool masking = false;
    // As GL knows them; 0 after `invalidateState`, so that the next use reaches GL.
    GLuint program = 0, texture = 0;
    Blend blend = Blend::none();
    const void* vertices = nullptr;
    // Needed beside the pointer, because null is also a valid value: the offset 0 in a bound
    // buffer.
    bool verticesKnown = false;

    Transform matrix;
    std::vector<Transform> matrices;
    std::vector<Target> targets;
    // In pixels from below, each already cut to the ones around it. All targets share this list,
    // and `Target::clips` says where the clips of one begin.
    std::vector<Rect> clips;

    Target& target() { return targets.back(); }
};

Renderer::Renderer() : state_(*new State) {
    // So `target()` has something to return even before the first frame.
    state_.targets.push_back(windowTarget());
}

Renderer& Renderer::get() {
    static auto& renderer = *new Renderer;
    return renderer;
}

// --- The GL context.

bool Renderer::loadGl(void* (*loader)(const char* name)) {
    // Filled apart from the functions in use, which stay if loading fails.
    Gl gl;
    if (!load(gl, loader)) return false;
    setGl(gl);
    return ready();
}

void Renderer::setGl(const Gl& gl) {
    state_.gl = gl;
    state_.ready = setUp();
    if (ready()) setDefaults();
}

const Gl& Renderer::gl() const {
    return state_.gl;
}

bool Renderer::ready() const {
    return state_.ready;
}

void Renderer::setContextMaker(bool (*maker)()) {
    state_.contextMaker = maker;
}

bool Renderer::needContext() {
    // That the maker returns true isn't enough: it must also have led to `setGl`, or `ready` is
    // still false.
    return ready() || (state_.contextMaker && state_.contextMaker() && ready());
}

// Serves the first context and later ones alike. Names from an old context mean nothing in a new
// one, so the cache is emptied before the programs are made, and the white texture is dropped
// until `fillRect` needs it again.
bool Renderer::setUp() {
    invalidateState();
    const bool works =
        state_.picture.make(gl(), Program::Kind::picture) && state_.mask.make(gl(), Program::Kind::mask);
    if (!works) log("The GL driver refuses the shaders: nothing can be drawn");
    state_.white = nullptr;
    forgetGlyphs();
    TextureCache::get().reloadAll();
    return works;
}

// A new context starts with blending and the vertex arrays off. Nothing else in the renderer
// changes these settings, so once for each context is enough.
void Renderer::setDefaults() {
    gl().enable(GL_BLEND);
    gl().disable(GL_DEPTH_TEST);
    for (GLuint attribute : {atPosition, atColour, atPlace}) gl().enableVertexAttribArray(attribute);
}

void Renderer::contextIsNew() {
    if (!ready()) return;
    state_.ready = setUp();
    drawNextFrameWhole();
    Notifications::get().post("event_come_to_foreground");
    setDefaults();
}

// --- A whole frame.

void Renderer::drawFrame(Scene* scene) {
    if (!ready()) return;
    state_.drawCalls = 0;
    // The window may have another size by now. This also drops targets and clips that were left
    // open.
    state_.targets.assign(1, windowTarget());
    state_.clips.clear();
    // Comes before the clearing: without clips it turns the scissor test off, which would
    // otherwise confine `clear` to a part of the window.
    useTarget();
    gl().clearColor(0, 0, 0, 1);  // a desktop may show through a clear window
    gl().clear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    const bool isWhole = takeWholeFrame();
    if (isWhole) beginPatience();
    if (scene) scene->visit({});
    // Without this, the quads that the taker still holds would miss the frame.
    flush();
    if (isWhole) endPatience();
    // Only now: after a time without frames nothing has been seen lately.
    constexpr unsigned aSecond = 30;
    if (currentFrame() % aSecond == 0) Texture::restUnseen();
}

int Renderer::drawCalls() const {
    return state_.drawCalls;
}

void Renderer::countDrawCall() {
    ++state_.drawCalls;
}

// --- Quads.

void Renderer::setBatching(Taker taker, Flusher flusher) {
    state_.taker = taker;
    state_.flusher = flusher;
}

void Renderer::take(const Quad& quad, Texture* texture, Blend blend, const Transform& modelView) {
    if (!texture || !state_.ready) return;
    const Target& target = state_.target();
    // The determinant tells how much the transform enlarges an area. A node scaled by 2 both ways,
    // in a window with 2 pixels a point, gives 4 * 4 = 16 pixels for each square point.
    const float pixels = std::abs(modelView.a * modelView.d - modelView.b * modelView.c) * target.pixels;
    if (texture->needsWholeFor(pixels) && isSeen(quad.placedBy(modelView), target)) texture->needWhole();
    if (state_.collected) {
        // Texture and blending are left out here; whoever collects passes its own to `drawQuads`.
        state_.collected->push_back(quad.placedBy(modelView));
    } else if (state_.taker) {
        const GLuint program = state_.masking ? state_.mask.name : state_.picture.name;
        // The taker gets references to the quad and the transform, so it must copy what it wants
        // to keep after returning.
        state_.taker({quad, texture, program, blend, modelView});
    } else {
        setMatrix(modelView);
        drawQuads(&quad, 1, texture, blend);
    }
}

void Renderer::flush() {
    if (state_.flusher && ready()) state_.flusher();
}

void Renderer::collectInto(std::vector<Quad>* quads) {
    state_.collected = quads;
}

void Renderer::drawQuads(const Quad* quads, size_t count, Texture* texture, Blend blend) {
    if (!texture || count == 0 || !ready()) return;
    flush();
    const GLuint name = texture->glName();  // may upload, which binds it
    if (!name) return;
    useProgram(state_.masking ? state_.mask.name : state_.picture.name);
    bindTexture(name);
    setBlend(blend);
    // The caller's quads are constant and speak of places in the picture, so copies are turned to
    // the part of the shared texture.
    if (const Rect& part = texture->part(); part != Rect{0, 0, 1, 1}) {
        state_.turned.assign(quads, quads + count);
        for (Quad& quad : state_.turned) quad.turnTo(part);
        quads = state_.turned.data();
    }
    while (count > 0) {
        // 20000 quads take two calls, of 16384 and 3616. The vertex pointers move on between them
        // while the indices start at 0 again, since 16 bits reach no further.
        const size_t now = std::min(count, quadsACall);
        readVertices(quads);
        gl().drawElements(GL_TRIANGLES, static_cast<GLsizei>(now * 6), GL_UNSIGNED_SHORT, quadIndices().data());
        countDrawCall();
        quads += now;
        count -= now;
    }
}

void Renderer::fillRect(const Rect& rect, Colour colour, uint8_t opacity, Blend blend) {
    // One white pixel, so that the colours of the corners alone decide what is seen.
    if (!state_.white) state_.white = Texture::create(Image{1, 1, {255, 255, 255, 255}});
    Quad quad;
    quad.setPlace(rect);
    quad.setColour(colour, opacity);
    drawQuads(&quad, 1, state_.white, blend);
}

// --- The state cache.

void Renderer::useProgram(unsigned program) {
    if (state_.program != program) gl().useProgram(program);
    state_.program = program;
    Program& used = program == state_.mask.name ? state_.mask : state_.picture;
    // Set even if the program stays the same, because the matrix or the target may have changed
    // since.
    used.setMatrix(gl(), state_.target().toClip * state_.matrix);
}

void Renderer::bindTexture(unsigned texture) {
    if (state_.texture == texture) return;
    state_.texture = texture;
    gl().bindTexture(GL_TEXTURE_2D, texture);
}

void Renderer::setBlend(Blend blend) {
    if (state_.blend == blend) return;
    state_.blend = blend;
    gl().blendFunc(blend.source, blend.destination);
}

void Renderer::readVertices(const void* first) {
    // Vertices in memory are read by GL at the draw call, so new contents at the same address need
    // no new pointers. After another buffer is bound, the same offset means other data, and
    // `invalidateState` has to come first.
    if (state_.verticesKnown && state_.vertices == first) return;
    state_.verticesKnown = true;
    state_.vertices = first;
    const auto at = [first](size_t offset) { return static_cast<const char*>(first) + offset; };
    const GLsizei stride = sizeof(Vertex);
    gl().vertexAttribPointer(atPosition, 3, GL_FLOAT, GL_FALSE, stride, at(offsetof(Vertex, x)));
    gl().vertexAttribPointer(atColour, 4, GL_UNSIGNED_BYTE, GL_TRUE, stride, at(offsetof(Vertex, r)));
    gl().vertexAttribPointer(atPlace, 2, GL_FLOAT, GL_FALSE, stride, at(offsetof(Vertex, u)));
}

// For use after GL calls that went past this cache, which would otherwise skip calls that are
// needed.
void Renderer::invalidateState() {
    state_.program = state_.texture = 0;
    state_.blend = Blend::none();
    state_.verticesKnown = false;
}

// GL may give the name of a deleted texture to a new one. `bindTexture` would then take the new
// one for bound already and skip it.
void Renderer::textureIsGone(unsigned texture) {
    if (state_.texture == texture) state_.texture = 0;
}

void Renderer::pushMatrix() {
    state_.matrices.push_back(state_.matrix);
}

void Renderer::loadIdentity() {
    state_.matrix = {};
}

void Renderer::setMatrix(const Transform& modelView) {
    state_.matrix = modelView;
}

void Renderer::popMatrix() {
    if (state_.matrices.empty()) return;
    state_.matrix = state_.matrices.back();
    state_.matrices.pop_back();
}

// --- Clipping.

void Renderer::pushClip(const Rect& world) {
    if (!ready()) return;
    flush();
    const Rect pixels = state_.target().toPixels.apply(world);
    // Clips of an outer target don't count, since they are in the pixels of another surface.
    const bool inner = state_.clips.size() > state_.target().clips;
    // The last clip is already cut to those around it, so one intersection is enough: 50 to 150
    // inside 0 to 100 leaves 50 to 100.
    state_.clips.push_back(inner ? pixels.intersected(state_.clips.back()) : pixels);
    clip();
}

void Renderer::popClip() {
    // Stops at the present target's own clips, so an extra call can't take one from the target
    // below.
    if (!ready() || state_.clips.size() <= state_.target().clips) return;
    flush();
    state_.clips.pop_back();
    clip();
}

void Renderer::clip() {
    if (state_.clips.size() <= state_.target().clips) {
        gl().disable(GL_SCISSOR_TEST);
        return;
    }
    const auto whole = [](float value) { return static_cast<GLint>(std::lround(value)); };
    const Rect& rect = state_.clips.back();
    const GLint left = whole(rect.x), bottom = whole(rect.y);
    gl().enable(GL_SCISSOR_TEST);
    // The edges are rounded, not the width, so clips that share an edge meet without a gap. From
    // 0.4 to 10.7 becomes 0 to 11, where the width of 10.3 alone would give 10.
    gl().scissor(left, bottom, whole(rect.right()) - left, whole(rect.top()) - bottom);
}

// With one mask present, adding raises the count from 1 to 2 where the shape is drawn. Removing
// compares with 2 and lowers it to 1, so the same shape has to be drawn again.
void Renderer::beginMask(Mask change, float alphaThreshold) {
    if (!ready()) return;
    flush();
    // The stencil counts for each pixel how many masks cover it. A new mask is added only where all earlier ones
    // cover the pixel, and only once where it draws twice, since the count has changed by then.
    gl().enable(GL_STENCIL_TEST);
    gl().stencilFunc(GL_EQUAL, state_.target().masks, 0xff);
    gl().stencilOp(GL_KEEP, GL_KEEP, change == Mask::add ? GL_INCR : GL_DECR);
    gl().colorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    state_.target().masks += change == Mask::add ? 1 : -1;
    state_.masking = alphaThreshold < 1;
    if (!state_.masking) return;
    useProgram(state_.mask.name);
    // GL sets a uniform in the program in use, hence `useProgram` before it.
    gl().uniform1f(state_.mask.threshold, alphaThreshold);
}

void Renderer::endMask() {
    if (!ready()) return;
    // While `masking` still holds and colours are still off, so that the last quads of the shape
    // count as mask.
    flush();
    state_.masking = false;
    gl().colorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    // Compares with the new number of masks, so what follows shows where all of them cover the
    // pixel.
    gl().stencilFunc(GL_EQUAL, state_.target().masks, 0xff);
    gl().stencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    if (state_.target().masks == 0) gl().disable(GL_STENCIL_TEST);
}

// --- Targets.

void Renderer::useTarget() {
    const Target& target = state_.target();
    gl().bindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
    gl().viewport(static_cast<GLint>(target.viewport.x), static_cast<GLint>(target.viewport.y),
                  static_cast<GLsizei>(target.viewport.width), static_cast<GLsizei>(target.viewport.height));
    clip();
    (target.masks > 0 ? gl().enable : gl().disable)(GL_STENCIL_TEST);
    // The count lies in the stencil buffer of the target, so the number to compare with changes
    // along with the frame buffer.
    gl().stencilFunc(GL_EQUAL, target.masks, 0xff);
}

void Renderer::beginTarget(unsigned framebuffer, Size points, Size pixels) {
    flush();
    beginPatience();
    // The clips pushed so far belong to the targets below; the new one starts without any, so the
    // clearing reaches all of it.
    state_.targets.push_back(textureTarget(framebuffer, points, pixels, state_.clips.size()));
    useTarget();
    // Transparent, unlike the window, so that the ground shows through where nothing is drawn.
    gl().clearColor(0, 0, 0, 0);
    gl().clear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void Renderer::endTarget() {
    flush();
    endPatience();
    // Drops clips left open in this target. It needs the target's own mark, so it comes before the
    // pop.
    state_.clips.resize(state_.target().clips);
    state_.targets.pop_back();
    useTarget();
}

}  // namespace engine
