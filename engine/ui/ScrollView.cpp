/*
 * Moves a container behind a window by finger, wheel or animation, and brings it to rest within
 * its bounds. A finger is first watched by `touchMoved`; once captured, `drag` shifts the content
 * and measures `speed_`, and the release hands that to `letGo`. From there the scheduled `glide`
 * slows the content down, and `slideBack` returns it if it has passed a bound. The offset changes
 * through `moveContainer`, which reports it by `offsetChanged`. The delegate may set another
 * offset during that report, so code after it checks whether its movement still runs.
 */
#include "engine/ui/ScrollView.h"

#include <limits>

#include "engine/core/Action.h"
#include "engine/core/Frame.h"
#include "engine/core/Scheduler.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Control.h"

namespace engine {
namespace {

constexpr float captureWay = 10;
constexpr float animatedSeconds = 0.05f;
constexpr float slideSeconds = 0.15f;
constexpr float framesPerSecond = 30;
constexpr float speedKept = 0.9f;      // each frame
constexpr float restingFrames = 2.5f;  // a finger that has rested this long doesn't throw the content on
constexpr std::string_view glideKey = "glide";
// `stopMoving` finds the animation by this tag, so no other action on the view may use it.
constexpr int moveTag = std::numeric_limits<int>::min();

}  // namespace

// Moves the content to another offset by itself.
class ScrollView::Move : public Action {
public:
    Move(float seconds, Point to) : Action(seconds), to_(to) { setTag(moveTag); }
    Action* clone() const override { return makeAction<Move>(duration(), to_); }
    void start(Node* view) override {
        Action::start(view);
        // Taken at the start and not when the action is made, as the content may have moved in
        // between.
        from_ = static_cast<ScrollView*>(view)->contentOffset();
    }
    void progress(float share) override {
        auto* view = static_cast<ScrollView*>(target());
        // The last step uses the target itself, so no rounding error is left.
        view->moveContainer(share >= 1 ? to_ : from_ + (to_ - from_) * share);
        // If the delegate has set another offset during the step above, this action is stopped and
        // the view isn't at rest.
        if (share >= 1 && !stopped()) view->comeToRest();
    }

private:
    Point from_, to_;
};

ScrollView* ScrollView::create(Size viewSize, Node* container) {
    return make<ScrollView>(viewSize, container);
}

bool ScrollView::init(Size viewSize, Node* container) {
    setContainer(container ? container : Node::create());
    setContentSize(viewSize);
    setTouchEnabled(true);
    return true;
}

void ScrollView::setContainer(Node* container) {
    // Keeps the container alive if it is the one being removed on the next line.
    const Ref<Node> held = container;
    if (container_) container_->removeFromParent();
    container_ = container;
    container->setHonoursAnchor(true);
    // With its lower left corner as anchor, the container's position is the offset itself.
    container->setAnchor({0, 0});
    addChild(container);
}

// --- The offset.

void ScrollView::moveContainer(Point offset) {
    // An equal offset tells nobody. Whoever needs the report must not rely on this call for it.
    if (offset == contentOffset()) return;
    container_->setPosition(offset);
    offsetChanged();
}

void ScrollView::offsetChanged() {
    if (delegate_) delegate_->scrollViewDidScroll(this);
}

void ScrollView::setContentOffset(Point offset, bool animated) {
    if (animated) {
        setContentOffsetInDuration(offset, animatedSeconds);
    } else {
        // A movement still running would overwrite the new offset in its next step.
        stopMoving();
        moveContainer(offset);
    }
}

void ScrollView::setContentOffsetInDuration(Point offset, float seconds) {
    stopMoving();
    runAction(makeAction<Move>(seconds, offset));
}

Point ScrollView::startOffset() const {
    if (direction_ == Direction::horizontal) return {};
    // Puts the top of the content at the top of the view: a height of 1000 in a view of 300 gives
    // -700, one of 200 gives 100.
    return {0, viewSize().height - container_->contentSize().height};
}

Point ScrollView::minimumOffset() const {
    const Size view = viewSize(), whole = container_->contentSize();
    const Point start = startOffset();
    // For a height of 1000 in a view of 300 the bounds are -700 and 0. For one of 200 both are
    // 100, so short content rests at its start.
    return {std::min(start.x, view.width - whole.width), std::min(start.y, view.height - whole.height)};
}

Point ScrollView::maximumOffset() const {
    const Point start = startOffset();
    return {std::max(start.x, 0.f), std::max(start.y, 0.f)};
}

Point ScrollView::rested(Point offset) const {
    const Point low = minimumOffset(), high = maximumOffset();
    // `std::clamp` needs the lower bound first. That holds because the start offset lies between
    // the two. The other coordinate passes unchanged.
    if (direction_ == Direction::horizontal) return {std::clamp(offset.x, low.x, high.x), offset.y};
    return {offset.x, std::clamp(offset.y, low.y, high.y)};
}

// --- Movement.

bool ScrollView::scrolling() const {
    return dragging() || actionByTag(moveTag) || (gliding_ && Scheduler::get().scheduled(this, glideKey));
}

void ScrollView::stopMoving() {
    stopActionByTag(moveTag);
    if (gliding_) unschedule(glideKey);
    gliding_ = false;
}

void ScrollView::comeToRest() {
    stopMoving();
    if (delegate_) delegate_->scrollViewDidStop(this);
}

void ScrollView::letGo(Point speed) {
    stopMoving();
    speed_ = speed;
    slideTime_ = 0;
    // Glides even at speed 0, since `glide` is what slides the content back and reports the rest.
    gliding_ = true;
    schedule(glideKey, {this, &ScrollView::glide});
}

void ScrollView::glide(float dt) {
    // The first call comes when no time has passed. It counts as a frame, or the view would stand still for a
    // moment after the finger was lifted.
    const float time = dt > 0 ? dt : 1 / framesPerSecond;
    if (slideTime_ > 0) {
        slideBack(time);
        return;
    }
    if (speed_.length() >= 1) {
        const float kept = std::pow(speedKept, time * framesPerSecond);
        // The sum of the ways of the frames passed, so that the distance doesn't depend on the
        // frame rate. At speed 20, one frame moves 20 and leaves 18; a step of two frames keeps
        // 0.81 and moves 38, which is 20 + 18.
        const Point way = speed_ * ((1 - kept) / (1 - speedKept));
        speed_ = speed_ * kept;
        moveContainer(contentOffset() + way);
        if (!gliding_) return;  // the delegate has set another offset
    }
    if (rested(contentOffset()) != contentOffset()) {
        // Set as soon as a bound is passed, whatever speed is left. From the next call on
        // `slideBack` takes over.
        slideTime_ = slideSeconds;
    } else if (speed_.length() < 1) {
        comeToRest();
    }
}

void ScrollView::slideBack(float dt) {
    const Point offset = contentOffset(), to = rested(offset);
    const bool arrives = dt >= slideTime_;
    // A share of the time left, which makes the slide even: with 0.15 s left, steps of 0.05 s
    // cover a third, then half of the rest, then all of it.
    const float share = dt / slideTime_;
    slideTime_ -= dt;
    moveContainer(arrives ? to : offset + (to - offset) * share);
    if (arrives && gliding_) comeToRest();
}

// --- Fingers.

void ScrollView::setTouchPriority(int priority) {
    priority_ = priority;
    TouchDispatcher::get().setPriority(this, priority);
}

void ScrollView::setTouchEnabled(bool enabled) {
    if (!enabled) clearTouches();  // or a view that was drawn beyond its end would stay there
    Layer::setTouchEnabled(enabled);
}

void ScrollView::registerWithTouchDispatcher() {
    auto& touches = TouchDispatcher::get();
    touches.add(this, this, priority_, false);
    touches.keepFromSets(this);
    touches.setEligible(this, [](Node* node, Point) { return reachable(*node); });
}

Point ScrollView::along(Point way) const {
    return direction_ == Direction::horizontal ? Point{way.x, 0} : Point{0, way.y};
}

bool ScrollView::touchBegan(Touch* touch) {
    if (!coversPoint(*this, touch->location())) return false;
    // A finger that lands on a moving view stops it, and presses nothing inside.
    const bool moving = scrolling();
    TouchDispatcher::get().add(this, this, priority_, moving);
    // A further finger is claimed but not followed. On a locked view that is moving, the movement
    // goes on.
    if (finger_ || (moving && locked_)) return true;
    finger_ = touch;
    pressesInside_ = false;
    // A finger that stops a movement drags at once, without the way that is needed for a capture.
    captured_ = moving;
    draggedIn_ = currentFrame();
    draggedAt_ = currentTime();
    speed_ = {};
    if (moving) stopMoving();
    return true;
}

bool ScrollView::touchBeganInside(Touch* touch) {
    const bool claimed = touchBegan(touch);
    // Must follow `touchBegan`, which clears the flag.
    if (finger_ == touch) pressesInside_ = true;
    return claimed;
}

void ScrollView::touchMoved(Touch* touch) {
    if (finger_ != touch || locked_) return;
    if (captured_) {
        drag(along(touch->deltaIn(*this)));
        return;
    }
    // Measured from where the finger went down, so that at the capture the content catches up with
    // the whole way so far.
    const Point way = along(touch->locationIn(*this) - fromWorld(touch->start()));
    if (way.length() < captureWay) return;
    captured_ = true;
    stopMoving();
    TouchDispatcher::get().capture(touch, this);
    // Capturing cancels what was pressed inside, and a reaction to that may have dropped this
    // finger.
    if (dragging()) drag(way);
}

// As many as there should have been.
float ScrollView::framesSinceDrag() const {
    return static_cast<float>(currentTime() - draggedAt_) * framesPerSecond;
}

void ScrollView::drag(Point way) {
    // Several movements within one frame don't tell how fast the finger is.
    if (const float frames = framesSinceDrag(); frames > 0) {
        // The mean of the old speed and the latest one: 10 before and 20 points in one frame give
        // 15.
        speed_ = (speed_ + way * (1 / frames)) * 0.5f;
        draggedIn_ = currentFrame();
        draggedAt_ = currentTime();
    }
    moveContainer(contentOffset() + way);
}

void ScrollView::touchEnded(Touch* touch) {
    if (finger_ != touch) return;
    finger_ = nullptr;
    // A finger that wasn't captured hasn't moved the content, so there is nothing to let go.
    if (!std::exchange(captured_, false)) return;
    // Where a frame takes long, the finger may have moved until just before this one.
    const bool rested = currentFrame() - draggedIn_ > 1 && framesSinceDrag() > restingFrames;
    letGo(rested ? Point{} : speed_);
}

void ScrollView::touchCancelled(Touch* touch) {
    if (finger_ != touch) return;
    finger_ = nullptr;
    // Without speed, the content still slides back into its bounds and the delegate hears of the
    // stop.
    if (std::exchange(captured_, false)) letGo({});
}

// Upwards is towards the beginning.
void ScrollView::turnWheel(float notches) {
    constexpr float step = 64;
    if (locked_) return;
    const float way = notches * step;
    // One notch up adds 64 to x or takes 64 from y, as the beginning lies at the highest x but the
    // lowest y. The result is kept within the bounds, so the wheel can't overshoot.
    moveContainer(rested(contentOffset() + along({way, -way})));
    comeToRest();
}

void ScrollView::clearTouches() {
    if (finger_) touchCancelled(finger_);
}

// --- On stage.

void ScrollView::setClips(bool clips) {
    clips_ = clips;
    // Off stage the flag is enough, as `onEnter` registers the clip.
    if (!onStage()) return;
    clips ? TouchDispatcher::get().addClip(this) : TouchDispatcher::get().removeClip(this);
}

void ScrollView::onEnter() {
    if (clips_) TouchDispatcher::get().addClip(this);
    Layer::onEnter();
}

void ScrollView::onExit() {
    TouchDispatcher::get().removeClip(this);
    clearTouches();
    Layer::onExit();
}

Rect ScrollView::visibleRect() const {
    Rect seen = toWorld().apply(Rect{{}, contentSize()});
    for (const Node* outer = parent(); outer; outer = outer->parent()) {
        const auto* view = dynamic_cast<const ScrollView*>(outer);
        // The nearest clipping view has already been cut by those further out, so the search ends
        // here.
        if (view && view->clips_) return seen.intersected(view->visibleRect());
    }
    return seen;
}

void ScrollView::visit(const Transform& parentModelView) {
    if (!visible()) return;
    // The clip must surround the drawing of the children, and each push needs its pop: don't
    // return in between.
    if (clips_) Renderer::get().pushClip((parentModelView * toParent()).apply(Rect{{}, contentSize()}));
    Layer::visit(parentModelView);
    if (clips_) Renderer::get().popClip();
}

}  // namespace engine
