#include "engine/ui/LayoutForm.h"

#include <charconv>
#include <map>

#include "engine/device/Files.h"
#include "engine/ui/Control.h"
#include "engine/ui/LayoutStyles.h"

namespace engine {
namespace {

// --- Values. Each `read` answers false for what it can't make sense of.

std::string_view trimmed(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

// Takes the first of several values off `text`.
std::string_view take(std::string_view& text) {
    text = trimmed(text);
    const size_t end = std::min(text.find(' '), text.size());
    const std::string_view first = text.substr(0, end);
    text = trimmed(text.substr(end));
    return first;
}

template <class Number>
bool readNumber(std::string_view text, Number& value) {
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}
bool read(std::string_view text, float& value) {
    return readNumber(text, value) && std::isfinite(value);
}
bool read(std::string_view text, int& value) {
    return readNumber(text, value);
}

bool read(std::string_view text, std::string& value) {
    value = text;
    return true;
}

bool read(std::string_view text, bool& value) {
    value = text == "yes";
    return value || text == "no";
}

bool read(std::string_view text, Length& value) {
    value = {};
    if (const size_t percent = text.find('%'); percent != text.npos) {
        if (!read(text.substr(0, percent), value.share)) return false;
        value.share /= 100;
        text.remove_prefix(percent + 1);
        if (text.empty()) return true;
    }
    return read(text, value.points);
}

// One value stands for both.
template <class Value>
bool readPair(std::string_view text, Value& first, Value& second) {
    if (!read(take(text), first)) return false;
    second = first;
    return text.empty() || read(text, second);
}
bool read(std::string_view text, Point& value) {
    return readPair(text, value.x, value.y);
}

bool read(std::string_view text, Insets& value) {
    float* const sides[] = {&value.left, &value.top, &value.right, &value.bottom};
    return std::all_of(std::begin(sides), std::end(sides), [&](float* side) { return read(take(text), *side); }) &&
           text.empty();
}

bool read(std::string_view text, Colour& value) {
    unsigned bits = 0;
    const char* end = text.data() + text.size();
    if (text.size() != 7 || text[0] != '#') return false;
    if (std::from_chars(text.data() + 1, end, bits, 16).ptr != end) return false;
    value = {static_cast<uint8_t>(bits >> 16), static_cast<uint8_t>(bits >> 8), static_cast<uint8_t>(bits)};
    return true;
}

template <class Value>
bool readWord(std::string_view text, Value& value,
              std::initializer_list<std::pair<std::string_view, Value>> choices) {
    for (auto& [name, meaning] : choices) {
        if (name != text) continue;
        value = meaning;
        return true;
    }
    return false;
}
bool read(std::string_view text, Align& value) {
    return readWord(text, value, {{"left", Align::left}, {"centre", Align::centre}, {"right", Align::right}});
}
bool read(std::string_view text, Ease& value) {
    return readWord(text, value,
                    {{"linear", Ease::linear},
                     {"in", Ease::in},
                     {"out", Ease::out},
                     {"inOut", Ease::inOut},
                     {"back", Ease::back},
                     {"hold", Ease::hold}});
}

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

template <class Value>
bool read(std::string_view text, std::optional<Value>& value) {
    return read(text, value.emplace());
}

// --- The words of nodes.

constexpr std::string_view kindNames[] = {"node", "layer",  "colour", "sprite", "nine", "text",
                                          "font", "button", "menu",   "item",   "row",  "column"};

constexpr unsigned bit(NodeKind kind) {
    return 1u << static_cast<unsigned>(kind);
}
constexpr unsigned everything = ~0u;
constexpr unsigned labels = bit(NodeKind::text) | bit(NodeKind::font);
constexpr unsigned pressed = bit(NodeKind::button) | bit(NodeKind::item);
constexpr unsigned pictured = pressed | bit(NodeKind::sprite) | bit(NodeKind::nine);
constexpr unsigned lettered = pressed | labels;
constexpr unsigned sized = everything & ~bit(NodeKind::sprite) & ~bit(NodeKind::row) & ~bit(NodeKind::column);

struct Word {
    std::string_view name;
    unsigned kinds;
    bool (*set)(NodeForm& node, std::string_view value);
};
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
    {"outline", pressed | bit(NodeKind::text),
     [](NodeForm& node, std::string_view value) {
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
        if (layout.tag != "layout") fail(layout, "a layout file holds one <layout>");
        form_.rootClass = layout.word("class");
        form_.autoPlay = layout.word("play");
        if (form_.rootClass.empty()) fail(layout, "the layout has no class");
        form_.root.kind = NodeKind::layer;
        readWords(layout, form_.root, {"class", "play", "styles"});
        for (auto& child : layout.children) {
            if (child.tag != "timeline") addChild(child, form_.root, false);
        }
        for (auto& child : layout.children) {
            if (child.tag == "timeline") addTimeline(child);
        }
        if (!form_.autoPlay.empty() && !hasTimeline(form_.autoPlay)) {
            fail(layout, "there is no timeline \"" + form_.autoPlay + "\" to play");
        }
    }

private:
    void fail(const LayoutElement& element, const std::string& what) {
        form_.errors.push_back(element.place + ": " + what);
    }
    void failWord(const LayoutElement& element, const std::string& name, const std::string& value) {
        fail(element, "<" + element.tag + "> can't take " + name + "=\"" + value + "\"");
    }

    void readWords(const LayoutElement& element, NodeForm& node, std::initializer_list<std::string_view> others) {
        const auto isKnownOtherwise = [&](const std::string& name) {
            return std::find(others.begin(), others.end(), name) != others.end() ||
                   std::find(element.parameters.begin(), element.parameters.end(), name) !=
                       element.parameters.end();
        };
        for (auto& [name, value] : element.words) {
            if (name.starts_with(customPrefix)) {
                node.custom.emplace_back(name.substr(customPrefix.size()), value);
                continue;
            }
            const auto word = std::find_if(std::begin(nodeWords), std::end(nodeWords), [&](const Word& known) {
                return known.name == name && (known.kinds & bit(node.kind));
            });
            if (word == std::end(nodeWords)) {
                if (!isKnownOtherwise(name)) failWord(element, name, value);
            } else if (!value.empty() && !word->set(node, value)) {
                failWord(element, name, value);
            }
        }
    }

    // `inMenu`: some node around it is a menu already.
    void addChild(const LayoutElement& element, NodeForm& parent, bool inMenu) {
        if (const auto* condition = wordOf(element, "if"); condition && condition->empty()) return;
        const auto kind = std::find(std::begin(kindNames), std::end(kindNames), element.tag);
        if (kind == std::end(kindNames)) return fail(element, "unknown word <" + element.tag + ">");

        NodeForm node;
        node.kind = static_cast<NodeKind>(kind - std::begin(kindNames));
        readWords(element, node, {"if"});
        if (node.isLabel() && node.hasPlainFont() != (node.kind == NodeKind::text)) {
            fail(element, "<" + element.tag + "> can't show the font \"" + node.font + "\"");
        }
        for (auto& child : element.children) addChild(child, node, inMenu || node.kind == NodeKind::menu);
        // An item works inside a menu only, so one without gets a menu that fills its parent; a row of items gets
        // one for all.
        if (inMenu || parent.arranges() || !hasItem(node)) {
            parent.children.push_back(std::move(node));
        } else {
            NodeForm menu;
            menu.kind = NodeKind::menu;
            menu.z = std::exchange(node.z, 0);
            menu.children.push_back(std::move(node));
            parent.children.push_back(std::move(menu));
        }
    }

    static const std::string* wordOf(const LayoutElement& element, std::string_view name) {
        for (auto& word : element.words) {
            if (word.first == name) return &word.second;
        }
        return nullptr;
    }
    // An item, or a row or column with one.
    static bool hasItem(const NodeForm& node) {
        return node.kind == NodeKind::item ||
               (node.arranges() && std::any_of(node.children.begin(), node.children.end(), hasItem));
    }

    // --- Timelines.

    bool hasTimeline(std::string_view name) const {
        return std::any_of(form_.timelines.begin(), form_.timelines.end(),
                           [name](const TimelineForm& timeline) { return timeline.name == name; });
    }

    void addTimeline(const LayoutElement& element) {
        TimelineForm timeline;
        timeline.name = element.word("name");
        if (timeline.name.empty() || hasTimeline(timeline.name)) {
            fail(element, "a timeline needs a name of its own");
        }
        for (auto& [name, value] : element.words) {
            const bool good = name == "name" || (name == "length" && read(value, timeline.length)) ||
                              (name == "repeat" && read(value, timeline.repeats));
            if (!good) failWord(element, name, value);
        }
        for (auto& child : element.children) {
            if (child.tag == "key") {
                addKey(child, timeline);
            } else if (child.tag != "call") {
                fail(child, "unknown word <" + child.tag + "> in a timeline");
            }
        }
        for (auto& track : timeline.tracks) {
            std::stable_sort(track.keys.begin(), track.keys.end(),
                             [](auto& a, auto& b) { return a.time < b.time; });
            timeline.length = std::max(timeline.length, track.keys.back().time);
        }
        addCalls(element, timeline);
        form_.timelines.push_back(std::move(timeline));
    }

    // A call without a time comes at the end.
    void addCalls(const LayoutElement& element, TimelineForm& timeline) {
        for (auto& child : element.children) {
            if (child.tag != "call") continue;
            const auto* time = wordOf(child, "time");
            TimelineCall call{-1, callNumber(child.word("name"))};
            if (time && !read(*time, call.time)) failWord(child, "time", *time);
            timeline.length = std::max(timeline.length, call.time);
            timeline.calls.push_back(call);
        }
        for (auto& call : timeline.calls) {
            if (call.time < 0) call.time = timeline.length;
        }
        std::stable_sort(timeline.calls.begin(), timeline.calls.end(),
                         [](auto& a, auto& b) { return a.time < b.time; });
        const bool closes = timeline.name == "out" || timeline.name == "normalOut";
        if (closes && (timeline.calls.empty() || timeline.calls.back().time < timeline.length)) {
            fail(element, "\"" + timeline.name + "\" must end with a call, such as \"quitAniEnd\"");
        }
    }

    int callNumber(std::string_view name) {
        const auto known = std::find(form_.calls.begin(), form_.calls.end(), name);
        const auto number = static_cast<int>(known - form_.calls.begin());
        if (known == form_.calls.end()) form_.calls.emplace_back(name);
        return number;
    }

    void addKey(const LayoutElement& element, TimelineForm& timeline) {
        NodeForm* node = findNode(form_.root, element.word("node"));
        if (!node) return fail(element, "a key needs the name of a node");
        if (node->part < 0) node->part = form_.partCount++;

        TimelineKey key;
        for (auto& [name, value] : element.words) {
            if (name == "time" && !read(value, key.time)) failWord(element, name, value);
            if (name == "ease" && !read(value, key.ease)) failWord(element, name, value);
        }
        for (auto& [name, value] : element.words) {
            if (name == "node" || name == "time" || name == "ease") continue;
            key.values = {};
            key.picture.clear();
            Animated property{};
            if (readAnimated(name, value, property, key)) {
                trackOf(timeline, node->part, property).keys.push_back(key);
            } else {
                failWord(element, name, value);
            }
        }
    }

    static bool readAnimated(std::string_view name, std::string_view value, Animated& property, TimelineKey& key) {
        auto& values = key.values;
        if (!readWord(name, property,
                      {{"move", Animated::place},
                       {"scale", Animated::scale},
                       {"rotation", Animated::rotation},
                       {"opacity", Animated::opacity},
                       {"colour", Animated::colour},
                       {"visible", Animated::visible},
                       {"picture", Animated::picture}})) {
            return false;
        }
        switch (property) {
            case Animated::place: {
                Length x, y;
                const bool good = readPair(value, x, y);
                values = {x.share, x.points, y.share, y.points};
                return good;
            }
            case Animated::scale:
                return readPair(value, values[0], values[1]);
            case Animated::rotation:
            case Animated::opacity:
                return read(value, values[0]);
            case Animated::colour: {
                Colour colour;
                const bool good = read(value, colour);
                values = {static_cast<float>(colour.r), static_cast<float>(colour.g),
                          static_cast<float>(colour.b)};
                return good;
            }
            case Animated::visible: {
                bool visible = true;
                const bool good = read(value, visible);
                values[0] = visible;
                return good;
            }
            case Animated::picture:
                return read(value, key.picture);
        }
        return false;
    }

    static TimelineTrack& trackOf(TimelineForm& timeline, int part, Animated property) {
        for (auto& track : timeline.tracks) {
            if (track.part == part && track.property == property) return track;
        }
        return timeline.tracks.emplace_back(TimelineTrack{part, property, {}});
    }

    static NodeForm* findNode(NodeForm& in, std::string_view name) {
        if (name.empty()) return nullptr;
        for (auto& child : in.children) {
            if (child.name == name) return &child;
            if (NodeForm* inner = findNode(child, name)) return inner;
        }
        return nullptr;
    }

    LayoutForm& form_;
};

using Forms = std::map<std::string, std::shared_ptr<const LayoutForm>, std::less<>>;

Forms& readForms() {
    static auto& forms = *new Forms;
    return forms;
}

}  // namespace

std::string_view nameOf(NodeKind kind) {
    return kindNames[static_cast<size_t>(kind)];
}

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
    Compiler(*form).compile(withStyles(*element, form->errors));
    return known[path] = form;
}

void LayoutForm::forgetAll() {
    readForms().clear();
    forgetLayoutStyles();
}

}  // namespace engine
