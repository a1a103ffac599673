/*
 * Declares static calls, without any state, that ask about a dance, begin or end it, collect its
 * reward, or set the stage's password.
 */
#pragma once

// Sends the stage's requests, and receives the answers.
struct StageItemHandler {
    static void SendFetchDanceRequest();
    static void SendDanceRequest(uint64_t owner, int password);
    static void SendKickDancerRequest(uint64_t dancer);
    static void SendGetDancingRewardRequest();
    static void SendSetDancingPasswordRequest(int password);
    static void SendLeaveDancingRequest();
    static void SendBuyDancingTimeRequest(int password, uint8_t beginDance);
};
