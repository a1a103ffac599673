#pragma once

#include "protocol/login/Login.records.h"
#include "server/Answer.h"

namespace server {

// How many hearts the player can still take from this neighbour's residents today.
int heartsLeftWith(Call& call, uint64_t neighbour);

// For the town's data: the hearts that wait with the residents by now, and how often the player may still take
// some today.
void tellHearts(Call& call, PelkoProtocol::LoveAndBuildingAllInfo& town);

}  // namespace server
