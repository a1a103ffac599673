#pragma once

#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"
#include "Classes/funcmodules/ShopModule/SaleTime.h"
#include "data/tables/Shop.records.h"

class BaseShopItemPage;

// A good in the shop's usual list: what it is, whether the player can have one more, and below it the page of its
// kind with costs and gains. The display stand shows its backgrounds with it, too.
class ShopItemCell2 : public BuildingCard {
public:
    static const LayoutBinding layout;
    ShopItemCell2() : BuildingCard(layout) {}
    void setData(const tagShop_Client& good);
    void setDisplayShopID(unsigned backgroundId);

private:
    void reset();
    void showBuildingGood(const tagShop_Client& good);
    void showNumber(const tagBuilding_Client& building, int mostPurchases);
    void showNextLevel(const tagBuilding_Client& building);
    void showLand(const tagShop_Client& good);
    void showOutfit(const tagShop_Client& good);
    void showGift(const tagShop_Client& good);
    void showCounts(int first, int most, int purchases, int mostPurchases);
    void showAffordable(bool isAffordable);
    void showTime(const tagShop_Client& good);
    template <class Page>
    Page* showPage(Page* page);
    SaleTimeBadge timeBadge() const;

    engine::Weak<engine::Node> bgGreen, bgRed, iconNew, sizeGroup, timeLimit, limit_Left, limit_toOpen, limit_End,
        iconLevel, pros;
    engine::Weak<engine::Label> limit, tfTimeLimit, level, tfOfficeLevel;
    engine::Weak<engine::Node> infoHolder;
};
