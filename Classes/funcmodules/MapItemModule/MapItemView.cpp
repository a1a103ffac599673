// How the town looks: tips, the flat view, what stands beside the buildings; and what a visitor may do there.

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/HelpApproveMenu.h"
#include "Classes/funcmodules/MapItemModule/MapEffectMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemStatusController.h"
#include "Classes/funcmodules/MapItemModule/MapItemTouch.h"
#include "Classes/funcmodules/MapItemModule/OutMapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

bool isBeingEdited() {
    return MapItemStatusController::isEditing(layers()->getOperationStatus());
}

}  // namespace

// --- Visits.

bool MapItemMgr::canOperateInVisitor() {
    return FriendsMgr::GetInstance()->IsMyFriend(visitedUid_);
}

// Whether the buildings show what help they need or get: always at home; in a friend's town as long as the player
// may still help there today; in any other town if its owner has asked for help.
bool MapItemMgr::helpIsActive() {
    if (!isVisitorScene()) return true;
    // Friendship alone isn't enough: the player must have help left for today and must not have
    // helped this town yet.
    const bool asFriend = !dataManager()->getUserData()->isAllHelpTimesOut() && canOperateInVisitor() &&
                          !friends()->hasHelpedByUid(visitedUid_);
    return asFriend || help()->canHelpByUid(ENROLL_PRODUCE, visitedUid_);
}

void MapItemMgr::updateItemHelpStatus() {
    helpActive_ = helpIsActive();
    for (auto& item : items_) {
        item->setActivatingHelp(helpActive_);
        // The status is set to the value it already has, so that setStatus runs again once the new
        // help flag is in place.
        item->setStatus(item->getStatus());
    }
}

// The checks go from strongest to weakest. A free help time settles it at once, even for a
// stranger. After that only production and parking can pass, and only while today's times last. A
// stranger's town must have asked for that kind of help. In a friend's town parking is then
// allowed, while production is refused if the player has already helped there.
bool MapItemMgr::canOperateInVisitorByHelp(int kind) {
    const UserData* user = dataManager()->getUserData();
    if (help()->hasFreeHelpTimeByType(kind, visitedUid_)) return true;
    const bool timesOut = kind == ENROLL_PRODUCE ? user->isAllHelpTimesOut() : user->isAllParkTimesOut();
    if ((kind != ENROLL_PRODUCE && kind != ENROLL_PARKING) || timesOut) return false;
    if (!canOperateInVisitor()) return help()->canHelpByUid(kind, visitedUid_);
    return kind == ENROLL_PARKING || !friends()->hasHelpedByUid(visitedUid_);
}

// The uid means two things: for production it is the sequence id of the building to help, for
// parking it is handed on to the car selection. The building is looked up only inside the
// callback, so one that has gone by then, or is of another type, opens no dialog.
void MapItemMgr::showHelpAlert(int kind, uint32_t uid) {
    constexpr int askProduction = 383, askParking = 384;
    if (kind != ENROLL_PRODUCE && kind != ENROLL_PARKING) return;
    askThen(gameText(kind == ENROLL_PRODUCE ? askProduction : askParking), [this, kind, uid] {
        if (kind == ENROLL_PARKING) {
            parking()->showCarSelectDialog(true, SELECT_CAR_TO_PARK, static_cast<int>(uid));
        } else if (auto* building = dynamic_cast<ProductBuildingItem*>(getMapItemBySeqId(uid))) {
            showItemHelpDialog(uid, building->getConfig(), UserData::g_UserId, building->getStatusLeftTime());
        }
    });
}

void MapItemMgr::showSeekHelpTopTip(bool show) {
    // Only a stranger's town gets past this line; at home and at a friend's nothing changes here.
    if (!show || !isVisitorScene() || canOperateInVisitor()) return;
    parking()->showSeekHelpTopTip(true);
    if (!help()->canHelpByUid(ENROLL_PRODUCE, visitedUid_)) return;
    for (auto& item : items_) {
        // Every item is told, not just the matching ones, so a building that has stopped producing
        // or has got help receives false and loses its tip.
        item->showTopTips(item->getStatus() == STATE_PRODUCING && item->getSubStatus() == HELP_NONE);
    }
}

// Works in two passes. Old offers are cleared first, so an offer that is absent from the new list
// disappears; other sub-statuses stay until the list names their building. Entries without a
// building here are skipped, and if two name the same building, the later one wins.
void MapItemMgr::UpdateBuildingSubStatus(const std::vector<Help>& helps) {
    for (auto& item : items_) {
        if (item->getSubStatus() == HELP_OFFERED) item->setSubStatus(HELP_NONE, 0);
    }
    for (const Help& help : helps) {
        MapItem* item = getMapItemBySeqId(static_cast<uint32_t>(help.iBuildingSeq));
        if (item) item->setSubStatus(static_cast<HELPSTATE>(help.bHelpState), help.ullUid);
    }
}

// --- Tips.

void MapItemMgr::showMapItemsTop(bool show, bool force) {
    if (tipsShown_ == show && !force) return;
    // Returns before the flag is set, so the same call can still succeed later, when tips are
    // allowed again.
    if (show && isVisitorScene() && !friends()->GetFriendUI()->isShowTipStatus()) return;
    // Set before the check for strangers below: in a stranger's town the flag turns true though no
    // tips appear. Hiding isn't held back by that check and reaches all items and neighbours.
    tipsShown_ = show;
    if (!show) HelpApproveMenu::getInstance()->close();
    if (show && isVisitorScene() && !canOperateInVisitor()) return;
    for (auto& item : items_) item->showTopTips(show);
    for (TownNeighbour* neighbour : neighbours_) neighbour->showTopTips(show);
}

