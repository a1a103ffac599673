/*
 * Animates an experience bar over several levels. `show` sets the ladder and the starting point,
 * and from then on the bar's state is just `gained_`, the experience on top of that point. `fill`
 * and `follow` set a goal, a timer calls `step` until it is reached, and `draw` turns each gain
 * into a level and a percentage. `finish` leaps to the goal and calls back, while `stop` only
 * halts.
 */
#include "Classes/funcmodules/CommUI/widgets/LevelBar.h"

#include <algorithm>

#include "engine/core/Events.h"

namespace {

constexpr const char* timer = "LevelBar";
constexpr const char* touchAnywhere = "touchWindow";

}  // namespace

LevelBar* LevelBar::replace(engine::Sprite* source, engine::Node* place) {
    engine::ProgressBar* bar = engine::ProgressBar::replace(source, place);
    if (!bar) return nullptr;
    auto* levels = engine::make<LevelBar>();
    levels->bar_ = bar;
    bar->addChild(levels);  // so it lives, pauses and ends with it
    return levels;
}

void LevelBar::show(LevelLadder ladder, LevelPoint at) {
    stop();
    ladder_ = std::move(ladder);
    base_ = at;
    draw(0);
}

void LevelBar::fill(int64_t gain, Pace pace, engine::Callback<> ended) {
    start(gain, pace);
    // Has to follow `start`, whose call of `stop` clears the callback.
    ended_ = std::move(ended);
    EventDispacher::getInstance()->addEvent(this, &LevelBar::touched, touchAnywhere);
}

void LevelBar::follow(int64_t gain) {
    // Starting anew for the same goal would set the step count back each time and hold the bar up.
    if (gain != goal_ || !isMoving_) start(gain, steady);
}

void LevelBar::start(int64_t gain, Pace pace) {
    stop();
    goal_ = gain;
    pace_ = pace;
    from_ = gained_;
    steps_ = 0;
    isMoving_ = true;
    schedule(
        timer, [this](float) { step(); }, pace.interval);
}

void LevelBar::stop() {
    isMoving_ = false;
    ended_ = nullptr;
    unschedule(timer);
    EventDispacher::getInstance()->removeEvent(this, touchAnywhere);
}

void LevelBar::onExit() {
    Node::onExit();
    stop();
}

// Each step moves the bar by the same share of the level that it is in, and stops at that level's border.
void LevelBar::step() {
    const bool rises = goal_ > gained_;
    int64_t gained = gained_;
    LevelPoint at = rises ? ladder_.after(base_, gained_).value_or(LevelPoint{ladder_.top(), 0}) : shown();
    if (!rises && at.level == ladder_.top() && at.level > base_.level) {
        // In a preview the last level shows as full, so the way down begins at the end of the level before it.
        at = {at.level - 1, ladder_.need(at.level - 1)};
        // A gain beyond the top is cut here, so that the bar falls at once instead of first
        // working off a surplus that it doesn't show.
        from_ = gained = std::min(gained, ladder_.toTop(base_));
    }
    const int64_t needed = ladder_.need(at.level);
    if (needed <= 0 || goal_ == gained_) return finish();

    // Multiplied before dividing, so small levels lose nothing: with 10 needed and 25 steps, step
    // 2 gives 0, step 3 gives 1 and step 25 the full 10.
    const int64_t way = needed * ++steps_ / pace_.steps;
    // The gain at which this level ends: with 50 of 200 gathered and nothing gained yet, it is 150
    // on the way up.
    const int64_t border = rises ? gained + needed - at.experience : gained - at.experience;
    const int64_t next = rises ? std::min({from_ + way, border, goal_}) : std::max({from_ - way, border, goal_});
    if (next == border) {
        from_ = border;
        steps_ = 0;
    }
    draw(next);
    if (next == goal_) finish();
}

// With 100 needed at level 3, a gain of 100 from its beginning still reads as level 3, full; but
// if level 4 is the top, it reads as level 4 with 0.
LevelPoint LevelBar::shown() const {
    LevelPoint at{base_.level, base_.experience + gained_};
    while (at.level < ladder_.top()) {
        const int64_t needed = ladder_.need(at.level);
        const bool isLast = at.level + 1 == ladder_.top();
        if (needed < 0 || at.experience < needed || (at.experience == needed && !isLast)) break;
        at.experience -= needed;
        ++at.level;
    }
    return at;
}

void LevelBar::draw(int64_t gained) {
    gained_ = gained;
    const LevelPoint at = shown();
    const int64_t needed = ladder_.need(at.level);
    const bool isTop = at.level >= ladder_.top() && ladder_.top() > 0;
    if (bar_) {
        bar_->setPercentage(needed > 0 ? static_cast<float>(at.experience) * 100 / static_cast<float>(needed)
                                       : isTop * percentAtTop_);
    }
    step_(at);
}

void LevelBar::finish() {
    // Copied because `stop` clears it, and called last, so that the callback may start another
    // filling.
    const engine::Callback<> ended = ended_;
    stop();
    if (gained_ != goal_) draw(goal_);
    ended();
}
