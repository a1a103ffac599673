/*
 * Keeps a tree of nodes and what follows from a place in it: entering and leaving the stage,
 * transforms, boxes, motion and drawing. Setters and tree changes mark cached results as dirty,
 * and `toParent` and `sortChildren` rebuild them at the next use. Stage changes and clean-up walk
 * over copies of the child list, because overrides may change the tree meanwhile. A visit combines
 * the parent's matrix with the node's own, works out the shown colour and opacity, and draws the
 * node between its children below z 0 and the others.
 */
#include "engine/core/Node.h"

#include <numbers>

#include "engine/core/Action.h"
#include "engine/core/Log.h"
#include "engine/core/Scheduler.h"

namespace engine {
namespace {

// Shared by all parents. It settles the order of equal z, which std::sort alone would not
// preserve.
unsigned arrivals = 0;

float radians(float degrees) {
    return degrees * std::numbers::pi_v<float> / 180;
}

uint8_t scaled(uint8_t value, uint8_t by) {
    // Adding 127 rounds to the nearest value: 200 by 200 is 156.9 and gives 157. A factor of 255
    // changes nothing.
    return static_cast<uint8_t>((value * by + 127) / 255);
}

}  // namespace

Node::Node() = default;

Node::~Node() {
    // A child that is held elsewhere outlives this node and must not keep a pointer to it.
    for (auto& child : children_) child->setParent(nullptr);
}

// --- The tree.

void Node::addChild(Node* child, int z, int tag) {
    if (!child || child == this || child->isAncestorOf(this)) {
        logAssertion("a node can't be added here", __FILE__, __LINE__);
        return;
    }
    // Keeps the child referenced while its old parent lets go of it.
    const Ref<Node> held = child;
    if (child->parent_) {
        logAssertion("the node had a parent and moves", __FILE__, __LINE__);
        // Without clean-up, so the node's actions and schedules survive the move.
        child->removeFromParent(false);
    }
    child->z_ = z;
    if (tag != noTag) child->tag_ = tag;
    child->arrival_ = ++arrivals;
    // The newcomer has the latest arrival, so appending breaks the order only if the last child
    // has a higher z: z 1 after z 3 needs a sort, z 3 after z 3 does not.
    orderDirty_ = orderDirty_ || (!children_.empty() && children_.back()->z_ > z);
    children_.push_back(held);
    child->setParent(this);
    // Last, so that `onEnter` finds the child already linked to its parent.
    if (onStage_) child->setOnStage(true);
}

Node* Node::childByTag(int tag) const {
    // Untagged nodes carry this value too, so a search for it would find an arbitrary one of them.
    if (tag == noTag) return nullptr;
    for (auto& child : children()) {
        if (child->tag_ == tag) return child;
    }
    return nullptr;
}

Node* Node::firstChild() const {
    return children_.empty() ? nullptr : children().front().get();
}

const std::vector<Ref<Node>>& Node::children() const {
    sortChildren();
    return children_;
}

void Node::sortChildren() const {
    if (!orderDirty_) return;
    orderDirty_ = false;
    std::sort(children_.begin(), children_.end(), [](const Ref<Node>& a, const Ref<Node>& b) {
        return a->z_ != b->z_ ? a->z_ < b->z_ : a->arrival_ < b->arrival_;
    });
}

void Node::removeChild(Node* child, bool cleanUp) {
    if (!child || child->parent_ != this) return;
    const Ref<Node> held = child;
    // The child leaves the stage and is cleaned up while still linked, so overrides can reach the
    // parent.
    child->setOnStage(false);
    if (cleanUp) child->cleanUp();
    // The child's own exit may have taken it away already.
    auto place = std::find(children_.begin(), children_.end(), held);
    if (place == children_.end()) return;
    children_.erase(place);
    child->setParent(nullptr);
}

void Node::removeChildByTag(int tag, bool cleanUp) {
    removeChild(childByTag(tag), cleanUp);
}

void Node::removeAllChildren(bool cleanUp) {
    const auto all = children_;
    // From the back, where no others have to move up.
    for (auto child = all.rbegin(); child != all.rend(); ++child) removeChild(*child, cleanUp);
}

void Node::removeFromParent(bool cleanUp) {
    if (parent_) parent_->removeChild(this, cleanUp);
}

// A node counts as its own ancestor here.
bool Node::isAncestorOf(const Node* node) const {
    while (node && node != this) node = node->parent_;
    return node;
}

void Node::setZ(int z) {
    if (z_ == z) return;
    z_ = z;
    if (parent_) parent_->orderDirty_ = true;
}

// --- On stage. Overrides may add and remove children, or the node itself, before or after calling the base.

void Node::setOnStage(bool onStage) {
    if (onStage == onStage_) return;
    onStage_ = onStage;
    onStage ? onEnter() : onExit();
}

void Node::onEnter() {
    const auto all = children();
    for (auto& child : all) {
        // Checked afresh for each child, since an earlier one's `onEnter` may have moved this
        // child or taken the whole node off stage. A child added meanwhile is not in the copy, but
        // `addChild` has already let it enter.
        if (onStage_ && child->parent_ == this) child->setOnStage(true);
    }
}

void Node::onExit() {
    const auto all = children_;
    for (auto& child : all) {
        if (!onStage_ && child->parent_ == this) child->setOnStage(false);
    }
}

void Node::cleanUp() {
    stopAllActions();
    unscheduleAll();
    const auto all = children_;
    for (auto& child : all) child->cleanUp();
}

// --- Place and look.

void Node::setPosition(Point position) {
    position_ = position;
    transformDirty_ = true;
}

void Node::setAnchor(Point anchor) {
    anchor_ = anchor;
    transformDirty_ = true;
}

void Node::setHonoursAnchor(bool honours) {
    honoursAnchor_ = honours;
    transformDirty_ = true;
}

void Node::setContentSize(Size size) {
    contentSize_ = size;
    transformDirty_ = true;
}

void Node::setScale(float x, float y) {
    scaleX_ = x;
    scaleY_ = y;
    transformDirty_ = true;
}

void Node::setRotation(float degrees) {
    rotation_ = degrees;
    transformDirty_ = true;
}

void Node::setSkew(float x, float y) {
    skewX_ = x;
    skewY_ = y;
    transformDirty_ = true;
}

bool Node::visibleWithAncestors() const {
    const Node* node = this;
    while (node && node->visible_) node = node->parent_;
    return !node;
}

// --- Boxes and spaces.

const Transform& Node::toParent() const {
    if (!transformDirty_) return toParent_;
    transformDirty_ = false;
    Transform turned;
    if (rotation_ != 0) {
        const float c = std::cos(radians(rotation_)), s = std::sin(radians(rotation_));
        // Clockwise with y upwards: at 90 degrees the point (1, 0) goes to (0, -1).
        turned = {c, -s, s, c, 0, 0};
    }
    if (skewX_ != 0 || skewY_ != 0) {
        turned = turned * Transform{1, std::tan(radians(skewY_)), std::tan(radians(skewX_)), 1, 0, 0};
    }
    const Point pivot{anchor_.x * contentSize_.width, anchor_.y * contentSize_.height};
    toParent_ = turned * Transform{scaleX_, 0, 0, scaleY_, 0, 0};
    // Puts the anchor point at the position, whatever the scale and turn. With width 100, anchor
    // 0.5, scale 2 and position 200, the pivot 50 maps to 100 and the corner lies at 100. If the
    // anchor is not honoured, the pivot is added back, so at scale 1 the corner is the position
    // itself while scaling still works around the anchor.
    const Point corner = position_ - toParent_.apply(pivot) + (honoursAnchor_ ? Point{} : pivot);
    toParent_.tx = corner.x;
    toParent_.ty = corner.y;
    return toParent_;
}

Transform Node::toWorld() const {
    Transform result = toParent();
    for (const Node* node = parent_; node; node = node->parent_) result = node->toParent() * result;
    return result;
}

Rect Node::boundingBox() const {
    return toParent().apply(Rect{{}, contentSize_});
}

Rect Node::childrenBox() const {
    Rect box;
    for (auto& child : children_) {
        if (!child->visible_) continue;
        box = box.united(child->boundingBox());
        // The grandchildren's box is in the child's space and has to be mapped before it is
        // joined. It may reach beyond the child's own box.
        const Rect inner = child->childrenBox();
        if (!inner.empty()) box = box.united(child->toParent().apply(inner));
    }
    return box;
}

Rect Node::rectTo(const Node& other, const Rect& r) const {
    return (other.toWorld().inverted() * toWorld()).apply(r);
}

// --- Motion.

void Node::runAction(Action* action) {
    if (!action) return;
    ActionPass::add(this, action);
}

void Node::stopAction(Action* action) {
    // By index: an action's end may run another one.
    for (size_t i = 0; i < actions_.size(); ++i) {
        if (actions_[i].over || actions_[i].action != action) continue;
        // Marked before `stop`, so a nested call passes over it. The entry stays in the list,
        // which keeps the indexes valid.
        actions_[i].over = true;
        action->stop();
    }
}

Action* Node::actionByTag(int tag) const {
    if (tag == noTag) return nullptr;
    for (auto& running : actions_) {
        if (!running.over && running.action->tag() == tag) return running.action;
    }
    return nullptr;
}

void Node::stopActionByTag(int tag) {
    stopAction(actionByTag(tag));
}

void Node::stopAllActions() {
    // By index: stopping an action may run another one, which is then stopped as well.
    for (size_t i = 0; i < actions_.size(); ++i) stopAction(actions_[i].action);
}

void Node::scheduleUpdate() {
    scheduled_ = true;
    Scheduler::get().scheduleUpdate(this);
}

void Node::unscheduleUpdate() {
    // The flag spares nodes that never scheduled anything a call to the scheduler. It stays set
    // here because keyed schedules may remain; `unscheduleAll` clears it.
    if (scheduled_) Scheduler::get().unscheduleUpdate(this);
}

void Node::schedule(std::string_view key, Callback<float> callback, float interval, int repeat, float delay) {
    scheduled_ = true;
    Scheduler::get().schedule(this, key, std::move(callback), interval, repeat, delay);
}

void Node::unschedule(std::string_view key) {
    if (scheduled_) Scheduler::get().unschedule(this, key);
}

void Node::unscheduleAll() {
    if (scheduled_) Scheduler::get().unscheduleAll(this);
    scheduled_ = false;
}

// --- Drawing.

void Node::setUpForDrawing(const Transform& parentModelView) {
    modelView_ = parentModelView * toParent();
    shownOpacity_ = opacity_;
    shownColour_ = colour_;
    if (!parent_ || !parent_->cascades_) return;
    const Colour over = parent_->shownColour_;
    // The parent's shown value already includes what it inherited, so it must be set up first, as
    // `visit` does. Opacity 128 under a shown 128 gives 64.
    shownOpacity_ = scaled(opacity_, parent_->shownOpacity_);
    shownColour_ = {scaled(colour_.r, over.r), scaled(colour_.g, over.g), scaled(colour_.b, over.b)};
}

void Node::visit(const Transform& parentModelView) {
    if (!visible_) return;
    setUpForDrawing(parentModelView);
    sortChildren();
    // One index serves both loops: with z -1, 0 and 2, one child is drawn before the node's own
    // picture and two after it.
    size_t next = 0;
    for (; next < children_.size() && children_[next]->z_ < 0; ++next) children_[next]->visit(modelView_);
    draw();
    for (; next < children_.size(); ++next) children_[next]->visit(modelView_);
}

}  // namespace engine
