#pragma once

#include <span>

#include "protocol/Ships.records.h"
#include "server/Answer.h"

namespace PelkoProtocol {
struct LoveAndBuildingAllInfo;
}

namespace server {

struct Person;

PelkoProtocol::Port portAt(Call& call, uint32_t portId);  // with the ship that lies there or has left from there
bool isPlaceKnown(Call& call, int placeId);               // on the sea map; 0 always is
std::span<const int32_t> knownPlaces(Call& call);
bool hasSailed(Call& call);  // whether he has ever sent a ship out

// For the town's data: how often the player may still sail with friends today.
void tellSailing(Call& call, PelkoProtocol::LoveAndBuildingAllInfo& town);
// One of another person's ships, numbered from 1.
PelkoProtocol::Ship shipOf(Call& call, const Person& owner, uint32_t number);
// The ports of another person's town. They tell whether a ship has a code, but not which.
PelkoProtocol::PortList portsOf(Call& call, const Person& owner);

}  // namespace server
