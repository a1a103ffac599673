#pragma once

#include <span>

#include "Classes/funcmodules/PlaneModule/Tours.records.h"
#include "server/Answer.h"

namespace server {

// Brings the planes that are on tour up to date. Returns in how many seconds the next one is back; 0 for none.
int updatePlanesOnTour(Call& call);
std::span<const PelkoProtocol::PointInfo> openedTourPlaces(Call& call);
void addTerminalLook(Call& call, uint32_t look);
// The tours of a town that the player visits.
PelkoProtocol::AirFlightList visitTours(Call& call, uint64_t owner);

}  // namespace server
