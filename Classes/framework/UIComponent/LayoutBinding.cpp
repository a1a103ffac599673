/*
 * Connects the nodes and functions that a layout file names with an owner's members and methods,
 * by lookup in static tables. While a layout is read, the `LayoutOwner` functions search the
 * owner's table, then its widgets' tables, then the one in `also`; the `owner` passed by reference
 * ends up as the object that the found entry belongs to. After that, `fillGaps` goes through the
 * table of the loaded file and puts hidden nodes in place of missing ones.
 */
#include "Classes/framework/UIComponent/LayoutBinding.h"

namespace {

std::vector<const LayoutBinding*>& registry() {
    // Made on first use, because tables in other files register while static objects are being
    // constructed, in no fixed order. It is never deleted, so it outlives them all.
    static auto& tables = *new std::vector<const LayoutBinding*>;
    return tables;
}

bool isWithin(const engine::Node* node, const engine::Node* root) {
    while (node && node != root) node = node->parent();
    return node;
}

void bindStandIn(const LayoutMember& member, engine::Object* owner, engine::Node* holder) {
    engine::Node* part = member.standIn();
    if (!part || !holder) return;
    // A hidden parent, so that the part can't be seen even when its owner shows it.
    engine::Node* unseen = engine::Node::create();
    unseen->setVisible(false);
    unseen->addChild(part);
    // The members are weak pointers, so this tree is what keeps the part alive.
    holder->addChild(unseen);
    member.bind(owner, part);
}

}  // namespace

LayoutBinding::LayoutBinding(std::string_view rootClass, std::string_view file,
                             std::initializer_list<LayoutMember> members,
                             std::initializer_list<LayoutSelector> selectors, const LayoutBinding* also,
                             Also relation)
    : rootClass(rootClass), file(file), members(members), selectors(selectors), also(also), relation(relation) {
    // The registry keeps the address, so a table has to stay where it is for as long as `all` is
    // used.
    registry().push_back(this);
}

LayoutBinding::LayoutBinding(std::string_view rootClass, std::string_view file,
                             std::initializer_list<LayoutMember> members,
                             std::initializer_list<LayoutSelector> selectors, const LayoutBinding* base,
                             std::initializer_list<LayoutWidget> widgets)
    : LayoutBinding(rootClass, file, members, selectors, base) {
    this->widgets = widgets;
}

const std::vector<const LayoutBinding*>& LayoutBinding::all() {
    return registry();
}

const LayoutMember* LayoutBinding::findMember(std::string_view name, engine::Object*& owner) const {
    for (auto& member : members) {
        if (member.name == name) return &member;
    }
    for (auto& widget : widgets) {
        // A local pointer, so that `owner` stays unchanged when the widget doesn't have the name.
        engine::Object* part = widget.of(owner);
        const LayoutMember* found = widget.layout->findMember(name, part);
        if (found) return owner = part, found;
    }
    return also ? also->findMember(name, owner) : nullptr;
}

const LayoutSelector* LayoutBinding::findExactly(LayoutSelector::Kind kind, std::string_view name,
                                                 engine::Object*& owner) const {
    for (auto& selector : selectors) {
        if (selector.kind == kind && selector.name == name) return &selector;
    }
    for (auto& widget : widgets) {
        engine::Object* part = widget.of(owner);
        const LayoutSelector* found = widget.layout->findExactly(kind, name, part);
        if (found) return owner = part, found;
    }
    return also ? also->findExactly(kind, name, owner) : nullptr;
}

const LayoutSelector* LayoutBinding::findSelector(LayoutSelector::Kind kind, std::string_view name,
                                                  engine::Object*& owner) const {
    using Kind = LayoutSelector::Kind;
    // The exact kind is sought through all linked tables first: when a menu item is wanted, one in
    // the base table wins over a control of the same name in this one.
    const LayoutSelector* found = findExactly(kind, name, owner);
    if (found || kind == Kind::call) return found;
    return findExactly(kind == Kind::menu ? Kind::control : Kind::menu, name, owner);
}

void LayoutBinding::fillGaps(std::string_view loaded, engine::Object* owner, engine::Node* root) const {
    // Only the table of the loaded file starts the filling. If no linked table names that file,
    // nothing happens.
    if (file != loaded) return also ? also->fillGaps(loaded, owner, root) : void();
    fillGaps(owner, root ? root : dynamic_cast<engine::Node*>(owner), root ? rootClass : "");
}

// An empty `rootName` means that the file couldn't be read. That is in the log
// already, so missing parts are not logged.
void LayoutBinding::fillGaps(engine::Object* owner, engine::Node* holder, std::string_view rootName) const {
    for (auto& member : members) {
        // A node outside the holder, such as one left from an earlier layout, counts as missing.
        if (member.need == LayoutMember::Need::optional || isWithin(member.bound(owner), holder)) continue;
        if (!rootName.empty() && member.need == LayoutMember::Need::always) {
            engine::logAssertion(
                std::string(rootName) + " lacks \"" + std::string(member.name) + "\", or has one of another kind",
                __FILE__, __LINE__);
        }
        bindStandIn(member, owner, holder);
    }
    for (auto& widget : widgets) widget.layout->fillGaps(widget.of(owner), holder, rootName);
    // A further file of the same owner is left out, since its nodes come when that file is read.
    if (also && relation == Also::inherited) also->fillGaps(owner, holder, rootName);
}

engine::ControlHandler LayoutOwner::handlerFor(engine::Object* target, std::string_view name,
                                               LayoutSelector::Kind kind) {
    if (target != dynamic_cast<engine::Object*>(this)) return {};
    engine::Object* owner = target;
    const LayoutSelector* found = layoutBinding().findSelector(kind, name, owner);
    if (!found) return {};
    // `owner` may be a widget by now, and `call` casts it to that class, so both have to come from
    // the same search.
    return {owner,
            [owner, call = found->call](engine::Node* sender, unsigned event) { call(owner, sender, event); }};
}

engine::MenuHandler LayoutOwner::onResolveMenuItemSelector(engine::Object* target, std::string_view name) {
    const auto press = handlerFor(target, name, LayoutSelector::Kind::menu);
    if (!press) return {};
    // A menu item passes no event, so the handler is given `touchUpInside`, as from a control
    // button.
    return [press](engine::Node* sender) { press(sender, engine::touchUpInside); };
}

engine::ControlHandler LayoutOwner::onResolveControlSelector(engine::Object* target, std::string_view name) {
    return handlerFor(target, name, LayoutSelector::Kind::control);
}

engine::CallFunction LayoutOwner::onResolveCallFuncSelector(engine::Object* target, std::string_view name) {
    const auto call = handlerFor(target, name, LayoutSelector::Kind::call);
    if (!call) return {};
    return [call](engine::Node* root) { call(root, 0); };
}

bool LayoutOwner::onAssignMemberVariable(engine::Object* target, std::string_view name, engine::Node* node) {
    if (target != dynamic_cast<engine::Object*>(this)) return false;
    engine::Object* owner = target;
    const auto* found = layoutBinding().findMember(name, owner);
    // A node of the wrong kind stays unbound, so `fillGaps` treats the member as missing.
    if (!found || !found->accepts(node)) return false;
    found->bind(owner, node);
    return true;
}
