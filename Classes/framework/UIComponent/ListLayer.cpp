/*
 * Connects a table to the few questions that a derived class answers. The table asks for the row
 * count and the cells, and these calls go on to cellCount, createCell and fillCell. The table
 * exists only after init, so scrolling and refreshing need that call first.
 */
#include "Classes/framework/UIComponent/ListLayer.h"

#include "engine/draw/Label.h"

using engine::GridView;
using engine::TableCell;
using engine::TableView;

bool ListLayer::init(engine::Size size, Form form) {
    Layer::init();
    setContentSize(size);
    form_ = form;
    table_ = form.grid ? GridView::create(this, size) : TableView::create(this, size);
    table_->setDirection(form.direction);
    table_->setDelegate(this);
    addChild(table_);
    return true;
}

TableCell* ListLayer::tableCellAtIndex(TableView* table, int row) {
    TableCell* cell = table->dequeueCell();
    // A cell from the queue still carries its former row, so fillCell must set everything that
    // differs between rows.
    if (!cell) cell = createCell();
    fillCell(cell, row);
    return cell;
}

// The table asks this at every change of the rows.
int ListLayer::numberOfCellsInTableView(TableView*) {
    const int count = cellCount();
    if (whenEmpty_) whenEmpty_->setVisible(!count);
    return count;
}

void ListLayer::sayWhenEmpty(std::string_view text, engine::Colour colour) {
    constexpr float widest = 560, margin = 16, fontSize = 26;
    if (!whenEmpty_) {
        const engine::Size size = contentSize();
        // The text keeps a margin on both sides, up to a limit: a list 400 wide gives 368, one 800
        // wide gives 560.
        whenEmpty_ = engine::TextLabel::create(
            "", "Helvetica", fontSize, {std::min(widest, size.width - 2 * margin), 0}, engine::Align::centre);
        whenEmpty_->setPosition({size.width / 2, size.height / 2});
        addChild(whenEmpty_);
    }
    whenEmpty_->setText(text);
    whenEmpty_->setColour(colour);
    whenEmpty_->setVisible(!cellCount());
}

float ListLayer::scrolledBy() const {
    const engine::Point way = table_->contentOffset() - table_->startOffset();
    return table_->direction() == engine::Direction::horizontal ? way.x : way.y;
}

void ListLayer::returnTo(float scrolledBy) {
    const bool isHorizontal = table_->direction() == engine::Direction::horizontal;
    const engine::Point way = isHorizontal ? engine::Point{scrolledBy, 0} : engine::Point{0, scrolledBy};
    table_->setContentOffset(table_->rested(table_->startOffset() + way));
}

void ListLayer::refreshAndFollow(int rowsBefore) {
    constexpr float nearTheEnd = 40;
    // This is read before the refresh, which may move the offset. At -40 the list still follows,
    // at -41 it stays.
    const bool follows = table_->contentOffset().y >= -nearTheEnd;
    refresh(rowsBefore);
    if (!follows) return;
    // Rows that don't fill the view stay at the start; otherwise offset zero shows the last row.
    const bool fits = table_->tableSize().height <= table_->viewSize().height;
    table_->setContentOffset(fits ? table_->startOffset() : engine::Point{});
}
