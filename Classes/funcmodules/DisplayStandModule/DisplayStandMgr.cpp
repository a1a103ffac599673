/*
 * Keeps the player's own stand and the one he visits, answers questions about them and runs their
 * scene. shownStand picks one of the two by isAtHome, and the counts, the decoration and the
 * building of the plinths go through it. Entering takes several steps: EnterDisplayStandScene
 * closes the clouds, updataDisplayStandScene changes the scene, updataMapItemShow starts the
 * hall's build, and hallBuilt adds what needs finished plinths. The two HUDs are created when
 * first shown, so ui_ and friendsUi_ may be null until then.
 */
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"

#include <algorithm>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandHall.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandWindows.h"
#include "Classes/funcmodules/MainUIModule/DisPlayStandFriendMainUI.h"
#include "Classes/funcmodules/MainUIModule/DisPlayStandMainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/DisplayStandItemImage.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/DisplayStandConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "rules/StandAwards.h"

using namespace PelkoProtocol;

DisplayStandMgr* DisplayStandMgr::GetInstance() {
    return singleton<DisplayStandMgr>();
}

DisplayStandMgr::DisplayStandMgr()
    : hall_(engine::Ref<DisplayStandHall>(new DisplayStandHall)), windows_(std::make_unique<StandWindows>()) {}
DisplayStandMgr::~DisplayStandMgr() = default;

bool DisplayStandMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    for (const char* const event : {"userLevelChange", "newDay"})
        events->addEvent(this, &DisplayStandMgr::_OnFetchDisplayStandInfo, event);
    events->addEvent(this, &DisplayStandMgr::forgetWishes, "loginSuccess");
    return IModuleMgr::Init();
}

bool DisplayStandMgr::ResetModuleData() {
    // The handler ignores its payload, so it can be called directly with null.
    forgetWishes(nullptr);
    stand_ = {};
    cars_.clear();
    backgrounds_.clear();
    effects_.clear();
    windows_->record = nullptr;          // it would show the last player's payouts
    likesToGive_ = likesToReceive_ = 0;  // the server sends these only to players who have a stand
    return true;
}

// After a new login, no answer to an earlier request comes any more.
void DisplayStandMgr::forgetWishes(engine::Object*) {
    // Left set, the wish would make the next fetch in the background, such as the one on a new
    // day, take the player to his stand.
    wantsIn_ = false;
}

// --- The player's own stand.

bool DisplayStandMgr::judgeMachineIsInDisplayLib(uint32_t itemId, uint32_t index) const {
    // Only the first wNum entries of the array count. Id and index must both match, because
    // garage, hangar and dock number their machines separately: a car and a ship can both have
    // index 3.
    return std::ranges::any_of(std::span(stand_.astDisplayItems, stand_.wNum), [&](const DisplayItem& shown) {
        return shown.dwID == itemId && shown.dwIdx == index;
    });
}

// True means that the caller must stop; the message has then been shown already.
bool DisplayStandMgr::mustComeOffFirst(uint32_t itemId, uint32_t index) const {
    enum Text { car = 692, ship = 693, plane = 694 };
    if (!judgeMachineIsInDisplayLib(itemId, index)) return false;
    const auto kind = PelkoUtil::GetItemTypeByID(static_cast<int>(itemId));
    // Whatever is neither car nor ship gets the text for planes.
    tell(kind == ITEM_CAR ? car : kind == ITEM_SHIP ? ship : plane);
    return true;
}

bool DisplayStandMgr::judgeMachineCanDisplay(uint32_t itemId, uint32_t index) const {
    // A machine that would earn nothing is turned down, even if it isn't on the stand.
    return displayAwardOf(static_cast<int>(itemId)) >= 1 && !judgeMachineIsInDisplayLib(itemId, index);
}

int DisplayStandMgr::getMachineLevelByIndex(uint32_t index, uint32_t itemId) const {
    // The index has a meaning only within its kind, so the item's type decides where to look. Cars
    // come from the copy in cars_, which is empty until the garage has been received; planes and
    // ships are asked of their own managers.
    switch (PelkoUtil::GetItemTypeByID(static_cast<int>(itemId))) {
        case ITEM_CAR: {
            const CarInfo* car = getCarInfoByIndex(index);
            return car ? car->wCarLv : 0;
        }
        case ITEM_PLANE: {
            const Plane* plane = planes()->GetMyHangarDataByPlaneIndex(static_cast<int>(index));
            return plane ? plane->wLevel : 0;
        }
        case ITEM_SHIP: {
            const Ship* ship = sail()->getSailData()->getShipByIdx(index);
            return ship ? ship->wShipLevel : 0;
        }
        default:
            return 0;
    }
}

