/*
 * Draws a node tree into an off-screen picture of 100 by 80 and hands out single pixels of it, so
 * that tests can compare colours.
 */
#include "tests/draw/Canvas.h"

#include "Classes/framework/BatchNodeMgr.h"
#include "engine/draw/Sprite.h"

using namespace engine;

Image solid(int width, int height, Pixel colour) {
    Image image = Image::blank(width, height);
    for (size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = static_cast<uint8_t>(colour[i % 4]);
    return image;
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
    // Rows are stored from the top, so y counts from the other end: y 0 reads row 79. A pixel
    // takes four bytes.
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
        // Two steps of 255 either way are allowed; the line tells which call failed.
        EXPECT_NEAR(seen[i], wanted[i], 2) << "part " << i << " of the pixel asked for in line " << line;
    }
}
