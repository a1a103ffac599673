// What the server's answers change in the town.

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/FarmlandItem.h"
#include "Classes/funcmodules/MapItemModule/FruitTreeItem.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/HelpApproveMenu.h"
#include "Classes/funcmodules/MapItemModule/MainBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"
#include "protocol/town/Land.records.h"
#include "protocol/town/Produce.records.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

// The origin of a deletion that pays the selling price; with other values the building goes
// without gold.
constexpr int sold = 1;

int operation() {
    return LayerManager::getInstance()->getOperationStatus();
}

// The free place beside a footprint where the next one of the same kind fits.
bool _getNextValidPos(Point tile, engine::Size size, Point& next) {
    // For a footprint of 2 by 3 at (10, 10) the candidates are (10, 7), (12, 10), (10, 13) and (8,
    // 10), in this order, and the first empty one wins. After a failure next holds the last
    // candidate, so it counts only when the result is true.
    const Point steps[] = {{0, -size.height}, {size.width, 0}, {0, size.height}, {-size.width, 0}};
    for (Point step : steps) {
        next = tile + step;
        const int width = static_cast<int>(size.width), length = static_cast<int>(size.height);
        if (MapMgr::GetInstance()->IsGridEmpty(next, width, length)) return true;
    }
    return false;
}

}  // namespace

// Every town numbers its buildings from 1. An answer about the player's own town may come when he visits a friend,
// and must not change the friend's building with the same number.
MapItem* MapItemMgr::ownItem(uint32_t uid) const {
    return isVisitorScene() ? nullptr : getMapItemBySeqId(uid);
}

// --- Buildings that the player puts down.

void MapItemMgr::processCreateResponse(const BuildingCreateRsp& answer) {
    // Purchases, buildings from the bag and moves all end here. The city data is written first and
    // whatever is on screen, because it describes the player's own town even while he visits a
    // friend.
    const OneBuildingInfo& info = answer.stBuildingDetail;
    dataManager()->getCityData()->addBuildingInfo(info, &answer.stBuildingExtraProp);
    if (answer.bOpFrom == BUILDING_FROM_SHOP) shop()->SendLimitPurchaseNumRequest();
    if (isVisitorScene()) return;
    // The reference keeps the item alive while the menu that holds it as target is closed further
    // on.
    const engine::Ref<MapItem> item = FunctionMenu::getInstance()->getTarget();
    // A new one has no number until now. By then an old one of the same kind may be in hand.
    const bool isMeant = item && (answer.bOpFrom == BUILDING_FROM_TOWN
                                      ? item->getUID() == info.dwSeq
                                      : !item->getUID() && item->getID() == static_cast<int>(info.dwID));
    isMeant ? placeInHand(item, answer) : placeOnItsOwn(answer);
}

// Turns the building in hand into a standing one: first the direction and place that the server
// confirmed, then its number, and last the end of the placing mode or the next building of a row.
void MapItemMgr::placeInHand(MapItem* item, const BuildingCreateRsp& answer) {
    const OneBuildingInfo& info = answer.stBuildingDetail;
    if (answer.bOpFrom == BUILDING_FROM_SHOP) item->deleteMoneyTip();
    MapItemImage* image = item->getItemImage();
    item->turnTo(info.stPos.bDirect);  // he may have turned it since
    itemLayer()->moveItem(image, tileOf(info), false);

    // From here on the item is known by its number, and processCreateResponse no longer takes it
    // for a purchase that waits for its answer.
    item->setUID(info.dwSeq);
    item->setCurExp(answer.stBuildingExtraProp.iExp);
    townScene()->setSelectedItem(nullptr);
    item->setFlat(isFlat_);
    FunctionMenu::getInstance()->close();
    itemLayer()->refreshItemZOrder(image, true);
    MapMgr::GetInstance()->HideItemBottom();
    // Full opacity again, as rotate() dims the image over a place where it does not fit.
    image->setAlpha(255);
    image->settle();

    // Read before setStatus changes it, since the next building of the row starts from this state.
    // Only a new building takes time and state from the answer; one that was just moved keeps what
    // it was doing.
    const int before = item->getStatus();
    if (before == STATE_NEW) {
        if (auto* building = dynamic_cast<ProductBuildingItem*>(item)) {
            building->setLeftTime(static_cast<int>(info.dwLeftTime));
        }
        item->setStatus(static_cast<ProduceState>(info.bState));
    }
    Point next;
    if (_canContinuousBuild(item, next)) {
        // The next one's tick lies almost where he has just bought this one. Who wants a whole row follows it, and
        // a road is always one.
        if (!item->isRoad()) DeafSpot::underFinger(6);
        // The copy gets the same bag entry, and STATE_BUILDING is turned back into STATE_NEW so
        // that its own answer will set time and state again.
        MapItem* another = addItem(item->getID(), next, 0, before == STATE_BUILDING ? STATE_NEW : before, 0,
                                   item->getBagSeq(), 1);
        if (another) townScene()->setSelectedItem(another->getItemImage());
    } else if (operation() != OPERATION_EDIT_ITEM) {
        EditorMgr::GetInstance()->changeOperation(OPERATION_NORMAL);
    }
}

