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
//         {member<&StorageDialog::tfNumber>("tfNumber"), member<&StorageDialog::listRect>("listRect")},
//         {button<&StorageDialog::pressExpand>("pressExpand")},
//         &AbstractDialog::layout};
//
// A test opens the file of every table and reports what it lacks. Should a player's file lack something all the
// same, or be broken, a node that isn't seen stands in for it: no window has to ask whether its own parts exist.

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
    std::string_view name;
    bool optional;
    bool (*accepts)(engine::Node* node);
    void (*bind)(engine::Object* owner, engine::Node* node);
    bool (*isBound)(engine::Object* owner);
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
constexpr LayoutMember member(std::string_view name, bool optional = false) {
    using Pointer = MemberPointer<decltype(Member)>;
    return {name,
            optional,
            [](engine::Node* node) { return dynamic_cast<typename Pointer::Node*>(node) != nullptr; },
            [](engine::Object* owner, engine::Node* node) {
                static_cast<typename Pointer::Class*>(owner)->*Member =
                    dynamic_cast<typename Pointer::Node*>(node);
            },
            [](engine::Object* owner) {
                return (static_cast<typename Pointer::Class*>(owner)->*Member).get() != nullptr;
            },
            &makeStandIn<typename Pointer::Node>};
}
// Some layouts lack the node by design.
template <auto Member>
constexpr LayoutMember optionalMember(std::string_view name) {
    return member<Member>(name, true);
}

struct LayoutSelector {
    enum class Kind { menu, control, call };
    Kind kind;
    std::string_view name;
    engine::MenuHandler (*menu)(engine::Object* owner);  // also for calls
    engine::ControlHandler (*control)(engine::Object* owner);
};

// For a menu's item: `void press()` or `void press(Node* sender)`.
template <auto Handler>
constexpr LayoutSelector menuItem(std::string_view name) {
    using Class = typename HandlerPointer<decltype(Handler)>::Class;
    return {LayoutSelector::Kind::menu, name,
            [](engine::Object* owner) { return engine::MenuHandler(static_cast<Class*>(owner), Handler); },
            nullptr};
}
// For a control button: `void press()` or `void press(Node* sender, unsigned event)`.
template <auto Handler>
constexpr LayoutSelector button(std::string_view name) {
    using Class = typename HandlerPointer<decltype(Handler)>::Class;
    return {LayoutSelector::Kind::control, name, nullptr,
            [](engine::Object* owner) { return engine::ControlHandler(static_cast<Class*>(owner), Handler); }};
}
// For a timeline's call: `void ended()` or `void ended(Node*)`.
template <auto Handler>
constexpr LayoutSelector callFunction(std::string_view name) {
    LayoutSelector selector = menuItem<Handler>(name);
    selector.kind = LayoutSelector::Kind::call;
    return selector;
}

class LayoutBinding {
public:
    // What the table that is asked next belongs to: the base class, whose members this file has as well, or a
    // further file of the same owner.
    enum class Also { inherited, otherFile };
    LayoutBinding(std::string_view rootClass, std::string_view file, std::initializer_list<LayoutMember> members,
                  std::initializer_list<LayoutSelector> selectors, const LayoutBinding* also = nullptr,
                  Also relation = Also::inherited);

    std::string_view rootClass, file;
    std::vector<LayoutMember> members;
    std::vector<LayoutSelector> selectors;
    const LayoutBinding* also;
    Also relation;

    const LayoutMember* findMember(std::string_view name) const;
    const LayoutSelector* findSelector(LayoutSelector::Kind kind, std::string_view name) const;
    // Once `file` has been read, or was broken and gave no root: what it didn't give to the owner is logged, and a
    // node that isn't seen stands in for it.
    void fillGaps(std::string_view file, engine::Object* owner, engine::Node* root) const;

    static const std::vector<const LayoutBinding*>& all();
};

// Answers a layout from the class's table. The table's class and the owner are the same object.
class LayoutOwner : public engine::SelectorResolver, public engine::MemberBinder {
public:
    virtual const LayoutBinding& layoutBinding() const = 0;

    engine::MenuHandler onResolveMenuItemSelector(engine::Object* target, std::string_view name) override;
    engine::ControlHandler onResolveControlSelector(engine::Object* target, std::string_view name) override;
    engine::CallFunction onResolveCallFuncSelector(engine::Object* target, std::string_view name) override;
    bool onAssignMemberVariable(engine::Object* target, std::string_view name, engine::Node* node) override;
};
