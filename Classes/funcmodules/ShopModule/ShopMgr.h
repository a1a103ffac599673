#pragma once

#include "Classes/framework/IModuleMgr.h"

struct tagBuilding_Client;

namespace engine {
class Node;
}

class ShopDialog;

class ShopMgr : public IModuleMgr {
public:
    static ShopMgr* GetInstance();
    int GetModuleType() override { return ShopModule; }
    bool ResetModuleData() override;

    enum BuildLimit { BUILD_LOCKED = 0, BUILD_WITHOUT_LIMIT = 1, BUILD_BELOW_LIMIT = 2, BUILD_AT_LIMIT = 3 };
    BuildLimit getBuildLimit(const tagBuilding_Client* building);
    bool canBuild(const tagBuilding_Client* building);  // its level, number and costs
    bool canBuildByBase(const tagBuilding_Client* building);
    bool canBuildByGreen(const tagBuilding_Client* building);

    // One purchase after the other; "buySuccess" follows each, with its id.
    void RequestBuyItems(int thingId, int payType, uint16_t count, uint8_t reason);

    // Marks a part of the shop as new, and the HUD's shop button with it.
    void setNewVisible(int mainClass, int subClass, bool isNew);
    // The pulsing mark that points at an entry of the shop.
    engine::Node* GetShopBreatheEffect();

    ShopDialog* getShopDialog();
    // The menu, its part and the building to open at; 0 for none.
    void ShowDialogToggle(bool show, int menu, int subMenu, int buildingId);

    // Backgrounds and effects of the town.
    void SendUseBackgroundRequest(int backgroundId);
    void rollbackBgEffect(int backgroundId);  // ends its preview

    void SendLimitBuyedNumRequest();
    void SendLimitPurchaseNumRequest();
    void FetchGotAvartarList();
};
