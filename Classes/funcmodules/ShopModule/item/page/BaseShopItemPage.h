#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/util/Price.h"
#include "engine/core/Layer.h"
#include "engine/draw/Sprite.h"

struct tagBuilding_Client;

// What a good of the shop costs and brings, below its picture. Each kind of goods has a page of its own, whose
// layout gives these members their names.
class BaseShopItemPage : public engine::Layer, public LayoutOwner {
public:
    explicit BaseShopItemPage(const LayoutBinding& binding) : binding_(binding) {}
    bool init();
    const LayoutBinding& layoutBinding() const override { return binding_; }

    virtual void setBuilding(const tagBuilding_Client&) {}

protected:
    void showPrice(const Price& price);
    void showPrice(const Price& price, bool isInReach);
    void hidePrice();
    // Writes a number, in red if the player has too little.
    static void write(engine::Label* label, int value, bool isEnough = true);

    engine::Weak<engine::Sprite> goldIcon, heartIcon, diamondIcon;
    engine::Weak<engine::Label> cost;

private:
    const LayoutBinding& binding_;
};