// For an answer that comes when the player has let go of the building, or has taken another one in hand.
void MapItemMgr::placeOnItsOwn(const BuildingCreateRsp& answer) {
    const OneBuildingInfo& info = answer.stBuildingDetail;
    MapItem* item = getMapItemBySeqId(info.dwSeq);
    if (item) {
        MapItemImage* image = item->getItemImage();
        // The old tiles are freed before the turn, while position and size still match what was
        // occupied. After turning a 2 by 3 building the call would free 3 by 2 tiles, some of them
        // not its own.
        item->clearTileState(image->getTilePos(), image->getTileSize());
        item->turnTo(info.stPos.bDirect);
        itemLayer()->moveItem(image, tileOf(info), false);
    } else {
        // The map has no item with this number, so it is built from the answer alone. It may fail,
        // and then only the city data knows the building.
        item =
            addItemInMap(static_cast<int>(info.dwID), tileOf(info), info.stPos.bDirect, info.wLevel, info.bState,
                         info.dwSeq, static_cast<int>(info.dwAttachID), static_cast<int>(info.dwLeftTime));
        if (!item) return;
        item->setCurExp(answer.stBuildingExtraProp.iExp);
        if (answer.bOpFrom == BUILDING_FROM_SHOP) item->deleteMoneyTip();
    }
    itemLayer()->refreshItemZOrder(item->getItemImage(), true);
}

// Wraps the moved building in a creation answer so that both share one path. With
// BUILDING_FROM_TOWN as origin no price is shown, the shop is not asked for its limits, and the
// item in hand is matched by number.
void MapItemMgr::processMoveResponse(const OneBuildingInfo& building) {
    const MapItem* item = ownItem(building.dwSeq);
    BuildingCreateRsp answer;
    answer.bOpFrom = BUILDING_FROM_TOWN;
    answer.stBuildingDetail = building;
    if (item) {
        answer.stBuildingExtraProp.iSeq = static_cast<int32_t>(building.dwSeq);
        // placeInHand writes the experience of the answer into the item, so the item's present
        // value is put in and survives the move.
        answer.stBuildingExtraProp.iExp = std::max(item->getCurExp(), 0);
    }
    processCreateResponse(answer);
}

// Whether the player may go on placing the same building.
bool MapItemMgr::_canContinuousBuild(MapItem* item, Point& tile) {
    // Three conditions in turn: the table allows a row of this kind, there is a free place beside
    // the last one, and the source can supply another. The shop decides for a purchase; from the
    // bag one must be left and canBuildByGreen must agree. In other modes the row ends. The tile
    // may be filled in even when the result is false.
    const tagBuilding_Client* row = config<BuildingConfigData>().getBuildingConfigByID(item->getID());
    if (!row || !row->bContinuousBuild) return false;
    if (!_getNextValidPos(item->getTilePos(), item->getTileSize(), tile)) return false;
    if (operation() == OPERATION_PLACE_FROM_SHOP) return ShopMgr::GetInstance()->canBuild(row);
    return operation() == OPERATION_PLACE_FROM_BAG &&
           BagMgr::GetInstance()->GetBagNumByBuildingID(row->dwID) > 0 && shop()->canBuildByGreen(row);
}

