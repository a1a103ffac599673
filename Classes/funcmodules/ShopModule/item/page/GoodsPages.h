/*
 * Declares the shop pages for goods other than buildings. A page is constructed from its static
 * layout without any item, and a setData or setDisplayData call then fills it. The layouts are
 * defined in the .cpp, beside the code that uses the bound members.
 */
#pragma once

#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/ShopModule/item/page/BaseShopItemPage.h"

// The methods below take their records by reference, so declarations are enough here.
struct tagAvatarAttr_Client;
struct tagBackground_Client;
struct tagExpandGrid_Client;
struct tagExpandMap_Client;
struct tagShop_Client;

// The pages of what the shop sells beside buildings.

class ShopItemExpandPage : public BaseShopItemPage {
public:
    static const LayoutBinding layout;
    ShopItemExpandPage() : BaseShopItemPage(layout) {}
    void setData(const tagExpandMap_Client& size);
    // Unlike a whole size, a piece shows no needed town size.
    void setData(const tagExpandGrid_Client& piece);

private:
    engine::Weak<engine::Label> expandInfo;
};

// The town's backgrounds, and those of the display stand with its opacities.
class ShopItemBackgroundPage : public BaseShopItemPage {
public:
    static const LayoutBinding layout;
    ShopItemBackgroundPage() : BaseShopItemPage(layout) {}
    // For the town's backgrounds; the good gives the currency and the price.
    void setData(const tagShop_Client& good);
    // For the display stand; the id alone decides whether a background or an opacity is shown.
    void setDisplayData(int id);

private:
    void showBackground(int id);
    void showPicture(std::string_view path);
    void showState(int state);

    // iconSet and iconUsing are never visible together, as each stands for a different state.
    engine::Weak<engine::Node> iconGreen, iconPros, iconSet, iconUsing, pricePlate;
    engine::Weak<engine::Label> tfGreenAdd, tfPros, tfName;
    engine::Weak<engine::Node> thumbHolder;
    ItemIcon picture_;
};

class ShopItemFashionPage : public BaseShopItemPage {
public:
    static const LayoutBinding layout;
    ShopItemFashionPage() : BaseShopItemPage(layout) {}
    // The good gives the price, the outfit the prosperity.
    void setData(const tagShop_Client& good, const tagAvatarAttr_Client& outfit);

private:
    engine::Weak<engine::Node> greenFacts, btnCheck;  // an outfit has none of them
    engine::Weak<engine::Label> landscapetPros;
};

class ShopItemGiftPage : public BaseShopItemPage {
public:
    static const LayoutBinding layout;
    ShopItemGiftPage() : BaseShopItemPage(layout) {}
    void setData(const tagShop_Client& good);

private:
    void pressDetail();

    engine::Weak<engine::Label> tfGiftCostIcon;
    // Stays 0 until setData; pressDetail hands it to the shop.
    int giftId_ = 0;
};
