/*
 * Routes answers and notices about help to the help manager, by command. Each row pairs a command
 * with the one part of the message that its handler reads, so a row with the wrong part would hand
 * over the wrong data.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"

using namespace PelkoProtocol;

namespace {

using HelpHandle = Answers<Beg_Response>;

const HelpHandle answers{
    {{BEG_ASK_FRIENDS, [](auto& answer) { help()->processAskForHelpRsp(answer.stResponseParam.stBegAskToRsp); }},
     {BEG_FETCH,
      [](auto& answer) { help()->processFetchNeedHelpInfoRsp(answer.stResponseParam.stBegGetListRsp); }},
     {BEG_TAKE_AWARD, [](auto& answer) { help()->processGetRewardRsp(answer.stResponseParam.stBegAwardRsp); }},
     {BEG_REFRESH,
      [](auto& answer) { help()->processRefreshHelpInfoRsp(answer.stResponseParam.stBegRefreshRsp); }},
     {BEG_FETCH_HELPERS,
      [](auto& answer) { help()->processFetchHelpReplistInfoRsp(answer.stResponseParam.stBegRspListRsp); }}}};

// Notices come unasked, so no request is waiting for them.
const Answers<Beg_Notify> notices{
    .rows = {{BEG_NOTIFY,
              [](auto& notice) { help()->processUpdateHelpTimesNotify(notice.stNotifyParam.stBegFreeNtf); }}},
    .isWaitedFor = false};

}  // namespace
