#pragma once

namespace PelkoProtocol {
struct MallKitBagData;
}

// The bag: asked for once, sold from, and told by notices.
struct MallBagHandler {
    static void SendFetchMallBagReq();
    static void SendMallBagSaleReq(const PelkoProtocol::MallKitBagData& entry);
};
