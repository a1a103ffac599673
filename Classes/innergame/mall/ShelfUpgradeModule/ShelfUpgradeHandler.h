#pragma once

#include "net/MsgHander.h"

// Upgrades and their queues. The player waits for each answer.
class ShelfUpgradeHandler : public GamePlay::MsgHander {
public:
    ShelfUpgradeHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchShelfListReq();
    void SendOpenShelfReq(int queueId);
    void SendAcceShelfReq(int queueId);
    void SendUpgradeShelfReq(int mallId, int itemType, int seq, int level);
};
