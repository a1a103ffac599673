#pragma once

#include "engine/ui/ProgressBar.h"
#include "rules/LevelLadder.h"

// An experience bar that fills level by level.
//     bar_ = LevelBar::replace(expBar, expBarHolder);
//     bar_->show(LevelLadder::of(ship.dwShipID), {ship.wShipLevel, ship.dwShipExp});
//     bar_->fill(gain, LevelBar::steady, {this, &VehicleUpgradeDialog::hasGrown});
// It is destroyed with the layout's tree; what it was about to call then isn't called.
class LevelBar : public engine::Node {
public:
    struct Pace {
        int steps;       // that fill a whole level
        float interval;  // in seconds; 0: a step a frame
    };
    static constexpr Pace steady{25, 0}, quick{10, 0.03f};

    // Puts a bar in the place of a layout's sprite, or at the node `place`; returns null without the sprite.
    static LevelBar* replace(engine::Sprite* source, engine::Node* place = nullptr);

    void show(LevelLadder ladder, LevelPoint at);
    // Shows a gain on top of that; a touch anywhere leaps to its end.
    void fill(int64_t gain, Pace pace, engine::Callback<> ended);
    // Moves to a gain that the player is still choosing, up or down. A touch doesn't cut this short.
    void follow(int64_t gain);
    bool isMoving() const { return isMoving_; }
    void stop();  // the bar stays where it is, and nothing is called

    // `step` is called at each step, with what the bar then shows. A full bar still counts as the level that it
    // fills, except at the last level.
    void onStep(engine::Callback<LevelPoint> step) { step_ = std::move(step); }
    // At the top level nothing is left to gather. A bar is full there, unless this is called.
    void emptyAtTop() { percentAtTop_ = 0; }
    LevelPoint shown() const;
    int64_t gained() const { return gained_; }

    void onExit() override;

private:
    void start(int64_t gain, Pace pace);
    void step();
    using Node::draw;
    void draw(int64_t gained);
    void finish();
    void touched(engine::Object*) { finish(); }

    engine::Weak<engine::ProgressBar> bar_;
    LevelLadder ladder_;
    LevelPoint base_;
    int64_t gained_ = 0, goal_ = 0;
    int64_t from_ = 0;  // where the steps in this level began
    int steps_ = 0;
    Pace pace_ = steady;
    float percentAtTop_ = 100;
    bool isMoving_ = false;
    engine::Callback<> ended_;
    engine::Callback<LevelPoint> step_;
};
