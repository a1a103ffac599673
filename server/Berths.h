#pragma once

#include "protocol/Ships.records.h"
#include "server/Answer.h"

namespace server {

// Called when the player visits a town: puts his own ships that lie there into `berths`.
void visitBerths(Call& call, uint64_t uid, PelkoProtocol::MoorPosInfo& berths);

}  // namespace server
