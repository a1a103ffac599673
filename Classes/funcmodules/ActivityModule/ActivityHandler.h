#pragma once

#include "Classes/funcmodules/ActivityModule/Activity.records.h"
#include "net/MsgHander.h"

class ActivityHandler : public GamePlay::MsgHander {
public:
    ActivityHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendActivityRewardQuest(PelkoProtocol::DRAW_REWARD_CMD reward);
    void SendInviteRequest(uint64_t uid);
    void SendOperatingLumoVipRequest(int purchase);
    void SendLumoVIPUpgrade();
};
