/*
 * Scrolls by whole pages. `createContainer` builds the pages through the delegate and tags each
 * with its index, by which `onScrollEnd` and `click` find it again. Drags, the wheel and the next
 * and previous functions all end in `scrollToPage`, which moves the view and schedules
 * `onScrollEnd`, where the delegate hears of the change. `curPage_` already names the target while
 * the view is still moving.
 */
#include "Classes/framework/UIComponent/GameScrollView.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float speed = 2000;  // points a second
constexpr float turningShare = 0.2f;
constexpr std::string_view scrollEnd = "scrollEnd";

}  // namespace

GameScrollView* GameScrollView::create() {
    auto* view = engine::make<GameScrollView>(engine::Size{}, nullptr);
    view->setDirection(engine::Direction::horizontal);
    return view;
}

bool GameScrollView::createContainer(GameScrollViewDelegate* delegate, int pageCount, engine::Size pageSize) {
    pages_ = delegate;
    setDelegate(delegate);
    pageCount_ = pageCount;
    pageSize_ = pageSize;
    curPage_ = 0;
    engine::Node* container = engine::Node::create();
    for (int index = 0; index < pageCount; ++index) {
        engine::Node* page = engine::Node::create();
        if (delegate) delegate->scrollViewInitPage(this, page, index);
        engine::Size size;
        // The page becomes as wide as its widest child and as high as its highest. `click` accepts
        // touches in that area only.
        for (auto& child : page->children()) {
            size = {std::max(size.width, child->contentSize().width),
                    std::max(size.height, child->contentSize().height)};
        }
        page->setContentSize(size);
        // The centre of the page's slot. With pages 300 wide, page 2 has the offset -600, so it
        // lies at 150 + 600 = 750. Vertically the pages go towards negative y.
        page->setPosition(engine::Point{pageSize.width / 2, pageSize.height / 2} - pageOffset(index));
        container->addChild(page, 0, index);
    }
    setContainer(container);
    return true;
}

engine::Point GameScrollView::pageOffset(int index) const {
    const auto pages = static_cast<float>(index);
    return horizontal() ? engine::Point{-pages * pageSize_.width, 0} : engine::Point{0, pages * pageSize_.height};
}

int GameScrollView::pageAt(engine::Point offset) const {
    const float way = horizontal() ? -offset.x : offset.y,
                side = horizontal() ? pageSize_.width : pageSize_.height;
    // Rounds to the nearest page: 400 points at 300 a page are 1.33, so page 1. The result may
    // equal `pageCount_`; `scrollToPage` clamps it, and `click` finds no page with that tag. A
    // side of 0 can't be divided by.
    return side > 0 ? static_cast<int>(std::lround(std::clamp(way / side, 0.f, static_cast<float>(pageCount_))))
                    : 0;
}

// --- Turning pages.

void GameScrollView::setCurPage(int index) {
    // The inner maximum keeps the range valid when there are no pages.
    curPage_ = std::clamp(index, 0, std::max(0, pageCount_ - 1));
    setContentOffset(pageOffset(curPage_));
}

void GameScrollView::scrollToPage(int index) {
    index = std::clamp(index, 0, std::max(0, pageCount_ - 1));
    unscheduleAll();
    const engine::Point target = pageOffset(index);
    const float duration = (target - contentOffset()).length() / speed;
    setContentOffsetInDuration(target, duration);
    // An end that is still to be told stays due, even if the view now returns to the same page. A
    // snap back without a turn tells nothing.
    turning_ = turning_ || index != curPage_;
    curPage_ = index;
    if (turning_) schedule(scrollEnd, {this, &GameScrollView::onScrollEnd}, 0, 0, duration);
}

void GameScrollView::scrollToNextPage() {
    if (curPage_ < pageCount_ - 1) scrollToPage(curPage_ + 1);
}

void GameScrollView::scrollToPrePage() {
    if (curPage_ > 0) scrollToPage(curPage_ - 1);
}

// Some wheels turn by parts of a notch. Each whole one is a page, upwards the one before.
void GameScrollView::turnWheel(float notches) {
    if (scrollLocked()) return;
    notches_ += notches;
    // Three turns of 0.4 add up to 1.2: one page back, and 0.2 is kept for later.
    const float whole = std::trunc(notches_);
    notches_ -= whole;
    if (whole != 0) scrollToPage(curPage_ - static_cast<int>(whole));
}

void GameScrollView::onScrollEnd(float) {
    turning_ = false;
    if (pages_) pages_->scrollViewScrollEnd(container()->childByTag(curPage_), curPage_);
}

void GameScrollView::adjustScrollView(engine::Point start, engine::Point end) {
    const engine::Point way = end - start;
    // How far the finger has pulled the next page into view; below 0, the previous one.
    const float drawn = horizontal() ? -way.x : way.y;
    const float enough = turningShare * (horizontal() ? viewSize().width : viewSize().height);
    // Counted from where the drag began. In a view 500 wide, a pull of 120 exceeds 100 and turns
    // one page, while one of 80 goes back.
    scrollToPage(pageAt(start) + (drawn > enough ? 1 : drawn < -enough ? -1 : 0));
}

// --- Fingers.

bool GameScrollView::touchBegan(engine::Touch* touch) {
    if (!dragging()) dragStart_ = contentOffset();
    const bool claimed = ScrollView::touchBegan(touch);
    // A finger can stop a page that is still turning. Its end is then told later, when the view has settled.
    if (dragging()) unschedule(scrollEnd);
    return claimed;
}

void GameScrollView::touchEnded(engine::Touch* touch) {
    // Read before the base class handles the touch, which may end the drag.
    const bool tapped = holdsTap(touch), dragged = dragging();
    ScrollView::touchEnded(touch);
    if (tapped) click(touch->location());
    if (dragged && !dragging()) adjustScrollView(dragStart_, contentOffset());
}

void GameScrollView::touchCancelled(engine::Touch* touch) {
    const bool dragged = dragging();
    ScrollView::touchCancelled(touch);
    if (dragged && !dragging()) adjustScrollView(dragStart_, contentOffset());
}

void GameScrollView::click(engine::Point touch) {
    const int index = pageAt(contentOffset());
    engine::Node* page = container()->childByTag(index);
    if (!page || !pages_) return;
    const engine::Size size = page->contentSize();
    // The page's position is its centre, so half the size leads to its corner.
    const engine::Rect area(page->position() - engine::Point{size.width / 2, size.height / 2}, size);
    if (area.contains(container()->fromWorld(touch))) pages_->scrollViewClick(contentOffset(), touch, page, index);
}