// Has its own flag beside tipsShown_, so the two kinds of calls don't block each other. The flag
// changes even in a stranger's town, where no tip is touched. PeopleMgr is left out, so the
// walkers' tips stay as they are.
void MapItemMgr::showProduceBuildingTopTip(bool show) {
    if (produceTipsShown_ == show) return;
    produceTipsShown_ = show;
    const bool known = !isVisitorScene() || canOperateInVisitor();
    if (!known) return;
    for (auto& item : items_) {
        if (dynamic_cast<ProductBuildingItem*>(item.get())) item->showTopTips(show);
    }
    for (TownNeighbour* neighbour : neighbours_) {
        if (neighbour != PeopleMgr::getInstance()) neighbour->showTopTips(show);
    }
}

// Menus and tips keep their size on the screen while the town is zoomed.
void MapItemMgr::scaleChanged(engine::Object* payload) {
    const auto* data = dynamic_cast<EventTypes::EventSceneData*>(payload);
    // The cast gives null for any other payload, and a scale of zero can't be inverted.
    if (!data || data->scale <= 0) return;
    // The inverse cancels the zoom: at a town scale of 0.5 the menus get 2, and 0.5 * 2 is 1
    // again.
    const float scale = 1 / data->scale;
    FunctionMenu::getInstance()->setScale(scale);
    HelpApproveMenu::getInstance()->setScale(scale);
    for (auto& item : items_) item->setTopTipScale(scale);
    for (TownNeighbour* neighbour : neighbours_) neighbour->setTopTipScale(scale);
}

// --- The flat view.

void MapItemMgr::setFlat(bool flat) {
    if (flat == isFlat_) return;
    isFlat_ = flat;
    // The upright item belongs to the view that is being left, so it is forgotten before the items
    // change over.
    touch_->forgetFlatItem();
    refreshFlat();
}

// Applies the current view without changing it, which setFlat can't do, as it returns early when
// the value is the same.
void MapItemMgr::refreshFlat() {
    for (auto& item : items_) item->setFlat(isFlat_);
    setNeighboursShown(!isBeingEdited());
}

void MapItemMgr::setNeighboursShown(bool shown) {
    // The flat view overrules the caller: passing true there still leaves the neighbours hidden.
    for (TownNeighbour* neighbour : neighbours_) neighbour->setShown(shown && !isFlat_);
}

// --- Beside the buildings.

void MapItemMgr::updateOutSideItemsPosByMapBlockChanged() {
    refreshOutMapItem();
    MapEffectMgr::getInstance()->RefreshEffectPostion();
    for (TownNeighbour* neighbour : neighbours_) neighbour->placeAgain();
}

void MapItemMgr::refreshOutMapItem() {
    outside_->setOutMapData();
}

void MapItemMgr::showBallon(bool show) {
    if (show) {
        outside_->setBallonMapData();
    } else {
        outside_->removeBallonMapitem();
    }
}

void MapItemMgr::AddEffectById(int id) {
    MapEffectMgr::getInstance()->AddEffectById(id);
}

void MapItemMgr::RemoveEffectById(int id) {
    MapEffectMgr::getInstance()->RemoveEffectById(id);
}

// --- Who walks there.

void MapItemMgr::createPeople(int heartCount) {
    // Walkers start on a road, so a town without one gets none.
    if (!guideAllows() || !getRandomRoad()) return;
    PeopleMgr* people = PeopleMgr::getInstance();
    int visible = 0;
    for (const NPCInfo& npc : dataManager()->getUserData()->getListNPCInfo()) {
        if (!npc.bShowFlag) continue;
        // In a visit the first heartCount of the shown walkers carry a heart: with 2 hearts and 5
        // walkers, those counted 0 and 1. Hidden ones are skipped above and use up no heart. At
        // home each walker's own count decides.
        const bool hasHeart = isVisitorScene() ? visible < heartCount : npc.wCltLoveTimes > 0;
        // The road is asked for anew for each walker, so they needn't all start on the same tile.
        people->createNPC(npc, !isVisitorScene(), getRandomRoad()->getTilePos(), hasHeart);
        ++visible;
    }
    people->updateHeartCollection();
}

void MapItemMgr::removePeople() {
    PeopleMgr::getInstance()->removePeople();
}

// Brings one walker in line with its data: bShowFlag decides whether it is created or removed. An
// id that isn't in the list changes nothing.
void MapItemMgr::updateMyHomeNPCById(int npcId) {
    MapItem* road = getRandomRoad();
    if (isVisitorScene() || !isAtHome() || !road) return;
    if (isBeingEdited()) return;  // all walkers come when that ends
    const auto& npcs = dataManager()->getUserData()->getListNPCInfo();
    const auto npc = std::ranges::find(npcs, npcId, &NPCInfo::iNPCID);
    if (npc == npcs.end()) return;
    if (npc->bShowFlag) {
        PeopleMgr::getInstance()->createNPC(*npc, true, road->getTilePos(), npc->wCltLoveTimes > 0);
    } else {
        PeopleMgr::getInstance()->removeNPC(npcId);
    }
}
