#include "Classes/framework/UIComponent/DeafSpot.h"

#include <climits>

#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"
#include "engine/device/Find.h"

void DeafSpot::after(const engine::Node& button) {
    auto* const spot = singleton<DeafSpot>();
    spot->place_ = button.toWorld().apply(engine::Rect({}, button.contentSize()));
    spot->lastTap_ = engine::Clock::steady();
    engine::TouchDispatcher::get().add(engine::Director::get().runningScene(), spot, INT_MIN + 1, true);
}

bool DeafSpot::touchBegan(engine::Touch* touch) {
    constexpr int64_t pause = 700;  // in ms; two taps on purpose are further apart
    const engine::Point point = touch->location();
    const int64_t now = engine::Clock::steady();
    if (now - lastTap_ >= pause || !place_.contains(point)) {
        engine::TouchDispatcher::get().remove(this);
        return false;
    }
    lastTap_ = now;
    return engine::findControl(point) || engine::findList(point);
}
