#pragma once

// Sends the lottery's requests, and receives the answers.
struct LotteryHandler {
    static void FetchLotteryRequest();
    static void SendLotteryRequest(int lotteryId, int times);
};
