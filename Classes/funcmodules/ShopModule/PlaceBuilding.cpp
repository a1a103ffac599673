/*
 * Puts a building from the shop into the player's hand so that he can look for its place.
 * takeFromShop checks the guide, the limit, the costs and the sale time, then calls takeInHand,
 * closes the shop, starts the planting guide and fires an event. takeInHand switches the editor to
 * placing and selects the new item in the middle of the window.
 */
#include "Classes/funcmodules/ShopModule/PlaceBuilding.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopTableView.h"
#include "data/TextNumbers.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Events.h"

namespace {

// Crops and landscape are matched with guide steps that name the building; other classes need the
// guide's general permission.
bool isAllowedByGuide(const tagBuilding_Client& building) {
    switch (building.bMainClass) {
        case BUILDING_CROP:
            return guideAllows(GUIDE_SHOP_FARMLAND, 0, 0, building.dwID);
        case BUILDING_LANDSCAPE:
            return guideAllows(GUIDE_SHOP_LANDSCAPE, 0, 0, building.dwID);
        default:
            return guideAllows();
    }
}

// The state that a new building has while the player still looks for its place.
int firstState(int mainClass) {
    switch (mainClass) {
        case BUILDING_PRODUCTION:
            return PelkoProtocol::STATE_NEW;
        case BUILDING_FARMLAND:
            return PelkoProtocol::STATE_FIELD_EMPTY;
        case BUILDING_FRUIT_TREE:
            return PelkoProtocol::STATE_TREE_DRY;
        default:
            return PelkoProtocol::STATE_WANTS_SUPPLY;
    }
}

}  // namespace

void takeInHand(const tagBuilding_Client& building) {
    EditorMgr* const editor = EditorMgr::GetInstance();
    MapItemMgr* const items = townItems();
    editor->changeOperation(OPERATION_PLACE_FROM_SHOP);
    if (building.bMainClass == BUILDING_CROP) editor->produceOutPutTips(building.bOutputNum, building.astOutput);
    // There is no item for a crop: the player sows it by tapping fields.
    MapItem* const item = items->addItemInWinCenter(building.dwID, 0, firstState(building.bMainClass), 0, 0, 1);
    // Ends here for a crop, as there is no item to select.
    if (!item) return;
    townScene()->setSelectedItem(item->getItemImage());
    items->checkSelectedItemLayout(item);
}

void takeFromShop(const tagShop_Client& good) {
    const auto* building = config<BuildingConfigData>().getBuildingConfigByID(good.iCommodityID);
    // An unknown building or a refusal by the guide ends this without a message from here.
    if (!building || !isAllowedByGuide(*building)) return;
    if (!shop()->canBuild(building)) {
        // canBuild also fails for a low level or a lack of means. Those cases share one message,
        // and just a reached limit has its own.
        const bool isMost = shop()->getBuildLimit(building) == ShopMgr::BUILD_AT_LIMIT;
        tell(isMost ? texts::atLimit : texts::notYet);
        return;
    }
    // CanLimitTimeBuild tells the player the reason itself, so no message is added.
    if (good.iMainClass == SHOP_FOR_A_TIME && !shop()->CanLimitTimeBuild(good.iCommodityID)) return;
    takeInHand(*building);
    shop()->ShowDialogToggle(false, 0, 0, 0);
    // Needs no check of the class here, because PlantingGuide ignores whatever isn't a crop.
    shop()->PlantingGuideForNewPlayer(building->bMainClass);
    auto* const data = EventTypes::EventShopItemData::create();
    data->commodityId = good.iCommodityID;
    fire("clickShopItem", data);
}
