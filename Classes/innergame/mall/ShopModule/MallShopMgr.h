#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallShopDialog;
class MallShopSaleDialog;
struct tagMallItem_Client;
struct tagMallShop_Client;

enum MALL_SHOP_CLASS {
    MALL_SHOP_SHELVES = 1,
    MALL_SHOP_GOODS = 2,
    MALL_SHOP_DECORATIONS = 3,
    MALL_SHOP_SKINS = 4
};

// Where goods, shelves, decorations and skins are bought.
class MallShopMgr : public IModuleMgr {
public:
    static MallShopMgr* GetInstance();
    MallShopMgr();
    ~MallShopMgr() override;
    int GetModuleType() override { return MallShopModule; }
    bool ResetModuleData() override;

    // --- Windows. A class of 0 keeps the page that was open last.

    void ShowMallShopDialog(bool show, int mainClass = 0, int subClass = 0);
    void ShowSaleDialog(bool show, const tagMallShop_Client* offer);
    MallShopDialog* getMallShopDialogForGuide();  // null while it is hidden
    void ResetTableViewPosition();

    // --- What can be bought.

    bool CanBuy(const tagMallShop_Client* offer, bool tellWhyNot);
    bool CanBuyGoods(int goodsId);        // the malls' level is high enough
    bool IsLockSubClass(int goodsClass);  // no shelf of the player's malls sells them
    // Whether shelves lack goods that the store doesn't have either.
    bool IsLackMainClassGoods();
    bool IsLackSubClass(int goodsClass);

    // --- Buying. Goods go to the store.

    static constexpr int asMuchAsNeeded = 60000;  // a count: what the shelves lack and the store doesn't have
    void SendMallShopRequest(int commodityId, int payType, int count);

    // Lets the player place a thing, which he buys by placing it. Then he gets the next one.
    void buyOneItem(const tagMallShop_Client* offer);
    const tagMallShop_Client* getCurShopConfig();  // what is being placed, or null
    bool CanContinueBuy(const tagMallItem_Client* item);

private:
    engine::Ref<MallShopDialog> dialog_;
    engine::Ref<MallShopSaleDialog> saleDialog_;
    int placed_ = 0;  // the commodity that is being placed; 0 for none
};

inline MallShopMgr* mallShop() {
    return MallShopMgr::GetInstance();
}
