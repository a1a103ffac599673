#include "server/Today.h"

#include <algorithm>
#include <span>

#include "engine/device/Clock.h"
#include "server/Attributes.h"
#include "server/HelpRequests.h"
#include "server/Mail.h"
#include "server/Tables.h"

using PelkoProtocol::DailyCount;

namespace server {

int64_t onTheWall(uint32_t now) {
    std::tm time{};
    return now + (engine::Clock::local(now, time) ? time.tm_gmtoff : 0);
}

Today::Today(Call& call) : counts_(call.player.state<PelkoProtocol::DailyCounts>()) {
    if (counts_.dwDay == dayOf(call)) return;
    const auto left = helpRewardsLeft(*this);
    counts_ = {.dwDay = dayOf(call)};
    sendLeftBehind(call, left);
}

int Today::times(Daily kind) const {
    const std::span known(counts_.astCount, counts_.bNumber);
    const auto found = std::ranges::find(known, static_cast<uint8_t>(kind), &DailyCount::bKind);
    return found == known.end() ? 0 : found->wTimes;
}

int Today::left(Daily kind, dailyLimits::Free limit) const {
    return left(kind, tables().limits.getFreeTimesLimitByType(limit));
}

void Today::count(Daily kind, int times) {
    const std::span known(counts_.astCount, counts_.bNumber);
    const auto found = std::ranges::find(known, static_cast<uint8_t>(kind), &DailyCount::bKind);
    if (found != known.end()) {
        found->wTimes = static_cast<uint16_t>(found->wTimes + times);
    } else if (counts_.bNumber < std::size(counts_.astCount)) {
        counts_.astCount[counts_.bNumber++] = {.bKind = static_cast<uint8_t>(kind),
                                               .wTimes = static_cast<uint16_t>(times)};
    }
}

// Each login begins a wait of its own, and the waits of earlier logins go on. The first one that ends on the new
// day calls `happens`; the others see that it was called, and end.
void atMidnight(Call& call, Daily once, void (*happens)(Call&)) {
    const uint32_t day = dayOf(call);
    call.later(static_cast<int>(secondsADay - call.now % secondsADay), [=](Call& then) {
        if (dayOf(then) != day) {  // it still can be the same day when waits are shortened
            if (Today(then).times(once)) return;
            Today(then).count(once);
            happens(then);
        }
        atMidnight(then, once, happens);
    });
}

uint16_t sellOneMore(Call& call, int limit, Daily bought) {
    Today today(call);
    const int price = tables().limits.getCostByTypeAndTimes(limit, today.times(bought));
    if (price <= 0) return PelkoProtocol::noMoreToday;
    if (const uint16_t result = pay(call, diamonds, price)) return result;
    today.count(bought);
    return 0;
}

}  // namespace server