const CarInfo* DisplayStandMgr::getCarInfoByIndex(uint32_t index) const {
    // Searches by the car's own number, not by its position in the vector. The pointer leads into
    // cars_, so it must not be kept past the next onReceiveCarInfo or ResetModuleData.
    const auto car = std::ranges::find(cars_, index, &CarInfo::dwCarIdx);
    return car == cars_.end() ? nullptr : &*car;
}

std::span<const CarInfo> DisplayStandMgr::getCars() const {
    return cars_;
}

void DisplayStandMgr::onReceiveCarInfo(const GarageInfo& garage) {
    // The list is replaced, not merged, so cars that have left the garage disappear here too.
    cars_.assign(garage.astCarInfo, garage.astCarInfo + garage.bNumber);
    if (auto* library = whileOpen(windows_->library)) library->updataCarData();
}

bool DisplayStandMgr::hasReward() const {
    // A capacity of 0 means that the player has no stand yet.
    if (!stand_.wCapacity) return false;
    if (stand_.wPraisedTotal >= gameParameter(parameters::fullBottle)) return true;
    const int64_t now = DataManager::getInstance()->getServerTime();
    // A server time of 0 counts as not known yet. The wait must be exceeded, not just reached: if
    // it were 3600 seconds and the last award came at 1000, the answer would be false at 4600 and
    // true at 4601.
    return stand_.wAwardCount && now && now - stand_.dwAwardTime > gameParameter(parameters::goldenHandSeconds);
}

// Checks the level, then the diamonds, then the materials, and stops at the first of these that
// falls short, so the player hears of one kind of lack at a time.
bool DisplayStandMgr::jugdeNextStationCanOpen(int slot) {
    enum Text { levelTooLow = 701, neededMaterials = 716 };
    // Returns false so that a check can tell the player and leave in one statement.
    const auto refuse = [](std::string_view text) {
        tell(text);
        return false;
    };
    const UserData& user = *player();
    const auto* row = config<DisplayStandConfigData>().getDisplayStandDataByKey(slot);
    // Without a row for the slot there is nothing to open, and no message is shown.
    if (!row) return false;
    if (user.getCurLevel() < row->dwNeedLevel) return refuse(gameText(levelTooLow, {row->dwNeedLevel}));
    if (user.GetAttributeValueByID(BASEINFO_TYPE_DIAMOND) < static_cast<int64_t>(row->dwDiamond))
        return refuse(gameText(texts::tooFewDiamonds));

    const std::span materials(row->astItem, row->bItemNum);
    std::string lack;
    // A later lack overwrites an earlier one: if both materials are short, the second is named.
    // The full list added below makes up for that.
    for (const auto& material : materials) {
        if (PelkoUtil::GetItemNumByID(material.dwItemID) < material.dwItemNum)
            lack = gameText(texts::tooFewOf, {PelkoUtil::getNameInSentence(material.dwItemID)});
    }
    if (lack.empty()) return true;
    // The longer text reads materials[1], so it needs at least two entries. With a single one, the
    // sentence about what is lacking says enough.
    if (materials.size() > 1) {
        lack += gameText(neededMaterials,
                         {slot, PelkoUtil::getNameInSentence(materials[0].dwItemID), materials[0].dwItemNum,
                          PelkoUtil::getNameInSentence(materials[1].dwItemID), materials[1].dwItemNum});
    }
    return refuse(lack);
}

// --- The stand on screen.

StandView DisplayStandMgr::shownStand() const {
    // A generic lambda, because the own and the visited stand are different types with the same
    // field names. The machines aren't copied: the span points into stand_ or visited_ and is good
    // only until that stand's data are replaced.
    const auto view = [](const auto& stand) {
        return StandView{.capacity = stand.wCapacity,
                         .machines = {stand.astDisplayItems, stand.wNum},
                         .background = static_cast<int>(stand.dwBGid),
                         .effect = static_cast<int>(stand.dwEffid),
                         .opacity = stand.iAlphaID,
                         .highestProsperity = stand.dwProsperityHighest};
    };
    return isAtHome() ? view(stand_) : view(visited_);
}

