#pragma once

#include <span>

#include "Classes/innergame/mall/Mall.records.h"
#include "engine/core/Geometry.h"
#include "net/MsgHander.h"

// What is asked about things in the mall, and for a service.
class MallMapItemHandler : public GamePlay::MsgHander {
public:
    MallMapItemHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void sendMoveItemRequest(std::span<const PelkoProtocol::MallMoveItemInfo> moves);  // 200 at most
    void SendAutoGoodRequest(int mallId);
    void sendBuyItemRequest(int commodityId, engine::Point tile, int direction);
    void sendSellItemRequest(int seq);
    void sendGatherItemRequest(int seq);
    void sendUnloadSkinItemRequest(int seq);
    void sendBuySkinItemRequest(int seq, int commodityId);
    // A skin goes to a shelf, anything else to a place.
    void SendMallPlaceFromKitbag(int bagMallId, int itemId, int shelfSeq, engine::Point tile, int direction);

    // With the corners of the customers' way, as many as there is room for.
    using Corners = std::span<const PelkoProtocol::XYPos>;
    void SendStartServiceCustomer(Corners corners);
    void SendEndService();
    void SendBossBeginReq(int mallId, int bossId, int starLevel, Corners corners);
};
