/*
 * Checks how a paged view turns by dragging, by program and by the wheel, and what it tells its
 * delegate. The fixture is that delegate: it fills the pages and writes clicks and ends to the
 * shared string, so a test sees which page was reached and how often that was told. Movements need
 * frames to finish, so these are run before the result is read.
 */
#include "Classes/framework/UIComponent/GameScrollView.h"

#include "tests/ui/Stage.h"

using namespace engine;

namespace {

// A view of 600 x 400 that doesn't stand at the window's origin, with five pages whose pictures are 500 x 300.
struct PagedViews : Stage, GameScrollViewDelegate {
    PagedViews() { open(Direction::horizontal); }
    void open(Direction direction) {
        // Tests open a view again for another direction. The old one has to leave the stage, or
        // two views would lie under the same finger.
        if (view) view->removeFromParent();
        view = GameScrollView::create();
        view->setViewSize({600, 400});
        view->setDirection(direction);
        view->setPosition({200, 100});
        view->createContainer(this, 5, {600, 400});
        scene->addChild(view);
    }
    bool scrollViewInitPage(GameScrollView*, Node* page, int) override {
        Node* picture = Node::create();
        picture->setContentSize({500, 300});
        page->addChild(picture);
        return true;
    }
    void scrollViewClick(Point, Point, Node* page, int index) override {
        EXPECT_EQ(page->tag(), index);
        heard += "click" + std::to_string(index);
    }
    void scrollViewScrollEnd(Node* page, int index) override {
        EXPECT_EQ(page->tag(), index);
        // By the time the end is told, the view must already count as resting.
        EXPECT_FALSE(view->scrolling());
        heard += "end" + std::to_string(index);
    }
    void drag(Point way) {
        down({500, 300});
        moveBy(way * 0.5f);
        moveBy(way * 0.5f);
        up();
        frames(40);
    }

    Ref<GameScrollView> view;
};

}  // namespace

TEST_F(PagedViews, TurnAPageAfterAFifthOfTheView) {
    struct {
        Direction direction;
        int from;
        Point way;
        int to;
        const char* heard;
    } cases[] = {
        {Direction::horizontal, 2, {-130, 0}, 3, "end3"}, {Direction::horizontal, 2, {-100, 0}, 2, ""},
        {Direction::horizontal, 2, {150, 0}, 1, "end1"},  {Direction::horizontal, 4, {-300, 0}, 4, ""},
        {Direction::horizontal, 0, {300, 0}, 0, ""},      {Direction::vertical, 2, {0, 90}, 3, "end3"},
        {Direction::vertical, 2, {0, -90}, 1, "end1"},    {Direction::vertical, 2, {0, 70}, 2, ""},
    };
    // A fifth of the width of 600 is 120, so 130 turns the page and 100 doesn't; of the height of
    // 400 it is 80, between 90 and 70. At the first and last page even 300 leads nowhere, and
    // where the page stays the same no end is told.
    for (auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.from << " by " << one.way.x << ", " << one.way.y);
        open(one.direction);
        view->setCurPage(one.from);
        drag(one.way);
        EXPECT_EQ(view->getCurPage(), one.to);
        const auto page = static_cast<float>(one.to);
        const bool across = one.direction == Direction::horizontal;
        // Pages follow each other to the right or downwards: page 3 is at -1800 across, or at 1200
        // upright.
        EXPECT_EQ(view->contentOffset(), (across ? Point{-600 * page, 0} : Point{0, 400 * page}));
        EXPECT_EQ(takeHeard(), one.heard);
    }
}

TEST_F(PagedViews, ScrollByProgramAndTellTheEndOnce) {
    view->scrollToPage(2);  // 1200 points in 0.6 s
    // The 0.6 s are 18 frames of a thirtieth, so the end falls between these 17 and the next
    // three.
    frames(17);
    EXPECT_EQ(takeHeard(), "");
    frames(3);
    EXPECT_EQ(takeHeard(), "end2");
    view->scrollToPage(2);
    frames(10);
    EXPECT_EQ(takeHeard(), "");
    // From page 2 four steps get no further than page 4, the last, and they tell one end together.
    for (int i = 0; i < 4; ++i) view->scrollToNextPage();
    frames(60);
    EXPECT_EQ(takeHeard(), "end4");
    // Held while it turns, and let go: it settles on a page and tells so once, or buttons would stay off for ever.
    view->scrollToPrePage();
    frames(4);
    down({500, 300});
    frames(20);
    EXPECT_EQ(takeHeard(), "");
    up();
    frames(20);
    EXPECT_EQ(takeHeard(), "end4");
}

TEST_F(PagedViews, TurnAPageForEachWholeNotchOfTheWheel) {
    const auto turn = [this](float notches) {
        view->turnWheel(notches);
        frames(30);
        return takeHeard();
    };
    EXPECT_EQ(turn(-0.5f), "");
    // Half notches add up, and the second completes a whole one. Negative turns lead to later
    // pages.
    EXPECT_EQ(turn(-0.5f), "end1");
    EXPECT_EQ(view->contentOffset(), (Point{-600, 0}));
    EXPECT_EQ(turn(-2), "end3");
    EXPECT_EQ(turn(1), "end2");
}

TEST_F(PagedViews, TellTapsOnThePagesPicture) {
    view->setCurPage(1);
    // The view begins at 200, 100, and the picture in the middle of the page covers 250 to 750 by
    // 150 to 450. Both taps lie ten points inside opposite corners.
    tap({260, 160});
    tap({740, 440});
    EXPECT_EQ(takeHeard(), "click1click1");
    tap({210, 300});  // beside the picture
    EXPECT_EQ(takeHeard(), "");
}
