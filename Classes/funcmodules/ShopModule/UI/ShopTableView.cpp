/*
 * Shows ordinary goods, remembers how far each part of the shop was scrolled, and starts the
 * purchase that fits the kind of the tapped good. The offset is stored when scrolling stops and
 * again on a tap, and SetIndexFromQuestGuid brings it back, so the goods must be set before that
 * call.
 */
#include "Classes/funcmodules/ShopModule/UI/ShopTableView.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/UIComponent/DialogType.h"
#include "Classes/funcmodules/ShopModule/PlaceBuilding.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/item/ShopItemCell2.h"
#include "data/TextNumbers.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Events.h"

namespace {

constexpr float cellWidth = 304;

}  // namespace

// Static, so all lists of this class share it and the offsets outlive any one of them.
std::map<int, float> ShopTableView::s_offsetMap;

bool ShopTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {cellWidth, 440}, .grid = false});
}

void ShopTableView::setData(ShopGoods goods) {
    goods_ = std::move(goods);
    reload();
}

void ShopTableView::updateData(ShopGoods goods) {
    goods_ = std::move(goods);
    refresh();
}

engine::TableCell* ShopTableView::createCell() {
    return engine::make<ShopItemCell2>();
}

void ShopTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<ShopItemCell2*>(cell)->setData(goods_[static_cast<size_t>(row)]);
}

// --- Where it was left.

int ShopTableView::partShown() const {
    // Main class 3 with part 12 gives 30012. The first good speaks for the whole list, which must
    // not be empty; both callers check that.
    return goods_.front().iMainClass * 10000 + goods_.front().iSubClass;
}

void ShopTableView::rememberOffset() {
    if (!goods_.empty()) s_offsetMap[partShown()] = scrolledBy();
}

// For index 2 the offset is -611: two cells of 304 and 3 more. A part that has no stored offset
// opens at its start.
void ShopTableView::SetIndexFromQuestGuid(int index) {
    if (goods_.empty()) return;
    // The mark of the beginner's guide pulses over the first place, so the good it wants is scrolled there, even
    // past the list's end.
    if (index >= 0) return getTableView()->setContentOffset({static_cast<float>(index) * -cellWidth - 3, 0});
    const auto left = s_offsetMap.find(partShown());
    returnTo(left == s_offsetMap.end() ? 0 : left->second);
}

// --- Buying.

void ShopTableView::cellTouched(engine::TableCell*, int row) {
    // A copy, because updateData may replace goods_ while the purchase is under way.
    const tagShop_Client good = goods_[static_cast<size_t>(row)];
    rememberOffset();
    DeafSpot::underFinger();  // what he buys may appear there, with the button that pays for it
    if (good.iMainClass == SHOP_FARM && row == 1) fire("EVENT_MAP_PLANTING_LETTUCE_SEEDS", DialogType::ShopDialog);
    switch (good.iKind) {
        case SHOP_KIND_BUILDING:
            takeFromShop(good);
            break;
        case SHOP_KIND_LAND:
            // The event goes out before the expansion is started, and only for the first row.
            if (row == 0) fire("EVENT_MAP_EXPAND_FIRST_PLACE", DialogType::ShopDialog);
            shop()->expandMap(good);
            break;
        case SHOP_KIND_BACKGROUND:
            shop()->enterBgEffectEditUI(good);
            break;
        case SHOP_KIND_GIFT:
            shop()->chooseGifts(good, 99, texts::notYet);
            break;
        case SHOP_KIND_OTHER:
            shop()->RequestBuyItems(good.iCommodityID, good.bPayType, 1, 0);
            break;
        // Other kinds do nothing when tapped, though the offset has been stored by then.
        default:
            break;
    }
}
