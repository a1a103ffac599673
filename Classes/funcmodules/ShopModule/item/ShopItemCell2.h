#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "data/tables/Shop.records.h"
#include "engine/draw/Label.h"

// A good in the shop's usual list.
class ShopItemCell2 : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopItemCell2() : LayoutCell(layout) {}
    void setData(const tagShop_Client& good);
    void setDisplayShopID(unsigned backgroundId);  // a background of the display stand

private:
    engine::Weak<engine::Layer> thumbHolder;
    engine::Weak<engine::TextLabel> name, info;
    ItemIcon picture_;
};
