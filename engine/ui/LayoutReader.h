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

// What a layout asks its owner. Each function returns nothing when `target` isn't this owner, or when it doesn't
// know the name.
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

// The root of a layout's tree holds its timelines. The one that plays by itself starts when the tree first comes
// on stage.
class LayoutRoot : public Layer {
public:
    Timelines* timelines() const { return timelines_; }
    void setTimelines(Timelines* timelines) { timelines_ = timelines; }

private:
    Ref<Timelines> timelines_;
};

// Reads a layout file: XML with shared styles. See resources/UI/README.md for its words.
class LayoutReader {
public:
    // Null when the file is missing or broken, with one log line. `makeRoot` makes the root's node. A name without
    // extension finds the ".ccbi" file too.
    using MakeRoot = LayoutRoot* (*)();
    static LayoutRoot* load(std::string_view rootClass, std::string_view file, Object* owner, MakeRoot makeRoot);

    // What a file offers and what is wrong in it; for the layout check.
    struct Named {
        std::string name, kind;
    };
    struct Contents {
        std::string rootClass;
        std::vector<Named> members;          // the kind is the node's word in the file: "text", "button", ...
        std::vector<Named> selectors;        // "menu" or "control"
        std::vector<Named> calls;            // the timeline that makes the call
        std::vector<Named> letters;          // texts in bitmap fonts; the kind is the font
        std::vector<std::string> timelines;  // names
        std::vector<std::string> pictures, fonts;  // files
        std::vector<std::string> errors;
    };
    static Contents inspect(std::string_view file);
    static void forgetFiles();  // parsed files are kept; a changed one has to be read again
};

}  // namespace engine
