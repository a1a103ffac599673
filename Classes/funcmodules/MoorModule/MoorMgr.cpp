/*
 * Keeps the berths of the town on screen and the player's mooring times, and brings the map and
 * the open windows up to date when either changes. News from the server is stored first, then
 * runClock() starts or stops the clock as the new times require, and then the berths are drawn.
 * Between answers, tick() counts the times down by itself. Windows are informed only while they
 * are open.
 */
#include "Classes/funcmodules/MoorModule/MoorMgr.h"

#include <algorithm>

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/MoorItemMgr.h"
#include "Classes/funcmodules/MoorModule/UI/MoorDialog.h"
#include "Classes/funcmodules/MoorModule/UI/MoorNoteDialog.h"
#include "Classes/funcmodules/MoorModule/UI/MoorNpcSelectDialog.h"
#include "Classes/funcmodules/MoorModule/UI/ShipSelectDialog.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/DailyLimits.h"
#include "data/player/DataManager.h"
#include "data/tables/SailConfigData.h"
#include "data/tables/TimesLimitConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

MoorMgr* MoorMgr::GetInstance() {
    return singleton<MoorMgr>();
}

// Constructor and destructor stand here because the header only declares the window classes that
// the Ref members point to, and their full types are known here.
MoorMgr::MoorMgr() = default;
MoorMgr::~MoorMgr() = default;

// A lost connection may bring the player home from a friend. Then the windows that choose a ship and a crew for
// the friend's berth have to close.
bool MoorMgr::Init() {
    const auto leaveFriend = [this](engine::Object*) {
        if (auto* open = whileOpen(shipSelect_)) open->show(false);
        if (auto* open = whileOpen(crewSelect_)) open->show(false);
    };
    const auto dayBegan = [this](engine::Object*) {
        const int free = config<TimesLimitConfigData>().getFreeTimesLimitByType(dailyLimits::moorings);
        // Times bought the day before lapse: with 3 free ones, the new day starts at 0 used, 3 at
        // most and 3 left.
        SetMoorTimes(moorTimesStruct::of(0, static_cast<uint8_t>(free)));
    };
    EventDispacher::getInstance()->addEvent(this, leaveFriend, "backHomeFromFriend");
    EventDispacher::getInstance()->addEvent(this, dayBegan, "newDay");
    return IModuleMgr::Init();
}

bool MoorMgr::ResetModuleData() {
    data_ = {};
    times_ = {};
    // With no berths left, this stops the clock.
    runClock();
    return true;
}

int MoorMgr::priceOfNextTime() const {
    const auto& limits = config<TimesLimitConfigData>();
    // Whatever the maximum has beyond the free times was bought. With 3 free and a maximum of 5,
    // the price is looked up for 2.
    return limits.getCostByTypeAndTimes(dailyLimits::moorings,
                                        times_.maximum - limits.getFreeTimesLimitByType(dailyLimits::moorings));
}

// --- The time of what is built and of the ships that lie here.

void MoorMgr::runClock() {
    const bool isNeeded = std::ranges::any_of(data_.GetAllMoorData(), [](const MoorDataStruct& berth) {
        return berth.moorInfo.dwLeftTime || berth.moorInfo.dwBldLeftTime;
    });
    if (!isNeeded) return clock_.stop();
    // A running clock is left alone, as starting it anew at each update would put off the next
    // tick.
    if (!clock_.isRunning()) clock_.every(1000, {this, &MoorMgr::tick});
}

void MoorMgr::tick() {
    std::vector<int> ready;
    for (MoorDataStruct& berth : data_.GetAllMoorData()) {
        MoorPos& record = berth.moorInfo;
        // True only in the tick that goes from 1 to 0. The first test keeps a time of 0 from
        // wrapping around to a huge number.
        const bool isBuilt = record.dwBldLeftTime && !--record.dwBldLeftTime;
        const bool isFull = record.dwLeftTime && !--record.dwLeftTime && record.dwShipID;
        if (isBuilt || isFull) ready.push_back(record.wPosID);
    }
    // Drawn only after all times are counted, and by number, so no reference into the list is
    // needed any more.
    for (const int berth : ready) drawBerth(berth);
    if (auto* open = whileOpen(dialog_)) open->UpdateTime();
    // Stops the clock once the last time has run out.
    runClock();
}

void MoorMgr::drawBerth(int berthId) {
    const MoorDataStruct* berth = data_.GetMoorDataByMoorID(berthId);
    if (berth) MoorItemMgr::getInstance()->updateMoor(*berth);
}

