#pragma once

#include "engine/core/Node.h"

namespace engine {

class Sprite;
class SpriteFrame;

// Shows a share of a layout's sprite, with that sprite's look and scale. It has a picture of its own, so it
// outlives the sprite.
class ProgressBar : public Node {
public:
    static ProgressBar* create(Sprite* source);  // null without a source
    // Puts the bar where the sprite is, or where `place` is if that is given, and hides the sprite.
    static ProgressBar* replace(Sprite* source, Node* place = nullptr);

    // (0, 0) with rate (1, 0) fills from the left, with (0, 1) from below upward.
    void setMidpoint(Point midpoint);
    void setChangeRate(Point rate);
    float percentage() const { return percentage_; }  // as set; beyond 0 and 100 it shows empty or full
    void setPercentage(float percentage);
    Sprite* sprite() const { return sprite_; }

private:
    void showShare();

    Ref<Sprite> sprite_;
    Ref<SpriteFrame> whole_;
    Point midpoint_, rate_{1, 0};
    float percentage_ = 0;
};

}  // namespace engine
