/*
 * Hands the list of guild bosses to MallGuildBossMgr, and on a refusal ends the boss state and
 * refreshes the customer part of the HUD.
 */
#include "Classes/framework/Answers.h"
#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"

using namespace PelkoProtocol;

namespace {

using MallGuildBossHandler = Answers<Mall_Response>;

const MallGuildBossHandler answers{
    .rows = {{MALL_FETCH_GUILD_BOSSES,
              [](const Mall_Response& answer, const Asked& asked) {
                  // onFetchGuildBossRsp opens a window, so the list is dropped when isHere() says
                  // no.
                  if (!asked.isHere()) return;
                  MallGuildBossMgr::GetInstance()->onFetchGuildBossRsp(answer.stParam.stFetchGuildBossRsp);
              }},
             {MALL_CHALLENGE_GUILD_BOSS}},  // the service comes with an answer of its own, MALL_SERVE
    .refused = [](const Mall_Response&, const Asked&) {
        MallGuildBossMgr::GetInstance()->setIsGuildBoss(false);
        mallHud()->updateCutomerUI();
        return Refusal::tell;
    }};

}  // namespace
