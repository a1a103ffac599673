/*
 * Builds single nodes from their forms, then sizes and places them. makeNode makes a node of the
 * right kind with its size and look, but neither its children nor its position. placeNode has to
 * follow, because it measures the finished node, with its scale and anchor. A row or column is
 * placed after arrangeNodes, which first gives it the size of its children. The root is not made
 * here: prepareRoot applies its form to a node that exists already.
 */
#include "engine/ui/LayoutNode.h"

#include "engine/draw/Clip.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutNames.h"
#include "engine/ui/LayoutPicture.h"
#include "engine/ui/Menu.h"

namespace engine {
namespace {

Label* makeLabel(const NodeForm& form) {
    // The font decides as well as the kind, so a button or item whose font ends in .fnt gets a
    // FontLabel too. Font size and outline then have no effect, as kerning has none on a
    // TextLabel.
    if (form.kind == NodeKind::font || !form.hasPlainFont()) {
        auto* label = FontLabel::create("", form.font);
        label->setKerning(form.kerning);
        return label;
    }
    auto* label = TextLabel::create("", form.font, form.fontSize);
    if (form.outline > 0) label->setOutline(form.outline, form.outlineColour);
    return label;
}

// The side that a text keeps to when it grows: 0 for left or bottom, 1 for right or top, 0.5 for neither.
float tiedTo(const std::optional<Length>& low, const std::optional<Length>& high) {
    // Tied to both sides counts like tied to none, as the text then has no single side to keep to.
    if (low && !high) return 0;
    return high && !low ? 1 : 0.5f;
}

Node* makeText(const NodeForm& form, Size parent) {
    Label* label = makeLabel(form);
    const float side = tiedTo(form.left, form.right);
    // Without an align of its own, a text tied only to the right edge is aligned right, one tied
    // only to the left edge left, and any other is centred.
    label->setAlign(form.align.value_or(side == 0 ? Align::left : side == 1 ? Align::right : Align::centre));
    const Size box{form.width ? form.width->of(parent.width) : 0,
                   form.height ? form.height->of(parent.height) : 0};
    if (auto* text = dynamic_cast<TextLabel*>(label)) text->setDimensions(box);
    if (auto* letters = dynamic_cast<FontLabel*>(label)) letters->setWidth(box.width);
    label->setRoom(form.room);
    label->setText(form.texts[0]);
    return label;
}

// A missing picture leaves an empty place of its kind.
Node* makePicture(std::string_view picture, const std::optional<Insets>& insets) {
    // Having insets is what makes a nine-slice, even if they are all zero. That is why makeBare
    // passes default insets for a nine and none for a sprite.
    Node* node = insets ? static_cast<Node*>(make<NineSlice>()) : Sprite::create();
    if (insets) static_cast<NineSlice*>(node)->setInsets(*insets);
    if (!picture.empty()) setLayoutPicture(node, picture);
    return node;
}

// A state without a picture stays null, so that callers can tell it from one whose picture is
// merely missing. The index is the number of the state: normal, pressed, disabled, selected.
std::array<Node*, lookCount> makeFaces(const NodeForm& form) {
    std::array<Node*, lookCount> faces{};
    for (size_t state = 0; state < lookCount; ++state) {
        if (!form.pictures[state].empty()) faces[state] = makePicture(form.pictures[state], form.insets);
    }
    return faces;
}

// What others' layouts don't say, the game has to know.
std::optional<int> priorityOf(const NodeForm& form) {
    return layoutNames::isRestricted() ? std::nullopt : form.priority;
}

Node* makeButton(const NodeForm& form) {
    auto* button = Button::create();
    const auto faces = makeFaces(form);
    button->setTitleLabel(makeLabel(form));
    for (size_t i = 0; i < lookCount; ++i) {
        const auto state = static_cast<Button::State>(i);
        if (faces[i]) button->setFace(state, faces[i]);
        // The normal title is set even when empty. Other states get one only if the layout has a
        // text for them, since a title of their own, even an empty one, would hide the normal one.
        if (i == 0 || !form.texts[i].empty()) button->setTitle(state, form.texts[i]);
        if (form.textColours[i]) button->setTitleColour(state, *form.textColours[i]);
    }
    button->setGrowsWhenPressed(form.grows);
    button->setEnabled(form.enabled);
    button->setSelected(form.selected);
    if (const auto priority = priorityOf(form)) button->setTouchPriority(*priority);
    return button;
}

Node* makeItem(const NodeForm& form) {
    auto faces = makeFaces(form);
    // A reference, so that the replacement below goes into faces[3] itself.
    Node*& selected = faces[3];
    if (!selected && faces[0]) {
        // Without a picture for being selected or pressed, an item shows its normal one a little darker.
        selected = makePicture(form.pictures[0], form.insets);
        selected->setColour({215, 215, 215});
    }
    auto* item = MenuItem::create(faces[0], selected, faces[2]);
    item->setEnabled(form.enabled);
    item->setSelected(form.selected);
    return item;
}

// An item's text lies over the pictures of all its states.
void addItemText(Node* item, const NodeForm& form) {
    if (form.texts[0].empty()) return;
    Label* label = makeLabel(form);
    label->setText(form.texts[0]);
    if (form.textColours[0]) label->setColour(*form.textColours[0]);
    item->addChild(label);
    fitPicture(label, item->contentSize());
}

Node* makeBare(const NodeForm& form, Size parent) {
    switch (form.kind) {
        case NodeKind::node:
        case NodeKind::row:
        case NodeKind::column:
            return Node::create();
        case NodeKind::layer:
            return Layer::create();
        case NodeKind::colour:
            return ColourLayer::create({}, 255);
        case NodeKind::sprite: {
            auto* sprite = static_cast<Sprite*>(makePicture(form.pictures[0], {}));
            if (form.additive) sprite->setBlend(Blend::additive());
            return sprite;
        }
        case NodeKind::nine:
            return makePicture(form.pictures[0], form.insets.value_or(Insets{}));
        case NodeKind::text:
        case NodeKind::font:
            return makeText(form, parent);
        case NodeKind::button:
            return makeButton(form);
        case NodeKind::menu: {
            auto* menu = Menu::create();
            if (const auto priority = priorityOf(form)) menu->setTouchPriority(*priority);
            return menu;
        }
        case NodeKind::item:
            return makeItem(form);
    }
    return nullptr;
}

// Kinds that show a picture start from their own size, the rest from the parent's. Width and
// height replace that, and two opposite edges replace these in turn: in a parent 320 wide, a width
// of 100%-24 gives 296, but left 10 with right 20 gives 290. A row or column keeps this size only
// until arrangeNodes.
void setSize(Node& node, const NodeForm& form, Size parent) {
    if (form.isLabel() || form.kind == NodeKind::sprite) return;  // theirs follows from what they show
    const bool shows = form.kind == NodeKind::nine || form.kind == NodeKind::button || form.kind == NodeKind::item;
    Size size = shows ? node.contentSize() : parent;
    if (form.width) size.width = form.width->of(parent.width);
    if (form.height) size.height = form.height->of(parent.height);
    // A node that is tied to two opposite edges fills the space between them.
    if (form.left && form.right) {
        size.width = parent.width - form.left->of(parent.width) - form.right->of(parent.width);
    }
    if (form.top && form.bottom) {
        size.height = parent.height - form.top->of(parent.height) - form.bottom->of(parent.height);
    }
    node.setContentSize(size);
}

// In a row or column a label grows away from the one before it.
Point anchorOfGrowing(const NodeForm& form, const NodeForm& parent) {
    // A row is filled from the left and a column from the top, so there a label is held by that
    // edge, whatever it is tied to. The other axis still follows the ties.
    return {parent.kind == NodeKind::row ? 0 : tiedTo(form.left, form.right),
            parent.kind == NodeKind::column ? 1 : tiedTo(form.bottom, form.top)};
}

void setLook(Node& node, const NodeForm& form, const NodeForm& parent) {
    // An anchor from the layout goes before the one derived from the ties. Other kinds without one
    // keep the anchor they were created with.
    if (form.anchor) {
        node.setAnchor(*form.anchor);
        node.setHonoursAnchor(true);
    } else if (form.isLabel() || form.kind == NodeKind::nine) {
        node.setAnchor(anchorOfGrowing(form, parent));
    }
    node.setName(form.name);
    node.setScale(form.scale.x, form.scale.y);
    node.setRotation(form.rotation);
    node.setSkew(form.skew.x, form.skew.y);
    // Clamped before the cast, as 300 would otherwise wrap round to 44.
    node.setOpacity(static_cast<uint8_t>(std::clamp(form.opacity, 0, 255)));
    if (form.colour) node.setColour(*form.colour);
    node.setVisible(form.visible);
    if (form.cascade) node.setCascades(true);
}

// Works on one axis. `low` and `high` are the edges of the node's box while it stands at 0, so
// they include the effect of its anchor. With edges -10 and 30 in a whole of 100, fromLow 5 gives
// 15, fromHigh 5 gives 65, and no word at all gives 40, which puts the box at 30 to 70. A position
// comes first and ignores the box.
float placeOn(float low, float high, float whole, const std::optional<Length>& position,
              const std::optional<Length>& fromLow, const std::optional<Length>& fromHigh) {
    if (position) return position->of(whole);
    if (fromLow) return fromLow->of(whole) - low;
    if (fromHigh) return whole - fromHigh->of(whole) - high;
    return (whole - low - high) / 2;
}

}  // namespace

Node* makeNode(const NodeForm& form, const NodeForm& parent, Size parentSize) {
    Node* node = makeBare(form, parentSize);
    setSize(*node, form, parentSize);
    // The text is centred by the item's content size, so it can be added only after setSize.
    if (form.kind == NodeKind::item) addItemText(node, form);
    setLook(*node, form, parent);
    return node;
}

// The root's current size stands in for a parent's and must be set beforehand. Call this once for
// each size: a width of 50% turns 400 into 200, and a second call would make it 100. Only the
// points of x and y count here, not their shares.
void prepareRoot(Node& root, const NodeForm& form) {
    setSize(root, form, root.contentSize());
    setLook(root, form, form);
    root.setPosition({form.x.value_or(Length{}).points, form.y.value_or(Length{}).points});
}

void placeNode(Node& node, const NodeForm& form, Size parent) {
    // At position zero, the box's edges are the distances from the node's position that placeOn
    // needs.
    node.setPosition({});
    const Rect box = node.boundingBox();
    node.setPosition({placeOn(box.x, box.right(), parent.width, form.x, form.left, form.right),
                      placeOn(box.y, box.top(), parent.height, form.y, form.bottom, form.top)});
}

// `children` must match form.children in number and order, since both are read with one index. Two
// children 30 and 50 wide with a gap of 10 make a row 90 wide, with the boxes starting at 0 and
// 40. The same sizes as heights make a column 90 high, with their tops at 90 and 50.
void arrangeNodes(Node& line, const NodeForm& form, const std::vector<Node*>& children) {
    const bool isRow = form.kind == NodeKind::row;
    Size size;
    for (Node* child : children) {
        const Size box = child->boundingBox().size();
        size = isRow ? Size{size.width + box.width, std::max(size.height, box.height)}
                     : Size{std::max(size.width, box.width), size.height + box.height};
    }
    // The count is raised to at least 1, or an empty line would take 1 from an unsigned 0 and get
    // a huge gap.
    const float gaps = form.gap * static_cast<float>(std::max<size_t>(children.size(), 1) - 1);
    (isRow ? size.width : size.height) += gaps;
    line.setContentSize(size);

    float next = isRow ? 0 : size.height;
    for (size_t i = 0; i < children.size(); ++i) {
        Node& child = *children[i];
        // This settles the place across the line. Along the line the child is then shifted from
        // wherever it landed, so its own x in a row or y in a column has no effect.
        placeNode(child, form.children[i], size);
        const Rect box = child.boundingBox();
        if (isRow) {
            child.setPosition(child.position() + Point{next - box.x, 0});
            next += box.width + form.gap;
        } else {
            child.setPosition(child.position() + Point{0, next - box.top()});
            next -= box.height + form.gap;
        }
    }
}

}  // namespace engine
