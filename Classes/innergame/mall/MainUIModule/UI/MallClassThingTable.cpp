/*
 * Lays out pictures of goods in one row that can't be scrolled, centred while it fits. The list
 * reads goodsTypes_ through its cell callbacks, so setData stores the types before it reloads.
 */
#include "Classes/innergame/mall/MainUIModule/UI/MallClassThingTable.h"

#include <algorithm>

#include "Classes/innergame/mall/MainUIModule/UI/MallClassThingItem.h"

namespace {

constexpr float cell = 64;

}  // namespace

bool MallClassThingTable::init(engine::Size size, float cellScale) {
    cellScale_ = cellScale;
    ListLayer::init(size, {{cell * cellScale, cell * cellScale}, engine::Direction::horizontal, false});
    getTableView()->setScrollLocked(true);
    return true;
}

void MallClassThingTable::setData(const std::vector<int>& goodsTypes) {
    goodsTypes_ = goodsTypes;
    reload();
    // Three types at scale 1 in a width of 320 leave 128 free, so the row starts at 64; six leave
    // -64, and it starts at 0.
    const float free = contentSize().width - static_cast<float>(goodsTypes.size()) * cell * cellScale_;
    getTableView()->setContentOffset({std::max(free / 2, 0.0f), 0});
}

engine::TableCell* MallClassThingTable::createCell() {
    auto* item = engine::make<MallClassThingItem>();
    if (item->getLayoutRoot()) item->getLayoutRoot()->setScale(cellScale_);
    return item;
}

void MallClassThingTable::fillCell(engine::TableCell* cell, int row) {
    static_cast<MallClassThingItem*>(cell)->setData(goodsTypes_[static_cast<size_t>(row)]);
}
