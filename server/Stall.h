#pragma once

#include "protocol/Town.records.h"
#include "server/Answer.h"

namespace server {

// What a neighbour offers. Comes with every visit.
const PelkoProtocol::Stall& visitStall(Call& call, uint64_t owner);

}  // namespace server
