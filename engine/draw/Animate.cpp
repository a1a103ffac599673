/*
 * Turns an animation into an action that changes a sprite's frames as time passes. The share of
 * the round that is over picks the frame, and `show` passes it on only when it differs from the
 * last one. `animate` wraps this round in as many repeats as the animation asks for.
 */
#include "engine/draw/Sprite.h"

namespace engine {
namespace {

// One round of an animation.
class Animate : public Action {
public:
    Animate(Animation* animation, float delay, Blend blend)
        : Action(delay * static_cast<float>(animation->frames().size())),
          animation_(animation),
          delay_(delay),
          blend_(blend) {}
    Action* clone() const override { return makeAction<Animate>(animation_, delay_, blend_); }

    // Forgetting the last frame makes each start set the sprite's picture anew, even if it is the
    // same one.
    void start(Node* node) override {
        Action::start(node);
        shown_ = nullptr;
    }
    void progress(float share) override {
        const auto& frames = animation_->frames();
        const bool over = share >= 1;
        // A step that falls on a picture's end may lie a little before it.
        const auto next = static_cast<size_t>(share * static_cast<float>(frames.size()) + 0.001f);
        // Of 4 frames, share 0.5 gives index 2; share 1 would give 4 and is held at 3.
        show(over && animation_->restores() ? frames.front() : frames[std::min(next, frames.size() - 1)]);
    }
    void stop() override {
        if (!stopped() && animation_->restores()) show(animation_->frames().front());
        Action::stop();
    }

private:
    void show(SpriteFrame* frame) {
        auto* sprite = dynamic_cast<Sprite*>(target());
        if (!sprite || frame == shown_) return;
        shown_ = frame;
        sprite->setFrame(frame);
        if (blend_) sprite->setBlend(blend_);
    }

    Ref<Animation> animation_;
    float delay_;
    Blend blend_;
    // Only compared, never dereferenced.
    SpriteFrame* shown_ = nullptr;
};

}  // namespace

Action* animate(Animation* animation, Blend blend) {
    if (!animation || animation->frames().empty()) return nullptr;
    Action* round = makeAction<Animate>(animation, animation->delayPerFrame(), blend);
    return animation->loops() == forEver ? repeatForever(round) : repeat(round, animation->loops());
}

}  // namespace engine
