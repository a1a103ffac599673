#include "Classes/funcmodules/ShopModule/item/ShopSpecialCells.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/TownCopyConfigData.h"

// --- Gifts of experience.

const LayoutBinding ShopItemExpGiftCell::layout{
    "panelShopItem_expgiftLayer",
    "UI/Panel/panelShop/item/panelShopItem_expgift.ccbi",
    {member<&ShopItemExpGiftCell::thumbHolder>("thumbHolder"), member<&ShopItemExpGiftCell::tfName>("tfName"),
     member<&ShopItemExpGiftCell::tfDiamond>("tfDiamond")},
    {button<&ShopItemExpGiftCell::pressBuy>("pressBuy")}};

void ShopItemExpGiftCell::setData(const tagShop_Client& good) {
    good_ = good;
    tfName->setText(PelkoUtil::getNameByItemID(good.iCommodityID));
    tfDiamond->setText(std::to_string(good.iPrice));
    picture_.show(thumbHolder, good.iCommodityID);
}

void ShopItemExpGiftCell::pressBuy() {
    constexpr int mostAtOnce = 10, tooDear = 30;
    ShopMgr::GetInstance()->chooseGifts(good_, mostAtOnce, tooDear);
}

// --- Outfits.

const LayoutBinding ShopItemFashionCell::layout{
    "panelShopAvatarItemLayer",
    "UI/Panel/panelShop/panelShopAvatarItem.ccbi",
    {member<&ShopItemFashionCell::imgHolder>("imgHolder"), member<&ShopItemFashionCell::name>("name")},
    {}};

void ShopItemFashionCell::setData(const FashionData& outfit) {
    name->setText(PelkoUtil::getNameByItemID(outfit.avatar.dwID));
    picture_.show(imgHolder, outfit.avatar.dwID);
}

// --- Other goods.

const LayoutBinding ShopItemOtherCell::layout{
    "panelShopItem_otherLayer",
    "UI/Panel/panelShop/item/panelShopItem_other.ccbi",
    {member<&ShopItemOtherCell::thumbHolder>("thumbHolder"), member<&ShopItemOtherCell::tfName>("tfName"),
     member<&ShopItemOtherCell::tfCost>("tfCost"), member<&ShopItemOtherCell::btnBuy>("btnBuy")},
    {button<&ShopItemOtherCell::pressBuy>("pressBuy")}};

void ShopItemOtherCell::setData(const tagShop_Client& good) {
    good_ = good;
    tfName->setText(PelkoUtil::getNameByItemID(good.iCommodityID));
    tfCost->setText(std::to_string(good.iPrice));
    picture_.show(thumbHolder, good.iCommodityID);
}

void ShopItemOtherCell::pressBuy() {
    ShopMgr::GetInstance()->RequestBuyItems(good_.iCommodityID, good_.bPayType, 1, 0);
}

// --- Layouts.

const LayoutBinding ShopMapSavingItemCell::layout{"panelShopMapItem_layerLayer",
                                                  "UI/Panel/panelShop/panelShopMapItem.ccbi",
                                                  {member<&ShopMapSavingItemCell::name>("name")},
                                                  {}};

void ShopMapSavingItemCell::setData(const tagShop_Client& good) {
    const auto* layout = config<TownCopyConfigData>().GetTownCopyCfgByID(good.iCommodityID);
    name->setText(layout ? layout->szName : "");
}
