// Visits to another player's town.
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Requests.h"
#include "Classes/framework/ResourceManager/ResourceManager.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/layer/MapItemLayer.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandEntryItemMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsBuyHelpDialog.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

// The count comes from the record's own number field and bounds the copy, so array entries past it
// are left out. A count of 0 gives an empty list.
template <class Entry>
std::vector<Entry> listOf(const Entry* entries, int count) {
    return {entries, entries + count};
}

// Writes the visited town's values into the player's UserData and the map, over whatever stood
// there. `arrived` calls it before `loadBuildings`, so the map has its start and size by the time
// the town's items are loaded.
void keepTown(const VisitOtherData& town) {
    const BuildingAllInfo& all = town.stBuildingAllInfo;
    UserData* user = player();
    user->setCanCollectHeartTimes(town.bCanCollectLoveNum);
    user->SetCurBackgrId(static_cast<int>(town.dwSelBackgroundID));
    user->InitBgEffectsData(town.stSelEffectIDList);
    user->initNPCInfo(all.stNPCList);
    user->initMansionClothes(all.stMainBuildingClothesInfo);
    user->setCurProsperity(all.iProsperity);
    user->getCityData()->updateStageInfo(&town.stStageInfo, true);
    PeopleMgr::getInstance()->setPlayerActive(!all.bIsNPCHard);

    const BuildingInfo& map = all.stBuildingInfo;
    // Braces allow no narrowing, so the whole numbers of the start position need the casts to
    // float.
    MapMgr::GetInstance()->initMapData({static_cast<float>(map.wStartXPos), static_cast<float>(map.wStartYPos)},
                                       map.wMapLength, map.wMapWidth, map.iExpandMapMaxIndex);
}

void loadBuildings(const VisitOtherData& town, uint64_t owner) {
    const BuildingAllInfo& all = town.stBuildingAllInfo;
    const BuildingInfo& map = all.stBuildingInfo;
    // The three arrays are each cut by their own count. `wNumber` of the map says nothing about
    // the extra props or the helpers, so a count must not be used for another array.
    townItems()->InitMapData(
        listOf(map.astOneBuildingInfo, map.wNumber), listOf(map.astBuildingExtraProps, map.wExtraPropNumber),
        listOf(all.stHelpList.astHelp, all.stHelpList.wNumber), owner, town.bCanCollectLoveNum);
}

// Loads what lies beside the visited town's land. The tutorial's town has only berths there.
void loadNeighbourhood(const VisitOtherData& town, uint64_t owner) {
    const int level = town.wLevel;
    const bool isNpcHome = FriendsMgr::IsNPCHome(owner);
    auto* const cars = parking();
    // The button comes back when the owner has malls that are open.
    friends()->GetFriendUI()->setMallBtnVisible(false);
    // The tutorial's town skips the ports but still gets its berths on the next line.
    if (!isNpcHome) sail()->updateAllPorts(town.stPortList, level);
    berths()->UpdateAllMoorPosData(town.stMoorPosInfo);
    // Nothing below runs for the tutorial's town, so whatever the town shown before has left here
    // must be taken away by hand: malls, display stands, parking, planes and the flight list.
    if (isNpcHome) {
        MallEntryItemMgr::getInstance()->removeAllMallItems();
        DisplayStandEntryItemMgr::getInstance()->removeAllItem();
        cars->removeParkingItem();
        planes()->removePlaneItems();
        planes()->getTourApronData()->setAirFlightList({});
        return;
    }
    MallEntryItemMgr::getInstance()->setOtherMallItemsData(town.stMallList, level);
    DisplayStandEntryItemMgr::getInstance()->updataDisplayStandEntryItem(false, level, town.wDisplayCapacity);
    // Data goes in before the items are updated: the update calls get only a flag and the level,
    // so the parking record must be stored by then. The same order holds for the planes, where
    // both aprons are filled before `updatePlaneItems`.
    cars->getParkingData()->setParkingInfo(town.stParkinglotInfo);
    cars->updateParkingItems(false, level);
    planes()->GetApronData()->setApronData(town.stApronInfo);
    planes()->getTourApronData()->setAirFlightList(town.stAirFlightList);
    planes()->getTourApronData()->setAirFlightSkinInfo(town.stSkinInfo);
    planes()->updatePlaneItems(false, level);
}

void loadStall(const Stall& stall) {
    auto* const stalls = trade();
    stalls->getTradeData()->setFriendTradeData(stall);
    // The stall's data is stored on each visit, but its dialog opens only if the trade status was
    // set beforehand. The status is cleared afterwards, so one request opens one dialog and the
    // next visit shows none.
    if (!stalls->getTradeStatus()) return;
    stalls->ShowFriendTradeDialog();
    stalls->setTradeStatus(false);
}

}  // namespace

