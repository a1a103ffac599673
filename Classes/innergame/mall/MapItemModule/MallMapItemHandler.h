#pragma once

#include <span>

#include "Classes/innergame/mall/Mall.records.h"
#include "engine/core/Geometry.h"

// Requests about things in the mall, and for services.
struct MallMapItemHandler {
    static void sendMoveItemRequest(std::span<const PelkoProtocol::MallMoveItemInfo> moves);  // 200 at most
    static void sendBuyItemRequest(int commodityId, engine::Point tile, int direction);
    static void sendSellItemRequest(int seq);
    static void sendGatherItemRequest(int seq);
    static void sendUnloadSkinItemRequest(int seq);
    static void sendBuySkinItemRequest(int seq, int commodityId);
    // Takes a thing out of the bag. A skin is put on the shelf `shelfSeq`, anything else on `tile`.
    static void SendMallPlaceFromKitbag(int bagMallId, int itemId, int shelfSeq, engine::Point tile,
                                        int direction);

    // `corners` are those of the customers' way. As many are sent as the message has room for.
    using Corners = std::span<const PelkoProtocol::XYPos>;
    static void SendStartServiceCustomer(Corners corners);
    static void SendBossBeginReq(int mallId, int bossId, int starLevel, Corners corners);
};
