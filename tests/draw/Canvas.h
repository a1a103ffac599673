#pragma once

#include <array>

#include "engine/draw/Clip.h"
#include "engine/draw/Texture.h"
#include "tests/support/HeadlessGame.h"

using Pixel = std::array<int, 4>;  // premultiplied

constexpr Pixel none{0, 0, 0, 0}, red{255, 0, 0, 255}, green{0, 255, 0, 255}, blue{0, 0, 255, 255};

engine::Image solid(int width, int height, Pixel colour);

// A picture to draw on, with a real GL context.
class Canvas : public HeadlessGame {
protected:
    Canvas();

    // What `root` looks like on clear ground.
    void draw(engine::Node* root);
    // From the lower left corner, as nodes are placed.
    Pixel at(int x, int y) const;
    // Adds a sprite of one colour to `root`, its lower left corner at the place.
    engine::Node* addBox(engine::Rect place, Pixel colour, engine::Node* parent = nullptr);

    engine::Ref<engine::Node> root;
    engine::Image picture;
};

// Blending rounds.
void expectNear(Pixel seen, Pixel wanted, int line);
