#include "Classes/innergame/mall/ShopModule/MallSubMenu.h"

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/ui/Button.h"

class MallSubMenuItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MallSubMenuItem() : LayoutCell(layout) {}

    void setData(const MallSubMenuEntry& entry) {
        subMenu->setEnabled(!entry.isSelected);
        iconLock->setVisible(entry.isLocked);
        iconGoodsLack->setVisible(entry.lacksGoods);
        icon_.show(subMenuIconHolder, entry.picture);
    }

private:
    void pressSubMenuItem() {}  // the list hears the tap

    engine::Weak<engine::Button> subMenu;
    engine::Weak<engine::Node> subMenuIconHolder, iconLock, iconGoodsLack;
    ItemIcon icon_;
};

const LayoutBinding MallSubMenuItem::layout{
    "panelShopSubMenuItemLayer",
    "mall/UI/Panel/PanelShop/mallPanelShopSubMenuItem.ccbi",
    {member<&MallSubMenuItem::subMenu>("subMenu"),
     member<&MallSubMenuItem::subMenuIconHolder>("subMenuIconHolder"),
     member<&MallSubMenuItem::iconLock>("iconLock"), member<&MallSubMenuItem::iconGoodsLack>("iconGoodsLack")},
    {button<&MallSubMenuItem::pressSubMenuItem>("pressSubMenuItem")}};

bool MallSubMenu::init(engine::Size size, engine::Callback<int> pressed) {
    pressed_ = std::move(pressed);
    return ListLayer::init(size, {.cell = {105, 97}, .direction = engine::Direction::vertical, .grid = false});
}

void MallSubMenu::setData(std::vector<MallSubMenuEntry> entries, bool staysInPlace) {
    entries_ = std::move(entries);
    if (staysInPlace) {
        refresh();
    } else {
        reload();
    }
}

engine::TableCell* MallSubMenu::createCell() {
    return engine::make<MallSubMenuItem>();
}

void MallSubMenu::fillCell(engine::TableCell* cell, int row) {
    static_cast<MallSubMenuItem*>(cell)->setData(entries_[static_cast<size_t>(row)]);
}
