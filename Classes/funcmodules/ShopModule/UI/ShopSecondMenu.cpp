/*
 * Fills the menu of parts beside the goods and passes taps on to the dialog. A tap changes nothing
 * in the menu itself: the dialog is told the new part, and the selection moves when setData brings
 * entries with other marks.
 */
#include "Classes/funcmodules/ShopModule/UI/ShopSecondMenu.h"

#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Format.h"

using engine::Size;

const LayoutBinding ShopSecondMenuItem::layout{
    "panelShopSubMenuItemLayer",
    "UI/Panel/panelShop/panelShopSubMenuItem.ccbi",
    {member<&ShopSecondMenuItem::subMenu>("subMenu"),
     member<&ShopSecondMenuItem::subMenuIconHolder>("subMenuIconHolder"),
     member<&ShopSecondMenuItem::iconMessageNew>("iconMessageNew")},
    {button<&ShopSecondMenuItem::pressSubMenuItem>("pressSubMenuItem")}};

void ShopSecondMenuItem::setData(const tagMenuData& entry) {
    // The selected part is shown by its disabled button.
    subMenu->setEnabled(!entry.isSelected);
    iconMessageNew->setVisible(shop()->isExistSubClassRemind(entry.subClass));
    // A cell is filled again and again, so the sprite is made on the first fill only and later
    // just gets another picture.
    if (!icon_) subMenuIconHolder->addChild(icon_ = engine::make<engine::Sprite>());
    icon_->setPicture(engine::formatText("icon/%d_shop.png", {entry.subClass}));
    const Size room = subMenuIconHolder->contentSize();
    icon_->setPosition({room.width / 2, room.height / 2});
}

bool ShopSecondMenu::init(Size size) {
    return ListLayer::init(size, {.cell = {105, 97}, .direction = engine::Direction::vertical, .grid = false});
}

// The entries must be replaced before the list is redrawn, because fillCell reads them by row.
void ShopSecondMenu::setData(std::vector<tagMenuData> entries, bool keepOffset) {
    entries_ = std::move(entries);
    if (keepOffset) {
        refresh();
    } else {
        reload();
    }
}

void ShopSecondMenu::fillCell(engine::TableCell* cell, int row) {
    static_cast<ShopSecondMenuItem*>(cell)->setData(entries_[static_cast<size_t>(row)]);
}

void ShopSecondMenu::cellTouched(engine::TableCell*, int row) {
    if (!guideAllows()) return;
    // Taken out before the dialog is called, as setData may replace entries_ and the event below
    // still needs the number.
    const int subClass = entries_[static_cast<size_t>(row)].subClass;
    shop()->getShopDialog()->setSubClass(subClass);
    if (subClass == SHOP_BUBBLES) fire("EVENT_CHAT_SHOP_BUBBLE_BTN_CLICK");
}
