/*
 * Sends the two medal requests and passes their answers to MedalMgr. The table picks the handler
 * by the answer's command, and each handler reads the part of stParam that belongs to that
 * command.
 */
#include "Classes/funcmodules/MedalModule/MedalHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MedalModule/Medal.records.h"
#include "Classes/funcmodules/MedalModule/MedalMgr.h"

using namespace PelkoProtocol;

namespace {

const Answers<Medal_Response> answers{{
    {MEDAL_FETCH,
     [](auto& answer) {
         const MedalFetchResponse& medals = answer.stParam.stFetch;
         // The uid goes along, because MedalMgr treats the player's own medals differently from
         // another's.
         MedalMgr::GetInstance()->processFetchMedalResponse(medals.stMedals, medals.ullUid);
     }},
    {MEDAL_REWARD,
     [](auto& answer) { MedalMgr::GetInstance()->processRewardResponse(answer.stParam.stReward.dwMedalID); }},
}};

}  // namespace

void MedalHandler::sendFetchMedalRequest(uint64_t uid) {
    askAndWait<Medal_Request>(MEDAL_FETCH, [=](auto& request) { request.stParam.stFetch.ullUid = uid; });
}

void MedalHandler::sendRewardRequest(uint32_t medalId) {
    askAndWait<Medal_Request>(MEDAL_REWARD, [=](auto& request) { request.stParam.stReward.dwMedalID = medalId; });
}
