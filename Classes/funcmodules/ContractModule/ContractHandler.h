#pragma once

// The orders' requests out, their answers in.
struct ContractHandler {
    static void SendFetchMsg();
    static void SendRefreshMsg(bool isBought);
    static void SendRefreshDiamondMsg(bool isBought);
    static void SendFinishMsg(int index);
    static void SendAddCompleteMsg(int index);
    static void SendAddCompleteDiamondMsg(int index);
};
