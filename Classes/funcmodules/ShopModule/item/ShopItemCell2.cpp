#include "Classes/funcmodules/ShopModule/item/ShopItemCell2.h"

#include "Classes/framework/util/PelkoUtil.h"

const LayoutBinding ShopItemCell2::layout{
    "panelShopItemLayer",
    "UI/Panel/panelShop/item/panelShopItem2.ccbi",
    {member<&ShopItemCell2::thumbHolder>("thumbHolder"), member<&ShopItemCell2::name>("name"),
     member<&ShopItemCell2::info>("info")},
    {}};

void ShopItemCell2::setData(const tagShop_Client& good) {
    const int shown = good.iGoodsID ? good.iGoodsID : good.iCommodityID;
    name->setText(PelkoUtil::getNameByItemID(shown));
    info->setText(std::to_string(good.iPrice));
    picture_.show(thumbHolder, shown);
}

void ShopItemCell2::setDisplayShopID(unsigned backgroundId) {
    name->setText(PelkoUtil::getNameByItemID(static_cast<int>(backgroundId)));
    picture_.show(thumbHolder, static_cast<int>(backgroundId));
}
