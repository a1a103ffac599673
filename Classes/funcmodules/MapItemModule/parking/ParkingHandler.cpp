/*
 * Sends the player's wishes about cars, lots and garage to the server, and passes each answer to
 * the function of ParkingMgr that deals with it. A request changes nothing in the local data; that
 * happens when its answer comes in through the tables below. Each send function names a
 * sub-command and, where it has parameters, fills them in through a lambda. The same sub-command
 * picks the row of the table.
 */
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MapItemModule/SpeedUp.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

// Calls a function of the manager with the part of the answer that belongs to the sub-command, and with the
// request.
template <auto Arm, auto Take>
void take(const Car_Response& answer, const Asked& asked) {
    (parking()->*Take)(answer.stResponseParam.*Arm, asked);
}

// With these two errors the request came too late, but the answer has the lot's present state, which is used.
Refusal refused(const Car_Response& answer, const Asked&) {
    constexpr int lotHasChanged = 13119, tooLateToSteal = 13121;
    const bool counts = answer.wResult == lotHasChanged || answer.wResult == tooLateToSteal;
    // An accepted refusal reaches the manager like a success, so a function that must tell them
    // apart needs the result code as well.
    return counts ? Refusal::tellAndAccept : Refusal::tell;
}

using Rsp = CarResponseParam;
using Mgr = ParkingMgr;

// Each row ties a sub-command to its part of the answer and to the function that takes it. The
// compiler rejects a part and a function whose types don't fit, but it can't notice a wrong
// sub-command. A new request needs its row here for its answer to reach the manager.
const Answers<Car_Response> answers{
    .rows = {{CAR_PARK, take<&Rsp::stCarParkRsp, &Mgr::OnCarParkResponse>},
             {CAR_BACKHOME, take<&Rsp::stCarBackhomeRsp, &Mgr::OnCarBackhomeResponse>},
             {CAR_EXPEL, take<&Rsp::stCarExpelRsp, &Mgr::OnCarExpelResponse>},
             {CAR_FETCH_PROFIT, take<&Rsp::stCarFetchProfitRsp, &Mgr::OnCarFetchProfitResponse>},
             {CAR_EXPAND_PARKINGLOT, take<&Rsp::stCarExpandParkinglotRsp, &Mgr::OnCarExpandParkingLotResponse>},
             {CAR_EXPAND_GARAGE, take<&Rsp::stCarExpandGarageRsp, &Mgr::OnCarExpandGarageResponse>},
             {CAR_SELL_CAR, take<&Rsp::stCarSellCarRsp, &Mgr::OnSellCarResponse>},
             {CAR_STAR_LEVEL_UP, take<&Rsp::stCarStarLevelUpRsp, &Mgr::OnCarUpgradeResponse>},
             {CAR_ADD_EXP, take<&Rsp::stCarAddExpRsp, &Mgr::OnCarAddExpResponse>},
             {CAR_EAT_ACCE, take<&Rsp::stCarEatAcceRsp, &Mgr::OnCarAddExpByPartsResponse>},
             {CAR_STARGE_UP, take<&Rsp::stCarStargeUpRsp, &Mgr::OnCarStageUpResponse>},
             {CAR_REMAKE, take<&Rsp::stCarRemakeRsp, &Mgr::OnSkinChangeResponse>},
             {CAR_FETCH_PARKLOT_CLO, take<&Rsp::stCarFetchParklotCloRsp, &Mgr::OnFetchGarageSkinResponse>},
             {CAR_PARKLOT_CLOT_DRESS, take<&Rsp::stCarParklotClotDressRsp, &Mgr::OnUseGarageSkinResponse>},
             {CAR_FETCH_GARAGE, take<&Rsp::stCarFetchGarageRsp, &Mgr::OnFetchGarageResponse>},
             {CAR_FETCH_PARKINGLOT, take<&Rsp::stCarFetchParkinglotRsp, &Mgr::OnFetchParkingLotResponse>},
             {CAR_ADD_PARKING_TIMES, take<&Rsp::stCarAddParkingTimesRsp, &Mgr::OnAddParkingTimesResponse>},
             {CAR_STEAL_FEE,
              [](const Car_Response& answer, const Asked& asked) {
                  // Written out because this function wants the result code, too, and take passes
                  // only the answer's part and the request.
                  parking()->OnCarStealParkGoldResponse(answer.stResponseParam.stCarStealFeeRsp, asked,
                                                        answer.wResult);
              }},
             {CAR_BATCH_CAR_FETCH_PROFIT,
              take<&Rsp::stBatchCarFetchProfitRsp, &Mgr::OnBatchCarFetchProfitResponse>}},
    .refused = refused};

