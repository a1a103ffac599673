/*
 * Sends the requests about research and passes the answers on to the study manager, which keeps
 * the slots. Fetching and the server's own notice both end in OnFetchResponse, as both carry a
 * whole list.
 */
#include "Classes/funcmodules/StudyModule/StudyHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/StudyModule/StudyMgr.h"

using namespace PelkoProtocol;

namespace {

const Answers<Business_SciTech_Response> answers{
    .rows = {{SCI_TECH_FETCH, [](auto& answer) { study()->OnFetchResponse(answer.stResponseParam.stFetch); }},
             {SCI_TECH_RESEARCH,
              [](auto& answer, auto& asked) {
                  // The answer holds only a result code, so the technology's id is taken from the
                  // request that it belongs to.
                  const auto& wish = asked.template request<Business_SciTech_Request>();
                  study()->OnResearchResponse(answer.stResponseParam.chResearch,
                                              wish.stRequestParam.stResearch.iId);
              }},
             {SCI_TECH_NOTIFY, [](auto& answer) { study()->OnFetchResponse(answer.stResponseParam.stNotify); }}},
    .isWaitedFor = false};

}  // namespace

void StudyHandler::SendFetchMsg() {
    ask<Business_SciTech_Request>(SCI_TECH_FETCH, [](auto& request) { request.stRequestParam.bFetch = 1; });
}

// Research costs notes or gold, so a second press before the answer must not send a second request.
void StudyHandler::SendResearchMsg(int technologyId, int slot, int payFlag) {
    // The request has no field of its own for the way of paying: payFlag travels in dwEndTime. The
    // slot is narrowed to 8 bits.
    askAndWait<Business_SciTech_Request>(SCI_TECH_RESEARCH, [=](auto& request) {
        request.stRequestParam.stResearch = {.bGridIndex = static_cast<uint8_t>(slot),
                                             .iId = technologyId,
                                             .dwEndTime = static_cast<uint32_t>(payFlag)};
    });
}
