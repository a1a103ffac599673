#pragma once

#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"
#include "data/tables/Shop.records.h"

struct Price;

// A good in the shop's usual list: a building, land, a background or a gift.
class ShopItemCell2 : public BuildingCard {
public:
    static const LayoutBinding layout;
    ShopItemCell2() : BuildingCard(layout) {}
    void setData(const tagShop_Client& good);
    void setDisplayShopID(unsigned backgroundId);  // a background of the display stand

private:
    void showBuildingGood(const tagBuilding_Client& building);
    void showNumber(const tagBuilding_Client& building);
    void showLand(int id);
    void showBackground(const tagShop_Client& good);
    void showGift(const tagShop_Client& good);
    void showPicture(std::string_view path);
    void showPrice(const Price& price, bool canBeHad);
    void tell(std::string_view text, bool isGood = true);

    engine::Weak<engine::Layer> goodsHolder, bgGreen, bgRed;
    engine::Weak<engine::Node> facts, priceHolder;
    engine::Weak<engine::Sprite> iconNew, iconOwned, goods_;
    engine::Weak<engine::TextLabel> info;
    engine::Weak<engine::FontLabel> limit, tfCost, tfCostIcon;
};
