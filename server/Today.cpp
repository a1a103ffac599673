#include "server/Today.h"

#include <algorithm>
#include <span>

using PelkoProtocol::DailyCount;

namespace server {

Today::Today(Call& call) : counts_(call.player.state<PelkoProtocol::DailyCounts>()) {
    if (isNewDay(call, counts_.dwDay)) counts_.bNumber = 0;
}

int Today::times(Daily kind) const {
    const std::span known(counts_.astCount, counts_.bNumber);
    const auto found = std::ranges::find(known, static_cast<uint8_t>(kind), &DailyCount::bKind);
    return found == known.end() ? 0 : found->wTimes;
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

}  // namespace server
