#pragma once

#include "net/MsgHander.h"
#include "protocol/town/Land.records.h"

class MapBlockHandler : public GamePlay::MsgHander {
public:
    MapBlockHandler() { messageIds = {PelkoProtocol::ExpandMap_Response::messageId}; }
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendExpandRequest(int marketId);
};
