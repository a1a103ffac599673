#pragma once

#include "engine/ui/LayoutReader.h"

// The root of every layout's tree. It binds nothing itself and keeps the layout's timelines.
class LayoutUI : public engine::LayoutRoot, public engine::SelectorResolver, public engine::MemberBinder {
public:
    static engine::LayoutRoot* make() { return engine::make<LayoutUI>(); }

    // `completed` is called at the end, and also if the layout lacks the timeline.
    void run(std::string_view timeline, engine::Callback<> completed = {}) {
        if (timelines()) timelines()->run(timeline, std::move(completed));
    }
};

class LayoutBinding;

namespace LayoutUiUtil {

// Loads a layout for any owner: cells, badges, tips and views use it. The caller adds the root where it belongs.
// Null when the file can't be read.
LayoutUI* CreateLayoutSkin(std::string_view rootClass, std::string_view file, engine::Object* owner);
LayoutUI* CreateLayoutSkin(const LayoutBinding& binding, engine::Object* owner);

}  // namespace LayoutUiUtil
