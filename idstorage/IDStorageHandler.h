#pragma once

#include "net/MsgHander.h"

class IDStorageHandler : public GamePlay::MsgHander {
public:
    IDStorageHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
    void SendFetchIDStorageRequest();
};
