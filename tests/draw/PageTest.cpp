/*
 * Checks that pictures sharing a texture page look as they would alone, and that pages are filled,
 * emptied and filled again as needed. SharedPages draws with a real GL context and compares
 * pixels; PageCalls records the GL calls and counts them, with blank pictures, as just their sizes
 * matter there. Both write packed files first and load them by name, since a picture whose page
 * was dropped is read from its file again.
 */
#include "engine/draw/Pages.h"

#include <filesystem>
#include <random>
#include <set>
#include <thread>

#include "Classes/framework/BatchNodeMgr.h"
#include "engine/core/Layer.h"
#include "engine/device/Files.h"
#include "engine/device/View.h"
#include "engine/draw/ComingPictures.h"
#include "engine/draw/PackedImage.h"
#include "engine/draw/RecordingGl.h"
#include "engine/draw/Sprite.h"
#include "tests/draw/Canvas.h"

using namespace engine;

namespace {

// Pictures as the game has them: two pixels a point, in files.
struct SharedPages : Canvas {
    std::string save(const std::string& name, Image image) {
        image.density = 2;
        const std::string file = folder + name + ".png";
        EXPECT_TRUE(Files::get().write(file, packImage(image)));
        return file;
    }
    Sprite* add(const std::string& file, Point place = {}) {
        auto* sprite = Sprite::create(file);
        sprite->setAnchor({0, 0});
        sprite->setPosition(place);
        root->addChild(sprite);
        return sprite;
    }
};

// A frame of red and green around a blue middle with a hole in it: each corner looks different.
Image drawnPicture() {
    Image image = solid(64, 48, red);
    // Copies row by row, in pixels from the top left corner. Later calls lie over earlier ones, so
    // the hole has to come last.
    const auto fill = [&image](int left, int top, int width, int height, Pixel colour) {
        const Image part = solid(width, height, colour);
        for (int y = 0; y < height; ++y) std::copy_n(part.row(y), width * 4, image.row(top + y) + left * 4);
    };
    fill(0, 0, 32, 24, green);
    fill(16, 12, 32, 24, blue);
    fill(24, 16, 8, 8, none);
    return image;
}

// All the ways in which a picture is drawn.
Node* drawnInAllWays(Texture* texture) {
    Node* const all = Node::create();
    const auto add = [all](Node* node, Point place) {
        node->setPosition(place);
        all->addChild(node);
    };
    add(Sprite::create(texture), {16, 12});
    // The frame is just a part of the picture, so its own rectangle and the picture's place on the
    // page both have to count, here with flipping and half opacity as well.
    auto* part = Sprite::create(SpriteFrame::create(texture, {4, 4, 20, 16}, {2, 1}, {28, 20}));
    part->setFlippedX(true);
    part->setOpacity(128);
    add(part, {50, 12});
    auto* slice = NineSlice::create(SpriteFrame::create(texture));
    slice->setPreferredSize({30, 40});
    add(slice, {15, 50});
    // The picture is the stencil: where its alpha is under the threshold, as in the hole, the
    // colour must not show.
    auto* clip = ClipNode::create(Sprite::create(texture));
    clip->setAlphaThreshold(0.5f);
    clip->addChild(ColourLayer::create({200, 100, 0}, 255, {40, 40}));
    add(clip, {50, 50});
    auto* batch = SpriteBatch::create(texture);
    for (const float x : {0.f, 8.f}) {
        auto* sprite = Sprite::create(texture);
        sprite->setPosition({x, 0});
        sprite->setScale(0.5f);
        batch->addChild(sprite);
    }
    add(batch, {80, 60});
    return all;
}

}  // namespace

TEST(PageRoom, IsNeverGivenTwiceAndComesBackWhole) {
    PageRoom room;
    // A fixed seed, so a failure comes again with the same sizes.
    std::mt19937 random(1);
    std::vector<PageRoom::Spot> spots;
    const auto overlaps = [](const PageRoom::Spot& a, const PageRoom::Spot& b) {
        // Spots that just touch do not overlap.
        return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
    };
    size_t most = 0;
    for (int i = 0; i < 3000; ++i) {
        const auto spot = room.take(1 + static_cast<int>(random() % 40), 1 + static_cast<int>(random() % 40));
        if (spot) {
            ASSERT_GE(spot->x, 0);
            ASSERT_LE(spot->x + spot->width, PageRoom::side);
            ASSERT_LE(spot->y + spot->height, PageRoom::side);
            for (auto& other : spots) ASSERT_FALSE(overlaps(*spot, other));
            spots.push_back(*spot);
        }
        most = std::max(most, spots.size());
        // Two of three steps keep what they got; each third one, or a step that found no room,
        // frees a spot at random, so the page fills and breaks into pieces.
        if (spot && i % 3) continue;
        std::swap(spots[random() % spots.size()], spots.back());
        room.free(spots.back());
        spots.pop_back();
    }
    EXPECT_GT(most, 100u) << "of 155 that would fill it";
    for (auto& spot : spots) room.free(spot);
    // Works only if the freed pieces have joined into one again.
    EXPECT_TRUE(room.take(PageRoom::side, PageRoom::side));
    EXPECT_FALSE(room.take(1, 1));
}

