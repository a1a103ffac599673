/*
 * Gives the shop's pages their skin and a shared way to show a price: an icon for the currency and
 * an amount coloured by whether the player can pay.
 */
#include "Classes/funcmodules/ShopModule/item/page/BaseShopItemPage.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/UIComponent/UIUtil.h"

bool BaseShopItemPage::init() {
    Layer::init();
    if (LayoutUI* const root = LayoutUiUtil::CreateLayoutSkin(binding_, this)) addChild(root);
    constexpr int beforeTheCard = -2;
    UIUtil::setPriority(*this, beforeTheCard);
    return true;
}

void BaseShopItemPage::showPrice(const Price& price) {
    // The other overload takes the verdict from its caller, for costs such as materials that are
    // checked elsewhere.
    showPrice(price, price.isInReach());
}

void BaseShopItemPage::showPrice(const Price& price, bool isInReach) {
    hidePrice();
    const auto show = [](engine::Sprite* icon, bool isPaid) {
        if (icon) icon->setVisible(isPaid);  // some layouts have no icon for this currency
    };
    // A pay type of 0, as buildings paid in material have, shows the amount without an icon.
    show(goldIcon, price.payType == BASEINFO_TYPE_GOLD);
    show(heartIcon, price.payType == BASEINFO_TYPE_HEART);
    show(diamondIcon, price.payType == BASEINFO_TYPE_DIAMOND);
    write(cost, price.amount, isInReach);
}

void BaseShopItemPage::hidePrice() {
    for (engine::Sprite* icon : {goldIcon.get(), heartIcon.get(), diamondIcon.get()}) {
        if (icon) icon->setVisible(false);
    }
    cost->setText("");
}

void BaseShopItemPage::write(engine::Label* label, int value, bool isEnough) {
    const PriceColours colours;
    label->setText(std::to_string(value));
    label->setColour(isEnough ? colours.enough : colours.lacking);
}
