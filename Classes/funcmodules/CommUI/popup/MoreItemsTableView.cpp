/*
 * Lays out gained items as a horizontal row of cards. setData copies the items and reloads the
 * list, which then makes cells and fills them by row; setOffIndexByNum places the row.
 */
#include "Classes/funcmodules/CommUI/popup/MoreItemsTableView.h"

#include "Classes/funcmodules/LotteryModule/LotteryDetailItemNew.h"

namespace {

constexpr engine::Size card{301, 285};
constexpr int most = 3;  // up to three cards stand still, more of them scroll

}  // namespace

bool MoreItemsTableView::init(engine::Size size) {
    return ListLayer::init(size, {card, engine::Direction::horizontal, false});
}

void MoreItemsTableView::setData(const std::vector<tagGeneralThing>& things) {
    things_ = things;
    reload();
}

void MoreItemsTableView::setOffIndexByNum(int count) {
    // An empty row counts as one that scrolls and starts at offset 0.
    const bool still = count > 0 && count <= most;
    const float taken = static_cast<float>(count) * card.width;
    // In a view 1000 wide, 2 cards take 602, so the row starts at (1000 - 602) / 2 - 15 = 184.
    getTableView()->setContentOffset({still ? (contentSize().width - taken) / 2 - 15 : 0, 0});
    // Set both ways, so a list that held 3 cards scrolls again when it gets 5.
    getTableView()->setScrollLocked(still);
}

engine::TableCell* MoreItemsTableView::createCell() {
    return engine::make<LotteryDetailItemNew>();
}

void MoreItemsTableView::fillCell(engine::TableCell* cell, int row) {
    const tagGeneralThing& thing = things_[static_cast<size_t>(row)];
    static_cast<LotteryDetailItemNew*>(cell)->setData({.iItemID = thing.dwItemID, .iItemNumber = thing.dwItemNum});
}
