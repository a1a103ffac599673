#pragma once

#include "Classes/framework/IModuleMgr.h"

namespace engine {
class Node;
}

class ShopMgr : public IModuleMgr {
public:
    static ShopMgr* GetInstance();
    int GetModuleType() override { return ShopModule; }
    bool ResetModuleData() override;

    // The pulsing mark that points at an entry of the shop.
    engine::Node* GetShopBreatheEffect();

    void SendLimitBuyedNumRequest();
    void SendLimitPurchaseNumRequest();
    void FetchGotAvartarList();
};
