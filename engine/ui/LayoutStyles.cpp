/*
 * Reads layout XML into plain elements and works styles into them. `withStyles` hands the layout
 * to a Worker, which collects an element's styles, merges their words, then adds their children
 * and last the element's own, each worked in the same way. Parsed style files are kept unchanged
 * and shared between layouts until `forgetLayoutStyles`. The Worker's `inUse_` and `places_` span
 * the whole recursion, so that loops are noticed and the places for children stay distinct.
 */
#include "engine/ui/LayoutStyles.h"

#include <tinyxml2.h>

#include <map>

#include "engine/core/Log.h"
#include "engine/device/Files.h"

namespace engine {
namespace {

// Searched after the layout's own styles, so a layout can replace a shared style with one of the
// same name.
constexpr std::string_view sharedStyles = "UI/styles/styles.xml";

using Styles = std::map<std::string, LayoutElement, std::less<>>;

std::map<std::string, std::shared_ptr<const Styles>, std::less<>>& readStyles() {
    static auto& read = *new std::map<std::string, std::shared_ptr<const Styles>, std::less<>>;
    return read;
}

LayoutElement copyOf(const tinyxml2::XMLElement& source, const std::string& file) {
    LayoutElement element;
    element.tag = source.Name();
    element.place = file + ":" + std::to_string(source.GetLineNum());
    for (auto* word = source.FirstAttribute(); word; word = word->Next()) {
        element.words.emplace_back(word->Name(), word->Value());
    }
    for (auto* child = source.FirstChildElement(); child; child = child->NextSiblingElement()) {
        element.children.push_back(copyOf(*child, file));
    }
    return element;
}

// A file that can't be read is kept as an empty set, so it isn't read and logged again for each
// layout. Of two styles with the same name the first stays, because `emplace` doesn't replace.
std::shared_ptr<const Styles> stylesOf(std::string_view file) {
    if (file.empty()) return std::make_shared<Styles>();
    auto& known = readStyles();
    if (auto found = known.find(file); found != known.end()) return found->second;
    auto styles = std::make_shared<Styles>();
    if (auto root = readLayoutElement(file)) {
        for (auto& style : root->children) styles->emplace(style.word("name"), std::move(style));
    }
    return known[std::string(file)] = styles;
}

// Several spaces in a row give no empty parts. "big  red" gives "big" and leaves " red"; the space
// at its start is dropped without a part, then "red" follows. The parts point into `text`.
std::vector<std::string_view> split(std::string_view text) {
    std::vector<std::string_view> parts;
    for (size_t end; !text.empty(); text.remove_prefix(std::min(end + 1, text.size()))) {
        end = std::min(text.find(' '), text.size());
        if (end > 0) parts.push_back(text.substr(0, end));
    }
    return parts;
}

class Worker {
public:
    Worker(std::string_view ownStyles, std::vector<std::string>& errors)
        : own_(stylesOf(ownStyles)), shared_(stylesOf(sharedStyles)), errors_(errors) {}

    // The style named after the tag is collected first, so the styles that the element names win
    // over it, and the element's own words over both.
    LayoutElement work(const LayoutElement& source) {
        std::vector<const LayoutElement*> styles;
        // Each kind of node has the style of its own name, if there is one.
        if (const LayoutElement* style = find(source.tag)) collect(*style, styles);
        return work(source, std::move(styles));
    }

private:
    LayoutElement work(const LayoutElement& source, std::vector<const LayoutElement*> styles) {
        LayoutElement result{source.tag, {}, {}, source.place, {}, false};
        collectUsed(source, styles);
        for (auto* style : styles) addWords(result, *style);
        addWords(result, source);

        // Where children go. Each style fills the place that the one before has left; the last place is for the
        // element's own. It has a name, which tells it from the places of styles further out.
        std::string content;
        for (auto* style : styles) {
            // Say styles A and B each have a content mark. A's becomes "content 1" and takes B's
            // children; B's becomes "content 2" and takes the element's own. If B has no mark,
            // "content 1" stays, and the element's children follow B's there. No XML tag can hold
            // a space, so a mark is never mistaken for a real element.
            const std::string next = "content " + std::to_string(++places_);
            // The children may name styles too. While they are worked this one counts as in use,
            // or a style whose child uses it would nest without end.
            inUse_.push_back(style);
            // Copied, because `fill` writes into the child and the kept style has to stay as it
            // was read.
            for (auto child : style->children) {
                fill(child, result, next);
                add(child, result, content, true);
            }
            inUse_.pop_back();
            if (!findContent(result, next).first) continue;
            removeContent(result, content);
            content = next;
        }
        for (auto& child : source.children) add(child, result, content, false);
        removeContent(result, content);
        return result;
    }

