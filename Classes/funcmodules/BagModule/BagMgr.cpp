/*
 * Keeps the player's bag as one sorted list and passes what the server tells on to the windows.
 * The loginSuccess event starts a fetch, whose answer rebuilds entries_; later notices change
 * single entries through the same _modifyData. After either, changed() refreshes the windows that
 * are showing. A compose answer goes its own way: if the grown building stands on the map, it is
 * replaced in the town's data and then on the screen. Marks for new things live in reminds_, apart
 * from the entries, and go when the bag window shows their part.
 */
#include "Classes/funcmodules/BagModule/BagMgr.h"

#include <algorithm>

#include "Classes/funcmodules/BagModule/Bag.records.h"
#include "Classes/funcmodules/BagModule/ComposeChoice.h"
#include "Classes/funcmodules/BagModule/UI/BagDialog.h"
#include "Classes/funcmodules/BagModule/UI/BuildingLevelUpDialog.h"
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradeComposeDialog.h"
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradePreviewDialog.h"
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradeSelectedDialog.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ProducingItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

// Null for an id that the table doesn't know; the callers check for it.
const tagBuilding_Client* rowOf(uint32_t buildingId) {
    return config<BuildingConfigData>().getBuildingConfigByID(static_cast<int>(buildingId));
}

void markBagButton(bool isNew) {
    MainUIMgr::getInstance()->setNewVisible(MAINUI_BUTTON_BAG, isNew);
}

// The town on the screen gets the grown building in the old one's place; its work goes on.
void growOnMap(const OneBuildingInfo& building, int experience) {
    MapItemMgr* const items = townItems();
    // In a visitor scene nothing on the screen is touched. growInTown has already updated the
    // town's data by then.
    MapItem* const old = items->isVisitorScene() ? nullptr : items->getMapItemBySeqId(building.dwSeq);
    if (!old) return;
    const auto* producing = dynamic_cast<ProducingItem*>(old);
    // A building that isn't a ProducingItem has no work to carry over and passes 0 seconds.
    const int secondsLeft = producing ? producing->GetLeftTime() : 0;
    const int direction = old->getCurDir(), state = old->getStatus();
    const HELPSTATE help = old->getSubStatus();
    const uint64_t helper = old->getVisitorId();
    const engine::Point tile = old->getTilePos();
    // Whatever the new item needs has been read from the old one above, because old must not be
    // used after its removal.
    items->removeItemByTag(old->getItemImage()->tag(), true);
    MapItem* const grown =
        items->addItemInMap(static_cast<int>(building.dwID), tile, direction, building.wLevel, state,
                            building.dwSeq, static_cast<int>(building.dwAttachID), secondsLeft);
    if (!grown) return;
    // addItemInMap takes neither the experience nor the helper, so they are set afterwards.
    grown->setCurExp(experience);
    grown->setSubStatus(help, helper);
}

void growInTown(const BuildingComposeResponse& grown) {
    CityData* const town = DataManager::getInstance()->getCityData();
    const auto buildings = town->getBuildingInfo();
    const auto known =
        std::ranges::find(buildings, static_cast<uint32_t>(grown.iBuildingSeq), &OneBuildingInfo::dwSeq);
    // The sequence identifies the building; without a match neither the data nor the map changes.
    if (known == buildings.end()) return;
    // Works on a copy, so that fields which the answer doesn't carry, such as dwAttachID, keep
    // their values.
    OneBuildingInfo building = *known;
    building.dwID = static_cast<uint32_t>(grown.iBuildingID);
    building.wLevel = grown.bBuildingLevel;
    const BuildingExtraProp extra{.iSeq = grown.iBuildingSeq, .iExp = grown.iBuildingExp};
    town->deleteBuildingInfo(building.dwSeq);  // a building that is there already would keep its level
    town->addBuildingInfo(building, &extra);
    growOnMap(building, grown.iBuildingExp);
}

// Null for a window that was never made as well as for a hidden one, so asking doesn't create it.
template <class Dialog>
Dialog* ifShowing(const engine::Ref<Dialog>& dialog) {
    return dialog && dialog->isShowing() ? dialog.get() : nullptr;
}

}  // namespace

