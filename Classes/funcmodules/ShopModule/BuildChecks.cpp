// Whether the player may have one more of a building.

#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"

// Expects a building that isn't null; canBuild checks that first.
ShopMgr::BuildLimit ShopMgr::getBuildLimit(const tagBuilding_Client* building) {
    const auto& buildings = config<BuildingConfigData>();
    const int level = player()->getCurLevel();
    if (level < building->bNeedLevel) return BUILD_LOCKED;
    const int most = buildings.getCurrentMaxNum(building->dwID, level);
    const auto next = buildings.getNextLevelMaxNum(building->dwID, level);
    // A maximum of 0 has two meanings. If a later level brings a number, the building is still
    // locked; if none does, it has no limit at all.
    if (!most) return next.bLevel || next.dwNum ? BUILD_LOCKED : BUILD_WITHOUT_LIMIT;
    const CityData* town = DataManager::getInstance()->getCityData();
    // Those in the bag count too: with a maximum of 3, two in town and one in the bag are already
    // at the limit.
    const int owned = town->getBuildingCountById(static_cast<uint32_t>(building->dwID)) +
                      BagMgr::GetInstance()->GetBagNumByBuildingID(building->dwID);
    return owned < most ? BUILD_BELOW_LIMIT : BUILD_AT_LIMIT;
}

bool ShopMgr::canBuildByGreen(const tagBuilding_Client* building) {
    const BuildingFacts facts = buildingFacts(building->dwID, 1);
    // With green 2 and extraGreen 6 the change is -4, so 4 points are enough and 3 are not. A
    // change of 0 or more passes whatever the player has.
    const int change = facts.green - facts.extraGreen;
    return change >= 0 || player()->getGreenPoint() + change >= 0;
}

bool ShopMgr::canBuildByBase(const tagBuilding_Client* building) {
    if (!building) return false;
    const UserData* user = player();
    // A cost of 0 or less asks for nothing. The mansion level is compared in the same way, though
    // it is a condition and not a price.
    const auto covers = [](int owned, int cost) { return cost <= 0 || owned >= cost; };
    return covers(user->getGoldCoin(), building->iGold) && canBuildByGreen(building) &&
           covers(user->getDiamond(), building->iDiamond) && covers(user->getHeartValue(), building->iHeart) &&
           covers(storage()->getMetarialNumByID(building->dwMaterialID), building->iMaterialNum) &&
           covers(DataManager::getInstance()->getCityData()->getMansionLevel(), building->dwNeedMansionLevel);
}

bool ShopMgr::canBuild(const tagBuilding_Client* building) {
    if (!building) return false;
    const BuildLimit limit = getBuildLimit(building);
    return (limit == BUILD_WITHOUT_LIMIT || limit == BUILD_BELOW_LIMIT) && canBuildByBase(building);
}
