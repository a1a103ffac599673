/*
 * Gives each special list what differs from the common ShopListOf: its cell widths, how it scrolls
 * to a wanted good, and what a tap does. Taps lead out of the list, to the outfit dialog, to the
 * editor or back to the shop dialog with another part.
 */
#include "Classes/funcmodules/ShopModule/UI/ShopSpecialLists.h"

#include "Classes/framework/OperationStatus.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "engine/draw/ComingPictures.h"

using engine::Size;
using engine::TableCell;

namespace {

// Scrolling right means a negative offset: row 3 at a width of 316 gives -948. An index of -1 is
// raised to 0, the start; there is no upper limit here.
void scrollTo(const ListLayer& list, int index, float cellWidth) {
    list.getTableView()->setContentOffset({static_cast<float>(std::max(index, 0)) * -cellWidth, 0});
}

}  // namespace

// --- Gifts of experience.

Size ShopExpGiftTableView::tableCellSizeForIndex(engine::TableView* table, int) {
    // Four gifts in a list 1216 wide get 304 each. An empty list falls back to 304, which avoids
    // dividing by zero.
    return {cellCount() ? table->viewSize().width / static_cast<float>(cellCount()) : 304, 440};
}

void ShopExpGiftTableView::fillCell(TableCell* cell, int row) {
    ShopListOf::fillCell(cell, row);
    LayoutUI* const root = static_cast<ShopItemExpGiftCell*>(cell)->getLayoutRoot();
    const float width = tableCellSizeForIndex(getTableView(), row).width;
    // The card is 304 wide whatever the cell's width, so it is centred: in a cell of 500 it starts
    // at 98.
    if (root) root->setPosition({(width - 304) / 2, 0});
}

// --- Outfits.

void ShopFashionTableView::SetIndexFromQuestGuid(int index) {
    scrollTo(*this, index, 316);
}

void ShopFashionTableView::cellTouched(TableCell*, int row) {
    shop()->ShowAvatarOperateDialog(entryAt(row));
}

// --- Layouts.

void ShopMapSavingTableView::cellTouched(TableCell*, int row) {
    const int id = entryAt(row).iCommodityID;
    // Both conditions come before any change, so a refused tap leaves the shop open and the
    // editor's status untouched.
    if (!PelkoUtil::FunctionByOpenLevel(gameParameter(parameters::layoutLevel)) || !shop()->CanLimitTimeBuild(id))
        return;
    shop()->getShopDialog()->show(false);
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_PLACE);
    copies()->createPlaceItem(0, static_cast<uint32_t>(id));
}

// --- Other goods.

engine::Button* ShopOtherTableView::cellAtIndexBtnBuy(int index) const {
    // The table may have no cell for that row, hence the null check before the button is asked
    // for.
    auto* const cell = static_cast<ShopItemOtherCell*>(getTableView()->cellAtRow(index));
    return cell ? cell->getBtnBuy() : nullptr;
}

// --- Themes.

const LayoutBinding ShopThemeItemCell::layout{
    "panelShopThemeItemLayer",
    "UI/Panel/panelShop/panelShopThemeItem.ccbi",
    {member<&ShopThemeItemCell::imgHolder>("imgHolder"), member<&ShopThemeItemCell::icon>("icon")},
    {}};

void ShopThemeItemCell::setData(const tagShop_Client& theme) {
    icon->setPicture(engine::formatText("icon/%d_theme.png", {theme.iCommodityID}));
    const Size room = imgHolder->contentSize();
    icon->setPosition({room.width / 2, room.height / 2});
}

// Their pictures are the shop's largest.
void ShopThemeTableview::visit(const engine::Transform& parentModelView) {
    // Has to be a named local: it lasts until the end of the function and so covers the whole
    // drawing below.
    const engine::Haste mayBeLate;
    ListLayer::visit(parentModelView);
}

void ShopThemeTableview::SetIndexFromQuestGuid(int index) {
    scrollTo(*this, index, 407);
}

void ShopThemeTableview::cellTouched(TableCell*, int row) {
    // A theme's iCommodityID doubles as the number of the part that holds its goods.
    shop()->getShopDialog()->setSubClass(entryAt(row).iCommodityID);
}