// --- What the server tells.

void MoorMgr::UpdateAllMoorPosData(const MoorPosInfo& berths) {
    data_.SetAllMoorsData(berths);
    runClock();
    // initMoorData() is handed no berths, so the new ones have to be in data_ before.
    MoorItemMgr::getInstance()->initMoorData();
    if (auto* open = whileOpen(dialog_)) open->berthsHaveChanged();
}

void MoorMgr::SetMoorTimes(const moorTimesStruct& times) {
    times_ = times;
    friends()->GetFriendUI()->updateMoorTip();
    if (auto* open = whileOpen(note_)) open->updateDialog();
}

void MoorMgr::updateMoor(const MoorPos& berth) {
    data_.updateMoorData(berth);
    runClock();
    drawBerth(berth.wPosID);
    auto* const open = whileOpen(dialog_);
    if (open && open->berth() == berth.wPosID) open->berthsHaveChanged();
}

void MoorMgr::OnMoorRsp(const ShipMoorRsp& answer, bool isHere) {
    // The server sends the times left, and those used follow from the maximum. With a maximum of
    // 5, an answer of 2 gives 3 used; -1 counts as 0 left and 7 as 5 left, so the subtraction
    // below cannot wrap.
    const auto left = static_cast<uint8_t>(std::clamp(answer.iRemMoorTimes, 0, int{times_.maximum}));
    SetMoorTimes({static_cast<uint8_t>(times_.maximum - left), times_.maximum, left});
    if (isHere) updateMoor(answer.stPosInfo);
    sail()->updateShipState(answer.stPosInfo.dwShipIdx, SHIP_MOORED);
    sail()->updateShipInfo(answer.stShip);
}

// A ship may come home by itself, too, while the player looks at its berth or is somewhere else.
void MoorMgr::OnMoorBackHome(const ShipBackhomeRsp& answer) {
    MoorPos berth = answer.stPosInfo;
    berth.wPosID = answer.wPosID;
    const MoorDataStruct* shown = data_.GetMoorDataByMoorID(berth.wPosID);
    // Berth numbers recur from town to town, so the number alone is not enough. The record held
    // must also name this player and this ship, or another town's berth would be overwritten.
    const bool isItsBerth =
        shown && shown->moorInfo.ullOwnerID == UserData::g_UserId && shown->moorInfo.dwShipIdx == answer.dwShipIdx;
    if (isItsBerth) updateMoor(berth);
    sail()->updateShipState(answer.dwShipIdx, SHIP_IN_DOCK);
    sail()->updateShipInfo(answer.stShip);
}

void MoorMgr::OnMoorExpandRsp() {
    // Berths are numbered from 1 without gaps, so with 3 in the list the new one is number 4. An
    // entry for a berth not yet built would shift this count.
    const auto number = static_cast<uint16_t>(data_.GetAllMoorData().size() + 1);
    const auto* row = config<SailConfigData>().getSailSeaPortConfigByID(number);
    // Without a table row the building time is 0, and the berth counts as empty at once.
    data_.updateMoorData({.dwBldLeftTime = row ? static_cast<uint32_t>(row->iBuildTime) : 0, .wPosID = number});
    runClock();
    MoorItemMgr::getInstance()->initMoorData();
}

void MoorMgr::OnMoorAccelerateRsp(int berthId) {
    data_.setMoorBuildLeftTimeByID(berthId, 0);
    runClock();
    // tick() skips a time that is already 0, so it would not draw this berth.
    drawBerth(berthId);
}

// --- Windows.

void MoorMgr::ShowMoorDialog(const MoorPos& berth) {
    madeOnce(dialog_)->showDialog(berth);
    if (auto* open = whileOpen(shipSelect_)) open->show(false);
}

void MoorMgr::ShowShipSelect(uint16_t berthId) {
    madeOnce(shipSelect_)->showDialog(berthId);
}

void MoorMgr::ShowMoorNpcSelectDialog(const MoorPos& berth, const std::vector<int>& crew) {
    madeOnce(crewSelect_)->showDialog(berth, crew);
}

void MoorMgr::crewChosen(const std::vector<int>& crew) {
    // The choice comes from the crew window and is dropped if the berth's window has closed
    // meanwhile.
    if (auto* open = whileOpen(dialog_)) open->setCrew(crew);
}

void MoorMgr::ShowMoorNoteDialog(bool show, engine::Point place) {
    // This comes first even for hiding, because the next line uses note_ directly.
    madeOnce(note_)->setPosition(place);
    note_->show(show);
}
