/*
 * Makes one quad from a frame, its flips and its colour, and hands it to the renderer at each
 * draw. The ways to set a picture lead to `setFrame`, which just marks the quad as outdated;
 * `quad` builds it anew when it is next wanted. A batch has the quads of its children collected
 * during the visit and then draws them together from its own texture.
 */
#include "engine/draw/Sprite.h"

#include "engine/core/Log.h"

namespace engine {
namespace {

SpriteFrame* frameNamed(std::string_view name) {
    SpriteFrame* frame = FrameCache::get().frame(name);
    if (!frame) logMissing("frame", name);
    return frame;
}

}  // namespace

Sprite::Sprite() {
    setAnchor({0.5f, 0.5f});
}

Sprite* Sprite::create(std::string_view file) {
    Sprite* sprite = create();
    return sprite->setPicture(file) ? sprite : nullptr;
}

Sprite* Sprite::create(SpriteFrame* frame) {
    Sprite* sprite = create();
    return sprite->setFrame(frame) ? sprite : nullptr;
}

Sprite* Sprite::createWithFrameName(std::string_view name) {
    return create(frameNamed(name));
}

Sprite* Sprite::create(Texture* texture) {
    return create(SpriteFrame::create(texture));
}

bool Sprite::setPicture(std::string_view file) {
    return setFrame(SpriteFrame::create(TextureCache::get().add(file)));
}

bool Sprite::setFrameName(std::string_view name) {
    return setFrame(frameNamed(name));
}

bool Sprite::setFrame(SpriteFrame* frame) {
    if (!frame) return false;
    frame_ = frame;
    blend_ = Blend::normal();
    quadDirty_ = true;
    setContentSize(frame->size());
    return true;
}

void Sprite::setTexture(Texture* texture) {
    if (setFrame(SpriteFrame::create(texture))) return;
    frame_ = nullptr;
    setContentSize({});
}

void Sprite::setFlippedX(bool flipped) {
    // Keeps an earlier mark, and adds none if the value stays the same.
    quadDirty_ = quadDirty_ || flipped != flippedX_;
    flippedX_ = flipped;
}

void Sprite::setFlippedY(bool flipped) {
    quadDirty_ = quadDirty_ || flipped != flippedY_;
    flippedY_ = flipped;
}

const Quad& Sprite::quad() {
    if (quadDirty_ && frame_) {
        quadDirty_ = false;
        Rect place = frame_->place();
        // Mirrors the place within the whole frame: in a width of 100, a picture from 10 to 40
        // moves to 60.
        if (flippedX_) place.x = frame_->size().width - place.right();
        if (flippedY_) place.y = frame_->size().height - place.top();
        quad_.setPlace(place);
        quad_.setPart(frame_->rect(), texture()->size());
        auto& corners = quad_.corners;
        // Corners 0 and 1 are the left ones, 2 and 3 the right ones. `setPart` has just written
        // them unflipped, so the swap can't add up over several rebuilds.
        if (flippedX_) {
            std::swap(corners[0].u, corners[2].u);
            std::swap(corners[1].u, corners[3].u);
        }
        if (flippedY_) {
            std::swap(corners[0].v, corners[1].v);
            std::swap(corners[2].v, corners[3].v);
        }
    }
    // Compared at each call, so a change of colour or opacity needs no mark and leaves the places
    // alone.
    if (quadColour_ != shownColour() || quadOpacity_ != shownOpacity()) {
        quadColour_ = shownColour();
        quadOpacity_ = shownOpacity();
        quad_.setColour(quadColour_, quadOpacity_);
    }
    return quad_;
}

void Sprite::draw() {
    if (frame_ && shownOpacity() > 0) Renderer::get().take(quad(), texture(), blend_, modelView());
}

// --- Many of one picture.

SpriteBatch* SpriteBatch::create(std::string_view file, int capacity) {
    return create(TextureCache::get().add(file), capacity);
}

SpriteBatch* SpriteBatch::create(Texture* texture, int capacity) {
    return make<SpriteBatch>(texture, capacity);
}

bool SpriteBatch::init(Texture* texture, int capacity) {
    texture_ = texture;
    // Just room made ahead: the list grows beyond it, and a negative capacity counts as 0.
    quads_.reserve(static_cast<size_t>(std::max(capacity, 0)));
    return texture;
}

void SpriteBatch::visit(const Transform& parentModelView) {
    auto& renderer = Renderer::get();
    quads_.clear();
    renderer.collectInto(&quads_);
    Node::visit(parentModelView);
    renderer.collectInto(nullptr);
    // The collected quads have been moved by their transforms already; another matrix would move
    // them twice.
    renderer.setMatrix({});
    renderer.drawQuads(quads_.data(), quads_.size(), texture_, blend_);
}

}  // namespace engine
