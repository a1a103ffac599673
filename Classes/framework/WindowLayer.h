#pragma once

#include <vector>

#include "Classes/framework/BaseLayer.h"

// What opens on it is seen once the pictures that it was made with are there: whole, and never one by one.
class WindowLayer : public BaseLayer {
public:
    static WindowLayer* create(int type) { return engine::make<WindowLayer>(type); }
    void visit(const engine::Transform& parentModelView) override;

private:
    struct Window {
        const engine::Node* node;
        unsigned pictures;  // that had been asked for when it was first to be drawn
    };
    std::vector<Window> windows_, before_;  // of this frame and the last one
};
