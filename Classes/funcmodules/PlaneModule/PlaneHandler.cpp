/*
 * Applies the server's answers to the data that PlaneMgr holds and refreshes the map and those
 * windows that are open. The tables at the end pair a command with the member of the answer's body
 * to read and the function that takes it. The hangar is the player's own, so its changes hold
 * whichever town he is in. An apron's record is written only while its town is on screen, which is
 * checked with isSameTown or, in planeCameHome, by the plane's owner and index.
 */
#include <span>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/SpeedUp.h"
#include "Classes/funcmodules/MapItemModule/TourItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PlaneModule/AirAnswers.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/PlaneModule/UI/PlaneWindows.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourWindows.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

HangarData& hangar() {
    return *planes()->GetHangarData();
}

PlaneWindows& planeWindows() {
    return planes()->windows();
}
void updateHangar() {
    if (auto* dialog = whileOpen(planeWindows().hangar)) dialog->updateDialog();
}
void closeInfo() {
    if (auto* dialog = whileOpen(planeWindows().info)) dialog->closeDialog();
}

void updateFriendsHud() {
    friends()->GetFriendUI()->updatePlaneTip();
}

// --- The hangar.

void hangarCame(const FetchGaragePlaneRsp& answer, const Asked&) {
    hangar().setData(answer);
    const PlaneDrawingInfo& drawings = answer.stPlaneDrawingInfo;
    // The two pointers bound the filled part of the array, so only the first wPlaneDrawingNum ids
    // are taken over. They replace the former list as a whole.
    planes()->setDrawings({drawings.planeDrawingID, drawings.planeDrawingID + drawings.wPlaneDrawingNum});
    updateHangar();
    if (auto* terminal = whileOpen(planes()->tourWindows().terminal)) terminal->updateDialog();
    if (auto* qualityUp = whileOpen(planeWindows().qualityUp)) qualityUp->hangarChanged();
    TourItemMgr::getInstance()->updateTourItems();
}

void hangarGrew(const AirExpandGarageRsp& answer, const Asked&) {
    // The answer brings the new total, not the number of places added, so it is assigned.
    hangar().setCapacity(static_cast<uint16_t>(answer.dwMaxGarageCapacity));
    if (auto* dialog = whileOpen(planeWindows().hangar)) dialog->updateCapacity();
}

void parkingTimesCame(const PlaneAddParkingTimesRsp& answer, const Asked&) {
    hangar().SetMaxTimes(answer.bMaxTimes);
    hangar().SetParkingTimes(answer.bParkingTimes);
    if (auto* dialog = whileOpen(planeWindows().hangar)) dialog->updateParkingTimes();
    if (auto* panel = whileOpen(planeWindows().times)) panel->updateView();
    updateFriendsHud();
    if (MainUI* hud = MainUIMgr::getUI()) hud->updatePlaneInfo();
}

void planeRose(const UpgradePlaneRsp& answer, const Asked&) {
    const Plane& plane = answer.stPlane;
    // A positive index names the plane that was used up, and 0 means that parts were. With a
    // negative index neither the planes nor the parts lose anything.
    if (answer.iEatPlaneIndex > 0) hangar().DelPlane(answer.iEatPlaneIndex);
    if (answer.iEatPlaneIndex == 0) hangar().UpdatePlanePart(answer.stItem.iItemID, answer.stItem.iItemNumber);
    hangar().UpdatePlane(plane);
    // The picked material has been used up. If it were kept, it could still name a plane that the
    // hangar no longer holds.
    planes()->ClearSelectData();
    updateHangar();
    if (auto* dialog = whileOpen(planeWindows().levelUp)) dialog->updateWithUpgradeExp(plane);
    auto* change = EventTypes::EventNormalData2::create();
    change->first = static_cast<int>(plane.dwIdx);
    change->second = plane.wLevel;
    fire("EVENT_PLANE_LEVEL_CHANGE", change);
}

void planeReachedNextGrade(const UpStagePlaneRsp& answer, const Asked&) {
    const Plane& plane = answer.stPlane;
    madeOnce(planeWindows().qualityUpEffect)->showDialog(static_cast<int>(plane.dwID), plane.wLevel);
    if (auto* dialog = whileOpen(planeWindows().qualityUp)) dialog->show(false);
    // Only the first bPlaneNum entries of the array are filled; with 0 no plane is taken away.
    for (const int eaten : std::span(answer.eatPlane, answer.bPlaneNum)) hangar().DelPlane(eaten);
    hangar().UpdatePlane(plane);
    updateHangar();
}

