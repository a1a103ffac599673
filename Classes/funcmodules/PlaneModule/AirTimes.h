#pragma once

#include <functional>

#include "Classes/framework/util/Price.h"
#include "data/DailyLimits.h"

// What the airport allows a few times a day. The player can buy more times.
namespace AirTimes {

enum Kind {
    landings = dailyLimits::landings,  // at friends' airports
    loads = dailyLimits::loads,        // on friends' tours
    flights = dailyLimits::flights,
};

int left(Kind kind);
Price priceOfNext(Kind kind);  // 0 when no more can be bought
// Asks the player, and then buys one more. `then` is called after the purchase.
void buy(Kind kind, std::function<void()> then = {});

}  // namespace AirTimes
