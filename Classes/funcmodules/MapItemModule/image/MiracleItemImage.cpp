/*
 * Builds the path of a miracle's picture from direction and level, with a picture named by the
 * upgrade row going first.
 */
#include "Classes/funcmodules/MapItemModule/image/MiracleItemImage.h"

#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Format.h"

std::string MiracleItemImage::_getBuildingImage() {
    if (!mapItem()) return {};
    const int id = mapItem()->getImgID(), direction = mapItem()->getCurDir(), level = mapItem()->getCurLevel();
    if (level <= 1) return engine::formatText("building/%d_%d.png", {id, direction});
    const auto* upgrade = ::config<BuildingConfigData>().getBuildingUpgradeByKey(mapItem()->getID(), level);
    // With dwMansionRes 7002 and direction 1 the path is building/7002_1.png, without the level;
    // with 0 there, id, direction and level make the name.
    if (upgrade && upgrade->dwMansionRes) {
        return engine::formatText("building/%d_%d.png", {upgrade->dwMansionRes, direction});
    }
    return engine::formatText("building/%d_%d_%d.png", {id, direction, level});
}
