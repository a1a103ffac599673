/*
 * Builds a tree of nodes from a parsed layout and tells its owner about them, or lists a layout's
 * contents without making a node. `load` hands the shared form to a LayoutTree, which lives for
 * that one load and records each node in `made_` beside the form it came from. Timelines and owner
 * calls both work through that list, so it has to be complete first. Names of members, presses and
 * calls go to the owner only if `isKnown` lets them; custom properties go unasked.
 */
#include "engine/ui/LayoutReader.h"

#include "engine/core/Log.h"
#include "engine/ui/LayoutNames.h"
#include "engine/ui/LayoutNode.h"
#include "engine/ui/LayoutPicture.h"
#include "engine/ui/Menu.h"

namespace engine {

// The tree that one load makes.
class LayoutTree {
public:
    // The owner may be null or lack either interface. The cast then gives null, which each use
    // below checks for.
    LayoutTree(const LayoutForm& form, std::string_view file, Object* owner)
        : form_(form),
          file_(file),
          owner_(owner),
          resolver_(dynamic_cast<SelectorResolver*>(owner)),
          binder_(dynamic_cast<MemberBinder*>(owner)) {}

    // `addChildren` settles the positions that `makeTimelines` copies, and the root needs its
    // timelines before one can be run.
    void build(LayoutRoot& root) {
        prepareRoot(root, form_.root);
        made_.emplace_back(&root, &form_.root);
        addChildren(root, form_.root);
        root.setTimelines(makeTimelines(root));
        // Owners get their nodes last, when everything is in its place, because they may move them.
        for (auto& [node, form] : made_) tellOwner(node, *form);
        if (!form_.autoPlay.empty()) root.timelines()->run(form_.autoPlay);
    }

private:
    // A node is recorded before its descendants, so `made_` runs parent first. It is placed after
    // them, so a nested row or column already has the size that `arrangeNodes` gives it when its
    // own parent places it.
    void addChildren(Node& parent, const NodeForm& form) {
        const Size size = parent.contentSize();
        std::vector<Node*> children;
        for (auto& child : form.children) {
            Node* node = makeNode(child, form, size);
            parent.addChild(node, child.z, child.tag);
            made_.emplace_back(node, &child);
            addChildren(*node, child);
            children.push_back(node);
        }
        if (form.arranges()) return arrangeNodes(parent, form, children);
        for (size_t i = 0; i < children.size(); ++i) placeNode(*children[i], form.children[i], size);
    }

    Timelines* makeTimelines(LayoutRoot& root) {
        auto* timelines = new Timelines;
        FramePool::add(timelines);
        timelines->root_ = &root;
        timelines->forms_ = timelineForms();
        timelines->autoPlay_ = form_.autoPlay;
        timelines->parts_.resize(static_cast<size_t>(form_.partCount));
        // The form numbers the parts, so each goes to its own slot whatever the order of `made_`;
        // a negative number means that the node has none. The position kept is the one from the
        // layout, before an owner can move the node.
        for (auto& [node, form] : made_) {
            if (form->part < 0) continue;
            timelines->parts_[static_cast<size_t>(form->part)] = {node, node->position(),
                                                                  node->parent()->contentSize()};
        }
        // Timelines refer to calls by their index in the form, so an unresolved name still takes a
        // slot, with an empty function. Without it, the third call would slip to index 1 when the
        // second is unknown.
        for (auto& name : form_.calls) {
            timelines->calls_.push_back(
                resolver_ && isKnown(name) ? resolver_->onResolveCallFuncSelector(owner_, name) : CallFunction());
        }
        return timelines;
    }

    // Unrestricted, the pointer aims at the form's own list but shares ownership of the whole
    // form, which stays alive with it. Otherwise a copy is filtered, because the form is kept for
    // later loads. The timeline that plays by itself stays even if its name isn't known.
    std::shared_ptr<const std::vector<TimelineForm>> timelineForms() const {
        if (!layoutNames::isRestricted()) return {form_.shared_from_this(), &form_.timelines};
        auto forms = std::make_shared<std::vector<TimelineForm>>(form_.timelines);
        std::erase_if(*forms, [this](auto& form) { return form.name != form_.autoPlay && !isKnown(form.name); });
        return forms;
    }

    bool isKnown(std::string_view name) const { return layoutNames::has(file_, name); }

    void tellOwner(Node* node, const NodeForm& form) {
        if (binder_ && !form.name.empty() && isKnown(form.name)) {
            binder_->onAssignMemberVariable(owner_, form.name, node);
        }
        for (auto& [name, value] : form.custom) {
            if (binder_) binder_->onAssignCustomProperty(owner_, name, value, node);
        }
        if (form.press.empty()) return;
        // The form's kind decides the cast: a press on any other kind has to belong to a MenuItem.
        // The selector's name is set even when no handler is looked up.
        if (form.kind == NodeKind::button) {
            auto* button = static_cast<Button*>(node);
            button->setSelector(form.press);
            if (!resolver_ || !isKnown(form.press)) return;
            button->addHandler(resolver_->onResolveControlSelector(owner_, form.press), form.events);
        } else {
            auto* item = static_cast<MenuItem*>(node);
            item->setSelector(form.press);
            if (resolver_ && isKnown(form.press))
                item->setHandler(resolver_->onResolveMenuItemSelector(owner_, form.press));
        }
    }

    const LayoutForm& form_;
    const std::string_view file_;
    Object* const owner_;
    SelectorResolver* const resolver_;
    MemberBinder* const binder_;
    std::vector<std::pair<Node*, const NodeForm*>> made_;  // in the file's order
};

// The one place that reads layouts: the files of another tool would be read here, and their owners told the same
// way.
LayoutRoot* LayoutReader::load(std::string_view rootClass, std::string_view file, Object* owner,
                               MakeRoot makeRoot) {
    const auto form = layoutNames::has(file) ? LayoutForm::of(file) : nullptr;
    if (!form) return nullptr;
    // A different root class is only logged; the tree is still built on the node from `makeRoot`.
    if (form->rootClass != rootClass) {
        log("Layout %s holds %s, not %s", std::string(file).c_str(), form->rootClass.c_str(),
            std::string(rootClass).c_str());
    }
    LayoutRoot* root = makeRoot();
    if (root) LayoutTree(*form, file, owner).build(*root);
    return root;
}

// --- For the layout check.

namespace {

void addPicture(std::string_view name, LayoutReader::Contents& contents) {
    // Just the file counts: "a.plist#b" is listed as "a.plist", once for each use.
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

// Unlike `load`, this doesn't ask `layoutNames` first, and it passes on the errors that the form
// has gathered.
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
