/*
 * Shows the buttons around one thing in the mall and turns a press into an operation for
 * `MallMapItemMgr`. `showMenu` hangs the single menu on the thing's picture and notes how the
 * thing stood; `operate` later finds the thing again through that picture. Selling takes a detour
 * through a message box, and the sale follows only after the player agrees.
 */
#include "Classes/innergame/mall/MapItemModule/menu/MallItemFunctionMenu.h"

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"
#include "data/Texts.h"
#include "engine/core/Singleton.h"

namespace {

constexpr int textSell = 434, textSellDecoration = 470, textSellDressedShelf = 482;

// The item must have a row, which `showMenu` has checked. A level row sets the price if there is
// one, otherwise the item's own row does. A dressed shelf has its own question, which comes before
// the others.
std::string sellQuestion(const MallMapItem& item) {
    const auto* row = item.getItemConfig();
    const auto* level = item.getItemLevelConfig();
    const auto* shelf = dynamic_cast<const MallShelfItem*>(&item);
    const bool isDecoration = !level && row->bType == mall::DECORATION;
    return gameText(shelf && shelf->getSkinID() ? textSellDressedShelf
                    : isDecoration              ? textSellDecoration
                                                : textSell,
                    {level ? level->dwSellPrice : row->dwSellPrice});
}

}  // namespace

MallItemFunctionMenu* MallItemFunctionMenu::getInstance() {
    return singleton<MallItemFunctionMenu>(&ItemMenu::init);
}

void MallItemFunctionMenu::showMenu(MallMapItemImage* picture) {
    // The menu has one parent at a time, so it leaves the old picture before it joins a new one.
    // If the new picture has no item or row, it stays closed.
    closeMenu();
    const MallMapItem* const item = picture ? picture->getItem() : nullptr;
    const auto* row = item ? item->getItemConfig() : nullptr;
    if (!row) return;
    picture_ = picture;
    itemDirection_ = item->getCurDirection();
    itemTileSize_ = picture->getTileSize();
    setPosition(picture->getImgBoundingBox().middle());
    setScale(MallBaseItemImage::steadyScale());
    picture->addChild(this, 100);
    const bool isNew = item->getSeq() == MALL_SEQ_BEING_PLACED;
    const bool isSkin = row->bType == mall::SKIN;
    // A thing still being placed and a skin both lose the last two choices; a shelf that already
    // stands loses only the last. Turning needs more than one direction in the row.
    allow(row->bDirNum > 1, !isNew && !isSkin, !isNew && !isSkin && row->bType != mall::SHELF);
}

void MallItemFunctionMenu::closeMenu() {
    picture_ = nullptr;
    removeFromParent();
}

void MallItemFunctionMenu::setMenuBtnEnable(MALL_ITEM_FUNC_BTN button, bool enabled) {
    // The base class counts the last two buttons the other way round: `MALL_BTN_ROTATE`, 2, goes
    // to place 3, and `MALL_BTN_SELL`, 3, to place 2.
    constexpr int places[] = {0, 1, 3, 2};
    FunctionMenu::setMenuBtnEnable(places[button], enabled);
}

void MallItemFunctionMenu::operate(MapItemOperation operation) {
    // The picture is held weakly, so it may be gone by the time a button is pressed.
    MallMapItem* const item = picture_ ? picture_->getItem() : nullptr;
    if (!item) return;
    auto* const items = MallMapItemMgr::getInstance();
    switch (operation) {
        case MAP_ITEM_CONFIRM:
            return items->doMapItemOperation(item, MALL_ITEM_CONFIRM);
        case MAP_ITEM_CANCEL:
            return items->doMapItemOperation(item, MALL_ITEM_CANCEL);
        case MAP_ITEM_ROTATE:
            return items->doMapItemOperation(item, MALL_ITEM_ROTATE);
        case MAP_ITEM_SELL:
            return askToSell(*item);
        // For a shelf this button takes the skin off; other things are gathered up.
        case MAP_ITEM_RECYCLE:
            return items->doMapItemOperation(
                item, item->getItemType() == MALL_IMAGE_SHELF ? MALL_ITEM_UNLOAD_SKIN : MALL_ITEM_GATHER);
    }
}

void MallItemFunctionMenu::askToSell(const MallMapItem& item) {
    // The answer comes later, when the item may no longer exist, so its number is kept instead of
    // a pointer. The sale is dropped if another place is shown by then.
    const auto answer = [seq = item.getSeq(), place = Place::shown()](int result, engine::Object*) {
        auto* const items = MallMapItemMgr::getInstance();
        if (result == MESSAGE_BOX_OK && place == Place::shown())
            items->doMapItemOperation(items->getMallMapItemBySeq(seq), MALL_ITEM_SELL);
    };
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(sellQuestion(item), answer);
}
