#pragma once

#include <cstdint>

#include "data/tables/PlaneConfigData.h"

// What a plane earns while it stays on an apron: for its owner, and for the owner of the apron.
struct PlaneEarnings {
    int gold = 0, experience = 0, hearts = 0, silver = 0;
};
// All 0 when the tables lack the plane. The game passes its own, and so does the town server.
PlaneEarnings planeEarnings(int planeId, int level, int64_t seconds, const PlaneConfigData& planes);
// For the longest possible stay.
PlaneEarnings planeEarningsOfStay(int planeId, int level, const PlaneConfigData& planes);
