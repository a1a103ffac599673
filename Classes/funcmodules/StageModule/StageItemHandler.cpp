#include "Classes/funcmodules/StageModule/StageItemHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/DailyLimits.h"
#include "protocol/town/Dancing.records.h"

using namespace PelkoProtocol;

namespace {

constexpr int buyTimes = 1;  // a sub-command

// Most answers tell how the stage stands, also when they refuse.
Refusal judge(const Dancing_Response& answer, const Asked&) {
    switch (answer.bCommand) {
        case DANCING_DANCE:
        case DANCING_KICKOUT:
        case DANCING_LEAVE:
            return Refusal::tellAndAccept;
        case DANCING_SET_PASSWORD:
            return stage()->IsDancingInStage() ? Refusal::accept : Refusal::tellAndAccept;
        default:
            return Refusal::tell;
    }
}

// These requests don't show the waiting overlay: the player can go on until the answer comes.
const Answers<Dancing_Response> answers{
    .rows = {{DANCING_FETCH,
              [](auto& answer) {
                  stage()->ProcessFetchDancingResponse(answer.stDancingResponse.stDancingResponseFetch);
              }},
             {DANCING_DANCE,
              [](const Dancing_Response& answer, const Asked& asked) {
                  const auto& dance = answer.stDancingResponse.stDancingResponseDancing;
                  stage()->ProcessDancingResponse(dance, !answer.wResult, asked.isHere());
              }},
             {DANCING_KICKOUT,
              [](auto& answer) {
                  stage()->ProcessKickOutResponse(answer.stDancingResponse.stDancingResponseKickout);
              }},
             {DANCING_AWARD,
              [](auto& answer) {
                  stage()->ProcessGetAwardResponse(answer.stDancingResponse.stDancingResponseAward);
              }},
             {DANCING_SET_PASSWORD,
              [](auto& answer) {
                  stage()->ProcessSetPasswordResponse(answer.stDancingResponse.stDancingResponseSetPassword);
              }},
             {DANCING_BUY_TIMES},
             {DANCING_LEAVE,
              [](const Dancing_Response& answer, const Asked& asked) {
                  stage()->ProcessLeaveResponse(answer.stDancingResponse.stDancingResponseLeave, asked.isHere());
              }}},
    .refused = judge,
    .isWaitedFor = false};

const Answers<TimesLimit_Response> purchases{
    .rows = {{buyTimes,
              [](const TimesLimit_Response& answer, const Asked& asked) {
                  stage()->ProcessBuyTimesResponse(answer.stResponseParam.stTimesLimitBuyTimesRsp, asked.isHere());
              }}},
    .isWaitedFor = false};

}  // namespace

void StageItemHandler::SendFetchDanceRequest() {
    ask<Dancing_Request>(DANCING_FETCH);
}

void StageItemHandler::SendDanceRequest(uint64_t owner, int password) {
    askOnce<Dancing_Request>(DANCING_DANCE, [=](Dancing_Request& request) {
        request.stDancingRequest.stDancingRequestDancing = {.ullUid = owner,
                                                            .wPassword = static_cast<uint16_t>(password)};
    });
}

void StageItemHandler::SendKickDancerRequest(uint64_t dancer) {
    askOnce<Dancing_Request>(DANCING_KICKOUT, [=](Dancing_Request& request) {
        request.stDancingRequest.stDancingRequestKickout.ullUid = dancer;
    });
}

void StageItemHandler::SendGetDancingRewardRequest() {
    askOnce<Dancing_Request>(DANCING_AWARD);
}

void StageItemHandler::SendSetDancingPasswordRequest(int password) {
    askOnce<Dancing_Request>(DANCING_SET_PASSWORD, [=](Dancing_Request& request) {
        request.stDancingRequest.stDancingRequestSetPassword.wPassword = static_cast<uint16_t>(password);
    });
}

void StageItemHandler::SendLeaveDancingRequest() {
    askOnce<Dancing_Request>(DANCING_LEAVE);
}

void StageItemHandler::SendBuyDancingTimeRequest(int password, uint8_t beginDance) {
    askAndWait<TimesLimit_Request>(buyTimes, [=](TimesLimit_Request& request) {
        request.stRequestParam.stTimesLimitBuyTimesReq = {
            .bType = dailyLimits::dancing, .bBeginDance = beginDance, .iPassword = password};
    });
}
