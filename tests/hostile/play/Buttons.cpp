/*
 * Walks the running scene and works out what a player could press at this moment, and which empty
 * lists stand there without a text. Both walks go down the node tree from the director's scene,
 * skip invisible branches and yield nothing while a message box is open. Whether a finger reaches
 * a node is judged at its middle by asking the engine's own touch lookups. The results describe
 * the scene as it is now, so a button should be turned into a step before anything else is played.
 */
#include "tests/hostile/play/Buttons.h"

#include <algorithm>
#include <cmath>

#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "engine/core/Director.h"
#include "engine/device/Find.h"
#include "engine/device/MessageBox.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "engine/ui/Control.h"
#include "engine/ui/Menu.h"
#include "engine/ui/TableView.h"
#include "engine/ui/TextField.h"

using engine::Node;
using engine::Point;
using engine::Rect;

namespace {

std::string nameOf(const Node& node) {
    const auto* const control = dynamic_cast<const engine::Control*>(&node);
    const auto* const item = dynamic_cast<const engine::MenuItem*>(&node);
    const std::string selector = control ? control->selector() : item ? item->selector() : "";
    return selector.empty() ? std::string(node.name()) : selector;
}

// Climbs to the nearest menu above the item. The loop ends at a menu or at null, so the cast needs
// no further check, but callers must expect null.
const engine::Menu* menuOf(const Node& item) {
    const Node* outer = item.parent();
    while (outer && !dynamic_cast<const engine::Menu*>(outer)) outer = outer->parent();
    return static_cast<const engine::Menu*>(outer);
}

bool takesFinger(const Node& node) {
    const auto* const control = dynamic_cast<const engine::Control*>(&node);
    const auto* const item = dynamic_cast<const engine::MenuItem*>(&node);
    const auto* const cell = dynamic_cast<const engine::TableCell*>(&node);
    const bool isField = dynamic_cast<const engine::TextField*>(&node);
    if (!control && !item && !cell && !isField) return false;
    const Point middle = middleOf(node);
    if (!Rect({}, engine::Director::get().winSize()).contains(middle)) return false;
    if (control) return control->takesTouchAt(middle);
    const engine::Menu* const menu = item ? menuOf(*item) : nullptr;
    if (item) return menu && menu->itemAt(middle) == item;
    // The other rows of a list are like its first ones.
    if (isField || cell->row() < 0 || cell->row() > 1 || engine::findControl(middle)) return isField;
    const engine::ScrollView* const list = engine::findList(middle);
    return list && list->isAncestorOf(cell);
}

// In the order in which they are drawn: what is painted over isn't seen, even where a finger still reaches it.
void addSeen(Node& node, std::vector<Node*>& seen) {
    if (!node.visible()) return;
    auto child = node.children().begin();
    const auto end = node.children().end();
    // Relies on the children being sorted by z: those below zero are drawn before their parent,
    // and the second loop goes on where this one stops.
    for (; child != end && (*child)->z() < 0; ++child) addSeen(**child, seen);
    const auto* const paint = dynamic_cast<engine::ColourLayer*>(&node);
    // Only a fully opaque layer hides what was gathered before it; at opacity 254 the buttons
    // stay. It runs before the node itself is added, so a node can't remove itself.
    if (paint && paint->opacity() == 255) {
        std::erase_if(seen,
                      [paint](const Node* button) { return engine::coversPoint(*paint, middleOf(*button)); });
    }
    if (takesFinger(node)) seen.push_back(&node);
    for (; child != end; ++child) addSeen(**child, seen);
}

bool hasTextIn(const Rect& area, const Node& node) {
    if (!node.visible()) return false;
    const auto* const label = dynamic_cast<const engine::Label*>(&node);
    if (label && !label->text().empty() && area.contains(middleOf(node))) return true;
    return std::ranges::any_of(node.children(), [&area](const auto& child) { return hasTextIn(area, *child); });
}

// `panel` is the innermost one around the node.
void addBlank(const Node& node, const AbstractPanel* panel, std::vector<std::string>& blank) {
    constexpr float strip = 100;
    if (!node.visible()) return;
    if (const auto* const inner = dynamic_cast<const AbstractPanel*>(&node)) panel = inner;
    const auto* const list = dynamic_cast<const engine::TableView*>(&node);
    if (list && panel && !list->countAtReload() && !engine::TouchDispatcher::get().isCovered(*list)) {
        const Rect seen = list->visibleRect().intersected(Rect({}, engine::Director::get().winSize()));
        // Ends at the panel at the latest, because the panel is the list itself or one of its
        // ancestors.
        const Node* holder = list;
        while (holder != panel && holder->name().empty()) holder = holder->parent();
        // The height counts after clipping to the screen: a list 300 high with 60 in view passes
        // as a strip. The text is sought in the whole panel, as it may lie beside the list instead
        // of inside it.
        if (seen.width > 0 && seen.height >= strip && !hasTextIn(seen, *panel))
            blank.push_back(std::string(panel->layoutBinding().file) + " " + std::string(holder->name()));
    }
    for (const auto& child : node.children()) addBlank(*child, panel, blank);
}

}  // namespace

Point middleOf(const Node& node) {
    return node.toWorld(Rect({}, node.contentSize()).middle());
}

std::string textOf(Point point) {
    return std::to_string(std::lround(point.x)) + " " + std::to_string(std::lround(point.y));
}

std::vector<ScreenButton> buttonsOnScreen() {
    std::vector<Node*> seen;
    engine::Scene* const scene = engine::Director::get().runningScene();
    if (scene && !engine::openMessageBox()) addSeen(*scene, seen);
    std::vector<ScreenButton> buttons;
    for (Node* node : seen) {
        if (!engine::TouchDispatcher::get().isCovered(*node)) buttons.push_back({node, nameOf(*node)});
    }
    return buttons;
}

std::vector<std::string> blankLists() {
    std::vector<std::string> blank;
    const engine::Scene* const scene = engine::Director::get().runningScene();
    // Starts without a panel, so lists outside every panel are left out.
    if (scene && !engine::openMessageBox()) addBlank(*scene, nullptr, blank);
    return blank;
}

// By its name where it has one: a place means little once the steps before are gone.
std::string stepFor(const ScreenButton& button) {
    constexpr std::pair<const char*, decltype(&engine::findNode)> ways[] = {{"press ", engine::findSelector},
                                                                            {"tap ", engine::findNode}};
    for (const auto& [word, find] : ways) {
        // The first match has the bare name, later ones a number: a third match gives "tap
        // btnClose@3". A name that is empty or has a space can't be used in a step, and after 19
        // matches the search gives up; both end at the coordinates below.
        for (int i = 1; !button.name.empty() && button.name.find(' ') == button.name.npos && i < 20; ++i) {
            const std::string full = i == 1 ? button.name : button.name + "@" + std::to_string(i);
            const Node* const found = find(full, nullptr);
            if (!found) break;
            if (found == button.node) return word + full;
        }
    }
    return "tap " + textOf(middleOf(*button.node));
}
