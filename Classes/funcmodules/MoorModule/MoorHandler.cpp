/*
 * Sends the berth requests and hands the server's answers to MoorMgr. Each request method fills
 * its own part of the request, and the tables pair a command with the function that reads its
 * answer. What concerns the player himself, such as his mooring times, is taken over wherever he
 * is. Berth records from the expel, profit and list answers are stored only if asked.isHere(),
 * because MoorMgr holds just the town on screen.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MapItemModule/SpeedUp.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"

using namespace PelkoProtocol;

namespace {

// Some answers give the berth's number beside its record, not in it.
MoorPos berthOf(MoorPos record, uint16_t number) {
    // updateMoor() finds the berth by wPosID alone, so the number has to be in the record.
    record.wPosID = number;
    return record;
}

using MoorHandler = Answers<Sail_Response>;

const MoorHandler answers{
    .rows = {{SAIL_SHIP_MOOR,
              [](const Sail_Response& answer, const Asked& asked) {
                  // Passed on even if the berth is elsewhere, since the times left and the state
                  // of the player's ship change in any case.
                  berths()->OnMoorRsp(answer.stResponseParam.stShipMoorRsp, asked.isHere());
              }},
             {SAIL_SHIP_BACKHOME,
              [](auto& answer) { berths()->OnMoorBackHome(answer.stResponseParam.stShipBackhomeRsp); }},
             {SAIL_SHIP_EXPEL,
              [](const Sail_Response& answer, const Asked& asked) {
                  const ShipExpelRsp& berth = answer.stResponseParam.stShipExpelRsp;
                  if (asked.isHere()) berths()->updateMoor(berthOf(berth.stPosInfo, berth.wPosID));
              }},
             {SAIL_SHIP_FETCH_PROFIT,
              [](const Sail_Response& answer, const Asked& asked) {
                  const ShipFetchProfitRsp& berth = answer.stResponseParam.stShipFetchProfitRsp;
                  if (asked.isHere()) berths()->updateMoor(berthOf(berth.stPosInfo, berth.wPosID));
              }},
             {SAIL_SHIP_EXPAND_MOOR_POS,
              [](const Sail_Response&, const Asked& asked) {
                  // Nothing is read from the answer: OnMoorExpandRsp() works out the new berth
                  // from the list it holds.
                  if (asked.isHere()) berths()->OnMoorExpandRsp();
              }},
             {SAIL_SHIP_FETCH_MOOR_POS,
              [](const Sail_Response& answer, const Asked& asked) {
                  const MoorPosInfo& all = answer.stResponseParam.stShipFetchMoorPosRsp.stMoorPosInfo;
                  // The times left are computed, not sent: 3 used of 5 leave 2, and 5 or more used
                  // of 5 leave 0.
                  berths()->SetMoorTimes(moorTimesStruct::of(all.bMoorTimes, all.bMaxTimes));
                  if (asked.isHere()) berths()->UpdateAllMoorPosData(all);
              }},
             {SAIL_SHIP_ADD_MOORING_TIMES_NEW,
              [](auto& answer) {
                  const auto& times = answer.stResponseParam.stShipAddMooringTimesNewRsp;
                  berths()->SetMoorTimes(moorTimesStruct::of(times.bMooringTimes, times.bMaxTimes));
              }}},
    .isWaitedFor = false};

// The berth's number arrives in wLotID.
const Answers<Accelerate_Response> finishedBerths{
    {{ACCELERATE_BERTH,
      spedUp<[](auto& berth) { berths()->OnMoorAccelerateRsp(berth.stAccMoorPosRspParam.wLotID); }>}}};

}  // namespace

void MoorMgr::SendMoorReq(const Mooring& mooring) {
    // The lambda holds `mooring` by reference, so the request has to be filled before this method
    // returns.
    askOnce<Sail_Request>(SAIL_SHIP_MOOR, [&mooring](Sail_Request& request) {
        ShipMoorReq& wish = request.stRequestParam.stShipMoorReq;
        wish.dwShipIdx = mooring.ship;
        wish.ullPosUid = mooring.owner;
        wish.wPosID = mooring.berth;
        // A crew larger than the request's array is cut to its first members, and iNumber gives
        // the count really copied. With 4 places and 6 sailors, the first 4 would go.
        const size_t crew = std::min(mooring.crew.size(), std::size(wish.sailorIDList));
        wish.iNumber = static_cast<int32_t>(crew);
        std::copy_n(mooring.crew.begin(), crew, wish.sailorIDList);
    });
}

void MoorMgr::SendBackHomeReq(uint32_t ship) {
    askOnce<Sail_Request>(SAIL_SHIP_BACKHOME, [=](Sail_Request& request) {
        request.stRequestParam.stShipBackhomeReq.dwShipIdx = ship;
    });
}

void MoorMgr::SendExpelReq(uint16_t berth) {
    askOnce<Sail_Request>(SAIL_SHIP_EXPEL,
                          [=](Sail_Request& request) { request.stRequestParam.stShipExpelReq.wPosID = berth; });
}

void MoorMgr::SendFetchProfitReq(uint16_t berth, const std::vector<MoorRewardData>& choice) {
    askOnce<Sail_Request>(SAIL_SHIP_FETCH_PROFIT, [&](Sail_Request& request) {
        ShipFetchProfitReq& wish = request.stRequestParam.stShipFetchProfitReq;
        wish.wPosID = berth;
        ShipMoorRewardClient& counts = wish.stShipMoorRewardClient;
        // Only the counts go out, without item numbers, so their order carries the meaning and a
        // line with 0 chosen must stay in the list. Choices of 0 and 5 give szNumber 0, 5 and
        // bRewardNum 2.
        for (const MoorRewardData& line : choice) {
            // bRewardNum is both the next free place and the final count; lines beyond the array
            // are left out.
            if (counts.bRewardNum == std::size(counts.szNumber)) break;
            counts.szNumber[counts.bRewardNum++] = static_cast<uint8_t>(line.chosen);
        }
    });
}

void MoorMgr::SendExpandReq(uint8_t berth) {
    askAndWait<Sail_Request>(SAIL_SHIP_EXPAND_MOOR_POS, [=](Sail_Request& request) {
        request.stRequestParam.stShipExpandMoorPosReq.bPad = berth;
    });
}

void MoorMgr::SendFetchMoorPosReq(uint64_t uid) {
    ask<Sail_Request>(SAIL_SHIP_FETCH_MOOR_POS,
                      [=](Sail_Request& request) { request.stRequestParam.stShipFetchMoorPosReq.ullUid = uid; });
}

void MoorMgr::SendAddMoorTimesReq() {
    askAndWait<Sail_Request>(SAIL_SHIP_ADD_MOORING_TIMES_NEW);
}