// Adds up the prosperity by the kind and level of the machines. It isn't const, because it may
// also raise the record of the player's own stand.
uint32_t DisplayStandMgr::getCurrMachineProsperity(uint32_t& cars, uint32_t& ships, uint32_t& planes) {
    cars = ships = planes = 0;
    for (const DisplayItem& machine : shownStand().machines) {
        const int id = static_cast<int>(machine.dwID);
        const auto kind = PelkoUtil::GetItemTypeByID(id);
        const auto gain = static_cast<uint32_t>(vehicleFacts(id, machine.wLevel).prosperity);
        if (kind == ITEM_CAR) cars += gain;
        if (kind == ITEM_SHIP) ships += gain;
        if (kind == ITEM_PLANE) planes += gain;
    }
    const uint32_t total = cars + ships + planes;
    // The record only rises: with 900 on record a total of 950 makes it 950, and a later total of
    // 800 leaves it there. A visited stand keeps the figure that the server sent.
    if (isAtHome()) stand_.dwProsperityHighest = std::max(stand_.dwProsperityHighest, total);
    return total;
}

int DisplayStandMgr::countOf(int kind) const {
    return static_cast<int>(std::ranges::count_if(shownStand().machines, [kind](const DisplayItem& machine) {
        return PelkoUtil::GetItemTypeByID(static_cast<int>(machine.dwID)) == kind;
    }));
}

void DisplayStandMgr::getMachineNumByType(int kind, int& low, int& middle, int& high) const {
    enum Grade { S = 4, SS = 5, SSS = 6 };
    low = middle = high = 0;
    for (const DisplayItem& machine : shownStand().machines) {
        const int id = static_cast<int>(machine.dwID);
        if (PelkoUtil::GetItemTypeByID(id) != kind) continue;
        const int grade = vehicleGrade(id);
        // Each comparison adds 0 or 1. Grades 3, 4, 6 and 6 give low 1, middle 0 and high 2; other
        // grades are not counted.
        low += grade == S;
        middle += grade == SS;
        high += grade == SSS;
    }
}

// --- The scene of a display stand.

void DisplayStandMgr::EnterDisplayStandScene() {
    // Back to the normal view, which also forgets the selected slot, before the old plinths go.
    setCurrShowStatus(0);
    MainUIMgr::getInstance()->PlayEnterDisplayStandCloudEffect(true);
}

void DisplayStandMgr::updataDisplayStandScene() {
    auto* const town = townItems();
    town->RemoveAllMapItemEvent();
    town->removeAllItems();
    DisplayStandMapMgr::getInstance()->InitMapData();
    // Entering the scene builds the stand. From one stand to another the scene stays, so the stand is built here.
    if (!SceneMgr::GetInstance()->SwitchScene(SCENE_DISPLAY_STAND)) updataMapItemShow();
    // The same test as in shownStand, so the HUD and the plinths belong to the same stand.
    isAtHome() ? ShowMainUi() : ShowFriendMainUI();
}

void DisplayStandMgr::updataMapItemShow() {
    EventDispacher::getInstance()->addEvent(this, &DisplayStandMgr::clickItem, "clickMapItem");
    // The view need not outlive this call, since the hall copies what it uses later. hallBuilt
    // runs some frames after it, once the last plinth is in place.
    hall_->build(shownStand(), {this, &DisplayStandMgr::hallBuilt});
}

void DisplayStandMgr::hallBuilt() {
    // Opacity and view are applied to the items that exist at that moment, so both have to wait
    // until the build is over.
    showDecoration();
    setCurrShowStatus(0);
    if (isAtHome()) {
        // The hall has built this slot as locked or hidden, as for a friend's stand. Only the
        // owner may open more: with 5 open slots, the sixth becomes the one to open.
        hall_->show(hall_->openSlots() + 1, {SLOT_CAN_OPEN});
        if (ui_) ui_->updataLikeRewardBtnStatus();
    } else {
        fire("EVENT_VISITOR_DISPLAY_FRIEND_SUCCESS");
    }
}

void DisplayStandMgr::removeLayerItem() {
    // The selection is dropped first, so that it doesn't refer to a slot that is being taken down.
    selected_ = nullptr;
    hall_->clear();
}

void DisplayStandMgr::removeAllSceneEvent() {
    EventDispacher::getInstance()->removeEvent(this, "clickMapItem");
}

