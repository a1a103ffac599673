#pragma once

namespace PelkoProtocol {
struct MallKitBagData;
}

// Requests about the mall's bag: it is fetched once, and things in it are sold. Notices tell what has changed in
// it.
struct MallBagHandler {
    static void SendFetchMallBagReq();
    static void SendMallBagSaleReq(const PelkoProtocol::MallKitBagData& entry);
};
