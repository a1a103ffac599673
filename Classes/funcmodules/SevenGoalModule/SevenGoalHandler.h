/*
 * Declares static senders for three requests about the first week's goals.
 */
#pragma once

struct SevenGoalHandler {
    static void sendFetchSevenGoalInfoReq();
    static void sendFetchGoalRewardReq(int day);
    static void sendFetchSubGoalRewardReq(int subGoalId);
};
