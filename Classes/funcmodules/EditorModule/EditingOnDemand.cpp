// The journeys' words "place", "layout" and "layouts". `do place ID` takes a new building in hand as the shop
// does, and `do layout ID` one of the shop's layouts; `do layouts` opens the saved ones, whatever the player's
// level.

#include <cstdlib>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/device/Journey.h"

using engine::Journey;

namespace {

int number(const std::vector<std::string>& arguments) {
    return arguments.empty() ? 0 : std::atoi(arguments[0].c_str());
}

// What a building does as soon as it stands.
int firstState(int mainClass) {
    constexpr int justBuilt = 11;
    switch (mainClass) {
        case BUILDING_PRODUCTION:
            return justBuilt;
        case BUILDING_FARMLAND:
            return PelkoProtocol::STATE_FIELD_EMPTY;
        case BUILDING_FRUIT_TREE:
            return PelkoProtocol::STATE_TREE_DRY;
        default:
            return PelkoProtocol::STATE_WANTS_SUPPLY;
    }
}

bool place(const std::vector<std::string>& arguments, std::string& whyNot) {
    const tagBuilding_Client* building = config<BuildingConfigData>().getBuildingConfigByID(number(arguments));
    if (!building) {
        whyNot = "there is no such building";
        return false;
    }
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_PLACE_FROM_SHOP);
    LayerManager::getInstance()->setOperationStatus(OPERATION_PLACE_FROM_SHOP);
    MapItemMgr* items = MapItemMgr::getInstance();
    MapItem* item = items->addItemInWinCenter(building->dwID, 0, firstState(building->bMainClass), 0, 0, 1);
    if (!item) return items->getChosenCrop() == building->dwID;  // a crop is sown by taps on fields
    LayerManager::getInstance()->getTownSceneLayer()->setSelectedItem(item->getItemImage());
    items->checkSelectedItemLayout(item);
    return true;
}

bool layout(const std::vector<std::string>& arguments, std::string&) {
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_PLACE);
    TownCopyMgr::GetInstance()->createPlaceItem(0, static_cast<uint32_t>(number(arguments)));
    return true;
}

bool layouts(const std::vector<std::string>&, std::string&) {
    TownCopyMgr::GetInstance()->ShowTownCopyDialog(true);
    return true;
}

[[maybe_unused]] const bool known = (Journey::addWord("place", place), Journey::addWord("layout", layout),
                                     Journey::addWord("layouts", layouts), true);

}  // namespace
