#pragma once

#include "protocol/Ships.records.h"
#include "server/Answer.h"

namespace server {

// The berths of a town that the player visits, with his own ships there.
PelkoProtocol::MoorPosInfo visitBerths(Call& call, uint64_t uid);

}  // namespace server
