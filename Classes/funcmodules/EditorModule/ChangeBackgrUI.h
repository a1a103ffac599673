/*
 * Holds one shop item's id, price and `ChangeBackgrStatus` between `show` and the button presses.
 * `EditorMgr` makes the bar at first use and keeps it, so each `show` passes the full set of
 * values again. It is left either by `close` or, at a change of player, by `leaveAtOnce`.
 */
#pragma once

#include "Classes/funcmodules/EditorModule/EditBar.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

enum ChangeBackgrStatus {
    // The values start at 1, so a 0 is none of these.
    BACKGROUND_NOT_OWNED = 1,
    BACKGROUND_OWNED = 2,
    BACKGROUND_IN_USE = 3,
};

// The bar while the player tries out a background or an effect from the shop.
class ChangeBackgrUI : public EditBar {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ChangeBackgrUI* create() { return engine::make<ChangeBackgrUI>(); }

    void show(ChangeBackgrStatus status, int shopItemId, int backgroundId, int priceType, int price);
    void close();
    void leaveAtOnce();  // at a logout: nothing is rolled back

private:
    void showPrice();
    void takePlaceOfHud();
    void _backTown();
    void _onBack();
    void _onClose(engine::Object*) { _backTown(); }
    void _onBackShopDialog();
    void _onPressUse();
    void _onPressBuy();
    void _onPressFlat();
    void _onPressNormal();

    // Weak, since the tree of the layout owns these nodes.
    engine::Weak<engine::Button> btnShop, btnUse, btnBuy, btnBack, btnBackDisplay;
    engine::Weak<engine::Label> tfCost;
    engine::Weak<engine::Node> flat, btnBuyGroup;
    engine::Weak<engine::Sprite> iconDiamond, iconHeart, iconGold;

    ChangeBackgrStatus status_ = BACKGROUND_NOT_OWNED;
    int shopItemId_ = 0, backgroundId_ = 0;
    int priceType_ = 0, price_ = 0;
};
