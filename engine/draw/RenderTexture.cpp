/*
 * Lends a texture to the renderer as something to draw on, and copies its pixels back into memory.
 * `begin` hangs the texture on a temporary frame buffer and makes that the renderer's target;
 * `end` returns to the target before it, so the two must come in pairs. The texture itself
 * outlives them and can be drawn or read by `image` later.
 */
#include "engine/core/Director.h"
#include "engine/core/Log.h"
#include "engine/device/View.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Gl.h"

namespace engine {

RenderTexture* RenderTexture::create(Size size, float pixelsAPoint) {
    return make<RenderTexture>(size, pixelsAPoint);
}

bool RenderTexture::init(Size size, float pixelsAPoint) {
    if (!Renderer::get().needContext()) return false;
    texture_ = Texture::createEmpty({std::round(size.width), std::round(size.height)}, pixelsAPoint);
    return texture_;
}

// The frame buffer exists only from `begin` to `end`, so none can be left over from an earlier GL context.
void RenderTexture::begin() {
    // Must come before the new frame buffer is bound: quads collected so far belong to the old
    // target and would land in this texture.
    Renderer::get().flush();
    const Gl& gl = Renderer::get().gl();
    const unsigned picture = texture_->glName();
    gl.genFramebuffers(1, &framebuffer_);
    gl.bindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
    gl.framebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
    gl.genRenderbuffers(1, &stencil_);  // for clipping by a picture
    gl.bindRenderbuffer(GL_RENDERBUFFER, stencil_);
    const Size pixels = texture_->sizeInPixels();
    gl.renderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, static_cast<GLsizei>(pixels.width),
                           static_cast<GLsizei>(pixels.height));
    gl.framebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil_);
    if (gl.checkFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        log("Nothing can be drawn on a picture of %g x %g", pixels.width, pixels.height);
    }
    Renderer::get().beginTarget(framebuffer_, texture_->size(), pixels);
}

void RenderTexture::end() {
    // First, because it still draws what was collected for this texture, and it binds the earlier
    // target before the buffers go.
    Renderer::get().endTarget();
    Renderer::get().gl().deleteRenderbuffers(1, &stencil_);
    Renderer::get().gl().deleteFramebuffers(1, &framebuffer_);
}

Image RenderTexture::image() const {
    const Size pixels = texture_->sizeInPixels();
    Image image = Image::blank(static_cast<int>(pixels.width), static_cast<int>(pixels.height));
    const Gl& gl = Renderer::get().gl();
    const unsigned picture = texture_->glName();
    unsigned framebuffer = 0;
    gl.genFramebuffers(1, &framebuffer);
    gl.bindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    gl.framebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
    // GL reads from the lowest row up. Targets on textures are drawn upside down, so that row is
    // the picture's uppermost one and the rows need no turning.
    gl.readPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    gl.deleteFramebuffers(1, &framebuffer);
    // Binds the present target again, since the frame buffer used for reading is gone.
    Renderer::get().useTarget();
    return image;
}

RenderTexture* pictureOfScreen() {
    Scene* scene = Director::get().runningScene();
    auto* picture = scene ? RenderTexture::create(Director::get().winSize(), View::get().scale()) : nullptr;
    if (!picture) return nullptr;
    picture->begin();
    // `fillRect` draws in the present matrix, which may be left over from some node.
    Renderer::get().setMatrix({});
    Renderer::get().fillRect({{}, Director::get().winSize()}, {0, 0, 0}, 255);  // a black ground, as in the window
    scene->visit({});
    picture->end();
    return picture;
}

}  // namespace engine
