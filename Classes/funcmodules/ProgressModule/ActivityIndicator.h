/*
 * Declares a sprite batch around a single animated sprite, which by default is hidden while it
 * doesn't turn.
 */
#pragma once

#include "engine/draw/Sprite.h"

// A turning wheel, in the middle of the window unless it is placed.
class ActivityIndicator : public engine::SpriteBatch {
public:
    static ActivityIndicator* create() { return engine::make<ActivityIndicator>(); }
    bool init();

    void startAnimating();
    void stopAnimating();
    virtual bool getHidesWhenStopped() const { return hidesWhenStopped_; }
    virtual void setHidesWhenStopped(bool hides);

    void setPosition(engine::Point position) override;
    void setParent(engine::Node* parent) override;

private:
    void updateVisibility();

    // Kept after init, because each start builds a new animation from them.
    std::vector<engine::Ref<engine::SpriteFrame>> frames_;
    engine::Ref<engine::Sprite> spinner_;
    bool animating_ = false, hidesWhenStopped_ = true;
};
