#pragma once

#include <span>

#include "Classes/innergame/mall/Mall.records.h"
#include "engine/core/Geometry.h"

// What is asked about things in the mall, and for a service.
struct MallMapItemHandler {
    static void sendMoveItemRequest(std::span<const PelkoProtocol::MallMoveItemInfo> moves);  // 200 at most
    static void SendAutoGoodRequest(int mallId);
    static void sendBuyItemRequest(int commodityId, engine::Point tile, int direction);
    static void sendSellItemRequest(int seq);
    static void sendGatherItemRequest(int seq);
    static void sendUnloadSkinItemRequest(int seq);
    static void sendBuySkinItemRequest(int seq, int commodityId);
    // A skin goes to a shelf, anything else to a place.
    static void SendMallPlaceFromKitbag(int bagMallId, int itemId, int shelfSeq, engine::Point tile,
                                        int direction);

    // With the corners of the customers' way, as many as there is room for.
    using Corners = std::span<const PelkoProtocol::XYPos>;
    static void SendStartServiceCustomer(Corners corners);
    static void SendEndService();
    static void SendBossBeginReq(int mallId, int bossId, int starLevel, Corners corners);
};
