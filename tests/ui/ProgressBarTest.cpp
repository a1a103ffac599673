/*
 * Checks that a progress bar cuts its sprite's frame down to the share to be shown, counted on the
 * whole picture and not on its trimmed part.
 */
#include "engine/ui/ProgressBar.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/draw/Sprite.h"

using namespace engine;

TEST(ProgressBar, ShowsItsShareOfATrimmedPicture) {
    // A picture of 40 x 20 whose frame holds only the right 30 points.
    Texture* texture = Texture::create({64, 64, std::vector<uint8_t>(64 * 64 * 4, 255)});
    Ref<Sprite> source = Sprite::create(SpriteFrame::create(texture, {8, 8, 30, 20}, {5, 0}, {40, 20}));
    source->setScale(0.95f, 1);  // as layouts fit a picture to its track
    const Ref<ProgressBar> bar = ProgressBar::create(source);
    EXPECT_EQ(bar->boundingBox().size(), (Size{38, 20}));
    // The test lets go of its sprite, so the bar has to live on what it holds itself.
    source = nullptr;
    FramePool::drain();
    struct {
        Point midpoint, rate;
        float percentage;
        Rect part;
    } cases[] = {
        {{0, 0}, {1, 0}, 50, {8, 8, 10, 20}},
        {{0, 0}, {0, 1}, 25, {8, 23, 30, 5}},
        {{1, 0}, {1, 0}, 50, {18, 8, 20, 20}},
        {{0, 0}, {1, 0}, 110, {8, 8, 30, 20}},
        {{0, 0}, {1, 0}, 10, {}},
        {{0, 0}, {1, 0}, -5, {}},
        {{0, 0}, {1, 0}, NAN, {}},
        {{0, 0}, {1, 0}, INFINITY, {8, 8, 30, 20}},
    };
    // The first 10 of the 40 points are trimmed away. Half of 40 is 20, which leaves 10 of the
    // frame; from the right end it is 20, from 18 on. Ten percent ends at 4, before the frame
    // begins, so nothing shows.
    for (auto& one : cases) {
        bar->setMidpoint(one.midpoint);
        bar->setChangeRate(one.rate);
        bar->setPercentage(one.percentage);
        SCOPED_TRACE(one.percentage);
        // The percentage comes back as it was given, even 110. NAN equals nothing, not even
        // itself, hence the second test.
        EXPECT_TRUE(bar->percentage() == one.percentage || std::isnan(one.percentage));
        EXPECT_EQ(bar->sprite()->visible(), !one.part.empty());
        if (one.part.empty()) continue;
        EXPECT_EQ(bar->sprite()->frame()->rect(), one.part);
        EXPECT_EQ(bar->sprite()->contentSize(), (Size{40, 20}));
    }
    EXPECT_EQ(ProgressBar::create(nullptr), nullptr);
}
