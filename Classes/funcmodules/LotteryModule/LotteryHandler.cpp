/*
 * Sends LotteryMgr's fetch and draw requests and passes the answers to its response methods by
 * their type. The new and the old kind of draw answer both end in OnLotteryResponse().
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"

using namespace PelkoProtocol;

namespace {

const Answers<Lottery_Response> answers{
    {{LOTTERY_FETCH,
      [](const Lottery_Response& answer, const Asked& asked) {
          if (!asked.isHere()) return;
          // The flag decides whether a closed window opens: the answer to a fetch made by itself
          // only refreshes one that is open.
          lottery()->FetchLotteryResponse(answer.stLotteryRsp.stLotteryFetchNewRsp, !asked.isByItself());
      }},
     {LOTTERY_DRAW, [](auto& answer) { lottery()->OnLotteryResponse(answer.stLotteryRsp.stLotteryDrawNewRsp); }},
     {LOTTERY_DRAW_OLD, [](auto& answer) { lottery()->OnLotteryResponse(answer.stLotteryRsp.stLotteryDrawRsp); }},
     {LOTTERY_FETCH_OLD}}};

}  // namespace

void LotteryMgr::SendFetchLotteryRequest() {
    askAndWait<Lottery_Request>(LOTTERY_FETCH);
}

void LotteryMgr::SendLotteryRequest(int lotteryId, int times) {
    askAndWait<Lottery_Request>(LOTTERY_DRAW, [=](Lottery_Request& request) {
        request.stLotteryReq.stLotteryNewDrawReq = {.iID = lotteryId, .iTimes = times};
    });
}
