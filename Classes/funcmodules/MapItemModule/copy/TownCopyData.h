#pragma once

#include <vector>

#include "protocol/Town.records.h"

// One saved layout of a part of the town, or a layout from the shop.
struct TownCopyData {
    uint32_t shopIndex = 0;  // 0: saved by the player
    PelkoProtocol::PosInfo posInfo;
    std::vector<PelkoProtocol::BuildingCopy> buildings;  // none: the slot is empty
    uint8_t mapIndex = 0;                                // the slot
    uint8_t width = 0;                                   // tiles along y
    uint8_t length = 0;                                  // tiles along x
    int8_t vipLevel = 0;                                 // that opens the slot
};
