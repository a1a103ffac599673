#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallShopDialog;
struct tagMallItem_Client;
struct tagMallShop_Client;

// Where goods, shelves, decorations and skins are bought.
class MallShopMgr : public IModuleMgr {
public:
    static MallShopMgr* GetInstance();
    int GetModuleType() override { return MallShopModule; }
    bool ResetModuleData() override;

    // A class of 0 keeps the page that was open last.
    void ShowMallShopDialog(bool show, int mainClass = 0, int subClass = 0);
    MallShopDialog* getMallShopDialogForGuide();  // null while it is hidden

    bool CanBuy(const tagMallShop_Client* offer, bool tellWhyNot);
    bool IsLackMainClassGoods();  // shelves lack goods that are not in store either
    void SendMallShopRequest(int commodityId, int payType, int count);

    // Things are bought when they are placed, one after another.
    void buyOneItem(const tagMallShop_Client* offer);
    const tagMallShop_Client* getCurShopConfig();  // what is being placed, or null
    bool CanContinueBuy(const tagMallItem_Client* item);
};
