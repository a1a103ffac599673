/*
 * Passes the server's answers about rewards and the membership upgrade on to ActivityMgr and the
 * player's data. A table picks the handler by the answer's command, and each reward has its item
 * in a different part of the answer.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

const Answers<DrawReward_Response> rewards{
    .rows = {{DRAW_REWARD_CONTINUOUS_LOGIN,
              [](auto& answer) {
                  activities()->ProcessActivityRewardRsp(
                      answer.stResponseParam.stDrawContinLoginReward_Response.stItem);
              }},
             {DRAW_REWARD_SIGN_IN,
              [](auto& answer) {
                  activities()->ProcessActivityRewardRsp(
                      answer.stResponseParam.stDrawSignInReward_Response.stItem);
              }},
             {DRAW_REWARD_SET_INVITER, [](auto&) { player()->setHasPutInvite(true); }}},
    .refused =
        [](auto& answer, auto&) {
            // A refused reward also ends the claim, or the queue of pop-ups would go on waiting
            // for it. Naming an inviter starts no claim, so its refusal must not end one.
            if (answer.bCommand != DRAW_REWARD_SET_INVITER) activities()->endClaim();
            return Refusal::tell;
        },
    .isWaitedFor = false};

const Answers<LumoVIPUpgrade_Response> upgrades{
    .rows = {{0, [](auto& answer) { activities()->ProcessLumoVipUpGrade(answer.bCanUpgrade != 0); }}},
    .isWaitedFor = false};

}  // namespace
