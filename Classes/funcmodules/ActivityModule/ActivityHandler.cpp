#include "Classes/funcmodules/ActivityModule/ActivityHandler.h"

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
            if (answer.bCommand != DRAW_REWARD_SET_INVITER) activities()->endClaim();
            return Refusal::tell;
        },
    .isWaitedFor = false};

const Answers<LumoVIPUpgrade_Response> upgrades{
    .rows = {{0, [](auto& answer) { activities()->ProcessLumoVipUpGrade(answer.bCanUpgrade != 0); }}},
    .isWaitedFor = false};

}  // namespace

void ActivityHandler::SendActivityRewardQuest(DRAW_REWARD_CMD reward) {
    ask<DrawReward_Request>(reward);
}
void ActivityHandler::SendInviteRequest(uint64_t uid) {
    askOnce<DrawReward_Request>(DRAW_REWARD_SET_INVITER, [uid](DrawReward_Request& request) {
        request.stRequestParam.stDrawSetInviteUid_Request.ullInviteUid = uid;
    });
}
void ActivityHandler::SendOperatingLumoVipRequest(int purchase) {
    GamePlay::MessageManager::GetInstance()->Ask<LumoVIP_Notify>(
        [purchase](LumoVIP_Notify& notice) { notice.bOpCmd = static_cast<uint8_t>(purchase); });
}
void ActivityHandler::SendLumoVIPUpgrade() {
    GamePlay::MessageManager::GetInstance()->Ask<LumoVIPUpgrade_Request>();
}
