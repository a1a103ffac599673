/*
 * Decides whether a finger hits a control, and hands the control's events to its handlers. While
 * on stage, a control is registered with the TouchDispatcher, whose eligibility test asks only
 * whether it is enabled and reachable. takesTouchAt asks the same and adds the place itself,
 * including the scroll views that clip there. onEnter and onExit keep the registration in step
 * with the stage.
 */
#include "engine/ui/Control.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Sprite.h"
#include "engine/ui/ScrollView.h"

namespace engine {

bool reachable(const Node& node) {
    if (!node.touchAllowed() || !node.visible()) return false;
    for (const Node* outer = node.parent(); outer; outer = outer->parent()) {
        if (!outer->visible()) return false;
        const auto* view = dynamic_cast<const ScrollView*>(outer);
        if (view && (!view->touchEnabled() || view->scrolling())) return false;
    }
    return true;
}

bool coversPoint(const Node& node, Point world) {
    const Transform toWorld = node.toWorld();
    // A transform with a zero determinant has no inverse, so this must be known before inverted()
    // is used.
    const bool flat = toWorld.a * toWorld.d == toWorld.b * toWorld.c;  // scaled to nothing, it covers nothing
    return !flat && Rect{{}, node.contentSize()}.contains(toWorld.inverted().apply(world));
}

bool coversFinger(const Node& node, Point world) {
    constexpr float least = 44;
    if (coversPoint(node, world)) return true;
    const Rect box = node.toWorld().apply(Rect{{}, node.contentSize()});
    // A box of 20 by 100 takes a finger up to 22 points from its middle across and 50 along. An
    // empty box is refused first, or a node scaled to nothing would get 44 points too.
    if (box.empty() || std::min(box.width, box.height) >= least) return false;
    const Point away = world - box.middle();
    return std::abs(away.x) <= std::max(box.width, least) / 2 &&
           std::abs(away.y) <= std::max(box.height, least) / 2;
}

void fitPicture(Node* picture, Size owner) {
    picture->setAnchor({0.5f, 0.5f});
    picture->setPosition({owner.width / 2, owner.height / 2});
    if (dynamic_cast<NineSlice*>(picture)) picture->setContentSize(owner);
}

Control::Control() {
    setAnchor({0.5f, 0.5f});
}

Control::~Control() {
    TouchDispatcher::get().remove(this);
}

void Control::setTouchPriority(int priority) {
    priority_ = priority;
    TouchDispatcher::get().setPriority(this, priority);
}

void Control::addHandler(ControlHandler handler, unsigned events) {
    handlers_.push_back({std::move(handler), events});
}

void Control::send(ControlEvent event) {
    // A handler may let go of the last other reference to this control, while the loop still needs
    // it for calls_ and as the sender.
    const Ref<Node> held = this;
    const auto handlers = handlers_;  // a handler may replace them
    for (auto& handler : handlers) {
        if (!(handler.events & event)) continue;
        if (handler.call) ++calls_;
        handler.call(this, event);
    }
}

bool Control::takesTouchAt(Point world) const {
    if (!onStage() || !enabled_ || !reachable(*this) || !coversFinger(*this, world)) return false;
    for (const Node* outer = parent(); outer; outer = outer->parent()) {
        const auto* view = dynamic_cast<const ScrollView*>(outer);
        if (view && view->clips() && !coversPoint(*view, world)) return false;
    }
    return true;
}

void Control::onEnter() {
    auto& touches = TouchDispatcher::get();
    touches.add(this, this, priority_, true);
    touches.setEligible(this, [](Node* node, Point) {
        const auto* control = static_cast<const Control*>(node);
        return control->enabled() && reachable(*control);
    });
    Node::onEnter();
}

void Control::onExit() {
    TouchDispatcher::get().remove(this);
    Node::onExit();
}

}  // namespace engine