// Speeding up construction has a message of its own, so it needs a separate table, though the
// result ends up in the same manager.
const Answers<Accelerate_Response> finishedLots{
    {{ACCELERATE_PARKING_LOT,
      spedUp<[](auto& lot) { parking()->OnAccelerateBuildResponse(lot.stAccParkinglotRspParam.wLotID); }>}}};

// A new car has come into the garage.
const Answers<Car_Notify> notices{.rows = {{anyCommand,
                                            [](const Car_Notify& notice) {
                                                // A notice with a zero id brings no new car, so the
                                                // garage button isn't marked.
                                                if (notice.stNotifyParam.stNewCar.dwCarId)
                                                    MainUIMgr::getInstance()->setNewVisible(MAINUI_BUTTON_GARAGE,
                                                                                            true);
                                            }}},
                                  .isWaitedFor = false};

}  // namespace

// --- Lots.

void ParkingMgr::sendParkingRequest() {
    // An NPC's town isn't asked about.
    if (!FriendsMgr::IsNPCHome(DataManager::getInstance()->getCurrentUid()))
        askAndWait<Car_Request>(CAR_FETCH_PARKINGLOT);
}

// Names no lot, as it is always the next one: openParkingLot appends it when the answer arrives.
void ParkingHandler::SendCarExpandParkingLotRequest() {
    askAndWait<Car_Request>(CAR_EXPAND_PARKINGLOT);
}

// The town's id has to go with the lot number, which means nothing without it. The answer brings
// the id back, and the manager compares it with the town then on screen.
void ParkingHandler::SendCarParkRequest(uint64_t lotUid, int carIndex, int lotIndex) {
    askAndWait<Car_Request>(CAR_PARK, [=](Car_Request& request) {
        request.stRequestParam.stCarParkReq = {.dwCarIdx = static_cast<uint32_t>(carIndex),
                                               .ullLotUid = lotUid,
                                               .wLotID = static_cast<uint16_t>(lotIndex)};
    });
}

// OnCarBackhomeResponse reads the index back from this request to know which car was called, even
// if the lot has changed by then.
void ParkingHandler::SendCarBackhomeRequest(int carIndex) {
    askAndWait<Car_Request>(CAR_BACKHOME, [=](Car_Request& request) {
        request.stRequestParam.stCarBackhomeReq.dwCarIdx = static_cast<uint32_t>(carIndex);
    });
}

// Needs no town's id: its answer is applied only to the player's own lots.
void ParkingHandler::SendCarExpelRequest(int lotIndex) {
    askAndWait<Car_Request>(CAR_EXPEL, [=](Car_Request& request) {
        request.stRequestParam.stCarExpelReq.wLotID = static_cast<uint16_t>(lotIndex);
    });
}

void ParkingHandler::SendCarFetchProfitRequest(int lotIndex) {
    askAndWait<Car_Request>(CAR_FETCH_PROFIT, [=](Car_Request& request) {
        request.stRequestParam.stCarFetchProfitReq.wLotID = static_cast<uint16_t>(lotIndex);
    });
}

// No lots are listed here. The answer says which ones were emptied, and an answer with none gives
// the player a message.
void ParkingHandler::SendBatchCarFetchProfitRequest() {
    askAndWait<Car_Request>(CAR_BATCH_CAR_FETCH_PROFIT, [](Car_Request& request) {
        request.stRequestParam.stBatchCarFetchProfitReq.bOneKey = 1;
    });
}

// Like parking, this concerns another player's lot, so the town's id goes along.
void ParkingHandler::SendStealParkGoldRequest(uint64_t lotUid, int lotIndex) {
    askAndWait<Car_Request>(CAR_STEAL_FEE, [=](Car_Request& request) {
        request.stRequestParam.stCarStealFeeReq = {.ullLotUid = lotUid, .wLotID = static_cast<uint16_t>(lotIndex)};
    });
}

