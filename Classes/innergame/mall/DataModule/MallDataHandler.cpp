/*
 * Tables that match the server's mall messages, by command, to the code that stores and shows
 * them. The parts of an answer go to `malls()`, mostly with `asked.isHere()`, so that data can be
 * stored even when the player has gone elsewhere and nothing should open. Level, mall and luxury
 * notices go straight into the mall data.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MapItemModule/SpeedUp.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"

using namespace PelkoProtocol;

namespace {

using MallDataHandler = Answers<Mall_Response>;

const MallDataHandler answers{
    .rows = {{MALL_ENTER,
              [](const Mall_Response& answer, const Asked& asked) {
                  malls()->entered(answer.stParam.stMallFetchRsp, asked.isHere());
              }},
             {MALL_VISIT,
              [](const Mall_Response& answer, const Asked& asked) {
                  // Dropped whole when the player has moved on: `visits` would replace the
                  // friend's mall that is kept and switch the scene.
                  if (asked.isHere()) malls()->visits(answer.stParam.stMallVisitRsp);
              }},
             {MALL_FETCH_LIST,
              [](const Mall_Response& answer, const Asked& asked) {
                  malls()->hasList(answer.stParam.stMallOpenInfoRsp.stMallList, asked.isHere());
              }},
             {MALL_OPEN,
              [](const Mall_Response& answer, const Asked& asked) {
                  malls()->opened(answer.stParam.stOpenMallRsp.stSimpleMall, asked.isHere());
              }},
             {MALL_NOTIFY_LEVEL,
              [](auto& notice) {
                  malls()->getMallData()->updateMallCommValue(notice.stParam.stNotifyMallBaseInfoRsp);
              }},
             {MALL_NOTIFY_ONE,
              [](auto& notice) {
                  malls()->getMallData()->updateMyMallBaseValue(notice.stParam.stNotifyMallOneInfoRsp);
              }},
             {MALL_FETCH_BOSSES,
              [](const Mall_Response& answer, const Asked& asked) {
                  // Stored before the HUD is called, so that what it reads from the boss data is
                  // already this answer's.
                  malls()->getMallBossData()->setBossInfo(answer.stParam.stFetchBossChallenge);
                  if (asked.isHere()) mallHud()->showBossDialog();
                  // Not tied to `isHere`: only opening the window depends on where the player is.
                  mallHud()->updateTimesInBossDialog();
              }},
             {MALL_BUY_BOSS_TIMES,
              [](auto& answer) {
                  const auto& times = answer.stParam.stBuyBossChallengeTimesRsp;
                  malls()->getMallBossData()->updateChanllengeTimes(times.iLeftTimes, times.iLeftBuyTimes);
                  mallHud()->updateTimesInBossDialog();
              }}},
    .refused = [](const Mall_Response& answer, const Asked&) {
        // Only a refused entry cancels what was planned for after it. Other refused commands leave
        // those plans alone.
        if (answer.bCommand == MALL_ENTER) malls()->refused();
        return Refusal::tell;
    }};
const Answers<Accelerate_Response> finishedMalls{
    {{ACCELERATE_MALL,
      spedUp<[](auto& mall) { malls()->updateOneMallAfterQuickBuild(mall.stAccMallRspParam.bMallID); }>}}};
const Answers<SystemPrompt_Notify> prompts{
    {{0, [](auto& notice) {
          ProgressManager::GetInstance()->HideProgress();  // it comes in place of an answer
          AnswerSteps::tell(SystemPrompt_Notify::messageId, notice.iPromptID);
      }}}};
// Comes unasked, so it isn't treated as the answer to a request.
const Answers<MallLuxury_Notify> luxury{
    .rows = {{0, [](auto& notice) { malls()->getMallData()->updateMyMallLuxuryValue(notice); }}},
    .isWaitedFor = false};

}  // namespace
