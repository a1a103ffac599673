/*
 * Swallows presses that begin in a guarded rectangle until its time is up. One singleton holds the
 * place, the end and the flags, so a new guard replaces the one before. The static functions set
 * it up through `guard`, and `touchBegan` judges the touches and ends it.
 */
#include "Classes/framework/UIComponent/DeafSpot.h"

#include <climits>

#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"
#include "engine/device/Find.h"
#include "engine/device/Input.h"

namespace {

constexpr int64_t fingersPause = 700;  // in ms

}  // namespace

void DeafSpot::after(const engine::Node& button) {
    guard(button.toWorld().apply(engine::Rect({}, button.contentSize())), engine::Clock::steady() + fingersPause,
          true);
}

void DeafSpot::underFinger(float slip) {
    const auto& [tap, time] = engine::lastLanding();
    const int64_t now = engine::Clock::steady();
    const auto* const spot = singleton<DeafSpot>();
    // A landing inside a place that is still guarded leaves that guard as it is, with its own end
    // and flags.
    const bool isGuarded = now < spot->end_ && spot->place_.contains(tap);
    if (isGuarded || now >= time + engine::doubleTap) return;
    guard({tap.x - slip, tap.y - slip, 2 * slip, 2 * slip}, time + engine::doubleTap, false);
}

void DeafSpot::underNews(engine::Node* window) {
    underFinger();
    auto* const spot = singleton<DeafSpot>();
    spot->news_ = window;
    spot->newsReact_ = engine::lastLanding().time + engine::doubleTap;
}

void DeafSpot::allUnderFinger() {
    underFinger();
    // Comes after `underFinger`, because `guard` resets this flag.
    singleton<DeafSpot>()->swallowsAll_ = true;
}

void DeafSpot::guard(engine::Rect place, int64_t end, bool waitsForPause) {
    auto* const spot = singleton<DeafSpot>();
    spot->place_ = place;
    spot->end_ = end;
    spot->waitsForPause_ = waitsForPause;
    spot->swallowsAll_ = false;
    engine::TouchDispatcher::get().add(engine::Director::get().runningScene(), spot, INT_MIN + 1, true);
}

bool DeafSpot::touchBegan(engine::Touch* touch) {
    const engine::Point point = touch->location();
    const int64_t now = engine::Clock::steady();
    if (now >= end_ || !place_.contains(point)) {
        end_ = 0;
        engine::TouchDispatcher::get().remove(this);
        return false;
    }
    // Each tap in the place starts the pause again: one at 5000 ms moves the end to 5700.
    if (waitsForPause_) end_ = now + fingersPause;
    const engine::Node* const control = engine::findControl(point);
    // Controls of the news window get the touch once `newsReact_` is reached, even if the place is
    // still guarded.
    if (control && news_ && news_->isAncestorOf(control)) return now < newsReact_;
    return swallowsAll_ || control || engine::findList(point);
}
