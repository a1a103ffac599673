// The airport's requests. Each keeps the player from pressing anything else until its answer.

#include <algorithm>
#include <type_traits>

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

// For bodies that are plain members of AirRequestParam. Body is deduced from the member pointer
// alone, so callers can pass a bare braced list and name its fields. Nothing checks that the
// command belongs to the member: each caller has to pair them rightly.
template <class Body>
void send(AIR_CMD command, Body AirRequestParam::*arm, const std::type_identity_t<Body>& body) {
    // The lambda holds arm and body by reference, and body is often a temporary of the caller, so
    // it is good only while this call lasts.
    askAndWait<Air_Request>(command, [&](Air_Request& request) { request.stRequestParam.*arm = body; });
}

// For tour bodies, whose place in the request is found by their type through arm<Body>(). Callers
// must therefore spell out the type: a bare braced list gives nothing to deduce Body from.
template <class Body>
void sendTour(AIR_CMD command, const Body& body) {
    askAndWait<Air_Request>(command,
                            [&body](Air_Request& request) { request.stRequestParam.template arm<Body>() = body; });
}

// For commands that need no more than their number; nothing is filled into stRequestParam here.
void send(AIR_CMD command) {
    askAndWait<Air_Request>(command);
}

// A list that is too long keeps its full count. The request can't be packed then, and isn't sent: better than
// sending a part of the list.
template <class Number, size_t room>
void putList(const std::vector<int>& ids, Number& number, int32_t (&list)[room]) {
    // The room is deduced from the array itself, so the copy can't run past its end. With room for
    // 5 and 7 ids, 5 are copied and number becomes 7, which is how the excess shows.
    std::copy_n(ids.begin(), std::min(ids.size(), room), list);
    number = static_cast<Number>(ids.size());
}

// Some bodies hold the index signed, and a braced initializer refuses an unsigned variable there
// as narrowing. The 32 bits stay the same, so 4294967295 goes out as -1 and casting back restores
// it.
int32_t signedIndex(uint32_t planeIndex) {
    return static_cast<int32_t>(planeIndex);
}

}  // namespace

// --- The hangar and the aprons.

