#pragma once

#include "Classes/funcmodules/PlaneModule/HangarData.h"

// Rows of the hangar's windows.

// A plane that may be used up to raise another one's grade.
struct PlaneQualityData {
    PelkoProtocol::Plane plane;
    bool isSelected = false;
    int neededLevel = 0;
    bool isReady() const { return plane.wLevel >= neededLevel; }
};

// A model that a plane may turn into.
struct PlaneChangeData {
    PelkoProtocol::Plane plane;
    int model = 0;
    bool isSelected = false;
};

// A model, and whether the player still looks for its drawing.
struct PlaneDrawingData {
    int model = 0;
    bool isLocked = false;
    int neededVip = 0;
};

// What a plane learns from: another plane, or a number of parts. None when the count is 0.
struct PlaneMaterial {
    PLANE_SELECT_TYPE kind = PLANE_SELECT_PLANE;
    int itemId = 0;
    int planeIndex = 0;  // 0 for parts
    int count = 0;
};
