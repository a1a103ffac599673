#pragma once

#include "protocol/login/Login.records.h"
#include "server/People.h"

namespace server {

// How often the player may still help friends today, and how often he may buy one more time.
void tellHelp(Call& call, PelkoProtocol::CollectLoveRemainTimes& times);
// A friend helps in one of the player's workshops, which is done some minutes sooner then. Returns the kind of the
// workshop; 0 when none is at work. He was asked to help in one of the kind `wanted`, or just anywhere.
uint32_t friendHelps(Call& call, const Person& helper, uint32_t wanted = 0);
void forgetHelp(Call& call, int building);  // once the building's goods are taken, or it is gone
// The buildings in that town with which the player has helped today.
void tellHelped(Call& call, uint64_t town, PelkoProtocol::HelpList& helps);

}  // namespace server