// With a car and a lot, parking follows as soon as the answer is in; -1 in either means only the
// times are wanted. The indexes aren't cast to unsigned here, so that -1 stays recognisable.
void ParkingHandler::SendAddParkingTimesRequest(int carIndex, int lotIndex) {
    askAndWait<Car_Request>(CAR_ADD_PARKING_TIMES, [=](Car_Request& request) {
        request.stRequestParam.stCarAddParkingTimesReq.iCarIndex = carIndex;
        request.stRequestParam.stCarAddParkingTimesReq.iLotIndex = lotIndex;
    });
}

// --- The garage.

void ParkingHandler::SendFetchGarageRequest() {
    // Sent after a car has eaten another, too, to get the list without the eaten one.
    askAndWait<Car_Request>(CAR_FETCH_GARAGE);
}

void ParkingHandler::SendCarExpandGarageRequest() {
    askAndWait<Car_Request>(CAR_EXPAND_GARAGE);
}

void ParkingHandler::SendSellCarRequest(int carIndex) {
    askAndWait<Car_Request>(CAR_SELL_CAR, [=](Car_Request& request) {
        request.stRequestParam.stCarSellCarReq.dwCarIdx = static_cast<uint32_t>(carIndex);
    });
}

// The answer holds just the index and the new level, from which both the upgrade window and the
// garage list are updated.
void ParkingHandler::SendCarUpgradeRequest(int carIndex) {
    askAndWait<Car_Request>(CAR_STAR_LEVEL_UP, [=](Car_Request& request) {
        request.stRequestParam.stCarStarLevelUpReq.dwCarIdx = static_cast<uint32_t>(carIndex);
    });
}

// Both are indexes in the garage: the first car learns and the second is used up, so swapping them
// would cost the player the wrong car.
void ParkingHandler::SendCarAddExpRequest(int carIndex, int eatenCarIndex) {
    askAndWait<Car_Request>(CAR_ADD_EXP, [=](Car_Request& request) {
        request.stRequestParam.stCarAddExpReq = {.dwCarIdx = static_cast<uint32_t>(carIndex),
                                                 .dwEatIdx = static_cast<uint32_t>(eatenCarIndex)};
    });
}

// Parts are named by id and number, not by a place in the garage as cars are.
void ParkingHandler::SendAddExpByPartsRequest(int carIndex, int partId, int count) {
    askAndWait<Car_Request>(CAR_EAT_ACCE, [=](Car_Request& request) {
        request.stRequestParam.stCarEatAcceReq = {.dwCarIdx = static_cast<uint32_t>(carIndex),
                                                  .dwEatID = static_cast<uint32_t>(partId),
                                                  .dwEatNum = static_cast<uint32_t>(count)};
    });
}

void ParkingHandler::SendCarStageUpRequest(int carIndex, const std::vector<int>& eatenCars) {
    // The list is captured by reference, unlike the plain values elsewhere, so the lambda has to
    // run before this function returns.
    askAndWait<Car_Request>(CAR_STARGE_UP, [&](Car_Request& request) {
        CarStargeUpReq& wish = request.stRequestParam.stCarStageUpReq;
        wish.dwCarIdx = static_cast<uint32_t>(carIndex);
        // The count isn't cut on purpose: if there are more cars than the message has room for, it can't be packed
        // and isn't sent.
        wish.bCarNum = static_cast<uint8_t>(eatenCars.size());
        // Copies no more than the array holds, so memory stays intact even when the count above is
        // too large. With room for 5 and a list of 7, five are copied while the count says 7.
        std::copy_n(eatenCars.begin(), std::min(eatenCars.size(), std::size(wish.eatCar)), wish.eatCar);
    });
}

// The first number is a place in the garage, the second the id of the car it shall look like.
void ParkingHandler::sendCarChangeSkinRequest(int carIndex, int targetCarId) {
    askAndWait<Car_Request>(CAR_REMAKE, [=](Car_Request& request) {
        request.stRequestParam.stCarRemakeReq = {.iCarIndex = carIndex, .iTargetCarID = targetCarId};
    });
}

void ParkingHandler::SendFetchGarageSkinRequest() {
    askAndWait<Car_Request>(CAR_FETCH_PARKLOT_CLO);
}

// The skin held in ParkingData stays the old one until the answer confirms the new id, so a
// refusal needs no undoing.
void ParkingHandler::SendUseGarageSkinRequest(int skinId) {
    askAndWait<Car_Request>(CAR_PARKLOT_CLOT_DRESS, [=](Car_Request& request) {
        request.stRequestParam.stCarParklotClotDressReq.iID = skinId;
    });
}
