#pragma once

#include <deque>

#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ProduceQueue.h"
#include "protocol/town/Accelerate.records.h"
#include "protocol/town/Building.records.h"
#include "protocol/town/Help.records.h"
#include "protocol/town/Land.records.h"
#include "protocol/town/Produce.records.h"

// Taps on fields, trees and production buildings gather in two queues and leave together.
class MapItemHandler {
public:
    MapItemHandler();

    // Where the tutorial takes an action over, nothing is sent.
    void SendBuildingProduceRequest(uint32_t uid, int command, int value);
    void SendFarmlandProduceRequest(uint32_t uid, int command, int cropId);
    void SendBatchBuildingOpRequest(int command, const std::vector<uint32_t>& uids);

    // Shows the results of a batch one after the other, in the order of the taps.
    void OnBatchOpResponse(const PelkoProtocol::BatchOp_Response& answer);

    int helpRetries = 0, heartRetries = 0;  // requests repeated in a row

private:
    void sendFarmBatch(const std::vector<BatchOpData>& entries);
    void sendProductionBatch(const std::vector<BatchOpData>& entries);

    struct Result {
        int code = 0;
        MapItemMgr::Produced produced;
        uint64_t player = 0;
    };
    void showNextResult();

    ProduceQueue farm_, production_;
    std::deque<Result> results_;
    Timer resultTimer_;
};
