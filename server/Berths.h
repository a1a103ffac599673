#pragma once

#include "protocol/Ships.records.h"
#include "server/Answer.h"

namespace server {

// The player visits a town: his own ships lie at its berths.
void visitBerths(Call& call, uint64_t uid, PelkoProtocol::MoorPosInfo& berths);

}  // namespace server
