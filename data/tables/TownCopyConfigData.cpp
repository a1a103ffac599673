/*
 * Joins the drawings with their buildings into ready layouts, copying what is needed so that the
 * table of buildings can be local to Load.
 */
#include "data/tables/TownCopyConfigData.h"

int TownCopyConfigData::Load() {
    tables::Table<tagDrawingsMap_Client> buildings;
    if (tables::load(drawings_, buildings)) return -1;
    layouts_.clear();
    for (const auto& building : buildings.inFileOrder()) {
        const tagDrawings_Client* drawing = GetTownCopyCfgByID(building.iDrawingID);
        // Buildings of an unknown drawing are skipped.
        if (!drawing) continue;
        // The first building creates the layout; later ones set the same sizes again and append
        // themselves.
        TownCopyData& layout = layouts_[drawing->iID];
        layout.shopIndex = drawing->iID;
        layout.width = drawing->bSizeY;
        layout.length = drawing->bSizeX;
        auto& copy = layout.buildings.emplace_back();
        copy.dwID = building.iBuildingID;
        copy.stPosInfo.wXPos = building.bX;
        copy.stPosInfo.wYPos = building.bY;
        copy.stPosInfo.bDirect = building.bDirection;
    }
    return 0;
}

const TownCopyData* TownCopyConfigData::GetTownCopyMapCfgByID(int id) const {
    const auto found = layouts_.find(id);
    return found == layouts_.end() ? nullptr : &found->second;
}
