#include "Classes/framework/UIComponent/LayoutBinding.h"

namespace {

std::vector<const LayoutBinding*>& registry() {
    static auto& tables = *new std::vector<const LayoutBinding*>;
    return tables;
}

void bindStandIn(const LayoutMember& member, engine::Object* owner, engine::Node* holder) {
    engine::Node* part = member.standIn();
    if (!part || !holder) return;
    engine::Node* unseen = engine::Node::create();  // whatever the owner does with the part
    unseen->setVisible(false);
    unseen->addChild(part);
    holder->addChild(unseen);
    member.bind(owner, part);
}

}  // namespace

LayoutBinding::LayoutBinding(std::string_view rootClass, std::string_view file,
                             std::initializer_list<LayoutMember> members,
                             std::initializer_list<LayoutSelector> selectors, const LayoutBinding* also,
                             Also relation)
    : rootClass(rootClass), file(file), members(members), selectors(selectors), also(also), relation(relation) {
    registry().push_back(this);
}

const std::vector<const LayoutBinding*>& LayoutBinding::all() {
    return registry();
}

const LayoutMember* LayoutBinding::findMember(std::string_view name) const {
    for (auto& member : members) {
        if (member.name == name) return &member;
    }
    return also ? also->findMember(name) : nullptr;
}

const LayoutSelector* LayoutBinding::findSelector(LayoutSelector::Kind kind, std::string_view name) const {
    for (auto& selector : selectors) {
        if (selector.kind == kind && selector.name == name) return &selector;
    }
    return also ? also->findSelector(kind, name) : nullptr;
}

void LayoutBinding::fillGaps(std::string_view loaded, engine::Object* owner, engine::Node* root) const {
    if (file != loaded) return also ? also->fillGaps(loaded, owner, root) : void();
    for (const LayoutBinding* table = this; table; table = table->also) {
        for (auto& member : table->members) {
            if (member.optional || member.isBound(owner)) continue;
            if (root) {
                engine::logAssertion(std::string(rootClass) + " lacks \"" + std::string(member.name) +
                                         "\", or has one of another kind",
                                     __FILE__, __LINE__);
            }
            bindStandIn(member, owner, root ? root : dynamic_cast<engine::Node*>(owner));
        }
        if (table->relation == Also::otherFile) break;
    }
}

engine::MenuHandler LayoutOwner::onResolveMenuItemSelector(engine::Object* target, std::string_view name) {
    if (target != dynamic_cast<engine::Object*>(this)) return {};
    const auto* found = layoutBinding().findSelector(LayoutSelector::Kind::menu, name);
    return found ? found->menu(target) : engine::MenuHandler{};
}

engine::ControlHandler LayoutOwner::onResolveControlSelector(engine::Object* target, std::string_view name) {
    if (target != dynamic_cast<engine::Object*>(this)) return {};
    const auto* found = layoutBinding().findSelector(LayoutSelector::Kind::control, name);
    return found ? found->control(target) : engine::ControlHandler{};
}

engine::CallFunction LayoutOwner::onResolveCallFuncSelector(engine::Object* target, std::string_view name) {
    if (target != dynamic_cast<engine::Object*>(this)) return {};
    const auto* found = layoutBinding().findSelector(LayoutSelector::Kind::call, name);
    return found ? found->menu(target) : engine::CallFunction{};
}

bool LayoutOwner::onAssignMemberVariable(engine::Object* target, std::string_view name, engine::Node* node) {
    if (target != dynamic_cast<engine::Object*>(this)) return false;
    const auto* found = layoutBinding().findMember(name);
    if (!found || !found->accepts(node)) return false;
    found->bind(target, node);
    return true;
}
