#pragma once

#include <vector>

#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "net/MsgHander.h"

// The bag's requests out, its answers in.
class BagHandler : public GamePlay::MsgHander {
public:
    BagHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchBagRequest();
    void SendDelBagRequest(int buildingId);
    void SendBuildingComposeRequest(bagInfo::Source source, int sequence, const std::vector<bagInfo>& materials);
};
