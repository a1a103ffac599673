#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Node.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"

// Trees and flowers upon a ground picture, which is drawn three times as large: these are as sharp as the town's
// own. They stand behind the land and far below it, always at the same places, in the ground's own space.
class Woods : public engine::Node {
public:
    // `landLength`: how many tiles from the land's upper corner the sea begins. Nothing grows in `bare`, which
    // counts tiles from that corner, too.
    bool init(std::string_view picture, float landLength, engine::Rect bare);
    void draw() override;

private:
    void add(engine::Point foot, int column, int row, engine::Size size);

    engine::Ref<engine::Texture> picture_;
    std::vector<engine::Quad> quads_;
};
