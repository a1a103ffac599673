/*
 * Draws the side menu as a vertical list of picture buttons, for the shop or for the bag. The
 * owner passes the entries to setData and gets the tapped row through the callback given to init.
 * Which of the two layouts an item uses is fixed when it is created.
 */
#include "Classes/innergame/mall/ShopModule/MallSubMenu.h"

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/ui/Button.h"

class MallSubMenuItem : public LayoutCell {
public:
    static const LayoutBinding ofShop, ofBag;
    using LayoutCell::LayoutCell;

    void setData(const MallSubMenuEntry& entry) {
        subMenu->setEnabled(!entry.isSelected);
        // The bag's layout binds neither of these two icons, so the members may be empty here.
        UIUtil::SetVisible(iconLock, entry.isLocked);
        UIUtil::SetVisible(iconGoodsLack, entry.lacksGoods);
        icon_.show(subMenuIconHolder, entry.picture);
    }

private:
    static const LayoutBinding common;
    void pressSubMenuItem() {}  // the list hears the tap

    engine::Weak<engine::Button> subMenu;
    engine::Weak<engine::Node> subMenuIconHolder, iconLock, iconGoodsLack;
    ItemIcon icon_;
};

// Holds what both layouts share; ofShop and ofBag link to it.
const LayoutBinding MallSubMenuItem::common{
    "",
    "",
    {member<&MallSubMenuItem::subMenu>("subMenu"),
     member<&MallSubMenuItem::subMenuIconHolder>("subMenuIconHolder"), unusedNode("iconMessageNew")},
    {button<&MallSubMenuItem::pressSubMenuItem>("pressSubMenuItem")}};
const LayoutBinding MallSubMenuItem::ofShop{
    "panelShopSubMenuItemLayer",
    "mall/UI/Panel/PanelShop/mallPanelShopSubMenuItem.ccbi",
    {member<&MallSubMenuItem::iconLock>("iconLock"), member<&MallSubMenuItem::iconGoodsLack>("iconGoodsLack")},
    {},
    &common};
// The bag uses the layout of the town's shop.
const LayoutBinding MallSubMenuItem::ofBag{
    "panelShopSubMenuItemLayer", "UI/Panel/panelShop/panelShopSubMenuItem.ccbi", {}, {}, &common};

bool MallSubMenu::init(engine::Size size, engine::Callback<int> pressed, bool isOfBag) {
    // Has to be known before the first cell is made, as createCell chooses the layout by it.
    isOfBag_ = isOfBag;
    pressed_ = std::move(pressed);
    return ListLayer::init(size, {.cell = {105, 97}, .direction = engine::Direction::vertical, .grid = false});
}

void MallSubMenu::setData(std::vector<MallSubMenuEntry> entries, bool staysInPlace) {
    // Comes first, because the list reads its rows from entries_ when it redraws.
    entries_ = std::move(entries);
    if (staysInPlace) {
        refresh();
    } else {
        reload();
    }
}

engine::TableCell* MallSubMenu::createCell() {
    auto* const item = new MallSubMenuItem(isOfBag_ ? MallSubMenuItem::ofBag : MallSubMenuItem::ofShop);
    // Hands the new item to the frame's pool, so nothing here deletes it.
    engine::FramePool::add(item);
    item->init();
    return item;
}

void MallSubMenu::fillCell(engine::TableCell* cell, int row) {
    static_cast<MallSubMenuItem*>(cell)->setData(entries_[static_cast<size_t>(row)]);
}