TEST_F(SharedPages, APictureOnAPageLooksAsItDoesAlone) {
    View::get().setFrameSize({2272, 1280});  // a sharp screen: half the size would do on others
    Image image = drawnPicture();
    const std::string file = save("picture", image);
    image.density = 2;
    draw(root);  // there is a GL context from now on
    // Lies on the page first; its white would show at the edges of the picture if they were read
    // too far out.
    add(save("neighbour", solid(64, 48, {255, 255, 255, 255})));
    draw(root);
    draw(drawnInAllWays(Texture::create(image)));
    const Image alone = picture;
    Texture* const shared = TextureCache::get().add(file);
    draw(drawnInAllWays(shared));
    // Proves that the picture really lies on a page with others; otherwise the comparison would
    // mean nothing.
    EXPECT_NE(shared->part(), (Rect{0, 0, 1, 1}));
    // 100 pixels of 4 bytes make a row, so byte 1234 is reported at column 8 of row 3, counted
    // from the top.
    for (size_t i = 0; i < alone.pixels.size(); ++i) {
        ASSERT_NEAR(alone.pixels[i], picture.pixels[i], 2) << "at " << i / 4 % 100 << ", " << i / 400;
    }
}

TEST_F(SharedPages, NoNeighbourShowsAtAnEdge) {
    const Pixel colours[] = {red, green, blue};
    std::vector<Sprite*> sprites;
    for (int i = 0; i < 27; ++i) sprites.push_back(add(save(std::to_string(i), solid(158, 158, colours[i % 3]))));
    for (const float scale : {0.13f, 0.2f, 0.35f, 0.7f, 1.f, 2.f}) {
        for (int i = 0; i < 27; ++i) {
            sprites[i]->setScale(scale);
            draw(sprites[i]);
            // The last pixel that is wholly covered: 158 pixels are 79 points, so scale 0.13
            // covers 10 and gives 9, while scale 2 is held to 78, inside the canvas height of 80.
            const int last = std::min(79, static_cast<int>(79 * scale)) - 1;
            for (const int x : {0, last / 2, last}) {
                for (const int y : {0, last / 2, last})
                    ASSERT_EQ(at(x, y), colours[i % 3]) << i << " at " << scale;
            }
        }
    }
}

TEST_F(SharedPages, WhatHadToLeaveComesBack) {
    std::vector<Ref<Sprite>> kept;
    const auto colourOf = [](int i) { return Pixel{i, 255 - i, i / 2, 255}; };
    // Four pages would hold them.
    for (int i = 0; i < 100; ++i) {
        // The Ref keeps the sprite when it leaves the root, so that it can be drawn again after
        // its page may have been given away.
        kept.push_back(add(save(std::to_string(i), solid(700, 700, colourOf(i)))));
        root->removeAllChildren();
        draw(kept.back());
        ASSERT_EQ(at(50, 50), colourOf(i));
        step(3);
    }
    for (int i = 0; i < 100; i += 7) {
        draw(kept[i]);
        EXPECT_EQ(at(50, 50), colourOf(i));
    }
}

TEST_F(SharedPages, WhatComesAgainUnderItsNameIsNew) {
    const std::string file = save("face", solid(40, 40, red));
    add(file);
    draw(root);
    // The sprite already there keeps its red texture; only the next load under this name reads the
    // file anew.
    TextureCache::get().remove(file);
    save("face", solid(40, 40, blue));
    add(file, {30, 0});
    draw(root);
    EXPECT_EQ(at(5, 5), red);
    EXPECT_EQ(at(35, 5), blue);
    // The GL context is lost, and with it the page.
    Renderer::get().contextIsNew();
    draw(root);
    EXPECT_EQ(at(35, 5), blue);
    EXPECT_EQ(at(5, 5), blue) << "its file is another one by now";
}

