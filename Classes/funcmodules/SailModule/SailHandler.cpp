/*
 * Takes the server's answers about ships, ports and voyages and hands each one to the SailMgr
 * method that applies it. The first table picks a row by command, and the row unpacks its own part
 * of the response. Two rows also use the request that was asked, because the answer alone doesn't
 * tell enough. Refused answers go through a function that decides whether they still count. A
 * second, smaller table does the same for ports finished by acceleration.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MapItemModule/SpeedUp.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"

using namespace PelkoProtocol;

namespace {

constexpr int doneWithRemark = 27011;

// Any result but 27011 is only told. With 27011 the answer is still accepted: SAIL_PUT_SHIP gives
// accept, while SAIL_APPLY_JOIN gives tellAndAccept.
Refusal judge(const Sail_Response& answer, const Asked&) {
    if (answer.wResult != doneWithRemark) return Refusal::tell;
    return answer.bCommand == SAIL_APPLY_JOIN ? Refusal::tellAndAccept : Refusal::accept;
}

using SailHandler = Answers<Sail_Response>;

const SailHandler answers{
    .rows =
        {{SAIL_FETCH_DOCK_SHIP,
          [](auto& answer) { sail()->dockCame(answer.stResponseParam.stFetchDockShipRsp.stDockShip); }},
         {SAIL_FETCH_DOCK_SHIP_PART,
          [](auto& answer) { sail()->partsCame(answer.stResponseParam.stFetchDockShipPartRsp.stDockShipPart); }},
         {SAIL_FETCH_PORT,
          [](auto& answer) { sail()->portsCame(answer.stResponseParam.stFetchPortRsp.stPortList); }},
         {SAIL_UPGRADE_SHIP,
          [](const Sail_Response& answer, const Asked& asked) {
              // The row passes on only the ship that has grown. What it was fed is taken from the
              // request, since SailMgr must remove those parts or that ship from its data.
              sail()->upgraded(answer.stResponseParam.stUpgradeShipRsp.stShip,
                               asked.request<Sail_Request>().stRequestParam.stUpgradeShipReq);
          }},
         {SAIL_UP_STAGE_SHIP, [](auto& answer) { sail()->upstaged(answer.stResponseParam.stUpStageShipRsp); }},
         {SAIL_CONTRUCT_PORT,
          [](auto& answer) { sail()->builtPort(answer.stResponseParam.stContructPortRsp.stPort); }},
         {SAIL_PUT_SHIP, [](auto& answer) { sail()->putIntoPort(answer.stResponseParam.stPutShipRsp); }},
         {SAIL_GET_SHIP, [](auto& answer) { sail()->backInDock(answer.stResponseParam.stGetShipRsp); }},
         {SAIL_OPEN_POINT,
          [](auto& answer) { sail()->openedPoint(answer.stResponseParam.stOpenPointRsp.iPointID); }},
         {SAIL_SET_SAIL_PASSWORD,
          [](auto& answer) { sail()->portChanged(answer.stResponseParam.stSetSailPasswordRsp.stPort); }},
         {SAIL_CANCEL_SAIL_PASSWORD,
          [](auto& answer) { sail()->portChanged(answer.stResponseParam.stCancelSailPasswordRsp.stPort); }},
         {SAIL_SET_SAILOR,
          [](auto& answer) { sail()->portChanged(answer.stResponseParam.stSetSailorRsp.stPort); }},
         {SAIL_APPLY_JOIN,
          [](const Sail_Response& answer, const Asked& asked) {
              // The player may have left the friend's town by now. The joined trip is counted
              // either way, but the port is updated only if isHere is true.
              sail()->joined(answer.stResponseParam.stSailApplyJoinRsp.stPort, asked.isHere());
          }},
         {SAIL_REJECT_APPLY_JOIN,
          [](auto& answer) { sail()->portChanged(answer.stResponseParam.stSailRejectApplyJoinRsp.stPort); }},
         {SAIL_BEGIN_SAIL, [](auto& answer) { sail()->sailed(answer.stResponseParam.stBeginSailRsp.stPort); }},
         {SAIL_FETCH_SAIL_REWARD,
          [](auto& answer) { sail()->voyageTold(answer.stResponseParam.stFetchSailRewardRsp); }},
         {SAIL_AWARD, [](auto& answer) { sail()->collected(answer.stResponseParam.stSailAwardRsp.stPort); }},
         {SAIL_FETCH_POINT, [](auto& answer) { sail()->pointsCame(answer.stResponseParam.stFetchPointRsp); }},
         {SAIL_EXPAND_DOCK,
          [](auto& answer) { sail()->dockGrew(answer.stResponseParam.stSailExpandDockRsp.dwMaxDockCapacity); }},
         {SAIL_SHIP_REMAKE, [](auto& answer) { sail()->remade(answer.stResponseParam.stShipRemakeRsp); }}},
    .refused = judge};

// These answers have another response type, so they can't share the table above.
const Answers<Accelerate_Response> finishedPorts{
    {{ACCELERATE_PORT, spedUp<[](auto& port) { sail()->onAcceleratePortRsp(port.stAccPortRspParam); }>}}};

}  // namespace
