#pragma once

// Upgrades and their queues. The player waits for each answer.
struct ShelfUpgradeHandler {
    static void SendFetchShelfListReq();
    static void SendOpenShelfReq(int queueId);
    static void SendAcceShelfReq(int queueId);
    static void SendUpgradeShelfReq(int mallId, int itemType, int seq, int level);
};
