/*
 * Declares four list cells built on one pattern: a static layout ties named nodes to members, the
 * constructor hands it to LayoutCell, and setData fills the members for one good. The members
 * bound this way are weak pointers, so the cells don't own those nodes. What a later press needs
 * is kept by value in good_ or layoutId_.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/CommUI/itempage/NewItemPage.h"
#include "Classes/funcmodules/ShopModule/FashionData.h"
#include "Classes/funcmodules/ShopModule/SaleTime.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// The cells of the shop's special lists.

// A gift of experience, which may open by itself once it is bought.
class ShopItemExpGiftCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopItemExpGiftCell() : LayoutCell(layout) {}
    void setData(const tagShop_Client& good);

private:
    void pressBuy();
    void pressCheck01();
    void pressCheck02();
    void showCheck();

    engine::Weak<engine::Node> thumbHolder;
    engine::Weak<engine::Button> check01, check02;  // ticked, and not
    engine::Weak<engine::Label> tfName, tfInfo, tfDiamond;
    // A copy, so that the buttons don't depend on the life of the record given to setData.
    tagShop_Client good_;
    ItemIcon picture_;
};

// An outfit to buy or to wear. Its layout binds no buttons, and of the outfit it keeps nothing but
// the picture.
class ShopItemFashionCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopItemFashionCell() : LayoutCell(layout) {}
    void setData(const FashionData& outfit);

private:
    void showSale(const FashionData& outfit);

    engine::Weak<engine::Node> imgHolder, readyGroup, offGroup, onGroup, iconNew;
    engine::Weak<engine::Label> name, info, tfNeeds, tfPros, tfCharm, tfCost;
    engine::Weak<engine::Node> goldIcon, heartIcon, diamondIcon, avatarIconLock, iconNeed, avatarTimeLimit,
        avatarLimit_Left, avatarLimit_toOpen, avatarLimit_End;
    engine::Weak<engine::Label> tfAvatarTimeLimit;
    ItemIcon picture_;
};

// Any other good, with a button that buys one.
class ShopItemOtherCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopItemOtherCell() : LayoutCell(layout) {}
    void setData(const tagShop_Client& good);
    static std::string SFuncGetDisplayNameByItemID(int id);  // "1 gold"; none for residents
    engine::Button* getBtnBuy() const { return btnBuy; }

private:
    void pressBuy();

    engine::Weak<engine::Node> thumbHolder;
    engine::Weak<engine::Label> tfName, tfInfo, tfCost, tfCostIcon;
    engine::Weak<engine::Button> btnBuy;
    // Empty until the first setData makes the page. As the pointer is weak, it is thumbHolder, the
    // parent, that keeps the page alive.
    engine::Weak<NewItemPage> page_;
    tagShop_Client good_;
};

// A layout of a whole part of the town.
class ShopMapSavingItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopMapSavingItemCell() : LayoutCell(layout) {}
    void setData(const tagShop_Client& good);

private:
    void pressPreview();

    engine::Weak<engine::Node> imgHolder, iconNew;
    engine::Weak<engine::Label> name, size;
    engine::Weak<engine::Button> btnPreview;
    engine::Weak<engine::Node> avatarTimeLimit, avatarLimit_Left, avatarLimit_toOpen, avatarLimit_End;
    engine::Weak<engine::Label> tfAvatarTimeLimit;
    ItemIcon picture_;
    // 0 until setData has run; pressPreview passes it on as it is.
    int layoutId_ = 0;
};
