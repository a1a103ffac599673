#pragma once

#include "protocol/login/Login.records.h"
#include "server/Answer.h"

namespace server {

// How often the player may still help friends today, and buy more of it.
void tellHelp(Call& call, PelkoProtocol::CollectLoveRemainTimes& times);

}  // namespace server
