#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// An element of a layout file, as written.
struct LayoutElement {
    std::string tag;
    std::vector<std::pair<std::string, std::string>> words;
    std::vector<LayoutElement> children;
    std::string place;                    // file and line, for messages
    std::vector<std::string> parameters;  // words that its styles have taken up
    bool styled = false;                  // it comes from a style, so the file may complete it by its name

    const std::string* findWord(std::string_view name) const;
    // Empty when the word is missing.
    std::string_view word(std::string_view name) const;
    void setWord(std::string_view name, std::string_view value);
};

// The file's outermost element; nothing for a missing or broken file, with one log line.
std::unique_ptr<LayoutElement> readLayoutElement(std::string_view file);

// The layout with its styles worked in: no word "style" is left. What is wrong goes to `errors`.
//
// A style gives an element words, children and timelines. The element's own words win. "{word}" in a style's
// children is the value of that word of the element. The element's own children go where the style says
// `<content/>`, else behind the style's children; one with the name of a style's node completes that node instead.
LayoutElement withStyles(const LayoutElement& layout, std::vector<std::string>& errors);

void forgetLayoutStyles();

}  // namespace engine
