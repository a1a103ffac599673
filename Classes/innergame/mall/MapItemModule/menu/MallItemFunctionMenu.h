/*
 * Declares the menu for the thing being edited: it is a child of that thing's picture while it
 * shows, and it remembers the direction and size that the thing had when it opened.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"

class MallMapItem;
class MallMapItemImage;

// The values index the table in `setMenuBtnEnable`, so the two must change together.
enum MALL_ITEM_FUNC_BTN { MALL_BTN_OK = 0, MALL_BTN_CLOSE = 1, MALL_BTN_ROTATE = 2, MALL_BTN_SELL = 3 };

// The buttons around the thing that is being edited.
class MallItemFunctionMenu : public FunctionMenu {
public:
    static MallItemFunctionMenu* getInstance();

    void showMenu(MallMapItemImage* picture);
    void closeMenu();
    bool isShowing() const { return parent(); }
    void setMenuBtnEnable(MALL_ITEM_FUNC_BTN button, bool enabled);

    // How the thing stood when the menu opened.
    int getItemDirection() const { return itemDirection_; }
    engine::Size getItemTileSize() const { return itemTileSize_; }

protected:
    void operate(MapItemOperation operation) override;

private:
    void askToSell(const MallMapItem& item);

    // Weak, so that the menu doesn't keep a removed thing's picture alive.
    engine::Weak<MallMapItemImage> picture_;
    int itemDirection_ = 0;
    engine::Size itemTileSize_;
};
