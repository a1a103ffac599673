#pragma once

#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "server/Airport.records.h"
#include "server/Answer.h"

namespace server {

// The player's planes and aprons.
PelkoProtocol::AirportState& airport(Call& call);
PelkoProtocol::Plane* planeWithIndex(Call& call, uint32_t index);  // null for none
void addPlane(Call& call, uint32_t planeId);
void addLearnedPlane(Call& call, uint32_t planeId);  // for journeys: it lacks one part of its highest level
void addPlaneParts(Call& call, uint32_t partId, int count);
void addPlaneDrawing(Call& call);  // the first one that he lacks

// 0, or the reason why not. A price of 0 says that there is nothing to buy.
uint16_t payDiamonds(Call& call, int price);

int boardingsLeft(Call& call);
bool hasBoarded(Call& call, uint64_t town);  // today
// The aprons of a town that the player visits.
PelkoProtocol::ApronList visitAprons(Call& call, uint64_t owner);

}  // namespace server
