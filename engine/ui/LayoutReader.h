#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Layer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Timelines.h"

namespace engine {

using MenuHandler = Callback<Node*>;
using CallFunction = Callback<Node*>;

// What a layout asks its owner. Each answers only for `target` being itself, and "none" for what it does not know.
class SelectorResolver {
public:
    virtual ~SelectorResolver() = default;
    virtual MenuHandler onResolveMenuItemSelector(Object* /*target*/, std::string_view /*name*/) { return {}; }
    virtual ControlHandler onResolveControlSelector(Object* /*target*/, std::string_view /*name*/) { return {}; }
    virtual CallFunction onResolveCallFuncSelector(Object* /*target*/, std::string_view /*name*/) { return {}; }
};
class MemberBinder {
public:
    virtual ~MemberBinder() = default;
    virtual bool onAssignMemberVariable(Object* /*target*/, std::string_view /*name*/, Node* /*node*/) {
        return false;
    }
    // A text or whole number that the layout gives a node beyond its usual attributes.
    virtual bool onAssignCustomProperty(Object* /*target*/, std::string_view /*name*/, std::string_view /*value*/,
                                        Node* /*node*/) {
        return false;
    }
};

// The root of a layout's tree holds its timelines.
class LayoutRoot : public Layer {
public:
    Timelines* timelines() const { return timelines_; }
    void setTimelines(Timelines* timelines) { timelines_ = timelines; }
    void onEnter() override;  // starts the auto-play timeline

private:
    Ref<Timelines> timelines_;
};

// Reads a layout file: XML with shared styles. See resources/UI/README for its words.
class LayoutReader {
public:
    // Null when the file is missing or broken, with one log line. `makeRoot` makes the root's node.
    using MakeRoot = LayoutRoot* (*)();
    static LayoutRoot* load(std::string_view rootClass, std::string_view file, Object* owner, MakeRoot makeRoot);

    // What is wrong in a file, and what it offers; for the layout check.
    struct Named {
        std::string name, kind;  // "label", "font", "sprite", "nine", "button", ...
    };
    struct Contents {
        std::string rootClass;
        std::vector<Named> members, selectors, calls;  // a selector's kind is "menu" or "control"
        std::vector<std::string> timelines, errors;
        std::vector<std::string> pictures;
    };
    static Contents inspect(std::string_view file);
    static void forgetFiles();  // parsed files are kept; a changed one has to be read again
};

}  // namespace engine