void PlaneMgr::SendFetchGaragePlaneReq() {
    send(AIR_FETCH_GARAGE_PLANE);
}
void PlaneMgr::sendAirExpandGarageReq() {
    send(AIR_EXPAND_GARAGE);
}
void PlaneMgr::sendPlaneExpandParkPosReq() {
    send(AIR_PLANE_EXPAND_PARK_POS);
}
// Asks for the aprons of the town where the player is now, which may be a friend's. The old plane
// items go before the request does, and away from home tours_ is left as it is.
void PlaneMgr::SendPlaneFetchParkPosReq() {
    removePlaneItems();
    if (isAtHome()) tours_ = myTours_;  // he may have been at a friend's, whose tours aren't his
    send(AIR_PLANE_FETCH_PARK_POS, &AirRequestParam::stPlaneFetchParkPosReq,
         {.ullUid = dataManager()->getCurrentUid()});
}
void PlaneMgr::sendPlaneAddParkingTimesReq(uint16_t apron, uint32_t planeIndex) {
    send(AIR_PLANE_ADD_PARKING_TIMES, &AirRequestParam::stPlaneAddParkingTimesReq,
         {.iPlaneIndex = signedIndex(planeIndex), .iPosIndex = apron});
}
// An apron's number means something only together with its town, so the current town's uid goes
// along. The same number is another place at home than at a friend's.
void PlaneMgr::sendPlaneParkReq(uint16_t apron, uint32_t planeIndex) {
    send(AIR_PLANE_PARK, &AirRequestParam::stPlaneParkReq,
         {.dwPlaneIdx = planeIndex, .ullPosUid = dataManager()->getCurrentUid(), .wPosID = apron});
}
void PlaneMgr::sendPlaneBackhomeReq(uint32_t planeIndex) {
    send(AIR_PLANE_BACKHOME, &AirRequestParam::stPlaneBackhomeReq, {.dwPlaneIdx = planeIndex});
}
void PlaneMgr::sendPlaneExpelReq(uint16_t apron) {
    send(AIR_PLANE_EXPEL, &AirRequestParam::stPlaneExpelReq, {.wPosID = apron});
}
void PlaneMgr::sendPlaneFetchProfitReq(uint16_t apron) {
    send(AIR_PLANE_FETCH_PROFIT, &AirRequestParam::stPlaneFetchProfitReq, {.wPosID = apron});
}
// Takes no plane from the caller: the index in the body is the constant 1, whatever the hangar
// holds.
void PlaneMgr::sendBatchFetchFlightAwardReq() {
    send(AIR_BATCH_FETCH_FLIGHT_AWARD, &AirRequestParam::stBatchFetchFlightAwardReq, {.dwPlaneIndex = 1});
}
void PlaneMgr::sendSetAirPasswordReq(uint16_t apron, uint16_t password) {
    send(AIR_SET_AIR_PASSWORD, &AirRequestParam::stSetAirPasswordReq, {.dwIdx = apron, .wPassword = password});
}
void PlaneMgr::sendCancelAirPasswordReq(uint16_t apron) {
    send(AIR_CANCEL_AIR_PASSWORD, &AirRequestParam::stCancelAirPasswordReq, {.dwIdx = apron});
}
void PlaneMgr::sendAirApplyJoinReq(uint16_t apron, uint16_t password) {
    send(AIR_APPLY_JOIN, &AirRequestParam::stAirApplyJoinReq, {.wIdx = apron, .wPassword = password});
}
void PlaneMgr::sendAirRejectApplyJoinReq(uint16_t apron, uint64_t passenger) {
    send(AIR_REJECT_APPLY_JOIN, &AirRequestParam::stAirRejectApplyJoinReq, {.wIdx = apron, .ullUid = passenger});
}
// Mind the order of the last two arguments: the count comes before the part's id. Both are int, so
// swapping them still compiles.
void PlaneMgr::sendPlaneLevelUp(uint32_t planeIndex, uint32_t eatenPlane, int count, int partId) {
    send(AIR_UPGRADE_PLANE, &AirRequestParam::stUpgradePlaneReq,
         {.iPlaneIndex = signedIndex(planeIndex),
          .iEatPlaneIndex = signedIndex(eatenPlane),
          .stItem = {.iItemID = partId, .iItemNumber = count}});
}
// The body is built in a variable first because putList has to write both its counter and its
// array. For three eaten planes bPlaneNum is 3 and the first three places of eatPlane are filled;
// the rest keep their initial values.
void PlaneMgr::sendPlaneQualityUpReq(uint32_t planeIndex, const std::vector<int>& eatenPlanes) {
    UpStagePlaneReq request{.iPlaneIndex = signedIndex(planeIndex)};
    putList(eatenPlanes, request.bPlaneNum, request.eatPlane);
    send(AIR_UP_STAGE_PLANE, &AirRequestParam::stUpStagePlaneReq, request);
}
// The target is a plane's id and not an index, but its field is signed too, so it takes the same
// cast.
void PlaneMgr::sendPlaneRemakeReq(uint32_t planeIndex, uint32_t targetPlaneId) {
    send(AIR_PLANE_REMAKE, &AirRequestParam::stPlaneRemakeReq,
         {.iPlaneIndex = signedIndex(planeIndex), .iTargetPlaneID = signedIndex(targetPlaneId)});
}

// --- The tours.

