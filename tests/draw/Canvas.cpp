#include "tests/draw/Canvas.h"

#include <SDL.h>

#include "Classes/framework/BatchNodeMgr.h"
#include "engine/draw/Sprite.h"

using namespace engine;

Image solid(int width, int height, Pixel colour) {
    Image image = Image::blank(width, height);
    for (size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = static_cast<uint8_t>(colour[i % 4]);
    return image;
}

namespace {

// Never destroyed, nor is SDL left: the software renderer would be reported as leaking.
bool makeContext() {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    auto* window = SDL_CreateWindow("", 0, 0, 64, 64, SDL_WINDOW_OPENGL);
    return window && SDL_GL_CreateContext(window);
}

}  // namespace

void Canvas::SetUpTestSuite() {
    static const bool made = makeContext();
    ASSERT_TRUE(made) << SDL_GetError();
    ASSERT_TRUE(Renderer::get().loadGl(SDL_GL_GetProcAddress));
    Renderer::get().contextIsNew();  // other suites draw without a GPU
}

Canvas::Canvas() : root(Node::create()) {
    oskel::BatchNodeMgr::TakeOverSprites();
}

void Canvas::draw(Node* node) {
    const Ref<RenderTexture> target = RenderTexture::create({100, 80});
    target->begin();
    node->visit({});
    target->end();
    picture = target->image();
}

Pixel Canvas::at(int x, int y) const {
    const uint8_t* pixel = picture.row(picture.height - 1 - y) + x * 4;
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

Node* Canvas::addBox(Rect place, Pixel colour, Node* parent) {
    auto* box = Sprite::create(
        Texture::create(solid(static_cast<int>(place.width), static_cast<int>(place.height), colour)));
    box->setAnchor({0, 0});
    box->setPosition(place.origin());
    (parent ? parent : root.get())->addChild(box);
    return box;
}

void expectNear(Pixel seen, Pixel wanted, int line) {
    for (size_t i = 0; i < 4; ++i) {
        EXPECT_NEAR(seen[i], wanted[i], 2) << "part " << i << " of the pixel asked for in line " << line;
    }
}
