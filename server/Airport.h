#pragma once

#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "server/Airport.records.h"
#include "server/Answer.h"

namespace server {

// The player's planes and aprons.
PelkoProtocol::AirportState& airport(Call& call);
PelkoProtocol::Plane* planeWithIndex(Call& call, uint32_t index);  // null for none
void addPlane(Call& call, uint32_t planeId);
// For journeys: adds a plane that lacks a single point of experience for its highest level.
void addLearnedPlane(Call& call, uint32_t planeId);
void addPlaneParts(Call& call, uint32_t partId, int count);
void addPlaneDrawing(Call& call);  // of the first plane whose drawing the player lacks
// Tells of each plane that comes back from its tour, until none is on one.
void watchTours(Call& call);

int boardingsLeft(Call& call);
bool hasBoarded(Call& call, uint64_t town);  // whether the player has boarded a plane there today
// The aprons of a town that the player visits.
PelkoProtocol::ApronList visitAprons(Call& call, uint64_t owner);

}  // namespace server
