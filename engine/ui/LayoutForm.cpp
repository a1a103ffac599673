/*
 * Turns a layout file into a LayoutForm, a tree of plain descriptions from which nodes can be
 * built many times. LayoutForm::of finds the file, lets withStyles work the styles into its
 * elements and hands the result to Compiler, which fills the form. Compiler looks up each word of
 * an element in the table nodeWords, which says what kinds of node take it and which field it
 * sets. Mistakes don't stop the work: they are collected in the form's errors. Finished forms are
 * shared through one map until forgetAll empties it.
 */
#include "engine/ui/LayoutForm.h"

#include <map>

#include "engine/device/Files.h"
#include "engine/ui/Control.h"
#include "engine/ui/LayoutStyles.h"
#include "engine/ui/LayoutValues.h"

namespace engine {
namespace {

using namespace layout;

// The listed events replace the default instead of adding to it: down and up together give 1 | 32
// = 33, and down alone gives 1, without the usual 32. An unknown word ends the reading, with the
// events before it already set.
bool readEvents(std::string_view text, unsigned& events) {
    events = 0;
    while (!text.empty()) {
        ControlEvent event{};
        if (!readWord(take(text), event,
                      {{"down", touchDown}, {"up", touchUpInside}, {"outside", touchUpOutside}})) {
            return false;
        }
        events |= event;
    }
    return true;
}

// In the order of NodeKind, since addChild turns an index here into a kind and nameOf does the
// reverse. A new kind needs its name at the same place in both.
constexpr std::string_view kindNames[] = {"node", "layer",  "colour", "sprite", "nine", "text",
                                          "font", "button", "menu",   "item",   "row",  "column"};

// One bit for each kind, so that a set of kinds fits into an unsigned: button is number 7 and
// gives 128.
constexpr unsigned bit(NodeKind kind) {
    return 1u << static_cast<unsigned>(kind);
}
constexpr unsigned everything = ~0u;
constexpr unsigned labels = bit(NodeKind::text) | bit(NodeKind::font);
constexpr unsigned pressed = bit(NodeKind::button) | bit(NodeKind::item);
constexpr unsigned pictured = pressed | bit(NodeKind::sprite) | bit(NodeKind::nine);
constexpr unsigned lettered = pressed | labels;
// Sprites take their size from the picture, and rows and columns get theirs from their children in
// arrangeNodes, so a width or height on these is reported as a mistake.
constexpr unsigned sized = everything & ~bit(NodeKind::sprite) & ~bit(NodeKind::row) & ~bit(NodeKind::column);

// A word of the layout language: it counts only for a node whose bit is in `kinds`, and `set`
// returns false when the value can't be read.
struct Word {
    std::string_view name;
    unsigned kinds;
    bool (*set)(NodeForm& node, std::string_view value);
};
// The member's type picks the overload of read, so a plain field needs no function of its own. The
// lambda captures nothing and therefore fits the function pointer in Word.
template <auto Member>
constexpr Word word(std::string_view name, unsigned kinds) {
    return {name, kinds, [](NodeForm& node, std::string_view value) { return read(value, node.*Member); }};
}
// One for each state of a button.
template <auto Member, size_t State>
constexpr Word word(std::string_view name, unsigned kinds) {
    return {name, kinds,
            [](NodeForm& node, std::string_view value) { return read(value, (node.*Member)[State]); }};
}

constexpr Word nodeWords[] = {
    word<&NodeForm::name>("name", everything),
    word<&NodeForm::z>("z", everything),
    word<&NodeForm::tag>("tag", everything),

    word<&NodeForm::x>("x", everything),
    word<&NodeForm::y>("y", everything),
    word<&NodeForm::left>("left", everything),
    word<&NodeForm::right>("right", everything),
    word<&NodeForm::top>("top", everything),
    word<&NodeForm::bottom>("bottom", everything),
    word<&NodeForm::width>("width", sized),
    word<&NodeForm::height>("height", sized),
    {"size", sized,
     [](NodeForm& node, std::string_view value) {
         // Both lengths are emplaced before the pair is read, so they hold a value even if reading
         // fails; the mistake is then reported by readWords.
         return readPair(value, node.width.emplace(), node.height.emplace());
     }},
    word<&NodeForm::anchor>("anchor", everything),
    word<&NodeForm::gap>("gap", bit(NodeKind::row) | bit(NodeKind::column)),

    word<&NodeForm::scale>("scale", everything),
    word<&NodeForm::rotation>("rotation", everything),
    word<&NodeForm::skew>("skew", everything),
    word<&NodeForm::opacity>("opacity", everything),
    word<&NodeForm::colour>("colour", everything),
    word<&NodeForm::visible>("visible", everything),
    word<&NodeForm::cascade>("cascade", everything),

    word<&NodeForm::pictures, 0>("picture", pictured),
    word<&NodeForm::pictures, 1>("picturePressed", bit(NodeKind::button)),
    word<&NodeForm::pictures, 2>("pictureDisabled", pressed),
    word<&NodeForm::pictures, 3>("pictureSelected", pressed),
    word<&NodeForm::insets>("insets", pressed | bit(NodeKind::nine)),
    word<&NodeForm::additive>("additive", bit(NodeKind::sprite)),

    word<&NodeForm::texts, 0>("text", lettered),
    word<&NodeForm::texts, 1>("textPressed", bit(NodeKind::button)),
    word<&NodeForm::texts, 2>("textDisabled", bit(NodeKind::button)),
    word<&NodeForm::texts, 3>("textSelected", bit(NodeKind::button)),
    word<&NodeForm::textColours, 0>("textColour", pressed),
    word<&NodeForm::textColours, 1>("textColourPressed", bit(NodeKind::button)),
    word<&NodeForm::textColours, 2>("textColourDisabled", bit(NodeKind::button)),
    word<&NodeForm::textColours, 3>("textColourSelected", bit(NodeKind::button)),
    word<&NodeForm::font>("font", lettered),
    word<&NodeForm::fontSize>("fontSize", pressed | bit(NodeKind::text)),
    word<&NodeForm::kerning>("kerning", bit(NodeKind::font)),
    word<&NodeForm::align>("align", labels),
    word<&NodeForm::room>("room", labels),
    {"outline", pressed | bit(NodeKind::text),
     [](NodeForm& node, std::string_view value) {
         // take must run first, as it removes the width from `value` and leaves the colour for
         // read; && guarantees that order.
         return read(take(value), node.outline) && read(value, node.outlineColour);
     }},

    word<&NodeForm::press>("press", pressed),
    {"events", bit(NodeKind::button),
     [](NodeForm& node, std::string_view value) { return readEvents(value, node.events); }},
    word<&NodeForm::priority>("priority", bit(NodeKind::button) | bit(NodeKind::menu)),
    word<&NodeForm::enabled>("enabled", pressed),
    word<&NodeForm::selected>("selected", pressed),
    word<&NodeForm::grows>("grows", bit(NodeKind::button)),
};

constexpr std::string_view customPrefix = "data-";

// --- From elements to forms.

class Compiler {
public:
    explicit Compiler(LayoutForm& form) : form_(form) {}

