#pragma once

#include "data/Table.h"
#include "data/tables/Quests.records.h"
#include "protocol/Town.records.h"

// The layout of an area of the town: one that the player saved, or one from the shop.
struct TownCopyData {
    uint32_t shopIndex = 0;  // 0 for a saved one
    PelkoProtocol::PosInfo posInfo;
    std::vector<PelkoProtocol::BuildingCopy> buildings;
    uint8_t mapIndex = 0;  // the slot of a saved one
    uint8_t width = 0;     // tiles along y
    uint8_t length = 0;    // tiles along x
    int8_t vipLevel = 0;   // that opens the slot
};

// The layouts that the shop sells.
class TownCopyConfigData {
public:
    int Load();
    const tagDrawings_Client* GetTownCopyCfgByID(int id) const { return drawings_.find(id); }
    // Null when the layout has no buildings.
    const TownCopyData* GetTownCopyMapCfgByID(int id) const;

private:
    tables::Table<tagDrawings_Client> drawings_;
    std::map<int, TownCopyData> layouts_;
};
