/*
 * Sends the requests about dances and passes the answers on to StageItemMgr, which changes the
 * data, the map and the windows. One table serves the dancing messages, with a row for each
 * command, and a second serves the purchase of more dances. For a refused dancing answer, judge
 * decides whether the player is told and whether the row still runs. Where the player may have
 * moved on meanwhile, the row also tells the manager whether the town concerned is still shown.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/DailyLimits.h"
#include "data/player/DataManager.h"
#include "protocol/town/Dancing.records.h"

using namespace PelkoProtocol;

namespace {

constexpr int buyTimes = 1;  // a sub-command
// Stands in place of a password. It must be caught before SendDanceRequest, where the cast to 16
// bits would turn -1 into 65535.
constexpr int askForPassword = -1;

// Most answers tell how the stage stands, also when they refuse.
Refusal judge(const Dancing_Response& answer, const Asked&) {
    // An accepted refusal reaches the same method as a success, so those methods must take the
    // stage from the answer and not assume that the request worked.
    switch (answer.bCommand) {
        case DANCING_DANCE:
        case DANCING_KICKOUT:
        case DANCING_LEAVE:
            return Refusal::tellAndAccept;
        case DANCING_SET_PASSWORD:
            // With somebody already dancing, the refusal is taken in without a message, and the
            // new stage data shows the reason.
            return stage()->IsDancingInStage() ? Refusal::accept : Refusal::tellAndAccept;
        default:
            // A refused award must not be accepted, because ProcessGetAwardResponse empties the
            // stage without looking at the result.
            return Refusal::tell;
    }
}

using StageItemHandler = Answers<Dancing_Response>;

// These requests don't show the waiting overlay: the player can go on until the answer comes.
const StageItemHandler answers{
    .rows = {{DANCING_FETCH,
              [](auto& answer) {
                  stage()->ProcessFetchDancingResponse(answer.stDancingResponse.stDancingResponseFetch);
              }},
             {DANCING_DANCE,
              [](const Dancing_Response& answer, const Asked& asked) {
                  const auto& dance = answer.stDancingResponse.stDancingResponseDancing;
                  // A wResult of 0 means success, hence the negation.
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
                  const auto& leave = answer.stDancingResponse.stDancingResponseLeave;
                  // The server also sends this by itself, with the owner's uid, when he has collected.
                  const bool isAnswer = asked.isFor(Dancing_Request::messageId, DANCING_LEAVE);
                  // An answer belongs to the town in which it was asked for. A message without a
                  // request has no such town, so its uid is compared with that of the town now
                  // shown.
                  const bool isShown =
                      isAnswer ? asked.isHere() : leave.ullUid == DataManager::getInstance()->getCurrentUid();
                  // isAnswer is also passed as hasStopped: only the player's own leaving closes
                  // his window.
                  stage()->ProcessLeaveResponse(leave, isShown, isAnswer);
              }}},
    .refused = judge,
    .isWaitedFor = false};

// Purchases need their own table because they come as a different message type, shared by its name
// with other daily limits.
const Answers<TimesLimit_Response> purchases{
    .rows = {{buyTimes,
              [](const TimesLimit_Response& answer, const Asked& asked) {
                  stage()->ProcessBuyTimesResponse(answer.stResponseParam.stTimesLimitBuyTimesRsp, asked.isHere());
              }}},
    .isWaitedFor = false};

}  // namespace

void StageItemMgr::beginDance(int password) {
    // The dance takes place in the town that is shown now, so callers must first make sure that it
    // is still the right one.
    const uint64_t owner = DataManager::getInstance()->getCurrentUid();
    if (password == askForPassword) {
        ShowStagePasswordDialog(false, 0, owner);
    } else {
        SendDanceRequest(owner, password);
    }
}

void StageItemMgr::SendFetchDancing() {
    ask<Dancing_Request>(DANCING_FETCH);
}

void StageItemMgr::SendDanceRequest(uint64_t owner, int password) {
    // The values are captured by copy, so filling the request doesn't depend on this call's
    // parameters.
    askOnce<Dancing_Request>(DANCING_DANCE, [=](Dancing_Request& request) {
        // The password travels in 16 bits, so it has to lie between 0 and 65535; 1234 passes
        // unchanged.
        request.stDancingRequest.stDancingRequestDancing = {.ullUid = owner,
                                                            .wPassword = static_cast<uint16_t>(password)};
    });
}

void StageItemMgr::SendKickDancerRequest(uint64_t dancer) {
    askOnce<Dancing_Request>(DANCING_KICKOUT, [=](Dancing_Request& request) {
        request.stDancingRequest.stDancingRequestKickout.ullUid = dancer;
    });
}

void StageItemMgr::SendGetDancingRewardRequest() {
    askOnce<Dancing_Request>(DANCING_AWARD);
}

void StageItemMgr::SendSetDancingPasswordRequest(int password) {
    askOnce<Dancing_Request>(DANCING_SET_PASSWORD, [=](Dancing_Request& request) {
        // The same 16-bit range holds for a password that is being set.
        request.stDancingRequest.stDancingRequestSetPassword.wPassword = static_cast<uint16_t>(password);
    });
}

void StageItemMgr::SendLeaveDancingRequest() {
    askOnce<Dancing_Request>(DANCING_LEAVE);
}

void StageItemMgr::SendBuyDancingTimeRequest(int password, uint8_t beginDance) {
    // The password goes along as a full int, so askForPassword survives the trip. When the answer
    // brings it back with bBeginDance set, beginDance opens the password window instead of sending
    // a request.
    askAndWait<TimesLimit_Request>(buyTimes, [=](TimesLimit_Request& request) {
        request.stRequestParam.stTimesLimitBuyTimesReq = {
            .bType = dailyLimits::dancing, .bBeginDance = beginDance, .iPassword = password};
    });
}