void PlaneMgr::sendFetchFlightReq() {
    send(AIR_FETCH_FLIGHT);
}
// Names the flight itself, since no plane is on it yet. Most requests below name a flight by its
// plane instead.
void PlaneMgr::sendContructFlightReq(uint32_t flight) {
    sendTour(AIR_CONTRUCT_FLIGHT, ContructFlightReq{.iFlightID = signedIndex(flight)});
}
// Only the plane is sent. Which flight it was put on comes back in the answer, together with the
// plane's new state.
void PlaneMgr::sendPutPlaneReq(uint32_t planeIndex) {
    sendTour(AIR_PUT_PLANE, PutPlaneReq{.dwPlaneIndex = planeIndex});
}
void PlaneMgr::sendGetPlaneReq(uint32_t planeIndex) {
    sendTour(AIR_GET_PLANE, GetPlaneReq{.dwPlaneIndex = planeIndex});
}
// The crew is sent as a whole list with its length, through putList, so the rule for lists that
// are too long holds here too.
void PlaneMgr::sendPlaneNPCReq(uint32_t planeIndex, const std::vector<int>& crew) {
    PlaneNPCReq request{.dwPlaneIndex = planeIndex};
    putList(crew, request.iNumber, request.nPCList);
    sendTour(AIR_PLANE_NPC, request);
}
void PlaneMgr::sendPlaneFetchPointReq() {
    send(AIR_PLANE_FETCH_POINT);
}
void PlaneMgr::sendPlaneOpenPointReq(uint32_t point) {
    sendTour(AIR_PLANE_OPEN_POINT, PlaneOpenPointReq{.dwPointID = point});
}
void PlaneMgr::sendPlaneLoadGoodsReq(uint32_t planeIndex, int itemId, int count) {
    sendTour(AIR_PLANE_LOAD_GOODS,
             PlaneLoadGoodsReq{.dwPlaneIndex = planeIndex, .iItemID = itemId, .iItemValue = count});
}
// The answer to this is read for the flight's id only; flightLocked takes the password back out of
// this request.
void PlaneMgr::sendSetFlightPasswordReq(uint32_t planeIndex, uint16_t password) {
    sendTour(AIR_SET_FLIGHT_PASSWORD, SetFlightPasswordReq{.dwPlaneIndex = planeIndex, .wPassword = password});
}
void PlaneMgr::sendCancelFlightPasswordReq(uint32_t planeIndex) {
    sendTour(AIR_CANCEL_FLIGHT_PASSWORD, CancelFlightPasswordReq{.dwPlaneIndex = planeIndex});
}
// Its answer brings a changed plane and flight, which are stored. The answer to
// sendFetchFlightAwardReq is only shown in a window.
void PlaneMgr::sendFlightAwardReq(uint32_t planeIndex) {
    sendTour(AIR_FLIGHT_AWARD, FlightAwardReq{.dwPlaneIndex = planeIndex});
}
// The plane index is one of the owner's, so his uid has to go with it, and the password that he
// may have set.
void PlaneMgr::sendHelpLoadReq(uint64_t owner, uint32_t planeIndex, int itemId, int count, uint16_t password) {
    sendTour(AIR_HELP_LOAD, HelpLoadReq{.ullOwnerUID = owner,
                                        .dwPlaneIndex = planeIndex,
                                        .iItemID = itemId,
                                        .iItemValue = count,
                                        .wPassword = password});
}
void PlaneMgr::sendBuyLoadReq(uint32_t planeIndex) {
    sendTour(AIR_BUY_LOAD, BuyLoadReq{.dwPlaneIndex = planeIndex});
}
void PlaneMgr::sendBeginFlightReq(uint32_t planeIndex, uint32_t point) {
    sendTour(AIR_BEGIN_FLIGHT, BeginFlightReq{.dwPlaneIndex = planeIndex, .dwPointID = point});
}
void PlaneMgr::sendRefreshPointReq() {
    send(AIR_REFRESH_POINT);
}
void PlaneMgr::sendAddFlightTimesReq() {
    send(AIR_ADD_FLIGHT_TIMES);
}
// The handler of the answer finds the flight again by the plane index in this request, so it must
// be the plane of a flight in the tours on show.
void PlaneMgr::sendApplyHelpReq(uint32_t planeIndex, uint16_t password) {
    sendTour(AIR_APPLY_HELP, ApplyHelpReq{.wPassword = password, .dwPlaneIndex = planeIndex});
}
void PlaneMgr::sendFetchFlightAwardReq(uint32_t planeIndex) {
    sendTour(AIR_FETCH_FLIGHT_AWARD, FetchFlightAwardReq{.dwPlaneIndex = planeIndex});
}
void PlaneMgr::sendAddFlightHelpTimesReq() {
    send(AIR_ADD_FLIGHT_HELP_TIMES);
}
// The cast is needed because a braced initializer won't turn an int variable into an unsigned
// field by itself.
void PlaneMgr::sendAirFlightSkinChangeReq(int skin) {
    sendTour(AIR_CHANGE_AIR_SKIN, ChangeAirSkinReq{.dwID = static_cast<uint32_t>(skin)});
}
