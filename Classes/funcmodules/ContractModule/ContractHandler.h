#pragma once

// Sends the requests about orders and receives their answers.
struct ContractHandler {
    static void SendFetchMsg();
    static void SendRefreshMsg(bool isBought);
    static void SendRefreshDiamondMsg(bool isBought);
    static void SendFinishMsg(int index);
    static void SendAddCompleteMsg(int index);
    static void SendAddCompleteDiamondMsg(int index);
};
