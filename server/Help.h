#pragma once

#include "protocol/login/Login.records.h"
#include "server/People.h"

namespace server {

// How often the player may still help friends today, and buy more of it.
void tellHelp(Call& call, PelkoProtocol::CollectLoveRemainTimes& times);
// A friend helps in one of the player's workshops and tells which kind it is; 0 when none is at work. It is done
// some minutes sooner then.
uint32_t friendHelps(Call& call, const Person& helper);
void forgetHelp(Call& call, int building);  // whose goods are taken
// What the player has done there today, for visitors of that town.
void tellHelped(Call& call, uint64_t town, PelkoProtocol::HelpList& helps);

}  // namespace server
