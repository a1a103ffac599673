#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/TimelineForm.h"

namespace engine {

// A length in points and a share of the parent's, such as "100%-24".
struct Length {
    float share = 0, points = 0;
    float of(float whole) const { return share * whole + points; }
};

enum class NodeKind { node, layer, colour, sprite, nine, text, font, button, menu, item, row, column };
std::string_view nameOf(NodeKind kind);

// What a button or menu item shows in each state: normal, pressed, disabled, selected.
constexpr size_t lookCount = 4;

// A node as its layout describes it. resources/UI/README.md explains the words.
struct NodeForm {
    NodeKind kind = NodeKind::node;
    std::string name;
    int z = 0, tag = noTag;

    std::optional<Length> x, y, left, right, top, bottom, width, height;
    std::optional<Point> anchor;
    Point scale{1, 1}, skew;
    float rotation = 0;
    int opacity = 255;
    std::optional<Colour> colour;
    bool visible = true, cascade = false;
    float gap = 0;  // between the children of a row or column

    std::array<std::string, lookCount> pictures, texts;
    std::array<std::optional<Colour>, lookCount> textColours;
    std::optional<Insets> insets;
    bool additive = false;

    std::string font;
    float fontSize = 24, outline = 0, kerning = 0;
    Colour outlineColour;
    std::optional<Align> align;
    float room = 0;

    std::string press;  // the selector
    unsigned events = 32;
    std::optional<int> priority;
    bool enabled = true, selected = false, grows = true;

    std::vector<std::pair<std::string, std::string>> custom;
    std::vector<NodeForm> children;
    int part = -1;  // its number among the nodes that timelines move

    bool arranges() const { return kind == NodeKind::row || kind == NodeKind::column; }
    bool isLabel() const { return kind == NodeKind::text || kind == NodeKind::font; }
    bool hasPlainFont() const { return !font.ends_with(".fnt"); }
};

// A layout file, read and checked.
struct LayoutForm : std::enable_shared_from_this<LayoutForm> {
    std::string rootClass, autoPlay;
    NodeForm root;
    int partCount = 0;
    std::vector<std::string> calls;
    std::vector<TimelineForm> timelines;
    std::vector<std::string> errors;

    // The file of that name, or with ".ccbi" behind it; kept once it is read. Null when it is missing or broken.
    static std::shared_ptr<const LayoutForm> of(std::string_view file);
    static void forgetAll();

    void fail(const LayoutElement& element, const std::string& what);
    void failWord(const LayoutElement& element, const std::string& name, const std::string& value);
    bool hasTimeline(std::string_view name) const;
};

}  // namespace engine
