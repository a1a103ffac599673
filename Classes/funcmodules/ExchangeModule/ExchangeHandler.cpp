/*
 * Sends the exchange requests and passes the server's answers on to `ExchangeMgr`. Two tables sort
 * the answers by their command, one for the exchanges and one for the ownership checks. Where a
 * handler needs the item or the count, it reads them from the request that was asked.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"

using namespace PelkoProtocol;

namespace {

int checkedItem(const Asked& asked) {
    return static_cast<int>(asked.request<Business_SciTech_Request>().stRequestParam.stCheckID.dwId);
}

const Answers<Sail_Response> answers{
    .rows = {{SAIL_EXCHANGE,
              [](const Sail_Response& answer, const Asked& asked) {
                  const int count = asked.request<Sail_Request>().stRequestParam.stSailExchangeReq.wExchangeTimes;
                  ::exchange()->exchanged(answer.stResponseParam.stSailExchangeRsp, count);
              }},
             {SAIL_EXCHANGED_TIMES,
              [](auto& answer) { ::exchange()->timesCame(answer.stResponseParam.stSailExchangedTimesRsp); }}}};

// `chooseOffer` sends this check with `ask` instead of `askAndWait`, which fits `isWaitedFor`
// being false.
const Answers<Business_SciTech_Response> checks{
    .rows = {{SCI_TECH_CHECK_ITEM,
              [](const Business_SciTech_Response& answer, const Asked& asked) {
                  // Just 1 means owned. With another result, the confirmation opens if the offer
                  // is still waiting.
                  const bool isOwned = answer.stResponseParam.chCheckResult == 1;
                  ::exchange()->onlyCheckCame(checkedItem(asked), isOwned);
              }}},
    .refused =
        [](const Business_SciTech_Response&, const Asked& asked) {
            ::exchange()->onlyCheckFailed(checkedItem(asked));
            return Refusal::tell;
        },
    .isWaitedFor = false};

}  // namespace

void ExchangeMgr::SendExchangeReq(int id, int count, int type) {
    askAndWait<Sail_Request>(SAIL_EXCHANGE, [=](Sail_Request& request) {
        auto& exchange = request.stRequestParam.stSailExchangeReq;
        exchange.dwExchangeID = static_cast<uint32_t>(id);
        // The field has 16 bits, so `count` must not exceed 65535; 65536 would go out as 0.
        exchange.wExchangeTimes = static_cast<uint16_t>(count);
        exchange.bExchangeType = static_cast<uint8_t>(type);
    });
}

void ExchangeMgr::SendFetchExchangeTimes(int type) {
    // It has to be a named variable above the request, so that it is still alive while
    // `askAndWait` runs.
    const Asked::FromNoWindow onlyAsks;  // what is for sale: if that is lost, he has done nothing
    askAndWait<Sail_Request>(SAIL_EXCHANGED_TIMES, [=](Sail_Request& request) {
        request.stRequestParam.stSailExchangedTimesReq.bExchangeType = static_cast<uint8_t>(type);
    });
}
