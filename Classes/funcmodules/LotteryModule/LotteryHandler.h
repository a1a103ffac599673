#pragma once

// The lottery's requests out, its answers in.
struct LotteryHandler {
    static void FetchLotteryRequest();
    static void SendLotteryRequest(int lotteryId, int times);
};