BagMgr* BagMgr::GetInstance() {
    return singleton<BagMgr>();
}

BagMgr::BagMgr() = default;
BagMgr::~BagMgr() = default;

bool BagMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &BagMgr::SendFetchBagDataRequest, "loginSuccess");
    return IModuleMgr::Init();
}

bool BagMgr::ResetModuleData() {
    entries_.clear();
    // Makes the bag window ask for the entries again when it opens. The marks in reminds_ are left
    // alone here; the next fetch decides about them.
    isFetched_ = false;
    return true;
}

// --- The bag's entries.

std::vector<bagInfo> BagMgr::GetBagDataByType(BAG_TYPE type) const {
    std::vector<bagInfo> some;
    std::ranges::copy_if(entries_, std::back_inserter(some),
                         [type](const bagInfo& entry) { return entry.type == type; });
    return some;
}

int BagMgr::GetBagNumByBuildingID(int buildingId) const {
    int count = 0;  // those at other levels lie in entries of their own
    for (const bagInfo& entry : entries_) count += entry.buildingId == buildingId ? entry.count : 0;
    return count;
}

// Maps a building's main class to the part of the bag that lists it. Farmland shares a part with
// the production buildings, and a class without a case of its own counts as decoration.
BAG_TYPE BagMgr::convertType(int mainClass) {
    switch (mainClass) {
        case BUILDING_PRODUCTION:
        case BUILDING_FARMLAND:
            return BAG_PRODUCTION;
        case BUILDING_FRUIT_TREE:
            return BAG_FRUIT_TREES;
        case BUILDING_MIRACLE:
            return BAG_MIRACLES;
        default:
            return BAG_DECORATION;
    }
}

// --- What is new. The marks outlast a logout, but not another player's login.

bool BagMgr::isExistRemind(BAG_TYPE type) const {
    return std::ranges::count(reminds_, type);
}

void BagMgr::addNewRemind(int buildingId) {
    if (const auto* building = rowOf(static_cast<uint32_t>(buildingId))) {
        const BAG_TYPE type = convertType(building->bMainClass);
        // A part is listed once at most, however many new buildings it gets.
        if (!isExistRemind(type)) reminds_.push_back(type);
    }
    markBagButton(true);
}

void BagMgr::removeRemindNew(BAG_TYPE type) {
    std::erase(reminds_, type);
    // The button in the main window stands for all parts, so it loses its mark only with the last
    // of them.
    if (reminds_.empty()) markBagButton(false);
}

// --- Changes that the server tells.

void BagMgr::_modifyData(const KitBagData& entry) {
    const tagBuilding_Client* building = rowOf(entry.dwBuildingID);
    if (!building) {
        engine::log("_modifyData is buildingId:%d NULL. \n", static_cast<int>(entry.dwBuildingID));
        return;
    }
    // Looks for the entry's sequence and not the building id, since one id can have several
    // entries at different levels.
    const auto known = std::ranges::find(entries_, entry.iThingSeq, &bagInfo::sequence);
    if (known != entries_.end()) {
        known->count = entry.wNum;
        known->level = entry.bBuildingLevel;
        known->exp = entry.iBuildingExp;
        // A count of 0 means that the entry is used up. The iterator is invalid after the erase,
        // so nothing may follow but the return.
        if (!known->count) entries_.erase(known);
        return;
    }
    const bagInfo added{.type = convertType(building->bMainClass),
                        .buildingId = building->dwID,
                        .count = entry.wNum,
                        .sequence = entry.iThingSeq,
                        .level = entry.bBuildingLevel,
                        .exp = entry.iBuildingExp,
                        .source = bagInfo::IN_BAG};
    // Keeps the ids in descending order, with a new entry behind its equals: into 9, 5, 5, 2
    // another 5 goes just before the 2. The search relies on the list being sorted already, so
    // entries must not be added in any other way.
    const auto place =
        std::ranges::upper_bound(entries_, entry.dwBuildingID, std::ranges::greater{},
                                 [](const bagInfo& other) { return static_cast<uint32_t>(other.buildingId); });
    entries_.insert(place, added);
}