    // A child whose name a styled node already has completes that node where it stands. Others go
    // right before the mark, which moves along, so they keep their order. A timeline goes to the
    // end of `into` itself, never to the mark.
    void add(const LayoutElement& child, LayoutElement& into, const std::string& content, bool styled) {
        if (LayoutElement* same = findStyled(into, child)) return complete(*same, child);
        LayoutElement worked = work(child);
        if (styled) markStyled(worked);
        const auto [parent, index] = findContent(into, content);
        if (parent && child.tag != "timeline") {
            parent->children.insert(parent->children.begin() + static_cast<ptrdiff_t>(index), std::move(worked));
        } else {
            into.children.push_back(std::move(worked));
        }
    }

    // The style that is named after the node's kind was applied before. It isn't applied again, or it would undo
    // what another style says for this node.
    void complete(LayoutElement& element, const LayoutElement& by) {
        // Worked without its children, so `own.children` holds just what the named styles bring.
        // The element's own children are added one by one below, where each can complete a node
        // further in.
        LayoutElement own = by;
        own.children.clear();
        own = work(own, {});
        addWords(element, own);
        element.tag = by.tag;
        element.place = by.place;
        // A timeline's keys for a node replace those that the style had for it.
        std::erase_if(element.children, [&by](const LayoutElement& old) {
            return old.tag == "key" && std::any_of(by.children.begin(), by.children.end(), [&](auto& key) {
                       return key.tag == "key" && key.word("node") == old.word("node");
                   });
        });
        for (auto& child : own.children) element.children.push_back(std::move(child));
        for (auto& child : by.children) add(child, element, {}, element.styled);
    }

    const LayoutElement* find(std::string_view name) const {
        for (auto* styles : {own_.get(), shared_.get()}) {
            if (auto found = styles->find(name); found != styles->end()) return &found->second;
        }
        return nullptr;
    }

    // The styles that an element names, behind those that they build on; what comes later wins.
    void collectUsed(const LayoutElement& user, std::vector<const LayoutElement*>& styles) {
        // If an element names "a b" and a names base, the list becomes base, a, b: b's words win
        // over a's, and a's over base's.
        for (auto name : split(user.word("style"))) {
            if (const LayoutElement* style = find(name)) {
                collect(*style, styles);
            } else {
                errors_.push_back(user.place + ": there is no style \"" + std::string(name) + "\"");
            }
        }
    }
    void collect(const LayoutElement& style, std::vector<const LayoutElement*>& styles) {
        // The inner use is left out, which ends the loop; the rest of the styles still apply.
        if (std::find(inUse_.begin(), inUse_.end(), &style) != inUse_.end()) {
            errors_.push_back(style.place + ": the style uses itself");
            return;
        }
        inUse_.push_back(&style);
        collectUsed(style, styles);
        inUse_.pop_back();
        styles.push_back(&style);
    }

    static void addWords(LayoutElement& element, const LayoutElement& from) {
        // A style's "name" is what it is found by and must not rename the element. "style" is used
        // up once its names have been collected.
        const bool isStyle = from.tag == "style";
        for (auto& [name, value] : from.words) {
            if (name != "style" && !(isStyle && name == "name")) element.setWord(name, value);
        }
    }

