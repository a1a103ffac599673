#pragma once

#include "engine/ui/ScrollView.h"

class GameScrollView;

class GameScrollViewDelegate : public engine::ScrollViewDelegate {
public:
    // Fills the empty page; false when there is nothing to show on it.
    virtual bool scrollViewInitPage(GameScrollView*, engine::Node* /*page*/, int /*index*/) { return true; }
    virtual void scrollViewClick(engine::Point /*offset*/, engine::Point /*touch*/, engine::Node* /*page*/,
                                 int /*index*/) {}
    // The view has settled on a page after a change.
    virtual void scrollViewScrollEnd(engine::Node* /*page*/, int /*index*/) {}
};

// Equal pages side by side, or downwards when its direction is vertical. A drag of more than a fifth of the view
// turns one page, a shorter one snaps back.
class GameScrollView : public engine::ScrollView {
public:
    static GameScrollView* create();  // then give it a view size and a direction

    bool createContainer(GameScrollViewDelegate* delegate, int pageCount, engine::Size pageSize);
    void scrollToPage(int index);
    void scrollToNextPage();
    void scrollToPrePage();
    void setCurPage(int index);  // shows that page at once, without turning
    int getCurPage() const { return curPage_; }
    int getPageCount() const { return pageCount_; }
    virtual void onScrollEnd(float delay);
    void turnWheel(float notches) override;

    bool touchBegan(engine::Touch* touch) override;
    void touchEnded(engine::Touch* touch) override;
    void touchCancelled(engine::Touch* touch) override;

private:
    bool horizontal() const { return direction() == engine::Direction::horizontal; }
    engine::Point pageOffset(int index) const;
    int pageAt(engine::Point offset) const;
    void adjustScrollView(engine::Point start, engine::Point end);
    void click(engine::Point touch);

    engine::WeakInterface<GameScrollViewDelegate> pages_;
    int pageCount_ = 0, curPage_ = 0;
    float notches_ = 0;  // of the mouse wheel, since the last whole one
    engine::Size pageSize_;
    engine::Point dragStart_;
    bool turning_ = false;  // the delegate has still to be told that the view has settled
};
