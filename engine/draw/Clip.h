#pragma once

#include "engine/core/Layer.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"

namespace engine {

// A plain rectangle. With opacity 0 it is not seen, and takes touches all the same.
class ColourLayer : public Layer {
public:
    static ColourLayer* create(Colour colour, uint8_t opacity);
    static ColourLayer* create(Colour colour, uint8_t opacity, Size size);
    void setBlend(Blend blend) { blend_ = blend; }
    void draw() override;

private:
    Blend blend_;
};

// Shows its children only where the stencil has pixels whose alpha is above the threshold. With threshold 1,
// alpha doesn't matter: they show in the stencil's whole rectangle. Without a stencil they don't show at all.
class ClipNode : public Node {
public:
    static ClipNode* create(Node* stencil = nullptr);

    Node* stencil() const { return stencil_; }
    void setStencil(Node* stencil);
    void setAlphaThreshold(float threshold) { threshold_ = threshold; }
    void onEnter() override;
    void onExit() override;
    void visit(const Transform& parentModelView) override;

private:
    Ref<Node> stencil_;
    float threshold_ = 1;
};

// A texture to draw nodes on. Its size is in points; more pixels a point make it sharper.
class RenderTexture : public Object {
public:
    // Null where nothing can be drawn.
    static RenderTexture* create(Size size, float pixelsAPoint = 1);
    bool init(Size size, float pixelsAPoint);

    void begin();  // what is visited until `end` goes into the texture, on clear ground
    void end();
    Texture* texture() const { return texture_; }
    Image image() const;  // read back
    bool save(const std::string& path) const { return image().save(path); }

private:
    Ref<Texture> texture_;
    unsigned framebuffer_ = 0, stencil_ = 0;
};

// The running scene as its tree is at this moment, as sharp as in the window; null without a scene.
RenderTexture* pictureOfScreen();

}  // namespace engine
