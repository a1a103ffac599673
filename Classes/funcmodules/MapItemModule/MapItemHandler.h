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

// The town's messages. Taps on fields, trees and production buildings gather in two queues and leave together.
class MapItemHandler {
public:
    MapItemHandler();

    // --- Requests. Where the tutorial takes an action over, nothing is sent.
    void SendCreateRequest(int buildingId, engine::Point tile, int direction, int from, int bagSeq);
    void SendMoveRequest(uint32_t uid, engine::Point tile, int direction);
    void SendDeleteRequest(uint32_t uid, int from);
    void SendBuildingUpgradeRequest(uint32_t uid, int payment);
    void SendGetMansionClothesRequest();
    void SendSetMansionClothesRequest(int skinId);
    void SendPrestigeExchangeRequest(int exchangeId, int times);
    void SendPrestigeTimeExchangeRequest();
    void SendBuildingProduceRequest(uint32_t uid, int command, int value);
    void SendFarmlandProduceRequest(uint32_t uid, int command, int cropId);
    void SendAccelerateRequest(uint32_t key, int command);
    void SendFetchHelpInfoRequst(uint64_t ownerUid);
    void SendVisitorHelpRequest(uint32_t uid, int command, uint64_t ownerUid, int operation);
    void SendBuyPruduceTimes(int uid, uint64_t visitorUid);
    void SendHeartOperationRequest(int npcId, uint64_t ownerUid, int command);
    void SendNPCOperate(int npcId, int command);
    void SendBatchBuildingOpRequest(int command, const std::vector<uint32_t>& uids);
    void SendBatchHarvestRequest();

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
