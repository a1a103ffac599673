/*
 * Finds nodes on the screen by name, selector, words or point. The searches hand a test to `find`,
 * which walks the tree from front to back and returns the first node that can be seen and passes.
 * A test may keep state from node to node: `findNumbered` counts matches down, and `namesOnScreen`
 * collects names and refuses every node, so that the walk goes on to the end.
 */
#include "engine/device/Find.h"

#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/device/MessageBox.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/Menu.h"
#include "engine/ui/ScrollView.h"

namespace engine {
namespace {

using Accept = std::function<bool(Node&)>;

// Shared edges count, so a node without a size still touches when its position is inside.
bool touches(const Rect& shown, const Rect& box) {
    return shown.x <= box.right() && box.x <= shown.right() && shown.y <= box.top() && box.y <= shown.top();
}

// The part of the window in which a node can be seen: that of the list around it, or else the whole window.
Rect visiblePart(const Node& node) {
    // Starts at the parent, since a list that is searched itself is seen through what lies around
    // it, not through its own view.
    for (const Node* outer = node.parent(); outer; outer = outer->parent()) {
        if (const auto* view = dynamic_cast<const ScrollView*>(outer)) return view->visibleRect();
    }
    return Rect({}, Director::get().winSize());
}

// Whole words: "M1" isn't in "M10".
bool holdsWords(std::string_view all, std::string_view words) {
    // True inside a word, between two letters or digits. The ends of the text never join.
    const auto joins = [all](size_t place) {
        const auto isLetter = [all](size_t i) { return std::isalnum(static_cast<unsigned char>(all[i])); };
        return place > 0 && place < all.size() && isLetter(place - 1) && isLetter(place);
    };
    // In "M10 M1", "M1" is first found at 0, but "1" and "0" join at 2. The next find, at 4, ends
    // with the text and counts.
    size_t at = all.find(words);
    while (at != all.npos && (joins(at) || joins(at + words.size()))) at = all.find(words, at + 1);
    return at != all.npos;
}

// Searches from front to back: the children drawn over the node, the node itself, the children behind it. `shown`
// is the part of the window in which the node can be seen.
Node* find(Node& node, const Rect& shown, const Accept& accept) {
    // A hidden node hides all that it holds, so its children aren't searched either.
    if (!node.visible()) return nullptr;
    const auto* view = dynamic_cast<ScrollView*>(&node);
    const Rect inner = view ? view->visibleRect() : shown;
    auto child = node.children().rbegin();
    const auto end = node.children().rend();
    // The two loops share `child`: this one stops at the first negative z, and the other goes on
    // from there. That needs children sorted by z.
    for (; child != end && (*child)->z() >= 0; ++child) {
        if (Node* found = find(**child, inner, accept)) return found;
    }
    const Rect box = node.toWorld().apply(Rect{{}, node.contentSize()});
    // `touches` must come first, or a counting test would count nodes that are out of view. The
    // children are searched even when this fails, as they may lie outside the node's box.
    if (touches(shown, box) && accept(node)) return &node;
    for (; child != end; ++child) {
        if (Node* found = find(**child, inner, accept)) return found;
    }
    return nullptr;
}

// Searches the whole screen, or the inside of one node.
Node* find(const Accept& accept, Node* inside = nullptr) {
    if (inside) return find(*inside, visiblePart(*inside), accept);
    const Rect window({}, Director::get().winSize());
    Node* box = openMessageBox();
    // Box and scene share one test, so a count begun in the box goes on in the scene.
    Node* found = box ? find(*box, window, accept) : nullptr;
    Scene* scene = Director::get().runningScene();
    return found || !scene ? found : find(*scene, window, accept);
}

std::string_view selectorOf(const Node& node) {
    if (const auto* control = dynamic_cast<const Control*>(&node)) return control->selector();
    const auto* item = dynamic_cast<const MenuItem*>(&node);
    return item ? item->selector() : std::string_view();
}

// "NAME@2" is the second of that name.
Node* findNumbered(std::string_view name, const std::function<bool(Node&, std::string_view)>& matches,
                   Node* inside = nullptr) {
    int number = 1;
    if (const size_t at = name.rfind('@'); at != name.npos) {
        // Text that isn't a number gives 0, which the countdown passes at once, so nothing is
        // found.
        number = std::atoi(std::string(name.substr(at + 1)).c_str());
        name = name.substr(0, at);
    }
    // Only matches count down: for "OK@2" the first one leaves 1 and the second 0, which ends the
    // search.
    return find([&](Node& node) { return matches(node, name) && --number == 0; }, inside);
}

}  // namespace

Node* findNode(std::string_view name, Node* inside) {
    return findNumbered(
        name, [](Node& node, std::string_view wanted) { return node.name() == wanted; }, inside);
}

Node* findSelector(std::string_view selector, Node* inside) {
    return findNumbered(
        selector, [](Node& node, std::string_view wanted) { return selectorOf(node) == wanted; }, inside);
}

int pressesOf(const Node& button) {
    if (const auto* control = dynamic_cast<const Control*>(&button)) return control->calls();
    const auto* item = dynamic_cast<const MenuItem*>(&button);
    return item ? item->calls() : 0;
}

Node* findText(std::string_view text, Node* inside) {
    return find(
        [text](Node& node) {
            const auto* label = dynamic_cast<Label*>(&node);
            return label && holdsWords(label->text(), text);
        },
        inside);
}

Node* findControl(Point point) {
    return find([point](Node& node) {
        const auto* control = dynamic_cast<Control*>(&node);
        const auto* menu = dynamic_cast<Menu*>(&node);
        // For a menu, the result is the menu itself, not the item at that point.
        return (control && control->takesTouchAt(point)) || (menu && menu->itemAt(point));
    });
}

ScrollView* findList(Point point) {
    return dynamic_cast<ScrollView*>(find([point](Node& node) {
        const auto* list = dynamic_cast<ScrollView*>(&node);
        return list && coversPoint(*list, point) && TouchDispatcher::get().isEligible(*list, point);
    }));
}

std::vector<std::string> namesOnScreen() {
    std::vector<std::string> names;
    find([&names](Node& node) {
        if (!node.name().empty()) names.emplace_back(node.name());
        return false;
    });
    return names;
}

}  // namespace engine