void DisplayStandMgr::clickItem(engine::Object* payload) {
    auto* const touched = dynamic_cast<EventTypes::EventMapItemData*>(payload);
    // Payloads of another type and items that aren't stand slots give null in one of the casts,
    // and the tap is ignored.
    auto* const image = touched ? dynamic_cast<DisplayStandItemImage*>(touched->item) : nullptr;
    if (image) image->getBaseItem()->onClick();
}

// Stores the view before telling the HUD, so that getCurrShowStatus already gives the new value
// when the HUD updates itself.
void DisplayStandMgr::setCurrShowStatus(int view) {
    view_ = view;
    hall_->setView(view);
    if (!view) updataLastSeletItem(nullptr);
    if (ui_) ui_->updataShowStatus();
}

void DisplayStandMgr::updataLastSeletItem(DisplayStandItemImage* slot) {
    // The cast holds because what is stored below is a DisplayStandItemImage.
    auto* const last = static_cast<DisplayStandItemImage*>(selected_.get());
    // Going from slot A to slot B hides A and shows B; choosing A again leaves it visible. With
    // null nothing is hidden or shown, only the selection is forgotten.
    if (slot && last && last != slot) last->showItem(false);
    if (slot) slot->showItem(true);
    selected_ = slot;
}

// --- The HUDs.

void DisplayStandMgr::updataChatInfo() {
    for (DisplayStandHud* const hud : std::initializer_list<DisplayStandHud*>{ui_, friendsUi_}) {
        if (hud) hud->updataChatInfo();
    }
}

DisPlayStandMainUI* DisplayStandMgr::getMainUI() const {
    return ui_;
}

void DisplayStandMgr::setMainUIVisble(bool visible) {
    if (ui_) ui_->enterOrLeave(visible);
}

namespace {

template <class Hud, class Other>
void bringHud(engine::Ref<Hud>& hud, engine::Ref<Other>& other) {
    if (!hud) hud = Hud::create();
    // The HUD may still hang on the layer from an earlier call, so it is taken off before it is
    // added again.
    hud->removeFromParent(false);
    layers()->getDisplayStandMainUILayer()->addChild(hud);
    // The data are refreshed before the HUD is made visible. The other HUD is only hidden below,
    // and used again on the next visit.
    hud->updataMainUIData();
    hud->setVisible(true);
    if (other) other->setVisible(false);
}

}  // namespace

void DisplayStandMgr::ShowMainUi() {
    bringHud(ui_, friendsUi_);
}
void DisplayStandMgr::ShowFriendMainUI() {
    bringHud(friendsUi_, ui_);
}

// --- Backgrounds and effects.

int DisplayStandMgr::getStatusByBgID(int id) const {
    enum Status { notOwned = 1, owned = 2, inUse = 3 };
    const int used[] = {static_cast<int>(stand_.dwBGid), static_cast<int>(stand_.dwEffid), stand_.iAlphaID};
    // Being in use is tested first, so it wins over owned. One search over the three ids is enough
    // only as long as backgrounds, effects and opacities don't share ids.
    if (std::ranges::count(used, id)) return inUse;
    return std::ranges::count(backgrounds_, id) || std::ranges::count(effects_, id) ? owned : notOwned;
}

// Reads the stored stand, which a preview doesn't change, so calling this is also the way to undo
// one.
void DisplayStandMgr::showDecoration() {
    const StandView stand = shownStand();
    setMapItemOpacity(stand.opacity);
    DisplayStandMapMgr::getInstance()->changeDisplayStandBg(stand.background);
    hall_->setEffect(stand.effect);
}

// Changes the picture and leaves stand_ as it is. The item's type tells a background from an
// effect; an id of another type does nothing.
void DisplayStandMgr::changeCurrShowBgOrEff(int id) {
    const auto kind = PelkoUtil::GetItemTypeByID(id);
    if (kind == ITEM_STAND_BACKGROUND) DisplayStandMapMgr::getInstance()->changeDisplayStandBg(id);
    if (kind == ITEM_STAND_EFFECT) hall_->setEffect(id);
}

void DisplayStandMgr::setMapItemOpacity(int id) {
    hall_->setOpacity(id);
}

// The id isn't needed: background, effect and opacity are all set again from the stored stand.
void DisplayStandMgr::backFromPreview(int) {
    showDecoration();
}

void DisplayStandMgr::endTrial() {
    // The server has refused to sell or use what was tried on. By now the player may be trying on another one.
    if (layers()->getOperationStatus() != OPERATION_CHANGE_BACKGROUND) showDecoration();
}
