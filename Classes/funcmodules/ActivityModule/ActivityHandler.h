/*
 * Declares static functions that send reward claims, an inviter's uid and requests about the
 * membership.
 */
#pragma once

#include "Classes/funcmodules/ActivityModule/Activity.records.h"

struct ActivityHandler {
    static void SendActivityRewardQuest(PelkoProtocol::DRAW_REWARD_CMD reward);
    static void SendInviteRequest(uint64_t uid);
    static void SendOperatingLumoVipRequest(int purchase);
    static void SendLumoVIPUpgrade();
};