void planeTurnedInto(const PlaneRemakeRsp& answer, const Asked&) {
    // The answer holds just the index and the new id, so the rest of the plane, such as its level,
    // comes from the hangar's record. If the hangar has no such plane, nothing changes and no
    // effect is shown.
    const Plane* held = planes()->GetMyHangarDataByPlaneIndex(answer.iPlaneIndex);
    if (!held) return;
    Plane plane = *held;
    // Read before the id is overwritten, because the effect shows the change from the old model to
    // the new one.
    const int before = static_cast<int>(plane.dwID);
    plane.dwID = static_cast<uint32_t>(answer.iTargetPlaneID);
    hangar().UpdatePlane(plane);
    madeOnce(planeWindows().changeEffect)->showDialog(before, answer.iTargetPlaneID);
    updateHangar();
    if (auto* dialog = whileOpen(planeWindows().change)) dialog->UpdateDialog(plane);
}

// --- The aprons of the town on screen. What comes about another town is of no use any more, since it is fetched
// anew when the player goes there.

void setApron(const Apron& apron, const Asked& asked) {
    if (isSameTown(asked)) planes()->GetApronData()->updateApronData(apron);
}

// Before the plane leaves, what it has earned drops onto the map.
void leaveApron(const Apron& apron) {
    // The stored record still tells the plane, its level and its parking time, from which the
    // earnings are worked out. The next line replaces it, so the two can't change places. A null
    // record is fine here: it drops nothing.
    planes()->dropRewardItemOnApron(planes()->GetApronData()->getApronData(apron.wPosID));
    planes()->GetApronData()->updateApronData(apron);
}
void emptyApron(const Apron& apron, const Asked& asked) {
    if (isSameTown(asked)) leaveApron(apron);
}

void apronsCame(const PlaneFetchParkPosRsp& answer, const Asked& asked) {
    // The list describes the town that was asked about. Stored after the player has moved on, it
    // would put that town's planes on the aprons he sees now.
    if (!isSameTown(asked)) return;
    planes()->GetApronData()->setApronData(answer.stParkPosInfo);
    planes()->updatePlaneItems(true, 0);
    if (auto* dialog = whileOpen(planeWindows().info)) dialog->updatePassenger();
}

void apronOpened(const PlaneExpandParkPosRsp&, const Asked& asked) {
    if (!isSameTown(asked)) return;
    planes()->GetApronData()->openApronLot();
    planes()->updatePlaneItems(true, 0);
}

void planeParked(const PlaneParkRsp& answer, const Asked& asked) {
    constexpr uint8_t isParked = 1;
    planes()->showPlaneSelectDialog(0, false);
    SoundManager::GetInstance()->PlayEffect("sound/Park.mp3", false);
    // The server tells how many times are left, but HangarData stores how many are used: with 5
    // allowed and 3 left, it keeps 2. The daily maximum must therefore be known already; while it
    // is 0, the number left reads as 0.
    hangar().SetLeftParkingTimes(static_cast<uint8_t>(answer.iRemParkTimes));
    hangar().UpdatePlane(answer.stPlane);
    // Set after the whole record, so that this state holds whatever the record said. Any state but
    // 0 keeps the plane out of IsFreeByPlaneIndex.
    hangar().UpdatePlaneState(answer.stPosInfo.dwPlaneIdx, isParked);
    setApron(answer.stPosInfo, asked);
    planes()->updatePlaneItems(false, 0);
    updateFriendsHud();
}

// Also comes without a request, when a plane's time is over: the player may be looking at it, or be in another
// town.
void planeCameHome(const PlaneBackhomeRsp& answer, const Asked&) {
    hangar().UpdatePlane(answer.stPlane);
    hangar().UpdatePlaneState(answer.dwPlaneIdx, 0);
    const Apron* apron = planes()->GetApronData()->getApronData(answer.wPosID);
    // An index counts only together with its owner, as the apron of the same number on screen may
    // hold somebody else's plane, or none. Then the hangar alone is changed, and nothing drops
    // onto the map.
    if (!apron || apron->ullOwnerID != UserData::g_UserId || apron->dwPlaneIdx != answer.dwPlaneIdx) return;
    leaveApron(answer.stPosInfo);
    planes()->updatePlaneItems(false, 0);
}

void planeSentBack(const PlaneExpelRsp& answer, const Asked& asked) {
    // Elsewhere this leaves the aprons alone and drops nothing, but the map is still redrawn and
    // the window closed.
    emptyApron(answer.stPosInfo, asked);
    planes()->updatePlaneItems(true, 0);
    closeInfo();
}

void planePaidOut(const PlaneFetchProfitRsp& answer, const Asked& asked) {
    emptyApron(answer.stPosInfo, asked);
    planes()->updatePlaneItems(true, 0);
    closeInfo();
}

void allPaidOut(const BatchFetchFlightAwardRsp& answer, const Asked& asked) {
    constexpr int nothingThere = 666;
    // No payments means that no plane had earned anything yet, so the player is told and the
    // window stays open.
    if (!answer.bNumber) return tell(nothingThere);
    // Each paid apron drops its own earnings and gets its new record; the map is redrawn once,
    // after the last of them.
    for (const PlaneFetchProfitRsp& paid : std::span(answer.astFetchProfits, answer.bNumber))
        emptyApron(paid.stPosInfo, asked);
    planes()->updatePlaneItems(true, 0);
    closeInfo();
}

