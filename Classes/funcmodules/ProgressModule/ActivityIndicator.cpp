/*
 * Plays a looping frame animation on one sprite inside a sprite batch. Two flags decide whether
 * the sprite is seen: it shows while it turns, and at rest only if it isn't to hide then. Whatever
 * changes a flag calls updateVisibility afterwards.
 */
#include "Classes/funcmodules/ProgressModule/ActivityIndicator.h"

#include "engine/core/Director.h"
#include "engine/core/Format.h"

using namespace engine;

namespace {

// 20 frames of 0.1 seconds each: a full turn takes 2 seconds.
constexpr int frameCount = 20;
constexpr float frameTime = 0.1f;

}  // namespace

bool ActivityIndicator::init() {
    FrameCache::get().addSheet("ani/ccactivityindicator.plist");
    if (!SpriteBatch::init(TextureCache::get().add("ani/ccactivityindicator.png"), 1)) return false;
    for (int i = 1; i <= frameCount; ++i) {
        // The names run from 0001 to 0020. A frame that isn't in the sheet is left out, which
        // makes the turn shorter.
        if (auto* frame = FrameCache::get().frame(formatText("ccactivityindicator_00%02d", {i}))) {
            frames_.push_back(frame);
        }
    }
    spinner_ = Sprite::create();
    if (!frames_.empty()) spinner_->setFrame(frames_.front());
    const Size window = Director::get().winSize();
    spinner_->setPosition({window.width / 2, window.height / 2});
    addChild(spinner_);
    updateVisibility();
    return true;
}

void ActivityIndicator::startAnimating() {
    // A second start would put another endless action on the same sprite.
    if (animating_) return;
    animating_ = true;
    updateVisibility();
    Animation* turn = Animation::create(frames_, frameTime);
    turn->setLoops(forEver);
    spinner_->runAction(animate(turn));
}

void ActivityIndicator::stopAnimating() {
    if (!animating_) return;
    animating_ = false;
    // The animation loops for ever, so it ends only by being stopped here.
    spinner_->stopAllActions();
    updateVisibility();
}

void ActivityIndicator::setHidesWhenStopped(bool hides) {
    hidesWhenStopped_ = hides;
    updateVisibility();
}

void ActivityIndicator::setPosition(Point position) {
    // Moves the sprite and leaves the batch where it is, so the position replaces the centre
    // chosen in init.
    spinner_->setPosition(position);
}

void ActivityIndicator::setParent(Node* parent) {
    SpriteBatch::setParent(parent);
    updateVisibility();
}

void ActivityIndicator::updateVisibility() {
    // The sprite is missing until init has made it, and the callers can run before that.
    if (spinner_) spinner_->setVisible(animating_ || !hidesWhenStopped_);
}
