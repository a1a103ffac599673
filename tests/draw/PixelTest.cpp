/*
 * Draws small trees of nodes and compares single pixels of the result with colours worked out by
 * hand. A test hangs boxes, sprites, labels or clips on root, calls draw() and reads picture
 * through at(), where y grows upwards. Later draws replace the picture, so a test that compares
 * two of them copies the first. The last tests check when a texture's pixels are loaded, dropped
 * and read again, and there the order of draw(), step() and the cache's calls matters.
 */
#include "Classes/framework/BatchNodeMgr.h"
#include "engine/core/Director.h"
#include "engine/core/Notifications.h"
#include "engine/device/Files.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Label.h"
#include "engine/draw/PackedImage.h"
#include "engine/draw/Sprite.h"
#include "tests/draw/Canvas.h"

using namespace engine;

// A pixel in braces has commas, which the preprocessor takes for separators, so the variable
// arguments gather it again. __LINE__ makes a failure point at the calling line.
#define EXPECT_PIXEL(x, y, ...) expectNear(at(x, y), __VA_ARGS__, __LINE__)

TEST_F(Canvas, FadesTintsAndAdds) {
    addBox({0, 0, 100, 20}, blue);
    // 128 of red over full blue leaves 255 - 128 = 127 of the blue.
    addBox({0, 0, 10, 20}, red)->setOpacity(128);
    auto* tinted = addBox({20, 0, 10, 20}, {255, 255, 255, 255});
    tinted->setColour({130, 123, 118});
    auto* added = dynamic_cast<Sprite*>(addBox({40, 0, 10, 20}, red));
    added->setBlend(Blend::additive());
    // Colours are premultiplied: red 100 is added as it is, and blue keeps 255 x (255 - 100) / 255
    // = 155.
    addBox({60, 0, 10, 20}, {100, 0, 0, 100});  // half clear by itself
    draw(root);
    EXPECT_PIXEL(5, 5, {128, 0, 127, 255});
    EXPECT_PIXEL(25, 5, {130, 123, 118, 255});
    EXPECT_PIXEL(45, 5, {255, 0, 255, 255});
    EXPECT_PIXEL(65, 5, {100, 0, 155, 255});
    EXPECT_PIXEL(5, 25, none);
}

TEST_F(Canvas, DrawsInTheOrderOfTheTree) {
    // Batched and unbatched pictures lie over each other, 10 points further each.
    addBox({0, 0, 50, 20}, red);
    auto* layer = ColourLayer::create({0, 255, 0}, 255, {40, 20});
    layer->setPosition({10, 0});
    root->addChild(layer);
    auto* batch = SpriteBatch::create(Texture::create(solid(30, 20, blue)));
    auto* inBatch = Sprite::create(batch->texture());
    // Sprites are placed by their middle, so this one covers x from 20 to 50. Each later picture
    // starts 10 points further right, and a strip of each earlier one stays visible for its check.
    inBatch->setPosition({35, 10});
    batch->addChild(inBatch);
    root->addChild(batch);
    addBox({30, 0, 20, 20}, red);
    addBox({40, 0, 10, 20}, green);
    // The first child of root is the red box at the far left. With z below zero this blue one is
    // drawn before it and must be hidden.
    addBox({0, 0, 5, 5}, blue, root->children().front())->setZ(-1);  // below its parent's own picture
    draw(root);
    EXPECT_PIXEL(2, 2, red);
    EXPECT_PIXEL(5, 10, red);
    EXPECT_PIXEL(15, 10, green);
    EXPECT_PIXEL(25, 10, blue);
    EXPECT_PIXEL(35, 10, red);
    EXPECT_PIXEL(45, 10, green);
}

TEST_F(Canvas, FlipsAndTrims) {
    // Red left, green right, trimmed from a picture of 20 x 10 in which it lay in the upper right corner.
    Image halves = solid(10, 4, red);
    // Five green pixels are 20 bytes, copied to byte 20 of the row, where its right half begins.
    for (int y = 0; y < 4; ++y) std::copy_n(solid(5, 1, green).pixels.data(), 20, halves.row(y) + 20);
    // The offset counts from middle to middle: (10, 5) + (5, 3) = (15, 8). So the 10 x 4 pixels
    // cover x from 10 to 20 and y from 6 to 10.
    auto* frame = SpriteFrame::create(Texture::create(halves), {0, 0, 10, 4}, {5, 3}, {20, 10});
    auto* sprite = Sprite::create(frame);
    sprite->setAnchor({0, 0});
    root->addChild(sprite);
    EXPECT_EQ(sprite->contentSize(), (Size{20, 10}));
    draw(root);
    EXPECT_PIXEL(12, 8, red);
    EXPECT_PIXEL(18, 8, green);
    EXPECT_PIXEL(8, 8, none);
    EXPECT_PIXEL(12, 4, none);
    // The flip turns the whole 20 x 10 picture, its trimmed border included. The coloured part
    // moves to x from 0 to 10 and y from 0 to 4, with green now on the left.
    sprite->setFlippedX(true);
    sprite->setFlippedY(true);
    draw(root);
    EXPECT_PIXEL(1, 1, green);
    EXPECT_PIXEL(8, 1, red);
    EXPECT_PIXEL(12, 1, none);
}

