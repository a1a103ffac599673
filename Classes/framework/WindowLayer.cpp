/*
 * Draws each child only once the pictures asked for up to its first turn have come.
 */
#include "Classes/framework/WindowLayer.h"

#include <algorithm>

#include "engine/draw/ComingPictures.h"

void WindowLayer::visit(const engine::Transform& parentModelView) {
    if (!visible()) return;
    setUpForDrawing(parentModelView);
    std::swap(windows_, before_);
    windows_.clear();
    for (const auto& node : children()) {
        const auto known = std::ranges::find(before_, node.get(), &Window::node);
        // A known window keeps its first count, so pictures asked for later don't hide it again.
        windows_.push_back(known != before_.end() ? *known : Window{node, engine::picturesAskedFor()});
        if (engine::havePicturesCome(windows_.back().pictures)) node->visit(modelView());
    }
}
