#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

#include "engine/core/Log.h"
#include "engine/draw/Label.h"
#include "engine/ui/LayoutReader.h"

// What a class wants from its layout file: the named nodes for its members and the functions for its buttons and
// timelines. One static table a file:
//
//     const LayoutBinding StorageDialog::layout{
//         "panelStorageLayer", "UI/Panel/panelStorage/panelStorage.ccbi",
//         {member<&StorageDialog::contentHolder>("contentHolder"), member<&StorageDialog::max>("max")},
//         {button<&StorageDialog::pressExpand>("pressExpand")},
//         &AbstractDialog::layout};
//
// A test opens the file of every table and reports what it lacks. Should a player's file lack something all the
// same, or be broken, a node that isn't seen stands in for it: no window has to ask whether its own parts exist.
//
// Files that others make have the names that tests/layout/given.txt lists, and no more. What else ours have is an
// `extraMember` or an `extraButton`: it may add to a window, never carry it. Nor do others use the same kinds of
// nodes everywhere: take any Node as a holder and any Label for a text, unless the window needs what only one kind
// can do.

class LayoutBinding;

template <class T>
struct MemberPointer;
template <class Owner, class T>
struct MemberPointer<engine::Weak<T> Owner::*> {
    using Class = Owner;
    using Node = T;
};
template <class T>
struct HandlerPointer;
template <class Owner, class... Arguments>
struct HandlerPointer<void (Owner::*)(Arguments...)> {
    using Class = Owner;
};

struct LayoutMember {
    enum class Need { always, extra, optional };
    std::string_view name;
    Need need;
    bool (*accepts)(engine::Node* node);
    void (*bind)(engine::Object* owner, engine::Node* node);
    engine::Node* (*bound)(engine::Object* owner);
    engine::Node* (*standIn)();  // null for a kind that can't be made by itself
};

template <class T>
engine::Node* makeStandIn() {
    using Made = std::conditional_t<std::is_same_v<T, engine::Label>, engine::TextLabel, T>;
    if constexpr (std::is_default_constructible_v<Made> && requires(Made & made) { made.init(); }) {
        return engine::make<Made>();
    } else {
        return nullptr;
    }
}

template <auto Member>
constexpr LayoutMember member(std::string_view name, LayoutMember::Need need = LayoutMember::Need::always) {
    using Pointer = MemberPointer<decltype(Member)>;
    return {name,
            need,
            [](engine::Node* node) { return dynamic_cast<typename Pointer::Node*>(node) != nullptr; },
            [](engine::Object* owner, engine::Node* node) {
                static_cast<typename Pointer::Class*>(owner)->*Member =
                    dynamic_cast<typename Pointer::Node*>(node);
            },
            [](engine::Object* owner) -> engine::Node* {
                return (static_cast<typename Pointer::Class*>(owner)->*Member).get();
            },
            &makeStandIn<typename Pointer::Node>};
}
// A node that our layouts have, but not those that others make.
template <auto Member>
constexpr LayoutMember extraMember(std::string_view name) {
    return member<Member>(name, LayoutMember::Need::extra);
}
// Some layouts lack the node by design; then the member is null.
template <auto Member>
constexpr LayoutMember optionalMember(std::string_view name) {
    return member<Member>(name, LayoutMember::Need::optional);
}

// Other layouts may have such a node, which the window has no use for: it is hidden.
constexpr LayoutMember unusedNode(std::string_view name) {
    return {name,
            LayoutMember::Need::optional,
            [](engine::Node*) { return true; },
            [](engine::Object*, engine::Node* node) { node->setVisible(false); },
            [](engine::Object*) -> engine::Node* { return nullptr; },
            []() -> engine::Node* { return nullptr; }};
}

// The handler may leave out the event, or both arguments.
struct LayoutSelector {
    enum class Kind { menu, control, call };
    Kind kind;
    std::string_view name;
    void (*call)(engine::Object* owner, engine::Node* sender, unsigned event);
    LayoutMember::Need need = LayoutMember::Need::always;
};