void MapItemMgr::processDeleteResponse(uint32_t uid, int from) {
    // The record goes even during a visit; ownItem then returns null and the friend's town stays
    // as it is.
    dataManager()->getCityData()->deleteBuildingInfo(uid);
    // The reference keeps the item valid until removeItemByTag has finished.
    const engine::Ref<MapItem> item = ownItem(uid);
    if (!item) return;
    const tagBuilding_Client* row = config<BuildingConfigData>().getBuildingConfigByID(item->getID());
    constexpr int gold = 1;
    // The gold drops while the item is still on the map, since the item is handed over as its
    // source.
    if (from == sold && row) DropController::getInstance()->dropItems(item, gold, row->dwSellPrice);
    // By now the player may have another building in hand, or none.
    if (FunctionMenu::getInstance()->getTarget() == item) MapMgr::GetInstance()->HideItemBottom();
    removeItemByTag(item->getItemImage()->tag(), true);
}

// Only the mansion can be upgraded.
void MapItemMgr::processUpgradeResponse(uint32_t uid) {
    // The saved level rises even if the mansion is not on screen.
    dataManager()->getCityData()->upgradeMansionLevel();
    auto* mansion = dynamic_cast<MainBuildingItem*>(ownItem(uid));
    if (!mansion) return;
    MapItemImage* image = mansion->getItemImage();
    // The mansion's footprint depends on its level, so the tiles of the old size are freed before
    // upgrade() and those of the new size taken after it. In another order, tiles would be freed
    // or marked by the wrong size.
    mansion->clearTileState(image->getTilePos(), image->getTileSize());
    mansion->upgrade();
    mansion->setTileState(image->getTilePos(), image->getTileSize());
    itemLayer()->refreshItemZOrder(image, true);
    showBuildUpgradeDialog();
}

void MapItemMgr::refusedBuildingOperation() {
    // The search for room for its next level may have freed the mansion's tiles. It takes them again.
    MapItem* mansion = getMapItemById(CityData::mansionId);
    // A mansion in hand is left out: it is still looking for a place, and its present tiles must
    // not be marked as taken.
    if (!mansion || FunctionMenu::getInstance()->getTarget() == mansion) return;
    mansion->setTileState(mansion->getItemImage()->getTilePos(), mansion->getItemImage()->getTileSize());
}

void MapItemMgr::mansionLooksAnew() {
    // The level is set to the value it already has, only to make the building apply its looks
    // again. The cast relies on the item with mansionId being a MainBuildingItem.
    if (MapItem* mansion = getMapItemById(CityData::mansionId))
        static_cast<MainBuildingItem*>(mansion)->setBuildingLevel(mansion->getCurLevel());
}

void MapItemMgr::processSetMainBuildingClothes(int skinId) {
    // The new skin is stored first, so that the mansion and the dialog are refreshed from the
    // changed user data.
    dataManager()->getUserData()->SetCurMansionID(skinId);
    mansionLooksAnew();
    FreshMansionSkinDialog();
}

void MapItemMgr::OnGetMainBuildingClothes(const MainBuildingClothesInfo& clothes) {
    dataManager()->getUserData()->initMansionClothes(clothes);
    mansionLooksAnew();
    FreshMansionSkinDialog();
}

// --- Production, fields and trees.

void MapItemMgr::processErrorResponse(uint32_t uid) {
    MapItem* item = ownItem(uid);
    if (!item) return;
    // Releases the item for the next tap. The clicked flag also matters to the stock count: a
    // building that waits for supplies and stays clicked would go on reserving its materials.
    item->setIsOpAniPlaying(false);
    item->setClicked(false);
}

