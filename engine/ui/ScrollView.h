#pragma once

#include "engine/core/Layer.h"

namespace engine {

class ScrollView;

class ScrollViewDelegate {
public:
    virtual ~ScrollViewDelegate() = default;
    virtual void scrollViewDidScroll(ScrollView*) {}  // at every change of the offset
    virtual void scrollViewDidZoom(ScrollView*) {}
    virtual void scrollViewDidStop(ScrollView*) {}  // once a drag, glide or animated move has come to rest
};

enum class Direction { horizontal = 0, vertical = 1 };

// A window over a container that fingers move. A finger that has moved 10 points along the direction belongs to
// the view: what it pressed inside is cancelled.
class ScrollView : public Layer {
public:
    static ScrollView* create(Size viewSize, Node* container = nullptr);
    ScrollView();
    ~ScrollView() override;
    bool init(Size viewSize, Node* container);

    Size viewSize() const { return contentSize(); }
    virtual void setViewSize(Size size) { setContentSize(size); }
    Node* container() const { return container_; }
    void setContainer(Node* container);
    Direction direction() const { return direction_; }
    virtual void setDirection(Direction direction) { direction_ = direction; }
    void setDelegate(ScrollViewDelegate* delegate) { delegate_ = delegate; }
    ScrollViewDelegate* delegate() const { return delegate_; }
    void setTouchPriority(int priority);
    void setClips(bool clips) { clips_ = clips; }

    // The container's position. A programmed one is never clamped; it stays until a drag ends.
    Point contentOffset() const;
    void setContentOffset(Point offset, bool animated = false);
    void setContentOffsetInDuration(Point offset, float seconds);
    Point minimumOffset() const;
    Point maximumOffset() const;

    bool scrolling() const;  // captured, gliding or animated
    bool dragging() const { return captured_; }
    void setScrollLocked(bool locked) { locked_ = locked; }  // no dragging; what is inside still acts
    bool scrollLocked() const { return locked_; }
    void clearTouches();  // drops the fingers in progress

    void setTouchEnabled(bool enabled);  // off: the controls inside are silent as well
    void registerWithTouchDispatcher() override;
    void onEnter() override;
    void onExit() override;
    void visit(const Transform& parentModelView) override;
    Rect visibleRect() const;  // in the window, cut by the views around it

    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;

protected:
    virtual void offsetChanged();  // moves are done; tells the delegate

private:
    void capture(Touch* touch);
    void glide(float dt);
    void moveTo(Point offset, float seconds);
    void stopMoving(bool tell);
    void comeToRest();

    Ref<Node> container_;
    ScrollViewDelegate* delegate_ = nullptr;
    Weak<Touch> finger_;
    Point pressedAt_, speed_, moveFrom_, moveTo_;
    float moveTime_ = 0, moveDuration_ = 0;
    Direction direction_ = Direction::vertical;
    int priority_ = 0;
    bool clips_ = true, locked_ = false, captured_ = false, moving_ = false, gliding_ = false;
};

}  // namespace engine
