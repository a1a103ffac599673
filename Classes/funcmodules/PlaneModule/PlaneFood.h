#pragma once

#include "Classes/funcmodules/PlaneModule/HangarData.h"

// The experience that another plane gains by using up this plane, or one of these parts, and the gold that it
// costs.
struct PlaneFood {
    int experience = 0, gold = 0;
};
PlaneFood planeFood(const PlaneData& eaten);
