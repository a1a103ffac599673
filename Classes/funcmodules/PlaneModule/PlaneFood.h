#pragma once

#include "Classes/funcmodules/PlaneModule/HangarData.h"

// What another plane learns from this plane, or from one of these parts, and what that costs.
struct PlaneFood {
    int experience = 0, gold = 0;
};
PlaneFood planeFood(const PlaneData& eaten);
