#pragma once

#include "protocol/login/Login.records.h"
#include "server/Answer.h"

namespace server {

// How many hearts the player can still take from this neighbour's residents today.
int heartsLeftWith(Call& call, uint64_t neighbour);

// What has gathered over the residents' heads by now, and how many times are left today.
void tellHearts(Call& call, PelkoProtocol::LoveAndBuildingAllInfo& town);

}  // namespace server
