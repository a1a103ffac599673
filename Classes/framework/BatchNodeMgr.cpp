/*
 * Sprites reach `CacheNode` through the hook that `TakeOverSprites` installs, and wait in two
 * lists that belong together: `quads_` holds the corners in drawing order, `runs_` says how many
 * successive quads share a GL state. `FlushDraw` uploads all quads at once, draws run by run and
 * empties both lists. It runs when the renderer asks for it or when the lists are full.
 */
#include "Classes/framework/BatchNodeMgr.h"

#include "engine/core/Notifications.h"
#include "engine/core/Singleton.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Texture.h"

using engine::Quad;
using engine::Renderer;

namespace oskel {

BatchNodeMgr* BatchNodeMgr::GetInstance() {
    return singleton<BatchNodeMgr>();
}

void BatchNodeMgr::TakeOverSprites() {
    Renderer::get().setBatching([](const engine::QuadDraw& sprite) { GetInstance()->CacheNode(sprite); },
                                [] { GetInstance()->FlushDraw(); });
}

void BatchNodeMgr::Init() {
    quads_.reserve(capacity);
    runs_.reserve(capacity);
    // After a return from the background the GL context may be new, and the buffers were lost with the old one.
    engine::Notifications::get().add(this, {this, &BatchNodeMgr::forgetBuffers}, "event_come_to_foreground");
}

void BatchNodeMgr::makeBuffers() {
    // One index list serves every flush and outlives a lost GL context. Its 16-bit indices
    // suffice, because 6144 quads of 4 corners need only 24576 of them.
    static const auto& indices = *new std::vector<uint16_t>(engine::indicesOfQuads(capacity));
    const auto& gl = Renderer::get().gl();
    gl.genBuffers(1, &vertexBuffer_);
    gl.genBuffers(1, &indexBuffer_);
    gl.bindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    gl.bufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof indices[0]),
                  indices.data(), GL_STATIC_DRAW);
    gl.bindBuffer(GL_ELEMENT_ARRAY_BUFFER, 0);
}

void BatchNodeMgr::CacheNode(const engine::QuadDraw& sprite) {
    if (!sprite.texture) return;
    const unsigned texture = sprite.texture->glName();
    if (!texture) return;
    // Only the last run is compared. Joining an earlier one would draw this sprite beneath those
    // queued in between.
    const bool joins = !runs_.empty() && runs_.back().program == sprite.program &&
                       runs_.back().texture == texture && runs_.back().blend == sprite.blend;
    if (!joins) runs_.push_back({sprite.program, texture, sprite.blend, 0});
    ++runs_.back().quads;
    // The corners are transformed now, with the sprite's own matrix, which is why `FlushDraw`
    // draws under the identity matrix.
    quads_.push_back(sprite.quad.placedBy(sprite.modelView, sprite.texture->part()));
    // The index buffer covers `capacity` quads, so the list may not grow beyond that.
    if (quads_.size() == capacity) FlushDraw();
}

void BatchNodeMgr::FlushDraw() {
    if (quads_.empty()) return;
    if (!vertexBuffer_) makeBuffers();
    auto& renderer = Renderer::get();
    const auto& gl = renderer.gl();
    renderer.pushMatrix();
    renderer.loadIdentity();
    gl.bindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    gl.bufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(quads_.size() * sizeof(Quad)), quads_.data(),
                  GL_DYNAMIC_DRAW);
    gl.bindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    renderer.readVertices(nullptr);
    size_t first = 0;
    for (const Run& run : runs_) {
        renderer.useProgram(run.program);
        renderer.bindTexture(run.texture);
        renderer.setBlend(run.blend);
        // The offset counts bytes: after a run of 10 quads the next begins at 10 * 6 * 2 = 120.
        gl.drawElements(GL_TRIANGLES, static_cast<GLsizei>(run.quads * 6), GL_UNSIGNED_SHORT,
                        reinterpret_cast<const void*>(first * 6 * sizeof(uint16_t)));
        renderer.countDrawCall();
        first += run.quads;
    }
    // While a buffer stays bound, GL would read another drawer's memory pointers as offsets into
    // it.
    gl.bindBuffer(GL_ARRAY_BUFFER, 0);
    gl.bindBuffer(GL_ELEMENT_ARRAY_BUFFER, 0);
    renderer.popMatrix();
    quads_.clear();
    runs_.clear();
}

}  // namespace oskel
