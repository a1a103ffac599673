/*
 * Finds what a test wants to tap and explains why a tap wasn't heard. `lookFor` first searches the
 * screen as it is, then scrolls through the lists, and brings what it finds into view. A `Finger`
 * has to exist before the tap: it notes the touch and whether a window covers the target, and
 * `whyUnheard` afterwards compares that with the receivers that claimed the touch.
 */
#include "tests/support/Finger.h"

#include <cxxabi.h>

#include <climits>
#include <cstdlib>

#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/device/Device.h"
#include "engine/device/MessageBox.h"
#include "engine/draw/Label.h"
#include "engine/ui/Control.h"
#include "engine/ui/Menu.h"

using namespace engine;

namespace {

// Calls `call` for the node and all below it that are visible, from front to back.
void forEachShown(Node& node, const std::function<void(Node&)>& call) {
    // A hidden node hides all below it. Later children lie in front of earlier ones and of their
    // parent, so they come first; the copied references keep the walk valid if `call` changes the
    // tree.
    if (!node.visible()) return;
    const std::vector<Ref<Node>> children = node.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) forEachShown(**child, call);
    call(node);
}

std::string kindOf(const Node& node) {
    char* const name = abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, nullptr);
    std::string kind = name;
    std::free(name);
    return node.name().empty() ? kind : kind + " " + std::string(node.name());
}

std::string pathOf(const Node& node) {
    std::string path = kindOf(node);
    for (const Node* outer = node.parent(); outer && outer->parent(); outer = outer->parent()) {
        path += " in " + kindOf(*outer);
    }
    return path;
}

std::string textOfBox() {
    std::string text;
    forEachShown(*openMessageBox(), [&text](Node& node) {
        const auto* label = dynamic_cast<Label*>(&node);
        if (label && label->text() != "OK") text = label->text() + " " + text;
    });
    return text;
}

// The part of the scene that holds this node, such as the HUD or the windows.
const Node* layerOf(const Node& node) {
    const Node* layer = &node;
    while (layer->parent() && layer->parent()->parent()) layer = layer->parent();
    return layer;
}

void bringIntoView(Node& node) {
    const Point middle = node.toWorld(Rect({}, node.contentSize()).middle());
    for (Node* outer = node.parent(); outer; outer = outer->parent()) {
        auto* list = dynamic_cast<ScrollView*>(outer);
        if (!list || list->visibleRect().contains(middle)) continue;
        // Both middles are turned into the list's own coordinates, so their difference is the way
        // its content has to go. Only the innermost list that doesn't show the node is moved, as
        // `middle` is out of date after that.
        const Point way = list->fromWorld(list->visibleRect().middle()) - list->fromWorld(middle);
        list->setContentOffset(list->rested(list->contentOffset() + way));
        return stepFrames(1);
    }
}

Node* lookInto(ScrollView& list, const std::function<Node*()>& find) {
    const Point before = list.contentOffset(), start = list.startOffset();
    // The end opposite to the start: with offsets from -300 to 0 and a start at 0, it is -300.
    const Point end = list.minimumOffset() + list.maximumOffset() - start;
    const Size view = list.viewSize();
    const float length = std::max(std::abs(end.x - start.x) / view.width, std::abs(end.y - start.y) / view.height);
    // Half a view per step, so that a row cut off in one look can be whole in the next. A way of 2
    // views gives 4 steps and 5 looks; a list that can't move gets one look at its start.
    const int pages = static_cast<int>(std::ceil(length * 2));
    for (int page = 0; page <= pages; ++page) {
        list.setContentOffset(start + (end - start) * (pages ? static_cast<float>(page) / pages : 0.f));
        stepFrames(1);
        if (Node* found = find()) return found;
    }
    list.setContentOffset(before);
    return nullptr;
}

}  // namespace

Finger::Finger(Node& target) : target_(&target) {
    Scene* const scene = Director::get().runningScene();
    TouchDispatcher::get().add(scene, this, INT_MIN, false);
    TouchDispatcher::get().addSets(scene, this);
}

Finger::~Finger() {
    TouchDispatcher::get().remove(this);
    TouchDispatcher::get().removeSets(this);
}

bool Finger::touchBegan(Touch* touch) {
    touch_ = touch;
    // Noted now, because the tap itself may open or close windows.
    wasCovered_ = TouchDispatcher::get().isCovered(*target_);
    return false;
}

bool Finger::hasClaimed(const Node& node) const {
    const auto* receiver = dynamic_cast<const TouchReceiver*>(&node);
    return receiver && TouchDispatcher::get().hasClaimed(receiver, touch_);
}

const Node* Finger::taker() const {
    const Node* taker = nullptr;
    if (isFree_) return nullptr;
    // Each claimer overwrites the one before, so the rearmost stays.
    forEachShown(*Director::get().runningScene(), [&](Node& node) {
        if (hasClaimed(node)) taker = &node;
    });
    return taker;
}

std::string Finger::whyUnheard() const {
    if (openMessageBox() && !touch_) return "a message box lies in front: " + textOfBox();
    if (!target_->onStage()) return "";  // it has heard the finger and left the stage
    const Node* const taker = this->taker();
    const auto* control = dynamic_cast<const Control*>(target_.get());
    const auto* item = dynamic_cast<const MenuItem*>(target_.get());
    // A menu item's touch is claimed by its menu, so the search climbs to that.
    const Node* hearer = target_;
    while (item && hearer && !dynamic_cast<const Menu*>(hearer)) hearer = hearer->parent();
    const bool heard = control || item ? hearer && hasClaimed(*hearer)
                                       : !wasCovered_ && (!taker || layerOf(*taker) == layerOf(*target_));
    if (heard) return "";
    // An ancestor that took the finger, such as a list around the target, doesn't lie in front of
    // it.
    if (taker && !taker->isAncestorOf(target_)) return pathOf(*taker) + " lies in front";
    if (wasCovered_) return "a window lies in front";
    const bool enabled = control ? control->enabled() : !item || item->enabled();
    return enabled ? "its layer or list takes no fingers now" : "it is disabled";
}

std::vector<Ref<ScrollView>> listsOnScreen() {
    std::vector<Ref<ScrollView>> lists;
    forEachShown(*Director::get().runningScene(), [&lists](Node& node) {
        if (auto* list = dynamic_cast<ScrollView*>(&node)) lists.emplace_back(list);
    });
    return lists;
}

Node* lookFor(const std::function<Node*()>& find) {
    Ref<Node> found = find();
    if (!found) {
        for (const auto& list : listsOnScreen()) {
            // Scrolling one list may take another off the stage, so each is asked again when its
            // turn comes.
            if (!found && list->onStage()) found = lookInto(*list, find);
        }
    }
    if (found) bringIntoView(*found);
    return found;
}