TEST_F(Canvas, NineSlicesKeepTheirCorners) {
    // A red frame of 4 around blue.
    Image framed = solid(12, 12, red);
    for (int y = 4; y < 8; ++y) std::copy_n(solid(4, 1, blue).pixels.data(), 16, framed.row(y) + 16);
    auto* slice = NineSlice::create(SpriteFrame::create(Texture::create(framed)));
    slice->setAnchor({0, 0});
    slice->setPreferredSize({60, 40});
    root->addChild(slice);
    draw(root);
    for (Point p : {Point{1, 1}, {58, 1}, {1, 38}, {58, 38}, {2, 20}, {30, 2}}) {
        EXPECT_PIXEL(static_cast<int>(p.x), static_cast<int>(p.y), red);
    }
    // A plain stretch from 12 to 60 would make the left border 20 wide, and this pixel would be
    // red. With borders kept at 4 it is blue.
    EXPECT_PIXEL(7, 7, blue);
    EXPECT_PIXEL(53, 33, blue);
    // Below the corners' width they shrink; nothing tears, nothing sticks out.
    slice->setPreferredSize({4, 40});
    draw(root);
    for (int x = 0; x < 4; ++x) EXPECT_PIXEL(x, 20, red);
    EXPECT_PIXEL(5, 20, none);
    slice->setPreferredSize({0, 40});
    draw(root);
    EXPECT_PIXEL(0, 20, none);
}

TEST_F(Canvas, ClipsByAPicture) {
    // The stencil has a hole in its left half.
    Image holed = solid(40, 40, none);
    // 20 pixels are 80 bytes, so red fills the right half of each row and the left half stays
    // clear.
    for (int y = 0; y < 40; ++y) std::copy_n(solid(20, 1, red).pixels.data(), 80, holed.row(y) + 80);
    auto* stencil = Sprite::create(Texture::create(holed));
    auto* clip = ClipNode::create(stencil);
    // The stencil lies with its middle at (40, 40) and covers 20 to 60 on both axes, with its hole
    // at x from 20 to 40. The green box is larger on every side, so the clip alone sets the
    // visible edges.
    clip->setPosition({40, 40});
    addBox({-40, -40, 100, 80}, green, clip);
    root->addChild(clip);
    addBox({90, 0, 10, 10}, blue);  // what comes later is free again
    draw(root);
    EXPECT_PIXEL(30, 40, green);  // no alpha test: the whole rectangle shows
    EXPECT_PIXEL(50, 40, green);
    EXPECT_PIXEL(15, 40, none);
    EXPECT_PIXEL(65, 40, none);
    EXPECT_PIXEL(95, 5, blue);
    // Now the hole counts. At half scale the stencil covers 30 to 50, and its solid half, x from
    // 40 to 50, is all that shows.
    clip->setAlphaThreshold(0.05f);
    stencil->setScale(0.5f);
    draw(root);
    EXPECT_PIXEL(35, 40, none);
    EXPECT_PIXEL(45, 40, green);
    EXPECT_PIXEL(55, 40, none);
    EXPECT_PIXEL(95, 5, blue);
}

TEST_F(Canvas, NestsMasksBesideEachOther) {
    const auto box = [](float side) {
        return Sprite::create(Texture::create(solid(static_cast<int>(side), static_cast<int>(side), red)));
    };
    auto* outer = ClipNode::create(box(40));
    // The outer mask covers 0 to 40 on both axes. The inner ones are centred on x 0 and 40 and 20
    // wide, so each lies half outside it, and only x from 0 to 10 and from 30 to 40 may show
    // green.
    outer->setPosition({20, 20});
    root->addChild(outer);
    for (float x : {-20.f, 20.f}) {
        auto* inner = ClipNode::create(box(20));
        inner->setPosition({x, 0});
        addBox({-50, -50, 99, 99}, green, inner);
        outer->addChild(inner);
    }
    // Drawn after both inner masks, so it shows only if the outer mask is in force again when they
    // end.
    addBox({-20, 10, 40, 10}, blue, outer);
    draw(root);
    EXPECT_PIXEL(5, 20, green);
    EXPECT_PIXEL(35, 20, green);
    EXPECT_PIXEL(20, 20, none);  // between the inner masks
    EXPECT_PIXEL(45, 20, none);  // in an inner mask, outside the outer one
    EXPECT_PIXEL(20, 35, blue);  // the outer one again
}

