#pragma once

#include "server/Answer.h"
#include "server/Beside.records.h"

namespace server {

// What the player has had built beside his land.
PelkoProtocol::BesideState& besideTown(Call& call);
inline uint32_t secondsUntil(uint32_t time, uint32_t now) {
    return time > now ? time - now : 0;
}

}  // namespace server
