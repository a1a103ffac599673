/*
 * Turns the order manager's calls into requests and passes each answer to the matching
 * On...Response method by its command. Refreshing and buying a finish each have one helper here,
 * and the public methods differ only in the payment they give it. All but the fetch need ready_,
 * which the first list sets.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"

using namespace PelkoProtocol;

namespace {

// These numbers go into the request as bCostType, so they must stay what the server expects.
enum PaidWith : uint8_t { diamonds = 0, hearts = 2 };

const Answers<Contract_Response> answers{
    .rows = {{CONTRACT_FETCH,
              [](auto& answer) {
                  contracts()->OnFetchResponse(answer.stResponseParam.stFetchContract.stContractList);
              }},
             {CONTRACT_REFRESH,
              [](auto& answer) {
                  contracts()->OnRefreshResponse(answer.stResponseParam.stRefreshContract.stContractList);
              }},
             {CONTRACT_FINISH,
              [](auto& answer) { contracts()->OnFinishResponse(answer.stResponseParam.stFinishedContract); }},
             {CONTRACT_BUY_FINISH,
              [](auto& answer) {
                  contracts()->OnAddTimesResponse(answer.stResponseParam.stBuyContractFinishRsp);
              }}},
    .isWaitedFor = false};

void refresh(bool isBought, PaidWith payment) {
    askAndWait<Contract_Request>(CONTRACT_REFRESH, [=](Contract_Request& request) {
        request.stRequestParam.stRefreshContractReq = {.bIsBuy = isBought, .bCostType = payment};
    });
}

// The index travels as a signed number, so -1, for no order, arrives unchanged.
void buyFinish(int index, PaidWith payment) {
    askAndWait<Contract_Request>(CONTRACT_BUY_FINISH, [=](Contract_Request& request) {
        request.stRequestParam.stBuyContractFinishReq = {.iIndex = index, .bCostType = payment};
    });
}

}  // namespace

// Doesn't check ready_, because its own answer is what sets it.
void ContractMgr::SendFetchMsg() {
    ask<Contract_Request>(CONTRACT_FETCH);
}
void ContractMgr::SendRefreshMsg(bool isBought) {
    if (ready_) refresh(isBought, hearts);
}
void ContractMgr::SendRefreshDiamondMsg(bool isBought) {
    if (ready_) refresh(isBought, diamonds);
}
void ContractMgr::SendFinishMsg(int index) {
    if (!ready_) return;
    askAndWait<Contract_Request>(CONTRACT_FINISH, [index](Contract_Request& request) {
        // The field holds 0 to 255, so a caller must not pass -1 here: it would become 255.
        request.stRequestParam.stFinishedContractReq.bIndex = static_cast<uint8_t>(index);
    });
}
void ContractMgr::SendAddCompleteTimesMsg(int index) {
    if (ready_) buyFinish(index, hearts);
}
void ContractMgr::SendAddCompleteTimesDiamondMsg(int index) {
    if (ready_) buyFinish(index, diamonds);
}
