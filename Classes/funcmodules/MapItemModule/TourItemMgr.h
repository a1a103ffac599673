#pragma once

#include "engine/core/Object.h"

// The tours' buildings around the terminal, which is the dancing stage's other half.
class TourItemMgr : public engine::Object {
public:
    static TourItemMgr* getInstance();

    void updateTourItems();  // anew, and the terminal's floor with them
};
