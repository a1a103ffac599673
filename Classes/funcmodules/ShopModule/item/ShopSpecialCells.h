#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/ShopModule/FashionData.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// The cells of the shop's special lists.

// A gift of experience, which may open by itself.
class ShopItemExpGiftCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopItemExpGiftCell() : LayoutCell(layout) {}
    void setData(const tagShop_Client& good);

private:
    void pressBuy();

    engine::Weak<engine::Layer> thumbHolder;
    engine::Weak<engine::TextLabel> tfName;
    engine::Weak<engine::FontLabel> tfDiamond;
    tagShop_Client good_;
    ItemIcon picture_;
};

class ShopItemFashionCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopItemFashionCell() : LayoutCell(layout) {}
    void setData(const FashionData& outfit);

private:
    engine::Weak<engine::Layer> imgHolder;
    engine::Weak<engine::TextLabel> name;
    ItemIcon picture_;
};

// Any other good, with a button that buys one.
class ShopItemOtherCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopItemOtherCell() : LayoutCell(layout) {}
    void setData(const tagShop_Client& good);
    engine::Button* getBtnBuy() const { return btnBuy; }

private:
    void pressBuy();

    engine::Weak<engine::Layer> thumbHolder;
    engine::Weak<engine::TextLabel> tfName, tfCost;
    engine::Weak<engine::Button> btnBuy;
    tagShop_Client good_;
    ItemIcon picture_;
};

// A layout of a whole part of the town.
class ShopMapSavingItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopMapSavingItemCell() : LayoutCell(layout) {}
    void setData(const tagShop_Client& good);

private:
    engine::Weak<engine::TextLabel> name;
};
