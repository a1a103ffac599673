#pragma once

struct ExchangeHandler {
    static void SendExchangeReq(int id, int count, int type);
    static void SendFetchExchangeTimes(int type);
    static void SendGetOnlyCheck(int itemId);  // whether the player has one
};