template <auto Handler>
constexpr LayoutSelector selector(LayoutSelector::Kind kind, std::string_view name) {
    return {kind, name, [](engine::Object* owner, engine::Node* sender, unsigned event) {
                using Class = typename HandlerPointer<decltype(Handler)>::Class;
                Class* const object = static_cast<Class*>(owner);
                if constexpr (std::is_invocable_v<decltype(Handler), Class*, engine::Node*, unsigned>) {
                    (object->*Handler)(sender, event);
                } else if constexpr (std::is_invocable_v<decltype(Handler), Class*, engine::Node*>) {
                    (object->*Handler)(sender);
                } else {
                    (object->*Handler)();
                }
            }};
}
// For a menu's item and for a control button. Each also works with the other, should the layout's file have that.
template <auto Handler>
constexpr LayoutSelector menuItem(std::string_view name) {
    return selector<Handler>(LayoutSelector::Kind::menu, name);
}
template <auto Handler>
constexpr LayoutSelector button(std::string_view name) {
    return selector<Handler>(LayoutSelector::Kind::control, name);
}
// A button that only our layouts have.
template <auto Handler>
constexpr LayoutSelector extraButton(std::string_view name) {
    LayoutSelector made = button<Handler>(name);
    made.need = LayoutMember::Need::extra;
    return made;
}
// A name that only the layouts of others use for a button: in ours the same button calls another name.
template <auto Handler>
constexpr LayoutSelector optionalButton(std::string_view name) {
    LayoutSelector made = button<Handler>(name);
    made.need = LayoutMember::Need::optional;
    return made;
}
// A function that a timeline of the layout calls.
template <auto Handler>
constexpr LayoutSelector callFunction(std::string_view name) {
    return selector<Handler>(LayoutSelector::Kind::call, name);
}

// A class that works with some of the owner's nodes and buttons, such as the filter of a list. The owner has it as
// a member, which must exist before the layout is read.
struct LayoutWidget {
    const LayoutBinding* layout;  // a table that names no file
    engine::Object* (*of)(engine::Object* owner);
};
template <class T>
struct WidgetPointer;
template <class Owner, class T>
struct WidgetPointer<engine::Ref<T> Owner::*> {
    using Class = Owner;
    using Widget = T;
};
template <auto Member>
LayoutWidget widget(const LayoutBinding& layout = WidgetPointer<decltype(Member)>::Widget::layout) {
    return {&layout, [](engine::Object* owner) -> engine::Object* {
                using Class = typename WidgetPointer<decltype(Member)>::Class;
                return owner ? (static_cast<Class*>(owner)->*Member).get() : nullptr;
            }};
}

class LayoutBinding {
public:
    // What `also`, the table that is searched after this one, belongs to: the base class, whose members this file
    // has as well, or a further file of the same owner.
    enum class Also { inherited, otherFile };
    LayoutBinding(std::string_view rootClass, std::string_view file, std::initializer_list<LayoutMember> members,
                  std::initializer_list<LayoutSelector> selectors, const LayoutBinding* also = nullptr,
                  Also relation = Also::inherited);
    LayoutBinding(std::string_view rootClass, std::string_view file, std::initializer_list<LayoutMember> members,
                  std::initializer_list<LayoutSelector> selectors, const LayoutBinding* base,
                  std::initializer_list<LayoutWidget> widgets);

    std::string_view rootClass, file;
    std::vector<LayoutMember> members;
    std::vector<LayoutSelector> selectors;
    const LayoutBinding* also;
    Also relation = Also::inherited;
    std::vector<LayoutWidget> widgets;

    // When one of the owner's widgets has the name, `owner` is set to that widget.
    const LayoutMember* findMember(std::string_view name, engine::Object*& owner) const;
    // A menu item's function also serves a control button, and the reverse. A
    // timeline's call never serves a press.
    const LayoutSelector* findSelector(LayoutSelector::Kind kind, std::string_view name,
                                       engine::Object*& owner) const;
    // Once `file` has been read, or was broken and gave no root: what it didn't give to the owner is logged, and a
    // node that isn't seen stands in for it.
    void fillGaps(std::string_view file, engine::Object* owner, engine::Node* root) const;

    static const std::vector<const LayoutBinding*>& all();

private:
    const LayoutSelector* findExactly(LayoutSelector::Kind kind, std::string_view name,
                                      engine::Object*& owner) const;
    void fillGaps(engine::Object* owner, engine::Node* holder, std::string_view rootName) const;
};

// Connects a layout with its owner, an object of the derived class: gives the layout's nodes to the members, and
// finds the functions of its buttons, as the class's table says.
class LayoutOwner : public engine::SelectorResolver, public engine::MemberBinder {
public:
    virtual const LayoutBinding& layoutBinding() const = 0;

    engine::MenuHandler onResolveMenuItemSelector(engine::Object* target, std::string_view name) override;
    engine::ControlHandler onResolveControlSelector(engine::Object* target, std::string_view name) override;
    engine::CallFunction onResolveCallFuncSelector(engine::Object* target, std::string_view name) override;
    bool onAssignMemberVariable(engine::Object* target, std::string_view name, engine::Node* node) override;

private:
    engine::ControlHandler handlerFor(engine::Object* target, std::string_view name, LayoutSelector::Kind kind);
};
