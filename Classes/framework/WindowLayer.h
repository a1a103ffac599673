#pragma once

#include <vector>

#include "Classes/framework/BaseLayer.h"

// The layer on which windows open. It draws a window only once all its pictures are loaded, so
// that they don't appear one by one.
class WindowLayer : public BaseLayer {
public:
    static WindowLayer* create(int type) { return engine::make<WindowLayer>(type); }
    void visit(const engine::Transform& parentModelView) override;

private:
    struct Window {
        const engine::Node* node;
        unsigned pictures;  // how many pictures had been asked for when the window was first to be drawn
    };
    std::vector<Window> windows_, before_;  // of this frame and the last one
};
