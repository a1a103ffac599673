/*
 * Declares static senders for fetching medals and claiming a reward.
 */
#pragma once

struct MedalHandler {
    static void sendFetchMedalRequest(uint64_t uid);
    static void sendRewardRequest(uint32_t medalId);
};
