#include "Classes/funcmodules/HelpModule/HelpHandle.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"

using namespace PelkoProtocol;

namespace {

const Answers<Beg_Response> answers{
    {{BEG_ASK_FRIENDS, [](auto& answer) { help()->processAskForHelpRsp(answer.stResponseParam.stBegAskToRsp); }},
     {BEG_FETCH,
      [](auto& answer) { help()->processFetchNeedHelpInfoRsp(answer.stResponseParam.stBegGetListRsp); }},
     {BEG_TAKE_AWARD, [](auto& answer) { help()->processGetRewardRsp(answer.stResponseParam.stBegAwardRsp); }},
     {BEG_REFRESH,
      [](auto& answer) { help()->processRefreshHelpInfoRsp(answer.stResponseParam.stBegRefreshRsp); }},
     {BEG_FETCH_HELPERS,
      [](auto& answer) { help()->processFetchHelpReplistInfoRsp(answer.stResponseParam.stBegRspListRsp); }}}};

const Answers<Beg_Notify> notices{
    .rows = {{BEG_NOTIFY,
              [](auto& notice) { help()->processUpdateHelpTimesNotify(notice.stNotifyParam.stBegFreeNtf); }}},
    .isWaitedFor = false};

// Sends a request that says only which kind of help it is about; `part` is that request's place in the message.
template <class Part>
void askFor(int command, int kind, Part part) {
    askAndWait<Beg_Request>(
        command, [=](Beg_Request& request) { (request.stRequestParam.*part).bType = static_cast<uint8_t>(kind); });
}

}  // namespace

void HelpHandle::sendAskForHelp(int kind) {
    askFor(BEG_ASK_FRIENDS, kind, &BegRequestParam::stBegAskToReq);
}
void HelpHandle::sendFetchNeedHelpInfo(int kind) {
    askFor(BEG_FETCH, kind, &BegRequestParam::stBegGetListReq);
}
void HelpHandle::sendGetReward(int kind) {
    askFor(BEG_TAKE_AWARD, kind, &BegRequestParam::stBegAwardReq);
}
void HelpHandle::sendRefreshHelpInfo(int kind) {
    askFor(BEG_REFRESH, kind, &BegRequestParam::stBegRefreshReq);
}
void HelpHandle::sendFetchHelpReplistInfo(int kind) {
    askFor(BEG_FETCH_HELPERS, kind, &BegRequestParam::stBegRspListReq);
}
