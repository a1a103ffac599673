#include "Classes/framework/UIComponent/ListLayer.h"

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
    if (!cell) cell = createCell();
    fillCell(cell, row);
    return cell;
}

void ListLayer::refreshAndFollow(int rowsBefore) {
    constexpr float nearTheEnd = 40;
    const bool follows = table_->contentOffset().y >= -nearTheEnd;
    refresh(rowsBefore);
    if (!follows) return;
    const bool fits = table_->tableSize().height <= table_->viewSize().height;
    table_->setContentOffset(fits ? table_->startOffset() : engine::Point{});
}
