/*
 * Supplies what the layout tests share: an owner that accepts every name and logs what happens,
 * the collection of tables that apply to a binding, and a fixture that turns a text into a layout
 * on stage. A test writes its layout, shows it, and then reads the probe for bound nodes and for
 * the calls, presses and properties it has received.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/device/Files.h"
#include "engine/ui/LayoutReader.h"
#include "tests/support/HeadlessGame.h"

// An owner that binds whatever it is offered and writes down what its layout does.
struct LayoutOwnerProbe : engine::Object, engine::SelectorResolver, engine::MemberBinder {
    // In the order of binding, and a name may occur more than once. The weak references leave the
    // nodes to their tree.
    std::vector<std::pair<std::string, engine::Weak<engine::Node>>> members;
    std::vector<std::string> heard;
    std::function<void(const std::string& call)> onCall;

    // Returns the first node bound to the name, or null if there is none.
    engine::Node* member(std::string_view name) const {
        for (auto& [known, node] : members) {
            if (known == name) return node;
        }
        return nullptr;
    }

    engine::MenuHandler onResolveMenuItemSelector(Object*, std::string_view name) override {
        // The handler keeps a bare pointer to the probe, which must therefore outlive any press,
        // and its own copy of the name, since the view may end with the loading.
        return [this, said = "menu " + std::string(name)](engine::Node*) { heard.push_back(said); };
    }
    engine::ControlHandler onResolveControlSelector(Object*, std::string_view name) override {
        return [this, said = "control " + std::string(name)](engine::Node*, unsigned event) {
            heard.push_back(said + " " + std::to_string(event));
        };
    }
    engine::CallFunction onResolveCallFuncSelector(Object*, std::string_view name) override {
        return [this, said = std::string(name)](engine::Node*) {
            heard.push_back(said);
            // Runs after the call has been logged, so the hook finds it at the end of heard.
            if (onCall) onCall(said);
        };
    }
    bool onAssignMemberVariable(Object*, std::string_view name, engine::Node* node) override {
        members.emplace_back(name, node);
        return true;
    }
    bool onAssignCustomProperty(Object*, std::string_view name, std::string_view value, engine::Node*) override {
        heard.push_back(std::string(name) + "=" + std::string(value));
        return true;
    }
};

// All that is asked for a file: its class's table, the base's, and those of its widgets.
inline std::vector<const LayoutBinding*> tablesOf(const LayoutBinding& binding) {
    std::vector<const LayoutBinding*> tables;
    for (const LayoutBinding* table = &binding; table; table = table->also) {
        tables.push_back(table);
        for (auto& widget : table->widgets) {
            // Widgets may have bases and widgets of their own. A table that is reached by two ways
            // is listed twice.
            const auto more = tablesOf(*widget.layout);
            tables.insert(tables.end(), more.begin(), more.end());
        }
        // Here the next table describes another file, so its wishes don't apply to this one.
        if (table->relation == LayoutBinding::Also::otherFile) break;
    }
    return tables;
}

// Tests write their layouts as text.
class LayoutFixture : public HeadlessGame {
protected:
    std::string file(std::string_view text, std::string_view name = "test.ccbi") {
        // Tests reuse the same file name, so an earlier text must be forgotten before the new one
        // is written.
        engine::LayoutReader::forgetFiles();
        engine::Files::get().write(folder + std::string(name), text);
        return folder + std::string(name);
    }
    // The root is on stage at once.
    engine::LayoutRoot* show(std::string_view text) {
        root = engine::LayoutReader::load("test", file(text), owner,
                                          [] { return engine::make<engine::LayoutRoot>(); });
        // A layout that fails to load gives a null root, which is returned without touching the
        // scene.
        if (root) scene->addChild(root);
        return root;
    }

    // Shared by all layouts that a test shows, so its nodes and log entries add up over several
    // calls of show.
    engine::Ref<LayoutOwnerProbe> owner = new LayoutOwnerProbe;
    engine::Weak<engine::LayoutRoot> root;
};
