#pragma once

#include <string_view>

#include "engine/core/Node.h"
#include "engine/draw/Frames.h"
#include "engine/draw/Renderer.h"

namespace engine {

// A node with a picture, or none: then it draws nothing and serves as container.
class Sprite : public Node {
public:
    static Sprite* create() { return make<Sprite>(); }
    static Sprite* create(std::string_view file);  // null when the picture is missing, as below
    static Sprite* create(SpriteFrame* frame);
    static Sprite* createWithFrameName(std::string_view name);
    static Sprite* create(Texture* texture);
    Sprite();

    // Another picture. If it is missing, the old one stays, and this returns false. The size follows it and the
    // blending is normal again; everything else stays.
    bool setPicture(std::string_view file);
    bool setFrame(SpriteFrame* frame);
    bool setFrameName(std::string_view name);
    void setTexture(Texture* texture);  // null takes the picture away
    SpriteFrame* frame() const { return frame_; }
    Texture* texture() const { return frame_ ? frame_->texture() : nullptr; }

    Blend blend() const { return blend_; }
    void setBlend(Blend blend) { blend_ = blend; }
    bool flippedX() const { return flippedX_; }
    void setFlippedX(bool flipped);
    bool flippedY() const { return flippedY_; }
    void setFlippedY(bool flipped);

    void draw() override;

protected:
    const Quad& quad();  // in own space, with the present colour and opacity

private:
    Ref<SpriteFrame> frame_;
    Blend blend_;
    Quad quad_;
    Colour quadColour_;
    uint8_t quadOpacity_ = 255;
    bool flippedX_ = false, flippedY_ = false, quadDirty_ = true;
};

// A node whose sprites all show parts of one texture, so that one call draws them.
class SpriteBatch : public Node {
public:
    static SpriteBatch* create(std::string_view file, int capacity = 29);
    static SpriteBatch* create(Texture* texture, int capacity = 29);
    bool init(Texture* texture, int capacity);

    Texture* texture() const { return texture_; }
    Blend blend() const { return blend_; }
    void setBlend(Blend blend) { blend_ = blend; }
    void visit(const Transform& parentModelView) override;

private:
    Ref<Texture> texture_;
    Blend blend_;
    std::vector<Quad> quads_;
};

struct Insets {
    float left = 0, top = 0, right = 0, bottom = 0;
};

// A picture whose corners keep their size while its middle stretches.
class NineSlice : public Node {
public:
    static NineSlice* create(std::string_view file, Insets insets = {});  // no insets: a third of each side
    static NineSlice* create(SpriteFrame* frame, Insets insets = {});
    NineSlice();

    // The size becomes that of the first picture; later ones keep it.
    bool setPicture(std::string_view file);
    bool setFrame(SpriteFrame* frame);
    SpriteFrame* frame() const { return frame_; }
    Size pictureSize() const { return frame_ ? frame_->size() : Size{}; }
    Insets insets() const { return insets_; }
    void setInsets(Insets insets);
    void setPreferredSize(Size size) { setContentSize(size); }
    void setContentSize(Size size) override;
    void setBlend(Blend blend) { blend_ = blend; }

    void draw() override;

private:
    void cut();
    Ref<SpriteFrame> frame_;
    Insets insets_;
    Blend blend_;
    std::vector<Quad> quads_;
    bool dirty_ = true;
};

}  // namespace engine
