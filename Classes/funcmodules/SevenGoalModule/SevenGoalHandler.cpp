/*
 * Sends the requests of the seven-day goals and passes the answers on. Each send function names a
 * command and, where needed, fills in its parameter; the table of answers is keyed by the same
 * commands and forwards the result to firstWeek(), which does the rest.
 */
#include "Classes/funcmodules/SevenGoalModule/SevenGoalHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/SevenGoalModule/SevenGoalMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

const Answers<SevenGoal_Response> answers{{
    {SEVEN_GOAL_FETCH,
     [](auto& answer, auto& asked) {
         const FetchSevenGoalRsp& week = answer.stResponseParam.stFetchSevenGoalRsp;
         // The days since registration belong to the player and are stored in any case; the goals
         // are passed on only while asked.isHere() holds.
         player()->setRegisterDays(static_cast<int>(week.dwRegistedDays));
         if (asked.isHere()) firstWeek()->onFetchSevenGoalInfoRsp({week.astGoalInfo, week.wNumber});
     }},
    {SEVEN_GOAL_REWARD,
     [](auto& answer) { firstWeek()->onFetchGoalRewardRsp(answer.stResponseParam.stDrawGoalRewardRsp.wGoalID); }},
    {SEVEN_GOAL_SUB_REWARD,
     [](auto& answer) {
         firstWeek()->onFetchSubGoalRewardRsp(answer.stResponseParam.stDrawSubGoalRewardRsp.wSubGoalID);
     }},
}};

}  // namespace

void SevenGoalHandler::sendFetchSevenGoalInfoReq() {
    askAndWait<SevenGoal_Request>(SEVEN_GOAL_FETCH);
}
// The day itself serves as the goal's id in the request, and the answer brings a goal id back.
void SevenGoalHandler::sendFetchGoalRewardReq(int day) {
    askAndWait<SevenGoal_Request>(SEVEN_GOAL_REWARD, [day](SevenGoal_Request& request) {
        request.stRequestParam.stDrawGoalRewardReq.wGoalID = static_cast<uint16_t>(day);
    });
}
void SevenGoalHandler::sendFetchSubGoalRewardReq(int subGoalId) {
    askAndWait<SevenGoal_Request>(SEVEN_GOAL_SUB_REWARD, [subGoalId](SevenGoal_Request& request) {
        // The protocol's field has 16 bits, hence the cast; ids have to lie between 0 and 65535 to
        // arrive unchanged.
        request.stRequestParam.stDrawSubGoalRewardReq.wSubGoalID = static_cast<uint16_t>(subGoalId);
    });
}
