#pragma once

#include "engine/core/Layer.h"
#include "engine/ui/WeakInterface.h"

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
// the view: what it pressed inside is cancelled. One that lands on a moving view stops it and presses nothing.
//
// With touches switched off (`setTouchEnabled`), the controls inside can't be pressed either.
class ScrollView : public Layer {
public:
    static ScrollView* create(Size viewSize, Node* container = nullptr);
    bool init(Size viewSize, Node* container);

    Size viewSize() const { return contentSize(); }
    void setViewSize(Size size) { setContentSize(size); }
    Node* container() const { return container_; }
    void setContainer(Node* container);
    Direction direction() const { return direction_; }
    virtual void setDirection(Direction direction) { direction_ = direction; }
    void setDelegate(ScrollViewDelegate* delegate) { delegate_ = delegate; }
    ScrollViewDelegate* delegate() const { return delegate_; }
    void setTouchPriority(int priority);
    int touchPriority() const { return priority_; }
    bool clips() const { return clips_; }
    void setClips(bool clips);

    // The container's position. One that is set here may lie outside the bounds, and stays until a drag ends.
    // Setting it ends a movement that is still running.
    Point contentOffset() const { return container_->position(); }
    void setContentOffset(Point offset, bool animated = false);
    void setContentOffsetInDuration(Point offset, float seconds);
    // Where the beginning of the content shows, and the bounds between which the view comes to rest.
    virtual Point startOffset() const;
    Point minimumOffset() const;
    Point maximumOffset() const;
    Point rested(Point offset) const;  // the nearest one within them

    bool scrolling() const;  // dragged, gliding or animated
    bool dragging() const { return captured_ && finger_; }
    void setScrollLocked(bool locked) { locked_ = locked; }  // no dragging; what is inside still acts
    bool scrollLocked() const { return locked_; }
    virtual void turnWheel(float notches);  // of the mouse; upwards is above 0
    void clearTouches();                    // drops the finger in progress

    void setTouchEnabled(bool enabled) override;
    void registerWithTouchDispatcher() override;
    void onEnter() override;
    void onExit() override;
    void visit(const Transform& parentModelView) override;
    Rect visibleRect() const;  // in the window, cut by the views around it

    bool touchBegan(Touch* touch) override;
    bool touchBeganInside(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;

protected:
    // The container has moved; tells the delegate.
    virtual void offsetChanged();
    void moveContainer(Point offset);
    void stopMoving();  // without telling anybody
    // Whether this finger may still end as a tap.
    bool holdsTap(const Touch* touch) const { return finger_ == touch && !captured_ && !pressesInside_; }

private:
    class Move;
    Point along(Point way) const;  // what of it lies in the view's direction
    void drag(Point way);
    float framesSinceDrag() const;
    void letGo(Point speed);
    void glide(float dt);
    void slideBack(float dt);
    void comeToRest();

    Ref<Node> container_;
    WeakInterface<ScrollViewDelegate> delegate_;
    Weak<Touch> finger_;
    Point speed_;             // points a frame
    unsigned draggedIn_ = 0;  // the frame of the latest movement
    double draggedAt_ = 0;    // its time
    float slideTime_ = 0;     // what is left of sliding back; 0 = the view glides
    Direction direction_ = Direction::vertical;
    int priority_ = 0;
    bool clips_ = true, locked_ = false, captured_ = false, gliding_ = false;
    bool pressesInside_ = false;  // a button inside has taken the finger, so a tap is for that
};

}  // namespace engine