// Refreshes only windows that are showing. isNewBag tells the compose window whether the whole
// list was rebuilt or a single entry changed.
void BagMgr::changed(bool isNewBag) {
    if (BagDialog* dialog = GetBagDialog()) dialog->UpdateUI();
    if (auto* dialog = ifShowing(composeDialog_)) dialog->bagHasChanged(isNewBag);
    UpdateBuildingUpgradeDialogView();
}

void BagMgr::OnFetchBagDataResponse(const FetchKitbagRsp& bag) {
    // The answer holds the whole bag, so old entries must go first; one that the server no longer
    // lists would otherwise stay.
    entries_.clear();
    isFetched_ = true;
    for (int i = 0; i < bag.wNumber; ++i) _modifyData(bag.astKitBagDataList[i]);
    // Stores the current player and compares with the one before. If player 7 fetches twice, the
    // second fetch keeps the marks; a fetch by player 8 clears them.
    if (std::exchange(remindedPlayer_, UserData::g_UserId) != UserData::g_UserId) reminds_.clear();
    markBagButton(!reminds_.empty());
    changed(true);
    fire("hasfetchbagdata");
}

void BagMgr::OnUpdateDataNotify(const KitBagData& entry, bool isNew) {
    _modifyData(entry);
    // The mark must come before changed(): an open bag window removes the mark of the part on view
    // while it refreshes. In the other order that mark would stay although the player is looking
    // at the part.
    if (isNew) addNewRemind(static_cast<int>(entry.dwBuildingID));
    changed(false);
}

void BagMgr::processBuildingComposeResponse(const BuildingComposeResponse& grown) {
    // Only a building on the map is replaced here. For one in the bag, the entries change through
    // OnUpdateDataNotify or a new fetch.
    if (grown.bBuildingFrom == bagInfo::ON_MAP) growInTown(grown);
    if (auto* dialog = ifShowing(composeDialog_)) dialog->updateDialogView(grown);
    UpdateBuildingUpgradeDialogView();
}

// --- Windows.

void BagMgr::ShowBagDialogToggle() {
    BagDialog* dialog = madeOnce(bagDialog_);
    dialog->show(!dialog->isShowing());
}

BagDialog* BagMgr::GetBagDialog() const {
    return ifShowing(bagDialog_);
}

BuildingUpgradeSelectedDialog* BagMgr::GetBuildUpgradeSelectedDialog() {
    return madeOnce(selectedDialog_);
}

BuildingUpgradePreviewDialog* BagMgr::GetBuildingUpgradePreviewDialog() {
    return madeOnce(previewDialog_);
}

void BagMgr::ShowBuildingUpgradeDialog() {
    GetBuildUpgradeSelectedDialog()->show(true);
}

void BagMgr::UpdateBuildingUpgradeDialogView() {
    // Does nothing while the window is hidden, so it can be called after any change.
    if (auto* dialog = ifShowing(selectedDialog_)) dialog->updateView();
}

void BagMgr::ShowBuildingPreviewDialog(const bagInfo& building) {
    GetBuildingUpgradePreviewDialog()->showDialog(building);
}

void BagMgr::ShowBuildingComposeDialog(const bagInfo& building) {
    madeOnce(composeDialog_)->showDialog(building);
}

void BagMgr::ShowBuildingLevelUpEffectDialog(int buildingId, int level) {
    madeOnce(levelUpDialog_)->showDialog(buildingId, level);
}

void BagMgr::ShowBuildingUpgradeNumSelectDialog(const bagInfo& entry, int count) {
    NumberSelectDialog::choose(composeChoice(entry, count));
}

void BagMgr::addNumMaterial(const bagInfo& entry, int count) {
    // The number is chosen in a window of its own, and the compose window may be gone by then; the
    // choice is dropped in that case.
    auto* dialog = ifShowing(composeDialog_);
    if (!dialog) return;
    bagInfo some = entry;
    // The entry's count is what the bag holds, so a copy carries the chosen number instead: 3 out
    // of an entry of 10 is handed over as a count of 3.
    some.count = count;
    dialog->addOneMaterial(some);
}

int64_t BagMgr::getBuildingExpToMaxLV() const {
    const auto* dialog = ifShowing(composeDialog_);
    return dialog ? dialog->getExpToMaxLV() : 0;
}
