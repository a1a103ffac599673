#pragma once

// Asks for the offers of the diamond shop, and whether there is a discount.
struct RechargeHandler {
    static void SendFetchRechargeInfoRequest();
    static void SendFetchVarnQuelify();
};