// --- Passengers.

// Its balloon tells whether there is a code.
void codeChanged(const Apron& apron, const Asked& asked) {
    // Both setting and cancelling a code bring the apron's full record, so one function serves for
    // the two.
    if (!isSameTown(asked)) return;
    planes()->GetApronData()->updateApronData(apron);
    planes()->updatePlaneItems(true, 0);
    if (auto* dialog = whileOpen(planeWindows().info)) dialog->updatePassword();
}

void apronLocked(const SetAirPasswordRsp& answer, const Asked& asked) {
    codeChanged(answer.stApron, asked);
}

void apronUnlocked(const CancelAirPasswordRsp& answer, const Asked& asked) {
    codeChanged(answer.stApron, asked);
}

void boarded(const AirApplyJoinRsp& answer, const Asked& asked) {
    player()->decreaseBoardingTimes();
    // The friend is the owner of the town that was asked about, not of the one on screen, so the
    // right one is marked even if the player has moved on meanwhile.
    friends()->SetFriendStatusByUid(asked.place().owner, true, FRIENDSTATE_PLANE_TAKEN);
    setApron(answer.stApron, asked);
    closeInfo();
    updateFriendsHud();
}

void passengerLeft(const AirRejectApplyJoinRsp& answer, const Asked& asked) {
    setApron(answer.stApron, asked);
    if (auto* dialog = whileOpen(planeWindows().info)) dialog->updatePassenger();
}

using Param = AirResponseParam;
// When all planes are to be paid out and there is nothing to pay, the answer is an error with an empty body.
// `allPaidOut` gets it nevertheless, and tells the player.
using PlaneHandler = Answers<Air_Response>;

// The member named in a row must be the one that the server fills for that command, as the
// function sees nothing else of the body.
const PlaneHandler answers{
    .rows = {{AIR_FETCH_GARAGE_PLANE, take<&Param::stFetchGaragePlaneRsp, hangarCame>},
             {AIR_EXPAND_GARAGE, take<&Param::stAirExpandGarageRsp, hangarGrew>},
             {AIR_PLANE_EXPAND_PARK_POS, take<&Param::stPlaneExpandParkPosRsp, apronOpened>},
             {AIR_PLANE_FETCH_PARK_POS, take<&Param::stPlaneFetchParkPosRsp, apronsCame>},
             {AIR_PLANE_ADD_PARKING_TIMES, take<&Param::stPlaneAddParkingTimesRsp, parkingTimesCame>},
             {AIR_PLANE_PARK, take<&Param::stPlaneParkRsp, planeParked>},
             {AIR_PLANE_BACKHOME, take<&Param::stPlaneBackhomeRsp, planeCameHome>},
             {AIR_PLANE_EXPEL, take<&Param::stPlaneExpelRsp, planeSentBack>},
             {AIR_PLANE_FETCH_PROFIT, take<&Param::stPlaneFetchProfitRsp, planePaidOut>},
             {AIR_SET_AIR_PASSWORD, take<&Param::stSetAirPasswordRsp, apronLocked>},
             {AIR_CANCEL_AIR_PASSWORD, take<&Param::stCancelAirPasswordRsp, apronUnlocked>},
             {AIR_APPLY_JOIN, take<&Param::stAirApplyJoinRsp, boarded>},
             {AIR_REJECT_APPLY_JOIN, take<&Param::stAirRejectApplyJoinRsp, passengerLeft>},
             {AIR_UPGRADE_PLANE, take<&Param::stUpgradePlaneRsp, planeRose>},
             {AIR_UP_STAGE_PLANE, take<&Param::stUpStagePlaneRsp, planeReachedNextGrade>},
             {AIR_PLANE_REMAKE, take<&Param::stPlaneRemakeRsp, planeTurnedInto>},
             {AIR_BATCH_FETCH_FLIGHT_AWARD, take<&Param::stBatchFetchFlightAwardRsp, allPaidOut>}},
    .refused = [](const Air_Response& answer, const Asked&) {
        return answer.bCommand == AIR_BATCH_FETCH_FLIGHT_AWARD ? Refusal::tellAndAccept : Refusal::tell;
    }};

// Speeding up has its own kind of answer. These rows only pass on the index of the apron or tour,
// and PlaneMgr then finishes it.
const Answers<Accelerate_Response> finished{
    {{ACCELERATE_APRON, spedUp<[](auto& apron) { planes()->ProcessPlaneAccRsp(apron.stAccApronRspParam.wIdx); }>},
     {ACCELERATE_TOUR,
      spedUp<[](auto& tour) { planes()->ProcessTourAccRsp(static_cast<int>(tour.stAccFlightRspParam.dwIdx)); }>}}};

}  // namespace