namespace {

// What a scroll view does while it draws.
struct Window : Node {
    void visit(const Transform& parent) override {
        // The clip is given in the coordinates of the whole picture, so the node's own rectangle
        // goes through all transforms above it. The pop has to follow the children, or everything
        // drawn later would be clipped too.
        Renderer::get().pushClip((parent * toParent()).apply(Rect{{}, contentSize()}));
        Node::visit(parent);
        Renderer::get().popClip();
    }
};

}  // namespace

TEST_F(Canvas, ScissorsNestAndFollowTheScale) {
    auto* outer = new Window;
    root->addChild(outer);
    outer->setContentSize({40, 40});
    outer->setPosition({10, 10});
    // At half scale the outer window covers 10 to 30 on both axes. The inner one starts at 10 + 20
    // x 0.5 = 20 and is 20 wide, so both together leave x from 20 to 30.
    outer->setScale(0.5f);
    auto* inner = new Window;
    outer->addChild(inner);
    inner->setContentSize({40, 40});
    inner->setPosition({20, 0});
    addBox({-50, -50, 200, 200}, green, inner);
    addBox({80, 10, 10, 10}, blue);
    draw(root);
    EXPECT_PIXEL(15, 15, none);   // in the outer one only
    EXPECT_PIXEL(25, 15, green);  // in both
    EXPECT_PIXEL(25, 28, green);
    EXPECT_PIXEL(25, 32, none);
    EXPECT_PIXEL(35, 15, none);  // in the inner one only
    EXPECT_PIXEL(85, 15, blue);
}

TEST_F(Canvas, ARenderTextureIsAPictureLikeOthers) {
    addBox({0, 0, 10, 10}, red);
    // A different colour at the top shows whether the texture comes out upside down.
    addBox({0, 70, 10, 10}, green);
    const Ref<RenderTexture> drawn = RenderTexture::create({100, 80});
    drawn->begin();
    root->visit({});
    drawn->end();
    auto* copy = Sprite::create(drawn->texture());
    copy->setAnchor({0, 0});
    draw(copy);
    EXPECT_PIXEL(5, 5, red);
    EXPECT_PIXEL(5, 75, green);
    EXPECT_PIXEL(50, 40, none);
}

TEST_F(Canvas, TakesAPictureOfTheScreenAtOnce) {
    addBox({0, 0, 10, 10}, green, scene);
    const Ref<RenderTexture> screen = pictureOfScreen();
    ASSERT_TRUE(screen);
    // at() reads this member, so the screen's picture has to be put there first. Where nothing was
    // drawn the screen is opaque black, not clear.
    picture = screen->image();
    EXPECT_EQ(screen->texture()->size(), Director::get().winSize());
    EXPECT_PIXEL(5, 5, green);
    EXPECT_PIXEL(50, 50, {0, 0, 0, 255});
}

TEST_F(Canvas, EverythingComesAgainWithANewContext) {
    auto* label = TextLabel::create("\u2588\u2588", "Helvetica", 20);  // solid blocks
    label->setAnchor({0, 0});
    addBox({40, 0, 10, 10}, red);
    root->addChild(label);
    draw(root);
    const Image before = picture;
    EXPECT_GT(at(10, 10)[3], 200);
    int notices = 0;
    auto* listener = Node::create();
    Notifications::get().add(listener, Notifications::Handler([&](Object*) { ++notices; }),
                             "event_come_to_foreground");
    // The notice must have arrived when this returns. The next draw then has to bring back both
    // the box's texture and the letters, down to the same bytes.
    Renderer::get().contextIsNew();
    EXPECT_EQ(notices, 1);
    draw(root);
    EXPECT_EQ(picture.pixels, before.pixels);
    // The handler refers to a local variable, and Notifications outlives the test.
    Notifications::get().removeAll(listener);
}

TEST_F(Canvas, LettersComeAgainWhenTheirPagesWereFull) {
    auto* label = TextLabel::create("Town 镇", "Helvetica", 24);
    label->setAnchor({0, 0});
    root->addChild(label);
    draw(root);
    const Image before = picture;
    const unsigned version = glyphPagesVersion();
    // Each new size needs new glyphs, until the pages overflow and the version changes. The upper
    // limit ends the loop if that never happens, and the check below then fails.
    for (int size = 60; size < 140 && version == glyphPagesVersion(); size += 2) {
        draw(TextLabel::create("欢迎来到我们的小可以建造更多房屋和商店", "Helvetica", static_cast<float>(size)));
        step();
    }
    EXPECT_NE(version, glyphPagesVersion());
    // The label was laid out before the pages changed. Without finding its letters anew it would
    // show whatever lies in their old places.
    draw(root);
    EXPECT_EQ(picture.pixels, before.pixels);
}