    void compile(const LayoutElement& layout) {
        // A wrong outer tag is only noted, and the rest is compiled all the same, so that one run
        // shows as many mistakes as possible.
        if (layout.tag != "layout") form_.fail(layout, "a layout file holds one <layout>");
        form_.rootClass = layout.word("class");
        form_.autoPlay = layout.word("play");
        if (form_.rootClass.empty()) form_.fail(layout, "the layout has no class");
        // The kind has to be set before readWords, which checks each word against it.
        form_.root.kind = NodeKind::layer;
        readWords(layout, form_.root, {"class", "play", "styles"});
        for (auto& child : layout.children) {
            if (child.tag != "timeline") addChild(child, form_.root, false);
        }
        // Timelines wait for a second pass, so that the tree of nodes is complete when addTimeline
        // gets the form, wherever in the file the timeline stands.
        for (auto& child : layout.children) {
            if (child.tag == "timeline") addTimeline(child, form_);
        }
        // This can be checked only now that all timelines have been added.
        if (!form_.autoPlay.empty() && !form_.hasTimeline(form_.autoPlay)) {
            form_.fail(layout, "there is no timeline \"" + form_.autoPlay + "\" to play");
        }
    }

private:
    // Sets the fields of `node` from the element's words; node.kind must be right already.
    // `others` are words that the caller handles itself. These and the element's parameters are
    // passed over without a mistake, but only if the table has no such word for this kind.
    void readWords(const LayoutElement& element, NodeForm& node, std::initializer_list<std::string_view> others) {
        const auto isKnownOtherwise = [&](const std::string& name) {
            return std::find(others.begin(), others.end(), name) != others.end() ||
                   std::find(element.parameters.begin(), element.parameters.end(), name) !=
                       element.parameters.end();
        };
        for (auto& [name, value] : element.words) {
            // Custom words are kept as text without their prefix and are not checked:
            // data-speed="3" becomes the pair speed and 3.
            if (name.starts_with(customPrefix)) {
                node.custom.emplace_back(name.substr(customPrefix.size()), value);
                continue;
            }
            const auto word = std::find_if(std::begin(nodeWords), std::end(nodeWords), [&](const Word& known) {
                return known.name == name && (known.kinds & bit(node.kind));
            });
            if (word == std::end(nodeWords)) {
                if (!isKnownOtherwise(name)) form_.failWord(element, name, value);
            } else if (!value.empty() && !word->set(node, value)) {
                form_.failWord(element, name, value);
            }
        }
    }