// Starts a visit but does not yet ask for the town: the uid waits in `pendingVisit_` until
// `VisitLastFriend` takes it. A second call before that replaces the uid, so only the later town
// is visited. A uid of 0 is ignored, since 0 means that no visit is pending.
void FriendsMgr::VisitFriends(uint64_t uid) {
    if (!uid) return;
    pendingVisit_ = uid;
    MainUIMgr::getInstance()->PlayStartEnterFriendCloudEffect(false);
    // The current guild info is overwritten with a blank record before the request goes out, so
    // that no earlier guild stands there until the answer for this uid comes.
    RoleSnapInfoGuild_Response noGuild;
    noGuild.iPassword = -1;
    dataManager()->SetCurGuildInfo(noGuild);
    dataManager()->SendRoleSnapInfoRequest(ROLE_SNAP_INFO_GUILD, uid);
    chat()->hideChatDialog();
}

void FriendsMgr::VisitLastFriend() {
    // Taking the uid also clears it, so a second call finds 0, asks for nothing and just removes
    // the clouds.
    const uint64_t uid = std::exchange(pendingVisit_, 0);
    if (!uid) return MainUIMgr::getInstance()->ClearCloudEffect();
    // What is held for this uid is deleted before the visit is asked for, so that old details
    // don't last into it.
    HeadMgr::getInstance()->deleteSnapInfoByUid(uid);
    SendVisitorRequest(uid);
}

// The player waits behind the clouds. Should the answer never come, he is offered to connect again.
void FriendsMgr::SendVisitorRequest(uint64_t uid) {
    askAndWait<Visitor_Request>(GETOPD_TOWN, [uid](Visitor_Request& request) { request.ullUid = uid; });
}

void FriendsMgr::visitFromPush() {
    // A reference to the stored uid, so the exchange below clears the original. A friend's uid is
    // used once and becomes 0. The uid of somebody who is in neither list stays, and a later call
    // can still use it.
    uint64_t& uid = dataManager()->pushJumpUid;
    if (uid && (IsAppFriend(uid) || IsMyGameFriend(uid))) VisitFriends(std::exchange(uid, 0));
}

// Turns the answer into the town on the screen. The scene comes first, then the level and uid of
// the town, then its data, and last the things that stand in it.
void FriendsMgr::arrived(const Visitor_Response& answer) {
    const VisitOtherData& town = answer.stResponseVisitor.stVisitOtherData;
    const uint64_t owner = answer.ullUid;
    auto* const scenes = SceneMgr::GetInstance();
    // This has to be checked before the switch below, after which the current scene is no longer
    // the guild's.
    if (scenes->getCurrentType() == SCENE_GUILD)
        guilds()->SendLeaveGuildCSReq(guilds()->GetGuildData()->GetCurrentDetailInfo().stGuildInfo.ullGuildUid,
                                      false);
    scenes->SwitchScene(SCENE_TOWN);
    MainUIMgr::getUI()->VisitorFriends(answer, "");
    MainUIMgr::getInstance()->leave();

    dataManager()->getUserData()->setVisitorLevel(town.wLevel);
    // The current uid now names the owner of the town. `FriendsBuyHelpDialog` reads it to tell
    // whether this owner has been helped.
    dataManager()->setCurrentUid(owner);
    ResourceManager::getInstance()->cancelDownlist();
    layers()->getDropLayer()->removeAllChildren();
    keepTown(town);
    SetFriendStatusByUid(owner, false, FRIENDSTATE_GO_MARK);
    loadStall(town.stBuildingAllInfo.stStall);
    GetFriendUI()->UpFriendUI(answer);
    MainUIMgr::getInstance()->PlayEnterFriendComplete();
    loadBuildings(town, owner);
    // Comes after `UpFriendUI`, since it hides the mall button of the same HUD, and that must not
    // be undone by the HUD's own update.
    loadNeighbourhood(town, owner);
}

// --- The HUD of a visit.

FriendUI* FriendsMgr::GetFriendUI() {
    // Made at the first call and again whenever `ui_` is empty, so callers need no null check.
    if (!ui_) ui_ = FriendUI::create();
    return ui_;
}

void FriendsMgr::ShowFriendUI(const Visitor_Response&) {
    // A HUD that already has a parent is left alone, so repeated calls don't add it twice.
    if (!GetFriendUI()->parent()) GetFriendUI()->comeOn(layers()->getMainUILayer());
}

void FriendsMgr::CloseFriendUI() {
    if (auto* buyHelp = whileOpen(buyHelp_)) buyHelp->closeAtOnce();  // or else it would come back with the HUD
    // Tests `ui_` itself, because `GetFriendUI` would create a HUD just to remove it.
    if (ui_) ui_->removeFromParent();
}
