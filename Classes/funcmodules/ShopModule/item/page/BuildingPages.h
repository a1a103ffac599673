#pragma once

#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/ShopModule/item/page/BaseShopItemPage.h"

// The pages of the buildings that the shop sells.

// The page for a building's kind; null for a kind that isn't sold.
BaseShopItemPage* makeBuildingPage(int mainClass);

class ShopItemCropPage : public BaseShopItemPage {
public:
    static const LayoutBinding layout;
    ShopItemCropPage() : BaseShopItemPage(layout) {}
    void setBuilding(const tagBuilding_Client& building) override;

private:
    void showHarvest(const tagBuilding_Client& building);

    engine::Weak<engine::Node> cropObjectHolder, iconHold, crop_iconMoneyAdd, cropIconExp, crop_haveGroup;
    engine::Weak<engine::Label> cropTime, crop_money, crop_Exp, crop_num;
    ItemIcon harvest_, material_;
};

// A page with green points and prosperity, which all buildings but crops have.
class BuildingPage : public BaseShopItemPage {
public:
    using BaseShopItemPage::BaseShopItemPage;
    void setBuilding(const tagBuilding_Client& building) override;

protected:
    engine::Weak<engine::Label> green, prosperity;
};

class ShopItemFarmlandPage : public BuildingPage {
public:
    static const LayoutBinding layout;
    ShopItemFarmlandPage() : BuildingPage(layout) {}
};

class ShopItemLandscapePage : public BuildingPage {
public:
    static const LayoutBinding layout;
    ShopItemLandscapePage() : BuildingPage(layout) {}
    void setBuilding(const tagBuilding_Client& building) override;

protected:
    virtual void _setUI();
    void pressCheck();

    engine::Weak<engine::Label> landscapeGreenAddOne, landscapeProsAddOne;  // what each tile adds
    engine::Weak<engine::Node> btnCheck;

private:
    int buildingId_ = 0;
};

// Like its base, but it can also show how the building grows.
class ShopItemMiraclePage : public ShopItemLandscapePage {
    void _setUI() override;
};

// The page of a building that makes goods. A tap on the goods opens a tip about them; the shop shows one such tip
// at a time.
class ProducerPage : public BuildingPage {
public:
    using BuildingPage::BuildingPage;
    void setBuilding(const tagBuilding_Client& building) override;

protected:
    void pressDetail();

    engine::Weak<engine::Node> objectHolder, detailTip;
    engine::Weak<engine::Label> detailName, detailGold, detailExp, detailTime;

private:
    ItemIcon product_;
    static engine::Weak<engine::Node> pLastTip;
};

class ShopItemProductPage : public ProducerPage {
public:
    static const LayoutBinding layout;
    ShopItemProductPage() : ProducerPage(layout) {}
    void setBuilding(const tagBuilding_Client& building) override;

private:
    engine::Weak<engine::Label> productTime, numer1, numer2, numer3;
    engine::Weak<engine::Node> material1Holder, material2Holder, material3Holder;
    ItemIcon materials_[3];
};

class ShopItemFruitPage : public ProducerPage {
public:
    static const LayoutBinding layout;
    ShopItemFruitPage() : ProducerPage(layout) {}
};
