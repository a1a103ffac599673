/*
 * Tells which picture the mansion has and how many tiles a building covers. Both functions read
 * the mansion's id and level from the player's city data: the first only when no skin applies, the
 * second only for a building of the mansion's class.
 */
#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Format.h"

using engine::Size;

namespace {

constexpr int highestPicturedLevel = 8;

}  // namespace

std::string PelkoUtil::GetMansionSpritePath(int level, int direction, int skin) {
    const UserData* user = player();
    if (skin == 0) skin = user->GetCurMansionID();
    // A skin makes the level irrelevant: direction 1 and skin 3 give building/510001_1_3.png at
    // any level.
    if (skin) return engine::formatText("building/510001_%d_%d.png", {direction, skin});
    const auto& mansion = DataManager::getInstance()->getCityData()->getMainBuildingInfo();
    const auto* row = config<BuildingConfigData>().getBuildingConfigByID(static_cast<int>(mansion.dwID));
    if (!row) return {};
    // Level 12 is shown as 8, the highest with a picture.
    const int shown = std::clamp(level ? level : mansion.wLevel, 1, highestPicturedLevel);
    return engine::formatText("building/%d_%d_%d.png", {row->dwResID, direction, shown});
}

Size PelkoUtil::GetMansionTileSizeByConfig(const tagBuilding_Client* building, int direction) {
    if (!building) return {};
    Size size{static_cast<float>(building->bWidth), static_cast<float>(building->bHeight)};
    if (building->bMainClass == BUILDING_MANSION) {
        const auto& mansion = DataManager::getInstance()->getCityData()->getMainBuildingInfo();
        const auto* upgrade =
            config<BuildingConfigData>().getBuildingUpgradeByKey(static_cast<int>(mansion.dwID), mansion.wLevel);
        if (!upgrade) return {};
        size = {static_cast<float>(upgrade->bWidth), static_cast<float>(upgrade->bHeight)};
    }
    // Odd directions swap the sides: 2 by 3 tiles become 3 by 2.
    return direction & 1 ? Size{size.height, size.width} : size;
}