TEST_F(SharedPages, HalfTheSizeIsKeptUntilItIsTooSmall) {
    Image stripes = solid(80, 80, none);
    // Eight bytes are two pixels, so every other column is white, as the width is even.
    for (size_t i = 0; i < stripes.pixels.size(); i += 8) std::fill_n(&stripes.pixels[i], 4, 255);
    Sprite* const sprite = add(save("stripes", stripes));
    draw(root);
    // One point takes two columns, white and clear, whose mean is about 128. At scale 2 each
    // column has a pixel of its own, so the full size has to be read again.
    EXPECT_NEAR(at(20, 20)[0], 128, 2);
    sprite->setScale(2);
    draw(root);
    EXPECT_EQ(at(20, 20)[0], 255);
    EXPECT_EQ(at(21, 20)[0], 0);
}

namespace {

// Drawn without a GPU, which counts the calls.
struct PageCalls : HeadlessGame {
    PageCalls() {
        Renderer::get().setGl(recordingGl());
        oskel::BatchNodeMgr::TakeOverSprites();
    }
    Texture* add(const std::string& name, int width, int height = 100) {
        Image image = Image::blank(width, height);
        image.density = 2;
        EXPECT_TRUE(Files::get().write(folder + name, packImage(image)));
        auto* sprite = Sprite::create(folder + name);
        scene->addChild(sprite);
        return sprite->texture();
    }
    int callsOfAFrame() {
        beginPatience();  // all pictures in one frame
        Renderer::get().drawFrame(scene);
        endPatience();
        return Renderer::get().drawCalls();
    }
};

}  // namespace

TEST_F(PageCalls, PicturesThatLieSideBySideTakeOne) {
    for (int i = 0; i < 30; ++i) add("small" + std::to_string(i) + ".png", 100 + i);
    EXPECT_EQ(callsOfAFrame(), 1);
    add("long.png", 1200);
    // The long picture does not share the page, so it parts the small ones before it from the one
    // after it: three calls.
    add("last.png", 100);
    EXPECT_EQ(callsOfAFrame(), 3);
}

TEST_F(PageCalls, TheGroundIsThereWithTheFirstFrameOfANewContext) {
    add("ground.png", 1000, 1000);
    EXPECT_EQ(callsOfAFrame(), 1);
    Renderer::get().contextIsNew();
    // Drawn without the patience of callsOfAFrame, so the picture must not be late by a frame.
    Renderer::get().drawFrame(scene);
    EXPECT_EQ(Renderer::get().drawCalls(), 1);
}

TEST_F(PageCalls, OnASharpScreenWhatBelongsTogetherHasItsOwnPage) {
    PagePlace::keepTogether({"land", "animals"});
    std::filesystem::create_directories(folder + "land");
    std::filesystem::create_directories(folder + "animals");
    const auto pages = [this] {
        std::vector<unsigned> names;
        for (const char* file : {"land/house.png", "coin.png", "animals/cat.png", "bag.png"}) {
            names.push_back(add(file, 100)->glName());
        }
        return names;
    };
    const auto ofSmall = pages();
    EXPECT_EQ(std::set(ofSmall.begin(), ofSmall.end()).size(), 1u);
    // Empties the cache, or the files would keep the pages they got for the small screen.
    TextureCache::get().removeAll();
    View::get().setFrameSize({2272, 1280});
    const auto ofSharp = pages();
    EXPECT_EQ(ofSharp[0], ofSharp[2]);
    EXPECT_EQ(ofSharp[1], ofSharp[3]);
    EXPECT_NE(ofSharp[0], ofSharp[1]);
}

TEST_F(PageCalls, RoomGoesToWhatIsSeen) {
    constexpr double page = 22.4;  // megabytes
    // Four pages would hold them all.
    for (int i = 0; i < 100; ++i) {
        scene->removeAllChildren();
        add(std::to_string(i) + ".png", 700, 700);
        callsOfAFrame();
        step(3);
    }
    EXPECT_LT(textureMemory(), 3.1 * page);
    // And four are needed for a moment.
    scene->removeAllChildren();
    for (int i = 0; i < 100; ++i) add(std::to_string(i) + ".png", 700, 700);
    for (int i = 0; i < 100 && textureMemory() < 3.9 * page; ++i) {  // no frame takes them all
        step(1);
        callsOfAFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_GT(textureMemory(), 3.9 * page);
    // Leaves 17 of 100 in sight, spread over the pages; they have to move together until one page
    // and one call are enough.
    for (int i = 0; i < 100; ++i) scene->children()[i]->setVisible(i % 6 == 1);
    for (int i = 0; i < 600; ++i) {
        step(1);
        callsOfAFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));  // workers read what moves
    }
    EXPECT_EQ(callsOfAFrame(), 1);
    EXPECT_LT(textureMemory(), 1.1 * page);
}