    // Puts the user's words in the place of "{word}".
    static void fill(LayoutElement& element, LayoutElement& user, const std::string& content) {
        if (element.tag == "content") element.tag = content;
        for (auto& word : element.words) {
            std::string& value = word.second;
            // With the word title as "Play", "{title}!" becomes "Play!". A missing word becomes
            // nothing. The search goes on behind the inserted text, so braces in a value aren't
            // filled in turn.
            for (size_t open = value.find('{'); open != value.npos; open = value.find('{', open)) {
                const size_t close = value.find('}', open);
                if (close == value.npos) break;
                const std::string name = value.substr(open + 1, close - open - 1);
                const std::string by(user.word(name));
                user.parameters.push_back(name);
                value.replace(open, close - open + 1, by);
                open += by.size();
            }
        }
        for (auto& child : element.children) fill(child, user, content);
    }

    static void markStyled(LayoutElement& element) {
        element.styled = true;
        for (auto& child : element.children) markStyled(child);
    }

    // Searches depth first and skips an unstyled node with everything below it. Timelines match
    // only timelines, so one may share its name with a node.
    static LayoutElement* findStyled(LayoutElement& in, const LayoutElement& like) {
        const std::string_view name = like.word("name");
        if (name.empty()) return nullptr;
        for (auto& child : in.children) {
            if (!child.styled) continue;
            const bool sameSort = (child.tag == "timeline") == (like.tag == "timeline");
            if (sameSort && child.word("name") == name) return &child;
            if (LayoutElement* inner = findStyled(child, like)) return inner;
        }
        return nullptr;
    }

    // Where `element` has its <content/>: the parent of that mark, and its index.
    static std::pair<LayoutElement*, size_t> findContent(LayoutElement& element, const std::string& content) {
        // The result holds only until the children change, so `add` asks again for each insertion.
        // A null parent means that the mark isn't there.
        for (size_t i = 0; i < element.children.size(); ++i) {
            if (element.children[i].tag == content) return {&element, i};
            if (auto inner = findContent(element.children[i], content); inner.first) return inner;
        }
        return {};
    }
    static void removeContent(LayoutElement& element, const std::string& content) {
        std::erase_if(element.children, [&](const LayoutElement& child) { return child.tag == content; });
        for (auto& child : element.children) removeContent(child, content);
    }

    // Shared ownership keeps the styles, and the pointers to them in `inUse_`, valid even if the
    // kept files are forgotten.
    const std::shared_ptr<const Styles> own_, shared_;
    std::vector<std::string>& errors_;
    std::vector<const LayoutElement*> inUse_;  // a style inside itself would have no end
    // Never reset, so an outer element's mark keeps its own name while a child is worked around
    // it.
    int places_ = 0;
};

}  // namespace

// Null tells a missing word from an empty one; `word` gives an empty view for both.
const std::string* LayoutElement::findWord(std::string_view name) const {
    for (auto& word : words) {
        if (word.first == name) return &word.second;
    }
    return nullptr;
}

std::string_view LayoutElement::word(std::string_view name) const {
    const std::string* value = findWord(name);
    return value ? std::string_view(*value) : std::string_view();
}

void LayoutElement::setWord(std::string_view name, std::string_view value) {
    for (auto& word : words) {
        if (word.first != name) continue;
        word.second = value;
        return;
    }
    words.emplace_back(name, value);
}

std::unique_ptr<LayoutElement> readLayoutElement(std::string_view file) {
    const std::string name(file);
    const auto text = Files::get().read(name);
    if (!text) {
        logMissing("layout", name);
        return nullptr;
    }
    tinyxml2::XMLDocument document;
    const bool parsed = document.Parse(text->data(), text->size()) == tinyxml2::XML_SUCCESS;
    const tinyxml2::XMLElement* root = document.RootElement();  // none in a file of comments
    if (!parsed || !root) {
        log("Broken layout: %s: %s", name.c_str(), parsed ? "it holds nothing" : document.ErrorStr());
        return nullptr;
    }
    return std::make_unique<LayoutElement>(copyOf(*root, name));
}

// The outermost element is worked like any other, so a style named after its tag applies to it
// too.
LayoutElement withStyles(const LayoutElement& layout, std::vector<std::string>& errors) {
    return Worker(layout.word("styles"), errors).work(layout);
}

void forgetLayoutStyles() {
    readStyles().clear();
}

}  // namespace engine