TEST_F(Canvas, DrawsALineWiderThanAnyTexture) {
    std::string longText;
    for (int i = 0; i < 500; ++i) longText += "W";
    auto* label = TextLabel::create(longText, "Helvetica", 24);
    EXPECT_GT(label->contentSize().width, 5000);
    // The right end is pinned to x = 100, so the canvas shows the last letters of a line that
    // begins thousands of points to the left.
    label->setAnchor({1, 0});
    label->setPosition({100, 0});
    label->setColour({255, 0, 0});
    root->addChild(label);
    draw(root);
    int inked = 0;
    for (int x = 50; x < 100; ++x) inked += at(x, 12)[0] > 128;
    EXPECT_GT(inked, 10);
}

// Other threads decode the game's own pictures, of which only the size is read at first. Drawing waits for them.
TEST_F(Canvas, PicturesAreThereWhenTheyAreDrawn) {
    draw(root);  // there is a GL context from now on
    // With the writable path elsewhere, the files in the test's folder count as the game's own. It
    // is set back at the end.
    Files::get().setWritablePath(folder + "player");
    const Pixel colours[] = {red, green, blue};
    for (int i = 0; i < 80; ++i) {
        const std::string file = folder + std::to_string(i) + ".png";
        const Image image = solid(300, 300, colours[i % 3]);
        // Odd numbers are written as PNG and even ones packed, all under the same ending.
        ASSERT_TRUE(i % 2 ? image.save(file) : Files::get().write(file, packImage(image)));
        Sprite* const sprite = Sprite::create(file);
        ASSERT_TRUE(sprite);
        EXPECT_EQ(sprite->contentSize(), (Size{300, 300}));
        // 300 x 0.03334 is just over 10, so each picture fills its cell of 10 x 10 without a gap.
        // Number 37, for example, is centred on (75, 35).
        sprite->setScale(0.03334f);
        sprite->setPosition(pointOf(i % 10 * 10 + 5, i / 10 * 10 + 5));
        root->addChild(sprite);
    }
    draw(root);
    for (int i = 0; i < 80; ++i) EXPECT_EQ(at(i % 10 * 10 + 5, i / 10 * 10 + 5), colours[i % 3]) << i;
    Files::get().setWritablePath(folder);
}

TEST_F(Canvas, WhatWasShownAMomentAgoStaysWhileThereIsRoom) {
    draw(root);
    // 2048 x 2048 pixels of 4 bytes are 16 megabytes. Four pictures fill the room of 64 exactly,
    // and the fifth makes it 80, so one has to go.
    constexpr int side = 2048, megabytes = 16, room = 64;
    TextureCache& cache = TextureCache::get();
    cache.removeAll();
    const auto nameOf = [this](int i) { return folder + "large" + std::to_string(i) + ".png"; };
    // Number 0 is the oldest, but this reference protects it, so number 1 goes in its place. The
    // step in each round gives the pictures different ages.
    const Ref<Texture> inUse = [&] {
        Files::get().write(nameOf(0), packImage(Image::blank(side, side)));
        return cache.add(nameOf(0));
    }();
    for (int i = 1; i <= room / megabytes; ++i) {
        step(1);
        Files::get().write(nameOf(i), packImage(Image::blank(side, side)));
        cache.add(nameOf(i));
        cache.makeRoom();
    }
    EXPECT_TRUE(cache.find(nameOf(0)));
    EXPECT_FALSE(cache.find(nameOf(1))) << "seen longest ago";
    EXPECT_TRUE(cache.find(nameOf(2)));
    cache.removeAll();
}

// Large pictures leave the memory when they haven't been seen for a while. The files change their colour here,
// which tells whether they were read again.
TEST_F(Canvas, LargePicturesRestWhileNobodySeesThem) {
    constexpr int large = 1000, small = 900;
    for (const int side : {large, small}) {
        const std::string file = folder + std::to_string(side) + ".png";
        ASSERT_TRUE(solid(side, side, red).save(file));
        const Ref<Sprite> sprite = Sprite::create(file);
        draw(sprite);
        EXPECT_EQ(at(2, 2), red);
        ASSERT_TRUE(solid(side, side, blue).save(file));
        // 200 steps are too few to count as unseen. The draw that follows counts as being seen, so
        // the 301 steps after it start from nothing.
        step(200);
        Texture::restUnseen();
        draw(sprite);
        EXPECT_EQ(at(2, 2), red) << "it was seen a moment ago";
        step(301);
        Texture::restUnseen();
        draw(sprite);
        // Blue means that the large picture was dropped and read again from the changed file. The
        // small one was never dropped and stays red.
        EXPECT_EQ(at(2, 2), side == large ? blue : red);
    }
}
