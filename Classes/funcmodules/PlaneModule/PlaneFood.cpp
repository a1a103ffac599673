/*
 * Looks up what a plane or a single part is worth as material, the part by its id and the plane by
 * its level row; without a row both numbers are 0.
 */
#include "Classes/funcmodules/PlaneModule/PlaneFood.h"

#include "data/ConfigMgr.h"
#include "data/tables/PlaneConfigData.h"

PlaneFood planeFood(const PlaneData& eaten) {
    if (eaten.kind == PLANE_SELECT_PART) {
        const auto* part = config<PlaneConfigData>().getPartCfgByID(static_cast<int>(eaten.part.dwPlanePartID));
        return part ? PlaneFood{part->dwExp, part->dwGold} : PlaneFood{};
    }
    const auto* level = eaten.getLevelConfig();
    return level ? PlaneFood{level->dwMaterialExp, level->dwMaterialGold} : PlaneFood{};
}
