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

// How often the player may still sail with friends today. Comes with his town.
void tellSailing(Call& call, PelkoProtocol::LoveAndBuildingAllInfo& town);
// To others a code says only that there is one.
PelkoProtocol::PortList portsOf(Call& call, const Person& owner);

}  // namespace server
