#pragma once

#include "protocol/Town.records.h"
#include "server/Answer.h"

namespace server {

// The stall of the town that the player visits.
const PelkoProtocol::Stall& visitStall(Call& call, uint64_t owner);

}  // namespace server