    // `inMenu`: some node around it is a menu already.
    void addChild(const LayoutElement& element, NodeForm& parent, bool inMenu) {
        // An `if` that is there but empty drops the node with all its children, before any of
        // their words are checked. Without an `if` the node stays.
        if (const auto* condition = element.findWord("if"); condition && condition->empty()) return;
        const auto kind = std::find(std::begin(kindNames), std::end(kindNames), element.tag);
        if (kind == std::end(kindNames)) return form_.fail(element, "unknown word <" + element.tag + ">");

        NodeForm node;
        node.kind = static_cast<NodeKind>(kind - std::begin(kindNames));
        readWords(element, node, {"if"});
        // A <text> needs a plain font and a <font> one that ends in .fnt. A <font> without a font
        // fails here too, because an empty name counts as plain.
        if (node.isLabel() && node.hasPlainFont() != (node.kind == NodeKind::text)) {
            form_.fail(element, "<" + element.tag + "> can't show the font \"" + node.font + "\"");
        }
        // The children come first, because hasItem below looks through them to decide whether this
        // node needs a menu.
        for (auto& child : element.children) addChild(child, node, inMenu || node.kind == NodeKind::menu);
        // An item works inside a menu only, so one without gets a menu that fills its parent; a row of items gets
        // one for all.
        if (inMenu || parent.arranges() || !hasItem(node)) {
            parent.children.push_back(std::move(node));
        } else {
            NodeForm menu;
            menu.kind = NodeKind::menu;
            // The menu now stands among the siblings, so it has to carry the node's z; inside the
            // menu the node goes back to 0.
            menu.z = std::exchange(node.z, 0);
            menu.children.push_back(std::move(node));
            parent.children.push_back(std::move(menu));
        }
    }

    // An item, or a row or column with one.
    static bool hasItem(const NodeForm& node) {
        return node.kind == NodeKind::item ||
               (node.arranges() && std::any_of(node.children.begin(), node.children.end(), hasItem));
    }

    LayoutForm& form_;
};

using Forms = std::map<std::string, std::shared_ptr<const LayoutForm>, std::less<>>;

// The map is created on first use and never destroyed, so it can still be used while other static
// objects go away at exit.
Forms& readForms() {
    static auto& forms = *new Forms;
    return forms;
}

}  // namespace

void LayoutForm::fail(const LayoutElement& element, const std::string& what) {
    errors.push_back(element.place + ": " + what);
}

void LayoutForm::failWord(const LayoutElement& element, const std::string& name, const std::string& value) {
    fail(element, "<" + element.tag + "> can't take " + name + "=\"" + value + "\"");
}

bool LayoutForm::hasTimeline(std::string_view name) const {
    return std::any_of(timelines.begin(), timelines.end(),
                       [name](const TimelineForm& timeline) { return timeline.name == name; });
}

std::string_view nameOf(NodeKind kind) {
    return kindNames[static_cast<size_t>(kind)];
}

// A form with mistakes is returned and kept like any other, so callers have to look at its errors
// themselves. Null comes back only when no element could be read; that is not kept, so the next
// call tries the file again.
std::shared_ptr<const LayoutForm> LayoutForm::of(std::string_view file) {
    std::string name(file);
    if (!Files::get().exists(name) && Files::get().exists(name + ".ccbi")) name += ".ccbi";
    // By the whole path, since a downloaded layout of the same name replaces a shipped one.
    auto& known = readForms();
    const std::string path = Files::get().fullPath(name);
    if (auto found = known.find(path); found != known.end()) return found->second;
    const auto element = readLayoutElement(name);
    if (!element) return nullptr;
    auto form = std::make_shared<LayoutForm>();
    // withStyles runs before compile and writes to the same errors, so its mistakes come first in
    // the list.
    Compiler(*form).compile(withStyles(*element, form->errors));
    return known[path] = form;
}

// Forms that are still held elsewhere live on through their shared pointers. The styles must go
// together with the forms, since each form was compiled with the styles already worked in.
void LayoutForm::forgetAll() {
    readForms().clear();
    forgetLayoutStyles();
}

}  // namespace engine