// Carries out one production step on an item of the player's town. The tap is released, listeners
// hear of it while the item still has its old state, and then the command decides what is saved,
// what drops and how the item changes. If the item is not on screen, nothing of this happens.
void MapItemMgr::processProduceResponse(const Produced& produced) {
    const engine::Ref<MapItem> item = ownItem(produced.uid);
    if (!item) return;
    item->setClicked(false);
    auto* data = EventTypes::EventMapItemData::create();
    data->operation = produced.command;
    data->item = item->getItemImage();
    fire("changeMapItem", data);

    // Saves state, crop and remaining seconds in the city data. They are written together, so a
    // command must also pass on what it does not change.
    const auto keep = [&](ProduceState state, int crop, int seconds) {
        dataManager()->getCityData()->updateBuildingState(produced.uid, state, static_cast<uint32_t>(crop),
                                                          static_cast<uint32_t>(seconds));
    };
    // Drops the gained items where the building stands; a rich yield is celebrated even when the
    // list is empty.
    const auto gain = [&] {
        if (!produced.items.empty()) {
            DropController::getInstance()->dropItems(item->getItemImage()->position(), produced.items, false);
        }
        if (produced.isFoison) item->playFoisonAni();
    };
    auto* field = dynamic_cast<FarmlandItem*>(item.get());
    auto* producing = dynamic_cast<ProducingItem*>(item.get());
    switch (produced.command) {
        case PRODUCE_SUPPLY:
            // The seconds go to the city data and to the item, and the item gets them before its
            // state turns to producing.
            keep(STATE_PRODUCING, 0, produced.secondsLeft);
            if (producing) producing->setLeftTime(produced.secondsLeft);
            item->setStatus(STATE_PRODUCING);
            break;
        case PRODUCE_OUTPUT:
            keep(STATE_WANTS_SUPPLY, 0, 0);
            item->setStatus(STATE_WANTS_SUPPLY);
            gain();
            break;
        case PRODUCE_SEED:
            // A sown field has its crop but no time yet; the seconds arrive with the watering.
            keep(STATE_FIELD_DRY, produced.cropId, 0);
            if (field) field->PlantSeed(produced.cropId);
            item->deleteMoneyTip();
            break;
        case PRODUCE_IRRIGATE:
            // The crop is read back from the field, because saving 0 here would lose what was
            // sown.
            keep(STATE_FIELD_GROWING, field ? field->getCropID() : 0, produced.secondsLeft);
            if (field) field->setLeftTime(produced.secondsLeft);
            if (field) field->Water();
            break;
        case PRODUCE_HARVEST:
            keep(STATE_FIELD_EMPTY, 0, 0);
            // The drop comes before Harvest(), which empties the field.
            gain();
            if (field) field->Harvest();
            break;
        case PRODUCE_FRUIT_WATER:
            keep(STATE_TREE_GROWING, 0, 0);
            item->setStatus(STATE_TREE_GROWING);
            break;
        case PRODUCE_FRUIT_PICK:
            keep(STATE_TREE_DRY, 0, 0);
            gain();
            item->setStatus(STATE_TREE_DRY);
            break;
        default:
            break;
    }
}

void MapItemMgr::processAccelerateResponse(uint32_t uid) {
    if (MapItem* item = ownItem(uid)) item->playImmediatelyCompleteAni();
}

void MapItemMgr::processEmptyFarmland() {
    // While one field is still empty the chosen crop and the sowing mode are kept, so the player
    // can go on sowing.
    if (hasEmptyFarmland()) return;
    forgetChosenCrop();
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
}

// --- Help and residents.

void MapItemMgr::prossVisitorHelpResponse(uint32_t uid, int state, int helpState, uint64_t helpingUid) {
    // Looks the item up without ownItem, since help is also given in a friend's town.
    MapItem* item = getMapItemBySeqId(uid);
    if (!item) return;
    // The player's own offer was received: he gets his hearts, and the friend he visits is told.
    if (helpState == HELP_OFFERED && helpingUid == UserData::g_UserId) {
        constexpr int hearts = 3, feed = 3;
        updateItemHelpStatus();
        DropController::getInstance()->dropBaseItems(item, hearts, 1);
        ShareMgr::GetInstance()->ShareToOneFriend(feed, visitedUid_, nullptr, "");
    }
    // The helper is taken from the item, where the earlier offer stored him, and not from the
    // argument.
    if (helpState == HELP_ACCEPTED) helpingUid = item->getVisitorId();
    // A state of 0 leaves the production as it is, and only the help changes.
    if (state) item->setStatus(static_cast<ProduceState>(state));
    item->setSubStatus(static_cast<HELPSTATE>(helpState), helpingUid);
    HelpApproveMenu::getInstance()->close();
}

void MapItemMgr::prossAcceptAllHelpResponse() {
    if (isVisitorScene()) return;
    for (auto& item : items_) {
        // Each offer becomes accepted and keeps its helper; items without an open offer are left
        // alone.
        if (item->getSubStatus() == HELP_OFFERED) item->setSubStatus(HELP_ACCEPTED, item->getVisitorId());
    }
}
