#include "engine/ui/LayoutReader.h"

#include "engine/core/Log.h"
#include "engine/draw/Clip.h"
#include "engine/ui/LayoutForm.h"
#include "engine/ui/LayoutPicture.h"
#include "engine/ui/Menu.h"

namespace engine {
namespace {

// --- One node, without its place and children.

Label* makeLabel(const NodeForm& form) {
    if (form.kind == NodeKind::font || !form.hasPlainFont()) {
        auto* label = FontLabel::create("", form.font);
        label->setKerning(form.kerning);
        return label;
    }
    auto* label = TextLabel::create("", form.font, form.fontSize);
    if (form.outline > 0) label->setOutline(form.outline, form.outlineColour);
    return label;
}

// A side that the node is tied to; it keeps to it when it grows.
float tiedTo(const std::optional<Length>& low, const std::optional<Length>& high) {
    if (low && !high) return 0;
    return high && !low ? 1 : 0.5f;
}

Node* makeText(const NodeForm& form, Size parent) {
    Label* label = makeLabel(form);
    const float side = tiedTo(form.left, form.right);
    label->setAlign(form.align.value_or(side == 0 ? Align::left : side == 1 ? Align::right : Align::centre));
    const Size box{form.width ? form.width->of(parent.width) : 0,
                   form.height ? form.height->of(parent.height) : 0};
    if (auto* text = dynamic_cast<TextLabel*>(label)) text->setDimensions(box);
    if (auto* letters = dynamic_cast<FontLabel*>(label)) letters->setWidth(box.width);
    label->setText(form.texts[0]);
    return label;
}

// A missing picture leaves an empty place of its kind.
Node* makePicture(std::string_view picture, const std::optional<Insets>& insets) {
    Node* node = insets ? static_cast<Node*>(make<NineSlice>()) : Sprite::create();
    if (insets) static_cast<NineSlice*>(node)->setInsets(*insets);
    if (!picture.empty()) setLayoutPicture(node, picture);
    return node;
}

std::array<Node*, lookCount> makeFaces(const NodeForm& form) {
    std::array<Node*, lookCount> faces{};
    for (size_t state = 0; state < lookCount; ++state) {
        if (!form.pictures[state].empty()) faces[state] = makePicture(form.pictures[state], form.insets);
    }
    return faces;
}

Node* makeButton(const NodeForm& form) {
    auto* button = Button::create();
    const auto faces = makeFaces(form);
    button->setTitleLabel(makeLabel(form));
    for (size_t i = 0; i < lookCount; ++i) {
        const auto state = static_cast<Button::State>(i);
        if (faces[i]) button->setFace(state, faces[i]);
        if (i == 0 || !form.texts[i].empty()) button->setTitle(state, form.texts[i]);
        if (form.textColours[i]) button->setTitleColour(state, *form.textColours[i]);
    }
    button->setGrowsWhenPressed(form.grows);
    button->setEnabled(form.enabled);
    button->setSelected(form.selected);
    if (form.priority) button->setTouchPriority(*form.priority);
    return button;
}

Node* makeItem(const NodeForm& form) {
    auto faces = makeFaces(form);
    // Without a picture of its own, a pressed item is a little darker.
    if (!faces[1]) faces[1] = faces[3];
    if (!faces[1] && faces[0]) {
        faces[1] = makePicture(form.pictures[0], form.insets);
        faces[1]->setColour({215, 215, 215});
    }
    auto* item = MenuItem::create(faces[0], faces[1], faces[2]);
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

Node* makeNode(const NodeForm& form, Size parent) {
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
            if (form.priority) menu->setTouchPriority(*form.priority);
            return menu;
        }
        case NodeKind::item:
            return makeItem(form);
    }
    return nullptr;
}

void setSize(Node& node, const NodeForm& form, Size parent) {
    if (form.isLabel() || form.kind == NodeKind::sprite) return;  // theirs follows from what they show
    const bool shows = form.kind == NodeKind::nine || form.kind == NodeKind::button || form.kind == NodeKind::item;
    Size size = shows ? node.contentSize() : parent;
    if (form.width) size.width = form.width->of(parent.width);
    if (form.height) size.height = form.height->of(parent.height);
    // Between two edges there is only one width.
    if (form.left && form.right)
        size.width = parent.width - form.left->of(parent.width) - form.right->of(parent.width);
    if (form.top && form.bottom) {
        size.height = parent.height - form.top->of(parent.height) - form.bottom->of(parent.height);
    }
    node.setContentSize(size);
}

// In a row or column a label grows away from the one before it.
Point anchorOfGrowing(const NodeForm& form, const NodeForm& parent) {
    return {parent.kind == NodeKind::row ? 0 : tiedTo(form.left, form.right),
            parent.kind == NodeKind::column ? 1 : tiedTo(form.bottom, form.top)};
}

void setLook(Node& node, const NodeForm& form, const NodeForm& parent) {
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
    node.setOpacity(static_cast<uint8_t>(std::clamp(form.opacity, 0, 255)));
    if (form.colour) node.setColour(*form.colour);
    node.setVisible(form.visible);
    if (form.cascade) node.setCascades(true);
}

// --- Places. A node stands in the middle of its parent, unless the layout ties it to an edge or gives its
// position.

float placeOn(float low, float high, float whole, const std::optional<Length>& position,
              const std::optional<Length>& fromLow, const std::optional<Length>& fromHigh) {
    if (position) return position->of(whole);
    if (fromLow) return fromLow->of(whole) - low;
    if (fromHigh) return whole - fromHigh->of(whole) - high;
    return (whole - low - high) / 2;
}

void place(Node& node, const NodeForm& form, Size parent) {
    node.setPosition({});
    const Rect box = node.boundingBox();
    node.setPosition({placeOn(box.x, box.right(), parent.width, form.x, form.left, form.right),
                      placeOn(box.y, box.top(), parent.height, form.y, form.bottom, form.top)});
}

bool arranges(const NodeForm& form) {
    return form.kind == NodeKind::row || form.kind == NodeKind::column;
}

// Puts the children one behind the other and gives the row or column their size. Across, each keeps its own place.
void arrange(Node& line, const NodeForm& form, const std::vector<Node*>& children) {
    const bool isRow = form.kind == NodeKind::row;
    Size size;
    for (Node* child : children) {
        const Size box = child->boundingBox().size();
        size = isRow ? Size{size.width + box.width, std::max(size.height, box.height)}
                     : Size{std::max(size.width, box.width), size.height + box.height};
    }
    const float gaps = form.gap * static_cast<float>(std::max<size_t>(children.size(), 1) - 1);
    (isRow ? size.width : size.height) += gaps;
    line.setContentSize(size);

    float next = isRow ? 0 : size.height;
    for (size_t i = 0; i < children.size(); ++i) {
        Node& child = *children[i];
        place(child, form.children[i], size);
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

}  // namespace

// The tree that one load makes.
class LayoutTree {
public:
    LayoutTree(const LayoutForm& form, Object* owner)
        : form_(form),
          owner_(owner),
          resolver_(dynamic_cast<SelectorResolver*>(owner)),
          binder_(dynamic_cast<MemberBinder*>(owner)) {}

    void build(LayoutRoot& root) {
        setSize(root, form_.root, root.contentSize());
        setLook(root, form_.root, form_.root);
        root.setPosition({form_.root.x.value_or(Length{}).points, form_.root.y.value_or(Length{}).points});
        addChildren(root, form_.root);
        root.setTimelines(makeTimelines(root));
        // Last, when everything is in its place: the owner may move what he gets.
        for (auto& [node, form] : made_) tellOwner(node, *form);
        if (!form_.autoPlay.empty()) root.timelines()->run(form_.autoPlay);
    }

private:
    void addChildren(Node& parent, const NodeForm& form) {
        const Size size = parent.contentSize();
        std::vector<Node*> children;
        for (auto& child : form.children) {
            Node* node = makeNode(child, size);
            setSize(*node, child, size);
            if (child.kind == NodeKind::item) addItemText(node, child);
            setLook(*node, child, form);
            parent.addChild(node, child.z, child.tag);
            made_.emplace_back(node, &child);
            addChildren(*node, child);
            children.push_back(node);
        }
        if (arranges(form)) return arrange(parent, form, children);
        for (size_t i = 0; i < children.size(); ++i) place(*children[i], form.children[i], size);
    }

    Timelines* makeTimelines(LayoutRoot& root) {
        auto* timelines = new Timelines;
        FramePool::add(timelines);
        timelines->root_ = &root;
        timelines->forms_ = {form_.shared_from_this(), &form_.timelines};
        timelines->autoPlay_ = form_.autoPlay;
        timelines->parts_.resize(static_cast<size_t>(form_.partCount));
        for (auto& [node, form] : made_) {
            if (form->part < 0) continue;
            timelines->parts_[static_cast<size_t>(form->part)] = {node, node->position(),
                                                                  node->parent()->contentSize()};
        }
        for (auto& name : form_.calls) {
            timelines->calls_.push_back(resolver_ ? resolver_->onResolveCallFuncSelector(owner_, name)
                                                  : CallFunction());
        }
        return timelines;
    }

    void tellOwner(Node* node, const NodeForm& form) {
        if (binder_ && !form.name.empty()) binder_->onAssignMemberVariable(owner_, form.name, node);
        for (auto& [name, value] : form.custom) {
            if (binder_) binder_->onAssignCustomProperty(owner_, name, value, node);
        }
        if (form.press.empty()) return;
        if (form.kind == NodeKind::button) {
            auto* button = static_cast<Button*>(node);
            button->setSelector(form.press);
            if (resolver_)
                button->addHandler(resolver_->onResolveControlSelector(owner_, form.press), form.events);
        } else {
            auto* item = static_cast<MenuItem*>(node);
            item->setSelector(form.press);
            if (resolver_) item->setHandler(resolver_->onResolveMenuItemSelector(owner_, form.press));
        }
    }

    const LayoutForm& form_;
    Object* const owner_;
    SelectorResolver* const resolver_;
    MemberBinder* const binder_;
    std::vector<std::pair<Node*, const NodeForm*>> made_;  // in the file's order
};

LayoutRoot* LayoutReader::load(std::string_view rootClass, std::string_view file, Object* owner,
                               MakeRoot makeRoot) {
    const auto form = LayoutForm::of(file);
    if (!form) return nullptr;
    if (form->rootClass != rootClass) {
        log("Layout %s holds %s, not %s", std::string(file).c_str(), form->rootClass.c_str(),
            std::string(rootClass).c_str());
    }
    LayoutRoot* root = makeRoot();
    if (root) LayoutTree(*form, owner).build(*root);
    return root;
}

// --- For the layout check.

namespace {

void addPicture(std::string_view name, LayoutReader::Contents& contents) {
    if (!name.empty()) contents.pictures.emplace_back(LayoutPicture(name).file);
}

void inspectNode(const NodeForm& node, LayoutReader::Contents& contents) {
    const std::string kind(nameOf(node.kind));
    if (!node.name.empty()) contents.members.push_back({node.name, kind});
    if (!node.press.empty()) {
        contents.selectors.push_back({node.press, node.kind == NodeKind::button ? "control" : "menu"});
    }
    for (auto& picture : node.pictures) addPicture(picture, contents);
    if (!node.font.empty() && !node.hasPlainFont()) {
        contents.fonts.push_back(node.font);
        for (auto& text : node.texts) {
            if (!text.empty()) contents.letters.push_back({text, node.font});
        }
    }
    for (auto& child : node.children) inspectNode(child, contents);
}

void inspectTimeline(const TimelineForm& timeline, const LayoutForm& form, LayoutReader::Contents& contents) {
    contents.timelines.push_back(timeline.name);
    for (auto& call : timeline.calls) {
        contents.calls.push_back({form.calls[static_cast<size_t>(call.call)], timeline.name});
    }
    for (auto& track : timeline.tracks) {
        for (auto& key : track.keys) addPicture(key.picture, contents);
    }
}

}  // namespace

LayoutReader::Contents LayoutReader::inspect(std::string_view file) {
    Contents contents;
    const auto form = LayoutForm::of(file);
    if (!form) {
        contents.errors.push_back(std::string(file) + ": missing or broken");
        return contents;
    }
    contents.rootClass = form->rootClass;
    contents.errors = form->errors;
    inspectNode(form->root, contents);
    for (auto& timeline : form->timelines) inspectTimeline(timeline, *form, contents);
    return contents;
}

void LayoutReader::forgetFiles() {
    LayoutForm::forgetAll();
}

}  // namespace engine
