#pragma once

#include "net/MsgHander.h"

// The orders' requests out, their answers in.
class ContractHandler : public GamePlay::MsgHander {
public:
    ContractHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchMsg();
    void SendRefreshMsg(bool isBought);
    void SendRefreshDiamondMsg(bool isBought);
    void SendFinishMsg(int index);
    void SendAddCompleteMsg(int index);
    void SendAddCompleteDiamondMsg(int index);
};
